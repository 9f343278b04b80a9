export { type FirmwareFiles, furtherFirmwareParts, versionParts } from './firmware_package';
export { type HttpAnswer, type HttpRequest, registerHttpTransport } from './http';
export { type ApiResult, isRefusal } from './requests';
export {
  type AppVersionInfo,
  type FirmwareVersionInfo,
  type IotVersionInfo,
  registerProgramUpdater,
  UpdateApi,
} from './update_api';
export { composeScreenType, idToWidthAndHeight, isLocalWebBuild, ScreenTypeTag } from './work_labels';
