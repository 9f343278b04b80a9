import { type RefObject, useLayoutEffect, useRef } from 'react';
import { reportFault } from '../../common';
import { releaseArtCell } from './art_cells';

export type DivRef = RefObject<HTMLDivElement | null>;

/** The widget's box, nothing until it is in the page. */
export function useDivRef(): DivRef {
  return useRef<HTMLDivElement>(null);
}

export interface ArtCellOptions<Handle> {
  ref: DivRef;
  /** Builds the cell in the container; what it returns is handed to the other steps. */
  onInit: (container: HTMLDivElement) => Handle;
  /** Brings the cell up to date. Runs after every render, so it compares before it writes. */
  onRefresh?: (handle: NonNullable<Handle>) => void;
  /** Undoes what the widget did outside its cell. The cell is released only when this step exists. */
  onCleanup?: (handle: NonNullable<Handle>) => void;
}

/** The clean-up step of a widget that has nothing to undo but the cell itself. */
export const releaseOnly = () => {};

/**
 * Builds a widget's cell once and refreshes it after every render, both before the page is painted.
 * A failure leaves the widget empty, or as it was, and the page whole; the next render tries again.
 */
export function useArtCell<Handle>({ ref, onInit, onRefresh, onCleanup }: ArtCellOptions<Handle>) {
  const handle = useRef<Handle | undefined>(undefined);

  // biome-ignore lint/correctness/useExhaustiveDependencies: built once, with the steps of the first render
  useLayoutEffect(() => {
    const container = ref.current;
    if (!container) return;
    try {
      handle.current = onInit(container);
    } catch (fault) {
      reportOnce(fault);
      return;
    }
    return () => {
      const built = handle.current;
      // A loading boundary that hides a living widget runs this too, and builds again when it shows it.
      handle.current = undefined;
      if (!onCleanup || !built) return;
      try {
        onCleanup(built);
      } catch (fault) {
        reportOnce(fault);
      }
      releaseArtCell(container);
    };
  }, []);

  useLayoutEffect(() => {
    if (!handle.current) return;
    try {
      onRefresh?.(handle.current);
    } catch (fault) {
      reportOnce(fault);
    }
  });
}

const reported = new Set<string>();

/** A widget that cannot be drawn fails with every frame, and so do all of its kind. */
function reportOnce(fault: unknown) {
  const [message, place] = fault instanceof Error ? (fault.stack ?? '').split('\n') : [String(fault)];
  const name = `${message} ${place}`;
  if (reported.has(name)) return;
  reported.add(name);
  reportFault(fault);
}
