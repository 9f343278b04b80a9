/*
 * Gathers the seven pictures of the update guide in page order; 'cn' gets the plain files, any
 * other language those that end in "_en".
 */
import type { LanguageCode } from '../../JSON';

const pictures = import.meta.glob<string>('./guide_screenshots/*.png', { eager: true, import: 'default' });

const setOf = (ending: string) =>
  [1, 2, 3, 4, 5, 6, 7].map(
    (page) => pictures[`./guide_screenshots/iot_update_guide_screenshot_${page}${ending}.png`]!,
  );

export const iotUpdateGuideScreenshots = setOf('');
const englishScreenshots = setOf('_en');

export const guideScreenshots = (language: LanguageCode) =>
  language === 'cn' ? iotUpdateGuideScreenshots : englishScreenshots;
