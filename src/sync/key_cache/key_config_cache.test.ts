/*
 * Stores damaged pictures for a model and loads them again: what is broken drops out, and the
 * sound layer beside it stays.
 */
import { expect, test } from 'vitest';
import { keyCacheName, loadKeyConfigCache } from './key_config_cache';

const remap = { type: 'combo', original: 4, index: 0, skey: 0, key: 5, key2: 0 };
const layer = { profile: 0, sonProfile: 0, configs: [remap] };

// Plain objects inherit a member called constructor, so a bare lookup by type would find one.
test.each([
  ['nothing but a number', 5, []],
  ['a list that is none', { configs: 'layers' }, []],
  ['an entry that is none', { configs: [null, layer] }, [layer]],
  [
    'a key with an unknown function',
    { configs: [layer, { ...layer, configs: [{ ...remap, type: 'constructor' }] }] },
    [layer],
  ],
])('a stored picture with %s keeps no keyboard from being read', (_, stored, configs) => {
  localStorage.setItem(keyCacheName(2116), JSON.stringify(stored));
  expect(loadKeyConfigCache(2116)).toEqual({ configs, 磁轴: [], fnConfigs: [] });
});
