/*
 * Calls the pure layout functions directly, so no component is rendered. The rows pair a given `w`
 * with the width and minimum it leads to.
 */
import { describe, expect, test } from 'vitest';
import { toHexColor, toRgbaColor } from './colours';
import { flexBoxStyle } from './flex_box';

describe('the sizes of a layout box', () => {
  test.each([
    [202, { width: '12.625rem', minWidth: '202px' }],
    [0, { width: '0rem', minWidth: '0px' }],
    ['full', { width: '100%', minWidth: undefined }],
    ['378px', { width: '378px', minWidth: undefined }],
    ['auto', { width: undefined, minWidth: undefined }],
  ])('%s', (w, expected) => {
    // These three entries compete with the box's own. Even an undefined size from the box replaces
    // them: with "auto" the 120px is gone.
    const style = { width: '120px', minWidth: 5, display: 'block' };
    expect(flexBoxStyle({ w, style })).toMatchObject({ ...expected, display: 'flex' });
  });

  test('the kind decides where the content stands, and only some kinds let the style differ', () => {
    const style = { alignItems: 'center', flexDirection: 'row' } as const;
    expect(flexBoxStyle({ type: '上下___交叉轴居左', style })).toMatchObject({
      alignItems: 'flex-start',
      flexDirection: 'column',
    });
    // Here the style is spread after the kind's defaults, so its row beats their column.
    expect(flexBoxStyle({ type: '上下', style })).toMatchObject(style);
    expect(flexBoxStyle({ type: '左右' })).toMatchObject({ alignItems: 'center' });
  });
});

test('colour numbers become style texts', () => {
  expect([toHexColor(0), toHexColor(0xff0000), toHexColor(0x0a0b0c)]).toEqual([
    '#000000',
    '#ff0000',
    '#0a0b0c',
  ]);
  // By channel, 0x74 is 116, 0xeb is 235 and 0xd5 is 213.
  expect(toRgbaColor(0x74ebd5, 0.5)).toBe('rgba(116,235,213,0.5)');
  expect(toRgbaColor('#74EBD5', 1)).toBe('rgba(116,235,213,1)');
});
