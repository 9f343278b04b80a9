export { loadKeyConfigCache } from './key_cache/key_config_cache';
export { startDeviceSyncLoop } from './sync_loop';
