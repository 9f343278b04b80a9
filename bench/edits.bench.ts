/** How long it takes from a click until the keyboard holds what it has set, beside the pauses that it needs for that. */
import { chromium } from '@playwright/test';
import { AppPage } from '../tests/support/app_page';
import {
  type ReceivedReport,
  type SimulatedDeviceOptions,
  startDriverService,
} from '../tests/support/driver_service';
import { MagneticPage } from '../tests/support/magnetic_page';
import { serve } from '../tests/support/serve_page';
import { isQuestion, needsOf, pausesOf } from './pauses';

declare global {
  interface Window {
    /** ms from the last click until the keyboard had taken all that came of it. */
    takenAfter: number | undefined;
  }
}

const rounds = 6;
/** ms. Whoever edits sooner waits for the pause after the edit before. */
const restOfDevice = 700;
const olderModel = 853;

const { address, stop: endServing } = await serve('index.html');
const service = await startDriverService({ simulate: [], origins: [address] });
const { control } = service;
const browser = await chromium.launch({
  executablePath: process.env['CHROMIUM'] || '/usr/bin/chromium',
  args: [`--host-resolver-rules=MAP 127.0.0.1:3814 127.0.0.1:${service.port}`],
});

function watchEdits() {
  let look: ReturnType<typeof setInterval> | undefined;
  const follow = ({ timeStamp: clicked }: Event) => {
    clearInterval(look);
    window.takenAfter = undefined;
    // The click itself comes after the release.
    look = setInterval(() => {
      if (window.appStore.isLoading) return;
      clearInterval(look);
      window.takenAfter = performance.now() - clicked;
    }, 1);
  };
  window.addEventListener('pointerup', follow, { capture: true });
}

const pages = await browser.newContext({ viewport: { width: 1557, height: 830 }, locale: 'zh-CN' });
await pages.addInitScript(watchEdits);
const page = new MagneticPage(new AppPage(await pages.newPage()));
const { mouse } = page.app.page;
await page.app.page.goto(address);

async function untilShown() {
  await page.app.untilReady();
  await page.isDrawn();
}

/** Until all is read that is read behind the pages. */
async function untilQuiet(path: string) {
  for (let before = -1; ; ) {
    const { length } = await control.reports(path);
    if (length === before) return;
    before = length;
    await page.app.page.waitForTimeout(1500);
  }
}

interface TimedEdit {
  time: number;
  reports: ReceivedReport[];
}

async function time(path: string, edit: () => Promise<void>): Promise<TimedEdit> {
  // The clicks that have led here are followed as well.
  await page.app.page.waitForFunction(() => !window.appStore.isLoading && window.takenAfter);
  await page.app.page.evaluate(() => {
    window.takenAfter = undefined;
  });
  await control.forgetReports(path);
  await edit();
  const taken = await page.app.page.waitForFunction(() => window.takenAfter);
  const reports = await control.reports(path);
  const lastWrite = reports.findLastIndex((report) => !isQuestion(report));
  return { time: (await taken.jsonValue())!, reports: reports.slice(0, lastWrite + 1) };
}

const ms = (value: number) => `${Math.round(value)} ms`;

/** A busy machine only adds to the time, so the shortest tells most. */
function tell(name: string, edits: TimedEdit[], device: SimulatedDeviceOptions) {
  const byTime = edits.toSorted((a, b) => a.time - b.time);
  const [shortest, median] = [byTime[0]!, byTime[Math.floor(edits.length / 2)]!];
  const pauses = pausesOf(shortest.reports, needsOf(device));
  const beyond = `${ms(pauses)} of pauses for ${shortest.reports.length} reports, and ${ms(shortest.time - pauses)}`;
  const most = edits.length > 1 ? `; half of them at most ${ms(median.time)}` : '';
  console.log(`  ${name}: ${ms(shortest.time)} (${beyond})${most}`);
}

/** `prepare` does all but the last click. */
async function timeEdits(
  name: string,
  device: SimulatedDeviceOptions,
  path: string,
  prepare: (round: number) => Promise<() => Promise<void>>,
) {
  const edits: TimedEdit[] = [];
  for (let round = 0; round < rounds; round += 1) {
    edits.push(await time(path, await prepare(round)));
    await page.isWritten();
    await page.app.page.waitForTimeout(restOfDevice);
  }
  tell(name, edits, device);
}

async function remap(round: number) {
  await page.key('KeyQ').click();
  await page.press('ABCDEFGH'[round]!).click();
  return () => page.press('确认').click();
}

/** Drags the slider of the travel, up to letting go. */
async function travel(round: number) {
  const slider = page.panel.locator('[id="#track"]:visible').first();
  // The first time it is in vain where the panel is just being drawn anew.
  const track = (await slider.boundingBox()) ?? (await slider.boundingBox())!;
  const at = (part: number) => [track.x + track.width / 2, track.y + track.height * part] as const;
  await mouse.move(...at(0.2));
  await mouse.down();
  await mouse.move(...at(0.3 + round / 50));
  return () => mouse.up();
}

async function profile(round: number) {
  await page.profile.click();
  const option = page.app.page.getByRole('option', { name: `板载 ${(round % 2) + 1}`, exact: true });
  return () => option.click();
}

async function restore() {
  await page.key('KeyQ').click();
  return () => page.aside('恢复按键').click();
}

async function fnKey() {
  await page.open('Fn层设置');
  return remap(rounds);
}

async function rapidTrigger() {
  await page.openTab('磁轴设置');
  await page.select('KeyQ');
  return () => page.toggle('全程连续快速触发').click();
}

async function timeKeyboard(name: string, device: SimulatedDeviceOptions) {
  const path = await control.plug(device);
  await untilShown();
  await untilQuiet(path);
  // From its second visit on its keys are shown at once, and read behind the pages.
  const firstEdits = {
    'one key': () => remap(rounds),
    'a restored key': restore,
    ...(device.id === undefined && { 'rapid trigger': rapidTrigger }),
    'an Fn key': fnKey,
  };
  for (const [edit, prepare] of Object.entries(firstEdits)) {
    await control.unplug(path);
    await control.plugAgain(path);
    await untilShown();
    tell(`${name}, first edit of a visit, ${edit}`, [await time(path, await prepare())], device);
    await page.open('键盘设置');
  }
  await untilQuiet(path);

  await timeEdits(`${name}, one key`, device, path, remap);
  if (device.id === undefined) {
    await page.openTab('磁轴设置');
    await page.select('KeyQ');
    await timeEdits(`${name}, travel of one key`, device, path, travel);
    await page.press('全选').click();
    await timeEdits(`${name}, travel of all keys`, device, path, travel);
    await page.tab('自定义按键').click();
  }
  for (const round of [1, 0]) {
    await (await profile(round))();
    await page.isWritten();
  }
  await untilQuiet(path);
  await timeEdits(`${name}, profile`, device, path, (round) => profile(round + 1));
  await control.unplug(path);
}

await timeKeyboard('by cable', {});
await timeKeyboard('by Bluetooth', { connect: 'bt' });
await timeKeyboard('older model', { id: olderModel });

await browser.close();
await service.stop();
await endServing();
