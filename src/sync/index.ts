export { knownKeysOf } from './known_keys';
export { beginNextPass } from './next_pass';
export { passEnds } from './passes';
export { startDeviceSyncLoop } from './sync_loop';
export { bringChanges, untilChangesAreWritten } from './unwritten_changes';
export { startWirelessLoop } from './wireless_loop';
