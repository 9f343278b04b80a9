/*
 * Simulates a mouse in memory so that a real syncer can run against it without hardware. The state
 * lies in plain fields, which a test may read or change directly. The device object built over
 * them answers questions with copies of that state and logs each write before applying it, so the
 * syncer and the test meet only through these fields. Two hooks and two sets of operation names
 * let a test step in between a call and its result.
 */
import { vi } from 'vitest';
import { getSupportDevById } from '../../catalogue';
import { deepEqual } from '../../common';
import {
  type DpiStages,
  KeyActionCodec,
  type KeyConfig,
  type MouseDevice,
  type MouseLight,
  type MouseOption0,
  type MousePan1080Device,
  macroSlotCount,
  type RecoilStep,
} from '../../devices';
import { DriverClient, MouseRecord } from '../../driver_link';
import { isSameKey, MouseButton, mouseButtonActionCells } from '../../keys';
import { WJ } from '../../store';
import type { CommonMouseSyncer } from '../mouse/common_mouse_syncer';
import { MousePan1080Syncer } from '../mouse/mouse_pan1080_syncer';
import { MouseSyncer } from '../mouse/mouse_syncer';

export type MouseFamily = 'mouse' | 'mousePan1080';

/**
 * Both axes get the same value, and the colour is just the number of the stage: from 400 with a
 * count of 3 come 400, 500 and 600, with colours 0, 1 and 2.
 */
const stages = (x: number, count: number): DpiStages => ({
  current: 0,
  dpis: Array.from({ length: count }, (_, stage) => ({ x: x + 100 * stage, y: x + 100 * stage, rgb: stage })),
});

/** What a mouse of either family holds. Its user can change it, and it can fail to answer or refuse what it is told. */
export class MouseOnHand {
  profile = 0;
  /**
   * Starts out different from the 250 in the list by profile, so a reader that takes the wrong one
   * of the two shows it.
   */
  rate = 1000;
  /** By profile, as one family keeps them. */
  rates = Array<number>(8).fill(250);
  /**
   * By profile. An empty list means that each button does what it was made to do, since single
   * writes keep only buttons that differ from that.
   */
  readonly buttons: KeyConfig[][];
  readonly dpi: DpiStages[];
  readonly guns: RecoilStep[][] = Array.from({ length: 16 }, (_, gun) => [{ delay: gun + 1, x: -1, y: 5 }]);
  readonly macros = new Map<number, KeyConfig>();
  /**
   * The keys are those that `getAllParams0` tells, since this object is spread into its answer. A
   * countdown is missing here until one is set, and until then its question is answered with
   * undefined.
   */
  settings: Record<string, unknown> = {
    debounce: 4,
    scrollUpTime: 20,
    sleepTime_24: 300,
    sleepTime_bt: 600,
    silentHeight: 1,
    lineRepair: true,
    waveRepair: false,
    motionSync: true,
    FPS: false,
  };
  /**
   * When undefined, the one family answers the question for its light with undefined, and the
   * other sends `unknownLight` in its block instead of a light.
   */
  light: MouseLight | undefined = {
    type: 'LightWave',
    bright: 3,
    speed: 2,
    rgb: 0x123456,
    dazzle: false,
    option: 0,
    open: true,
  };

  /** The operations that were called, with what they were given. */
  writes: [string, ...unknown[]][] = [];
  /** Operations that get no answer, or are not taken. */
  readonly silent = new Set<string>();
  /**
   * Both sets hold the names given to `ask` and `write`, which can differ from the method:
   * `getMouseOption1` and `setMouseOption1` go by `getDPI` and `setDPI`.
   */
  readonly refused = new Set<string>();
  /** Runs while the mouse is being asked. */
  onQuestion: () => void = () => {};
  /** Runs while the mouse is taking something. */
  onWrite: () => void = () => {};

  readonly wj: WJ;
  readonly syncer: CommonMouseSyncer<MouseDevice, never> | CommonMouseSyncer<MousePan1080Device, never>;

  constructor(
    readonly family: MouseFamily,
    given: Partial<MouseRecord> = {},
  ) {
    // The light calls of the driver client are replaced on the class itself, so they stay replaced
    // for other code in the same test run until the mocks are restored.
    vi.spyOn(DriverClient, 'stopLight').mockResolvedValue(undefined as never);
    vi.spyOn(DriverClient, 'startLight').mockResolvedValue(undefined as never);
    const record = new MouseRecord({
      id: family === 'mouse' ? 9998 : 9997,
      type: 'mouse',
      devAddr: 'here',
      connect: 'usb',
      layer: 4,
      dpi: { count: 6, min: 50, max: 26000, delt: 50 },
      lightLayout: getSupportDevById(3173)!.lightLayout!,
      other: { hasRecoilControl: true },
    });
    // Replaces whole fields and merges nothing: a given `dpi` must bring its count, limits and
    // step itself. It comes before the syncer is built, so that one never sees the default values.
    Object.assign(record, given);
    this.buttons = Array.from({ length: 8 }, () => []);
    // No two profiles share a value: with 8 stages profile 0 runs from 400 to 1100 and profile 1
    // from 1400 to 2100. A stage read from the wrong profile is thus noticed.
    this.dpi = Array.from({ length: 8 }, (_, profile) =>
      stages(400 + 1000 * profile, family === 'mouse' ? 8 : 6),
    );
    this.wj = new WJ({ isOnline: true, deviceType: record });
    const dev = this.createDevice(record);
    this.syncer = (
      family === 'mouse'
        ? new MouseSyncer(dev as unknown as MouseDevice, this.wj)
        : new MousePan1080Syncer(dev as unknown as MousePan1080Device, this.wj)
    ) as never;
  }

  attach = () => this.syncer.writeToAppState();
  /**
   * Writes go first, so that the reading after them finds what was just written. A reading that
   * fails is swallowed and the next pass goes on, but a failure while writing reaches the test.
   */
  async pass(times = 1): Promise<void> {
    for (let pass = 0; pass < times; pass += 1) {
      await this.syncer.writeToDevice();
      if (!this.wj.isSleep) await this.syncer.readOn().catch(() => {});
    }
  }
  /** The user does something on the mouse itself, and it tells so. */
  async onMouse(type: string, change: () => void): Promise<void> {
    // The state changes before the report is sent, so whatever the syncer asks because of the
    // report is answered with the new values.
    change();
    await this.syncer.___vendorSubscribe({ type, value: new Uint8Array() } as never);
  }
  namesOfWrites = () => this.writes.map(([name]) => name);

  private createDevice(deviceType: MouseRecord) {
    // The answer is copied before `onQuestion` runs. What the hook changes is therefore not in
    // this answer but only in the next one, as when a user acts while an answer is on its way. A
    // silent operation runs the hook too, and resolves to undefined rather than rejecting.
    const ask =
      <Args extends unknown[], Value>(name: string, answer: (...args: Args) => Value) =>
      async (...args: Args): Promise<Value | undefined> => {
        await Promise.resolve();
        const told = structuredClone(answer(...args));
        this.onQuestion();
        return this.silent.has(name) ? undefined : told;
      };
    // The call is logged even if it is refused, and `onWrite` runs before the refusal is looked
    // up, so the hook can still refuse this very call. The log and the state get separate copies,
    // so a later change to one leaves the other as it was.
    const write =
      <Args extends unknown[]>(name: string, change: (...args: Args) => void) =>
      async (...args: Args): Promise<boolean> => {
        await Promise.resolve();
        this.writes.push([name, ...structuredClone(args)]);
        this.onWrite();
        if (this.refused.has(name)) return false;
        change(...structuredClone(args));
        return true;
      };
    const setting = (name: string) => (value: unknown) => {
      this.settings[name] = value;
    };
    // Keeps at most one entry for a key by dropping the old one first. A button that is set back
    // to its own action loses its entry altogether instead of getting one that says so.
    const putButton = (profile: number, config: KeyConfig) => {
      const others = this.buttons[profile]!.filter((other) => !isSameKey(other, config));
      const isOwn = deepEqual(KeyActionCodec.configToMatrix(config), mouseButtonActionCells[config.original]);
      this.buttons[profile] = isOwn ? others : [...others, config];
    };
    // Also decides where a single button goes: this family heeds the profile it is given, the
    // other one puts it into its current profile whatever the argument says.
    const isPan = this.family === 'mousePan1080';

    const common = {
      type: this.family,
      deviceType,
      findIndexInDefaultMatrix: (button: number) => (button in MouseButton ? button : undefined),
      vendorSleep: async () => {},
      /** As the mouse tells them: the events of a macro stay in its slot. */
      getKeyConfig: ask('getKeyConfig', (profile: number) =>
        this.buttons[profile]!.map((config) =>
          config.type === 'ConfigMacro' ? { ...config, macro: [], repeatCount: 0 } : config,
        ),
      ),
      setKeyConfigSimple: write('setKeyConfigSimple', (config: KeyConfig, profile: number) =>
        putButton(isPan ? profile : this.profile, config),
      ),
      setKeyConfig: write('setKeyConfig', (configs: KeyConfig[], profile: number) => {
        // Takes the place of the whole list: buttons that are not among the given ones lose their
        // entries.
        this.buttons[profile] = configs;
      }),
      setMacro: write('setMacro', (config: KeyConfig, slot: number) => {
        // Rejects the call instead of answering false, so it differs from a refusal. The write is
        // in the log by then.
        if (slot >= macroSlotCount) throw new Error('there is no such slot');
        this.macros.set(slot, config);
      }),
      getGun: ask('getGun', (gun: number) => this.guns[gun]!),
      setGun: write('setGun', (steps: RecoilStep[], gun: number) => {
        this.guns[gun] = steps;
      }),
      setCountDown: write('setCountDown', setting('countDown')),
    };

    if (isPan) {
      return {
        ...common,
        getMouseOption0: ask('getMouseOption0', () => this.option),
        setMouseOption0: write('setMouseOption0', (option: MouseOption0) => {
          this.option = option;
        }),
        getMouseOption1: ask('getDPI', (profile: number) => this.dpi[profile]!),
        setMouseOption1: write('setDPI', (profile: number, current: number, dpis: DpiStages['dpis']) => {
          this.dpi[profile] = { current, dpis };
        }),
        getWangBaReset: ask('getWangBaReset', () => 1),
      };
    }
    return {
      ...common,
      getMacro: ask('getMacro', (slot: number) => {
        // A slot that was never written, or holds something other than a macro, is told as having
        // no events.
        const config = this.macros.get(slot);
        if (config?.type !== 'ConfigMacro') return { macroEvents: [], repeatCount: 0 };
        return { macroEvents: config.macro, repeatCount: config.repeatCount };
      }),
      setCurrentProfile: write('setCurrentProfile', (profile: number) => {
        this.profile = profile;
      }),
      getAllParams0: ask('getAllParams0', () => ({
        ...this.settings,
        profile: this.profile,
        currentReportRate: this.rate,
        listReportRate: this.rates,
      })),
      getDPI: ask('getDPI', (profile: number) => this.dpi[profile]!),
      setDPI: write('setDPI', (profile: number, current: number, dpis: DpiStages['dpis']) => {
        this.dpi[profile] = { current, dpis };
      }),
      setReportRate: write('setReportRate', (rate: number) => {
        // The current rate and the entry of the current profile change together; the other
        // profiles keep theirs.
        this.rate = rate;
        this.rates[this.profile] = rate;
      }),
      setDeBounce: write('setDeBounce', setting('debounce')),
      setScrollUpTime: write('setScrollUpTime', setting('scrollUpTime')),
      set24GSleepTime: write('set24GSleepTime', setting('sleepTime_24')),
      setBtSleepTime: write('setBtSleepTime', setting('sleepTime_bt')),
      setSilentHeight: write('setSilentHeight', setting('silentHeight')),
      setLineRepair: write('setLineRepair', setting('lineRepair')),
      setWaveRepair: write('setWaveRepair', setting('waveRepair')),
      setMotionSync: write('setMotionSync', setting('motionSync')),
      getSNEDORFPS20000: ask('getSNEDORFPS20000', () => this.settings['FPS']),
      setSNEDORFPS20000: write('setSNEDORFPS20000', setting('FPS')),
      getCountDown: ask('getCountDown', () => this.settings['countDown']),
      getMouseLightParam: ask('getMouseLightParam', () => this.light),
      setMouseLightParam: write('setMouseLightParam', (open: boolean, light: MouseLight) => {
        this.light = { ...light, open };
      }),
    };
  }

  /** The block of the first family, from what both hold. */
  private get option(): MouseOption0 {
    const { settings, light } = this;
    // Without a light the mouse counts as lit, so `lightOff` is false, and the lack of a `type`
    // then selects `unknownLight` below.
    const { open, ...setting } = light ?? { open: true };
    return {
      profile: this.profile,
      currentReportRate: this.rate,
      debounce: settings['debounce'] as number,
      mp: {
        lightOff: !open,
        wheelLightOff: false,
        smooth: settings['waveRepair'] as boolean,
        ledSelect: true,
        powerSaveMode: false,
        wheelToButton: settings['scrollUpTime'] as number,
        xSensitivity: 100,
        ySensitivity: 100,
        liftCutOff: settings['silentHeight'] as number,
        angelSnap: settings['lineRepair'] as boolean,
        FPS: settings['FPS'] as boolean,
      },
      ...('type' in setting ? { light: setting } : { unknownLight: [77] }),
      sleep: {
        time_24: settings['sleepTime_24'] as number,
        time_bt: settings['sleepTime_bt'] as number,
        deepTime_24: 0,
        deepTime_bt: 0,
      },
      batteryColors: [1, 2],
      chargingSwitch: true,
    };
  }
  /**
   * Takes the block apart into the same fields that the getter reads. Values that the getter gives
   * as constants, such as the sensitivities or the battery colours, are not kept: whatever is
   * written, 100 is read back for `xSensitivity`.
   */
  private set option({ profile, currentReportRate, debounce, mp, sleep, light }: MouseOption0) {
    this.profile = profile;
    this.rate = currentReportRate;
    this.light = light && { ...light, open: !mp.lightOff };
    // Merged into the settings, so those that the block does not carry, such as `motionSync`, stay
    // as they are.
    Object.assign(this.settings, {
      debounce,
      scrollUpTime: mp.wheelToButton,
      waveRepair: mp.smooth,
      silentHeight: mp.liftCutOff,
      lineRepair: mp.angelSnap,
      FPS: mp.FPS,
      sleepTime_24: sleep.time_24,
      sleepTime_bt: sleep.time_bt,
    });
  }
}
