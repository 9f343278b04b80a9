/** The first object of a text as proper JSON, or nothing. Services are careless with quotes. */
export function extractCommandJson(text: string): string {
  const span = firstObject(text);
  if (!span) return '';
  // Keys are quoted after the quotes are unified: in `{'func':5}` the key is then followed by a
  // quote, not a colon, and is not quoted twice.
  const quotedKeys = span
    .replace(/\s+/g, '')
    .replaceAll("'", '"')
    .replace(/\b\w+(?=:)/g, '"$&"');
  // Tried second, because it turns numbers into text as well: `{func:a,param:5}` ends with "5",
  // while `{"param":5}` parses at once and keeps its 5.
  const quotedValues = () => quotedKeys.replace(/:([^"\s{}[\],:]+)(?=[,}\s\]])/g, ':"$1"');
  return normalised(quotedKeys) || normalised(quotedValues());
}

function firstObject(text: string): string {
  const start = text.indexOf('{');
  let depth = 0;
  // Without any brace `start` is -1 and the loop does not run.
  for (let index = start; index >= 0 && index < text.length; index += 1) {
    if (text[index] === '{') depth += 1;
    if (text[index] === '}') depth -= 1;
    if (depth === 0) return text.slice(start, index + 1);
  }
  return '';
}

function normalised(text: string): string {
  try {
    return JSON.stringify(JSON.parse(text));
  } catch {
    return '';
  }
}
