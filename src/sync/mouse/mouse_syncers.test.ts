/*
 * Runs both mouse syncers against MouseOnHand, whose buttons, macros, rates, stages and settings
 * play the memory of a mouse, while its wj plays the pages. A test prepares the mouse, attaches
 * it, changes one side, lets some passes run and compares both sides, the writes and the toasts.
 * Local storage lives on within a test, so a second MouseOnHand plays a later visit or another
 * mouse of the model. The tests in describe.each run for each family; those after it need one
 * family alone.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import type { KeyConfig, MacroEvent } from '../../devices';
import { toastRequests } from '../../driver_link';
import { MouseButton } from '../../keys';
import { DeviceGun } from '../../store';
import { followCafeReset } from '../cafe_reset';
import { loadKeyConfigCache } from '../key_cache/key_config_cache';
import { type MouseFamily, MouseOnHand } from '../testing/mouse_on_hand';

const { Left, Right, Middle, Back, Forward, Dpi } = MouseButton;

const toasts: string[] = [];
toastRequests.subscribe(({ message }) => toasts.push(message));

beforeEach(() => {
  // The key cache, the macro steps and the recoil tables are kept in local storage. Left there,
  // they would make the next test begin with a mouse that was here before.
  localStorage.clear();
  // Emptied in place, because the subscriber above goes on pushing into this very array.
  toasts.length = 0;
  vi.spyOn(console, 'error').mockImplementation(() => {});
});

const off = (original: MouseButton): KeyConfig => ({ type: 'forbidden', original, index: 0 });
const events: MacroEvent[] = [
  { type: 'keyboard', action: 'down', value: 4 },
  { type: 'delay', value: 5 },
];
/**
 * Without steps the repeat count is 0 as well, which is how a macro looks when only its slot is
 * known. The index is compared with undefined and not tested for truth, since slot 0 is a real
 * slot.
 */
const macro = (original: MouseButton, macroIndex?: number, steps = events): KeyConfig => ({
  type: 'ConfigMacro',
  original,
  index: 0,
  macroType: 'repeat_times',
  repeatCount: steps.length > 0 ? 1 : 0,
  macro: steps,
  ...(macroIndex !== undefined && { macroIndex }),
});

/**
 * The page holds one layer, that of the profile it shows, so place 0 is right whatever the number
 * of that profile.
 */
const pageConfigs = ({ wj }: MouseOnHand) => wj.KB改键设置.所有改键信息[0]!.configs;
const cachedProfile = ({ wj }: MouseOnHand, profile: number) =>
  loadKeyConfigCache(wj.deviceType.id!).configs.find((layer) => layer.profile === profile);

/** As the remap page does it. */
function remap(mouse: MouseOnHand, config: KeyConfig): void {
  const configs = pageConfigs(mouse);
  const place = configs.findIndex(({ original }) => original === config.original);
  // A button that has an entry already gets it replaced in its place. For a new one findIndex
  // gives -1, and splicing at the end of the list removes nothing and appends.
  configs.splice(place < 0 ? configs.length : place, 1, config);
  mouse.wj.按键修改动作 = { type: '改键', keys: [config.original] };
}
function choose({ wj }: MouseOnHand, profile: number): void {
  // The profile goes in before the event that starts the change. While tries go on the event reads
  // 'ing_调用中', and at the end 'none_调用结束', whether the change worked or not.
  wj.KB改键设置.当前按键层 = profile;
  wj.按键层切换事件 = 'start_开始调用';
}

const families: MouseFamily[] = ['mouse', 'mousePan1080'];

describe.each(families)('a mouse of the kind %s', (family) => {
  const attached = async (prepare: (mouse: MouseOnHand) => void = () => {}) => {
    const mouse = new MouseOnHand(family);
    // Runs before the mouse is attached, so what it sets is already there at the first reading and
    // does not count as a later change.
    prepare(mouse);
    await mouse.attach();
    return mouse;
  };

  test('is shown as it is, and nothing is written to it after that', async () => {
    const mouse = await attached((it) => {
      it.profile = 2;
      it.buttons[2] = [off(Back)];
    });
    const { wj } = mouse;
    expect(wj.KB改键设置.当前按键层).toBe(2);
    expect(pageConfigs(mouse)).toEqual([off(Back)]);
    expect(wj.其他设置).toMatchObject({
      reportRate: 1000,
      debounce: 4,
      sleepTime: { time_24: 300, time_bt: 600 },
    });
    expect(wj.鼠标设置).toMatchObject({ 静默高度挡位: 1, 直线修正: true, scrollUpTime: 20 });
    expect(wj.鼠标设置.dpiList[0]!.x).toBe(2400);
    expect([wj.light.lightType, wj.light.openLight]).toEqual(['LightWave', true]);
    expect(wj.鼠标设置.枪械信息).toHaveLength(16);

    // Attaching has read profile 2 alone. The other three are read in the passes, one at a time,
    // and six passes leave room for that.
    await mouse.pass(6);
    expect(mouse.writes).toEqual([]);
    expect(loadKeyConfigCache(wj.deviceType.id!).configs.map(({ profile }) => profile)).toEqual([0, 1, 2, 3]);
  });

  test.each(['getKeyConfig', 'getDPI', 'getGun', family === 'mouse' ? 'getAllParams0' : 'getMouseOption0'])(
    'that gives no answer to %s is not taken for an empty one',
    async (question) => {
      // Built by hand, since attached() would wait for an attach that has to fail here.
      const mouse = new MouseOnHand(family);
      mouse.profile = 1;
      mouse.silent.add(question);
      await expect(mouse.attach()).rejects.toThrow();
      await mouse.pass();
      expect(mouse.writes).toEqual([]);
      // An empty list in the cache would pass for a profile without any changed button at the next
      // visit.
      if (question === 'getKeyConfig') expect(cachedProfile(mouse, 1)).toBeUndefined();
      if (question === 'getGun')
        expect(localStorage.getItem(`${DeviceGun}_${mouse.wj.deviceType.id}`)).toBeNull();

      // The failure must leave nothing behind that keeps the same syncer from attaching once the
      // mouse answers.
      mouse.silent.clear();
      await mouse.attach();
      expect([mouse.wj.KB改键设置.当前按键层, mouse.wj.其他设置.reportRate]).toEqual([1, 1000]);
    },
  );

  test('that names a profile which its model lacks has told nothing', async () => {
    const mouse = new MouseOnHand(family);
    // The model has the profiles 0 to 3, so 4 is the first number out of range. The rate stays at
    // 125, whereas a good answer would have brought 1000: a bad profile spoils the whole answer
    // and not just its own field.
    mouse.profile = 4;
    await expect(mouse.attach()).rejects.toThrow();
    expect(mouse.wj.其他设置.reportRate).toBe(125);
  });

  test('keeps a light that could not be read', async () => {
    const mouse = await attached((it) => {
      it.light = undefined;
    });
    // A change of another setting must not carry the light along, because the page has only its
    // own idea of it. Once the user sets the light himself, it is written.
    mouse.wj.其他设置.debounce = 9;
    await mouse.pass(2);
    expect(mouse.settings['debounce']).toBe(9);
    expect(mouse.light).toBeUndefined();
    mouse.wj.light.openLight = true;
    mouse.wj.light.lightType = 'LightBreath';
    await mouse.pass();
    expect(mouse.light).toMatchObject({ type: 'LightBreath', open: true });
  });

  test('takes what the user sets while it is being asked', async () => {
    const mouse = await attached();
    // The user sets 7 while the answer is under way, and that answer says 2. His 7 has to win, but
    // the rate, which he did not touch, is still taken from the mouse.
    mouse.onQuestion = () => {
      mouse.wj.其他设置.debounce = 7;
    };
    await mouse.onMouse('切换回报率', () => {
      mouse.rate = 500;
      mouse.settings['debounce'] = 2;
    });
    await mouse.pass(2);
    expect([mouse.settings['debounce'], mouse.wj.其他设置.reportRate]).toEqual([7, 500]);
    expect(cachedProfile(mouse, 0)!.reportRate).toBe(500);
  });

  test('brings buttons, stages and rate along when its user changes the profile', async () => {
    const mouse = await attached((it) => {
      it.buttons[1] = [off(Forward)];
    });
    // Of several notifications only the last may be told.
    await mouse.onMouse('切换回报率', () => {
      mouse.profile = 1;
      mouse.rate = 250;
    });
    await mouse.pass(2);
    expect(mouse.wj.KB改键设置.当前按键层).toBe(1);
    expect(pageConfigs(mouse)).toEqual([off(Forward)]);
    // The first stage tells the profiles apart: 1400 in profile 1, 2400 in profile 2 and 3400 in
    // profile 3. So x shows whose stages the page has.
    expect([mouse.wj.鼠标设置.dpiList[0]!.x, mouse.wj.其他设置.reportRate]).toEqual([1400, 250]);
    // What came from the mouse must not count as a change by the user, or it would be written
    // straight back.
    expect(mouse.writes).toEqual([]);

    // The page was attached on profile 0. This edit shows that writes now go to profile 1, beside
    // the entry that stood there.
    remap(mouse, off(Back));
    await mouse.pass();
    expect(mouse.buttons[1]).toEqual([off(Forward), off(Back)]);
  });

  test('gets pending changes in the profile that they were made for, before it goes on to another', async () => {
    const mouse = await attached();
    mouse.wj.鼠标设置.dpiList[0]!.x = 777;
    mouse.wj.其他设置.reportRate = 500;
    choose(mouse, 3);
    await mouse.pass();
    // The 777 was meant for profile 0 and has to arrive before the change of profile. Written
    // after it, it would replace the 3400 of profile 3.
    expect([mouse.dpi[0]!.dpis[0]!.x, mouse.dpi[3]!.dpis[0]!.x]).toEqual([777, 3400]);
    expect(cachedProfile(mouse, 0)!.reportRate).toBe(500);
    expect([mouse.profile, mouse.wj.按键层切换事件]).toEqual([3, 'none_调用结束']);
    expect(mouse.wj.鼠标设置.dpiList[0]!.x).toBe(3400);

    // One family has told the rates of all profiles, the other the one that it was on.
    const own = family === 'mouse' ? 250 : 1000;
    await mouse.pass();
    // The family with one rate for all profiles still has the 500 of profile 0 in it when profile
    // 3 comes up. It has to be given the 1000 again that counts for profile 3.
    expect([mouse.wj.其他设置.reportRate, mouse.rate]).toEqual([own, own]);

    choose(mouse, 0);
    await mouse.pass(2);
    expect([mouse.wj.其他设置.reportRate, mouse.rate]).toEqual([500, 500]);
  });

  test('gets the rate of a chosen profile, though it left in the middle of the change', async () => {
    const mouse = await attached();
    mouse.wj.其他设置.reportRate = 500;
    await mouse.pass();
    choose(mouse, 3);
    await mouse.pass(2);
    // The mouse takes the change to profile 0, but the reading of its stages then fails. So it
    // stands on the right profile with the rate of the old one.
    mouse.silent.add('getDPI');
    choose(mouse, 0);
    await mouse.pass();
    expect([mouse.profile, mouse.rate === 500]).toEqual([0, false]);
    mouse.syncer.keepUnfinished();

    const again = new MouseOnHand(family);
    // Only the rates are carried over to the next visit. That profile 0 wants 500 must come from
    // what was stored or from the list that the mouse tells, not from the rate it runs at.
    Object.assign(again, { rate: mouse.rate, rates: mouse.rates });
    await again.attach();
    await again.pass();
    expect([again.wj.其他设置.reportRate, again.rate, cachedProfile(again, 0)!.reportRate]).toEqual([
      500, 500, 500,
    ]);
  });

  test('tells the rate of a profile that is to be saved, whichever one it uses', async () => {
    const mouse = await attached();
    mouse.wj.其他设置.reportRate = 500;
    await mouse.pass();
    choose(mouse, 3);
    await mouse.pass(2);
    Object.assign(mouse.wj.layerReading, { profile: 0, 事件: 'start_开始调用' });
    await mouse.pass();
    // The mouse is on profile 3 and the page shows the rate of that one. The saved profile must
    // still get the 500 of profile 0.
    expect([mouse.wj.其他设置.reportRate === 500, mouse.wj.layerReading.told?.reportRate]).toEqual([
      false,
      500,
    ]);
  });

  test('is left on its profile when it refuses another one', async () => {
    const mouse = await attached();
    // One family has a command for the profile. The other changes it by writing its whole block,
    // so there the block has to be refused.
    mouse.refused.add(family === 'mouse' ? 'setCurrentProfile' : 'setMouseOption0');
    choose(mouse, 1);
    await mouse.pass();
    expect(mouse.wj.按键层切换事件).toBe('ing_调用中');
    // One refusal does not end the change; further passes try again. Twelve are enough for it to
    // be given up, with a single message and the page back on profile 0.
    await mouse.pass(12);
    expect([mouse.wj.按键层切换事件, mouse.wj.KB改键设置.当前按键层]).toEqual(['none_调用结束', 0]);
    expect(toasts).toEqual(['写入失败']);
  });

  test('goes on to another profile after some tries, though it refuses what is pending', async () => {
    const mouse = await attached();
    mouse.refused.add('setDPI');
    mouse.wj.鼠标设置.dpiList[0]!.x = 777;
    choose(mouse, 1);
    await mouse.pass(2);
    // After two passes the pending stage still holds the change back. Ten more show that it cannot
    // do so for good: the mouse goes on to profile 1 and the user is told once.
    expect([mouse.profile, mouse.wj.按键层切换事件]).toEqual([0, 'ing_调用中']);
    await mouse.pass(10);
    expect([mouse.profile, mouse.wj.按键层切换事件, toasts]).toEqual([1, 'none_调用结束', ['写入失败']]);
  });

  test('gets all other settings when it refuses one', async () => {
    const mouse = await attached();
    mouse.refused.add('setDPI');
    mouse.wj.鼠标设置.dpiList[0]!.x = 777;
    mouse.wj.鼠标设置.FPS = true;
    remap(mouse, off(Back));
    await mouse.pass();
    expect([mouse.settings['FPS'], mouse.buttons[0]]).toEqual([true, [off(Back)]]);
    // The refused stage is still pending, so it arrives as soon as the mouse takes it, without the
    // user setting it again.
    mouse.refused.clear();
    await mouse.pass();
    expect(mouse.dpi[0]!.dpis[0]!.x).toBe(777);
  });

  test('has its stages cut to those of the model only when they are written', async () => {
    const mouse = await attached();
    await mouse.pass();
    expect(mouse.writes).toEqual([]);
    mouse.wj.鼠标设置.currentDpiIndex = 3;
    // Three passes bring one write. If the shortened list counted as a new wish, the next pass
    // would write again.
    await mouse.pass(3);
    expect(mouse.namesOfWrites()).toEqual(['setDPI']);
    expect([mouse.dpi[0]!.current, mouse.dpi[0]!.dpis.length, mouse.wj.鼠标设置.dpiList.length]).toEqual([
      3, 6, 6,
    ]);
  });

  describe('gets its buttons', () => {
    test('as they were last set, also when that was during a write', async () => {
      const mouse = await attached();
      const click: KeyConfig = { type: 'ConfigMouse', original: Back, index: 0, key: Middle };
      remap(mouse, off(Back));
      remap(mouse, off(Right));
      mouse.onWrite = () => {
        // Disarmed before the remap, so the wish changes during the first write alone and not
        // during every later one.
        mouse.onWrite = () => {};
        remap(mouse, click);
      };
      await mouse.pass();
      expect(mouse.buttons[0]).toEqual([off(Right), click]);
      expect(pageConfigs(mouse)).toEqual(mouse.buttons[0]);
      // An edit that was left here would be laid over the buttons again the next time they are
      // shown.
      expect(mouse.wj.waitingKeyEdits).toEqual([]);
    });

    test('back when they are restored, also one that seems untouched or whose record still stands', async () => {
      const mouse = await attached((it) => {
        it.buttons[0] = [off(Back), off(Forward)];
      });
      for (const button of [Back, Left, Forward]) {
        // Three cases in turn: Back is gone from the page already, Left was never changed, and
        // Forward still stands in the list although it is to be restored. Each must be written as
        // its own plain function.
        if (button === Back) mouse.wj.KB改键设置.所有改键信息[0]!.configs = [off(Forward)];
        mouse.wj.按键修改动作 = { type: '恢复按键', keys: [button] };
        await mouse.pass();
      }
      expect(mouse.buttons[0]).toEqual([]);
      // Only the name and the first argument of a write are compared; whatever else the call gets
      // is left out.
      expect(mouse.writes.map(([name, config]) => [name, config])).toEqual(
        [Back, Left, Forward].map((key) => [
          'setKeyConfigSimple',
          { type: 'ConfigMouse', original: key, index: 0, key },
        ]),
      );
    });

    test.each<KeyConfig>([
      { type: 'ConfigMouse', original: Back, index: 0, key: Back },
      { type: 'ConfigFunction', original: Dpi, index: 0, key: 'dpi_loop' },
    ])('and one that is given its own function counts as restored: $key', async (own) => {
      const mouse = await attached((it) => {
        it.buttons[0] = [off(own.original)];
      });
      remap(mouse, own);
      await mouse.pass();
      // An entry that does nothing new must not stay in any list, neither in the mouse nor on the
      // page nor in the cache.
      expect([mouse.buttons[0], pageConfigs(mouse), cachedProfile(mouse, 0)!.configs]).toEqual([[], [], []]);
    });

    test('and shows what it holds when it refuses them', async () => {
      const mouse = await attached((it) => {
        it.buttons[0] = [off(Forward)];
      });
      mouse.refused.add('setKeyConfigSimple');
      remap(mouse, off(Back));
      await mouse.pass();
      // The page goes back to what the mouse holds. If the refused entry stayed, the page and the
      // cache would show a button that does not exist there.
      expect(pageConfigs(mouse)).toEqual([off(Forward)]);
      expect(cachedProfile(mouse, 0)!.configs).toEqual([off(Forward)]);
      expect([toasts, mouse.wj.按键修改动作]).toEqual([['写入失败'], undefined]);
    });

    test('also the second of two when it left in the middle of the first', async () => {
      const mouse = await attached();
      mouse.onWrite = () => {
        mouse.onWrite = () => {};
        remap(mouse, { ...off(Back), type: 'ConfigMouse', key: Middle } as KeyConfig);
        // Leaves while the first write is still running, so the stored work holds two edits for
        // the same button: off, then Middle.
        mouse.syncer.keepUnfinished();
      };
      remap(mouse, off(Back));
      await mouse.pass();

      const again = await attached((it) => {
        // The first edit has arrived, so the button no longer does what it did before both. It
        // matches the state after the first of the two, which is enough for the rest to be still
        // meant.
        it.buttons[0] = [off(Back)];
      });
      await again.pass();
      expect(again.buttons[0]).toMatchObject([{ original: Back, key: Middle }]);
    });

    test('when it comes back, if it left before it had them', async () => {
      const mouse = await attached();
      remap(mouse, off(Back));
      mouse.syncer.keepUnfinished();

      const again = new MouseOnHand(family);
      again.profile = 2;
      // Forward has changed since, but no waiting edit concerns it, so the edit of Back still
      // holds. It belongs to profile 0 and must not land in profile 2, where the mouse now is.
      again.buttons[0] = [off(Forward)];
      await again.attach();
      await again.pass();
      expect([again.buttons[0], again.buttons[2]]).toEqual([[off(Forward), off(Back)], []]);
      expect([again.wj.KB改键设置.当前按键层, again.wj.waitingKeyEdits]).toEqual([2, []]);
    });

    test('while a silent one is asked again for some passes', async () => {
      const mouse = await attached();
      mouse.silent.add('getKeyConfig');
      // A rejection is not a refusal: nobody knows what the mouse holds after it. The buttons have
      // to be read again, which fails too while it is silent, and the edit must outlast that.
      const write = vi.spyOn(mouse.syncer.dev, 'setKeyConfigSimple').mockRejectedValue(new Error('gone'));
      remap(mouse, off(Back));
      await mouse.pass(3);
      expect(mouse.wj.按键修改动作).toBeDefined();
      write.mockRestore();
      mouse.silent.clear();
      await mouse.pass();
      expect([mouse.buttons[0], mouse.wj.按键修改动作]).toEqual([[off(Back)], undefined]);
    });
  });

  describe('plays macros', () => {
    test('from a slot that no profile uses', async () => {
      const mouse = await attached((it) => {
        it.buttons[3] = [macro(Back, 0), macro(Right, 1)];
      });
      remap(mouse, macro(Forward));
      await mouse.pass();
      // Slots 0 and 1 belong to profile 3, which is not on the page. All profiles have to be read
      // before a slot is chosen; otherwise the macro would take slot 0 and overwrite one of them.
      expect(mouse.buttons[0]).toEqual([macro(Forward, 2)]);
      expect([...mouse.macros.keys()]).toEqual([2]);
      // The steps go first, so the button never points to a slot that is not filled yet.
      expect(mouse.namesOfWrites()).toEqual(['setMacro', 'setKeyConfigSimple']);

      // New steps for the same button go into slot 2 again. Taking a fresh slot at each change
      // would use them up.
      remap(mouse, macro(Forward, undefined, [...events, ...events]));
      await mouse.pass();
      expect([...mouse.macros.keys()]).toEqual([2]);
    });

    test('that it had before a whole configuration came, from their own slots', async () => {
      const mouse = await attached((it) => {
        it.buttons[1] = [macro(Back, 7)];
      });
      // Both entries name slot 7. The one without steps can only go on using what is there; the
      // one with steps must move to the first free slot, 0, because writing to 7 would destroy the
      // other.
      mouse.wj.KB改键设置.所有改键信息[0]!.configs = [macro(Back, 7, []), macro(Right, 7)];
      mouse.wj.按键修改动作 = { type: '配置修改', keys: [] };
      await mouse.pass();
      expect(mouse.buttons[0]).toEqual([macro(Back, 7, []), macro(Right, 0)]);
      expect(mouse.macros.has(7)).toBe(false);
    });

    test('that a saved profile takes along, where the mouse tells them', async () => {
      const mouse = await attached((it) => {
        it.buttons[1] = [macro(Back, 7)];
        it.macros.set(7, macro(Back, 7));
      });
      const { layerReading } = mouse.wj;
      Object.assign(layerReading, { profile: 1, 事件: 'start_开始调用' });
      await mouse.pass();
      expect(layerReading.事件).toBe('none_调用结束');
      // Where nobody knows the steps there is nothing to save.
      expect(layerReading.told?.subLayers).toEqual(
        family === 'mouse' ? [[{ ...macro(Back, 7), macro: [events[0], events[1]] }]] : undefined,
      );
    });

    test('whose steps are still known after all was read again, as when another device was reset', async () => {
      const mouse = await attached();
      remap(mouse, macro(Back));
      await mouse.pass();
      // With storage empty the steps are known only to the running syncer. The second round shows
      // that the first reading did not lose them.
      for (let reading = 0; reading < 2; reading += 1) {
        localStorage.clear();
        await mouse.attach();
      }
      expect(pageConfigs(mouse)).toEqual([macro(Back, 0)]);

      // Slot 1 was not filled from here. The steps of slot 0 must not be shown for it merely
      // because the button is the same.
      mouse.buttons[0] = [macro(Back, 1)];
      await mouse.attach();
      expect(pageConfigs(mouse)).toMatchObject([{ macroIndex: 1, macro: [] }]);
    });

    test('and a configuration that is refused leaves all buttons as they were', async () => {
      const mouse = await attached((it) => {
        it.buttons[0] = [macro(Back, 0), off(Right)];
        it.macros.set(0, macro(Back, 0));
      });
      const apply = async (configs: KeyConfig[]) => {
        mouse.wj.KB改键设置.所有改键信息[0]!.configs = configs;
        mouse.wj.按键修改动作 = { type: '配置修改', keys: [] };
        await mouse.pass();
        // Gives the buttons in the mouse, the number of entries on the page and the number of
        // messages so far. The last one grows from 1 to 2 over the two calls.
        return [mouse.buttons[0]!.map(({ original }) => original), pageConfigs(mouse).length, toasts.length];
      };
      expect(
        await apply([macro(Middle), { type: 'combo', original: 1, index: 0, skey: 0, key: 4, key2: 0 }]),
      ).toEqual([[Back, Right], 2, 1]);
      mouse.refused.add('setKeyConfig');
      expect(await apply([macro(Middle)])).toEqual([[Back, Right], 2, 2]);
      // The new macro for Middle must not have gone into slot 0, since the old button still plays
      // from there after the refusal.
      expect(mouse.macros.get(0)).toEqual(macro(Back, 0));
    });

    test.each<{ when: string; begin: (mouse: MouseOnHand, apply: () => void) => unknown }>([
      { when: 'came alone', begin: (_, apply) => apply() },
      {
        when: 'came while an edit before it still asked the mouse',
        // The edit makes the syncer ask a question, and the configuration comes in the middle of
        // that. What is kept for taking it back must be the state before the configuration.
        begin(mouse, apply) {
          remap(mouse, macro(Forward));
          mouse.onQuestion = () => {
            mouse.onQuestion = () => {};
            apply();
          };
        },
      },
      {
        when: 'went on after a sleep',
        async begin(mouse, apply) {
          apply();
          // Only the first call fails, so the configuration breaks off at the sleep and is taken
          // up again after the second attach.
          vi.spyOn(mouse.syncer.dev, 'setKeyConfig').mockRejectedValueOnce(new Error('asleep'));
          mouse.wj.isSleep = true;
          await mouse.pass();
          mouse.wj.isSleep = false;
          await mouse.attach();
        },
      },
    ])(
      'and half a configuration that $when and was cut off is taken back at the next visit',
      async ({ begin }) => {
        const mouse = await attached((it) => {
          it.buttons[0] = [off(Right)];
        });
        await begin(mouse, () => {
          mouse.wj.KB改键设置.所有改键信息[0]!.configs = [off(Back), off(Middle)];
          mouse.wj.按键修改动作 = { type: '配置修改', keys: [] };
        });
        vi.spyOn(mouse.syncer.dev, 'setKeyConfig').mockRejectedValue(new Error('gone'));
        await mouse.pass();
        mouse.syncer.keepUnfinished();
        // Taken after the cut and before the next visit: this is the state to which half a
        // configuration has to lead back.
        const before = mouse.buttons[0]!;

        // In the first case the mouse holds something that neither the old state nor the
        // configuration explains, so it was set elsewhere and is left alone. In the second,
        // off(Back) is the part that arrived, and it is removed again.
        for (const { held, left } of [
          { held: [off(Forward)], left: [off(Forward)] },
          { held: [...before, off(Back)], left: before },
        ]) {
          const next = await attached((it) => {
            it.buttons[0] = held;
          });
          expect([next.buttons[0], pageConfigs(next), next.wj.waitingKeyEdits]).toEqual([left, left, []]);
        }
      },
    );

    test('and half a configuration that was cut off does not come back after a reset', async () => {
      const mouse = await attached((it) => {
        it.buttons[0] = [off(Right)];
      });
      mouse.wj.KB改键设置.所有改键信息[0]!.configs = [];
      mouse.wj.按键修改动作 = { type: '配置修改', keys: [] };
      vi.spyOn(mouse.syncer.dev, 'setKeyConfig').mockRejectedValueOnce(new Error('no answer'));
      await mouse.pass();
      // After a reset the old buttons are not wanted any more. Without this call the next attach
      // could put off(Right) back into a mouse that has just been emptied.
      mouse.syncer.takePagesAsWritten();
      mouse.buttons[0] = [];
      await mouse.attach();
      expect([mouse.buttons[0], pageConfigs(mouse)]).toEqual([[], []]);
    });

    test.each([
      { name: 'without a free slot', steps: events, used: 50, message: '写入失败' },
      {
        name: 'that are too long',
        steps: Array.from({ length: 200 }, () => events).flat(),
        used: 0,
        message: '宏过长与当前设备不匹配',
      },
    ])('but none $name', async ({ steps, used, message }) => {
      const mouse = await attached((it) => {
        // Fifty entries for the same button, told apart by their index, so that every slot from 0
        // to 49 is in use in a profile that the page does not show.
        it.buttons[1] = Array.from({ length: used }, (_, slot) => ({ ...macro(Back, slot), index: slot }));
      });
      remap(mouse, macro(Forward, undefined, steps));
      await mouse.pass();
      expect([pageConfigs(mouse), mouse.buttons[0], toasts]).toEqual([[], [], [message]]);
    });
  });

  describe('has recoil tables', () => {
    const save = ({ wj }: MouseOnHand, gunIndex: number) => {
      wj.鼠标设置.state_同步枪械信息到设备 = { gunIndex, 事件: 'start_开始调用' };
    };
    const mine = [{ delay: 9, x: -9, y: 9 }];

    test('that are read once, and saved before this is said', async () => {
      const mouse = await attached();
      mouse.wj.鼠标设置.枪械信息[5]!.values = mine;
      save(mouse, 5);
      // Nothing may be reported at the moment of the request; the message has to wait for the
      // write in the pass.
      expect(toasts).toEqual([]);
      await mouse.pass();
      expect([mouse.guns[5], mouse.wj.鼠标设置.枪械信息[5], toasts]).toEqual([
        mine,
        { index: 5, values: mine },
        ['保存成功'],
      ]);
      const again = new MouseOnHand(family);
      // Silence here would make attaching fail if the tables were asked for again. That it
      // succeeds shows that they came from storage.
      again.silent.add('getGun');
      await again.attach();
      expect(again.wj.鼠标设置.枪械信息[5]!.values).toEqual(mine);
    });

    test('of its own, though another mouse of the model was here before', async () => {
      await attached();
      const mouse = new MouseOnHand(family);
      mouse.guns[5] = mine;
      await mouse.attach();
      // The first mouse has left its tables in storage, and they differ at place 5. The passes
      // give time to read the 16 tables of this one and replace the stored ones.
      await mouse.pass(20);
      expect(mouse.wj.鼠标设置.枪械信息.map(({ values }) => values)).toEqual(mouse.guns);
    });

    test('which stay as they are when it refuses new ones, and when the reading breaks off', async () => {
      const mouse = await attached();
      const before = structuredClone(mouse.wj.鼠标设置.枪械信息);
      mouse.refused.add('setGun');
      mouse.silent.add('getGun');
      mouse.wj.鼠标设置.gunDrafts.set(5, mine);
      save(mouse, 5);
      mouse.wj.鼠标设置.读取所有枪械信息事件 = 'start_开始调用';
      await mouse.pass();
      expect(mouse.wj.鼠标设置.枪械信息).toEqual(before);
      expect(mouse.wj.鼠标设置.state_同步枪械信息到设备.事件).toBe('none_调用结束');
      expect(mouse.wj.鼠标设置.读取所有枪械信息事件).toBe('none_调用结束');
      // Saving and reading fail in the same pass, and the test does not fix which is reported
      // first, so both lists are sorted.
      expect(toasts.toSorted()).toEqual(['保存失败', '加载失败'].toSorted());
    });
  });

  test('is read again when it becomes the current device, and has its countdown written beside that', async () => {
    const mouse = await attached();
    mouse.settings['debounce'] = 6;
    // The two sides change before one pass: the 6 has to come from the mouse, and the 30 has to
    // reach it in spite of the reading.
    mouse.wj.鼠标设置.CountDown = 30;
    mouse.wj.按键修改动作 = { type: '切换设备', keys: [] };
    await mouse.pass();
    expect([mouse.wj.其他设置.debounce, mouse.wj.按键修改动作]).toEqual([6, undefined]);
    expect(mouse.settings['countDown']).toBe(30);
  });
});

test('the countdown is read again when the mouse becomes the current device', async () => {
  const mouse = new MouseOnHand('mouse', { other: { isCountDown: true } });
  mouse.settings['countDown'] = 20;
  await mouse.attach();
  // Changed in the mouse without any notice, so only a new reading at the change of device can
  // bring the 40 to the page.
  mouse.settings['countDown'] = 40;
  mouse.wj.按键修改动作 = { type: '切换设备', keys: [] };
  await mouse.pass();
  expect(mouse.wj.鼠标设置.CountDown).toBe(40);
});

test.each(['before it is asked', 'between question and write'])(
  'what names no profile is not left in the one that the mouse goes on to %s',
  async (when) => {
    const mouse = new MouseOnHand('mouse');
    mouse.buttons[2] = [off(Forward), macro(Back, 3, [])];
    mouse.rates = [1000, 1000, 500, 1000];
    await mouse.attach();
    // Lets the remaining profiles be read first, so that the questions and writes after this
    // belong to the changes alone.
    await mouse.pass(4);
    const goOn = () => {
      // Disarmed at once, since the mouse goes on by itself only once for each change.
      mouse.onWrite = () => {};
      mouse.profile = 2;
      mouse.rate = 500;
    };
    const changes = [
      () => remap(mouse, off(Back)),
      () => Object.assign(mouse.wj.其他设置, { reportRate: 250 }),
    ];
    for (const change of changes) {
      if (when === 'before it is asked') goOn();
      else mouse.onWrite = goOn;
      change();
      await mouse.pass();
      expect(mouse.wj.KB改键设置.当前按键层).toBe(2);
      // Going back to profile 0 gives the edit of the button another chance to arrive where it was
      // made.
      choose(mouse, 0);
      await mouse.pass(2);
    }
    expect(mouse.buttons.slice(0, 3)).toEqual([[off(Back)], [], [off(Forward), macro(Back, 3, [])]]);
    // The 250 stands in no profile, and profile 2 keeps its 500. The button arrives in profile 0,
    // and over both changes there is one message.
    expect([mouse.rates, toasts]).toEqual([[1000, 1000, 500, 1000], ['写入失败']]);
  },
);

test('the block of settings is written whole, with what the mouse has changed by itself', async () => {
  const mouse = new MouseOnHand('mousePan1080');
  await mouse.attach();
  // Nobody has told of this.
  mouse.profile = 1;
  mouse.wj.其他设置.debounce = 8;
  mouse.wj.鼠标设置.直线修正 = false;
  await mouse.pass();
  // Each setting writes the block on its own. The first write carries the profile 1 that was read
  // just before it, and still the old angelSnap; the second builds on the first and so keeps the
  // 8. Fields that no page changed, such as batteryColors, go through as they are.
  expect(mouse.writes).toMatchObject([
    [
      'setMouseOption0',
      { profile: 1, debounce: 8, mp: { angelSnap: true, ledSelect: true }, batteryColors: [1, 2] },
    ],
    ['setMouseOption0', { profile: 1, debounce: 8, mp: { angelSnap: false } }],
  ]);
});

test('a mouse that an internet café has reset keeps nothing of the guest before', async () => {
  const guest = new MouseOnHand('mousePan1080', { id: 3338 });
  guest.buttons[1] = [macro(Back, 3)];
  await guest.attach();
  await guest.pass(4);
  // Plays the stored tables of the guest. If they outlived the reset, the page would show empty
  // values instead of what the next mouse holds.
  localStorage.setItem(`${DeviceGun}_3338`, JSON.stringify(Array(16).fill({ index: 0, values: [] })));

  const next = new MouseOnHand('mousePan1080', { id: 3338 });
  // Has to come before the attach, which would otherwise begin with the stored data of the guest.
  await followCafeReset(next.syncer.dev);
  await next.attach();
  expect(loadKeyConfigCache(3338).configs.map(({ configs }) => configs)).toEqual([[], [], [], []]);
  expect(next.wj.鼠标设置.枪械信息[1]!.values).toEqual(next.guns[1]);
});
