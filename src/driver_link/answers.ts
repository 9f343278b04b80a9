/** Byte values; what does not fit into a byte is cut to it. */
export type Bytes = ArrayLike<number>;

/** The question for the model id, which the driver service asks as well. */
export const idQuery = 0x8f;
const reportLength = 64;

export interface ExpectedAnswer {
  /** Tells the answer by itself, as where the device repeats its command at the beginning. */
  hasMark?: (reply: Uint8Array) => boolean;
  /** Empty pages often follow each other. This asks for such a page again, for lists where zeros do harm. */
  doubtsZeros?: boolean;
  /** Not every device answers it. One that does not tells what it told before, however often it is asked. */
  isOptional?: boolean;
  /** False for what no such device can hold, as when another program was asking it. Told again, it is believed. */
  isPossible?: (reply: Uint8Array) => boolean;
  /** The packet does something: it is never sent again, but its answer may be late. */
  isCommand?: boolean;
}

/**
 * repeat: simply what came before, as a device gives it that has missed the question, unless it is true.
 * echo: an earlier packet, which is hardly ever true.
 */
export type Verdict = 'answer' | 'repeat' | 'echo' | 'none';

/** Tells the answer to a question from what a device gives when it has missed it: its answer or packet before. */
export class AnswerJudge {
  private packetBefore = new Uint8Array(reportLength);
  /** The last one that asked or told something else than the present one. */
  private otherPacket = new Uint8Array(reportLength);
  private packet = new Uint8Array(reportLength);
  private reply: Uint8Array = new Uint8Array(reportLength);
  /** To that other packet. */
  private otherReply = this.reply;

  constructor(private readonly device: { readonly id?: number }) {}

  noteSent(packet: Bytes): void {
    this.packetBefore = this.packet;
    this.packet = new Uint8Array(reportLength);
    this.packet.set(Uint8Array.from(packet).subarray(0, reportLength));
    if (isSame(this.packet, this.packetBefore)) return;
    this.otherPacket = this.packetBefore;
    this.otherReply = this.reply;
  }

  /** To be asked for each reply to the last packet. */
  judge(reply: Uint8Array | undefined, expected: ExpectedAnswer = {}): Verdict {
    if (reply?.length !== reportLength) return 'none';
    const { hasMark, doubtsZeros, isOptional, isPossible } = expected;
    const { packet, packetBefore, otherPacket, reply: replyBefore } = this;
    this.reply = reply;
    if (hasMark && !hasMark(reply)) return 'none';
    if (packet[0] !== idQuery && this.tellsModel(reply)) return 'none';
    const isEmpty = reply.every((byte) => byte === 0);
    if (isOptional && !isEmpty && isSame(reply, this.otherReply)) return 'none';
    const isToldAgain = () => isSame(packet, packetBefore) && isSame(reply, replyBefore);
    if (isPossible && !isPossible(reply) && !isToldAgain()) return 'none';
    if (!isEmpty && isEchoOf(otherPacket, reply)) return isOptional ? 'none' : 'echo';
    if (isSame(packet, packetBefore) || (isEmpty && !doubtsZeros)) return 'answer';
    return isSame(reply, replyBefore) ? 'repeat' : 'answer';
  }

  private tellsModel(reply: Uint8Array): boolean {
    const id = new DataView(reply.buffer, reply.byteOffset).getUint32(1, true);
    return reply[0] === idQuery && id === this.device.id;
  }
}

const isSame = (one: Uint8Array, other: Uint8Array) => one.every((byte, place) => byte === other[place]);

/** The checksum was written into the packet on its way. Answers have none: there, values stand in its place. */
const isEchoOf = (packet: Uint8Array, reply: Uint8Array) =>
  reply.every((byte, place) => byte === packet[place] || place === 7 || place === 8);
