import { KeyLayout, keyLightStandard, stripLightSteadyFirst } from '../keys';
import type { CatalogueRow } from './catalogue_row';

/** The model that the driver service simulates when no keyboard is attached. */
export const simulatedKeyboardId = 2116;

/** Keyboards on the main protocol. */
export const vq5088KeyboardRows: CatalogueRow[] = [
  {
    id: simulatedKeyboardId,
    vid: 0x3151,
    pid: 0x5030,
    keyLayout: KeyLayout.Common85_two_columns,
    name: 'vq5088_lumo85_8k_1k',
    board: 'KbDm_85_01',
    displayName: 'Lumo 85',
    type: 'keyboard',
    company: 'tessavik',
    layer: 4,
    fnSysLayer: { win: 1, mac: 1 },
    magnetism: true,
    lightLayout: keyLightStandard,
    sideLightLayout: stripLightSteadyFirst,
    other: {
      isSwitchReplaceable: true,
      travelSetting: {
        travel: { min: 0.1, max: 3.4, step: 0.01, default: 2.5 },
        deadzone: { min: 0, max: 1, step: 0.01, default: 0.3 },
        firePress: { min: 0.01, max: 2.5, step: 0.01, default: 1.5 },
        fireLift: { min: 0.01, max: 2.5, step: 0.01, default: 1.5 },
      },
      sleep24: { sleep: { min: 0, max: 64800 } },
      sleepBT: { sleep: { min: 0, max: 64800 }, deep: { min: 10, max: 64800 } },
    },
  },
  {
    id: 2117,
    vid: 0x3151,
    pid: 0x502d,
    keyLayout: KeyLayout.Common61_menu_fn,
    name: 'vq5088_lumo61_1m_8k',
    board: 'Kb1m_61_03',
    displayName: 'Lumo 61',
    type: 'keyboard',
    company: 'tessavik',
    layer: 4,
    fnSysLayer: { win: 1, mac: 1 },
    magnetism: true,
    lightLayout: keyLightStandard,
    other: { isSwitchReplaceable: true },
  },
  {
    id: 2118,
    vid: 0x3151,
    pid: 0x502d,
    keyLayout: KeyLayout.Common104_full,
    name: 'vq5088_lumo104_1m_8k',
    board: 'Kb1m_104_01',
    displayName: 'Lumo 104',
    type: 'keyboard',
    company: 'tessavik',
    layer: 4,
    fnSysLayer: { win: 1, mac: 1 },
    magnetism: true,
    lightLayout: keyLightStandard,
    other: { isSwitchReplaceable: true },
  },
];
