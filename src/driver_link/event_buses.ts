import { EventSubject } from '../common';
import type { DeviceRecord } from './device_records';

export interface DeviceListEvent {
  type: 'add' | 'remove';
  deviceType: DeviceRecord;
  /** In percent; only with "add", and only from the driver service. */
  battery?: number;
}

export interface DevicePowerEvent {
  type: 'wake' | 'sleep';
  deviceType: DeviceRecord;
  battery: number;
}

export type VendorMessageType =
  | '开始'
  | '停止'
  | '磁轴行程'
  | '麦克风'
  | '重置'
  | '切睡眠'
  | '清屏完成'
  | '音频调整'
  | '切灯效'
  | '切侧灯效'
  | '切换DPI'
  | '切换回报率'
  | '切配置'
  | '切fn配置'
  | '省电模式'
  | '常规模式'
  | '切MAC'
  | '切WIN'
  | '切换磁轴模式';

export interface VendorMessage {
  /** Absent on the first publication of most notifications. */
  type?: VendorMessageType;
  /** The whole notification, with the report id as byte 0. */
  value: Uint8Array;
  /** Milliseconds; 0 is a request too. */
  needSleepTime?: number;
}

export interface DeviceSupportError {
  errMsg: string;
}

export interface ToastRequest {
  type: 'success' | 'error' | 'warning' | 'info' | 'loading';
  /** A text key or a literal text. */
  message: string;
  /** The reason, behind the message in brackets; a text key or a literal text as well. */
  detail?: string;
  /** The device concerned. The user may think of another one. */
  device?: Partial<DeviceRecord>;
}

export interface ServerRequestStatus {
  status: 'pending' | 'settled' | 'error';
  errorMessage?: string;
}

export const deviceListEvents = new EventSubject<DeviceListEvent>();
export const devicePowerEvents = new EventSubject<DevicePowerEvent>();
/** What devices report on their own. It names no device: every subscriber gets every message. */
export const vendorMessages = new EventSubject<VendorMessage>();
/** For a moment nobody told this page what devices did: they may hold something else by now. */
export const missedTimes = new EventSubject<void>();
export const deviceSupportErrors = new EventSubject<DeviceSupportError>();
export const toastRequests = new EventSubject<ToastRequest>();
export const serverRequestStatus = new EventSubject<ServerRequestStatus>();
