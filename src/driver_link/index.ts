export type { Bytes, ExpectedAnswer } from './answers';
export { type BegunUpgrade, begunUpgrades, type DevicePlace } from './begun_upgrades';
export { BrowserHidDiscovery, HidFailure } from './browser_hid_discovery';
export { CheckSumType } from './checksum_type';
export {
  AudioRecord,
  type DeviceConnection,
  DeviceRecord,
  type DeviceRecordSeed,
  DongleRecord,
  deviceKey,
  type FirmwareVersions,
  isSimulated,
  KeyboardRecord,
  MouseRecord,
} from './device_records';
export { DeviceTransport } from './device_transport';
export { DriverClient } from './driver_client';
export { DBPATH, DriverDb, tellsOfFullDisk } from './driver_db';
export {
  DriverLauncher,
  type DriverStarter,
  type LaunchResult,
  registerDriverStarter,
} from './driver_launcher';
export { callOwnServiceAlone } from './driver_service';
export {
  type DeviceListEvent,
  type DevicePowerEvent,
  type DeviceSupportError,
  deviceListEvents,
  devicePowerEvents,
  deviceSupportErrors,
  missedTimes,
  type ServerRequestStatus,
  serverRequestStatus,
  type ToastRequest,
  toastRequests,
  type VendorMessage,
  type VendorMessageType,
  vendorMessages,
} from './event_buses';
/** The messages and enumerations of the driver service. */
export * as driver from './gen/driver';
export { createGrpcWebTransport } from './grpc_web_transport';
export { hidManager } from './hid_manager';
export {
  type ImageLikeItem,
  ItemStore,
  registerCompanyReader,
  type SharedImage,
  ShareImageStore,
} from './item_store';
export type { LinkStatus, StatusReceiver } from './kept_stream';
export { lightEffectTypes } from './light_effect_types';
export { bootRecordOf, lookupDeviceRecord } from './look_up_device';
export { changedSetting } from './notification_decoder';
export { hasGivenWay, isOtherPageAtWork, keepDevicesWhile } from './one_page';
export { isMissingNews } from './service_streams';
export {
  type CredentialStore,
  registerCredentialStore,
  SessionStore,
  type SessionUser,
} from './session_store';
export { type DirectToast, registerToastView, showToast } from './toast_view';
export {
  commandsForBootLoader,
  commandsForFinding,
  noteUnserved,
  type UnservedDevice,
  unservedDevices,
} from './unserved_devices';
