/*
 * Checks that a second press during a download adds nothing, while one after its end counts anew.
 */
import { expect, test, vi } from 'vitest';
import { BitImageApi } from '../../../cloud';
import { ItemStore } from '../../../driver_link';
import { appStore, MacroShareCodec, type SharedItem } from '../../../store';
import { download } from './download';

test('two quick presses take a work over once, a later one again', async () => {
  appStore.currentUser = { id: 1, name: 'Anna', gender: 'female', email: '', company: '' };
  const step = { type: 'keyboard', keyCode: 'KeyA', isDown: true };
  const macro = { id: '1', name: 'Copy', delay: 1, loopTime: 1, type: '循环次数', event: [step] };
  const bit_image = { id: 7, md5: '7'.repeat(32), screen_type: 'macro', download_times: 0 };
  // Holds a macro encoded by the real codec, as only the count and the saving are mocked.
  const item = { image: { bit_image }, data: await MacroShareCodec.encodeBuffer(macro) } as SharedItem;
  const count = vi.spyOn(BitImageApi, 'addBitImageDownloadTime').mockResolvedValue({ errCode: 0 });
  const save = vi.spyOn(ItemStore, 'saveItemToDb').mockResolvedValue(true);
  // Both calls start before either has ended, yet one count and one save result.
  await Promise.all([download(item), download(item)]);
  expect([count.mock.calls.length, save.mock.calls.length]).toEqual([1, 1]);
  // The earlier downloads are over, so the count rises from 1 to 2.
  await download(item);
  expect(count).toHaveBeenCalledTimes(2);
});
