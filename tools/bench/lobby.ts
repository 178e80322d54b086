import type { GraphicsTier } from '../../src/device/tier.ts';
import type { Figure } from '../bench.ts';
import { installClock, installGoodGpu } from '../browser/clock-and-gpu.ts';
import type { Arena } from '../browser/driver.ts';
import { dragRow, enterLobby, watchDressing } from '../browser/lobby.ts';
import {
  layoutBesideScript,
  measured,
  ofMostDrawn,
  passFrames,
  scriptPerFrame,
  warmUp,
} from './pages/frames.ts';
import { besideBarePages, visit } from './pages/pages.ts';

/** How far to drag the row, so that the most people are in view. */
const beforePeople = -4;
const mostCalls = 150;

/**
 * Runs in the page. Moves a finger to and fro on the row, so that every frame is drawn and the name plates move.
 */
const rubRow = () => {
  const canvas = document.querySelector('canvas')!;
  const touch = (kind: string, x: number) =>
    canvas.dispatchEvent(new PointerEvent(kind, { pointerId: 7, clientX: x, clientY: 160, bubbles: true }));
  let frame = 0;
  const rub = () => {
    touch('pointermove', 320 + 30 * Math.sin(frame++ / 20));
    requestAnimationFrame(rub);
  };
  touch('pointerdown', 320);
  rub();
};

const openLobby = async (arena: Arena, graphics: GraphicsTier) => {
  const options = {
    prefs: { graphics, graphicsChosen: true },
    player: { name: `Bench ${graphics}`, level: 30 },
  };
  const game = await visit(arena, '', [installClock, installGoodGpu], options);
  const dressed = watchDressing(game.page);
  await enterLobby(game);
  await dragRow(game, beforePeople);
  await dressed();
  return measured(game, rubRow);
};

export const benchLobby = (): Promise<Figure[]> =>
  besideBarePages(async arena => {
    const barePage = await visit(arena, `bare/lobby.html?high&slot=${beforePeople}`, [installClock]);
    await barePage.page.waitForFunction(() => globalThis.__drawn?.frames > 3);
    const bare = await measured(barePage, rubRow);
    const high = await openLobby(arena, 'high');
    for (const one of [bare, high]) await warmUp(one);
    const [bareMs, lobbyMs] = await scriptPerFrame([bare, high]);
    const highFigures = await ofMostDrawn(high, 'in the lobby, high graphics', {
      calls: mostCalls,
      triangles: 170_000,
    });
    const layout = await layoutBesideScript(high, 'in the lobby', lobbyMs);
    for (const { page } of [bare, high]) await page.close();

    const low = await openLobby(arena, 'low');
    await warmUp(low);
    await passFrames(low.page, 200);
    return [
      {
        name: 'script time of a frame in a lobby with eight people',
        ratio: lobbyMs / bareMs,
        limit: 1.5,
        note: `${lobbyMs.toFixed(2)} ms, a bare page with the same stadium and figures ${bareMs.toFixed(2)} ms`,
      },
      layout,
      ...highFigures,
      ...(await ofMostDrawn(low, 'in the lobby, low graphics', { calls: mostCalls, triangles: 110_000 })),
    ];
  });
