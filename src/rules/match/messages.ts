import type { VarCheck, Verdict } from '../../sim/ball-types.ts';
import type { GoalPoint } from '../../sim/pitch.ts';
import type { ShotReplay, WoodworkContact } from '../../sim/replay.ts';
import type { ShotInput, ShotParams } from '../../sim/shot-types.ts';
import type { PlayerStats } from '../../sim/stat-curves.ts';
import type { FunVariant } from '../items/fun-variants.ts';
import type { MatchExtra, MatchVerdict, RematchState } from './results.ts';
import type { KnockoutPlace, MatchedSeat, MatchMode, SeatPlayer, Side, Slot } from './seats.ts';

export type Score = Record<Side, number>;
/** One for each kick taken; true = a goal. */
export type Marks = Record<Side, boolean[]>;
export type Role = 'shooter' | 'keeper';

export type MatchConfig = {
  match: { kicksEach: number };
  shootSeconds: number;
  comebacksPerMatch: number;
  reconnectSeconds: number;
  /** The match never waits for a lost link. */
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

/** A match item in a player's stock. */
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

/** The first message of a match room. */
export type MatchWelcome = {
  matchId: string;
  you: Side;
  first: Side;
  mySlot?: Slot;
  me: SeatPlayer;
  opponent: SeatPlayer;
  /** Two against two: who stands in each slot. */
  rosters?: Record<Side, SeatPlayer[]>;
  stadium: string;
  mode: MatchMode;
  /** Multiplies fee and prize. */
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
  /** Content packs that the match needs. */
  packs?: string[];
};

export type Wind = { windAccel?: number; windAccelZ?: number; windAngleDeg?: number; windLevel?: number };

/** Who takes a kick in two against two. */
export type ActiveSlots = { activeShooter?: Slot; activeKeeper?: Slot };

/** The server took the kick for a player whose time ran out (`timeUpSlip`) or who is away (`lazy`). */
export type TakenFor = { timeUpSlip?: boolean; lazy?: boolean };

/** Moments are server time. */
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
    /** Seconds from the run-up's start to the foot at the ball. */
    contactTime: number;
  };

/** To the shooter alone: his swipe was taken. */
export type RunUpNotice = TakenFor & {
  kick: number;
  shooter: Side;
  contactClip: number;
  contactTime: number;
  weak?: 'late';
};

export type ShotNotice = RunUpNotice & {
  shot: ShotParams;
  /** Seconds from this message to the kick on the keeper's screen. */
  keeperKick: number;
  keeperDefence: number;
  woodwork3d: boolean;
};

export type RoundResult = TakenFor & {
  kick: number;
  shooter: Side;
  outcome: Verdict;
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
  /** Who celebrates. */
  by: Side;
  clip?: string;
  /** How the other side takes it. */
  react?: { side: Side; clip: string };
};

export type ItemUsed = {
  kick: number;
  side: Side;
  item: string;
  /** All of that side's items in this kick, this one last. */
  used: string[];
  capsLeft?: ItemCaps;
  stats?: { defence: number };
  robot?: boolean;
};

/** Where the match stands, for a player who comes back. */
export type MatchResume = Wind &
  ActiveSlots & {
    you: Side;
    matchId: string;
    phase: 'shoot' | 'dive' | 'show' | 'celebrate' | 'hold' | 'over';
    paused: boolean;
    shootMsLeft?: number;
    /** 0 in the face-off. */
    kick: number;
    round: number;
    suddenDeath: boolean;
    shooter: Side | null;
    /** The Coach's lesson that this kick still is. */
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
    /** In the order of their use. */
    kickItems?: KickItem[];
    goneSlots?: Slot[];
    comebacksLeft: number;
    opponentConnected: boolean;
  };

/** What became of the other player's link. Among four, `slot` says whose. */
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

/** What a match room says, by kind. */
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
  /** The seat of the rematch. */
  matched: MatchedSeat;
};

/** One message with its kind. */
export type MatchMessage = {
  [Kind in keyof MatchMessages]: { kind: Kind; message: MatchMessages[Kind] };
}[keyof MatchMessages];

/** The keeper's choice as it is sent. */
export type DiveInput = {
  target: GoalPoint;
  /** Seconds after the kick. */
  release: number;
  /** Chosen before the kick. */
  early?: true;
};

type Nothing = Record<string, never>;

/** What a player's screen says to the room, by kind. */
export type MatchInputs = {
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
