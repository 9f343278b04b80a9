/*
 * Runs requests as JSON text through `executeAiCommands` against a real store with one keyboard,
 * so parsing, validation, the commands and the rules of the store are tested together. Every test
 * starts with the device that `beforeEach` builds, lit by LightWave. Most cases compare both the
 * results and the light data, since a refused command must leave the light as it was.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { appStore, DeviceStateModel, WJ } from '../../store';
import { executeAiCommands, tooManyCommands } from './execute_ai_commands';

const deviceKey = '1_usb';
/**
 * Never busy and never aborted, so requests start at once; the tests about waiting replace
 * `isBusy`.
 */
const target = () => ({ deviceKey, isBusy: () => false, signal: new AbortController().signal });

const effects = [
  'LightOff',
  'LightAlwaysOn',
  'LightWave',
  'LightNeon',
  'LightUserPicture',
  'LightMusicFollow2',
];
let device: WJ;

beforeEach(() => {
  device = new WJ({ isOnline: true });
  // Three effects show no colour, and LightWave alone states its steps of brightness, 5 instead of
  // the default. The tests below rely on these differences.
  device.light = new DeviceStateModel.灯光设置({
    isRgb: true,
    types: effects.map((type) => ({
      type,
      rgb: !['LightOff', 'LightNeon', 'LightUserPicture'].includes(type),
      maxValue: type === 'LightWave' ? 5 : undefined,
      maxSpeed: 4,
    })),
  });
  device.light.lightType = 'LightWave';
  appStore.deviceDic = { [deviceKey]: device };
  // Set anew each time because the case about music turns it off.
  appStore.isUseIotSDK = true;
});

const run = (...funcs: object[]) => executeAiCommands(JSON.stringify({ funcs }), target());
/**
 * The name of the effect merged with its stored values, so that one object can be compared with
 * the expected outcome.
 */
const lightInUse = () => ({ effect: device.light.lightType, ...device.light.data[device.light.lightType] });

// LightWave has 5 steps of brightness, 20 percent each: 50 gives 2.5, rounded up to 3, and "42.7"
// is read as 42, which gives 2.1 and so 2. Speed has 4 steps, so 100 gives 4. The word "red" is no
// number and ends at the default colour, which happens to be red.
test.each([
  ['setLightColor', '#00ff00', { effect: 'LightWave', color_type: '单色', color_value: 0x00ff00 }],
  ['setLightColor', '0x0000FF', { color_value: 0x0000ff }],
  ['setLightColor', 'red', { color_value: 0xff0000 }],
  ['setLightType', 'LightNeon', { effect: 'LightNeon' }],
  ['setLightBrightness', 50, { 亮度_value: 3 }],
  ['setLightBrightness', '42.7', { 亮度_value: 2 }],
  ['setLightSpeed', 100, { 速度_value: 4 }],
  ['setLightOption', '7', { option_value: 7 }],
  ['toggleLightColorType', '炫彩', { color_type: '炫彩' }],
  [
    'setLightType',
    'LightUserPicture',
    { color_value: 0xff0000, option_value: 0, 亮度_value: 4, 速度_value: 0 },
  ],
])('%s %s changes the light', async (func, param, outcome) => {
  expect(await run({ func, param })).toMatchObject([{ funcName: func, success: true }]);
  expect(lightInUse()).toMatchObject(outcome);
});

test('a light that does not tell what it can do takes what is asked for', async () => {
  // Absent fields mean that nothing is known, which must not be taken for a refusal.
  for (const entry of Object.values(device.light.data)) {
    delete entry.has_color;
    delete entry.option_arr;
  }
  const wishes = { setLightColor: '#00ff00', toggleLightColorType: '炫彩', setLightOption: 2 };
  const results = await run(...Object.entries(wishes).map(([func, param]) => ({ func, param })));
  expect(results.map(({ success }) => success)).toEqual([true, true, true]);
  expect(lightInUse()).toMatchObject({ effect: 'LightWave', color_value: 0x00ff00, option_value: 2 });
});

test('an effect takes no other option than those that it has', async () => {
  // Option 1 is a gap in the list and option 3 lies behind its end. Both are refused, so the 2
  // that was set first remains.
  device.light.data['LightWave']!.option_arr = ['向右', undefined, '向下'];
  const results = await run(...[2, 1, 3].map((param) => ({ func: 'setLightOption', param })));
  expect(results.map(({ success }) => success)).toEqual([true, false, false]);
  expect(lightInUse()).toMatchObject({ option_value: 2 });
});

test('a light without steps of brightness counts as one with four', async () => {
  // This effect states no maximum, so 100 percent is counted in steps of 25 and gives 4.
  device.light.lightType = 'LightAlwaysOn';
  await run({ func: 'setLightBrightness', param: 100 });
  expect(lightInUse()).toMatchObject({ 亮度_value: 4 });
});

// Three of these show no colour. LightMusicFollow2 does, but the command makes it give way by its
// name.
test.each(['LightNeon', 'LightUserPicture', 'LightMusicFollow2', 'LightOff'])(
  'a colour asked for during %s is shown by the steady light',
  async (effect) => {
    device.light.lightType = effect;
    // A copy, because the entry itself could be changed by the command; the effect that gives way
    // must keep its own values.
    const before = structuredClone(device.light.data[effect]);
    expect(await run({ func: 'setLightColor', param: '#00ff00' })).toMatchObject([{ success: true }]);
    expect(lightInUse()).toMatchObject({ effect: 'LightAlwaysOn', color_value: 0x00ff00 });
    expect(device.light.data[effect]).toEqual(before);
  },
);

test.each([
  ['an unknown command', 'toString', 1, 'INVALID_FUNCTION', () => {}],
  ['a colour out of range', 'setLightColor', -1, 'INVALID_PARAMS', () => {}],
  ['a brightness above all', 'setLightBrightness', 101, 'INVALID_PARAMS', () => {}],
  ['an unknown effect', 'setLightType', 'constructor', 'INVALID_PARAMS', () => {}],
  ['a missing effect', 'setLightType', undefined, 'INVALID_PARAMS', () => {}],
  ['an effect that the keyboard lacks', 'setLightType', 'LightTrain', 'UNKNOWN_ERROR', () => {}],
  [
    'a colour that the keyboard cannot show',
    'setLightColor',
    '#00ff00',
    undefined,
    () => {
      // Neon shows no colour, and without an entry for the steady light there is nothing to change
      // over to.
      device.light.lightType = 'LightNeon';
      delete device.light.data['LightAlwaysOn'];
    },
  ],
  [
    'music without the driver service',
    'setLightType',
    'LightMusicFollow2',
    'UNKNOWN_ERROR',
    () => {
      appStore.isUseIotSDK = false;
    },
  ],
  [
    'a light that saves power',
    'setLightSpeed',
    50,
    undefined,
    () => {
      device.其他设置.省电模式是否开启 = true;
    },
  ],
])('%s fails and changes nothing; the next command runs', async (_what, func, param, errorType, prepare) => {
  prepare();
  // Taken after `prepare`, which may change the light itself.
  const before = structuredClone(device.light);
  // The second command is refused for its parameter. Its result proves that the request went on,
  // and it cannot disturb the comparison of the light.
  const [failure, next] = await run({ func, param }, { func: 'toggleLightColorType', param: 'none' });
  expect(failure).toMatchObject({ funcName: func, success: false });
  // Compared separately, since some commands give no type for a failure while running and
  // `undefined` is then expected.
  expect(failure!.errorType).toBe(errorType);
  expect(next).toMatchObject({ errorType: 'INVALID_PARAMS' });
  expect(structuredClone(device.light)).toEqual(before);
});

test('a value that is missing ends the request; what was done before stays', async () => {
  // The missing option makes `validate` throw, outside the `try` of the command. The executor
  // stops there, so the speed stays 0 and the last entry never makes it 4.
  const results = await run(
    { func: 'setLightSpeed', param: 0 },
    { func: 'setLightOption' },
    { func: 'setLightSpeed', param: 100 },
  );
  expect(results.map(({ success }) => success)).toEqual([true, false]);
  expect(lightInUse()).toMatchObject({ 速度_value: 0 });
});

// The object with a length looks like a list but is none, and `null` is valid JSON without any
// fields. Both must be refused before a command is built.
test.each(['no JSON', '{}', '{"funcs":[]}', '{"funcs":{"length":1}}', 'null'])(
  'the request %s is refused as a whole',
  async (text) => {
    expect(await executeAiCommands(text, target())).toEqual([
      { success: false, message: expect.any(String), errorType: 'UNKNOWN_ERROR' },
    ]);
  },
);

test('a text alone is meant for the current keyboard', async () => {
  appStore.setCurrentDeviceIdAddr(1, 'usb');
  const text = JSON.stringify({ funcs: [{ func: 'setLightSpeed', param: 100 }] });
  // Without a target the keyboard is taken from the store, here the one chosen in the line above.
  expect(await executeAiCommands(text)).toMatchObject([{ success: true }]);
  expect(lightInUse()).toMatchObject({ 速度_value: 4 });
});

test('no other keyboard than that of the question is changed', async () => {
  const other = new WJ({ isOnline: true });
  appStore.deviceDic = { [deviceKey]: device, '2_usb': other };
  // The keyboard of the question is gone while another is online. The request has to fail and not
  // move on to the other one.
  device.isOnline = false;
  const before = structuredClone([device.light, other.light]);
  expect(await run({ func: 'setLightColor', param: '#00ff00' })).toMatchObject([{ success: false }]);
  expect(structuredClone([device.light, other.light])).toEqual(before);
});

test('a request waits until the program is free, but not for ever', async () => {
  vi.useFakeTimers();
  try {
    let isBusy = true;
    const request = JSON.stringify({ funcs: [{ func: 'setLightSpeed', param: 0 }] });
    const first = executeAiCommands(request, { ...target(), isBusy: () => isBusy });
    // Half of the longest wait of 10 seconds: the request is still pending and the speed has its
    // starting value, 2.
    await vi.advanceTimersByTimeAsync(5000);
    expect(lightInUse()).toMatchObject({ 速度_value: 2 });
    isBusy = false;
    // Longer than the 50 ms between two looks, so the waiting request notices that the program is
    // free.
    await vi.advanceTimersByTimeAsync(100);
    expect(await first).toMatchObject([{ success: true }]);

    const second = executeAiCommands(request, { ...target(), isBusy: () => true });
    // Past the limit of 10 seconds, so the wait ends with an error that becomes a failed result.
    await vi.advanceTimersByTimeAsync(11_000);
    expect(await second).toMatchObject([{ success: false }]);
  } finally {
    vi.useRealTimers();
  }
});

test('a request without end is cut off, and says so', async () => {
  const results = await run(...Array.from({ length: 20_000 }, () => ({ func: 'setLightSpeed', param: 100 })));
  // Twenty commands are run, and one entry is added that tells of the cut.
  expect(results).toHaveLength(21);
  expect(results.at(-1)).toEqual({ success: false, message: tooManyCommands });
});
