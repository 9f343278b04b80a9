export { loadKeyConfigCache } from './key_cache/key_config_cache';
export { beginNextPass } from './next_pass';
export { startDeviceSyncLoop } from './sync_loop';
export { startWirelessLoop } from './wireless_loop';
