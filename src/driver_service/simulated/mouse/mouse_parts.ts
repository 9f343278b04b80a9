import type { CatalogueRow } from '../../../catalogue';
import { factoryButtonsOf } from '../../../devices/models/mice';
import type { Housing } from '../firmware';
import { Macros } from '../keyboard/macros';
import { type Command, demand } from '../protocol';
import { ButtonCells } from './button_cells';
import { DpiLevels } from './dpi_levels';
import type { OptionBlock } from './option_block';
import { RecoilTables } from './recoil_tables';

export interface MouseBoard extends Housing {
  readonly row: Partial<CatalogueRow>;
  /** What an internet café does between two guests. */
  wasResetByCafe: boolean;
}

/** What both chip families have, under other commands. */
export interface MouseParts {
  readonly options: OptionBlock<'profile' | 'reportRate'>;
  readonly buttons: ButtonCells;
  readonly dpi: DpiLevels;
  readonly macros: Macros;
  readonly guns: RecoilTables;
  readonly commands: Record<number, Command>;
  enterProfile(profile: number): undefined;
  /** By the code that the reports carry. */
  setReportRate(code: number): undefined;
  /** On or off, then effect, slowness, brightness, variant with colour code, red, green, blue. */
  light: { isOn: boolean; values: number[] };
  reset(): undefined;
}

/** Commands that write and read a subject. */
type Pair = [write: number, read: number];

export function partsOf({ row }: MouseBoard, commands: { dpi: Pair; macros: Pair; guns: Pair }) {
  return {
    buttons: new ButtonCells(row.layer ?? 1, factoryButtonsOf(row.name ?? '')),
    dpi: new DpiLevels(commands.dpi, row),
    macros: new Macros(...commands.macros),
    guns: new RecoilTables(...commands.guns),
  };
}

/** 8000, 4000, 2000, 1000, 500, 250 and 125 Hz. */
const rateCodes = [129, 130, 132, 1, 2, 4, 8];

export function demandRate(code: number): void {
  demand(rateCodes.includes(code), `there is no report rate ${code}`);
}

export function demandProfile(profile: number, { row }: MouseBoard): void {
  demand(profile < (row.layer ?? 1), `there is no profile ${profile}`);
}
