import { beforeAll, expect, test, vi } from 'vitest';
import { asSoonAs } from '../../../tests/support/soon';
import { DriverClient } from '../../driver_link';
import type { Desk } from './desk';
import type { DeviceOnDesk } from './device_on_desk';
import { type Differences, differences } from './differences';
import { configurations, type KindOfEdit, type Owners, type Step } from './kinds_of_edits';
import { MistakenKeyboard } from './mistaken_keyboard';

export type TwoEdits = readonly [held: keyof Owners, first: KindOfEdit, second: KindOfEdit];

const hasArrived = ({ wj }: DeviceOnDesk) => !wj.按键修改动作;

/** When the second edit comes. */
const moments: Record<string, (device: DeviceOnDesk) => Promise<void>> = {
  'with the first': async () => {},
  'while the first is on its way': async (device) => {
    const { length } = await device.writes();
    await asSoonAs(async () => hasArrived(device) || (await device.writes()).length > length);
  },
  'when the first has arrived': (device) => asSoonAs(() => hasArrived(device)),
};

/**
 * What an edit has left behind is nothing to the next one: two that are made at once, at the first free moment of a
 * visit, end as the same two made later, each for itself. Nothing more comes of them afterwards.
 */
export function trySecondEdits(desk: Desk, id: number, owners: Owners, pairs: readonly TwoEdits[]): void {
  const keyboard = new MistakenKeyboard(desk, id);
  beforeAll(() => keyboard.furnish(owners));

  const rows = pairs.map((pair) => [`${pair[1].name}, then ${pair[2].name}`, ...pair] as const);
  test.each(rows)('%s', async (_, held, first, second) => {
    const { state, later, memories } = await keyboard.editLater(held, first.edit, second.edit);
    expect(memories[2], 'the second does something').not.toEqual(memories[1]);
    const failures: string[] = [];
    const wrong: Differences = {};
    for (const [moment, hasCome] of Object.entries(moments)) {
      const compare = async (when: string) =>
        Object.assign(wrong, differences(later, await keyboard.whatIsLeft(), state.keyNames, `${when}:`));
      await keyboard.visit(held);
      await keyboard.edit(first.edit);
      await hasCome(keyboard.device);
      await keyboard.edit(second.edit);
      await compare(moment);
      await keyboard.comeBack();
      await compare(`${moment}, at the next visit`);
      failures.push(...keyboard.failures());
      await keyboard.end();
    }
    expect([failures, wrong]).toEqual([[], {}]);
  });
}

const chooseOtherLayer: Step = ({ control, path }) => control.ownKeys({ profile: 1 }, path);

/** A configuration arrives whole, or not at all and is told, whatever the user does as it begins. */
export function tryDisturbedConfigurations(desk: Desk, id: number, owners: Owners): void {
  const keyboard = new MistakenKeyboard(desk, id);
  beforeAll(() => keyboard.furnish(owners));
  const [{ edit: apply }] = configurations as [KindOfEdit];

  test.each<[name: string, disturb: Step, profile: number]>([
    ['is applied again', apply, 0],
    ['meets another layer, chosen on the keyboard', chooseOtherLayer, 1],
  ])('a configuration that %s as it begins', async (_, disturb, profile) => {
    const { state, before, later } = await keyboard.editLater('worn', apply);
    const wrong: Differences = {};
    for (const isRead of [false, true]) {
      await keyboard.visit('worn');
      if (isRead) await keyboard.device.isAtRest();
      // The engine has taken the edit, and the keyboard has not heard of it.
      const { stopLight } = DriverClient;
      vi.spyOn(DriverClient, 'stopLight').mockImplementationOnce(async (...light) => {
        await disturb(keyboard.device);
        return stopLight(...light);
      });
      await keyboard.edit(apply);
      const left = await keyboard.whatIsLeft();
      const isTold = keyboard.failures().length > 0;
      const right = { ...(isTold ? before : later), profile };
      const name = `${isRead ? 'when all was read' : 'at once'}, ${isTold ? 'refused' : 'arrived'}:`;
      Object.assign(wrong, differences(right, left, state.keyNames, name));
      await keyboard.end();
    }
    expect(wrong).toEqual({});
  });
}
