import { isCustomDriverBuild } from '../catalogue';
import { isDesktopShell } from '../common';

/** The kinds of works, here and on the community server. Some belong to other programs. */
export enum ScreenTypeTag {
  PNG = 'PNG',
  GIF = 'GIF',
  config = 'config',
  config_mouse = 'config_mouse',
  macro = 'macro',
  keyboard_light_svg = 'keyboard_light_svg',
  keyboard_light_png = 'keyboard_light_png',
  keyboard_light_gif = 'keyboard_light_gif',
  audio = 'audio',
  audio_md5 = 'audio_md5',
  audio_admin = 'audio_admin',
  dot_png = 'dot_png',
  dot_gif = 'dot_gif',
  audio_app_hot = 'audio_app_hot',
  audio_app_expert = 'audio_app_expert',
  keyboard_png = 'keyboard_png',
  keyboard_gif = 'keyboard_gif',
}

/** A page that this computer serves to itself. */
export const isLocalWebBuild =
  !isDesktopShell && ['localhost', '127.0.0.1'].includes(globalThis.location?.hostname);

/** The `screen_type` to send to the community server, which tells brands apart by it on the web. */
export function composeScreenType(type: string, company: string): string | undefined {
  if (isDesktopShell || isCustomDriverBuild || isLocalWebBuild) {
    if (type !== 'undefined') return type;
    return company === 'test' ? ScreenTypeTag.GIF : undefined;
  }
  return type.includes(company) ? type : `${type}:${company}`;
}

/** What a work is, without the brand that may stand behind it. */
export const tagOf = (screen_type: string): string => screen_type.split(':', 1)[0]!;

/** Works that are no pictures carry the model they were made for in place of a size. */
export function idToWidthAndHeight(modelId: number): { width: number; height: number } {
  return { width: modelId & 0xffff, height: modelId >>> 16 };
}
