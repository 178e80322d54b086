// Takes a page through competitions on a server in this process.
import { now, setClock } from '../../server/frame/clock.ts';
import { liveMatchOf } from '../../server/play/live-match.ts';
import { findByIdOrName } from '../../server/players/players.ts';
import { dayMs, hourMs, week } from '../../src/rules/calendar.ts';
import type { Game } from './driver.ts';

/** Moves the clock to the next morning of a weekday, 1 being Monday. A page learns the time when it loads. */
export const skipToWeekday = (weekday: number) => {
  const morningIn = (startsAt: number) => startsAt + (weekday - 1) * dayMs + 9 * hourMs;
  const { startsAt, endsAt } = week.at(now());
  setClock(morningIn(startsAt) > now() ? morningIn(startsAt) : morningIn(endsAt));
};

/** The player's match, once its first kick is open. Whoever leaves it now has lost. */
const begunMatch = async ({ page }: Game, name: string) => {
  const { id } = findByIdOrName(name)!;
  while (!liveMatchOf(id)?.state.kick) await page.waitForTimeout(200);
  const live = liveMatchOf(id)!;
  live.state.setup.rules.countsFromStart = true;
  return live;
};

/** Ends a match: one side gives up. Then leaves the result, through the card or by what has come over it. */
const endMatch = async (game: Game, name: string, wins: boolean, way = '.cr-leave') => {
  const live = await begunMatch(game, name);
  const loser = live.state.setup.contestants.find(({ robotLevel }) => (robotLevel !== null) === wins)!;
  live.put({ is: 'left', slot: loser.slot, reason: 'quit' });
  await game.tap(game.page.locator(way));
};

export const winMatch = (game: Game, name: string, way?: string) => endMatch(game, name, true, way);
export const loseMatch = (game: Game, name: string) => endMatch(game, name, false);

/** Leaves a match by its own button, and so sees no result. */
export const walkOut = async (game: Game, name: string) => {
  await begunMatch(game, name);
  await game.tap(game.page.locator('.fh-pause'));
  await game.tap(game.page.locator('.live-dialog-actions button:not(.main)'));
};

export const takeBadge = ({ page, tap }: Game) => tap(page.locator('.live-dialog:has(.lg-dialog) .main'));
