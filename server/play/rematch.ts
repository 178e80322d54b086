import type { MatchMessage } from '../../src/rules/match/messages.ts';
import { type RematchState, rematchStake } from '../../src/rules/match/results.ts';
import { type Side, type Slot, sideOfSlot, sides } from '../../src/rules/match/seats.ts';
import { wholeBetween } from '../frame/chance.ts';
import { after, now } from '../frame/clock.ts';
import { activityOf } from '../players/online.ts';
import { type Booking, refusalOf } from './booking.ts';
import { liveMatchOf } from './live-match.ts';
import type { MatchPlan } from './mode.ts';
import type { Ending } from './shootout/state.ts';
import { type Devices, startMatch } from './start.ts';
import { type Admission, admissionOf, termsBetween } from './terms.ts';

const offerMs = 20_000;
const robotThinksMs = [1000, 2000] as const;

type Room = { send(slot: Slot, message: MatchMessage): void; devices: Devices };

/**
 * Whether the players could play this again: their last ticket may be used up, or a new level may have led one of them to
 * another stadium. Who lacks only the gold is told so when they ask.
 */
export const isPlayableAgain = ({ players, plan }: Booking) =>
  players.every(({ player }) => {
    const refusal = refusalOf(player, plan);
    return !refusal || refusal.error === 'insufficient';
  });

/** The offer to play again, from the end of a match until both take it, one goes, or the time is up. */
export class Rematch {
  readonly #booking: Booking;
  readonly #ending: Ending;
  readonly #room: Room;
  readonly #state: Omit<RematchState, keyof Admission>;
  readonly #offered: MatchPlan;
  readonly #timers: (() => void)[];

  constructor(booking: Booking, ending: Ending, room: Room) {
    this.#booking = booking;
    this.#ending = ending;
    this.#room = room;
    const stake = booking.players.some(({ fee }) => fee > 0) ? rematchStake : 1;
    this.#offered = { ...booking.plan, stake, pricedAt: now() };
    const { mode, stadium, home, away } = booking.plan;
    this.#state = {
      want: { home: false, away: false },
      until: now() + offerMs,
      stake,
      ...(termsBetween(mode, stadium, home[0], away[0]).samePair && { onlyEntryBack: true }),
      revenge: false,
    };
    this.#timers = [after(offerMs, () => this.#end('timeUp'))];
    this.#tell();
  }

  ask(slot: Slot) {
    const side = sideOfSlot(slot);
    const { players, plan } = this.#booking;
    if (this.#state.want[side]) return;
    this.#agree(side);
    const robot = sides.find(one => !players.some(player => player.side === one));
    // A robot plays again once.
    if (robot) {
      const answer = () => (plan.stake === undefined ? this.#agree(robot) : this.#end('declined', robot));
      this.#timers.push(after(wholeBetween(...robotThinksMs), answer));
    }
  }

  leave(slot: Slot) {
    this.#end('left', sideOfSlot(slot));
    if (this.#state.ended !== 'started') return;
    const { player } = this.#booking.players.find(one => one.slot === slot)!;
    liveMatchOf(player)?.unaware.add(player);
  }

  #agree(side: Side) {
    const state = this.#state;
    if (state.ended) return;
    const { winner } = this.#ending;
    if (!state.want.home && !state.want.away) state.revenge = winner !== null && winner !== side;
    state.want[side] = true;

    const { players } = this.#booking;
    for (const { player, side: theirs } of players.filter(one => state.want[one.side])) {
      const refusal = refusalOf(player, this.#offered);
      if (refusal) return this.#end(refusal.error === 'insufficient' ? 'noGold' : 'failed', theirs);
      if (activityOf(player).state === 'busy') return this.#end('left', theirs);
    }
    if (state.want.home && state.want.away) void this.#start();
    else this.#tell();
  }

  async #start() {
    const { players } = this.#booking;
    this.#end('started');
    try {
      const seats = await startMatch(this.#offered, this.#room.devices);
      for (const { player, slot } of players)
        this.#room.send(slot, { kind: 'matched', message: seats.get(player)! });
    } catch (error) {
      console.error('A rematch could not start:', error);
      this.#state.ended = 'failed';
      this.#tell();
    }
  }

  #end(ended: RematchState['ended'], by?: Side) {
    if (this.#state.ended) return;
    for (const cancel of this.#timers) cancel();
    Object.assign(this.#state, { ended }, by && { by });
    this.#tell();
  }

  #tell() {
    const { players } = this.#booking;
    for (const { player, slot } of players) {
      const message = { ...this.#state, ...admissionOf(player, this.#offered) };
      this.#room.send(slot, { kind: 'rematchState', message });
    }
  }
}
