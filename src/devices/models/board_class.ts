import type { DeviceRecord } from '../../driver_link';
import type { KeyboardDevice } from '../device_object';
import { expandBoard, loadBoardData } from './board';
import { type DeviceClass, protocolClassLoaders } from './protocol_classes';
import { membersOfTrait } from './traits';

const loaded = new Map<string, Promise<DeviceClass<KeyboardDevice>>>();

/**
 * The class of a board: its protocol class with the board's own key maps, light codes and traits. Its data file is
 * loaded once, with the first keyboard that needs it.
 */
export function loadBoardClass(board: string): Promise<DeviceClass<KeyboardDevice>> {
  const known = loaded.get(board);
  if (known) return known;
  const boardClass = createBoardClass(board);
  loaded.set(board, boardClass);
  // The next keyboard of the model tries again.
  boardClass.catch(() => loaded.delete(board));
  return boardClass;
}

async function createBoardClass(board: string): Promise<DeviceClass<KeyboardDevice>> {
  const data = await loadBoardData(board);
  const Protocol = await protocolClassLoaders[data.base]();
  const members = Object.assign(
    expandBoard(data),
    ...(data.traits ?? []).map((trait) => membersOfTrait[trait]),
  );
  return class extends Protocol {
    constructor(record: DeviceRecord) {
      super(record);
      Object.assign(this, members);
    }
  };
}
