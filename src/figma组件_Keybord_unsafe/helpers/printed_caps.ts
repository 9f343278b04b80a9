import { getKeyLabelMap, type KeyboardUiInfo } from '../../keys';

const english = getKeyLabelMap();
const characterKey =
  /^(Key.|Digit.|Minus|Equal|Bracket|Backslash|Semicolon|Quote|Backquote|Comma|Period|Slash|Intl)/;

/** A board of another keyboard language has other caps than the US board that it shares its geometry with. */
export function withPrintedCaps(info: KeyboardUiInfo, language = 'english'): KeyboardUiInfo {
  if (language === 'english') return info;
  const [labels, wrappedLabels] = [getKeyLabelMap(language), getKeyLabelMap(language, true)];
  const layout = Object.entries(info.layout).map(([key, entry]) => {
    const isTooLong = entry.width < 60 && (labels[key]?.length ?? 0) > 5;
    const label = isTooLong ? wrappedLabels[key] : labels[key];
    const cap = printedCap(key, entry.displayText[0] ?? key, label);
    return [key, cap === undefined ? entry : { ...entry, displayText: [cap] }];
  });
  return { ...info, layout: Object.fromEntries(layout) };
}

/** Nothing where the cap is the same, or national already. */
function printedCap(key: string, printed: string, label: string | undefined): string | undefined {
  if (!label || key.startsWith('Num')) return undefined;
  if (characterKey.test(key)) {
    const isUsCap = printed.replace('‘', "'").startsWith(english[key] ?? '');
    return isUsCap ? label : undefined;
  }
  // Maps tell left and right apart, caps do not.
  const word = label.replace(/^([LR]-|r_)/, '');
  const isSpelledOut = word.length > 6 && word.startsWith(printed);
  return label === english[key] || isSpelledOut ? undefined : word;
}
