/*
 * Makes the rows for universal devices, one keyboard and two mice, with the company that the
 * caller names. The module calls the function once itself, for `currentCompany`, and other tables
 * can call it again for another company. Each call gives new row objects, but nested values such
 * as `keyLightStandard` and the `reportRates` array stay shared between them.
 */
import { currentCompany } from '../common';
import { KeyLayout, keyLightStandard } from '../keys';
import type { CatalogueRow, DeviceCapabilities } from './catalogue_row';
import { mouseWaveLightLayout } from './mouse_light_layouts';

/**
 * Has to stand above `universalDeviceRows`: that constant calls `createUniversalRows` while the
 * module loads, and the function reads this one, which would throw if it were not yet initialised.
 */
const universalMouse: DeviceCapabilities = {
  isUniversal: true,
  hasTwoAxes: true,
  hasSystemSleep: true,
  reportRates: [125, 250, 500, 1000, 2000, 4000, 8000],
};

/** Rows for devices that report no product of their own; every brand's build serves them. */
export const universalDeviceRows: CatalogueRow[] = createUniversalRows(currentCompany);

/**
 * Must stay a function declaration, since it is called above this line; a `const` arrow function
 * would not be ready by then.
 */
export function createUniversalRows(company: string): CatalogueRow[] {
  // In both mouse rows `defaultDPI` has as many entries as `dpi.count`, six, and its last entry
  // equals `dpi.max`: 40000 for id 9998, 26000 for id 9997. Change them together.
  return [
    {
      id: 9999,
      vid: 0x3151,
      pid: 0x5030,
      keyLayout: KeyLayout.Unknown,
      name: 'vq5088_universal_1m_8k',
      board: 'Kb1m_104_01',
      displayName: '万能驱',
      type: 'keyboard',
      company,
      layer: 4,
      fnSysLayer: { win: 1 },
      magnetism: true,
      lightLayout: keyLightStandard,
      other: {
        isUniversal: true,
        maxTravel: 4,
        isSwitchReplaceable: true,
        supportedSwitchTypes: [
          '高特',
          '磁玉',
          '磁玉pro',
          '磁玉dedira',
          '磁玉定制',
          '天王',
          '天王SE',
          '万磁王',
          '万磁王pro',
          '磁白轴',
          '磁神轴',
          '磁极',
          '青花',
          '机械轴',
        ],
        travelSetting: {
          travel: { min: 0.1, max: 4, step: 0.1, default: 0.3 },
          deadzone: { min: 0, max: 1, step: 0.01, default: 0 },
        },
        sleep24: { sleep: { min: 0, max: 64800 } },
        sleepBT: { sleep: { min: 0, max: 64800 }, deep: { min: 10, max: 64800 } },
        screen: {
          size: { w: 220, h: 128 },
          mode: '16',
          layer: ['1', '2', '3', '4', '5'],
          date: true,
          canSwitchLanguage: true,
          canSyncSystemInfo: true,
        },
      },
    },
    {
      id: 9998,
      vid: 0x3151,
      pid: 0x5043,
      name: 'commonMsCh585',
      displayName: '万能驱',
      type: 'mouse',
      company,
      sensor: 'PAW3950',
      layer: 4,
      dpi: { count: 6, max: 40000, min: 50, delt: 50 },
      mouseLayout: 'TessaVikMouselayout8',
      other: {
        ...universalMouse,
        defaultDPI: [1200, 2400, 3200, 5600, 8000, 40000],
        defaultCurrentDPI: 1,
        hasRecoilControl: true,
      },
    },
    {
      id: 9997,
      vid: 0x3151,
      pid: 0x402a,
      name: 'commonMsPan10808k',
      displayName: '万能驱',
      type: 'mouse',
      company,
      sensor: 'PAW3950',
      layer: 8,
      dpi: { count: 6, max: 26000, min: 50, delt: 50 },
      mouseLayout: 'TessaVikMouselayout8',
      lightLayout: mouseWaveLightLayout,
      other: {
        ...universalMouse,
        noMotionSync: true,
        defaultDPI: [800, 1200, 1600, 3200, 5600, 26000],
        defaultCurrentDPI: 2,
        hasRecoilControl: true,
      },
    },
  ];
}
