import { getStrings } from '../../../JSON';
import { appStore } from '../../../store';
import { DialogShell, PlainButton, TextLabel } from '../../../ui_kit';

/** Reads the keyboard anew. Over the air that takes long, so the prompt asks first. */
export function readConfiguration() {
  if (appStore.isInWirelessMode) appStore.isShowReadDeviceConfigPrompt = true;
  else appStore.读取设备配置();
}

export function ReadConfigurationPrompt() {
  if (!appStore.isShowReadDeviceConfigPrompt) return null;
  const strings = getStrings();
  const close = () => {
    appStore.isShowReadDeviceConfigPrompt = false;
  };
  const read = () => {
    close();
    appStore.读取设备配置();
  };
  return (
    <DialogShell onClose={close}>
      <div className="key-page-prompt">
        <TextLabel type="提示文本" text={strings.无线模式读取设备配置确认弹窗} wrap />
        <div className="key-page-prompt-buttons">
          <PlainButton text={strings.确定} onClick={read} />
          <PlainButton text={strings.取消} onClick={close} />
        </div>
      </div>
    </DialogShell>
  );
}
