const units = [
  ['year', 31_557_600],
  ['month', 2_629_800],
  ['week', 604_800],
  ['day', 86_400],
  ['hour', 3600],
  ['minute', 60],
  ['second', 1],
] as const;

const formats = new Map<string, Intl.RelativeTimeFormat>();

/** How long ago that was, such as "3 days ago", in the language of the page. Both in s since 1970. */
export function sinceThen(
  then: number,
  now = Date.now() / 1000,
  language = document.documentElement.lang,
): string {
  if (!formats.has(language))
    formats.set(language, new Intl.RelativeTimeFormat(language, { numeric: 'auto' }));
  const passed = then - now;
  const [unit, length] = units.find(([, seconds]) => Math.abs(passed) >= seconds) ?? ['second', 1];
  return formats.get(language)!.format(Math.trunc(passed / length), unit);
}
