/** Binds the attached devices to the pages. Called once, at the start of the page; it never ends. */
export async function startDeviceSyncLoop(): Promise<never> {
  throw new Error('not built yet');
}
