import { useEffect, useRef, useState } from 'react';

/** What was found in the data of a work. */
export interface Inspection {
  isDamaged: boolean;
  /** An address that lasts as long as the list. */
  preview?: string;
}

/** Gives the picture of a work, or nothing where it has none. Rejects when the data cannot be read. */
export type InspectWork<Work> = (work: Work) => Promise<Blob | undefined>;

/** Reads the data of each work once, however often the list is drawn. Renamed works keep theirs. */
export function useInspectedWorks<Work extends { data: Uint8Array }>(
  works: readonly Work[],
  inspect: InspectWork<Work>,
) {
  const found = useRef(new Map<Uint8Array, Inspection>());
  const [, noteFinding] = useState(0);

  useEffect(() => {
    let isShown = true;
    const listed = new Set(works.map(({ data }) => data));
    for (const [data, { preview }] of found.current) {
      if (listed.has(data)) continue;
      if (preview) URL.revokeObjectURL(preview);
      found.current.delete(data);
    }
    async function inspectAll() {
      for (const work of works) {
        if (!isShown) return;
        if (found.current.has(work.data)) continue;
        const picture = await inspect(work).catch(() => null);
        if (!isShown) return;
        found.current.set(work.data, {
          isDamaged: picture === null,
          ...(picture && { preview: URL.createObjectURL(picture) }),
        });
        noteFinding((count) => count + 1);
      }
    }
    void inspectAll();
    return () => {
      isShown = false;
    };
  }, [works, inspect]);

  useEffect(() => {
    const inspections = found.current;
    return () => {
      for (const { preview } of inspections.values()) if (preview) URL.revokeObjectURL(preview);
      inspections.clear();
    };
  }, []);
  return (work: Work): Inspection | undefined => found.current.get(work.data);
}
