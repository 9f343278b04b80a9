const codesByRate: Readonly<Record<number, number>> = {
  8000: 129,
  4000: 130,
  2000: 132,
  1000: 1,
  500: 2,
  250: 4,
  125: 8,
};

/** 0 for a rate that no mouse has. */
export const codeOfRate = (rate: number): number => codesByRate[rate] ?? 0;

export function rateOfCode(code: number): number | undefined {
  const rate = Object.keys(codesByRate).find((key) => codesByRate[Number(key)] === code);
  return rate === undefined ? undefined : Number(rate);
}

/** For answers that tell a rate among other settings. */
export const lowestRate = 125;
