/*
 * Simulates a headset that holds a volume and its last reply. A report is checked as a frame, its
 * command is carried out, and the reply waits for a read. A refused report throws before the reply
 * changes, so a read then finds the earlier one.
 */
import { REPORT_SIZE } from '../../checksum';
import { demand, type Firmware } from '../firmware';

const USUAL_VOLUME = 50;

export interface HeadsetState {
  volume: number;
}

/** A headset: frames between A5 5A and 16 that carry a command, the count of its data, and the data. */
export function createHeadset(): Firmware {
  let volume = USUAL_VOLUME;
  let reply = new Uint8Array(REPORT_SIZE);

  function answerTo(command: number, data: Uint8Array): number[] {
    if (command === 17) return [1, 0];
    demand(command === 18, `the headset knows no command ${command}`);
    const [parameter, low, high] = data;
    demand(parameter === 2, `the headset has no parameter ${parameter}`);
    demand(data.length === 1 || data.length === 3, 'a value has two bytes');
    // Low byte first on the way in, high byte first on the way out: data 2, 44, 1 sets 44 + 256 =
    // 300, and the reply carries 2, 1, 44. A lone parameter byte changes nothing.
    if (data.length === 3) volume = low! + 256 * high!;
    return [2, Math.floor(volume / 256), volume % 256];
  }

  return {
    receive(report) {
      const [first, second, command, length] = report;
      demand(first === 0xa5 && second === 0x5a, 'the frame does not begin with A5 5A');
      demand(report[4 + length!] === 0x16, 'the frame does not end with 16');
      const data = answerTo(command!, report.subarray(4, 4 + length!));
      reply = new Uint8Array(REPORT_SIZE);
      reply.set([0xa5, 0x5a, command!, data.length, ...data, 0x16]);
    },
    answer: () => reply.slice(),
    wear() {
      volume = 75;
    },
    state: (): HeadsetState => ({ volume }),
    memory: {
      format: 1,
      save: () => ({ volume }),
      load(saved) {
        ({ volume } = saved as HeadsetState);
      },
    },
  };
}
