/*
 * Leads the user through a firmware upgrade on a layer of its own. If commands must be run first
 * to get access to the device, only those are shown; otherwise a question with a countdown comes,
 * and then the progress. The page writes no firmware itself: confirming sets the upgrade event on
 * the device object, and what is shown follows from that event. Cancelling, unmounting and the
 * device's leaving all clear the same store flag.
 */
import { useCallback, useEffect, useState } from 'react';
import { commandsForBootLoader } from '../../driver_link';
import { PageVariantKind, usePageVariant } from '../../figma组件_Keybord_unsafe';
import { getStrings } from '../../JSON';
import { quietButton, tellInfo } from '../../page_parts';
import { getMouseLayout } from '../../pages/mouse';
import { appStore, type WJ } from '../../store';
import { PlainButton, ProgressRing, useFrameRefresh } from '../../ui_kit';
import { longWriteTo } from '../frame/long_write';
import { SimulatedMark } from '../frame/simulated_mark';
import { CommandsToCopy } from '../prompts/commands_to_copy';
import { useMissingCommands } from '../prompts/use_missing_commands';
import { hasLeft } from './update_work';
import { UpgradeLayer } from './upgrade_layer';

/**
 * Seconds. The button opens one second after the zero, so about four seconds after the question
 * appeared.
 */
const timeToRead = 3;

/** An upgrade is begun on purpose, and nothing else is done meanwhile. */
export function FirmwareUpgradePage() {
  useFrameRefresh();
  // Another device may become the current one while this one is in its boot loader.
  const [device] = useState(() => appStore.getCurrentDevice());
  // Runs only on unmounting, so that the flag does not stay set when the page is taken away by
  // something else.
  useEffect(
    () => () => {
      appStore.isShowFirmwareUpgradePage = false;
    },
    [],
  );
  const isOver = hasLeft(device);
  // In an effect, because the store must not be changed in the middle of rendering.
  useEffect(() => {
    if (isOver) appStore.isShowFirmwareUpgradePage = false;
  }, [isOver]);
  const isIdle = device.设备升级.升级事件 === 'none_调用结束';
  // An empty list means that nothing is missing and lets the user confirm. Undefined means that
  // this is not known yet: the question is shown, but its button stays disabled.
  const commands = useMissingRight(device);
  return (
    <UpgradeLayer onKeyDown={(event) => event.stopPropagation()}>
      {commands?.length ? (
        <MissingRight commands={commands} />
      ) : (
        device.deviceType.type && (
          <>
            <SimulatedMark device={device} />
            {!device.deviceType.isBoot && <DevicePicture device={device} />}
            {isIdle ? <Question device={device} isOpen={!!commands} /> : <Progress device={device} />}
          </>
        )
      )}
    </UpgradeLayer>
  );
}

function Progress({ device }: { device: WJ }) {
  // A long write that is under way goes first, with its own text. Otherwise the fraction is
  // rounded down: 0.999 shows 99%, and 100% appears only at 1.
  const { percentage, text } = longWriteTo(device) ?? {
    percentage: Math.floor(device.设备升级.state.progress * 100),
    text: getStrings().固件升级进度条文本,
  };
  return (
    <div className="upgrade-progress">
      <ProgressRing progress={percentage} />
      <p role="status">
        {text} {percentage}%
      </p>
    </div>
  );
}

/** Without them the device would stay in its boot loader, and its user could not type them any more. */
function useMissingRight({ deviceType, 设备升级 }: WJ): string[] | undefined {
  // The question arises only for a device that still runs its normal firmware and has at least one
  // image to be written by the "usb" method. One already in its boot loader has nothing to leave.
  const isLeaving = !deviceType.isBoot && 设备升级.需要升级的列表.some(({ method }) => method === 'usb');
  // The function stays the same from one rendering to the next, until the device type or the need
  // to leave changes.
  const ask = useCallback(
    async () => (isLeaving ? commandsForBootLoader(deviceType) : []),
    [isLeaving, deviceType],
  );
  return useMissingCommands(ask);
}

function MissingRight({ commands }: { commands: string[] }) {
  const strings = getStrings();
  return (
    <>
      <p className="upgrade-warning">{strings.升级前需要权限请运行以下命令}</p>
      <CommandsToCopy commands={commands} />
      <CancelButton />
    </>
  );
}

const CancelButton = () => (
  <PlainButton
    text={getStrings().取消}
    {...quietButton}
    onClick={() => {
      // Only the page is closed. The list of images stays on the device.
      appStore.isShowFirmwareUpgradePage = false;
    }}
  />
);

function Question({ device, isOpen }: { device: WJ; isOpen: boolean }) {
  const strings = getStrings();
  const secondsLeft = useCountdown();
  // The label shows 3, 2 and 1. At 0 the number is gone, but the button is still disabled for the
  // last second.
  const unit = secondsLeft > 0 ? ` (${secondsLeft}s)` : '';
  return (
    <>
      <p className="upgrade-warning">{strings.固件升级提示文本}</p>
      <div className="upgrade-buttons">
        <CancelButton />
        <PlainButton
          text={strings.确定 + unit}
          disabled={secondsLeft >= 0 || !isOpen}
          onClick={() => begin(device)}
        />
      </div>
    </>
  );
}

/** Counts the seconds down from three; below zero once the user may confirm. */
function useCountdown(): number {
  const [seconds, setSeconds] = useState(timeToRead);
  useEffect(() => {
    // Held at -1, where the state no longer changes, though the timer ticks on until the question
    // is unmounted.
    const timer = setInterval(() => setSeconds((left) => Math.max(-1, left - 1)), 1000);
    return () => clearInterval(timer);
  }, []);
  return seconds;
}

function begin({ deviceType, 设备升级: upgrade }: WJ) {
  // A device in its boot loader passes even with an empty list. Any other needs at least one
  // image.
  if (!deviceType.isBoot && upgrade.需要升级的列表.length === 0) {
    tellInfo('当前设备固件为最新无需升级');
    return;
  }
  // Starts only from the idle state, so that a second click cannot restart an upgrade that is
  // under way. Leaving that state also replaces the question by the progress.
  if (upgrade.升级事件 === 'none_调用结束') upgrade.升级事件 = 'start_开始调用';
}

/**
 * Inert, since the picture is only to be looked at: nothing in it can be clicked or focused.
 */
const DevicePicture = ({ device }: { device: WJ }) => (
  <div className="upgrade-picture" inert>
    {device.deviceType.type === 'keyboard' ? (
      <KeyboardPicture device={device} />
    ) : (
      <MousePicture device={device} />
    )}
  </div>
);

/**
 * A component of its own because it calls a hook, which must not stand behind the condition in
 * DevicePicture.
 */
const KeyboardPicture = ({ device }: { device: WJ }) =>
  usePageVariant(PageVariantKind.FirmwareUpgrade, device.deviceType.id);

function MousePicture({ device: { deviceType } }: { device: WJ }) {
  // Whatever is neither keyboard nor mouse also comes here, and gets the layout that
  // getMouseLayout gives for undefined.
  const layout = getMouseLayout(deviceType.type === 'mouse' ? deviceType.mouseLayout : undefined);
  return <img src={layout.mouse_url} alt="" width={layout.mouse_w} height={layout.mouse_h} />;
}
