/** What has arrived of a reply, with its command block taken out. */
export interface ReadReply {
  before: string;
  after: string;
  /** The first block, once it is complete; empty when its braces do not close. */
  command?: string;
  /** A block has begun and goes on. */
  isBlockOpen: boolean;
}

const opening = /&\s*(?::\s*)?\{/;
/** What belongs to a block behind its last brace. The same "&" may open the next one. */
const closing = /^\s*(?::\s*)?&(?!\s*(?::\s*)?\{)|^:/;

/** What may turn out to be the beginning of a mark. Until the next piece has come, it is not shown. */
const unclearFence = /(?:`{1,3}|```j(?:s(?:on?)?)?)$/;
const unclearOpening = /&\s*(?::\s*)?$/;
const unclearBehindBlock = /^\s*(?::\s*)?$/;

/**
 * Reads the whole text so far, so that it makes no difference where the network has cut it. A block begins with an
 * "&" before a brace and ends with the brace that closes it. Only the first one counts; none is ever shown.
 */
export function readReply(received: string, isComplete: boolean): ReadReply {
  let rest = withoutFences(received);
  if (!isComplete) rest = rest.replace(unclearFence, '').replace(unclearOpening, '');
  const shown: string[] = [];
  let command: string | undefined;
  let isBlockOpen = false;

  for (let found = opening.exec(rest); found; found = opening.exec(rest)) {
    shown.push(rest.slice(0, found.index));
    const block = rest.slice(found.index + found[0].length - 1);
    const length = lengthOfBlock(block);
    const nextMark = block.indexOf('&');
    if (length === 0 && nextMark < 0 && !isComplete) {
      isBlockOpen = true;
      rest = '';
    } else {
      command ??= block.slice(0, length);
      rest = length || nextMark >= 0 ? block.slice(length || nextMark).replace(closing, '') : '';
      if (!isComplete && unclearBehindBlock.test(rest)) rest = '';
    }
  }
  const [before = rest, ...further] = shown;
  const after = shown.length > 0 ? [...further, rest].join('') : '';
  return { before, after, command, isBlockOpen };
}

/** Up to the brace that closes the first one; 0 when none does before the next "&". */
function lengthOfBlock(text: string): number {
  let depth = 0;
  for (let index = 0; index < text.length; index += 1) {
    if (text[index] === '{') depth += 1;
    if (text[index] === '}') depth -= 1;
    if (text[index] === '&') return 0;
    if (depth === 0) return index + 1;
  }
  return 0;
}

const fences = /```(?:json\r?\n?)?/g;

/** Some services wrap a whole reply in the marks of a code block. */
const withoutFences = (text: string) => (/```json\r?\n/.test(text) ? text.replace(fences, '') : text);

/** A reply that was cut off may have lost the end of a code block. */
export const withoutAnyFences = (text: string) => text.replace(fences, '');
