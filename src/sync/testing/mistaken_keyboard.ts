import { asSoonAs } from '../../../tests/support/soon';
import { keyIdOf } from '../../keys';
import { appStore, isAwaited, tellEndedConfigurations } from '../../store';
import { beginNextPass } from '../next_pass';
import type { Desk } from './desk';
import type { DeviceOnDesk } from './device_on_desk';
import { type Differences, differences } from './differences';
import type { Owners, Step } from './kinds_of_edits';

/** What one keyboard of a model holds, and what the program has stored when it has seen that one last. */
interface Keyboard {
  memory: string;
  picture: Record<string, string>;
}

/** One simulated device, which is given the memory of either keyboard. The program has a picture of the wrong one. */
export class MistakenKeyboard {
  device!: DeviceOnDesk;
  private readonly keyboards = {} as Record<keyof Owners, Keyboard>;
  private keys: string[] = [];
  private isAttached = false;

  constructor(
    private readonly desk: Desk,
    private readonly id: number,
    /** That is edited. */
    private readonly layer = 0,
    /** Otherwise the program has no picture at all. */
    private readonly isModelKnown = true,
  ) {}

  async furnish(owners: Owners): Promise<void> {
    this.device = await this.desk.lay({ id: this.id });
    const { control, path } = this.device;
    const factoryState = await control.copyMemory(path);
    this.keyboards.other = await this.setUp(owners.other);
    await control.restoreMemory(factoryState, path);
    await control.wear(path);
    await control.ownKeys({ profile: 0 }, path);
    await control.ownKeys({ system: 'win' }, path);
    this.keyboards.worn = await this.setUp(owners.worn);
  }

  private async setUp(steps: readonly Step[]): Promise<Keyboard> {
    const { device } = this;
    await this.begin();
    await device.isAtRest();
    this.keys = Object.keys((await appStore.createKeyboardStateAsync()).keys);
    for (const step of steps) {
      await step(device);
      await device.isEditDone();
    }
    await device.isAtRest();
    await this.end();
    const memory = await device.control.copyMemory(device.path);
    await this.begin();
    await device.isAtRest();
    await this.chooseLayer();
    await device.isAtRest();
    const names = Array.from({ length: localStorage.length }, (_, place) => localStorage.key(place)!);
    const picture = Object.fromEntries(names.map((name) => [name, localStorage.getItem(name)!]));
    await this.end();
    return { memory, picture };
  }

  /** The first visit to a page that knows the other keyboard, up to the first moment when its window is free. */
  async visit(held: keyof Owners): Promise<void> {
    const { device, keyboards } = this;
    // A test that failed has left it there.
    if (this.isAttached) await this.end();
    await device.control.restoreMemory(keyboards[held].memory, device.path);
    const { picture } = keyboards[held === 'worn' ? 'other' : 'worn'];
    await this.begin(this.isModelKnown ? picture : {});
    await this.chooseLayer();
  }
  private async chooseLayer(): Promise<void> {
    const { wj } = this.device;
    if (this.layer === 0) return;
    appStore.板载 = this.layer;
    wj.按键层切换事件 = 'start_开始调用';
    beginNextPass();
    await asSoonAs(() => !isAwaited(wj));
  }
  private async begin(picture: Keyboard['picture'] = {}): Promise<void> {
    const { device } = this;
    for (const [name, value] of Object.entries(picture)) localStorage.setItem(name, value);
    appStore.state_行程设置 = appStore.createState_行程设置();
    appStore.keyboardState = appStore.initKeyboardState(this.keys);
    this.desk.toasts.length = 0;
    this.isAttached = true;
    await device.plugIn();
    await asSoonAs(() => device.isFree);
    appStore.setCurrentDeviceIdAddr(this.id, device.path);
  }
  /** It is pulled out and plugged in again: nothing that was left to do may come true now. */
  async comeBack(): Promise<void> {
    const { device } = this;
    await device.pullOut();
    await asSoonAs(() => !device.wj.isOnline);
    await device.plugIn();
  }
  async end(): Promise<void> {
    const { device } = this;
    await device.pullOut();
    await device.forgetVisit();
    await device.forgetReports();
    this.isAttached = false;
    tellEndedConfigurations();
    appStore.reset_键盘状态_UI层();
  }

  /** As the frame does, since the user waits. */
  async edit(edit: Step): Promise<void> {
    await edit(this.device);
    beginNextPass();
  }

  /** The edits made one after the other when all was read, with what was there before. */
  async editLater(held: keyof Owners, ...edits: Step[]) {
    const { device } = this;
    await this.visit(held);
    await device.isAtRest();
    const [state, before] = [await device.state(), await device.memory()];
    const memories = [before];
    for (const edit of edits) {
      await this.edit(edit);
      memories.push(await this.whatIsLeft());
    }
    const later = memories.at(-1)!;
    if (this.failures().length > 0) throw new Error(`It fails later, too: ${this.failures()}`);
    await this.end();
    return { state, before, later, memories };
  }

  /** What the keyboard holds when all is quiet. */
  async whatIsLeft(): Promise<object> {
    await this.device.isAtRest();
    return this.device.memory();
  }
  /** What the pages show otherwise than the keyboard tells it. */
  async wrongOnPages(): Promise<Differences> {
    const { device } = this;
    const shown = shownByKey(device);
    await device.readAgain();
    await device.isWhollyRead();
    return differences(shownByKey(device), shown);
  }
  failures = () => this.desk.toasts.filter((toast) => toast !== '写入成功');
}

function shownByKey(device: DeviceOnDesk) {
  const { travels, remaps, ...others } = device.shownKeys();
  return {
    ...others,
    remaps: Object.fromEntries(
      remaps.flatMap(({ configs }) => configs.map((remap) => [keyIdOf(remap), remap])),
    ),
    travels: Object.fromEntries(travels.map((record) => [record.按键, record])),
  };
}
