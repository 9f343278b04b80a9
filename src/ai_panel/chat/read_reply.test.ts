/*
 * Feeds replies with embedded command blocks to `readReply`, whole and cut after every letter, and
 * checks what is shown and what is left to run. The last tests send careless JSON through
 * `extractCommandJson` and compare parsed objects, so that spacing and quotes do not matter.
 */
import { expect, test } from 'vitest';
import { extractCommandJson } from './extract_command_json';
import { readReply } from './read_reply';

const block = '{"funcs":[{"func":"setLightColor","param":"#00ff00"}]}';

test.each([
  ['a block amid the text', `Q&A: sure. &:${block}:& Done & dusted`, 'Q&A: sure. ', ' Done & dusted'],
  ['a block at the end', `Sure.&${block}`, 'Sure.', ''],
  ['a block on lines of its own', `Sure.\n&\n${block}\n&\nDone`, 'Sure.\n', '\nDone'],
  ['a fenced reply', `\`\`\`json\nSure. &${block}&\n\`\`\`Done`, 'Sure. ', '\nDone'],
  ['a block in a fence of its own', `Sure. &\`\`\`json\n${block}\`\`\`&Done`, 'Sure. ', 'Done'],
  ['two blocks, of which one counts', `a&${block}&b&{"funcs":[]}&c`, 'a', 'bc'],
  ['two blocks with one mark between', `a&${block}&{"funcs":[]}&c`, 'a', 'c'],
])('%s is found wherever the network cuts the reply', (_what, text, before, after) => {
  expect(readReply(text, true)).toEqual({ before, after, command: block, isBlockOpen: false });
  // Each beginning is read as unfinished. What is shown must be a beginning of the final text, so
  // nothing has to be taken back when more arrives.
  for (let length = 0; length <= text.length; length += 1) {
    const { before: shown, command } = readReply(text.slice(0, length), false);
    expect(before.startsWith(shown), `"${shown}" of ${length} letters`).toBe(true);
    // The command is absent or whole, never a part of the block.
    expect([undefined, block]).toContain(command);
  }
});

// An "&" with no brace behind it begins no block, and fences stay unless one of them is marked as
// json.
test.each(['Rock & roll: {1, 2} & more', 'AT&', 'a & b', '```js\nlet a;\n```', '& : x'])(
  'the text %j has no block and loses nothing',
  (text) => {
    expect(readReply(text, true)).toMatchObject({ before: text, after: '', command: undefined });
  },
);

test('a block whose braces do not close is told as broken, and not shown', () => {
  // The "&" comes before the braces close, so the block has length 0 and the command is empty
  // rather than absent. Reading goes on behind that mark with "b".
  expect(readReply('a&{"funcs":[&b', true)).toMatchObject({ before: 'a', after: 'b', command: '' });
  expect(readReply('a&{"funcs":[', true)).toMatchObject({ before: 'a', after: '', command: '' });
  // The same text may still be completed while the reply is arriving, so it counts as open and not
  // yet as broken.
  expect(readReply('a&{"funcs":[', false)).toMatchObject({
    before: 'a',
    command: undefined,
    isBlockOpen: true,
  });
});

test.each([
  [
    '{funcs:[{func:setLightType,param:LightWave}]}',
    { funcs: [{ func: 'setLightType', param: 'LightWave' }] },
  ],
  ["text { 'funcs' : [ { 'func': 'a', 'param': 5 } ] } text", { funcs: [{ func: 'a', param: 5 }] }],
  ['{func:toggleLightColorType,param:单色}', { func: 'toggleLightColorType', param: '单色' }],
])('careless JSON is understood: %s', (text, object) => {
  expect(JSON.parse(extractCommandJson(text))).toEqual(object);
});

test.each(['', 'no braces', '{"funcs":[', '{,}'])('%j holds no command', (text) => {
  expect(extractCommandJson(text)).toBe('');
});
