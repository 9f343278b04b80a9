/*
 * Gives the pages getters and setters over the one page state in the store and holds no value
 * itself. Travels and distances are rounded to the device's precision when they are read, while
 * the setters differ in what they check before writing. Only the page state changes here: key
 * records stay as they are and nothing is posted.
 */
import { clamp } from '../../common';
import type { AppStore } from '../app_store_shape';
import { roundTo } from './numbers';

/** Other names of what `state_行程设置` holds. The pages use the state itself. */
export interface TravelPageValues {
  get按下行程(): number;
  set按下行程(mm: number): void;
  get抬起键程(): number;
  set抬起键程(mm: number): void;
  set死区(mm: number): void;
  get死区最小值(): number;
  get死区最大值(): number;
  get死区步进(): number;
  getRT按下(): number;
  setRT按下(mm: number): void;
  getRT抬起(): number;
  setRT抬起(mm: number): void;

  getIs全程连续快速触发RT(): boolean;
  setIs全程连续快速触发RT(isOn: boolean): void;
  getIs单独设置按下抬起触发行程(): boolean;
  /** The two setters toggle. */
  setIs单独设置按下抬起触发行程(): void;
  getIs单独设置RT按键再次按下触发和松开重置行程(): boolean;
  setIs单独设置RT按键再次按下触发和松开重置行程(): void;

  get当前选中按键(): string | null;
}

export function createTravelPageValues(store: AppStore): TravelPageValues {
  // Looked up at each call, so that a state put into the store later is the one used.
  const state = () => store.state_行程设置;
  const round = (value: number) => roundTo(value, store.travelPrecision);

  return {
    get按下行程: () => round(state().按下行程),
    set按下行程(mm) {
      // Stored as given, neither rounded nor limited; only the getter rounds.
      state().按下行程 = mm;
    },
    get抬起键程: () => round(state().抬起键程),
    set抬起键程(mm) {
      // The upper limit depends on the dead zone on the page, so that has to be set first: 4 mm
      // less a dead zone of 4 leaves only 0.1.
      const { min, max } = store.travelRange();
      state().抬起键程 = clamp(mm, min, max);
    },
    set死区(mm) {
      state().死区 = mm;
    },
    get死区最小值: () => round(state().死区最小值),
    get死区最大值: () => round(state().死区最大值),
    get死区步进: () => round(state().死区步进),
    getRT按下: () => round(state().RT按下_当前值),
    setRT按下(mm) {
      // Rounded here, then limited by the setter of the state.
      state().RT按下_当前值 = round(mm);
    },
    getRT抬起: () => round(state().RT抬起_当前值),
    setRT抬起(mm) {
      state().RT抬起_当前值 = round(mm);
    },

    getIs全程连续快速触发RT: () => state().RT开启,
    setIs全程连续快速触发RT(isOn) {
      state().switchRapidTrigger(isOn);
    },
    // Reads as off during rapid trigger even if the flag is set, since loading a key's record can
    // turn rapid trigger on without clearing the flag.
    getIs单独设置按下抬起触发行程: () => !state().RT开启 && state().is单独设置按下抬起行程_非RT,
    setIs单独设置按下抬起触发行程() {
      if (state().RT开启) return;
      state().is单独设置按下抬起行程_非RT = !state().is单独设置按下抬起行程_非RT;
    },
    getIs单独设置RT按键再次按下触发和松开重置行程: () => state().is单独设置按下抬起行程_RT,
    setIs单独设置RT按键再次按下触发和松开重置行程() {
      state().is单独设置按下抬起行程_RT = !state().is单独设置按下抬起行程_RT;
    },

    get当前选中按键: () => store.当前选中按键_单键,
  };
}
