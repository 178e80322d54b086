import { expect, vi } from 'vitest';
import type { MatchInputs, MatchMessages } from '../../src/rules/match/messages.ts';
import type { MatchedSeat, QueueMessages, QueueOptions } from '../../src/rules/match/seats.ts';
import { now } from '../frame/clock.ts';
import { type LiveMatch, liveMatches } from '../play/live-match.ts';
import { goalSwipe, wideSwipe } from '../play/shootout/rehearsal.ts';
import { placeOf } from '../play/shootout/state.ts';
import { dueAt } from '../play/shootout/step.ts';
import type { TestGame } from './game.ts';
import { patiently, type TestPlayer } from './player.ts';

export const search = (player: TestPlayer, options: Partial<QueueOptions> = {}) =>
  player.join<QueueMessages, object>('queue', { stadium: 'park', aspect: 2, ...options });

/** A player in a seat, who has been welcomed and is ready. */
export const sitDown = async <Seat extends Pick<MatchedSeat, 'reservation'>>(
  player: TestPlayer,
  seat: Seat,
) => {
  const room = await player.takeSeat<MatchMessages, MatchInputs>(seat.reservation);
  const welcome = await room.heard('welcome');
  const live = liveMatches.get(welcome.matchId)!;
  const { slot } = live.booking.players.find(one => one.player === player.id)!;
  room.send('assetsReady', {});
  await heardBy(live, ({ places }) => places[slot]!.ready);
  return { ...room, seat, welcome, live, slot };
};

export type Seated = Awaited<ReturnType<typeof sitDown<Pick<MatchedSeat, 'reservation'>>>>;

const heardBy = (live: LiveMatch, check: (match: LiveMatch['state']) => unknown) =>
  vi.waitFor(() => expect(check(live.state)).toBeTruthy(), patiently);

/** Through the queue into a match: two meet each other, one alone gets a robot. */
export const seatAll = async (game: TestGame, players: TestPlayer[], options?: Partial<QueueOptions>) => {
  const queues = [];
  for (const player of players) queues.push(await search(player, options));
  if (players.length === 1 && options?.mode !== 'coach') await game.skip(6000);
  return Promise.all(
    queues.map(async (queue, index) => {
      const seated = await sitDown(players[index], await queue.heard('matched'));
      queue.leave();
      return seated;
    }),
  );
};

/** Does what the players of one match have to do next. Where they can only wait, it says until when. */
const takeTurn = async (live: LiveMatch, seats: Seated[], scorers: Seated[]) => {
  const { phase, kick } = live.state;
  const here = seats.filter(seat => seat.live === live && placeOf(live.state, seat.slot).link === 'here');
  const shooter = here.find(({ slot }) => slot === kick?.shooter);
  if (phase === 'aim' && shooter) {
    if (now() < kick!.opensAt) return kick!.opensAt;
    shooter.send('shotInput', scorers.includes(shooter) ? goalSwipe : wideSwipe);
    await heardBy(live, match => match.phase !== 'aim');
    return null;
  }
  if (phase !== 'show' || here.every(({ slot }) => kick!.done.includes(slot))) return dueAt(live.state)!;
  for (const { send } of here) send('done', { kick: kick!.number });
  await heardBy(
    live,
    match => match.phase !== 'show' || here.every(({ slot }) => match.kick!.done.includes(slot)),
  );
  return null;
};

/**
 * Plays on through the players' own connections until so many kicks are taken, or to the end. Those in `scorers` score
 * against a keeper who stands and the others shoot wide; nobody dives. The seats may be those of several matches.
 */
export const playOn = async (
  game: TestGame,
  seats: Seated[],
  scorers: Seated[],
  kicks = Number.POSITIVE_INFINITY,
) => {
  const goesOn = ({ state: { phase, shootout } }: LiveMatch) =>
    phase !== 'closed' && (phase !== 'aim' || shootout.kicks.length < kicks);
  const matches = [...new Set(seats.map(({ live }) => live))];
  while (matches.some(goesOn)) {
    const waits = await Promise.all(matches.filter(goesOn).map(live => takeTurn(live, seats, scorers)));
    if (waits.every(moment => moment !== null)) await game.skip(Math.max(1, Math.min(...waits) - now()));
  }
};

/** A whole match that the first one wins. Returns what each is told at its end. */
export const playMatch = async (
  game: TestGame,
  players: [TestPlayer, TestPlayer],
  options?: Partial<QueueOptions>,
) => {
  const seats = await seatAll(game, players, options);
  await playOn(game, seats, [seats[0]]);
  const results = await Promise.all(seats.map(resultFor));
  for (const { leave } of seats) leave();
  return results;
};

/** A match of one player against a robot, in which somebody gives up after the first kick. Returns what follows it. */
export const endAgainstRobot = async (
  game: TestGame,
  player: TestPlayer,
  seat: Pick<MatchedSeat, 'reservation'>,
  wins: boolean,
) => {
  const seated = await sitDown(player, seat);
  await playOn(game, [seated], [], 1);
  const { contestants } = seated.live.state.setup;
  const loser = contestants.find(({ slot }) => (slot === seated.slot) !== wins)!;
  seated.live.put({ is: 'left', slot: loser.slot, reason: 'quit' });
  const { extra } = await seated.heard('matchExtra');
  seated.leave();
  return extra;
};

export const resultFor = async (seated: Seated) => {
  const { perPlayer, you } = await seated.heard('matchEnd');
  return perPlayer[you];
};
