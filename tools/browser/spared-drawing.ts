// Without a graphics card, WebGL is too slow for anything that depends on the clock. So the game runs at full
// speed with all its scripts and shaders, but fills no pixels until somebody takes a picture. Its frames come as on a
// display of 30 Hz, which leaves the processor to other pages.
import type { Page } from 'playwright-core';

declare global {
  var drawAndHold: () => Promise<void>;
  var goOnUnseen: () => void;
}

/** Runs in the page. */
export const spareInPage = () => {
  const context = WebGL2RenderingContext.prototype;
  const nextFrame = requestAnimationFrame.bind(window);
  const fills = [
    'clear',
    'drawArrays',
    'drawElements',
    'drawArraysInstanced',
    'drawElementsInstanced',
  ] as const;
  const refreshMs = 17;
  let draws = false;
  let drew = false;
  let held = false;
  // What is drawn off screen may be kept for later frames, so it is drawn. Only the shadow map, which is square,
  // is left out.
  let offScreen = false;
  let square = false;
  const { bindFramebuffer, viewport } = context;
  context.bindFramebuffer = function (target, buffer) {
    if (target !== this.READ_FRAMEBUFFER) offScreen = buffer !== null;
    bindFramebuffer.call(this, target, buffer);
  };
  context.viewport = function (x, y, width, height) {
    square = width === height;
    viewport.call(this, x, y, width, height);
  };
  for (const name of fills) {
    const fill = context[name];
    context[name] = function (...args: unknown[]) {
      if (!draws && !(offScreen && !square)) return;
      drew ||= !offScreen;
      Reflect.apply(fill, this, args);
    };
  }
  const wanted = new Map<number, FrameRequestCallback>();
  let lastId = 0;
  let isDue = false;
  const runFrame = (time: number) => {
    isDue = false;
    if (held) return;
    // What these ask for belongs to the next frame, and one may cancel another.
    for (const id of [...wanted.keys()]) {
      const callback = wanted.get(id);
      wanted.delete(id);
      try {
        callback?.(time);
      } catch (error) {
        reportError(error);
      }
    }
  };
  const askForFrame = () => {
    if (isDue) return;
    isDue = true;
    setTimeout(nextFrame, refreshMs, runFrame);
  };
  window.requestAnimationFrame = callback => {
    wanted.set(++lastId, callback);
    askForFrame();
    return lastId;
  };
  window.cancelAnimationFrame = id => void wanted.delete(id);

  globalThis.drawAndHold = async () => {
    [draws, drew] = [true, false];
    // On most screens the loop sleeps. Coming into view wakes it for one frame.
    if (!Reflect.get(window, '__fps')?.running) document.dispatchEvent(new Event('visibilitychange'));
    // The stage has copied its picture of the scene from an empty canvas. A resize makes it take the picture
    // again.
    if (document.querySelector('.stage-box')) dispatchEvent(new Event('resize'));
    for (let frames = 0; !drew && frames < 40; frames++) await new Promise(nextFrame);
    held = true;
  };
  globalThis.goOnUnseen = () => {
    [draws, held] = [false, false];
    askForFrame();
  };
};

/** Call it before the page is opened. Its screenshots then show what they would have shown otherwise. */
export const spareDrawing = async (page: Page) => {
  await page.addInitScript(spareInPage);
  const screenshot = page.screenshot.bind(page);
  page.screenshot = async options => {
    await page.evaluate(() => drawAndHold());
    try {
      return await screenshot({ timeout: 120_000, ...options });
    } finally {
      await page.evaluate(() => goOnUnseen());
    }
  };
};
