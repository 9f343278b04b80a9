/** The value within its limits. The lower one wins where they cross. */
export const clamp = (value: number, min: number, max: number) => Math.max(min, Math.min(max, value));
