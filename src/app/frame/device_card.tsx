/*
 * Draws the card of the current device: its name, the state of a wireless link and an icon for
 * each listed device, by which the user turns to another. The components here keep no state; they
 * read appStore as they render, so a change shows when something renders them again. The icons and
 * the text button load lazily and appear after the rest of the card.
 */
import { deviceKey, isSimulated } from '../../driver_link';
import { getStrings } from '../../JSON';
import { tellInfo } from '../../page_parts';
import { appStore, type WJ } from '../../store';
import { FontFitWrapper, lazyWidget, loadButton_Text, loadStatusIcons, TextLabel } from '../../ui_kit';
import { MissingLibrary } from '../prompts/missing_library';
import { addDevice } from './add_device';
import { refuseWhileRecording } from './refuse_while_recording';
import { SimulatedMark } from './simulated_mark';

/**
 * The icons come together from one loader, and this picks one by name. The type parameter ties the
 * result to the name, so each lazy widget keeps the props of its own icon.
 */
const icon = <Name extends keyof Awaited<ReturnType<typeof loadStatusIcons>>>(name: Name) =>
  loadStatusIcons().then((icons) => icons[name]);
const BatteryIcon = lazyWidget(() => icon('BatteryIcon'));
const OnOffIcon = lazyWidget(() => icon('OnOffIcon'));
const WirelessIcon = lazyWidget(() => icon('WirelessIcon'));
const Button_Text = lazyWidget(() => loadButton_Text().then((button) => button.Button_Text));

/** The current device and the others that are there. */
export function DeviceCard() {
  const device = appStore.getCurrentDevice();
  const name = appStore.nameOfDevice(device.deviceType);
  return (
    <section className="device-card">
      {/* The fitted size belongs to one name. */}
      <FontFitWrapper key={name}>
        <TextLabel type="设备型号" text={name} />
      </FontFitWrapper>
      <SimulatedMark device={device} />
      {isSimulated(device.deviceType) && <MissingLibrary className="missing-library" />}
      <hr />
      {device.deviceType.connect !== 'usb' && <WirelessState device={device} />}
      <div className="device-list">
        {appStore
          .getCurrentDeviceList()
          .reverse()
          .map((listed) => (
            <ListedDevice key={deviceKey(listed.deviceType)} device={listed} />
          ))}
      </div>
      {!appStore.isUseIotSDK && (
        <>
          <hr />
          <Button_Text text={getStrings().添加设备 || '添加设备'} onClick={() => void addDevice()} />
        </>
      )}
    </section>
  );
}

/**
 * DeviceCard leaves it out for a device on USB. Any connection other than '24g' is drawn as
 * Bluetooth.
 */
function WirelessState({ device }: { device: WJ }) {
  const isReceiver = device.deviceType.connect === '24g';
  // In power-saving mode -1 stands in for the level, so the icon does not get the battery value
  // then.
  const charge = device.其他设置.省电模式是否开启 ? -1 : device.battery;
  return (
    <div className="wireless-state">
      <WirelessIcon type={isReceiver ? 'wifi' : 'bt'} />
      <span>{isReceiver ? '2.4G' : 'BT'}</span>
      <BatteryIcon status={charge} />
    </div>
  );
}

/**
 * The second half of an icon's type; the receiver link '24g' goes by 'wifi' there.
 */
const linkNames = { usb: 'usb', bt: 'bt', '24g': 'wifi' } as const;

/**
 * The icon's type is glued together from kind and link: a keyboard on '24g' gives '键盘wifi'. A
 * missing or unknown connection counts as usb, and any type other than keyboard as a mouse. The
 * current device is found by comparing keys, not objects.
 */
function ListedDevice({ device }: { device: WJ }) {
  const { type, connect = 'usb' } = device.deviceType;
  const kind = type === 'keyboard' ? '键盘' : '鼠标';
  return (
    <OnOffIcon
      type={`${kind}${linkNames[connect] ?? 'usb'}`}
      status={deviceKey(device.deviceType) === appStore.getCurrentDeviceIdAddr() ? 'on' : 'off'}
      deviceName={appStore.nameOfDevice(device.deviceType)}
      onClick={() => choose(device)}
    />
  );
}

/**
 * The recording check comes first, so during a recording neither a hint nor a switch follows. A
 * sleeping device only brings a hint to wake it, and the current one stays. The switch is not
 * awaited; the click returns at once.
 */
function choose(device: WJ) {
  if (refuseWhileRecording()) return;
  if (device.isSleep) tellInfo('设备睡眠中请先唤醒设备');
  else void appStore.handleSwitchDevice(deviceKey(device.deviceType));
}
