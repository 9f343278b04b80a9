import { spawnSync } from 'node:child_process';
import { expect, test } from '../support/app_page';
import { type GifFrame, gifFile } from '../support/gif_file';
import { type Network, type OtherBrowser, programs, startOtherBrowser } from '../support/other_browser';
import { openVirtualDesktop } from '../support/virtual_desktop';

const [enter, tab, end, back] = ['\uE007', '\uE004', '\uE010', '\uE003'];
const [width, height] = [65, 7];
const plain = (width: number, height: number, palette: number[]): GifFrame => ({
  ...{ width, height, palette },
  pixels: Array<number>(width * height).fill(0),
});
const gif = gifFile(width, height, [
  plain(width, height, [0xff0000]),
  // What it covers comes back.
  { ...plain(4, 3, [0x00ff00]), x: 10, y: 2, disposal: 3 },
  plain(1, 1, [0x0000ff]),
]);

/** Safari is made of the same parts as the small browser that comes with WebKit. */
for (const name of ['Firefox', 'WebKit'] as const)
  test(`what is set in ${name} is what the devices hold`, async ({ service }) => {
    const isThere = spawnSync('which', [programs[name]]).status === 0;
    test.skip(!isThere, `${programs[name]} is not installed`);
    const { control } = service;
    const address = process.env['PAGE_ADDRESS']!;
    const desktop = await openVirtualDesktop();
    const network: Network = { servicePort: 0 };
    const browser = await startOtherBrowser(name, network, desktop.env);
    const page = new DrivenPage(browser);
    try {
      // The page asks the system for a driver service, and stays where there is none.
      await browser.open(address);
      await page.box('[role=dialog]');
      network.servicePort = service.port;

      const keyboard = await control.plug();
      for (let start = 0; start < 3; start += 1) {
        await browser.open(address);
        await page.box('nav [role=button]', 'Lighting');
      }
      await page.isQuiet();

      network.broken = /editors.*js/;
      await page.press('nav [role=button]', 'Lighting');
      await page.box('[role=alert]', 'Loading failed');
      network.broken = undefined;
      // Both remember the failure, each in its own way.
      await page.press('[role=alert] [role=button]', 'Refresh');
      // Firefox loads the program anew for it: a press may still meet the page that is about to go.
      await expect(async () => {
        await page.press('nav [role=button]', 'Lighting');
        expect(await browser.run(findBox, '[role=button]', 'Steady')).not.toBeNull();
      }).toPass({ intervals: [1000] });
      await page.press('nav [role=button]', 'Keyboard');
      await page.isQuiet();

      const cellOf = async (id: string) => (await control.key(id, keyboard)).cells[0];
      const travel = async () => (await control.key('KeyQ', keyboard)).magnetic.travel;
      await page.press('[data-key=KeyQ]');
      await page.press('.settings-panel [role=button]', 'A');
      await page.press('[role=button]', 'Confirm');
      await page.isQuiet();
      await expect.poll(() => cellOf('KeyQ')).toEqual([0, 4, 0, 0]);

      // Nobody waits until the keyboard has taken the last one.
      for (const [place, letter] of Object.entries({ KeyW: 'S', KeyE: 'D', KeyR: 'F' })) {
        await page.press(`[data-key=${place}]`);
        await page.press('.settings-panel [role=button]', letter);
        await page.press('[role=button]', 'Confirm');
      }
      await page.press('[role=tab]', 'Other Settings');
      await page.press('.other-settings-sleep-time input');
      await browser.type(`${end}${back.repeat(4)}5${tab}12${tab}13${enter}`);
      await page.isQuiet();
      const cells = () => Promise.all(['KeyW', 'KeyE', 'KeyR'].map(cellOf));
      await expect.poll(cells).toEqual([22, 7, 9].map((code) => [0, code, 0, 0]));
      const times = async () => (await control.state(keyboard)).settings.sleepTimes.slice(0, 3);
      await expect.poll(times).toEqual([720, 300, 780]);

      await page.press('[role=tab]', 'Magnetic Switches');
      await page.press('[data-key=KeyQ]');
      await page.press('button', 'Press Travel');
      await browser.type(`1.25${enter}`);
      await page.isQuiet();
      await expect.poll(travel).toBe(125);
      await page.drag('[id="#grip"]', [0.5, 0.8], [0.5, 0.6], [0.5, 0.5]);
      await page.isQuiet();
      // Half way between 0.1 and 3.3 mm, as exactly as a pixel allows.
      await expect.poll(travel).toBeCloseTo(170, -1);

      await page.press('nav [role=button]', 'Lighting');
      await page.press('[role=button]', 'Steady');
      await page.drag('[role=slider][aria-label=Brightness]', [0.9, 0.5], [0.26, 0.5]);
      const light = async () => (await control.state(keyboard)).mainLight.slice(0, 3);
      await expect.poll(light).toEqual([1, 4, 1]);
      await control.unplug(keyboard);

      const screen = await control.plug({ id: 3032 });
      await page.press('nav [role=button]', 'Screen');
      await page.box('.screen-board canvas');
      await page.isQuiet();
      await browser.run(chooseFile, gif.toString('base64'));
      await page.press('[role=dialog] [role=button]', 'OK');
      await page.press('[role=button]', 'Write Animation');
      const animations = async () => (await control.state(screen)).screen.animations;
      await expect.poll(animations).toHaveLength(1);
      const frames = (await animations())[0]!.frames.map((frame) => Buffer.from(frame, 'base64'));
      const colours = frames.map((frame) =>
        [0, 2 * width + 10].map((pixel) =>
          frame
            .readUIntBE(3 * pixel, 3)
            .toString(16)
            .padStart(6, '0'),
        ),
      );
      expect(colours).toEqual([
        ['ff0000', 'ff0000'],
        ['ff0000', '00ff00'],
        ['0000ff', 'ff0000'],
      ]);
      await control.unplug(screen);
    } finally {
      await browser.close();
      await desktop.close();
    }
  });

/** ms between two. Each takes time from the page that it waits for. */
const looks = [50, 50, 100, 200, 400];

interface Box {
  x: number;
  y: number;
  width: number;
  height: number;
}

/** The page as somebody drives it with mouse and keys, in English. */
class DrivenPage {
  constructor(private readonly browser: OtherBrowser) {}

  /** Of what takes the pointer, by its selector and the start of its name, as soon as it has come to rest. */
  async box(selector: string, name = ''): Promise<Box> {
    let box: Box | undefined;
    const isAtRest = async () => {
      const before = box;
      box = (await this.browser.run(findBox, selector, name)) ?? undefined;
      return box !== undefined && JSON.stringify(box) === JSON.stringify(before);
    };
    await expect.poll(isAtRest, { message: `${selector} ${name}`, intervals: looks }).toBe(true);
    return box!;
  }

  async press(selector: string, name?: string): Promise<void> {
    const box = await this.box(selector, name);
    await this.browser.drag(placeIn(box, [0.5, 0.5]));
  }

  /** From the first place to the last, each as parts of the whole. */
  async drag(selector: string, ...places: [x: number, y: number][]): Promise<void> {
    const box = await this.box(selector);
    await this.browser.drag(...places.map((place) => placeIn(box, place)));
  }

  /** Waits until the device has been read and has taken the last edit. */
  async isQuiet(): Promise<void> {
    const isQuiet = () => {
      const { appStore } = window;
      const { isOnline, 按键修改动作 } = appStore.getCurrentDevice();
      const isBusy = appStore.isLoading || document.querySelector('[role=progressbar]');
      return isOnline && appStore.初始化设备列表.length === 0 && !按键修改动作 && !isBusy;
    };
    await expect.poll(() => this.browser.run(isQuiet), { intervals: looks }).toBe(true);
  }
}

const placeIn = ({ x, y, width, height }: Box, [right, down]: [number, number]): [number, number] => [
  x + right * width,
  y + down * height,
];

/** Runs in the page. */
function findBox(selector: string, name: string): Box | null {
  for (const element of document.querySelectorAll<HTMLElement>(selector)) {
    // biome-ignore lint/performance/useDomNodeTextContent: the looks that are hidden have texts of their own
    const called = element.getAttribute('aria-label') ?? element.innerText ?? '';
    // A choice enables its button with the next frame only.
    if (!called.trim().startsWith(name) || element.ariaDisabled === 'true') continue;
    const { x, y, width, height } = element.getBoundingClientRect();
    const hit = document.elementFromPoint(x + width / 2, y + height / 2);
    if (hit && element.contains(hit)) return { x, y, width, height };
  }
  return null;
}

/** Runs in the page: the browser's own window for choosing a file belongs to no page. */
function chooseFile(base64: string): void {
  const bytes = Uint8Array.from(atob(base64), (char) => char.charCodeAt(0));
  const chosen = new DataTransfer();
  chosen.items.add(new File([bytes], 'moving.gif', { type: 'image/gif' }));
  const input = document.querySelector<HTMLInputElement>('input[type=file]')!;
  input.files = chosen.files;
  input.dispatchEvent(new Event('change', { bubbles: true }));
}
