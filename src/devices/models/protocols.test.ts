/*
 * Runs keyboard protocol classes against a recorded connection and compares the exact packets they
 * send and the values they make of the replies. The attach function builds the keyboard, adds
 * board traits where a case needs them and returns it with the list of sent packets. In each
 * expected packet the last byte brings the sum to 255 modulo 256, as in 133 + 122.
 */
import { expect, test } from 'vitest';
import type { KeyboardDevice } from '../device_object';
import { type Report, recordDevice } from '../testing/recording_keyboard';
import type { LightSetting } from '../types';
import type { BoardTrait } from './board';
import { type KeyboardProtocolName, protocolClassLoaders } from './protocol_classes';
import { membersOfTrait } from './traits';

async function attach(
  protocol: KeyboardProtocolName,
  answer: (question: Report) => Report | undefined,
  ...traits: BoardTrait[]
) {
  const Protocol = await protocolClassLoaders[protocol]!();
  const recorded = recordDevice(Protocol, {}, { answer });
  // Traits are laid over the finished object, as the class of a board does in its constructor, so
  // they win over the methods of the protocol.
  Object.assign(recorded.keyboard, ...traits.map((trait) => membersOfTrait[trait]));
  return recorded;
}

type Action = (keyboard: KeyboardDevice) => unknown;
/**
 * A case without a reply gets undefined as the answer, and one without a result expects true.
 */
type Case = [name: string, KeyboardProtocolName, Action, packet: Report, reply?: Report, result?: unknown];

const versionQuestion = [143, 0, 0, 0, 0, 0, 0, 112];
const identity = [143, 1, 2, 3, 4, 0, 0, 5, 4, 1, 2];
const wave: LightSetting = {
  type: 'LightWave',
  bright: 4,
  speed: 2,
  option: 2,
  dazzle: true,
  rgb: 0x123456,
};

// The radio version comes low byte first: 5 and 3 give 0x305. The reply [0, 1] means true for
// CommonKbVq6602 but false for CommonKbVq6609.
test.each<Case>([
  ['its boot loader', 'CommonKbYc3123', (k) => k.getDeviceIsBoot(), versionQuestion, identity, true],
  ['its boot loader', 'CommonKbPan1086', (k) => k.getDeviceIsBoot(), versionQuestion, identity, true],
  ['none of it', 'CommonKbVq6602', (k) => k.getKbPowerSaveMode(), [133, 0, 0, 0, 0, 0, 0, 122], [0, 1], true],
  ['radio', 'CommonKbPan1086', (k) => k.getRFVersion(), [197, 0, 0, 0, 0, 0, 0, 58], [0, 5, 3], 0x305],
  ['a café reset', 'CommonKbWangBaReset', (k) => k.getWangBaReset(), versionQuestion, identity, 2],
  ['power saving', 'CommonKbVq6609', (k) => k.setKbPowerSaveMode(true), [5, 0, 0, 1, 0, 0, 0, 249]],
  [
    'power saving',
    'CommonKbVq6609',
    (k) => k.getKbPowerSaveMode(),
    [133, 0, 0, 0, 0, 0, 0, 122],
    [0, 1],
    false,
  ],
  [
    'cycling colours',
    'CommonKbSharedLayout',
    (k) => k.setLightSetting(wave),
    [7, 4, 2, 4, 0x27, 0x12, 0x34, 0x56, 43],
  ],
  [
    'a preset colour',
    'CommonKbSharedLayout',
    (k) => k.getLightSetting(),
    [135, 0, 0, 0, 0, 0, 0, 120],
    [0, 4, 2, 4, 0x23],
    { ...wave, dazzle: false, rgb: 0xff5500 },
  ],
])('%s of %s', async (_, protocol, action, packet, reply, result = true) => {
  const { keyboard, sent } = await attach(protocol, () => reply);
  expect(await action(keyboard)).toEqual(result);
  // Exactly one packet may go out, so an additional question would fail the case.
  expect(sent).toEqual([packet]);
});

test('one board has its power saving elsewhere', async () => {
  const { keyboard, sent } = await attach('CommonKbVq6609', () => undefined, 'ownPowerSaveWrite');
  await keyboard.setKbPowerSaveMode(true);
  // Without the trait the same call sends 5, 0, 0, 1; here the second byte is 1 and the flag moves
  // to the third.
  expect(sent).toEqual([[5, 1, 1, 0, 0, 0, 0, 248]]);
});

test('a keyboard with presets of its own for the side light', async () => {
  // The colour bytes 1, 2, 3 must not show in the result: with this reply the colour is the preset
  // 0x00ff00. The answer function reads the variable anew each time, so a new value serves the
  // next question.
  let reply: Report = [0, 9, 1, 4, 55, 1, 2, 3];
  const { keyboard, sent } = await attach('CommonKbVq5088', () => reply, 'sideLightPresets');
  const steady = { type: 'LightAlwaysOn', bright: 4, speed: 1, option: 3, dazzle: false };
  expect(await keyboard.getSideLightSetting()).toEqual({ ...steady, rgb: 0x00ff00 });
  reply = [0, 20, 1, 4, 55, 250, 255, 250];
  expect(await keyboard.getSideLightSetting()).toEqual({ ...steady, rgb: 0xffffff });
  reply = [0, 4, 2, 4, 0x28, 0x12, 0x34, 0x56];
  expect(await keyboard.getSideLightSetting()).toEqual(wave);

  // Emptied in place, because the recorder keeps writing to this same array.
  sent.length = 0;
  await keyboard.setSideLightSetting({ ...wave, type: 'LightNeon', speed: 1, rgb: 0x00ff00 });
  await keyboard.setSideLightSetting({ ...wave, type: 'LightMusicFollow2' });
  expect(sent).toEqual([
    [8, 3, 1, 4, 8, 0, 255, 0, 232],
    [8, 0, 2, 4, 0x28, 0x12, 0x34, 0x56, 45],
  ]);
});

test('travels wait for the precision that the keyboard tells', async () => {
  let features: Report | undefined;
  const { keyboard, sent } = await attach('CommonKbPrecision', ([command, operation]) => {
    if (command === 230) return features;
    return command === 229 && operation === 0 ? Array(64).fill(1) : [];
  });
  expect(await keyboard.getMultiMagnetismInfo()).toBeUndefined();
  // The question may be repeated, hence the Set, but no travels may be asked for before it is
  // answered.
  expect(new Set(sent.map(String))).toEqual(new Set([[230, 0, 0, 0, 0, 0, 0, 25].join()]));

  features = [230, 0xaa, 2];
  // Two bytes of 1 make 257, and at 1000 steps that is 0.257.
  expect((await keyboard.getMultiMagnetismInfo())?.[0]?.travel).toBe(0.257);
  expect(keyboard.get磁轴行程步进倍数()).toBe(1000);
  // The travel is rounded to whole steps, and the dead zone is held to 255 steps.
  expect(keyboard.asHeld({ travel: 1.2344, topDeadZoneTravel: 1 })).toEqual({
    travel: 1.234,
    topDeadZoneTravel: 0.255,
  });
  // With 0x55 in place of 0xaa the reply gives no precision, yet the step count learnt before
  // stays.
  features = [230, 0x55, 1];
  expect(await keyboard.getPrecisionEnum()).toBeUndefined();
  expect(keyboard.get磁轴行程步进倍数()).toBe(1000);
});
