import { sessionBus } from '@homebridge/dbus-native';

const service = 'org.freedesktop.secrets';

/** Looks for a secret without opening the keyring, which may be locked and would ask for its password. */
export function isInKeyring(attributes: Record<string, string>): Promise<boolean> {
  return new Promise((resolve, reject) => {
    const bus = sessionBus();
    bus.connection.on('error', reject);
    const search = {
      destination: service,
      path: '/org/freedesktop/secrets',
      interface: 'org.freedesktop.Secret.Service',
      member: 'SearchItems',
      signature: 'a{ss}',
      body: [Object.entries(attributes)],
    };
    bus.invoke(search, (error, ...unlockedAndLocked: string[][]) => {
      bus.connection.end();
      if (error) reject(new Error(error.name));
      else resolve(unlockedAndLocked.flat().length > 0);
    });
  });
}
