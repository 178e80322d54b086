// A match for tests, without a room or a network, and with a clock that is moved by hand.
import type { MatchMessages } from '../../../src/rules/match/messages.ts';
import type { Slot } from '../../../src/rules/match/seats.ts';
import { swipeUnit } from '../../../src/sim/cameras.ts';
import type { ShotInput } from '../../../src/sim/shot-types.ts';
import {
  type Contestant,
  type Match,
  type MatchRules,
  type MatchSetup,
  newMatch,
  type Said,
} from './state.ts';
import { dueAt, type HeardKind, type Input, step } from './step.ts';

const stats = { attack: 30, curve: 30, defence: 30 };

export const contestant = (slot: Slot, more: Partial<Contestant> = {}): Contestant => ({
  slot,
  seat: { id: slot, name: slot, nation: null, level: 1, winRate: null, outfit: [] },
  robotLevel: null,
  stats: { counted: stats, total: stats },
  stock: {},
  celebrations: {},
  ...more,
});

export const setupOf = (
  contestants: Contestant[],
  rules: Partial<MatchRules> = {},
  seed = 7,
): MatchSetup => ({
  matchId: 'm1',
  mode: 'normal',
  stadium: 'park',
  seed,
  first: 'home',
  contestants,
  rules: { kicksEach: 5, itemCaps: { power: 2, disrupt: 3 }, ...rules },
});

/** A straight swipe: 90 degrees is the middle of the goal. */
export const swipeAt = (degrees: number, length = 150, aspect = 2): ShotInput => {
  const [x, y] = [Math.cos, Math.sin].map(
    part => part((degrees * Math.PI) / 180) * length * swipeUnit(aspect),
  );
  return {
    aspect,
    points: [0, 0.5, 1].map(share => ({ x: x * share, y: y * share - 0.25, t: share * 200 })),
  };
};

/** In beside a keeper who stands, and far wide. */
export const [goalSwipe, wideSwipe] = [swipeAt(72), swipeAt(30)];

export type Rehearsal = {
  match: Match;
  now: number;
  said: Said;
  put(input: Input): void;
  send(slot: Slot, kind: HeardKind, message?: unknown): void;
  wait(ms: number): void;
  waitFor(...phases: Match['phase'][]): void;
  heard<Kind extends keyof MatchMessages>(slot: Slot, kind: Kind): MatchMessages[Kind][];
  /** Up to the moment that the first swipe is allowed. */
  begin(): Rehearsal;
  openKick(): void;
  finishKick(): void;
  /** A letter a kick, against a keeper who stands: g is a goal, m a miss. */
  kicks(letters: string): Rehearsal;
};

export const rehearse = (setup: MatchSetup) => {
  const said: Said = { messages: [], events: [], facts: [] };
  const humans = setup.contestants.filter(({ robotLevel }) => robotLevel === null).map(({ slot }) => slot);
  const table: Rehearsal = {
    match: newMatch(setup, 0),
    now: 0,
    said,
    put(input: Input) {
      const next = step(table.match, input, table.now);
      table.match = next.match;
      said.messages.push(...next.messages);
      said.events.push(...next.events);
      said.facts.push(...next.facts);
    },
    send: (slot: Slot, kind: HeardKind, message: unknown = {}) =>
      table.put({ is: 'message', slot, kind, message }),
    wait(ms: number) {
      const until = table.now + ms;
      for (let at = dueAt(table.match); at !== null && at <= until; at = dueAt(table.match)) {
        table.now = at;
        table.put({ is: 'time' });
      }
      table.now = until;
    },
    waitFor(...phases) {
      while (!phases.includes(table.match.phase)) {
        const at = dueAt(table.match);
        if (at === null) throw new Error(`The match rests in "${table.match.phase}".`);
        table.wait(at - table.now);
      }
    },
    heard: <Kind extends keyof MatchMessages>(slot: Slot, kind: Kind) =>
      said.messages
        .filter(one => one.kind === kind && one.to.includes(slot))
        .map(({ message }) => message as MatchMessages[Kind]),
    begin() {
      for (const slot of humans) table.put({ is: 'seated', slot });
      for (const slot of humans) table.send(slot, 'assetsReady');
      table.openKick();
      return table;
    },
    openKick() {
      table.waitFor('aim', 'closed');
      if (table.match.phase === 'aim') table.wait(table.match.kick!.opensAt - table.now);
    },
    finishKick() {
      table.waitFor('show');
      for (const slot of humans) table.send(slot, 'done', { kick: table.match.kick!.number });
      table.openKick();
    },
    kicks(letters) {
      for (const letter of letters) {
        table.send(table.match.kick!.shooter, 'shotInput', letter === 'g' ? goalSwipe : wideSwipe);
        table.finishKick();
      }
      return table;
    },
  };
  return table;
};
