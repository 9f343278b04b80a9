/*
 * Shares macros, configurations and pictures from the store with a community on a local server,
 * then checks what arrived there, what stayed here and what the user was told. The store sends its
 * requests through a registered transport, which leads them to the local server. That server runs
 * for the whole file, while the community, the session and the list of messages start afresh for
 * each test. Local storage of items and sessions is replaced by spies.
 */
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { registerHttpTransport } from '../../src/cloud';
import { Community, communityCalls } from '../../src/cloud_server/community_calls';
import { startServer } from '../../src/cloud_server/server';
import { deflateRaw, inflateRaw } from '../../src/common';
import type { KeyConfig } from '../../src/devices';
import { type ImageLikeItem, ItemStore, SessionStore, toastRequests } from '../../src/driver_link';
import { appStore, encodeConfigRecord, openConfiguration } from '../../src/store';
import { attachKeyboard } from '../../src/store/test_support/attach_keyboard';

/** The user's own works on their way to the community. */

const ann = { id: 1, name: 'Ann_1', gender: 'male', email: 'ann@example.com', company: 'plx-web' };
let community: Community;
let session: string;
let server: Awaited<ReturnType<typeof startServer>>;
const said: string[] = [];
toastRequests.subscribe(({ message }) => said.push(message));

beforeAll(async () => {
  // Only this one cookie belongs to a user. With another, the server knows nobody.
  const userOf = (text: unknown) => (text === 'cookie=ann' ? ann : undefined);
  // The calls are built anew for each request because `community` is replaced before each test.
  // Built once here, they would hold the value from before the first test.
  server = await startServer([(...call) => communityCalls(community, userOf)(...call)]);
  registerHttpTransport(async ({ url, body = null, headers }) => {
    const asked = { method: 'POST', body, headers: headers ?? {} };
    // Only the port is exchanged, so the path that the program asked for reaches the server
    // unchanged.
    const answer = await fetch(url.replace(':3816', `:${server.port}`), asked);
    return { status: answer.status, body: new Uint8Array(await answer.arrayBuffer()) };
  });
});
afterAll(() => server.stop());

beforeEach(() => {
  community = new Community();
  session = 'cookie=ann';
  // Emptied in place, since the subscriber above keeps adding to this same array.
  said.length = 0;
  appStore.deviceDic = {};
  // The maker of this keyboard ends up in the type of each shared work, as in `macro:maker`, and
  // its id in shared configurations.
  attachKeyboard(appStore, { id: 65541, displayName: 'Board', name: 'board', company: 'maker' });
  appStore.currentUser = ann;
  // The session is looked up at each call, so a test can still change it after this setup.
  vi.spyOn(SessionStore, 'getUserSessionPath').mockImplementation(async () => [session]);
  vi.spyOn(SessionStore, 'getSessionUser').mockResolvedValue([ann]);
  vi.spyOn(ItemStore, 'saveRecordToDb').mockResolvedValue(true);
});

/**
 * Reads the first file the community holds and unpacks it, as works travel compressed.
 */
const sharedText = async () => {
  const [file] = community.files.values();
  return new TextDecoder().decode(await inflateRaw(file!));
};
/**
 * The content is plain text and no real picture, which is enough to see that the bytes arrive as
 * they are.
 */
const picture = async (screen_type: string) => ({
  ...{ id: '1', title: 'Mine', screen_type, create_at: 1, company: 'plx-web', width: 160, height: 80 },
  data: await deflateRaw(new TextEncoder().encode('file')),
});

test('a macro is shared as the editor holds it', async () => {
  const macro = { id: 'x', name: 'Copy', delay: 1, loopTime: 1, type: '循环次数' as const, event: [] };
  const onSuccess = vi.fn();
  expect(await appStore.handleShareMacro(macro, 'Ctrl and C', onSuccess)).toBe(true);
  expect(JSON.parse(await sharedText())).toEqual(macro);
  expect(community.works).toMatchObject([
    { title: 'Copy', description: 'Ctrl and C', screen_type: 'macro:maker', width: 5, height: 1, user: ann },
  ]);
  // The same macro a second time is turned down with a message, and `onSuccess` is not called
  // again.
  expect(await appStore.handleShareMacro(macro, '', onSuccess)).toBe(false);
  expect(onSuccess).toHaveBeenCalledOnce();
  appStore.deviceDic = {};
  // The new name rules out the check for repeated macros: it is the lack of a device that stops
  // this one, and no message is given.
  expect(await appStore.handleShareMacro({ ...macro, name: 'Paste' }, '')).toBe(false);
  expect(said).toEqual(['分享成功', '宏已被分享过']);
  expect(community.works).toHaveLength(1);
});

test('a configuration tells its device and who shares it, but not his address', async () => {
  // The stored record names its user with the full account, address included, so there is
  // something to leave out.
  const record = { localId: 'x', name: 'old', value: [], magnetismModes: [], user: ann };
  const item = { id: 'x', data: await encodeConfigRecord(record) } as unknown as ImageLikeItem;
  vi.spyOn(ItemStore, 'getAllItems').mockResolvedValue([item]);
  const onSuccess = vi.fn();
  expect(await appStore.handleShareConfig('Games', '', 'x', onSuccess)).toBe(true);
  expect(onSuccess).toHaveBeenCalledOnce();
  const shared = await sharedText();
  expect(JSON.parse(shared)).toMatchObject({
    name: 'Games',
    deviceType: { id: 65541 },
    user: { name: 'Ann_1' },
  });
  // The name may go along, the address may not. The search covers the whole text, so it would be
  // found in any field.
  expect(shared).not.toContain(ann.email);
  expect(shared).not.toContain('reportRate');
  expect(community.works).toMatchObject([
    { title: 'Games', screen_type: 'config:maker', width: 5, height: 1 },
  ]);
  appStore.deviceDic = {};
  expect(await appStore.handleShareConfig('Games', '', 'x')).toBe(false);
  expect(said).toEqual(['分享成功']);
});

test('without the engine a new configuration holds the keys as they were last read', async () => {
  // No keys have been stored for this keyboard yet, so there is nothing to share and loading fails
  // with a message.
  expect(await appStore.handleShareConfig('Games', '', '')).toBe(false);
  const configs = [{ type: 'forbidden', original: 4, index: 0 }];
  // The key ends in the id of the attached keyboard, 65541. These stored keys are what the next
  // attempt shares.
  localStorage.setItem(
    'DeviceTest_02_65541',
    JSON.stringify({ configs: [{ profile: 0, sonProfile: 0, configs }] }),
  );
  expect(await appStore.handleShareConfig('Games', '', '')).toBe(true);
  expect(said).toEqual(['加载失败', '分享成功']);
  expect(JSON.parse(await sharedText())).toMatchObject({ fn: false, value: configs, magnetismModes: [] });
});

test('a configuration with a macro that is still to be recorded can be opened by others', async () => {
  const key = { original: 4, index: 0 };
  // The empty `macro` list is a macro without any recorded step. It stands in the record twice, in
  // `value` and in the list for all layers.
  const macro: KeyConfig = { type: 'ConfigMacro', ...key, macroType: 'on_off', repeatCount: 1, macro: [] };
  const record = {
    localId: 'x',
    value: [macro],
    configValuesForAllSonProfiles: [[macro]],
    magnetismModes: [],
  };
  const item = { id: 'x', data: await encodeConfigRecord(record) } as unknown as ImageLikeItem;
  vi.spyOn(ItemStore, 'getAllItems').mockResolvedValue([item]);
  expect(await appStore.handleShareConfig('Games', '', 'x')).toBe(true);
  const [data] = community.files.values();
  const opened = await openConfiguration({ screen_type: 'config', data: data! });
  // Whoever opens the configuration gets a forbidden key in place of the empty macro, at the same
  // position.
  expect(opened?.value).toEqual([{ type: 'forbidden', ...key }]);
});

test('a configuration that is still being read is not shared in the name of the next user', async () => {
  // The user changes while the items are being read, that is, after sharing began and before
  // anything is sent. The work must then go out under neither name.
  vi.spyOn(ItemStore, 'getAllItems').mockImplementation(async () => {
    appStore.currentUser = { ...ann, id: 2, name: 'Ben_2' };
    const record = { localId: 'x', value: [], magnetismModes: [] };
    return [{ id: 'x', data: await encodeConfigRecord(record) } as unknown as ImageLikeItem];
  });
  expect(await appStore.handleShareConfig('Games', '', 'x')).toBe(false);
  expect(community.works).toEqual([]);
});

// `picture` gives both works 160 by 80, but the keyboard light is shared as 5 by 1, just like
// macros and configurations. The picture keeps its own size.
test.each([
  { screen_type: 'GIF', size: { width: 160, height: 80 } },
  { screen_type: 'keyboard_light_gif', size: { width: 5, height: 1 } },
])(
  'a work of the type $screen_type goes under a name of its own, and keeps the one it has here',
  async (kind) => {
    appStore.allPicsInDb = [await picture(kind.screen_type)];
    const labels = { title: 'For all', description: 'new' };
    expect(await appStore.handleShareLocalImageLikeItem('1', labels)).toBe(true);
    expect(await sharedText()).toBe('file');
    expect(community.works).toMatchObject([
      { ...labels, ...kind.size, screen_type: `${kind.screen_type}:maker` },
    ]);
    // The title given for the community stays there, while the description is also kept here, in
    // the field `describe`.
    expect(appStore.allPicsInDb).toMatchObject([{ title: 'Mine', describe: 'new' }]);
  },
);

test('what the community refuses changes nothing here', async () => {
  const work = await picture('PNG');
  appStore.allPicsInDb = [work];
  // The server finds no user for this cookie and refuses the work. The new description must not be
  // stored here before the community has accepted it.
  session = 'cookie=old';
  expect(await appStore.handleShareLocalImageLikeItem('1', { description: 'new' })).toBe(false);
  expect(said).toEqual([expect.stringMatching(/^Error: /)]);
  expect(appStore.allPicsInDb).toEqual([work]);
});
