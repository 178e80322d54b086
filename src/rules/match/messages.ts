import type { KickOutcome, VarCheck } from '../../sim/ball-types.ts';
import type { GoalPoint } from '../../sim/pitch.ts';
import type { ShotReplay, WoodworkContact } from '../../sim/replay.ts';
import type { ShotInput, ShotParams } from '../../sim/shot-types.ts';
import type { PlayerStats } from '../../sim/stat-curves.ts';
import type { FunVariant } from '../items/fun-variants.ts';
import type { MatchExtra, MatchVerdict, RematchState } from './results.ts';
import type { KnockoutPlace, MatchedSeat, MatchMode, SeatPlayer, Side, Slot } from './seats.ts';

export type Score = Record<Side, number>;
/** The kicks of each side; true = a goal. */
export type Marks = Record<Side, boolean[]>;
export type Role = 'shooter' | 'keeper';

export type MatchConfig = {
  match: { kicksEach: number };
  shootSeconds: number;
  comebacksPerMatch: number;
  reconnectSeconds: number;
  /** The match doesn't wait for a player whose connection is lost. */
  noPause?: boolean;
  emojiCount: number;
  maxPoints?: number;
  limits?: {
    maxPoints?: number;
    maxRelease?: number;
    maxDiveSide?: number;
    minDiveHeight?: number;
    maxDiveHeight?: number;
  };
  matchTiming?: { keeperKickSeconds?: number };
  flags: Partial<Record<'woodworkVar' | 'matchSplit' | 'emoji', { on: boolean }>>;
};

export type ItemCaps = { power?: number; disrupt?: number };

/** A match item that a player can use, with its number. */
export type DockItem = { item: string; name: string; role: Role | 'both'; count: number };

export type KickItem = { side: Side; item: string; robot?: true };

export type FunSetup = {
  format: '1v1' | '2v2';
  variant: FunVariant;
  turbo: boolean;
  swipeSpeed: boolean;
  powerups: boolean;
  stadiumModel: string;
};

export type FunBadge = 'crossbar2x' | 'topCorner3x';

/** The first message that a player gets from a match room. */
export type MatchWelcome = {
  matchId: string;
  you: Side;
  first: Side;
  mySlot?: Slot;
  me: SeatPlayer;
  opponent: SeatPlayer;
  /** In two against two: who plays in each slot. */
  rosters?: Record<Side, SeatPlayer[]>;
  stadium: string;
  mode: MatchMode;
  /** In gold, for stake 1. */
  prize?: number;
  /** Multiplies the fee and the prize. */
  stake?: number;
  counter?: { kind: 'league' | 'cup'; n: number; of: number };
  knockout?: KnockoutPlace;
  fun?: FunSetup;
  funExcludedItems?: string[];
  funSandbox?: boolean;
  items: DockItem[];
  itemCaps?: ItemCaps;
  myStats: { counted: PlayerStats; total: PlayerStats };
  config: MatchConfig;
  /** The content packs that the match needs. */
  packs?: string[];
};

export type Wind = { windAccel?: number; windAccelZ?: number; windAngleDeg?: number; windLevel?: number };

/** In two against two: who takes this kick, and who is in goal. */
export type ActiveSlots = { activeShooter?: Slot; activeKeeper?: Slot };

/** The server took the kick: for a player whose time ran out (`timeUpSlip`) or who is away (`lazy`). */
export type TakenFor = { timeUpSlip?: boolean; lazy?: boolean };

/**
 * A kick begins. All times are the server's. In the names of messages a round is a kick; the field `round` counts real
 * rounds, of one kick each side.
 */
export type RoundStart = Wind &
  ActiveSlots & {
    /** From 1. */
    kick: number;
    round: number;
    suddenDeath: boolean;
    shooter: Side;
    score: Score;
    swipeOpensAt: number;
    introMs?: number;
    clockStartsAt: number;
    deadline: number;
    seconds: number;
    lesson?: 'shoot' | 'keep';
    itemCaps?: ItemCaps;
    keeperDefence: number;
    contactClip: number;
    /** Seconds from the start of the run-up until the foot meets the ball. */
    contactTime: number;
  };

/** Tells only the shooter that their swipe has been accepted. */
export type RunUpNotice = TakenFor & {
  kick: number;
  shooter: Side;
  contactClip: number;
  contactTime: number;
  weak?: 'late';
};

export type ShotNotice = RunUpNotice & {
  shot: ShotParams;
  /** Seconds from this message until the keeper's screen shows the kick. */
  keeperKick: number;
  keeperDefence: number;
  woodwork3d: boolean;
};

/** The server's verdict on a kick. */
export type RoundResult = TakenFor & {
  kick: number;
  shooter: Side;
  outcome: KickOutcome;
  goal: boolean;
  replay: ShotReplay;
  varCheck?: VarCheck;
  ownGoal?: boolean;
  keeperPinballOut?: boolean;
  woodwork?: WoodworkContact[];
  funBadge?: FunBadge;
  score: Score;
  marks: Marks;
  over: boolean;
  winner: Side | null;
};

export type Celebration = {
  kind: 'goal' | 'save' | 'win' | 'entrance';
  kick: number;
  /** The side that celebrates. */
  by: Side;
  clip?: string;
  /** How the other side reacts. */
  react?: { side: Side; clip: string };
};

export type ItemUsed = {
  kick: number;
  side: Side;
  item: string;
  /** Every item that this side has used in this kick; the newest is last. */
  used: string[];
  capsLeft?: ItemCaps;
  stats?: { defence: number };
  robot?: boolean;
};

/** The state of the match, for a player who comes back to it. */
export type MatchResume = Wind &
  ActiveSlots & {
    you: Side;
    matchId: string;
    phase: 'shoot' | 'dive' | 'show' | 'celebrate' | 'hold' | 'over';
    paused: boolean;
    shootMsLeft?: number;
    /** 0 before the first kick. */
    kick: number;
    round: number;
    suddenDeath: boolean;
    shooter: Side | null;
    /** In the Coach's lesson: what this kick teaches. */
    lesson?: 'shoot' | 'keep';
    keeperDefence?: number;
    score: Score;
    marks: Marks;
    runUp: (TakenFor & { contactClip: number; weak?: 'late'; sinceRunUpMs: number }) | null;
    shot: (ShotNotice & { sinceShotMs: number }) | null;
    lastResult: RoundResult | null;
    items?: DockItem[];
    armed?: string;
    itemCaps?: ItemCaps;
    capsLeft?: ItemCaps;
    /** In the order in which they were used. */
    kickItems?: KickItem[];
    goneSlots?: Slot[];
    comebacksLeft: number;
    opponentConnected: boolean;
  };

/** What has happened to another player's connection. In two against two, `slot` says whose. */
export type PeerNotice = { state: 'waiting' | 'away' | 'back' | 'gone'; seconds?: number; slot?: Slot };

export type MatchRefusal =
  | 'notAShot'
  | 'tooFewPoints'
  | 'tooFast'
  | 'tooQuick'
  | 'tooSlow'
  | 'tooManyPoints'
  | 'offScreen'
  | 'wrongPhase'
  | 'notYourTurn'
  | 'alreadyDived'
  | 'tooEarly'
  | 'limited'
  | 'off'
  | 'noItem'
  | 'itemRole'
  | 'oneItemPerKick'
  | 'itemsOff'
  | 'funChipOnly'
  | 'funCurveOnly'
  | 'itemTwice'
  | 'itemGroup'
  | 'itemClash'
  | 'itemMatchLimit'
  | 'matchCap'
  | 'tooLate'
  | 'badRequest';

/**
 * Every message that a match room sends, by kind. A player's page has its handlers in
 * features/play/live/screen/screen.ts.
 */
export type MatchMessages = {
  welcome: MatchWelcome;
  roundStart: RoundStart;
  runUp: RunUpNotice;
  shot: ShotNotice;
  roundResult: RoundResult;
  celebration: Celebration;
  itemUsed: ItemUsed;
  refused: { type: keyof MatchInputs; reason: MatchRefusal };
  peer: PeerNotice;
  peerGone: { slot: Slot; soloCarry: boolean };
  afkWarn: { strikes: number; max: number };
  emoji: { id: number; from: Side; fromSlot?: Slot };
  watchers: { count: number };
  watcherFace: { id: number; name: string };
  ping: { n: number; rtt?: number };
  resume: MatchResume;
  matchEnd: MatchVerdict;
  matchExtra: { extra: MatchExtra };
  rematchState: RematchState;
  /** The player's seat in the rematch. */
  matched: MatchedSeat;
};

/** Any message of a match room, together with its kind. */
export type MatchMessage = {
  [Kind in keyof MatchMessages]: { kind: Kind; message: MatchMessages[Kind] };
}[keyof MatchMessages];

/** The goalkeeper's dive, as their screen sends it. */
export type DiveInput = {
  target: GoalPoint;
  /** Seconds after the kick. */
  release: number;
  /** The dive was chosen before the kick. */
  early?: true;
};

type Nothing = Record<string, never>;

/**
 * Every message that a player's screen sends to the match room, by kind. The server takes those of the shootout in
 * server/play/shootout/step.ts, under `hears`, and `pong` and `rematch` in server/play/match-room.ts.
 */
export type MatchInputs = {
  /**
   * The answer to a welcome, by which the room knows that it has come. What it says of reviews is ignored: both players'
   * shots hit the same woodwork.
   */
  clientCaps: { woodworkVar: boolean };
  assetsReady: Nothing;
  pong: { n: number };
  shotInput: ShotInput;
  diveInput: DiveInput;
  useItem: { item: string };
  shown: { kick: number };
  done: { kick: number };
  emoji: { id: number };
  lessonGo: Nothing;
  rematch: { revenge?: true };
};
