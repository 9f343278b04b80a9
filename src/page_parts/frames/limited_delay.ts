const mostDelay = 255;

/** The digits of a frame's delay as a field shows them: without leading zeros, 255 at most, or nothing yet. */
export const limitedDelay = (digits: string): string => digits && String(Math.min(mostDelay, Number(digits)));
