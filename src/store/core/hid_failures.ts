import { reportFault } from '../../common';
import { HidFailure, toastRequests } from '../../driver_link';
import { readsChinese } from '../../JSON';

const waysOn = {
  'device held': {
    chinese: '无法打开设备。请关闭正在使用该设备的其他程序，然后重新添加设备，或启用 IOT 驱动。',
    english:
      'The device cannot be opened. Close the other program that uses it and add the device again, or enable the IOT driver.',
  },
  'access refused': {
    chinese:
      '浏览器不允许访问设备。请在浏览器的网站设置中允许本页面使用 HID 设备，然后重试，或启用 IOT 驱动。',
    english:
      'The browser does not let this page reach devices. Allow HID devices for it in the site settings and try again, or enable the IOT driver.',
  },
};

/** Tells what the user can do when the browser's own way to the devices fails. */
export function tellHidFailure(failure: unknown, languageCode: string): void {
  if (!(failure instanceof HidFailure)) {
    reportFault(failure);
    return;
  }
  const { chinese, english } = waysOn[failure.reason];
  const message = readsChinese(languageCode) ? chinese : english;
  toastRequests.next({ type: 'error', message });
}
