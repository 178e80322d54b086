import { randomUUID } from 'node:crypto';
import { packsOfMatch } from '../../src/rules/match/packs.ts';
import { type Side, type Slot, sides, swapSide } from '../../src/rules/match/seats.ts';
import { lookOfRoom } from '../../src/rules/match/stadium-looks.ts';
import { kicksEach } from '../../src/rules/match/stadiums.ts';
import { idOfSeat } from '../../src/rules/people/people.ts';
import { draw, wholeBetween } from '../frame/chance.ts';
import { now } from '../frame/clock.ts';
import { transaction } from '../frame/database.ts';
import { happened } from '../frame/happenings.ts';
import { refuseDuringMaintenance } from '../frame/maintenance.ts';
import { refusalIn, refuse } from '../frame/refusals.ts';
import { mustAfford } from '../players/ledger.ts';
import { playerOf } from '../players/players.ts';
import { refuseIf } from '../players/sanctions.ts';
import { contestantOf, isPlayer } from './contestants.ts';
import { bookPlace, coolsOffUntil, isInMatch, isRushing } from './history.ts';
import type { MatchPlan, Wish } from './mode.ts';
import type { MatchSetup } from './shootout/state.ts';
import { type Admission, type AgreedTerms, admissionOf, termsBetween } from './terms.ts';

export const itemCaps = { power: 2, disrupt: 3 };

export type BookedPlayer = Admission & { player: string; slot: Slot; side: Side; opponent: string | null };

/** A match that is settled and written down, and only lacks its room. */
export type Booking = {
  plan: MatchPlan;
  terms: AgreedTerms;
  stake: number;
  setup: MatchSetup;
  players: BookedPlayer[];
};

/** Refuses who may not play this. The screens check the same before, but a client is no guard. */
export const admit = (player: string, wish: Wish): Admission => {
  const { mode, stadium } = wish;
  const { counts } = mode.terms(stadium);
  refuseDuringMaintenance();
  refuseIf('banned', player);
  if (isInMatch(player)) refuse('inMatch');
  mode.admit(playerOf(player), stadium);
  const until = counts && mode.search ? coolsOffUntil(player) : null;
  if (until) refuse('coolOff', { until });
  if (isRushing(player)) refuse('tooMany', { retryAfter: 60 });
  happened('wantsToPlay', { player, mode: mode.name });
  const admission = admissionOf(player, wish);
  mustAfford(player, { gold: admission.fee });
  return admission;
};

export const refusalOf = (player: string, wish: Wish) => refusalIn(() => admit(player, wish));

/** Checks and claims every player, or refuses and claims none. `openBooked` must follow. */
export const bookMatch = (plan: MatchPlan): Booking =>
  transaction(() => {
    const { mode, stadium, stadiumModel, straightIn, stake = 1 } = plan;
    const model = stadiumModel ?? lookOfRoom(stadium, now()).model;
    const ground = { stadium, mode: mode.name, model, balanced: mode.balanced };
    const match = randomUUID();
    const places = sides.flatMap(side =>
      plan[side].map((entrant, index) => {
        const slot: Slot = `${side}:${index === 0 ? 0 : 1}`;
        const [rival] = plan[swapSide(side)];
        const contestant = contestantOf(entrant, slot, ground, rival);
        return { entrant, slot, side, rival, contestant: mode.equip?.(contestant) ?? contestant };
      }),
    );
    const players = places.flatMap(({ entrant: player, slot, side, rival }): BookedPlayer[] => {
      if (!isPlayer(player)) return [];
      const admission = admit(player, plan);
      const { seat } = places.find(({ entrant }) => entrant === rival)!.contestant;
      const opponent = idOfSeat(seat);
      bookPlace({ match, player, mode: mode.name, stadium, opponent, opponentName: seat.name });
      return [{ ...admission, player, slot, side, opponent }];
    });
    const terms = termsBetween(mode, stadium, plan.home[0], plan.away[0]);
    const rules = { kicksEach, itemCaps, ...mode.rules?.(stadium) };
    const contestants = places.map(({ contestant }) => contestant);
    const packs = packsOfMatch(
      contestants.map(({ seat }) => seat),
      ground.model,
    );
    const setup: MatchSetup = {
      matchId: match,
      mode: mode.name,
      stadium,
      stadiumModel,
      seed: wholeBetween(0, 2 ** 47 - 1),
      // Pupils are shown how to kick before they are shown how to save.
      first: plan.first ?? (rules.lessons ? players[0].side : draw(sides)),
      contestants,
      rules,
      straightIn,
      shown: { ...plan.shown, packs, prize: terms.prize, ...(stake !== 1 && { stake }) },
      counters: Object.fromEntries(players.map(({ slot, player }) => [slot, mode.counter?.(player)])),
    };
    return { plan, terms, stake, setup, players };
  });
