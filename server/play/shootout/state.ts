import { hash } from 'node:crypto';
import type { CelebrationMoment } from '../../../src/rules/items/celebrations.ts';
import type { MatchItemId } from '../../../src/rules/items/match-items.ts';
import type {
  FunSetup,
  ItemCaps,
  MatchMessage,
  MatchMessages,
  MatchWelcome,
  RoundResult,
  TakenFor,
  Wind,
} from '../../../src/rules/match/messages.ts';
import type { MatchEvent } from '../../../src/rules/match/recording.ts';
import type { EndReason } from '../../../src/rules/match/results.ts';
import {
  type MatchMode,
  type SeatPlayer,
  type Side,
  type Slot,
  sideOfSlot,
} from '../../../src/rules/match/seats.ts';
import { newShootout, type Shootout, sideMarks, sidePoints } from '../../../src/rules/match/shootout.ts';
import { type RandomSource, seededRandom } from '../../../src/sim/random.ts';
import type { ShotParams } from '../../../src/sim/shot-types.ts';
import { mostPointsPerKick } from './fun-variants.ts';
import { timing } from './timing.ts';

export type Stock = Partial<Record<MatchItemId, number>>;

/** Who stands in a slot, and what they bring along. */
export type Contestant = {
  slot: Slot;
  seat: SeatPlayer;
  /** How well the server plays in the player's place; null = it doesn't. */
  robotLevel: number | null;
  /** A robot who is meant to be beaten plays worse than the lowest level. */
  gentle?: boolean;
  stats: MatchWelcome['myStats'];
  stock: Stock;
  /** Those that the player has chosen; a moment without any takes the usual ones. */
  celebrations: Partial<Record<CelebrationMoment, readonly string[]>>;
};

/** How a match is played. A mode is a handful of these, and the shootout knows no mode. */
export type MatchRules = {
  kicksEach: number;
  /** null = no items. */
  itemCaps: ItemCaps | null;
  fun?: FunSetup;
  /** The first kick and the first save are the Coach's lessons. */
  lessons?: boolean;
  noPause?: boolean;
  /** Who leaves before the first kick has lost all the same. */
  countsFromStart?: boolean;
  /** Who never comes has lost, instead of calling the match off. So the other player waits as long as the call lasts. */
  noShowLoses?: boolean;
};

/** All that is settled before a match opens. The same setup and the same inputs give the same match. */
export type MatchSetup = {
  matchId: string;
  mode: MatchMode;
  stadium: string;
  stadiumModel?: string;
  seed: number;
  first: Side;
  contestants: Contestant[];
  rules: MatchRules;
  /** The player comes from the result of the last match straight onto the pitch, with no face-off to watch. */
  straightIn?: boolean;
  /** What the screens only show. */
  shown?: Pick<MatchWelcome, 'prize' | 'stake' | 'knockout' | 'funExcludedItems' | 'funSandbox' | 'packs'>;
  counters?: Partial<Record<Slot, MatchWelcome['counter']>>;
};

/** How a contestant is doing. */
export type Place = {
  /** `cut`: the match waits for the player. `away`: it goes on without them. `gone`: they won't be back. */
  link: 'expected' | 'here' | 'cut' | 'away' | 'gone';
  /** The last time that they sat down. */
  seatedAt: number | null;
  /** The player's page has had the welcome, and can come back by itself. */
  welcomed: boolean;
  ready: boolean;
  /** While the player is `cut`. */
  backBy: number;
  goneFor: EndReason | null;
  goneAt: number;
  comebacksLeft: number;
  roundTripMs: number;
  strikes: number;
  /** How many kicks their screen hasn't finished showing in the longest time that it gets. */
  unfinishedKicks: number;
  emojiAt: number | null;
  stock: Stock;
  /** In the whole match. */
  itemsUsed: { byItem: Stock; byClass: ItemCaps };
};

export type Kick = {
  /** From 1. */
  number: number;
  shooter: Slot;
  keeper: Slot;
  lesson: 'shoot' | 'keep' | null;
  wind: Wind;
  contactClip: number;
  opensAt: number;
  deadline: number;
  /** When a robot takes it. */
  robotAt: number;
  items: { side: Side; item: MatchItemId; robot?: true }[];
  /** The shooter has swiped, but not as a fun match asks: so they aren't idle. */
  swipedWrongly: boolean;
  /** From the swipe on. The shot is the server's secret until `sentAt`. */
  taken: Taken | null;
  /** Until when a dive is waited for. */
  diveBy: number;
  result: RoundResult | null;
  /** When the outcome is on the screens, and when they have had all the time that they get. */
  outcomeAt: number;
  doneBy: number;
  shown: Partial<Record<Slot, number>>;
  done: Slot[];
  /** Those who came back from a lost connection during this kick. */
  cameBack: Slot[];
};

type Taken = {
  shot: ShotParams;
  how: TakenHow;
  /** When the shooter began the run-up. */
  at: number;
  sendAt: number;
  sentAt: number | null;
  /** The shooter has stood at the ball through a pause, and would kick it before the keeper has seen a run-up. */
  standsAtBall: boolean;
};

/** Says of a kick that the player didn't take it, or took it too late. */
export type TakenHow = TakenFor & { weak?: 'late' };

export type Ending = {
  reason: EndReason;
  /** null for a draw and for a void match. */
  winner: Side | null;
  void: boolean;
};

export type Match = {
  setup: MatchSetup;
  openedAt: number;
  /** `shotSent`: the shooter may still be running up, and the keeper's dive is waited for. */
  phase: 'faceOff' | 'aim' | 'runUp' | 'shotSent' | 'show' | 'closed';
  places: Partial<Record<Slot, Place>>;
  shootout: Shootout;
  kick: Kick | null;
  /** Since when the match waits for somebody. */
  pausedAt: number | null;
  /** The result is final from here on, though the screens may still be showing the last kick. */
  ending: Ending | null;
};

/** What the rest of the server has to act on. */
export type Fact =
  | { is: 'begun' }
  | { is: 'itemSpent' | 'itemBack'; slot: Slot; item: MatchItemId }
  /** The player is out, and their team-mate plays on. */
  | { is: 'leftToMate'; slot: Slot }
  | { is: 'over'; ending: Ending }
  /** Nothing is left to show: the players get their results. */
  | { is: 'closed' };

export type Said = {
  messages: ({ to: Slot[] } & MatchMessage)[];
  /** For those who watch, and for the recording. */
  events: MatchEvent[];
  facts: Fact[];
};

/** One step of a match: the match after it, its moment, and what it says. Those who work it out change it in place. */
export type Step = Said & { match: Match; now: number };

export const newMatch = (setup: MatchSetup, now: number): Match => {
  const placeFor = ({ robotLevel, stock }: Contestant): Place => ({
    link: robotLevel === null ? 'expected' : 'here',
    seatedAt: robotLevel === null ? null : now,
    welcomed: false,
    ready: robotLevel !== null,
    backBy: 0,
    goneFor: null,
    goneAt: 0,
    comebacksLeft: timing.comebacks,
    roundTripMs: 0,
    strikes: 0,
    unfinishedKicks: 0,
    emojiAt: null,
    stock: { ...stock },
    itemsUsed: { byItem: {}, byClass: {} },
  });
  const { kicksEach, fun } = setup.rules;
  return {
    setup,
    openedAt: now,
    phase: 'faceOff',
    places: Object.fromEntries(setup.contestants.map(one => [one.slot, placeFor(one)])),
    shootout: newShootout({ kicksEach, maxPointsPerKick: mostPointsPerKick(fun) }, setup.first),
    kick: null,
    pausedAt: null,
    ending: null,
  };
};

const copyOf = <Value>(value: Value): Value => {
  if (typeof value !== 'object' || value === null) return value;
  if (Array.isArray(value)) return value.map(copyOf) as Value;
  const copy = { ...value };
  for (const key in copy) copy[key] = copyOf(copy[key]);
  return copy;
};

/** All that a step changes in place is its own. By hand: `structuredClone` would cost more than the rest of most steps. */
export const workingCopyOf = (match: Match): Match => {
  const { places, kick } = match;
  return { ...match, ...copyOf({ places, kick }) };
};

export const placeOf = (match: Match, slot: Slot): Place => match.places[slot]!;

export const contestantIn = ({ setup }: Match, slot: Slot): Contestant =>
  setup.contestants.find(one => one.slot === slot)!;

export const isRobot = (match: Match, slot: Slot) => contestantIn(match, slot).robotLevel !== null;

export const slotsOf = ({ setup }: Match, side?: Side): Slot[] =>
  setup.contestants.map(({ slot }) => slot).filter(slot => !side || sideOfSlot(slot) === side);

export const humansOf = (match: Match, side?: Side): Slot[] =>
  slotsOf(match, side).filter(slot => !isRobot(match, slot));

export const isHere = (match: Match, slot: Slot) => placeOf(match, slot).link === 'here';

export const isTwoAgainstTwo = (match: Match) => match.setup.contestants.length > 2;

export const scoreOf = ({ shootout }: Match) => ({
  home: sidePoints(shootout, 'home'),
  away: sidePoints(shootout, 'away'),
});

export const marksOf = ({ shootout }: Match) => ({
  home: sideMarks(shootout, 'home'),
  away: sideMarks(shootout, 'away'),
});

type Purpose = 'opening' | 'items' | 'shot' | 'dive' | 'celebration';

/**
 * Each draw of each kick has a source of its own, so that none depends on how often another was asked. Nor does one tell
 * anything of the next: a page that could work out a robot's dives would win every match.
 */
export const chanceFor = ({ setup }: Match, kick: number, purpose: Purpose): RandomSource =>
  seededRandom(hash('sha256', `${setup.seed} ${kick} ${purpose}`, 'buffer').readUInt32LE());

/**
 * Notes down what these players are to hear. `LiveMatch` sends it when the step is over, and their pages take it in
 * src/features/play/live/screen/screen.ts.
 */
export const tell = <Kind extends keyof MatchMessages>(
  step: Step,
  to: Slot[],
  kind: Kind,
  message: MatchMessages[Kind],
) => {
  step.messages.push({ to, kind, message } as Said['messages'][number]);
};

export const tellAll = <Kind extends keyof MatchMessages>(
  step: Step,
  kind: Kind,
  message: MatchMessages[Kind],
) => tell(step, humansOf(step.match), kind, message);
