export { knownKeysOf } from './known_keys';
export { beginNextPass } from './next_pass';
export { startDeviceSyncLoop } from './sync_loop';
export { startWirelessLoop } from './wireless_loop';
