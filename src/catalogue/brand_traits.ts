import { OXT1KeysColorList, vornelColorList } from './switch_tables';

/** What a brand does differently from the others, whichever of its models is attached. */
export interface BrandTraits {
  /** Other builds leave its models to this program. */
  hasOwnProgram?: boolean;
  noAIAssistant?: boolean;
  noLocalConfig?: boolean;
  /** The report rate can be set whatever the firmware. */
  hasReportRates?: boolean;
  /** Its keyboards have a key that puts the lights out to spare the battery. */
  hasPowerSaveMode?: boolean;
  /** Its keyboards are sold with several keycap themes. */
  hasKeycapThemes?: boolean;
  /** Its receivers tell their versions. */
  hasReceiverVersions?: boolean;
  /** The editor of key pairs keeps its keys when the pair has been written. */
  keepsKeysOfPair?: boolean;
  /** mm, whatever the switches and the firmware. */
  maxTravel?: number;
  specialSwitchDisplayName?: Record<string, string>;
  switchColours?: Readonly<Record<string, number>>;
}

const brandTraits: Readonly<Record<string, BrandTraits>> = {
  ruvo: { hasOwnProgram: true },
  VanTorsk: { hasOwnProgram: true },
  Hurmel: { hasOwnProgram: true },
  MERQUALD: { hasOwnProgram: true, hasKeycapThemes: true },
  BRELDIX: { hasOwnProgram: true },
  ULMETRA: { hasOwnProgram: true },
  KolvasUG: { hasOwnProgram: true },
  vornel: {
    hasOwnProgram: true,
    hasReportRates: true,
    hasReceiverVersions: true,
    keepsKeysOfPair: true,
    maxTravel: 3.5,
    switchColours: vornelColorList,
  },
  VelkorMastZX: { hasOwnProgram: true },
  BIXU: { noAIAssistant: true, noLocalConfig: true },
  DANVKB: { noLocalConfig: true },
  DRUX: { hasPowerSaveMode: true, specialSwitchDisplayName: { 磁玉: '翠玉' } },
  GROV: { noAIAssistant: true },
  MOREL_QUINTA: { noLocalConfig: true },
  OXT1Keys: { hasPowerSaveMode: true, switchColours: OXT1KeysColorList },
  Palmetra: { noAIAssistant: true },
  TorvanQ71Keyboard: { hasReportRates: true },
};

const none: BrandTraits = {};

export const traitsOfBrand = (company = ''): BrandTraits => brandTraits[company] ?? none;

export const customDriverCompanies = Object.keys(brandTraits).filter(
  (company) => traitsOfBrand(company).hasOwnProgram,
);
