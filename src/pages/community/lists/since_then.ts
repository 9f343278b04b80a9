const units = [
  ['year', 31_557_600],
  ['month', 2_629_800],
  ['week', 604_800],
  ['day', 86_400],
  ['hour', 3600],
  ['minute', 60],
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
  const format = formats.get(language)!;
  const unit = units.find(([, length]) => Math.abs(passed) >= length);
  // Seconds would change while one reads.
  return unit ? format.format(Math.trunc(passed / unit[1]), unit[0]) : format.format(0, 'second');
}
