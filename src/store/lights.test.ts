/*
 * Drives the light changes of the shared `appStore` on an attached keyboard: choosing an effect,
 * changing its values or colour, and leaving an effect that the driver service draws. `beforeEach`
 * attaches a device with known effects, and the tests then read the result straight from
 * `device.light` and `device.sideLight`. A change that is done returns undefined; a refused one
 * returns its reason.
 */
import { beforeEach, expect, test } from 'vitest';
import { keyLightStandard, stripLightMusic } from '../keys';
import { appStore, type Light, type WJ } from '.';
import { attachKeyboard } from './test_support/attach_keyboard';

let device: WJ;

beforeEach(() => {
  device = attachKeyboard(appStore, { lightLayout: keyLightStandard, sideLightLayout: stripLightMusic });
  device.light.lightType = 'LightWave';
  device.sideLight.lightType = 'LightNeon';
  // The store outlives a test, and some tests switch this flag off, so it has to be set again
  // here.
  appStore.isUseIotSDK = true;
});

test('a light takes the effect, the values and the colour that are chosen for it', () => {
  expect(appStore.chooseLightEffect(device, 'light', 'LightBreath')).toBeUndefined();
  expect(appStore.changeLightValues(device, 'light', { 亮度_value: 1, option_value: 2 })).toBeUndefined();
  expect(
    appStore.chooseLightColour(device, 'light', { color_type: '单色', color_value: 255 }),
  ).toBeUndefined();
  expect(device.light.lightType).toBe('LightBreath');
  expect(device.light.data['LightBreath']).toMatchObject({
    亮度_value: 1,
    option_value: 2,
    color_type: '单色',
    color_value: 255,
  });
  // The strip keeps its effect, since a change touches the one light that it names.
  expect(device.sideLight.lightType).toBe('LightNeon');
});

test('an effect begins with a speed that a device can keep', () => {
  // 1.5 lies between two steps; choosing the effect rounds it down to 1 in the device's own entry.
  device.sideLight.data['LightBreath']!.速度_value = 1.5;
  appStore.chooseLightEffect(device, 'sideLight', 'LightBreath');
  expect(appStore.lightEffectInUse(device, 'sideLight')).toMatchObject({ 速度_value: 1 });
});

const savePower = () => {
  device.其他设置.省电模式是否开启 = true;
};
const leaveService = () => {
  appStore.isUseIotSDK = false;
};
/**
 * These return functions because the table below is built before `beforeEach` has assigned
 * `device`.
 */
const effect = (light: Light, name: string) => () => appStore.chooseLightEffect(device, light, name);
const colour = (light: Light) => () => appStore.chooseLightColour(device, light, { color_value: 255 });
const brightness = () => appStore.changeLightValues(device, 'light', { 亮度_value: 1 });

test.each([
  ['an effect that the model lacks', () => {}, effect('light', 'LightTrain'), 'lacks effect'],
  [
    'music without the service',
    leaveService,
    effect('sideLight', 'LightMusicFollow2'),
    'needs driver service',
  ],
  ['a colour for an effect of all colours', () => {}, colour('sideLight'), 'has no colour'],
  ['an effect while power is saved', savePower, effect('light', 'LightBreath'), 'saves power'],
  ['a value while power is saved', savePower, brightness, 'saves power'],
  ['a colour while power is saved', savePower, colour('light'), 'saves power'],
])('%s is refused and changes nothing', (_what, prepare, change, reason) => {
  prepare();
  // Changes write into the existing entries, so a shallow copy would change along with them and
  // the comparison would prove nothing.
  const before = structuredClone([device.light, device.sideLight]);
  expect(change()).toBe(reason);
  expect([device.light, device.sideLight]).toEqual(before);
});

test('without the driver service a light leaves the effect that it drew', () => {
  device.light.lightType = 'LightScreenColor';
  appStore.leaveStreamedLightEffect(device);
  expect(device.light.lightType).toBe('LightScreenColor');
  appStore.isUseIotSDK = false;
  // The light falls back to the first effect of its layout, and its speed of 3.5 is rounded down
  // to 3.
  device.light.data['LightWave']!.速度_value = 3.5;
  appStore.leaveStreamedLightEffect(device);
  expect(device.light).toMatchObject({ lightType: 'LightWave', data: { LightWave: { 速度_value: 3 } } });
});
