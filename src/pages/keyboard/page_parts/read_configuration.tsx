import { getStrings } from '../../../JSON';
import { Question } from '../../../page_parts';
import { appStore } from '../../../store';

/** Reads the keyboard anew. Over the air that takes long, so the prompt asks first. */
export function readConfiguration() {
  if (!appStore.isInWirelessMode) appStore.读取设备配置();
  else if (!appStore.refuseDuringWrite()) appStore.isShowReadDeviceConfigPrompt = true;
}

export function ReadConfigurationPrompt() {
  if (!appStore.isShowReadDeviceConfigPrompt) return null;
  const close = () => {
    appStore.isShowReadDeviceConfigPrompt = false;
  };
  const read = () => {
    close();
    appStore.读取设备配置();
  };
  return <Question text={getStrings().无线模式读取设备配置确认弹窗} onYes={read} onNo={close} />;
}
