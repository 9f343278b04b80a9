import { appStore } from '../../store';

/** These languages write short words in square characters: their texts keep the size of the design. */
export function hasFullSizeTexts(): boolean {
  return ['cn', 'jp', 'kr'].includes(appStore.languageCode);
}
