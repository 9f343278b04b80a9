/*
 * Runs whole pages of the program against a started driver service, to check which macros stay,
 * come and go when several parties hold them. Pages are separate stores in one process that share
 * a single localStorage, and a page reads it once when it is created, so what a test puts there
 * must come first. Steps go in either through a page, as a user would save them, or straight into
 * the service behind the pages' backs. Service, storage, deletion times and collected messages are
 * shared by the tests and therefore reset before each one.
 */
import { afterAll, beforeAll, beforeEach, describe, expect, test, vi } from 'vitest';
import { type DriverService, startDriverService } from '../../../../tests/support/driver_service';
import { soon } from '../../../../tests/support/soon';
import { WebLoaclKey } from '../../../common';
import type { UiMacro, UiMacroEvent } from '../../../devices';
import {
  DBPATH,
  DriverClient,
  DriverDb,
  type ImageLikeItem,
  ItemStore,
  registerToastView,
} from '../../../driver_link';
import { getStrings } from '../../../JSON';
import { appStore, createAppStore } from '../../app_store';
import { attachKeyboard } from '../../test_support/attach_keyboard';
import { MacroDbStore } from './macro_db_store';
import { MacroShareCodec } from './macro_share_codec';

let service: DriverService;
beforeAll(async () => {
  service = await startDriverService({ simulate: [] });
  await soon(() => expect(getStrings().保存成功).toBeTruthy());
});
afterAll(() => service.stop());

/**
 * Collects the toasts in order. Many tests compare the whole list, so one message too many fails
 * them as well.
 */
const said: string[] = [];
registerToastView(({ message }) => said.push(message));
const stores = [DBPATH.MACRO, DBPATH.MACRO_BUFFER] as const;

beforeEach(async () => {
  DriverClient.connectTo(service.address);
  localStorage.clear();
  said.length = 0;
  for (const item of await ItemStore.getItemsOfAllBrands(...stores))
    await ItemStore.deleteItem(item, ...stores);
  // Tests reuse ids such as "a". A deletion time left from an earlier test would be later than the
  // create_at of 5 that keep() gives, and the next page to sync would delete the new item.
  await DriverDb.deleteItemFromDb(DBPATH.USER, 'deleted_macros');
});

/** A page of the program with a keyboard; pages share the browser's storage and the service. */
function openPage({ hasKeyboard = true } = {}) {
  // The store takes its list from localStorage here. Later changes by other pages reach it only
  // when it saves, deletes or syncs.
  const store = createAppStore();
  if (hasKeyboard) attachKeyboard(store);
  store.isUseIotSDK = true;
  store.openFirstMacro();
  return store;
}
type Page = ReturnType<typeof openPage>;

/**
 * Press, 10 ms, release, 10 ms. Tests slice it in the middle to get a press without its release,
 * or the reverse.
 */
const stroke = (keyCode: string): UiMacroEvent[] => [
  { type: 'keyboard', keyCode, isDown: true },
  { type: 'delay', delay: 10 },
  { type: 'keyboard', keyCode, isDown: false },
  { type: 'delay', delay: 10 },
];
const macroOf = (id: string, ...keys: string[]): UiMacro => ({
  id,
  name: `macro ${id}`,
  delay: 1,
  loopTime: 1,
  type: '循环次数',
  event: keys.flatMap(stroke),
});
/**
 * Joins the keys that go down, so a macro with one stroke of KeyA reads "KeyA" and one without
 * steps reads as an empty string.
 */
const keysOf = ({ event }: UiMacro) =>
  event.flatMap((step) => (step.type === 'keyboard' && step.isDown ? step.keyCode : [])).join('');
/**
 * Keyed by id, so comparisons with this ignore the order of the list. The test of the order
 * compares the ids themselves.
 */
const shown = ({ 宏列表 }: Page) => Object.fromEntries(宏列表.map((macro) => [macro.id, keysOf(macro)]));

/** The user opens the macro in the editor, gives it these steps and saves it. */
async function save(page: Page, macro: UiMacro) {
  // A listed macro is changed through the list's own entry, as in the editor. One that is not
  // listed is opened as it is and keeps its given id when saved.
  page.currentSelectMacro = page.宏列表.find(({ id }) => id === macro.id) ?? macro;
  page.currentSelectMacro.event = macro.event;
  await page.saveMacro();
}

interface Browser {
  page: Page;
  storage: Record<string, string>;
}

/** Each browser has a storage of its own. */
async function inBrowser(browser: Browser, work: (page: Page) => Promise<void>) {
  // There is only one real localStorage, so the browser's own copy is put in before the work and
  // taken out again afterwards. The page object lives on between calls and keeps its list in
  // memory.
  localStorage.clear();
  for (const [name, text] of Object.entries(browser.storage)) localStorage.setItem(name, text);
  await work(browser.page);
  const names = Array.from({ length: localStorage.length }, (_, at) => localStorage.key(at)!);
  browser.storage = Object.fromEntries(names.map((name) => [name, localStorage.getItem(name)!]));
}

async function keep(
  value: { id?: string; localId?: number; value?: object },
  item: Partial<ImageLikeItem> = {},
) {
  const data = await MacroShareCodec.encodeBuffer(value);
  const id = String(value.id ?? value.localId);
  // A create_at of 5 is older than anything a page saves by the clock, yet newer than the 0 of a
  // macro that a page has never held. Such an item is taken up by a new page and loses to every
  // version or deletion made by a page.
  const works = { title: '', screen_type: 'macro', create_at: 5, company: 'tessavik', width: 1, height: 0 };
  await ItemStore.saveItemToDb({ id, data, ...works, ...item }, ...stores);
}

describe('a macro', () => {
  test('is there after a restart in another browser, whatever brand saved it', async () => {
    await save(openPage(), macroOf('a', 'KeyA'));
    await keep(macroOf('b', 'KeyB'), { company: 'another' });
    localStorage.clear();
    const page = openPage({ hasKeyboard: false });
    await page.syncIotDbMacrosToLocalStorage();
    expect(shown(page)).toEqual({ a: 'KeyA', b: 'KeyB' });
    expect(shown(openPage())).toEqual(shown(page));
  });

  test('stands in the order in which it was saved, also in another browser', async () => {
    // The ids are out of alphabetical order and the times run from 1 to 3, so sorting by id would
    // not pass.
    for (const [at, id] of ['c', 'a', 'b'].entries()) await keep(macroOf(id, 'KeyA'), { create_at: at + 1 });
    const page = openPage();
    await page.syncIotDbMacrosToLocalStorage();
    expect(page.宏列表.map(({ id }) => id)).toEqual(['c', 'a', 'b']);
  });

  test('that was saved without the service or a device gets there later', async () => {
    DriverClient.connectTo('http://127.0.0.1:9');
    const page = openPage({ hasKeyboard: false });
    await save(page, macroOf('a', 'KeyA'));
    // The browser did store the macro, but success is told only when the service has it too.
    expect(said).toEqual(['保存失败']);
    DriverClient.connectTo(service.address);
    await page.syncIotDbMacrosToLocalStorage();
    // The page has no device yet, so the sync reads and leaves the macro waiting. Once a keyboard
    // is attached, the next sync writes it.
    expect(await DriverDb.getAllKeysFromDb(DBPATH.MACRO)).toEqual([]);
    attachKeyboard(page);
    await page.syncIotDbMacrosToLocalStorage();
    expect(await DriverDb.getAllKeysFromDb(DBPATH.MACRO)).toEqual(['a']);
  });

  test('of which two pages have versions is the one saved last, and both keep what the other added', async () => {
    await save(openPage(), macroOf('a', 'KeyA'));
    const [first, second] = [openPage(), openPage()];
    await save(first, macroOf('a', 'KeyB'));
    await save(first, macroOf('b', 'KeyB'));
    // Saving c first reads the storage, where the first page's "a" is newer than the one held
    // here, so this page takes up KeyB and b before it writes its list.
    await save(second, macroOf('c', 'KeyC'));
    expect(shown(second)).toEqual({ a: 'KeyB', b: 'KeyB', c: 'KeyC' });
    expect(shown(openPage())).toEqual(shown(second));

    localStorage.clear();
    // One second ahead puts this version after the first page's own save of "a", so it wins. With
    // the storage cleared, c can come only from the service.
    await keep(macroOf('a', 'KeyX'), { create_at: Date.now() + 1000 });
    await first.syncIotDbMacrosToLocalStorage();
    expect(shown(first)).toEqual({ a: 'KeyX', b: 'KeyB', c: 'KeyC' });
  });

  test('that is being changed is left alone, and does not replace what another page has saved', async () => {
    await save(openPage(), macroOf('a', 'KeyA'));
    const [first, second] = [openPage(), openPage()];
    const open = second.currentSelectMacro;
    expect(second.hasUnsavedMacros()).toBe(false);
    // Changes the list's own entry without saving. From here its text differs from the held one,
    // which is what marks it as being changed.
    open.event = stroke('KeyZ');
    expect(second.hasUnsavedMacros()).toBe(true);
    await save(first, macroOf('a', 'KeyB'));
    // Listing a new macro writes the whole list, including the changed "a". For that entry the
    // newer stored KeyB must be written instead of KeyZ.
    second.createMacro();
    second.currentSelectMacro = open;
    await second.syncIotDbMacrosToLocalStorage();
    // The editor must still hold the same object, not just equal steps, or further changes would
    // miss the list.
    expect([second.currentSelectMacro, keysOf(open)]).toEqual([open, 'KeyZ']);
    expect(shown(openPage())).toMatchObject({ a: 'KeyB' });
    // An explicit save gets a time after the stored one, so now KeyZ replaces KeyB.
    await second.saveMacro();
    expect(second.hasUnsavedMacros()).toBe(false);
    expect(shown(openPage())).toMatchObject({ a: 'KeyZ' });
  });

  test('that was deleted stays away, also where the service was away or holds it twice', async () => {
    // Both items hold macro 7, one of them under the item id "old". The list shows it once, and
    // deleting it must remove both items.
    const record = { localId: 7, value: { macro: [], repeatCount: 0 } };
    await keep(record, { id: 'old' });
    await keep(macroOf('7', 'KeyA'), { id: '7' });
    const [page, other] = [openPage(), openPage()];
    await page.syncIotDbMacrosToLocalStorage();
    await other.syncIotDbMacrosToLocalStorage();
    expect(page.宏列表).toHaveLength(1);

    DriverClient.connectTo('http://127.0.0.1:9');
    await page.deleteMacro(page.宏列表[0]!);
    // An absent service is no error for a deletion: it stays in the storage, and the other page
    // carries it out at its next sync.
    expect(said).toEqual([]);
    DriverClient.connectTo(service.address);
    await other.syncIotDbMacrosToLocalStorage();
    expect([page.宏列表, other.宏列表]).toEqual([[], []]);
    expect(await DriverDb.getAllKeysFromDb(DBPATH.MACRO)).toEqual([]);
  });

  test('that is deleted while the page is busy with the one before stays away', async () => {
    for (const id of ['a', 'b', 'c']) await keep(macroOf(id, 'KeyA'));
    const page = openPage();
    await page.syncIotDbMacrosToLocalStorage();
    const [a, b] = page.宏列表 as [UiMacro, UiMacro];
    for (const step of ['getDeletions', 'saveDeletions'] as const) {
      let second = Promise.resolve();
      // Taken before the spy is set, so that the step still does its real work after the second
      // deletion has begun.
      const go = MacroDbStore[step] as () => Promise<never>;
      vi.spyOn(MacroDbStore, step).mockImplementationOnce(() => {
        // The deletion of b starts inside the sync for a: its removal from the list and the
        // storage happens at once, while its own sync waits its turn. getDeletions comes before
        // the storage is read, saveDeletions after the new list has been written.
        second = page.deleteMacro(b);
        return go();
      });
      await page.deleteMacro(a);
      await second;
      expect(Object.keys(shown(page)), step).toEqual(['c']);
      expect(shown(openPage())).toEqual(shown(page));
      expect(await DriverDb.getAllKeysFromDb(DBPATH.MACRO)).toEqual(['c']);
      // Saving again gives both a time after their deletion, so the second round starts with all
      // three macros.
      for (const macro of [a, b]) await save(page, macro);
    }
  });

  test('that was deleted in one browser stays away in the other, until it is saved again', async () => {
    const [first, second] = ['first', 'second'].map(() => {
      localStorage.clear();
      return { page: openPage(), storage: {} as Record<string, string> };
    }) as [Browser, Browser];
    await inBrowser(first, (page) => save(page, macroOf('a', 'KeyA')));
    await inBrowser(second, (page) => page.syncIotDbMacrosToLocalStorage());
    await inBrowser(first, (page) => page.deleteMacro(page.宏列表[0]!));
    // The storages are separate, so the second browser can learn of the deletion only from the
    // service, at its next sync.
    expect(shown(second.page)).toEqual({ a: 'KeyA' });
    await inBrowser(second, (page) => page.syncIotDbMacrosToLocalStorage());
    expect(shown(second.page)).toEqual({});
    expect(await DriverDb.getAllKeysFromDb(DBPATH.MACRO)).toEqual([]);

    // The second browser has stored the deletion time by now, and the save gets a later one. That
    // is why the first browser accepts the macro again.
    await inBrowser(second, (page) => save(page, macroOf('a', 'KeyB')));
    await inBrowser(first, (page) => page.syncIotDbMacrosToLocalStorage());
    expect(shown(first.page)).toEqual({ a: 'KeyB' });
  });

  test('that cannot be read is shown as damaged, and not deleted until the user says so', async () => {
    // In turn: a key code that is also a property name of plain objects, no steps, an unknown kind
    // of step, a delay above 65,535, and the record form with localId and an unknown step.
    const broken = [
      macroOf('w', 'constructor'),
      { ...macroOf('x'), event: undefined },
      { ...macroOf('y'), event: [{ type: 'sound' }] },
      { ...macroOf('z'), event: [{ type: 'delay', delay: 70_000 }] },
      { localId: 8, value: { macro: [{ type: 'sound' }] } },
    ];
    localStorage.setItem(WebLoaclKey.ALL_MACROS, JSON.stringify([broken[1], macroOf('a', 'KeyA'), null]));
    // Null in place of the times must read as no history at all.
    localStorage.setItem(WebLoaclKey.MACRO_HISTORY, '{"savedAt":null,"deletedAt":null}');
    for (const macro of broken) await keep(macro);
    await keep({ localId: 9, value: { repeatCount: 0 } });
    const page = openPage();
    await page.syncIotDbMacrosToLocalStorage();
    expect(shown(page)).toEqual({ a: 'KeyA', 9: '' });
    expect(page.宏列表[1]).toEqual({ ...macroOf('9'), name: '' });
    const kept = async () => (await DriverDb.getAllKeysFromDb<string>(DBPATH.MACRO))?.sort().join('');
    // "a" was only in the browser and has been added to the service; the five broken items are
    // still there.
    expect(await kept()).toBe('89awxyz');
    // The readable a and 9, and the unreadable x and null. What is damaged only in the service is
    // not copied here.
    expect(JSON.parse(localStorage.getItem(WebLoaclKey.ALL_MACROS)!)).toHaveLength(4);

    const damaged = ({ damagedMacros }: Page) => damagedMacros.map(({ id }) => id).sort();
    // x is broken in both places but shown once. The null entry has no id, so its JSON text serves
    // as one.
    expect(damaged(page)).toEqual(['8', 'null', 'w', 'x', 'y', 'z']);
    for (const macro of page.damagedMacros) if (macro.id !== 'x') await page.deleteMacro(macro);
    expect([damaged(page), damaged(openPage()), await kept()]).toEqual([['x'], ['x'], '9ax']);
  });
});

test('a macro is kept for the device in use, and its item is found by the id of either', async () => {
  attachKeyboard(appStore);
  expect(await MacroDbStore.saveLocalStorageMacroToIotDb(macroOf('a', 'KeyA'), 'words')).toBe(true);
  expect(await ItemStore.getItemsOfAllBrands(...stores)).toMatchObject([{ width: 2426, describe: 'words' }]);
  await keep({ localId: 7, value: { macro: [] } }, { id: 'old' });
  // Macro 7 lies in the item "old", so its own id and the item's id both lead to "old".
  const ids = ['a', '7', 'old', 'none'].map(MacroDbStore.getIotDbMacroIdByLocalStorageMacroId);
  expect(await Promise.all(ids)).toEqual(['a', 'old', 'old', undefined]);
});

describe('saving', () => {
  test('names the keys that never come up, and keeps the editor at the macro that it has just listed', async () => {
    const page = openPage();
    page.currentSelectMacro.event = [
      ...stroke('KeyA').slice(0, 2),
      { type: 'mouse', keyCode: 'mouse_left', isDown: true },
    ];
    await page.saveMacro();
    expect(said).toEqual(['KeyA、mouse_left没有对应的抬起事件 , 建议删除该按键的按下事件']);
    // The fault ends the save before the macro gets an id or a place in the list.
    expect(page.宏列表).toEqual([]);
    // The user has looked at another page meanwhile.
    page.openFirstMacro();
    // An unlisted macro with steps is opened again; one without steps would have been replaced by
    // a new empty one.
    expect(page.currentSelectMacro.event).toHaveLength(3);

    // A release before the press does not count.
    page.currentSelectMacro.event = [...stroke('KeyA').slice(2), ...stroke('KeyA').slice(0, 2)];
    await page.saveMacro();
    expect(said.pop()).toContain('KeyA没有对应的抬起事件');

    // The leftover 10 ms joins 40,000 and 30,000 to make 70,010, which is cut to 65,535. A release
    // without a press is no fault.
    page.currentSelectMacro.event = [
      ...stroke('KeyA').slice(2),
      ...[40_000, 30_000].map((delay) => ({ type: 'delay', delay }) as const),
    ];
    await page.saveMacro();
    // The first save gave the macro its id, so the second replaces that entry instead of adding
    // another.
    await page.saveMacro();
    expect(said.slice(1)).toEqual(['保存成功', '保存成功']);
    expect(page.宏列表).toEqual([page.currentSelectMacro]);
    expect(page.currentSelectMacro.event[1]).toEqual({ type: 'delay', delay: 65_535 });
  });

  test('reaches the service where the browser has no room left', async () => {
    const page = openPage();
    // Set after the page is open, so that only the save meets the full storage.
    const full = vi.spyOn(Object.getPrototypeOf(localStorage), 'setItem').mockImplementation(() => {
      throw new DOMException('full', 'QuotaExceededError');
    });
    await save(page, macroOf('a', 'KeyA'));
    full.mockRestore();
    expect(said).toEqual(['保存失败']);
    expect(await DriverDb.getAllKeysFromDb(DBPATH.MACRO)).toEqual(['a']);
  });

  test('the next default name takes the lowest free number of its language', () => {
    const page = openPage();
    page.createMacro();
    const names = ['新的宏1', 'my 新的宏3', 'new macro2'];
    page.宏列表 = names.map((name) => ({ ...macroOf(name), name }));
    // 1 and 3 are taken, the latter from the middle of a name, and "new macro2" does not count in
    // Chinese.
    expect(page._getNewMacroIndex()).toBe(2);
    page.languageCode = 'en';
    // In English only 2 is taken, so the search stops at 1.
    expect(page._getNewMacroIndex()).toBe(1);
  });
});
