/*
 * Builds the firmware of a receiver with a display by joining the screen's commands with a few of
 * its own in one command table. The chip, told from the model id, decides the pixel order, the
 * form of the version reply and whether command 251 exists. Only the playback setting is held
 * here; pictures, animations and clock stay in the screen.
 */
import type { Firmware, Housing } from '../firmware';
import { type Command, CommandTable, demand, joinCommands, setWord } from '../protocol';
import { panelOf, Screen } from '../screen/screen';
import { hasCh585 } from './chips';

const USUAL_VERSION = 0x24;
const SCREEN_VERSION = 0x103;
const FLASH_VERSION = 0x201;

export interface ScreenReceiverState extends ReturnType<Screen['state']> {
  /** Whether pictures follow each other by themselves, and after how many seconds. */
  playback: { loop: number; seconds: number };
}

/** A receiver with a display and a model id of its own. */
export function createScreenReceiver(housing: Housing): Firmware {
  const { modelId, radioVersion } = housing;
  const version = housing.usbVersion || USUAL_VERSION;
  const isCh585 = hasCh585(modelId);
  const screen = new Screen(panelOf(modelId, isCh585 ? 'across' : 'down'));
  let playback = { loop: 0, seconds: 1 };

  const own: Record<number, Command> = {
    47: ([, loop, seconds]) => {
      demand(loop! < 2, `the play mode cannot be ${loop}`);
      // With loop 0 the seconds sent are ignored: after 1, 5 a report of 0, 9 leaves 5 seconds.
      playback = { loop: loop!, seconds: loop ? seconds! : playback.seconds };
      return undefined;
    },
    173: () => {
      const answer = Uint8Array.of(173, 0, 0, 0, 0);
      setWord(answer, 1, SCREEN_VERSION);
      setWord(answer, 3, FLASH_VERSION);
      return answer;
    },
    // A CH585 sends no command id in front: 0x24 goes out as 36, 0. The other chip sends 240, 24,
    // 0.
    240: () => {
      if (isCh585) return [version % 256, Math.floor(version / 256)];
      // The two digits of a small version stand as a decimal number.
      return version < 0x100 ? [240, Number(version.toString(16)), 0] : [240, 0, Math.floor(version / 256)];
    },
    241: () => [241, modelId % 256, Math.floor(modelId / 256)],
    // Asked before each picture, of both chips.
    247: () => [247, 0, 0, 0, 0, 0, 0, 0, 0],
  };
  const wireless: Record<number, Command> = {
    // Hex letters make no decimal number: 0x12 is answered as 12, but 0x1a as 0.
    251: () => [251, 0, 0, Number(radioVersion.toString(16)) || 0],
  };
  const commands = new CommandTable(joinCommands(screen.commands, own, isCh585 ? {} : wireless));

  return {
    receive: (report) => commands.receive(report),
    answer: () => commands.answer(),
    state: (): ScreenReceiverState => ({ ...screen.state(), playback }),
    memory: {
      format: 1,
      save: () => ({ pictures: screen.pictures, animations: screen.animations, playback }),
      load(saved) {
        const { playback: held, ...shown } = saved as Pick<Screen, 'pictures' | 'animations'> & {
          playback: typeof playback;
        };
        // The clock is not saved, so loading leaves it as it is.
        Object.assign(screen, shown);
        playback = held;
      },
    },
  };
}
