// Loads what the wheels hold, and shows each when all its pictures are there.
import { waitForArt } from '../../../panels/rewards/art.ts';
import { rewardItemIds } from '../../../panels/rewards/lines.ts';
import { prefetchItemNames } from '../../../panels/rewards/names.ts';
import { type ChanceKind, chanceConfig } from '../../../rules/money/wheels.ts';
import type { Wheels } from './state.ts';

const fadeInMs = 400;

/** Draws what has come. A wheel is never seen half drawn: its cover goes when its pictures are there. */
export const reveal = async ({ state, page, cleanups, reveals, draw }: Wheels) => {
  draw();
  const { wheel, views, list } = state;
  if (cleanups.done || !state.cover || list === undefined || views[wheel] === undefined) return;
  const mine = reveals.begin();
  await waitForArt(page.root, chanceConfig.preloadMaxMs);
  if (!mine.isLatest || wheel !== state.wheel || cleanups.done || !state.cover) return;
  if (views[wheel]) state.seen.add(wheel);
  page.root.dataset.shown = state.cover;
  cleanups.after(fadeInMs, () => delete page.root.dataset.shown);
  state.cover = null;
  draw();
};

/** The answer, or null when there is none to be had. */
const orNull = <Answer>({ lockedByLevel }: Wheels, asked: Promise<Answer>) =>
  asked.catch(failure => {
    lockedByLevel(failure);
    return null;
  });

export const load = async (wheels: Wheels, kind: ChanceKind) => {
  const { game, state, draw } = wheels;
  if (!state.views[kind]) {
    delete state.views[kind];
    if (kind === state.wheel) state.cover ??= 'wheel';
    draw();
  }
  const view = await orNull(wheels, game.api.call('GET /chance/:wheel', { params: { wheel: kind } }));
  // The ring stays as it is under a running light; the spin loads it again.
  if (state.spin && kind === state.wheel) return;
  state.views[kind] = view ?? state.views[kind] ?? null;
  if (view)
    prefetchItemNames(game.api, rewardItemIds([...view.places, ...view.history].map(({ reward }) => reward)));
  if (kind === state.wheel) void reveal(wheels);
};

/** If this fails, the wheels show their usual prices, and no chips are sold. */
export const loadList = async (wheels: Wheels) => {
  wheels.state.list = await orNull(wheels, wheels.game.api.call('GET /chance'));
  void reveal(wheels);
};
