/*
 * Runs the session text through SessionStore in one fixed sequence, first without a credential
 * store, then with a fake one backed by a map. Both the registered store and the text in memory
 * belong to the module, so each step starts from what the one before left behind.
 */
import { expect, test, vi } from 'vitest';
import { registerCredentialStore, SessionStore } from './session_store';

test('the session text lies in memory, or in the credential store as soon as there is one', async () => {
  expect(await SessionStore.getUserSessionPath()).toEqual([]);
  expect(await SessionStore.setUserSessionPath(['in memory'])).toBe(true);
  expect(await SessionStore.getUserSessionPath()).toEqual(['in memory']);

  const secrets = new Map<string, string>();
  const credentials = {
    has: async (entry: string) => secrets.has(entry),
    get: vi.fn(async (entry: string) => secrets.get(entry)),
    set: vi.fn(async (entry: string, secret: string) => void secrets.set(entry, secret)),
    delete: vi.fn(async (entry: string) => void secrets.delete(entry)),
  };
  registerCredentialStore(credentials);
  expect(await SessionStore.setUserSessionPath(['kept'])).toBe(true);
  expect(await SessionStore.getUserSessionPath()).toEqual(['kept']);
  expect([...secrets]).toEqual([['user_session_path', '["kept"]']]);

  // The store still holds "kept" here. The newer text goes to memory, which is read first, so
  // saving still gives true.
  credentials.set.mockRejectedValueOnce(new Error('The key ring is locked'));
  expect(await SessionStore.setUserSessionPath(['newer'])).toBe(true);
  expect(await SessionStore.getUserSessionPath()).toEqual(['newer']);
  expect(await SessionStore.deleteUserSessionPath()).toBe(true);
  expect(await SessionStore.getUserSessionPath()).toEqual([]);

  // Written past SessionStore, so memory stays empty and the read has to reach the failing store.
  secrets.set('user_session_path', '["kept"]');
  credentials.get.mockRejectedValueOnce(new Error('The key ring is locked'));
  expect(await SessionStore.getUserSessionPath()).toEqual([]);
  expect(await SessionStore.hasUserSessionPath()).toBe(true);
  credentials.delete.mockRejectedValueOnce(new Error('The key ring is locked'));
  expect(await SessionStore.deleteUserSessionPath()).toBe(false);
});
