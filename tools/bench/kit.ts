import type { Figure } from '../bench.ts';
import { besideBarePages } from './pages/pages.ts';

const mostTiles = 60;
/** The largest screen that the game is made for. */
const tablet = { width: 1024, height: 768 };

/** Scrolls through the whole list. Returns the most tiles that were in the page at once. */
const fling = async () => {
  const list = document.querySelector('.live-list')!;
  const tilesNow = () => list.querySelectorAll('.kit-tile').length;
  let most = 0;
  while (list.scrollTop + list.clientHeight < list.scrollHeight - 1) {
    list.scrollTop += 0.9 * list.clientHeight;
    await new Promise(requestAnimationFrame);
    most = Math.max(most, tilesNow());
  }
  if (!list.textContent?.includes('Tile 999')) throw new Error('The list never came to its end');
  return most;
};

export const benchKit = (): Promise<Figure[]> =>
  besideBarePages(async arena => {
    const { page, close } = await arena.open({ path: 'bare/tiles.html', drawsAll: true, ...tablet });
    await page.waitForSelector('.live-list .kit-tile');
    const most = await page.evaluate(fling);
    await close();
    return [
      {
        name: 'tiles in the page while a list of 1,000 scrolls',
        ratio: most / mostTiles,
        limit: 1,
        note: `at most ${most} of ${mostTiles}`,
      },
    ];
  });
