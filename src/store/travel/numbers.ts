/** Write with that many decimals and read back: what is stored is what is shown. */
export const roundTo = (value: number, decimals: number) => Number(value.toFixed(decimals));

export const decimalsOf = (step: number) => String(step).split('.')[1]?.length ?? 0;
