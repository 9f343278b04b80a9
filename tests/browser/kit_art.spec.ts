/*
 * Runs the art helpers and widgets of window.kit inside a real page, often with art, loading or
 * drawing that fails on purpose. Nodes and functions cannot be returned from page.evaluate, so the
 * tests reduce them there to ids, counts, display values or strings and compare those outside.
 * Where a second step has to reach something made in the first, such as a pending promise, it is
 * left on window between the two calls.
 */
import { expect, test } from '../support/kit_stage';

test('copies of a sprite never share a definition', async ({ kit }) => {
  const copies = await kit.page.evaluate(() => {
    // The pair 7 and 70 is chosen because #__id__7 is also the beginning of #__id__70. Renaming by
    // a plain text search for the shorter id would damage the longer one.
    const shape = (number: number) => `<rect fill="url(#__id__${number})" />`;
    const definitions = [7, 70].map((number) => `<linearGradient id="__id__${number}"></linearGradient>`);
    const twice = `<g stroke="url(#__id__7)"></g>`;
    // The references stand in the order 70, 7, 7, 3, and 3 has no definition here. That order is
    // what the indexes of used rely on below.
    const str = `<svg><svg id="default">${definitions.join('')}${shape(70)}${shape(7)}${twice}${shape(3)}</svg></svg>`;
    const template = window.kit.getArtTemplate({ type: 'svg', str, id: { default: {} } }, 'sprite');
    return [template.cloneNode(), template.cloneNode()].map((copy) => {
      const ids = [...copy!.querySelectorAll('linearGradient')].map(({ id }) => id);
      // querySelectorAll answers in document order, so used keeps the order of the string. A rect
      // carries its reference in fill, the g carries it in stroke.
      const used = [...copy!.querySelectorAll('rect, g')].map(
        (element) => (element.getAttribute('fill') ?? element.getAttribute('stroke'))!.match(/#(.*)\)/)![1]!,
      );
      return { ids, used };
    });
  });
  for (const { ids, used } of copies) {
    const [seven, seventy] = ids;
    expect(used.slice(0, 3)).toEqual([seventy, seven, seven]);
    expect(used[3], 'a definition that the sprite lacks').toMatch(/^__def__\d+$/);
  }
  const all = copies.flatMap(({ ids }) => ids);
  // Two copies with two definitions each give four ids; a set of four shows that none of them
  // repeats, within a copy or between the copies.
  expect(new Set(all).size).toBe(4);
});

test('a cell shows the one state that is asked for, and writes nothing when asked again', async ({ kit }) => {
  const seen = await kit.page.evaluate(async () => {
    const { ArtCell, getArtTemplate } = window.kit;
    const str = `<div><div id="a" style="display:inline-flex"><div id="#text"></div></div><div id="b"></div><p id="c"></p></div>`;
    const descriptor = { type: 'html' as const, str, id: { a: { text: 'div' }, b: { text: 'div' }, c: {} } };
    const box = document.createElement('div');
    const cell = new ArtCell(getArtTemplate(descriptor, 'x').cloneNode, descriptor, box);
    // Reads the inline style and not the computed one, in the order a, b, c, so the result shows
    // what the cell itself has written.
    const displays = () =>
      [...box.firstElementChild!.children].map((state) => (state as HTMLElement).style.display);
    // The descriptor names a text for both a and b, but only a contains an element with the id
    // #text, so only a gets an entry.
    const results: unknown[] = [displays(), Object.keys(cell.status.a.id), Object.keys(cell.status.b.id)];
    cell.show((state) => state.a);
    results.push(displays());
    const writes = new MutationObserver(() => {});
    // Observing starts after the first show, whose writes would be counted otherwise. takeRecords
    // hands over the queued changes at once, so the count does not wait for the callback.
    writes.observe(box, { subtree: true, attributes: true, childList: true });
    cell.show((state) => state.a);
    results.push(writes.takeRecords().length);
    // The display of c stays untouched in each reading, even while a is shown; asking for c only
    // hides a.
    results.push(cell.show((state) => state.c)?.root === undefined, displays());
    // The cast gets a state name that does not exist past the type check, to see that the answer
    // is undefined and not an exception.
    results.push(cell.show(() => 'nowhere' as 'a') === undefined);
    return results;
  });
  expect(seen).toEqual([
    ['inline-flex', '', ''],
    ['text'],
    [],
    ['flex', 'none', ''],
    0,
    true,
    ['none', 'none', ''],
    true,
  ]);
});

test('one container holds one cell, but any number of special-key sheets', async ({ kit }) => {
  const counts = await kit.page.evaluate(() => {
    const { getArtCell, releaseArtCell, svgArt } = window.kit;
    const art = svgArt(8, 8, { default: '' });
    return ['text_正文内容', '特殊按键_default', 'Keyboard_68'].map((name) => {
      const box = document.createElement('div');
      // Three calls on the same container: the first name leaves one child in it, the other two
      // leave three.
      const cells = [1, 2, 3].map(() => getArtCell(box, art, name));
      const shown = box.childElementCount;
      releaseArtCell(box);
      // After the release a call has to build anew: the result is none of the three earlier cells,
      // and its root is attached to the container again.
      const next = getArtCell(box, art, name);
      return [shown, cells.includes(next), box.contains(next.root!)];
    });
  });
  expect(counts).toEqual([
    [1, false, true],
    [3, false, true],
    [3, false, true],
  ]);
});

test('a widget that a loading boundary hid is whole again when it comes back', async ({ kit }) => {
  await kit.page.evaluate(() => {
    const { React, kit, mount } = window;
    // The promise stays pending until arrive is called from a later evaluate, so the fallback
    // stays up for as long as the test needs it.
    const Late = React.lazy(
      () => new Promise<{ default: () => null }>((resolve) => Object.assign(window, { arrive: resolve })),
    );
    const content = (isWaiting: boolean) =>
      React.createElement(
        React.Suspense,
        { fallback: 'loading' },
        React.createElement(kit.TextLabel, { type: '正文内容', text: 'still here' }),
        isWaiting ? React.createElement(Late) : null,
      );
    const stage = mount(content(false));
    // The label is rendered first without Late. React keeps content that was already mounted and
    // hides it when a sibling suspends, and this is the case under test.
    stage.render(content(true));
  });
  // The hidden label is still in the document, so textContent would include it. innerText leaves
  // out what is not displayed.
  await expect(kit.box).toHaveText('loading', { useInnerText: true });
  await kit.page.evaluate(() =>
    (window as unknown as { arrive: (module: object) => void }).arrive({ default: () => null }),
  );
  await expect(kit.box).toHaveText('still here', { useInnerText: true });
});

test('a widget whose art cannot be built leaves the page alone', async ({ kit }) => {
  const result = await kit.page.evaluate(() => {
    const { React, kit, mount } = window;
    const steps: string[] = [];
    const Broken = () => {
      const ref = kit.useDivRef();
      kit.useArtCell({
        ref,
        onInit: (): object => {
          // The step is noted before the throw. As build is the only entry at the end, the second
          // render does not try again, and neither refresh nor clean up runs for art that never
          // came to be.
          steps.push('build');
          throw new Error('no such art');
        },
        onRefresh: () => steps.push('refresh'),
        onCleanup: () => steps.push('clean up'),
      });
      return React.createElement(kit.FlexBox, { divRef: ref });
    };
    const stage = mount(React.createElement('div', null, 'page', React.createElement(Broken)));
    // The changed words prove that React finished a second render with the broken widget still in
    // the tree.
    stage.render(React.createElement('div', null, 'page lives', React.createElement(Broken)));
    const text = stage.box.textContent;
    stage.unmount();
    return [text, steps];
  });
  expect(result).toEqual(['page lives', ['build']]);
});

test('a drawing that fails with every frame is reported once, and another one too', async ({ kit }) => {
  const faults: string[] = [];
  // A logged error brings its stack along on further lines; only the first line, with the message,
  // is kept for the comparison.
  kit.page.on('console', (line) => line.type() === 'error' && faults.push(line.text().split('\n')[0]!));
  await kit.page.evaluate(async () => {
    const { React, kit, mount } = window;
    const Broken = ({ part }: { part: string }) => {
      const ref = kit.useDivRef();
      kit.useFrameRefresh(true);
      kit.useArtCell({
        ref,
        onInit: () => ({}),
        onRefresh: () => {
          throw new Error(`no ${part}`);
        },
      });
      return React.createElement(kit.FlexBox, { divRef: ref });
    };
    // Two widgets fail with the same message and a third with another. One report for each widget
    // would give three lines, and stopping after the first report would give one; two are
    // expected.
    const widgets = ['track', 'track', 'thumb'].map((part, key) =>
      React.createElement(Broken, { key, part }),
    );
    mount(React.createElement('div', null, widgets));
  });
  await expect.poll(() => faults.length).toBeGreaterThan(1);
  // Further frames are drawn during this pause. Without it the comparison could come before a
  // repeated report had a chance to appear.
  await kit.page.waitForTimeout(300);
  expect(faults).toEqual(['Error: no track', 'Error: no thumb']);
});

test('a widget that cannot be loaded leaves its own place empty until it is shown again', async ({ kit }) => {
  await kit.page.evaluate(() => {
    const { React, kit, mount } = window;
    let isOffline = true;
    const Missing = kit.lazyWidget(async () => {
      if (isOffline) throw new Error('offline');
      return () => 'here ';
    }, '…');
    const Late = kit.lazyWidget(() => kit.loadButton_Text().then((module) => module.Button_Text));
    const content = (key: string) =>
      React.createElement(
        'div',
        null,
        'before ',
        React.createElement(Missing, { key }),
        React.createElement(Late, { text: 'after' }),
      );
    const stage = mount(content('first'));
    Object.assign(window, {
      showAgain() {
        isOffline = false;
        stage.render(content('second'));
      },
    });
  });
  await expect(kit.box).toHaveText('before after');
  await kit.page.evaluate('showAgain()');
  await expect(kit.box).toHaveText('before here after');
});

test('a text drawn from its left edge stays in place when it is centred there', async ({ kit }) => {
  const [before, after, later] = await kit.page.evaluate(() => {
    const { kit, React, mount } = window;
    const stage = mount(React.createElement('div'));
    stage.box.innerHTML = `<svg width="300" height="40">${kit.svgText({ x: 50, y: 20, size: 16, colour: '#000', text: 'sample' })}</svg>`;
    const text = stage.box.querySelector('text')!;
    // Gives the left edge and the centre of the text as it is laid out, which is why the svg has
    // to be in the document.
    const middle = () => {
      const { x, width } = text.getBBox();
      return [x, x + width / 2];
    };
    const places = [middle()];
    kit.domHelper.svg_text_middle(text);
    places.push(middle());
    kit.domHelper.setText(text, 'a much longer text');
    places.push(middle());
    return places as [[number, number], [number, number], [number, number]];
  });
  // The same text is compared by its left edge, the longer one by its centre, because its left
  // edge has to move when the centre holds. With 0 digits, toBeCloseTo accepts differences below
  // 0.5.
  expect(after[0]).toBeCloseTo(before[0], 0);
  expect(later[1], 'the centre holds for another text').toBeCloseTo(before[1], 0);
});
