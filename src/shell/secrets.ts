import { isInKeyring } from './linux/is_in_keyring';

/** The secrets lie under this name in the system's own store. */
const service = 'device-configurator';

async function entry(name: string) {
  // The package has a part for each system: only who keeps a secret needs it.
  const { AsyncEntry } = await import('@napi-rs/keyring');
  // Linux has a second store, but a restart of the computer empties that one.
  return new AsyncEntry(service, name, { linux: { store: 'secret-service' } });
}

/** Each call rejects where the system has no such store. */
export const secrets = {
  async hasSecret(name: string) {
    const isFound =
      process.platform === 'linux' && (await isInKeyring({ service, username: name }).catch(() => false));
    // Some keyrings find nothing while they are locked.
    return isFound || (await secrets.getSecret(name)) !== undefined;
  },
  getSecret: async (name: string): Promise<string | undefined> =>
    (await (await entry(name)).getPassword()) ?? undefined,
  setSecret: async (name: string, secret: string) => (await entry(name)).setPassword(secret),
  deleteSecret: async (name: string) => void (await (await entry(name)).deletePassword()),
};
