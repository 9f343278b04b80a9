import { expect, test, vi } from 'vitest';
import type { Fault, SimulatedDeviceOptions } from '../../../tests/support/driver_service';
import { soon } from '../../../tests/support/soon';
import { deepEqual } from '../../common';
import { DriverClient, missedTimes } from '../../driver_link';
import { loadKeyConfigCache } from '../key_cache/key_config_cache';
import { beginNextPass } from '../next_pass';
import type { Desk } from './desk';
import type { DeviceOnDesk } from './device_on_desk';
import type { Edit } from './edits';

export const answerTroubles = ['lost', 'late', 'short', 'unheard', 'refused', 'pulled', 'reloaded'] as const;
/** Nobody reads an answer to a write. */
export const writeTroubles = ['refused', 'pulled', 'reloaded', 'crashed'] as const;
/** What ends the exchange and all that is known of the device. In a gap it stays, and nobody hears of it for a while. */
const cutOffs = ['pulled', 'reloaded', 'crashed', 'gap'] as const;
type CutOff = (typeof cutOffs)[number];
export type Trouble = (typeof answerTroubles)[number] | CutOff;
export const isCutOff = (how: Trouble): how is CutOff => cutOffs.some((cutOff) => cutOff === how);

/** Does something that takes these reports, one of which is in trouble. */
export async function inTrouble(
  device: DeviceOnDesk,
  how: Trouble,
  [place, reports]: [place: number, reports: readonly number[][]],
  act: () => unknown,
): Promise<void> {
  await device.forgetReports();
  const cut = isCutOff(how) ? cutOffAt(device, place, how) : undefined;
  if (!isCutOff(how)) {
    // By its name, since the order may be another one this time.
    const command = reports[place]!.slice(0, 2);
    const after = reports.slice(0, place).filter((report) => deepEqual(report.slice(0, 2), command)).length;
    await device.control.fail({ how, command, after, milliseconds: 20 }, device.path);
  }
  await act();
  // As the frame does, since the user waits.
  beginNextPass();
  await device.isAtRest();
  await cut?.isBack;
  if (cut) await device.isAtRest();
  // The road may have been shorter this time.
  await device.control.heal(device.path);
  cut?.end();
}

/** As when the driver service is updated. */
export async function missTime(
  { control }: DeviceOnDesk,
  meanwhile: () => Promise<unknown> = async () => {},
): Promise<void> {
  const isBack = new Promise<void>((resolve) => missedTimes.subscribe(async () => resolve()));
  await control.breakStreams();
  await meanwhile();
  await isBack;
}

/** Pulls the cable out at that report, and plugs it in again when the page has noticed; or ends the page, which may hear nothing of it. */
function cutOffAt(device: DeviceOnDesk, place: number, how: CutOff) {
  const { sendMsg } = DriverClient;
  const cut = { isBack: undefined as Promise<void> | undefined, end: () => send.mockRestore() };
  let count = 0;
  const send = vi.spyOn(DriverClient, 'sendMsg').mockImplementation(async (...report) => {
    if (report[1] !== device.path || count++ !== place) return sendMsg(...report);
    // What the user has just done is kept by then. A timer may come before that on a busy computer.
    if (how === 'crashed') await new Promise((kept) => setImmediate(kept));
    // Half of them arrive before.
    if (place % 2 === 0) await sendMsg(...report);
    const { wj } = device;
    if (how === 'pulled') {
      send.mockRestore();
      await device.pullOut();
      cut.isBack = soon(() => expect(wj.isOnline).toBe(false)).then(device.plugIn);
    } else if (how === 'gap') {
      send.mockRestore();
      cut.isBack = missTime(device);
      await cut.isBack;
    } else {
      // Nothing more comes of this page.
      send.mockRejectedValue(new Error('The page has ended.'));
      cut.isBack = device.reloadPage(() => send.mockRestore(), how === 'crashed');
    }
    throw new Error('The device was unplugged: plug it in again.');
  });
  return cut;
}

/** Where trouble is tried: at every report, though of the many pages of one list every fifth will do. */
export const placesIn = (reports: number[][]): number[] =>
  [...reports.keys()].filter(
    (place) =>
      place % 5 === 0 || String(reports[place]!.slice(0, 2)) !== String(reports[place - 1]?.slice(0, 2)),
  );

const fewReports = 3;

/** Each place has one trouble in turn; where there are few, each has all. */
export function troublesIn(reports: number[][], isWrite: (report: number[]) => boolean) {
  return placesIn(reports).flatMap((place) => {
    const troubles: readonly Trouble[] = isWrite(reports[place]!) ? writeTroubles : answerTroubles;
    const hasAll = reports.length <= fewReports;
    return troubles
      .filter((_, turn) => hasAll || turn === place % troubles.length)
      .map((how) => ({ place, how }));
  });
}

/** All that the device holds and its pages show. */
export const lookAt = async (device: DeviceOnDesk) => ({
  memory: await device.memory(),
  shown: device.shown(),
});

/** What there is with the edit and without it, and the reports that it takes. `others` are edited later on. */
async function rehearse(device: DeviceOnDesk, [, edit, undo]: Edit, others: readonly (() => void)[]) {
  const doAll = async (...changes: (() => void)[]) => {
    for (const change of changes) {
      change();
      await device.isAtRest();
    }
  };
  // A restored key has the travels of the catalogue, which need not be those of the factory.
  await doAll(edit, undo, ...others);
  const before = await lookAt(device);
  await device.forgetReports();
  await doAll(edit);
  const reports = await device.commands();
  const after = await lookAt(device);
  await doAll(undo);
  expect(await lookAt(device)).toEqual(before);
  expect(after).not.toEqual(before);
  return { before, reports, after, doAll };
}

/** Edits hold, whatever happens to one of their reports. */
export function tryEdits(desk: Desk, id: number, edits: readonly Edit[]): void {
  test.each(edits)('%s holds in spite of trouble with any report', async (...edit) => {
    const device = await desk.plugKnown(id);
    const { before, reports, after, doAll } = await rehearse(device, edit, []);
    for (const { place, how } of troublesIn(reports, device.isWrite)) {
      await inTrouble(device, how, [place, reports], edit[1]);
      expect([desk.toasts, await lookAt(device)], `report ${place} is ${how}`).toEqual([[], after]);
      await doAll(edit[2]);
      expect(await lookAt(device), `report ${place} was ${how}`).toEqual(before);
    }
  });
}

/** What the device refuses for good is told, and leaves nothing behind. `other` edits something else. */
export function tryGivenUpEdits(desk: Desk, id: number, edits: readonly Edit[], other: Edit): void {
  test.each(edits)(
    '%s that is given up at any report is told, and does not come true later',
    async (...edit) => {
      const device = await desk.plugKnown(id);
      const others = [other[1], other[2]];
      const { before, reports, after, doAll } = await rehearse(device, edit, others);
      for (const place of placesIn(reports)) {
        const name = `from report ${place} on`;
        desk.toasts.length = 0;
        await device.control.fail({ how: 'refused', after: place, times: 1000 }, device.path);
        await device.edit(edit[1]);
        await device.control.heal(device.path);
        await device.isAtRest();
        const left = await lookAt(device);
        // Values that the device holds already are left out, so the road may have been shorter this time.
        const isTaken = deepEqual(left, after);
        expect(desk.toasts, name).toEqual(isTaken ? [] : ['写入失败']);
        if (!isTaken) expect(left, name).toEqual(before);

        await doAll(...others);
        expect(await lookAt(device), name).toEqual(left);
        await doAll(edit[2]);
        expect(await lookAt(device), name).toEqual(before);
      }
    },
  );
}

/**
 * A device that is attached comes back whole, whatever happens to one of the reports, and takes what is changed at
 * that moment. It is read as at its very first visit.
 */
export function tryComebacks(desk: Desk, id: number, kept: Edit, [, edit, undo]: Edit): void {
  test('it comes back whole in spite of trouble with any report, and takes what is changed meanwhile', async () => {
    const device = await desk.plugKnown(id);
    kept[1]();
    await device.isAtRest();
    const turns: { change: () => void; expected: object }[] = [];
    for (const change of [edit, undo]) {
      change();
      await device.isAtRest();
      turns.push({ change, expected: await lookAt(device) });
    }
    const comeBack = async () => {
      await device.pullOut();
      await soon(() => expect(device.wj.isOnline).toBe(false));
      localStorage.clear();
      await device.plugIn();
      await device.isReady();
    };
    await device.forgetReports();
    await comeBack();
    await device.isAtRest();
    const reports = await device.commands();
    for (const [turn, place] of placesIn(reports).entries()) {
      const how = answerTroubles[Math.floor(turn / 2) % answerTroubles.length]!;
      const { change, expected } = turns[turn % 2]!;
      await inTrouble(device, how, [place, reports], () => comeBack().then(change));
      expect([desk.toasts, await lookAt(device)], `report ${place} is ${how}`).toEqual([[], expected]);
    }
  });
}

/** What the program learns of a device that it has never seen. */
async function learnt(device: DeviceOnDesk) {
  const { 磁轴, deviceType } = device.wj;
  const { usb, rf = 0 } = deviceType.version ?? {};
  const { fnConfigs, ...keys } = loadKeyConfigCache(deviceType.id!);
  return {
    memory: JSON.stringify(await device.memory(), (name, value) => (name === 'clock' ? [] : value)),
    shown: device.shown(),
    versions: { usb, rf },
    distances: structuredClone([磁轴.precision, 磁轴.deepestDeadZones]),
    keys,
    fnKeys: fnConfigs.toSorted((a, b) => a.fnSys.localeCompare(b.fnSys)),
  };
}

/**
 * A device that nobody here knows, and that holds nothing as the factory made it. Each visit is its first one, and
 * gives what the program has learnt when all is quiet.
 */
async function layStranger(desk: Desk, options: SimulatedDeviceOptions) {
  const device = await desk.lay(options);
  await device.control.wear(device.path);
  const visit = async () => {
    await device.forgetVisit();
    await device.plugIn();
    await device.isAtRest();
    const known = await learnt(device);
    await device.pullOut();
    await device.control.heal(device.path);
    return known;
  };
  return { device, visit };
}

/** Between two questions that it misses, the device hears some others. */
const roundsOfQuestions = 5;

/**
 * It tells the same of itself when it misses a question, and when it first keeps all settings to itself, and is left as
 * it was.
 */
export async function tryFirstVisits(desk: Desk, options: SimulatedDeviceOptions): Promise<void> {
  const { device, visit } = await layStranger(desk, options);
  const expected = await visit();
  const questions = Object.values(
    Object.fromEntries((await device.commands()).map((report) => [report.join(), report])),
  );
  const tryVisit = async (fault: Fault, asked: readonly number[][]) => {
    for (const command of asked) await device.control.fail({ ...fault, command }, device.path);
    const name = `${fault.how}: ${asked.map((question) => question.slice(0, 5).join(' ')).join(', ')}`;
    expect([desk.toasts, await visit()], name).toEqual([[], expected]);
  };
  for (let round = 0; round < roundsOfQuestions; round += 1) {
    const isMissed = (_: unknown, place: number) => place % roundsOfQuestions === round;
    await tryVisit({ how: 'unheard' }, questions.filter(isMissed));
  }
  const hasOnePage = ([command]: number[]) => questions.filter(([other]) => other === command).length === 1;
  await tryVisit({ how: 'lost', times: 3 }, questions.filter(hasOnePage));
}
