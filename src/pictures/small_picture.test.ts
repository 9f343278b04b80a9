/*
 * Checks that smallPicture tells PNG and GIF by their content, returns undefined for other files
 * and throws for sizes it does not accept.
 */
import { expect, test } from 'vitest';
import { gifFile } from '../../tests/support/gif_file';
import { smallPicture } from './small_picture';

const pixel = { width: 1, height: 1, pixels: [0], palette: [0] };

/**
 * Only the signature and the two size fields are filled in, as nothing else of a PNG is looked at.
 */
function png(width: number, height: number) {
  const file = Buffer.alloc(40);
  // In latin1 \x89 stays one byte; UTF-8 would make it two and spoil the signature.
  file.write('\x89PNG\r\n\x1a\n', 'latin1');
  file.writeUInt32BE(width, 16);
  file.writeUInt32BE(height, 20);
  return file;
}
/** The size of its first frame is all that is told; nothing is drawn here. */
const frameOf = (width: number, height: number) => ({ ...pixel, width, height });

test.each([
  ['a PNG', png(160, 80), 'image/png'],
  ['a GIF', gifFile(160, 80, [pixel]), 'image/gif'],
  ['a GIF that is cut off', gifFile(160, 80, [pixel]).subarray(0, 13), 'image/gif'],
  ['a sign-in page', Buffer.from('<html>Welcome to our hotel</html>'), undefined],
  ['a drawing in lines', Buffer.from('<svg xmlns="http://www.w3.org/2000/svg"/>'), undefined],
  ['nothing', Buffer.alloc(0), undefined],
])('%s is %3$s', (_, file, type) => expect(smallPicture(file)?.type).toBe(type));

// The last case has a modest size in its head, but the first frame enlarges it to 60,000 by
// 60,000.
test.each([
  ['a PNG', png(16_000, 16_000)],
  ['a PNG without a height', png(160, 0)],
  ['a GIF', gifFile(65_535, 65_535, [pixel])],
  ['a GIF with a huge first frame', gifFile(160, 80, [frameOf(60_000, 60_000)])],
])('%s that would fill the memory is refused', (_, file) => expect(() => smallPicture(file)).toThrow());
