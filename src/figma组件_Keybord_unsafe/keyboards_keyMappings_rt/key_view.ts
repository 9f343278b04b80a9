/*
 * Works out how the keys of the mapping picture look, from the state in appStore. What the keys
 * share is read first and kept in a closure; the function handed back then joins the look, ring,
 * inertness, badge and travels of one key. Since the shared part is read only once, a new reader
 * is needed for each render that should show later changes.
 */
import type { KeyTravelSetting } from '../../devices';
import { allKeyCodes, type KeyboardUiKey } from '../../keys';
import { appStore } from '../../store';
import { toHexColor } from '../../ui_kit';
import type { KeyLookName, KeyRing } from './key_box_art';
import type { KeyView } from './mapped_board';

export type PictureUse = 'keyMappingsRt' | 'firmwareUpgrade';

const knownKeys: ReadonlySet<string> = new Set(allKeyCodes);
const defaultSwitch = '高特';
const defaultSwitchColor = 0xffea29;

/** Reads once what all keys share, and gives the look of each key at this moment. */
export function readKeyViews(use: PictureUse): (key: string, type: KeyboardUiKey['type']) => KeyView {
  const device = appStore.getCurrentDevice();
  const { other } = device.deviceType;
  const isFnLayer = !!appStore.isFnLayer;
  // Outside the Fn layer, or with the device offline, no key gets the systemKey look.
  const systemKeys = isFnLayer && device.isOnline ? appStore.系统按键 : undefined;
  const { 所有按键, isOutline } = device.磁轴;
  const records = new Map(所有按键.map((record) => [record.按键, record]));
  // Before its first layer a keyboard has told nothing of its switches.
  const areSwitchesTold = records.size > 0 && !isOutline;
  const hasBadges = use === 'keyMappingsRt' && appStore.shouldSwitchBeDisplayed && areSwitchesTold;
  const { keyboardState, supportedSwitchTypes, 轴体颜色字典, keyTab } = appStore;
  const travelPrecision = appStore.travelPrecision || 2;

  // The first match wins, so a disabled or changed key keeps that look while it is selected or
  // hovered, and only its ring tells the difference.
  function lookOf(key: string): KeyLookName {
    const isForceSystemKey = other?.forceSystemKeyCodes?.includes(key);
    if (!knownKeys.has(key) || (isForceSystemKey && !isFnLayer)) return 'invalid';
    if (appStore.shouldShowDisabledStatus(key)) return 'disabled';
    if (appStore.shouldShowChangedStatus(key)) return 'changed';
    if (systemKeys?.has(key)) return 'systemKey';
    const state = keyboardState.keys[key];
    if (state?.isSelected) return state.isHover ? 'selected_hovered' : 'selected';
    return state?.isHover ? 'hovered' : 'default';
  }

  function ringOf(key: string): KeyRing {
    const { isSelected, isHover } = keyboardState.keys[key] ?? {};
    return isSelected ? 'selected' : isHover ? 'hovered' : undefined;
  }

  function isInert(key: string, isKnob: boolean) {
    // On the Fn layer every knob part is inert; a forced system key is the reverse, inert only off
    // that layer.
    if (isKnob) return isFnLayer || !!other?.nonModifiableKnobKeyCodes?.includes(key);
    return !isFnLayer && !!other?.forceSystemKeyCodes?.includes(key);
  }

  return (key, type) => {
    const record = records.get(key);
    const areTravelsShown = keyTab.showsTravels && areSwitchesTold && !appStore.getIs高级键改键(key);
    return {
      look: lookOf(key),
      ring: ringOf(key),
      isInert: isInert(key, type === 'knob'),
      travelPrecision,
      ...(hasBadges ? badgeOf(record, supportedSwitchTypes, 轴体颜色字典) : noBadge),
      ...(areTravelsShown ? travelsOf(record, travelPrecision) : noTravels),
    };
  };
}

const noBadge = { switchNumber: '', switchColor: 'none' };

function badgeOf(
  record: KeyTravelSetting | undefined,
  types: readonly string[],
  colours: Readonly<Record<string, number>>,
) {
  const type = record?.轴体 || defaultSwitch;
  // Numbered from 1 by place in the supported list. A type that is not in it gives 0, so its badge
  // has a colour but no number.
  const place = types.indexOf(type) + 1;
  return {
    switchNumber: place > 0 ? String(place) : '',
    switchColor: toHexColor(colours[type] ?? defaultSwitchColor),
  };
}

const noTravels = { travelPress: '', travelLift: '', rtPress: '', rtLift: '' };

/** With rapid trigger its two distances stand in the place of the lift travel. */
function travelsOf(record: KeyTravelSetting | undefined, decimals: number): typeof noTravels {
  // A setting of another type counts as no travel, and its texts fall back to zero: with two
  // decimals that is 0.00, while 1.5 gives 1.50.
  const travel = record?.行程设置.type === '行程设置' ? record.行程设置 : undefined;
  const text = (mm = 0) => mm.toFixed(decimals);
  const travelPress = text(travel?.行程按下);
  if (!record?.RT) return { ...noTravels, travelPress, travelLift: text(travel?.行程抬起) };
  return { ...noTravels, travelPress, rtPress: text(record.rt按下), rtLift: text(record.rt抬起) };
}
