/** Shared by every trigger bar of the page, so that one drag runs at a time. */
export const dksTriggerBar = {
  /** px */
  dotSize: 22,
  /** Pointer x and bar width in px at the start of a drag; -1 while none runs. */
  startX: -1,
  startWidth: -1,
};
