// Runs a game whose time passes only when it is told to, in the page and in this process's server. So a film shows
// what a quick phone would, however long each picture takes.
import { now, setClock } from '../../server/frame/clock.ts';
import type { Game } from '../browser/driver.ts';

const frameMs = 1000 / 60;

/** Runs in the page, where `installClock` has run before. */
const passFrames = async ({
  frames,
  frameMs,
  drawn,
}: {
  frames: number;
  frameMs: number;
  drawn: boolean;
}) => {
  const oneFrame = () =>
    new Promise<void>(passed => {
      hurry(frameMs);
      requestAnimationFrame(() => passed(hurry(0)));
    });
  goOnUnseen();
  for (let frame = 1; frame <= frames; frame++) {
    const drawing = drawn && frame === frames && drawAndHold();
    await oneFrame();
    await drawing;
  }
  for (const animation of document.getAnimations()) {
    // Some animations follow how far a list is scrolled, and not the time.
    if (animation.timeline !== document.timeline) continue;
    const at = (animation.playState === 'paused' ? Number(animation.currentTime) : 0) + frames * frameMs;
    animation.pause();
    if (at >= Number(animation.effect?.getComputedTiming().endTime)) animation.finish();
    else animation.currentTime = at;
  }
};

/**
 * Runs in the page before everything else. Code that keeps `Date.now` for later then reads the stopped clock too.
 */
export const shareClock = () => {
  let read = Date.now;
  Object.defineProperty(Date, 'now', {
    get: () => () => read(),
    set(other) {
      read = other;
    },
  });
};

export const stopMotion = async ({ page }: Game) => {
  const devtools = await page.context().newCDPSession(page);
  await page.evaluate(() => hurry(0));
  const began = now();
  let passedMs = 0;
  const holdServer = setInterval(() => setClock(began + Math.round(passedMs)), 2);
  const pass = async (frames: number, drawn = false) => {
    passedMs += frames * frameMs;
    await page.evaluate(passFrames, { frames, frameMs, drawn });
  };
  return {
    pass,
    /** Lets so many frames pass and takes a picture of the last one. */
    async picture(frames: number) {
      await pass(frames, true);
      const { data } = await devtools.send('Page.captureScreenshot', { format: 'jpeg', quality: 80 });
      return { at: passedMs / 1000, data };
    },
    stop: () => clearInterval(holdServer),
  };
};
