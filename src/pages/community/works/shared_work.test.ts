/*
 * Checks what openSharedWork accepts and refuses, and how sharedFileOf fetches, keeps and
 * remembers files. Small valid works are built first; the refused cases are mostly such works with
 * one thing changed, packed the way a shared file is. The last test replaces the driver service by
 * a map and the server by prepared answers, so that fetches can be counted. Its steps depend on
 * their order, since each call finds what the earlier ones left behind.
 */
import { deflateRawSync } from 'node:zlib';
import { beforeEach, expect, test, vi } from 'vitest';
import { gifFile } from '../../../../tests/support/gif_file';
import { BitImageApi } from '../../../cloud';
import { Community } from '../../../cloud_server/community_calls';
import { shareFirstWorks } from '../../../cloud_server/first_works';
import { ShareImageStore } from '../../../driver_link';
import { sharedFileOf } from './shared_files';
import { openSharedWork } from './shared_work';

const pixel = { width: 1, height: 1, pixels: [0], palette: [0] };
const picture = gifFile(100, 33, [pixel]);
/**
 * Announces 16,000 by 16,000 pixels, which makes 256 million, though its only frame is a single
 * pixel. The file itself is small, so a check of the file size alone would let it pass.
 */
const hugePicture = gifFile(16_000, 16_000, [pixel]);
/**
 * Adds 70 MiB of spaces. JSON allows blanks after the value, so the text would still parse and
 * only its unpacked size speaks against it. Deflate makes the file itself tiny, so the limit has
 * to hold while unpacking.
 */
const huge = (start: string) => `${start}${' '.repeat(70 * 1024 * 1024)}`;

/**
 * Writes a light effect as its file holds it before packing: the frames as JSON, a separator, then
 * the preview picture in base64.
 */
const light = (frames: unknown, preview = picture) =>
  `${JSON.stringify(frames)}|||IMG_DATA_START|||${preview.toString('base64')}`;
const frame = { allKey: [{ key: 'KeyA', rgb: 0xff0000 }], delay: 50 };
const step = { type: 'keyboard', keyCode: 'KeyA', isDown: true };
const macro = { id: '1', name: 'Copy', delay: 1, loopTime: 1, type: '循环次数', event: [step] };
const key = { type: 'combo', original: 4, index: 0, skey: 0, key: 5, key2: 0 };
const config = { name: 'Games', value: [key] };

/**
 * Packs the content with raw deflate, as the opener expects it. Each call makes a new byte array,
 * and openSharedWork remembers results by array, so no case gets the answer of another.
 */
const open = (screen_type: string, content: string | Buffer) =>
  openSharedWork({ screen_type, data: new Uint8Array(deflateRawSync(content)) });

test('works that can be used are told apart by what their server calls them', async () => {
  // The addition behind the colon must not hide the kind.
  expect(await open('keyboard_light_gif:brand', light([frame]))).toMatchObject({ kind: 'light' });
  // The same size as the picture that went in shows that the preview comes out of the text whole.
  expect((await open('keyboard_light_png', light([frame]))).picture?.size).toBe(picture.length);
  // A configuration is only checked: the result names its kind and hands on neither content nor
  // picture.
  expect(await open('config_mouse', JSON.stringify(config))).toEqual({ kind: 'config' });
  expect(await open('macro', JSON.stringify(macro))).toEqual({ kind: 'macro', macro });
});

test('the small cloud begins with works that can be used', async () => {
  const community = new Community();
  shareFirstWorks(community, [{ id: 1, name: 'Anna' }]);
  // Pictures for screens are opened in a browser alone.
  const others = community.works.filter(({ screen_type }) => screen_type !== 'GIF');
  // The database of the small cloud finds files by md5, so each work listed must have its file
  // there. A single work that cannot be opened makes Promise.all reject and fails the test.
  const files = others.map(({ screen_type, md5 }) => ({ screen_type, data: community.files.get(md5)! }));
  const kinds = (await Promise.all(files.map(openSharedWork))).map(({ kind }) => kind);
  expect(new Set(kinds)).toEqual(new Set(['light', 'config', 'macro']));
});

// Each row holds the name of the case, the screen_type and the content before packing. Several
// rows stand just past a limit: 2001 steps where 2000 are allowed, or a macro padded with a
// million blanks where 200,000 characters are the most. The key 'constructor' is a name that plain
// objects inherit, so a lookup that does not tell own entries from inherited ones would take it
// for known.
test.each<[string, string, string | Buffer]>([
  ['a sign-in page', 'macro', '<html>Welcome to our hotel</html>'],
  ['no kind', '', JSON.stringify(macro)],
  ['a kind that nobody knows', 'audio', JSON.stringify(macro)],
  ['a macro without steps', 'macro', JSON.stringify({ ...macro, event: undefined })],
  ['a macro whose steps are a text', 'macro', JSON.stringify({ ...macro, event: 'KeyA' })],
  ['a macro with a step that is nothing', 'macro', JSON.stringify({ ...macro, event: [step, null] })],
  ['a macro with an unknown step', 'macro', JSON.stringify({ ...macro, event: [{ type: 'format disk' }] })],
  [
    'a macro with a key that is none',
    'macro',
    JSON.stringify({ ...macro, event: [{ ...step, keyCode: 'constructor' }] }),
  ],
  [
    'a macro with a key that no device knows',
    'macro',
    JSON.stringify({ ...macro, event: [{ ...step, keyCode: 'Key' }] }),
  ],
  ['a macro without end', 'macro', JSON.stringify({ ...macro, loopTime: 1e12 })],
  ['a macro of 2001 steps', 'macro', JSON.stringify({ ...macro, event: Array(2001).fill(step) })],
  ['a macro that fills the storage', 'macro', JSON.stringify({ ...macro, more: ' '.repeat(1e6) })],
  ['a macro that is a number', 'macro', '7'],
  ['a macro that fills the memory', 'macro', huge(JSON.stringify(macro))],
  ['a configuration that is a list', 'config', JSON.stringify([config])],
  ['a configuration for no key', 'config', JSON.stringify({ value: [{ ...key, original: '../4' }] })],
  ['a configuration with half a function', 'config', JSON.stringify({ value: [{ ...key, skey: 999 }] })],
  ['a configuration with a wrong travel', 'config', JSON.stringify({ magnetismModes: [{ travel: 99 }] })],
  [
    'a configuration that changes a key unseen',
    'config',
    JSON.stringify({ value: [{ ...key, type: 'ConfigUnknown', value: [255, 255, 255, 255] }] }),
  ],
  [
    'a configuration of 2000 keys',
    'config',
    JSON.stringify({
      value: Array.from({ length: 2000 }, (_, at) => ({ ...key, original: 4 + (at % 200), index: at % 251 })),
    }),
  ],
  [
    'a configuration with a macro for which no device has room',
    'config',
    JSON.stringify({
      value: [
        {
          ...key,
          type: 'ConfigMacro',
          macroType: 'on_off',
          repeatCount: 1,
          macro: Array(3000).fill({ type: 'delay', value: 1 }),
        },
      ],
    }),
  ],
  ['a configuration that fills the memory', 'config', huge(JSON.stringify(config))],
  ['a light effect without a picture', 'keyboard_light_png', JSON.stringify([frame])],
  ['a light effect that is no list', 'keyboard_light_png', light({ 0: frame })],
  ['a light effect of 256 frames', 'keyboard_light_gif', light(Array(256).fill(frame))],
  ['a frame without keys', 'keyboard_light_png', light([{ delay: 50 }])],
  [
    'a frame of 1000 keys',
    'keyboard_light_png',
    light([{ ...frame, allKey: Array(1000).fill(frame.allKey[0]) }]),
  ],
  ['a key without a name', 'keyboard_light_png', light([{ ...frame, allKey: [{ rgb: 1 }] }])],
  [
    'a colour that is a style',
    'keyboard_light_png',
    light([{ ...frame, allKey: [{ key: 'A', rgb: 'red' }] }]),
  ],
  ['a frame that lasts for years', 'keyboard_light_gif', light([{ ...frame, delay: 1e9 }])],
  ['a light effect with a huge picture', 'keyboard_light_png', light([frame], hugePicture)],
  ['a picture that is a script', 'PNG', '<script>alert(1)</script>'],
  ['a picture that is nothing', 'PNG', ''],
  ['a picture of 256 million pixels', 'GIF', hugePicture],
  ['an animation of a gigabyte', 'GIF', Buffer.concat([picture, Buffer.alloc(70 * 1024 * 1024)])],
])('%s is refused', async (_, screen_type, content) => {
  // Packing happens before the opener returns its promise, and a refusal must arrive as a
  // rejection, which is what sharedFileOf and the download catch.
  await expect(open(screen_type, content)).rejects.toThrow();
});

const md5 = 'a'.repeat(32);
const shared = { md5, screen_type: 'macro' } as Parameters<typeof sharedFileOf>[0];
/**
 * Takes the place of the driver service's store. Being emptied before each test, it lets no file
 * kept by one test answer a fetch in another.
 */
const kept = new Map<string, Uint8Array>();

beforeEach(() => {
  kept.clear();
  vi.spyOn(ShareImageStore, 'getShareImage').mockImplementation(async (name) => {
    const data = kept.get(name);
    return data && { md5: name, data };
  });
  // Map.set returns the map itself, so the double negation reports true, as for a file that was
  // stored.
  vi.spyOn(ShareImageStore, 'addShareImageToDB').mockImplementation(
    async ({ md5: name, data }) => !!kept.set(name, data),
  );
});

test('a file is fetched once, also a damaged one; a sign-in page in its place is not kept for ever', async () => {
  const work = new Uint8Array(deflateRawSync(JSON.stringify(macro)));
  const download = vi.spyOn(BitImageApi, 'downloadImageBymd5');
  // This answer is not packed, so it does not open as a work, but it is readable text. Its name is
  // therefore not put among the refused ones, and the next call asks the server again.
  download.mockResolvedValueOnce({ md5, data: new TextEncoder().encode('<html>Sign in</html>') });
  await sharedFileOf(shared);
  download.mockResolvedValueOnce(undefined);
  // When the server has no answer, the result is undefined and not an empty array: the file could
  // not be had, which says nothing about its content.
  expect(await sharedFileOf(shared)).toBeUndefined();
  download.mockResolvedValueOnce({ md5, data: work });
  expect(await sharedFileOf(shared)).toEqual(work);
  // The third fetch brought a valid work, which was kept. This fourth call is answered from the
  // map, so the count of fetches stays at three.
  expect(await sharedFileOf(shared)).toEqual(work);
  expect(download).toHaveBeenCalledTimes(3);

  // Another md5, because the first one is already kept. The content unpacks well, but an empty
  // object is no macro, and the packed bytes are no valid text, so the name is refused for good.
  const damaged = { ...shared, md5: 'b'.repeat(32) };
  download.mockResolvedValue({ md5: damaged.md5, data: new Uint8Array(deflateRawSync('{}')) });
  // Both visits give an empty array, but only the first one fetches, which raises the count from
  // three to four.
  for (let visit = 0; visit < 2; visit += 1) expect(await sharedFileOf(damaged)).toHaveLength(0);
  expect(download).toHaveBeenCalledTimes(4);
});
