let readModelId = (): number | undefined => undefined;

/** Macros are kept and shared beside the store, for the device that it tells here. */
export function registerModelReader(reader: typeof readModelId): void {
  readModelId = reader;
}

export const modelInUse = () => readModelId();
