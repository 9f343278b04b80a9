import { commonSideLightEffects, type SideLightCodes } from '../shared_operations/lights';
import type { BoardTrait } from './board';

/** The members by which a board with the trait differs from its protocol class. */
export const membersOfTrait: Readonly<
  Record<BoardTrait, Partial<SideLightCodes> & { powerSaveBytes?: number[] }>
> = {
  sideLightPresets: {
    SIDELIGHTLIST: commonSideLightEffects,
    sideLightPresets: {
      6: 0xff0000,
      7: 0xff8000,
      8: 0xffff00,
      9: 0x00ff00,
      10: 0x00ffff,
      11: 0x0000ff,
      12: 0xff00ff,
      13: 0xffffff,
    },
  },
  ownSideLight: { isSideLightMulticolour: true },
  ownPowerSaveWrite: { powerSaveBytes: [1, 2] },
};
