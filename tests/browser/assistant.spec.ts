/*
 * Drives the chat panel in a browser and checks both what the user reads and what reaches the
 * simulated keyboard and cloud. Where a test needs a particular reply, it queues the pieces in
 * cloud.chat.nextAnswers before it asks; afterwards it reads the last bubble, the recorded
 * questions, the open connections or the keyboard's state. Assistant holds nothing but locators,
 * which Playwright resolves anew at each use, so one instance goes on working after the panel is
 * closed or the page reloaded. ask() needs a panel that open() has opened, and reply() belongs
 * after ask().
 */
import type { Locator } from '@playwright/test';
import type { AnswerStep } from '../../src/cloud_server/chat/chat_service';
import { type AppPage, expect, test } from '../support/app_page';
import type { DriverService } from '../support/driver_service';

test.use({ locale: 'en-US' });

class Assistant {
  readonly button: Locator;
  readonly panel: Locator;
  readonly field: Locator;
  readonly bubbles: Locator;

  constructor({ page }: AppPage) {
    this.button = page.locator('#floatAi').getByRole('button');
    this.panel = page.getByRole('dialog', { name: 'AI Assistant' });
    this.field = this.panel.getByRole('textbox');
    this.bubbles = this.panel.locator('.ai-bubble');
  }

  /**
   * Waiting for the focus makes sure that the panel is drawn and takes typing before a test calls
   * ask().
   */
  async open() {
    await this.button.click();
    await expect(this.field).toBeFocused();
  }
  async ask(question: string) {
    await this.field.fill(question);
    await this.field.press('Enter');
  }
  /** The last bubble, once the reply has ended. */
  async reply() {
    // innerText() reads once and does not retry, so without this wait it could return half a
    // reply. It gives the text as laid out, which is why the tests can compare line breaks and
    // blank lines.
    await expect(this.field).toBeEnabled();
    return this.bubbles.last().innerText();
  }
}

/**
 * Drops the first four values of mainLight and keeps the rest, which the tests compare with red,
 * green and blue: [0, 255, 0] after "make it green".
 */
const colour = async (service: DriverService, keyboard: string) =>
  (await service.control.state(keyboard)).mainLight.slice(4);

/**
 * Writes one function call the way it stands inside a reply: command('setLightOption', 1) gives
 * &:{"funcs":[{"func":"setLightOption","param":1}]}:&. JSON keeps a number and a string apart, so
 * param arrives with its type.
 */
const command = (func: string, param: string | number) =>
  `&:${JSON.stringify({ funcs: [{ func, param }] })}:&`;

test('"make it green" turns the keyboard green while the user looks at it', async ({
  app,
  cloud,
  service,
  keyboard,
}) => {
  const assistant = new Assistant(app);
  await assistant.open();
  await assistant.ask('make it green');
  // The panel is closed without waiting for the reply, so the colour below has to change with no
  // panel on the page.
  await app.page.keyboard.press('Escape');
  await expect(assistant.panel).toHaveCount(0);
  await expect.poll(() => colour(service, keyboard)).toEqual([0, 255, 0]);

  await assistant.open();
  // The blank lines on both sides require the notice to be a paragraph of its own, with text of
  // the reply before and after it.
  expect(await assistant.reply()).toContain('\n\nLight color changed\n\n');
  expect(cloud.chat.questions.at(-1)).toMatchObject({
    company: 'tessavik',
    deviceName: '[Lumo 85|keyboard]',
    message: 'make it green',
    sessionId: '',
  });
  await assistant.ask('and now a wave');
  // The question is certain to be recorded once its reply has ended. Its sessionId must differ
  // from that of the first question, so the page has to carry one over between questions.
  await assistant.reply();
  expect(cloud.chat.questions.at(-1)!.sessionId).not.toBe('');
});

test('a reply runs its commands once and loses no letter, wherever the network cuts it', async ({
  app,
  cloud,
}) => {
  const assistant = new Assistant(app);
  await assistant.open();
  // The & in "Q&A" and in "Done & dusted" could be taken for the start of a command, and the tag
  // for markup. All three have to come out as plain text.
  const reply = `Q&A: <b>sure</b>. ${command('setLightOption', 1)}Done & dusted`;
  // The spread makes every character a piece of its own, so the stream is cut at each possible
  // place, also inside the marks and the JSON of the command. The exact comparison below would
  // fail on a lost letter as well as on a second "Play mode changed".
  cloud.chat.nextAnswers.push([...reply]);
  await assistant.ask('Please');
  expect(await assistant.reply()).toBe('Q&A: <b>sure</b>.\n\nPlay mode changed\n\nDone & dusted');
});

test('a reply in a thousand pieces is drawn in a few steps, and one with endless commands is cut off', async ({
  app,
  cloud,
}) => {
  const assistant = new Assistant(app);
  await assistant.open();
  const pieces = Array.from({ length: 1000 }, (_, at) => `word ${at} `);
  const brighter = { func: 'setLightBrightness', param: 100 };
  const commands = `&:${JSON.stringify({ funcs: Array(1000).fill(brighter) })}:&`;
  // Two answers are queued: a thousand small pieces for the first question, and one single piece
  // that holds a thousand commands for the second.
  cloud.chat.nextAnswers.push(pieces, [commands]);
  // The handle keeps the counter alive in the page, where the observer goes on adding to it while
  // the reply comes in. An observer's callback runs once for a batch of changes, so the count is
  // of batches: fewer than 500 for 1000 pieces means that pieces are gathered before they are
  // drawn.
  const drawings = await assistant.panel.getByRole('log').evaluateHandle((log) => {
    const counted = { count: 0 };
    const observer = new MutationObserver(() => (counted.count += 1));
    observer.observe(log, { subtree: true, childList: true, characterData: true });
    return counted;
  });
  await assistant.ask('Count to a thousand');
  // The last piece is "word 999 " with a space at its end, which the bubble does not show, hence
  // the trim.
  expect(await assistant.reply()).toBe(pieces.join('').trim());
  expect(await drawings.evaluate(({ count }) => count)).toBeLessThan(500);
  await assistant.ask('Brighter');
  expect(await assistant.reply()).toMatch(/Brightness changed\nThere were too many changes/);
});

test('a reply without end stops after many pages, and so does its connection', async ({ app, cloud }) => {
  const assistant = new Assistant(app);
  await assistant.open();
  // 14 characters 200 times are 2800, so a thousand such pages would be 2.8 million. The limit of
  // 51,000 below is passed in the nineteenth page.
  const page = 'word and word '.repeat(200);
  cloud.chat.nextAnswers.push([...Array(1000).fill(page), { end: 'never' }]);
  await assistant.ask('Tell me everything');
  const reply = await assistant.reply();
  expect(reply).toMatch(/^The answer is too long: this is only its beginning\.\nword and word/);
  expect(reply.length).toBeLessThan(51_000);
  // The cloud does not end this answer by itself, so the set of open connections can become empty
  // only when the page lets go of its own.
  await expect.poll(() => cloud.chat.open.size).toBe(0);
});

test('whatever ends a reply, what has arrived stays, and the next question is answered', async ({
  app,
  cloud,
}) => {
  const assistant = new Assistant(app);
  const failure = 'Your message could not be sent. Please try again.';
  await assistant.open();
  // From here on the page's timers run on a clock the test can move, so that a silence of a minute
  // takes no real minute.
  await app.page.clock.install();

  // The second piece begins a command that is never completed. Its beginning must not show: what
  // stays is "Half a sentence".
  const begin: AnswerStep[] = ['Half a ', 'sentence &{"funcs":'];
  for (const end of ['refused', 'lost', 'never'] as const) {
    cloud.chat.nextAnswers.push([...begin, { end }]);
    await assistant.ask(end);
    // Waits for the partial text first. If the clock jumped before it had arrived, the check that
    // it stays would prove nothing.
    await expect(assistant.bubbles.last()).toContainText('Half a sentence');
    // An answer that stays silent gives the page no event to react to, so only the passing of time
    // can end it.
    if (end === 'never') await app.page.clock.fastForward(61_000);
    expect(await assistant.reply()).toBe(`${failure}\nHalf a sentence`);
  }
  // More than the browser has connections for.
  for (let count = 0; count < 7; count += 1) {
    cloud.chat.nextAnswers.push(['So far', { end: 'never' }]);
    await assistant.ask('Stop');
    await expect(assistant.bubbles.last()).toContainText('So far');
    await assistant.panel.getByRole('button', { name: 'Stop' }).click();
    // A stop by the user is no failure: the text stands without the line that the three endings
    // above put before it.
    expect(await assistant.reply()).toBe('So far');
  }
  // Browsers open about six HTTP/1.1 connections to one host. If stopped replies kept theirs, this
  // question would wait for a free one and get no answer.
  cloud.chat.nextAnswers.push(['Here I am']);
  await assistant.ask('Still there?');
  expect(await assistant.reply()).toBe('Here I am');
  await expect.poll(() => cloud.chat.open.size).toBe(0);
});

test('what the keyboard cannot do is told as a failure', async ({ app, cloud, service, keyboard }) => {
  const assistant = new Assistant(app);
  await assistant.open();
  const before = (await service.control.state(keyboard)).mainLight;
  // The first answer is a well-formed command that this keyboard cannot carry out. The second is
  // closed by its & but holds no valid JSON, and is cut in the middle: only "Sorry" may be left of
  // it, and an alert tells of the rest.
  cloud.chat.nextAnswers.push([command('setLightType', 'LightTrain')], ['&{oops', ' no end&Sorry']);
  await assistant.ask('A train');
  expect(await assistant.reply()).toBe('Light effect could not be changed');
  await assistant.ask('Try again');
  expect(await assistant.reply()).toBe('Sorry');
  await expect(app.page.getByRole('alert')).toContainText('cannot be read');
  expect((await service.control.state(keyboard)).mainLight).toEqual(before);
});

test('a talk outlives a pulled cable and a new start of the page, and a broken record of one does no harm', async ({
  app,
  cloud,
  service,
  keyboard,
}) => {
  const assistant = new Assistant(app);
  await assistant.open();
  cloud.chat.nextAnswers.push(['I shall ', { pause: 500 }, 'remember']);
  await assistant.ask('Remember me');
  await expect(assistant.bubbles.last()).toContainText('I shall');
  await service.control.unplug(keyboard);
  await expect(assistant.panel).toHaveCount(0);
  const again = await service.control.plug({});
  await app.untilReady();
  await assistant.open();
  // Waits for the end of the reply that went on without its panel. A reload before that would cut
  // it off.
  await assistant.reply();
  await app.page.reload();
  await app.untilReady();
  await assistant.open();
  await expect(assistant.bubbles).toHaveText(['Remember me', 'I shall remember']);

  // Replaces the stored talk by one that is valid JSON but has an object where the text of a
  // message belongs. Parsing alone does not notice this; the panel must then start with no
  // bubbles.
  await app.page.evaluate(() => {
    const key = Object.keys(sessionStorage).find((name) => name.includes('Lumo'))!;
    sessionStorage.setItem(
      key,
      JSON.stringify({ messages: [{ content: {}, isUser: false }], sessionId: '' }),
    );
  });
  await app.page.reload();
  await app.untilReady();
  await assistant.open();
  await expect(assistant.bubbles).toHaveCount(0);
  await service.control.unplug(again);
});

test('the button can be dragged, and a slide to the tools ends the reply', async ({ app, cloud }) => {
  const assistant = new Assistant(app);
  const place = () => app.page.locator('#floatAi').boundingBox();
  await assistant.button.hover();
  await app.page.mouse.down();
  // Five steps send moves in between, as a real drag does. hover() took hold of the middle of the
  // button, and the pointer keeps that hold: let go at 500, 300, it leaves the corner of the box
  // 58 to the left and 100 above, at 442, 200.
  await app.page.mouse.move(500, 300, { steps: 5 });
  await app.page.mouse.up();
  expect(await place()).toMatchObject({ x: 442, y: 200 });
  // Letting the mouse go after a drag must not count as a click, which would open the panel.
  await expect(assistant.panel).toHaveCount(0);

  await assistant.open();
  cloud.chat.nextAnswers.push(['One moment', { end: 'never' }]);
  await assistant.ask('Are you there?');
  await expect(assistant.bubbles.last()).toContainText('One moment');
  await assistant.panel.getByRole('tab', { name: 'AI Tools' }).click();
  await assistant.panel.getByRole('tab', { name: 'AI Writing' }).click();
  await expect(assistant.panel.getByText('Slick Write')).toBeInViewport();
  // Tries the click and the reading together until both succeed, so a tab that has not come back
  // yet is simply chosen again. The queued answer has no end, so the field can be enabled only
  // because the slide ended the reply.
  await expect(async () => {
    await assistant.panel.getByRole('tab', { name: 'AI Assistant' }).click();
    expect(await assistant.reply()).toBe('One moment');
  }).toPass();
});

test('while the keyboard is being read the assistant listens, and its commands wait', async ({
  app,
  cloud,
  service,
  keyboard,
}) => {
  const assistant = new Assistant(app);
  await assistant.open();
  // Sets the state by hand, so the reading lasts exactly until the test takes it back below. In
  // between, the command has to show as waiting and must not be lost.
  await app.store((store) => (store.getCurrentDevice().读取设备状态事件 = 'ing_调用中'));
  await expect(app.page.getByRole('progressbar')).toHaveCount(1);
  cloud.chat.nextAnswers.push(['Gladly. ', command('setLightColor', '#0000ff')]);
  await assistant.ask('Blue, please');
  await expect(assistant.bubbles.last()).toContainText('Working on it');
  await app.store((store) => (store.getCurrentDevice().读取设备状态事件 = 'none_调用结束'));
  expect(await assistant.reply()).toBe('Gladly.\n\nLight color changed');
  await expect.poll(() => colour(service, keyboard)).toEqual([0, 0, 255]);
});
