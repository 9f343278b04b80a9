export interface WindowSize {
  width: number;
  height: number;
}

export interface SizeWarning {
  /** "second" comes when a window shrinks further after the first was dismissed; it cannot be dismissed. */
  shown: 'none' | 'first' | 'second';
  /** The size at which the user went on all the same. */
  dismissedAt?: WindowSize;
}

const leastSize: WindowSize = { width: 1280, height: 720 };

const isBelow = (size: WindowSize, limit: WindowSize) =>
  size.width < limit.width || size.height < limit.height;

export const noWarning: SizeWarning = { shown: 'none' };

export function checkSize(warning: SizeWarning, size: WindowSize): SizeWarning {
  if (!isBelow(size, leastSize)) return noWarning;
  if (!warning.dismissedAt) return warning.shown === 'none' ? { shown: 'first' } : warning;
  return isBelow(size, warning.dismissedAt) ? { shown: 'second' } : warning;
}

export const dismiss = (size: WindowSize): SizeWarning => ({ shown: 'none', dismissedAt: size });
