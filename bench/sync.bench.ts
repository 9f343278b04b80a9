/*
 * Runs the store and the sync engine without a browser against simulated devices, and holds the
 * time of attaching and editing against the pauses that a device needs. The page globals are
 * imported first because modules are evaluated in the order of their imports. All parts share one
 * appStore and one service, so their order counts: first visits start with cleared storage, one
 * more attach prepares it, later attaches are timed with it, and the last of those keyboards stays
 * plugged in for the edits. For mice only the reports are counted.
 */
import '../tests/support/page_globals';
import { sleep } from '../src/common';
import { DriverClient } from '../src/driver_link';
import { MouseButton } from '../src/keys';
import { appStore, isAwaited, type WJ } from '../src/store';
import { startDeviceSyncLoop } from '../src/sync';
import { beginNextPass } from '../src/sync/next_pass';
import {
  type ReceivedReport,
  type SimulatedDeviceOptions,
  startDriverService,
} from '../tests/support/driver_service';
import { pausesOf } from './pauses';

const model = 2116;
const rounds = 5;

/** The engine goes over each keyboard once a second, so an edit waits half of it on average. */
const waitForPass = 500;

const median = (values: number[]) => values.toSorted((a, b) => a - b)[Math.floor(values.length / 2)]!;
const seconds = (milliseconds: number) => `${(milliseconds / 1000).toFixed(2)} s`;

const service = await startDriverService({ simulate: [] });
const { control } = service;
// Comes before the loop and the watch below, which both need to know where the service is.
DriverClient.connectTo(service.address);
// Not awaited, because the loop goes on beside the measurements.
void startDeviceSyncLoop();
DriverClient.watchDevList();

/** Plugs a device in, waits until its state is complete, and tells how long that took. */
async function attach(id = model, connect: SimulatedDeviceOptions['connect'] = 'usb') {
  // Taken before plugging in, so that the time covers the discovery too. timeEdit later uses the
  // same moment as its zero.
  const pluggedIn = performance.now();
  const path = await control.plug({ id, connect });
  const key = `${id}_${path}`;
  // Both conditions are needed: the device is first missing from the dictionary, and once it is
  // there it can still be on the list of those being initialised.
  while (!appStore.deviceDic[key] || appStore.初始化设备列表.includes(key)) await sleep(2);
  const time = performance.now() - pluggedIn;
  return { path, wj: appStore.deviceDic[key]!, time, pluggedIn, reports: await control.reports(path) };
}

/**
 * The pauses are worked out from the reports of the first attach, while the time is the median of
 * all. A median of 3 s beside 2 s of pauses reads as 1.50 x.
 */
function tellAttach(name: string, attaches: { time: number; reports: ReceivedReport[] }[]) {
  const { reports } = attaches[0]!;
  const pauses = pausesOf(reports);
  const time = median(attaches.map((attached) => attached.time));
  const cost = `${seconds(time)} for ${reports.length} reports with their pauses`;
  console.log(
    `  ${name}: ${(time / pauses).toFixed(2)} x the ${seconds(pauses)} that it must take (${cost})`,
  );
}

/** How long the user of a browser waits that has never seen the model, for its keyboard and for each further profile. */
for (const connect of ['usb', '24g', 'bt'] as const) {
  // Forgets what the visit before has stored, so that each kind of connection begins with an
  // unknown model.
  localStorage.clear();
  const attached = await attach(model, connect);
  const times = [`keyboard ${seconds(attached.time)} (${attached.reports.length} reports)`];
  for (const [profile, name, pause] of [
    [1, 'another profile at once', 0],
    [2, 'one more 10 s later', 10_000],
  ] as const) {
    await sleep(pause);
    // Stands after the pause, so that reports sent while waiting are not counted for the chosen
    // profile.
    await control.forgetReports(attached.path);
    const chosen = performance.now();
    // The profile is set before the event that announces the change, so a pass that sees the event
    // finds the new number.
    attached.wj.KB改键设置.当前按键层 = profile;
    attached.wj.按键层切换事件 = 'start_开始调用';
    // Asks for a pass at once, so the figure does not hold the wait for the next regular one.
    beginNextPass();
    while (isAwaited(attached.wj)) await sleep(2);
    const count = (await control.reports(attached.path)).length;
    times.push(`${name} ${seconds(performance.now() - chosen)} (${count} reports)`);
  }
  console.log(`  first visit by ${connect}: ${times.join(', ')}`);
  await control.unplug(attached.path);
}

const first = await attach();
// Its time is not used. It stays plugged in until isOutline is false, so the attaches after it do
// not begin from a half-read keyboard.
while (first.wj.磁轴.isOutline) await sleep(20);
await control.unplug(first.path);
const later = [];
for (let round = 0; round < rounds; round += 1) {
  const attached = await attach();
  later.push(attached);
  // The last keyboard is left plugged in, because the edits below need it.
  if (round < rounds - 1) await control.unplug(attached.path);
}
tellAttach('later attach', later);

const { path, wj, pluggedIn } = later.at(-1)!;
// The edits below go through the store and reach the device that is current there.
appStore.setCurrentDeviceIdAddr(model, path);

/** From the edit to the last byte on the keyboard, at moments that have nothing to do with the passes. */
async function timeEdit(name: string, edit: (round: number) => void) {
  let [time, due, count] = [0, 0, 0];
  for (let round = 0; round < rounds; round += 1) {
    // Spreads the edits over a second: with five rounds they wait 100, 300, 500, 700 and 900 ms.
    await sleep((round * 1000) / rounds + 100);
    await control.forgetReports(path);
    // In ms since plugging in, to be set against the time of the last report below.
    const posted = performance.now() - pluggedIn;
    edit(round);
    // The action stays set while the edit is pending. The reports are read only after it is
    // cleared, so the last of them ends the edit.
    while (wj.按键修改动作) await sleep(2);
    const reports = await control.reports(path);
    time += reports.at(-1)!.time - posted;
    // The least an edit can take on average: 500 ms until a pass, and the pauses between its own
    // reports.
    due += waitForPass + pausesOf(reports);
    count += reports.length;
  }
  const cost = `${seconds(time / rounds)} for ${count / rounds} reports, their pauses and the wait for a pass`;
  console.log(
    `  ${name}: ${(time / due).toFixed(2)} x the ${seconds(due / rounds)} that it must take (${cost})`,
  );
}

await timeEdit('edit of one key', (round) => {
  appStore.当前选中按键_单键 = 'KeyA';
  // Alternates between KeyC and KeyB, so that each round differs from the one before and has
  // something to write.
  appStore.改键_组合键列表_全局 = [round % 2 ? 'KeyB' : 'KeyC'];
  appStore.设置改键('组合键');
});
await timeEdit('travel of one key', (round) => {
  appStore.当前选中按键_单键 = 'KeyA';
  // Goes from 1.0 to 1.4 over five rounds, a new value each time.
  appStore.设置按下(1 + round / 10);
});
await timeEdit('travel of all keys', (round) => {
  appStore.selectAll();
  appStore.设置按下(1.5 + round / 10);
});

/** Nothing more is said to the device until somebody wants something of it. */
async function quiet(device: string): Promise<ReceivedReport[]> {
  // Starts at -1, so even a device without reports is looked at twice. It ends when two looks 1.5
  // s apart find the same count.
  for (let before = -1; ; ) {
    const reports = await control.reports(device);
    if (reports.length === before) return reports;
    before = reports.length;
    await sleep(1500);
  }
}

const { Back } = MouseButton;
const mouseEdits: Record<string, (mouse: WJ) => void> = {
  'one button': () => {
    appStore.state_鼠标改键.当前选择的鼠标按键 = Back;
    appStore.改键_组合键列表_全局 = ['KeyB'];
    appStore.state_鼠标改键.设置改键('组合键');
  },
  'one DPI stage': ({ 鼠标设置 }) => {
    // Puts a new list in place of the old one and changes the first stage alone.
    鼠标设置.dpiList = 鼠标设置.dpiList.with(0, { x: 450, y: 450, rgb: 0xff0000 });
  },
  'the report rate': ({ 其他设置 }) => {
    其他设置.reportRate = 500;
  },
};

for (const [family, id] of [
  ['CH585', 9998],
  ['PAN1080', 9997],
] as const) {
  const mouse = await attach(id);
  appStore.setCurrentDeviceIdAddr(id, mouse.path);
  // Nothing was forgotten since plugging in, so this count holds all that attaching has caused,
  // including what is read after the state is complete.
  const cost = [`attach ${(await quiet(mouse.path)).length}`];
  for (const [name, edit] of Object.entries(mouseEdits)) {
    // The edits follow each other on the same mouse, so the reports of the one before must go
    // first.
    await control.forgetReports(mouse.path);
    edit(mouse.wj);
    cost.push(`${name} ${(await quiet(mouse.path)).length}`);
  }
  console.log(`  reports to a ${family} mouse: ${cost.join(', ')}`);
  await control.unplug(mouse.path);
}

// The streams are closed before the service they hang on is stopped.
DriverClient.closeStreams();
await service.stop();
