export { BitImageApi } from './bit_image_api';
export { type FirmwareFiles, furtherFirmwareParts, versionParts } from './firmware_package';
export { type HttpAnswer, type HttpRequest, registerHttpTransport } from './http';
export { type ApiResult, isRefusal } from './requests';
export { leaveSession, sessionEnds } from './session';
export type { BitImage, BitImageList, BitImageListEntry, ListQuery } from './shared_works';
export {
  type AppVersionInfo,
  type FirmwareVersionInfo,
  type IotVersionInfo,
  registerProgramUpdater,
  UpdateApi,
} from './update_api';
export { UserApi } from './user_api';
export { composeScreenType, idToWidthAndHeight, isLocalWebBuild, ScreenTypeTag, tagOf } from './work_labels';
