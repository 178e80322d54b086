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

/** Ends a match: one side gives up once the first kick is open. Then leaves through the result card. */
const endMatch = async ({ page, tap }: Game, name: string, wins: boolean) => {
  const { id } = findByIdOrName(name)!;
  while (!liveMatchOf(id)?.state.kick) await page.waitForTimeout(200);
  const live = liveMatchOf(id)!;
  const loser = live.state.setup.contestants.find(({ robotLevel }) => (robotLevel !== null) === wins)!;
  live.state.setup.rules.countsFromStart = true;
  live.put({ is: 'left', slot: loser.slot, reason: 'quit' });
  await tap(page.locator('.cr-leave'));
};

export const winMatch = (game: Game, name: string) => endMatch(game, name, true);
export const loseMatch = (game: Game, name: string) => endMatch(game, name, false);

export const takeBadge = ({ page, tap }: Game) => tap(page.locator('.live-dialog:has(.lg-dialog) .main'));
