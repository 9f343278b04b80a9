/**
 * Turns a chat message into an answer that can carry commands for the keyboard light. Tables of
 * patterns give at most one effect and one colour, and a percentage adds a speed or a brightness.
 * The commands go as JSON between `&:` and `:&`, inside a sentence in the language of the message.
 */
interface Wish {
  asked: RegExp;
  func: string;
  param: string | number;
}

/**
 * The order of the list decides, not that of the message: "blue and red" gives '#ff0000'. The
 * patterns need to stay without the `g` flag, or `test` would remember its place from one message
 * to the next.
 */
const colours: Wish[] = [
  [/\bred\b|\brot|红/i, '#ff0000'],
  [/\borange|橙/i, '#ff8000'],
  [/\byellow|\bgelb|黄/i, '#ffff00'],
  [/\bgreen|\bgrün|绿/i, '#00ff00'],
  [/\bblue|\bblau|蓝/i, '#0000ff'],
  [/\bpurple|\bviolet|\blila|紫/i, '#8000ff'],
  [/\bpink|\brosa|粉/i, '#ff40a0'],
  [/\bwhite|\bweiß|白/i, '#ffffff'],
].map(([asked, param]) => ({ asked, func: 'setLightColor', param }) as Wish);

const effects: Wish[] = [
  [/\bwave|\bwelle|波/i, 'LightWave'],
  [/\bbreath|\batm|呼吸/i, 'LightBreath'],
  [/\bfirework|\bfeuerwerk|烟花/i, 'LightFireWorks'],
  [/\boff\b|\baus\b|关/i, 'LightOff'],
].map(([asked, param]) => ({ asked, func: 'setLightType', param }) as Wish);

const sentences = {
  en: ['Sure, I am changing the light of your keyboard. ', ' Would you like to change anything else?'],
  de: ['Gerne, ich ändere das Licht deiner Tastatur. ', ' Möchtest du noch etwas ändern?'],
  cn: ['好的，马上为您调整键盘灯光。', '还需要调整什么吗？'],
};

const introductions = {
  en: 'I am a small test service. Ask me for a colour, an effect or a brightness: "make it green", "a red wave", "brightness 50%".',
  de: 'Ich bin ein kleiner Testdienst. Frag mich nach einer Farbe, einem Effekt oder einer Helligkeit: "mach es grün", "eine rote Welle", "Helligkeit 50 %".',
  cn: '我是一个测试用的小助手。可以让我调整颜色、灯效或亮度，例如：“换成绿色”、“红色波浪”、“亮度 50%”。',
};

/** Understands a few plain wishes in three languages, and tells of itself when it does not. */
export function answerWish(message: string): string {
  // A single Han character is enough for 'cn', even among German words.
  const language = /\p{Script=Han}/u.test(message) ? 'cn' : isGerman(message) ? 'de' : 'en';
  // The effect first: the colour is to be that of the new one.
  const wishes = [effects, colours].flatMap((kind) =>
    kind.filter(({ asked }) => asked.test(message)).slice(0, 1),
  );
  // Stays a text until it is known to be there: "0%" gives '0', which still counts as a wish,
  // while the number 0 would not.
  const percent = /(\d+) ?%/.exec(message)?.[1];
  const funcs: Omit<Wish, 'asked'>[] = wishes.map(({ func, param }) => ({ func, param }));
  if (percent) {
    // "speed 30%" sets the speed to 30; without such a word the number is a brightness.
    const isSpeed = /speed|fast|slow|geschwind|schnell|速/i.test(message);
    funcs.push({ func: isSpeed ? 'setLightSpeed' : 'setLightBrightness', param: Number(percent) });
  }
  if (funcs.length === 0) return introductions[language];
  const [before, after] = sentences[language];
  return `${before}&:${JSON.stringify({ funcs })}:&${after}`;
}

const isGerman = (message: string) =>
  /[äöüß]|\b(ich|mach|bitte|das|eine?|und|welle|rot|blau|gelb)\b/i.test(message);
