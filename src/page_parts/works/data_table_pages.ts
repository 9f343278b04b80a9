/**
 * Works out which entries a pager shows for a current page and a page count, without drawing them.
 * A short list is given in full; for a longer one windowAround picks a run of pages, and
 * pageEntries adds the missing ends and the ellipses, each with the range that it hides.
 */
export type PageEntry =
  { type: 'page'; page: number } | { type: 'ellipsis'; range: [first: number, last: number] };

const mostWithoutEllipsis = 9;
const pagesAtAnEnd = 7;

/** The buttons of the pager: the pages around the current one, both ends, and ellipses for what lies between. */
export function pageEntries(current: number, count: number): PageEntry[] {
  // Both ends are included, so pages(1, 0) has length 0 and a count of 0 gives no entries.
  const pages = (first: number, last: number) =>
    Array.from({ length: last - first + 1 }, (_, at): PageEntry => ({ type: 'page', page: first + at }));
  if (count <= mostWithoutEllipsis) return pages(1, count);

  const [start, end] = windowAround(current, count);
  const gap = (first: number, last: number): PageEntry[] =>
    first > last ? [] : [{ type: 'ellipsis', range: [first, last] }];
  return [
    ...(start > 1 ? [...pages(1, 1), ...gap(2, start - 1)] : []),
    ...pages(start, end),
    ...(end < count ? [...gap(end + 1, count - 1), ...pages(count, count)] : []),
  ];
}

function windowAround(current: number, count: number): [start: number, end: number] {
  if (current <= 5) return [1, pagesAtAnEnd];
  // Of 20 pages, page 16 is the first to get 14 to 20; page 15 still gets 13 to 17.
  if (current >= count - 4) return [count - pagesAtAnEnd + 1, count];
  return [current - 2, current + 2];
}
