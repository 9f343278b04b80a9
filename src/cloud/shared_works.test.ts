import { expect, test } from 'vitest';
import { readBitImageList } from './shared_works';

const work = {
  id: 7,
  md5: '0123456789abcdef0123456789abcdef',
  screen_type: 'GIF',
  title: 'Rain',
  description: 'slow',
  width: 160,
  height: 80,
  company: 'web',
  create_at: { secs_since_epoch: 1_700_000_000 },
  download_times: 3,
};
const entry = { bit_image: work, user_name: 'Ann', like_count: 4, dislike_count: 1, my_score: -1 };
const read = (...entries: unknown[]) => readBitImageList({ data: entries, totle_count: 2 })?.data;

test('an honest list is taken as it is', () => {
  expect(readBitImageList({ data: [entry], totle_count: 2 })).toEqual({ data: [entry], totle_count: 2 });
});

test.each([undefined, null, 'list', 7, [], {}, { data: null }, { data: { 0: entry } }, { list: [entry] }])(
  '%j is no list',
  (answer) => expect(readBitImageList(answer)).toBeUndefined(),
);

test.each([
  ['nothing', null],
  ['a text', 'work'],
  ['no work', { user_name: 'Ann' }],
  ...Object.entries({
    id: [undefined, '7', -1, 0.5, Number.NaN, 1e300, { $gt: 0 }],
    // It becomes part of an address.
    md5: [undefined, '', 7, '../../list', 'x'.repeat(32), `${work.md5}/..`, `${work.md5}\n`, [work.md5]],
    screen_type: [undefined, 7, ['GIF'], null],
    width: ['160', -1, null],
    height: [Infinity, {}],
  }).flatMap(([field, values]) =>
    values.map((value): [string, unknown] => [
      `${field} ${JSON.stringify(value)}`,
      { ...entry, bit_image: { ...work, [field]: value } },
    ]),
  ),
])('%s is left out, and the others are kept', (_, bad) => {
  expect(read(entry, bad, entry)).toEqual([entry, entry]);
});

test('what is only told about a work may be missing or wrong', () => {
  const { id, md5, screen_type, width, height } = work;
  const bare = { id, md5, screen_type, width, height, title: '', description: '', company: '' };
  const odd = { title: {}, description: 7, company: null, download_times: -1, create_at: 'today' };
  const told = { user_name: { toString: 'x' }, like_count: '9', dislike_count: -9, my_score: 5 };
  expect(read({ bit_image: { ...bare, ...odd }, ...told })).toEqual([
    { bit_image: { ...bare, download_times: 0 }, like_count: 0, dislike_count: 0, my_score: 0 },
  ]);
  expect(read({ bit_image: { ...work, title: 'x'.repeat(1e6) } })![0]!.bit_image.title).toHaveLength(1000);
  expect(
    read({ bit_image: { ...work, create_at: { secs_since_epoch: 1e15 } } })![0]!.bit_image,
  ).not.toHaveProperty('create_at');
});
