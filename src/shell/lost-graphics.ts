import { wait } from '../base/wait.ts';
import { isPageHidden } from '../device/native.ts';
import { errorText, textCatalogue } from '../text/index.ts';
import { dialog, pageAnswers, reloadPage } from '../ui/index.ts';

/** A browser that gives the graphics back does so within a second or two. */
const patienceMs = 5000;
const lookEveryMs = 500;

/** Waits until the player has looked at a still picture for too long. False when the graphics come back before. */
const isMissed = async (back: AbortSignal) => {
  // Phones take the graphics from a page that is out of sight, and give them back when it shows.
  for (let seenMs = 0; seenMs < patienceMs; seenMs = isPageHidden() ? 0 : seenMs + lookEveryMs) {
    await wait(lookEveryMs);
    if (back.aborted) return false;
  }
  return true;
};

const wantsReload = (back: AbortSignal, text?: string) =>
  dialog({
    title: textCatalogue.ui.failed,
    text,
    actions: [{ label: textCatalogue.title.retry, value: true, kind: 'main', icon: 'again' }],
    signal: back,
  });

const offerReload = async (back: AbortSignal) => {
  let problem: string | undefined;
  while (await wantsReload(back, problem)) {
    const answers = await pageAnswers();
    if (back.aborted) return;
    if (answers) return reloadPage();
    problem = errorText({ error: 'noNetwork' });
  }
};

/**
 * Offers to load the page anew when the browser has taken the graphics away for good. Nobody can play without a picture,
 * and a match doesn't wait: after a reload it goes on where it is. A change of screen closes the question, and so it is
 * asked again.
 */
export const wireLostGraphics = (canvas: HTMLCanvasElement) =>
  canvas.addEventListener('webglcontextlost', async () => {
    const back = new AbortController();
    canvas.addEventListener('webglcontextrestored', () => back.abort(), { once: true });
    while (await isMissed(back.signal)) await offerReload(back.signal);
  });
