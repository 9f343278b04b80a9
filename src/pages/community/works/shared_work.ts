import { tagOf } from '../../../cloud';
import type { UiMacro } from '../../../devices';
import { DBPATH } from '../../../driver_link';
import {
  appStore,
  hasKnownKeys,
  MacroShareCodec,
  openConfiguration,
  readMacro,
  type SharedItem,
} from '../../../store';

/** The file of a shared work, and what its server says that it is. */
export interface SharedFile {
  screen_type: string;
  data: Uint8Array;
}

export type SharedKind = 'screen' | 'light' | 'config' | 'macro';

/** What was found in a file that can be used. */
export interface SharedWork {
  kind: SharedKind;
  /** Where it has one that can be shown. */
  picture?: Blob;
  macro?: UiMacro;
}

/** Where the user keeps works of each kind. */
export const storesOfKind = {
  screen: [DBPATH.SCREEN, DBPATH.SCREEN_IMAGE_BUFFER],
  light: [DBPATH.LIGHT, DBPATH.LIGHT_IMAGE_BUFFER],
  config: [DBPATH.CONFIG_NEW, DBPATH.CONFIG_NEW_BUFFER],
  macro: [DBPATH.MACRO, DBPATH.MACRO_BUFFER],
} as const;

const marks: [mark: RegExp, kind: SharedKind][] = [
  [/macro/, 'macro'],
  [/config/, 'config'],
  [/keyboard_light_(gif|svg|png)/, 'light'],
  [/PNG|GIF/, 'screen'],
];

export const kindOf = (screen_type: string): SharedKind | undefined =>
  marks.find(([mark]) => mark.test(tagOf(screen_type)))?.[1];

/** Ten times what a device could play. The macro page would stand still over many more. */
const mostSteps = 2000;
/** Enough for so many steps. The browser has room for 5 million characters in all that it keeps for the program. */
const longestMacro = 200_000;
const longestName = 1000;

const opened = new WeakMap<Uint8Array, Promise<SharedWork>>();

/**
 * Everything that comes from strangers passes here once before it is kept, shown, written or saved. Rejects for what
 * no device, editor or browser should be given.
 */
export function openSharedWork(file: SharedFile): Promise<SharedWork> {
  const work = opened.get(file.data) ?? open(file);
  opened.set(file.data, work);
  return work;
}

async function open({ screen_type, data }: SharedFile): Promise<SharedWork> {
  const kind = kindOf(screen_type);
  switch (kind) {
    case 'screen':
      return { kind, picture: await appStore.pictureOfScreenWork({ screen_type, data }) };
    case 'light':
      return { kind, picture: await appStore.state_lightCustomizationPage.previewOfLightWork({ data }) };
    case 'config':
      if (await openConfiguration({ screen_type, data })) return { kind };
      break;
    case 'macro': {
      const macro = readMacro(await MacroShareCodec.decodeBuffer(data));
      if (macro && isSmall(macro) && hasKnownKeys(macro)) return { kind, macro };
    }
  }
  throw new Error('The work is damaged.');
}

const isSmall = (macro: UiMacro) =>
  macro.event.length <= mostSteps &&
  macro.name.length <= longestName &&
  JSON.stringify(macro).length <= longestMacro;

export const fileOf = ({ image, data }: SharedItem): SharedFile => ({
  screen_type: image.bit_image.screen_type,
  data,
});
