/** The page refuses a service whose number is below the one that it needs. */
export const version = { baseVersion: '218', timeStamp: '2026-12-30 00:00:00' };
