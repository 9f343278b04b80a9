/** Write with that many decimals and read back: what is stored is what is shown. */
export const roundTo = (value: number, decimals: number) => Number(value.toFixed(decimals));

/** The lower limit wins where the limits cross. */
export const clamp = (value: number, min: number, max: number) => Math.max(min, Math.min(max, value));

export const decimalsOf = (step: number) => String(step).split('.')[1]?.length ?? 0;
