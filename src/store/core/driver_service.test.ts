/*
 * Plays the driver service with spies: the launcher reports a status through its callback and then
 * resolves or rejects, and the client answers with a version. The tests compare what the store
 * returns, which prompts it raises and which version it shows. The last one covers the tray menu
 * texts that follow the language.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { soon } from '../../../tests/support/soon';
import { DriverClient, DriverLauncher } from '../../driver_link';
import { createAppStore } from '../app_store';
import { registerStoreNeighbours } from '../neighbours';

afterEach(() => {
  vi.restoreAllMocks();
});

test('a missing or too old driver service ends in its prompt, a failure in its message', async () => {
  // Each row holds a launch, the part of the answer it must give, and the store fields it must
  // leave behind.
  const launches: [() => Promise<{ result: boolean; errMsg?: string }>, object, object][] = [
    [async () => ({ result: true }), { openIotResult: true }, { iotPromptType: null }],
    [
      async () => ({ result: false }),
      { openIotResult: false },
      { iotPromptType: '无iot', showInstallIotGuide: true },
    ],
    [
      async () => ({ result: true, errMsg: '版本低' }),
      { openIotResult: false },
      { iotPromptType: '版本低', showDownloadIotPrompt: true },
    ],
    [
      () => Promise.reject(new Error('copy failed')),
      { openIotResult: false, errMsg: 'copy failed' },
      { iotPromptType: null, isAutoConnecting: true },
    ],
  ];
  for (const [launch, answer, prompts] of launches) {
    // A new store for each row, or the prompt of one launch would still stand in the next.
    const store = createAppStore();
    vi.spyOn(DriverLauncher, 'autoConnect').mockImplementation((status) => {
      // Any status is recorded, but only "success" closes the install guide and asks for the
      // version, so these rows send no version request.
      status?.('reconnecting');
      return launch();
    });
    expect(await store.handleAutoConnectDevice()).toMatchObject(answer);
    expect(store).toMatchObject({ ...prompts, changeIotMethod: 'reconnecting' });
  }
});

test('the version of the running service is asked for without a device, kept when it is silent, and asked for anew when it is back', async () => {
  const store = createAppStore();
  const ask = vi.spyOn(DriverClient, 'getIotVersion');
  // The second answer is empty, and an empty answer leaves the stored "218" alone.
  ask.mockResolvedValueOnce({ version: '218' } as never).mockResolvedValueOnce(undefined);
  await store.setWebClientIotVersionFromIotConnector();
  await store.setWebClientIotVersionFromIotConnector();
  expect(store.webClientIotVersionDisplayString).toBe('v218');

  ask.mockResolvedValueOnce({ version: '219' } as never);
  vi.spyOn(DriverLauncher, 'autoConnect').mockImplementation(async (status) => {
    status?.('success');
    return { result: true };
  });
  store.showInstallIotGuide = true;
  await store.handleAutoConnectDevice();
  // The request for the version is started without being awaited, so it may still be under way
  // when the connection call resolves.
  await soon(() => expect(store.webClientIotVersionDisplayString).toBe('v219'));
  expect(store.showInstallIotGuide).toBe(false);
});

test('a language takes the tray menu with it', () => {
  const store = createAppStore();
  const setMeunText = vi.fn();
  registerStoreNeighbours({ setMeunText });
  // The assignment alone has to reach the tray: nothing is awaited before the check, and a second
  // call would fail it.
  store.languageCode = 'it';
  expect(setMeunText).toHaveBeenCalledExactlyOnceWith({ show: 'Mostra', hide: 'Nascondi', exit: 'Esci' });
  expect(store.languageCode).toBe('it');
});
