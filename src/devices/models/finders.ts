import { deviceCatalogue } from '../../catalogue';
import { reportFault } from '../../common';
import type { DeviceFinder } from '../device_object';
import { loadBoardClass } from './board_class';
import { type MouseProtocolName, mouseModels } from './mice';
import { type DeviceClass, protocolClassLoaders } from './protocol_classes';

/** The loader of a model's class, by its catalogue name. */
type ModelLoaders = { get(name: string): (() => Promise<DeviceClass>) | undefined };

/** The finder of a board follows its protocol class, with one exception. */
const isYc3121Board = (board: string) => board.startsWith('KbYc500_') || board === 'KbV300_68_02';

export const vq5088ModelLoaders = boardLoaders((board) => !isYc3121Board(board));
export const yc3121ModelLoaders = boardLoaders(isYc3121Board);
export const vq5081ModelLoaders: ModelLoaders = new Map([
  ['commonKbYc500', protocolClassLoaders.CommonKbYc500],
]);

export const msCh585ModelLoaders = mouseLoaders((protocol) => protocol === 'CommonMSCH585');
export const msPan1080ModelLoaders = mouseLoaders((protocol) => protocol !== 'CommonMSCH585');
export const audioModelLoaders: ModelLoaders = new Map([['commonAudio', protocolClassLoaders.commonAudio]]);
export const dongleModelLoaders = receiverLoaders();

export const findVq5088Device = createFinder(vq5088ModelLoaders);
export const findKbVq5081Device = createFinder(vq5081ModelLoaders);
export const findYC3121Device = createFinder(yc3121ModelLoaders);
export const findMsCh585Device = createFinder(msCh585ModelLoaders);
export const findMsPan1080dev = createFinder(msPan1080ModelLoaders);
export const findAudioevice = createFinder(audioModelLoaders);
export const findDongleDevice = createFinder(dongleModelLoaders);

function boardLoaders(belongs: (board: string) => boolean): ModelLoaders {
  return {
    get(name) {
      const board = deviceCatalogue.find((row) => row.board && row.name === name)?.board;
      return board && belongs(board) ? () => loadBoardClass(board) : undefined;
    },
  };
}

function mouseLoaders(belongs: (protocol: MouseProtocolName) => boolean): ModelLoaders {
  return new Map(
    Object.entries(mouseModels).flatMap(([name, [protocol]]) =>
      belongs(protocol) ? [[name, protocolClassLoaders[protocol]]] : [],
    ),
  );
}

/** The receivers of the CH585 chip carry the name of the mice that they come with. */
function receiverLoaders(): ModelLoaders {
  const isCh585 = (name: string) => name === 'commonDgCh585' || name.includes('vq660');
  return {
    get(name) {
      const isReceiver = deviceCatalogue.some(
        (row) => row.type === 'dongle' && !row.isBoot && row.name === name,
      );
      return isReceiver ? protocolClassLoaders[isCh585(name) ? 'CommonDgCh585' : 'CommonDongle'] : undefined;
    },
  };
}

/** Gives a new device object with every call; nothing for an unknown name and when the class cannot be had. */
function createFinder(loaders: ModelLoaders): DeviceFinder {
  return async (record) => {
    try {
      const Model = await loaders.get(record.name)?.();
      return Model && new Model(record);
    } catch (fault) {
      reportFault(fault);
      return undefined;
    }
  };
}
