/*
 * Sorts the catalogue names into groups of class loaders and makes a finder from each group. A
 * finder looks up the record's name, awaits the loader and constructs the class with the record.
 * One predicate and its negation divide the boards, so a board belongs to exactly one of the two
 * board groups.
 */
import { deviceCatalogue } from '../../catalogue';
import { loadBoardClass } from './board_class';
import { createFinder, type ModelLoaders } from './create_finder';
import { protocolClassLoaders } from './protocol_classes';

/** The finder of a board follows its protocol class, with one exception. */
const isYc3121Board = (board: string) => board.startsWith('KbYc500_') || board === 'KbV300_68_02';

export const vq5088ModelLoaders = boardLoaders((board) => !isYc3121Board(board));
/**
 * Hands over the predicate itself, so that constant must be set further up, while the hoisted
 * function boardLoaders may stand below.
 */
export const yc3121ModelLoaders = boardLoaders(isYc3121Board);
export const vq5081ModelLoaders: ModelLoaders = new Map([
  ['commonKbYc500', protocolClassLoaders.CommonKbYc500],
]);

export const audioModelLoaders: ModelLoaders = new Map([['commonAudio', protocolClassLoaders.commonAudio]]);
export const dongleModelLoaders = receiverLoaders();

export const findVq5088Device = createFinder(vq5088ModelLoaders);
export const findKbVq5081Device = createFinder(vq5081ModelLoaders);
export const findYC3121Device = createFinder(yc3121ModelLoaders);
export const findAudioevice = createFinder(audioModelLoaders);
export const findDongleDevice = createFinder(dongleModelLoaders);

function boardLoaders(belongs: (board: string) => boolean): ModelLoaders {
  return {
    get(name) {
      // Rows without a board are passed over, even when their name fits.
      const board = deviceCatalogue.find((row) => row.board && row.name === name)?.board;
      return board && belongs(board) ? () => loadBoardClass(board) : undefined;
    },
  };
}

/** The receivers of the CH585 chip carry the name of the mice that they come with. */
function receiverLoaders(): ModelLoaders {
  const isCh585 = (name: string) => name === 'commonDgCh585' || name.includes('vq660');
  return {
    get(name) {
      const isReceiver = deviceCatalogue.some(
        (row) => row.type === 'dongle' && !row.isBoot && row.name === name,
      );
      // A receiver row named like mouse_vq6608_lumom15 contains "vq660" and so gets CommonDgCh585.
      return isReceiver ? protocolClassLoaders[isCh585(name) ? 'CommonDgCh585' : 'CommonDongle'] : undefined;
    },
  };
}
