import { cloudCompany } from '../../../catalogue';
import { type ApiResult, BitImageApi, composeScreenType, ScreenTypeTag } from '../../../cloud';
import { deflateRaw, inflateRaw } from '../../../common';
import type { UiMacro } from '../../../devices';
import { modelInUse } from '../../model_in_use';

/** Far above any macro that a device could play. */
const mostInflatedBytes = 4 * 1024 * 1024;

/** The form in which macros are stored and shared. Nothing here ever rejects. */
export const MacroShareCodec = {
  /** Nothing without a device. */
  async shareMacro(macro: UiMacro, company: string, description: string): Promise<ApiResult | undefined> {
    const modelId = modelInUse();
    if (!modelId) return undefined;
    const { width, height } = BitImageApi.idToWidthAndHeight(modelId);
    return BitImageApi.shareBitImage(
      cloudCompany,
      macro.name,
      description,
      width,
      height,
      composeScreenType(ScreenTypeTag.macro, company) ?? ScreenTypeTag.macro,
      await MacroShareCodec.encodeBuffer(macro),
    );
  },

  /** The shared file with that name. */
  async decodeDataByMd5(md5: string): Promise<unknown> {
    const file = await BitImageApi.downloadImageBymd5(md5);
    return file && MacroShareCodec.decodeBuffer(file.data);
  },

  /** Also reads plain JSON. */
  async decodeBuffer(bytes: Uint8Array): Promise<unknown> {
    const inflated = await inflateRaw(bytes, mostInflatedBytes).catch(() => bytes);
    try {
      return JSON.parse(new TextDecoder().decode(inflated)) ?? undefined;
    } catch {
      return undefined;
    }
  },

  async encodeBuffer(value: unknown): Promise<Uint8Array> {
    try {
      const bytes = new TextEncoder().encode(JSON.stringify(value));
      return await deflateRaw(bytes).catch(() => bytes);
    } catch {
      return new Uint8Array();
    }
  },
};
