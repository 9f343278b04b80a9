/*
 * Checks the legacy store and what hangs on it: theme, stored settings, layout choice, undo of
 * light frames, macros, mouse remaps and texts. Before each test localStorage and the devices and
 * macros of the shared appStore are emptied and a new LegacyStore is made. Tests that need a
 * device put it into appStore with attach; the light and remap tests act through the store and
 * then look at the device's own fields, where the edits land.
 */
import { beforeEach, describe, expect, test } from 'vitest';
import { deviceCatalogue } from '../catalogue';
import { LocalStorageUtil, WebLoaclKey } from '../common';
import type { KeyConfig, UiMacro } from '../devices';
import { KeyboardRecord, MouseRecord } from '../driver_link';
import { KeyLayout, keyLightThreePicturesUserColor, MouseButton } from '../keys';
import { appStore, type LightFrame, WJ } from '../store';
import { legacyLayout67, legacyLayout87, legacyLayout104 } from './layouts';
import { LegacyStore, legacyStore, legacyStrings } from './store';

let store: LegacyStore;

beforeEach(() => {
  localStorage.clear();
  appStore.deviceDic = {};
  appStore.宏列表 = [];
  store = new LegacyStore();
});

/**
 * Mouse remaps are looked up in the layer with sonProfile 0 of the current profile; without such a
 * layer a new config would be pushed to a list that nobody keeps.
 */
function attach(deviceType: KeyboardRecord | MouseRecord): WJ {
  const device = new WJ({ isOnline: true, deviceType });
  device.KB改键设置.所有改键信息 = [{ profile: 0, sonProfile: 0, configs: [] }];
  appStore.deviceDic['the device'] = device;
  return device;
}

test('the theme gives each role its colour', () => {
  expect([store.getThemeColor('黑字'), store.getThemeColor('主题色')]).toEqual(['#292929', '#E6003E']);
  store.切换主题();
  expect([store.getThemeColor('黑字'), store.getThemeColor('主题色')]).toEqual(['#f9f9f9', '#E6003E']);
  store.切换主题();
  expect(store.主题).toBe('light');
});

describe('what is stored outlasts the page', () => {
  const read = (page: LegacyStore) => [
    page.getCustomBackgroundImage(),
    page.getCustomBackgroundColor(),
    page.getCustomBackgroundBlur(),
    page.getLanguage(),
  ];

  test('as plain text, until it is reset', () => {
    store.SelectCustomBackgroundImage('sky.png');
    store.SelectCustomBackgroundColor('#fff');
    store.SelectCustomBackgroundBlur(12);
    store.SelectLanguage('de');
    expect(localStorage.getItem('CustomBackgroundColor')).toBe('#fff');
    expect(localStorage.getItem('vornelLanguageCode')).toBe('de');
    expect(read(new LegacyStore())).toEqual(['sky.png', '#fff', 12, 'de']);
    // Choosing a language stores it and leaves the running store's languageCode as it is.
    expect(store.languageCode).toBe('cn');
    store.ResetCustomBackground();
    expect(read(store)).toEqual([null, null, 0, 'de']);
    expect(read(new LegacyStore())).toEqual([null, null, 0, 'de']);
  });

  test('and changes nothing when it makes no sense', () => {
    localStorage.setItem('CustomBackgroundImage', '');
    localStorage.setItem('CustomBackgroundBlur', 'much');
    // Plain objects answer to this name by inheritance, so a bare lookup would take it for a known
    // language.
    localStorage.setItem('vornelLanguageCode', '__proto__');
    expect(read(store)).toEqual([null, null, 0, 'cn']);
  });
});

// A mouse and an unknown id are expected to get 104 keys, though getDeviceLayout itself gives 67
// for undefined.
test.each([
  [KeyLayout.Common104, legacyLayout104],
  [KeyLayout.Common87, legacyLayout87],
  [KeyLayout.Common104_full, legacyLayout67],
  ['mouse', legacyLayout104],
  ['no such model', legacyLayout104],
])('the layout follows the model: %s', (kind, layout) => {
  // Keyboards are matched by layout, other devices by type. The last case finds no row and goes on
  // with id -1.
  const row = deviceCatalogue.find(
    ({ type, keyLayout }) => kind === (type === 'keyboard' ? keyLayout : type),
  );
  attach(new KeyboardRecord({ id: row?.id ?? -1, type: 'keyboard', devAddr: 'port1', connect: 'usb' }));
  store.currentDeviceLayout = [];
  store.同步CurrentDeviceLayout();
  expect(store.currentDeviceLayout).toBe(layout);
});

describe('light frames', () => {
  const colours = (rgb: number): LightFrame['allKey'] => [{ key: 'KeyA', rgb }];
  const keyboard = (lightLayout = keyLightThreePicturesUserColor) =>
    attach(
      new KeyboardRecord({
        id: 2426,
        type: 'keyboard',
        devAddr: 'port1',
        connect: 'usb',
        lightLayout,
      }),
    );

  // Eleven frames are put aside and the last ten kept, 1 to 10, so undoing ends at 1 and does not
  // get back to 0. Calls beyond the tenth find an empty list and change nothing.
  test('can be undone ten times and brought back, until something new is painted', () => {
    const { state_灯效编辑: editor } = store;
    editor.totalFrame = [colours(0)];
    for (let rgb = 1; rgb <= 11; rgb += 1) {
      editor.add需撤回的数据(editor.totalFrame[0]!);
      editor.totalFrame = [colours(rgb)];
    }
    for (let step = 0; step < 12; step += 1) editor.撤回自定义灯效();
    expect(editor.totalFrame).toEqual([colours(1)]);
    for (let step = 0; step < 12; step += 1) editor.恢复自定义灯效();
    expect(editor.totalFrame).toEqual([colours(11)]);
    editor.撤回自定义灯效();
    // Empties the list to which the undo had just moved frame 11, so the next call brings nothing
    // back.
    editor.add需撤回的数据(colours(10));
    editor.恢复自定义灯效();
    expect(editor.totalFrame).toEqual([colours(10)]);
  });

  // Undoing at index 1 with no frames first adds frames without colours up to that index; the
  // empty one replaced there is what 恢复自定义灯效 brings back.
  test('that are missing count as dark', () => {
    const { state_灯效编辑: editor } = store;
    editor.currentIndex = 1;
    editor.add需撤回的数据(colours(5));
    editor.撤回自定义灯效();
    expect(editor.totalFrame).toEqual([[], colours(5)]);
    editor.恢复自定义灯效();
    expect(editor.totalFrame).toEqual([[], []]);
  });

  test('are read from the chosen layer and written to it with their delays', () => {
    const device = keyboard();
    const { state_灯效编辑: editor } = store;
    editor.selectedCustomizationLayerToRead = 2;
    editor.readSeletedCustomizationLayer();
    expect(device.灯效编辑).toMatchObject({ 读取自定义层_index: 2, 读取自定义层: 'start_开始调用' });
    expect(device.light.lightType).toBe('LightUserPicture');
    expect(device.light.data['LightUserPicture']!.option_value).toBe(2);

    // The store holds no frames yet, so writing leaves the keyboard's own as they are.
    device.灯效编辑.灯效rgb_frames = [{ allKey: colours(7), delay: 80 }];
    editor.selectedCustomizationLayerToWrite = 1;
    editor.writeSelectedCustomizationLayer();
    expect(device.灯效编辑).toMatchObject({ 写入自定义层_index: 1, 写入自定义层: 'start_开始调用' });
    expect(device.灯效编辑.灯效rgb_frames).toEqual([{ allKey: colours(7), delay: 80 }]);

    editor.updateKeyboardColorsFromDJ();
    editor.totalFrame.push(colours(8));
    editor.writeSelectedCustomizationLayer();
    // The first delay is kept by position; the added frame has none and gets frameDelay, here 50.
    expect(device.灯效编辑.灯效rgb_frames).toEqual([
      { allKey: colours(7), delay: 80 },
      { allKey: colours(8), delay: 50 },
    ]);
  });

  // With no light types there is no LightUserPicture to choose, so neither call starts anything.
  test('stay here when the keyboard has no pictures', () => {
    const device = keyboard({ isRgb: true, types: [] });
    store.state_灯效编辑.writeSelectedCustomizationLayer();
    store.state_灯效编辑.readSeletedCustomizationLayer();
    expect(device.灯效编辑).toMatchObject({ 写入自定义层: 'none_调用结束', 读取自定义层: 'none_调用结束' });
  });
});

describe('a new macro', () => {
  const macroOf = (name: string, event: UiMacro['event'] = []): UiMacro => ({
    id: name,
    name,
    delay: 1,
    loopTime: 1,
    type: '循环次数',
    event,
  });

  test('takes the lowest free number', () => {
    expect(store.getNewMacroIndex()).toBe(1);
    // 1 and 3 are taken; a name without a number and one with another beginning do not count, so 2
    // is free.
    appStore.宏列表 = ['新的宏1', '新的宏3', '新的宏', 'other 2'].map((name) => macroOf(name));
    expect(store.getNewMacroIndex()).toBe(2);
  });

  test('is stored, and leaves unsaved steps in the editor', () => {
    const unsaved = { ...macroOf('mine', [{ type: 'delay', delay: 5 }]), id: '' };
    appStore.currentSelectMacro = unsaved;
    // The macro is made and stored although the editor keeps its unsaved steps, hence two stored
    // names at the end.
    store.createMacro();
    expect(appStore.currentSelectMacro).toBe(unsaved);
    appStore.currentSelectMacro = { ...macroOf('empty'), id: '' };
    store.createMacro();
    expect(appStore.currentSelectMacro.name).toBe('新的宏1');
    const stored = LocalStorageUtil.getLocalStorage<UiMacro[]>(WebLoaclKey.ALL_MACROS);
    expect(stored?.map(({ name }) => name)).toEqual(['新的宏1', '新的宏2']);
  });
});

describe('a mouse button', () => {
  const { Left, Right, Back } = MouseButton;
  const remapOf = (original: number): KeyConfig => ({ type: 'forbidden', original, index: 0 });
  let device: WJ;
  const configs = () => device.KB改键设置.所有改键信息[0]!.configs;

  // Runs after the outer beforeEach, which empties deviceDic, so the mouse stays attached for the
  // test.
  beforeEach(() => {
    device = attach(new MouseRecord({ id: 9998, type: 'mouse', devAddr: 'port1', connect: 'usb' }));
    // Back starts with a remap and Left without, so the cases below see one record replaced and
    // one added.
    configs().push(remapOf(Back), remapOf(Right));
    appStore.改键_组合键列表_全局 = ['ControlLeft', 'KeyC'];
    appStore.改键_选中的特殊按键 = '静音';
    appStore.改键_选中的鼠标按键 = Right;
    appStore.currentSelectedMacro_键盘设置_宏设置 = {
      id: 'a',
      name: 'a',
      delay: 1,
      loopTime: 3,
      type: '按下播放',
      event: [{ type: 'delay', delay: 5 }],
    };
    appStore.宏列表 = [appStore.currentSelectedMacro_键盘设置_宏设置];
  });

  type State = LegacyStore['state_鼠标改键'];
  type Kind = Parameters<State['设置改键']>[0];
  // A row's pick sets what the state itself holds; the other picks come from appStore above. In
  // the records 0xe0, 6 and 4 are the HID usages of ControlLeft, KeyC and KeyA, and the closing
  // 50, 50 are the starting 间隔 and 次数.
  test.each<[kind: Kind, pick: (state: State) => void, record: object]>([
    ['组合键', () => {}, { type: 'combo', skey: 0xe0, key: 6, key2: 0 }],
    ['宏设置', () => {}, { type: 'ConfigMacro', macroType: 'touch_repeat', repeatCount: 3 }],
    ['功能键', () => {}, { type: 'ConfigFunction', key: '静音' }],
    ['鼠标按键', () => {}, { type: 'ConfigMouse', key: Right }],
    ['火力键', ({ 火力键 }) => (火力键.选中的按键 = 'KeyA'), { key: '火力', value: [11, 4, 50, 50] }],
    ['火力键', ({ 火力键 }) => (火力键.选中的鼠标按键 = Right), { key: '火力', value: [11, 241, 50, 50] }],
    [
      '压枪键',
      ({ 压枪键 }) => (压枪键.压枪键索引 = 2),
      { type: 'ConfigControlRecoil', gunIndex: 2, method: 'normal' },
    ],
    ['禁用按键', () => {}, { type: 'forbidden' }],
  ])('gets what was picked: %s', (kind, pick, record) => {
    const { state_鼠标改键: state } = store;
    pick(state);
    for (const button of [Back, Left]) {
      state.当前选择的鼠标按键 = button;
      state.设置改键(kind);
      // addConfig removes the button's old record and pushes the new one, which is therefore last.
      expect(configs().at(-1)).toMatchObject({ ...record, original: button, index: 0 });
      expect(device.按键修改动作).toEqual({ type: '改键', keys: [button] });
    }
    expect(configs().map(({ original }) => original)).toEqual([Right, Back, Left]);
  });

  test('keeps its function while nothing is picked, and gets its own one back', () => {
    const { state_鼠标改键: state } = store;
    // No button is selected yet, so this call and the next return early.
    state.设置改键('禁用按键');
    state.恢复改键();
    state.当前选择的鼠标按键 = Back;
    state.设置改键('火力键');
    state.设置改键('压枪键');
    // The macro is still selected, but with an empty list 宏设置 gives nothing.
    appStore.宏列表 = [];
    state.设置改键('宏设置');
    expect(device.按键修改动作).toBeUndefined();
    state.恢复改键();
    expect(configs()).toEqual([remapOf(Right)]);
    expect(device.按键修改动作).toEqual({ type: '恢复按键', keys: [Back] });
  });
});

test('the texts follow the language of the store', () => {
  expect(legacyStrings()?.['主页']).toBe('主页');
  expect(legacyStrings()).toBe(legacyStrings());
  // Plain objects inherit a constructor, which must not come out as a text.
  expect([legacyStrings()?.['constructor'], legacyStrings()?.['清空当前队列']]).toEqual([
    undefined,
    undefined,
  ]);
  // legacyStore is shared and not rebuilt by beforeEach, so its language has to be put back even
  // when a check fails.
  try {
    legacyStore.languageCode = 'de';
    expect(legacyStrings()?.['新建文件夹']).toBe('Neuer Ordner');
    legacyStore.languageCode = 'it';
    // A language without texts gives undefined, which is why the tooltip of SelectableGrid falls
    // back to the untranslated text.
    expect(legacyStrings()).toBeUndefined();
  } finally {
    legacyStore.languageCode = 'cn';
  }
});
