// The display stage, painted bodies and picture boxes in a real browser.
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { spareDrawing } from '../tools/browser/spared-drawing.ts';
import { openWorkshop, type Workshop } from '../tools/workshop/server.ts';

let workshop: Workshop;
let page: Page;

// The page is shared by all the tests here, so what one of them leaves in the document is there
// for the next.
beforeAll(async () => {
  workshop = await openWorkshop('stage');
  page = await workshop.open('stage.html', { width: 480, height: 270 }, spareDrawing);
});
afterAll(() => workshop.close());

test('a view borrows camera and figure only while it is drawn, turns with a drag, and gives all back', async () => {
  // The handle keeps the view and the functions alive in the page, so that the steps below can go
  // on with the same objects.
  const opened = await page.evaluateHandle(async () => {
    const { stage, scene, camera, anchor, step, dressed } = stageRig;
    const { object } = await dressed([]);
    object.position.set(3.4, 0, 19);
    object.rotation.y = 1;
    scene.add(object);
    // What the view may change while it borrows, written as one text. Equal texts before and after
    // mean that all of it was given back.
    const standing = () =>
      JSON.stringify([camera.position, camera.fov, camera.layers, object.layers, object.rotation.y]);
    const before = standing();
    const view = stage.open({ anchor, actors: [{ object, borrowed: true }], set: 'room' });
    step(1);
    return { view, object, standing, before };
  });
  const framed = await opened.evaluate(({ view, object }) => ({
    covers: stageRig.stage.coversScene,
    busy: stageRig.stage.busy,
    cameraAt: stageRig.camera.position.x,
    feetAt: view.project(object.position)!.x,
  }));
  // The page is 480 pixels wide, so feet at 240 stand in the middle. The tolerance is half a
  // pixel.
  expect(framed).toEqual({ covers: true, busy: false, cameraAt: 11, feetAt: expect.closeTo(240, 0) });

  await page.mouse.move(200, 130);
  await page.mouse.down();
  await page.mouse.move(331, 130, { steps: 30 });
  // Read while the button is still down, as the figure has to follow the drag itself.
  expect(await opened.evaluate(({ view }) => view.state.side)).toBe('side');
  await page.mouse.up();

  // Closing takes time: 0.2 seconds after the call the view is still there, and two seconds later
  // it is closed and its actors are out of the scene.
  const closed = await opened.evaluate(({ view, standing, before }) => {
    view.close();
    stageRig.step(0.2);
    const early = view.closed;
    stageRig.step(2);
    return [early, view.closed, standing() === before, !stageRig.scene.getObjectByName('stage-actors')];
  });
  expect(closed).toEqual([false, true, true, true]);
});

test('a view ends with its element, and frees what it showed', async () => {
  const log = await page.evaluate(async () => {
    const { stage, step, dressed } = stageRig;
    const log: string[] = [];
    const anchor = document.body.appendChild(document.createElement('div'));
    const { object } = await dressed([]);
    stage.open({
      anchor,
      actors: [{ object, dispose: () => log.push('freed') }],
      onClosed: () => log.push('closed'),
    });
    // Nobody calls `close` here. The next step has to notice that the element is gone.
    anchor.remove();
    step(0.1);
    return [...log, stage.view];
  });
  // The order counts too: the figure is freed before the owner hears that the view has closed.
  expect(log).toEqual(['freed', 'closed', null]);
});

test('only what a page leaves free is drawn while it stands still, and all again once it goes', async () => {
  const partly = await page.evaluate(async () => {
    const { stage, step, dressed } = stageRig;
    const screen = document.body.appendChild(document.createElement('div'));
    screen.className = 'live-screen';
    // The insets go top, right, bottom, left, so the anchor takes the left half and the sheet the
    // right half.
    const [anchor, sheet] = ['0 50% 0 0', '0 0 0 50%'].map(inset => {
      const half = document.createElement('div');
      half.style.cssText = `position: fixed; inset: ${inset}`;
      return screen.appendChild(half);
    });
    sheet.dataset.opaque = '';
    const { object } = await dressed([]);
    const after = (seconds: number) => {
      step(seconds);
      return stage.drewPart;
    };
    stage.open({ anchor, actors: [{ object }], set: 'room' });
    // Two short steps still draw everything. Only after a further second without a change is the
    // covered part left out.
    const opening = [after(0.1), after(0.1), after(1)];
    sheet.style.display = 'none';
    const without = after(0.1);
    sheet.style.display = '';
    const back = [after(0.1), after(1)];
    sheet.style.bottom = '9px'; // The scene shows below it.
    // A new observer reports once by itself, after the layout. Waiting for that lets the sheet's
    // new height be measured before the next step.
    await new Promise(resized => new ResizeObserver(resized).observe(sheet));
    const short = [after(0.1), after(1)];
    sheet.style.bottom = '0';
    await new Promise(resized => new ResizeObserver(resized).observe(sheet));
    const long = [after(0.1), after(1)];
    // Whatever the sheet covers, a hidden screen no longer decides what is drawn, and this has to
    // hold without any time passing.
    screen.hidden = true; // Another screen lies over this one.
    const covered = after(0);
    screen.remove();
    step(0.1);
    return { opening, without, back, short, long, covered };
  });
  expect(partly).toEqual({
    opening: [false, false, true],
    without: false,
    back: [false, true],
    short: [false, false],
    long: [false, true],
    covered: false,
  });
});

test('figures that look alike share one picture, which is drawn again when the GPU wants it back', async () => {
  const facts = await page.evaluate(async () => {
    const outfit = ['kit-006', 'look:x=WWWW&c=5'];
    const figures = [
      await stageRig.dressed(outfit),
      await stageRig.dressed(outfit),
      await stageRig.dressed([]),
    ];
    const [one, twin, other] = figures.map(({ object }) => stageRig.bodyPictureOf(object));
    // Has to be read before `image` is, which draws the picture again. Until then the canvas is
    // expected to be empty, with a width of 0.
    const emptied = one.source.data.width;
    // The twin goes, but the shared picture must remain usable for the first figure.
    figures[1].dispose();
    stageRig.clearShirtTextCache();
    const { width } = one.image;
    // Cuts out the part where the name is expected. At a width of 1000 that would be 250 by 50
    // pixels, starting at 625, 340.
    const name = one.image
      .getContext('2d')!
      .getImageData(width * 0.625, width * 0.34, width / 4, width / 20).data;
    // The data has four bytes for each pixel, red first. One pixel with this red and green is
    // enough.
    const named = name.some((red, at) => at % 4 === 0 && red === 0x60 && name[at + 1] === 0xff);
    return { shared: one === twin && one !== other, emptied, named };
  });
  expect(facts).toEqual({ shared: true, emptied: 0, named: true });
});

test('a picture that failed comes as soon as the network is back', async () => {
  const path = 'icons/goods/late.webp';
  const dot = '<svg xmlns="http://www.w3.org/2000/svg" width="4" height="4"/>';
  await page.route(`**/${path}`, route => route.fulfill({ contentType: 'image/svg+xml', body: dot }));
  // The route added last is asked first, and it serves only once. So the first request fails and
  // the next one gets the picture above.
  await page.route(`**/${path}`, route => route.abort(), { times: 1 });
  // The network comes back at the very moment of the failure, so it can't be a timer that tries again.
  const triesAgain =
    await page.evaluate(`import('/src/items/pictures/box.ts').then(async ({ itemIconBox }) => {
    const box = document.body.appendChild(itemIconBox('${path}', { loading: 'eager' }));
    await new Promise(failed => new MutationObserver(failed).observe(box, { attributeFilter: ['data-missing'] }));
    dispatchEvent(new Event('online'));
    return box.hasAttribute('data-loading');
  })`);
  // The event is handled before `dispatchEvent` returns, so the box must be loading again in the
  // same moment.
  expect(triesAgain).toBe(true);
  await page.waitForSelector('.ip-box:not([data-missing], [data-loading]) img', { state: 'attached' });
});
