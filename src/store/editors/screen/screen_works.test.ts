/*
 * Runs the opening, saving and writing of screen works against the one shared appStore, with
 * drawing, database and pauses replaced by stubs. Before each test the device, the board, the page
 * state and the lists of works are built anew, because the tests change all of them. Opening is
 * judged by the toasts and by which work is marked as edited, saving by the record handed to
 * ItemStore, and writing by the device's upload state.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { soon } from '../../../../tests/support/soon';
import { deflateRaw } from '../../../common';
import { type ImageLikeItem, ItemStore, registerToastView, toastRequests } from '../../../driver_link';
import { getStrings } from '../../../JSON';
import { appStore, ScreenSettingsSubpage } from '../..';
import { attachKeyboard } from '../../test_support/attach_keyboard';

// Opening a work looks for the canvas in a loop with pauses; a turn of the event loop instead of
// real time still lets the test act between two looks.
vi.mock('../../../common/sleep', () => ({ sleep: () => new Promise(setImmediate) }));

/** A PNG of one pixel, as far as its head. */
const stillPicture = Uint8Array.from('\x89PNG\r\n\x1a\n\0\0\0\rIHDR\0\0\0\x01\0\0\0\x01', (char) =>
  char.charCodeAt(0),
);

const toasts: string[] = [];
const listen = ({ message }: { message: string }) => toasts.push(message);
/**
 * Read anew at each call, since the state object is replaced before each test.
 */
const page = () => appStore.state_screenSettingsPage;

beforeEach(async () => {
  toasts.length = 0;
  toastRequests.subscribe(listen);
  appStore.deviceDic = {};
  attachKeyboard(appStore, { other: { screen: { size: { w: 4, h: 3 }, mode: '16' } } });
  appStore.drawingBoard = appStore.createDrawingBoard();
  appStore.state_screenSettingsPage = appStore.createScreenSettingsPageState();
  // Must follow the creation of the board, as the spy sits on that one object.
  vi.spyOn(appStore.drawingBoard, 'file2Canvas').mockResolvedValue(true);
  appStore.isCanvasLoaded = true;
  const data = await deflateRaw(new TextEncoder().encode('GIF89a\x04\0\x03\0\0\0\0'));
  const work = (id: string, screen_type: string, data: Uint8Array) =>
    ({ id, screen_type, data }) as ImageLikeItem;
  appStore.allPicsInDb = [
    work('gif', 'GIF:a brand', data),
    work('still', 'PNG', await deflateRaw(stillPicture)),
    work('light', 'keyboard_light_png', data),
    work('damaged', 'PNG', Uint8Array.of(7, 7, 7)),
  ];
  // A shared work is found by its md5, not by an id.
  const bit_image = { md5: 'shared', screen_type: 'GIF' };
  appStore.state_communitySharingPage.sharedDataList = [{ image: { bit_image }, data } as never];
  appStore.openPage('屏幕设置页');
  appStore.currentScreenSettingPageIndex = ScreenSettingsSubpage.myWorks;
});
afterEach(() => toastRequests.unsubscribe(listen));

// The shared work opens but marks nothing as edited, because it is not the user's own. The light
// preview is filtered out of screenPicsInDb and the damaged bytes give no picture, so both end in
// the failure message.
test.each([
  { id: 'gif', from: '屏幕设置页', told: '请在画布编辑后保存', edited: 'gif' },
  { id: 'shared', from: '社区分享', told: '请在画布编辑后保存', edited: undefined },
  { id: 'still', from: '屏幕设置页', told: '请在画布编辑后保存', edited: 'still' },
  { id: 'light', from: '屏幕设置页', told: '加载失败', edited: undefined },
  { id: 'damaged', from: '屏幕设置页', told: '加载失败', edited: undefined },
] as const)(
  'of $id opened on $from, the next animation replaces $edited',
  async ({ id, from, told, edited }) => {
    // The open page decides whether the id is sought among the user's works or the shared ones.
    appStore.openPage(from);
    await appStore.handleEditScreenWork(id);
    expect(toasts).toEqual([told]);
    expect(page().isEditing ? page().currentItemId : undefined).toBe(edited);
  },
);

test('a work does not come up after the user has turned to another page', async () => {
  // Keeps the opening in its waiting loop.
  appStore.isCanvasLoaded = false;
  const opening = appStore.handleEditScreenWork('gif');
  // The opening turns to the drawing board itself, so leaving any earlier would be undone by it.
  await soon(() => expect(appStore.currentScreenSettingPageIndex).toBe(ScreenSettingsSubpage.drawingBoard));
  appStore.openPage('宏编辑页');
  await opening;
  appStore.isCanvasLoaded = true;
  // Being turned away from is neither success nor failure, so no toast of either kind may appear.
  expect([toasts, page().isEditing]).toEqual([[], false]);
  expect(appStore.drawingBoard.file2Canvas).not.toHaveBeenCalled();
});

test('an animation that is saved again keeps its description', async () => {
  const save = vi.spyOn(ItemStore, 'saveItemToDb').mockResolvedValue(true);
  vi.spyOn(appStore.drawingBoard, 'getGif').mockResolvedValue(new Uint8Array(9));
  // A copy with a description that the list in the store lacks, so it can only come from the
  // database.
  const stored = { ...appStore.allPicsInDb[0]!, describe: 'a cat' };
  vi.spyOn(ItemStore, 'getItemsOfAllBrands').mockResolvedValue([stored]);
  await appStore.handleEditScreenWork('gif');
  // The light editor lists its own works there.
  appStore.allPicsInDb = [];
  const here = appStore.currentDeviceIdAddr;
  attachKeyboard(appStore, { id: 9999, devAddr: 'port2' });
  // What is drawn for another model is a work of its own.
  for (const device of ['9999_port2', here, here]) {
    // The other device has no edited work, so its save gets a new id. Back here the first save
    // replaces 'gif', and the second gets a new id because saving ends the editing.
    appStore.currentDeviceIdAddr = device;
    await appStore.saveScreenWork('cat', 'gif');
  }
  expect(save.mock.calls.map(([{ id, describe }]) => [id === 'gif', describe])).toEqual([
    [false, undefined],
    [true, 'a cat'],
    [false, undefined],
  ]);
});

test('an animation whose device leaves while it is saved takes the place of no other', async () => {
  const save = vi.spyOn(ItemStore, 'saveItemToDb').mockResolvedValue(true);
  await appStore.handleEditScreenWork('gif');
  const here = appStore.currentDeviceIdAddr;
  attachKeyboard(appStore, { id: 9999, devAddr: 'port2' });
  appStore.currentDeviceIdAddr = '9999_port2';
  // The device changes in the middle of the save. The edited work has to be read before this wait;
  // read afterwards, it would be 'gif' of the first device, and that work would be overwritten.
  vi.spyOn(appStore.drawingBoard, 'getGif').mockImplementation(async () => {
    appStore.currentDeviceIdAddr = here;
    return new Uint8Array(9);
  });
  await appStore.saveScreenWork('dog', 'gif');
  expect(save.mock.lastCall![0].id).not.toBe('gif');
});

test('over the radio a work is not written, and the user reads why', async () => {
  appStore.deviceDic = {};
  const device = attachKeyboard(appStore, { connect: 'bt' });
  // The message is a line cut out of the interface texts, so these must be loaded first.
  await soon(() => expect(getStrings().写入).toBeTruthy());
  const show = vi.fn();
  registerToastView(show);
  await appStore.handleWriteScreenWork(appStore.allPicsInDb[0]!);
  expect(show).toHaveBeenCalledOnce();
  // A write that went ahead would have filled needUploadPic and moved the event on from its
  // resting value.
  expect(device.屏幕设置).toMatchObject({ needUploadPic: [], 写入事件: 'none_调用结束' });
});

test('a saved work would be lost with the window only while it is on its way to a device', () => {
  const { 屏幕设置: screen } = appStore.getCurrentDevice();
  expect(appStore.hasUnsavedWork()).toBe(false);
  screen.写入事件 = 'ing_调用中';
  expect(appStore.hasUnsavedWork()).toBe(true);
  // An offline device no longer counts, even though its write event still says it is under way.
  appStore.getCurrentDevice().isOnline = false;
  expect(appStore.hasUnsavedWork()).toBe(false);
});
