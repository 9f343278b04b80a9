import type { LanguageCode } from '../JSON';

/** All that widgets look at and change by themselves, beside what their owners hand them. `appStore` has it. */
export interface Surroundings {
  /** Widgets draw themselves once a second, not with every frame. */
  readonly arePagesSlowed: boolean;
  /** By which the caps of the current keyboard are labelled. */
  readonly keyboardLanguage: string;
  /** The languages that the build offers. */
  readonly languageOptions: readonly { languageCode: LanguageCode; displayText: string }[];
  /** 0xRRGGBB, by the names of the switch types. */
  readonly 轴体颜色字典: Readonly<Record<string, number>>;
  /** A slot waits for a key: the page dims all but its key cells. */
  isHighlightKeyCells: boolean;
}

/** Those of the page, from `showPage` on. */
export let surroundings: Surroundings;

export function surroundWith(given: Surroundings): void {
  surroundings = given;
}
