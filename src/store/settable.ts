/** Who sets what the store works out by itself changes nothing, and is not stopped by it either. */
export function settable<Members extends object>(members: Members): Members {
  for (const [name, { get, set }] of Object.entries(Object.getOwnPropertyDescriptors(members)))
    if (get && !set) Object.defineProperty(members, name, { set() {} });
  return members;
}
