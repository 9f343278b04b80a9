export { composeScreenType, idToWidthAndHeight, isLocalWebBuild, ScreenTypeTag } from './work_labels';
