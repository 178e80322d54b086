import type { Cleanups } from '../../../base/cleanups.ts';
import type { KeeperInGoal } from '../../../match/kick/in-goal.ts';
import type { OnlinePlay } from '../../../match/online/play.ts';
import type { MatchLink } from '../../../net/match/link.ts';
import type { Marks, MatchInputs, MatchWelcome, Score } from '../../../rules/match/messages.ts';
import type { MatchVerdict } from '../../../rules/match/results.ts';
import { type SeatPlayer, type Side, type Slot, sideOfSlot, swapSide } from '../../../rules/match/seats.ts';
import type { AppContext } from '../../../shell/context.ts';
import type { Verdict } from '../../../sim/index.ts';
import { textCatalogue } from '../../../text/index.ts';
import type { MatchScreenArgs } from './args.ts';
import type { LiveHud } from './hud.ts';
import type { LiveItems } from './items.ts';
import type { KickSync } from './kick-sync.ts';
import { readRoomSettings } from './room-settings.ts';
import type { MatchSounds } from './sounds.ts';

/** The kick on the screen. Each gets a record of its own, so that nothing of one can reach into the next. */
export type LiveKick = {
  sync: KickSync;
  introPassed: boolean;
  whistleDue: boolean;
  /** Server time; null for a kick without a clock, and while the match waits for somebody. */
  clock: { startsAt: number; deadline: number } | null;
  clockStarted: boolean;
  timeUpTold: boolean;
  speedShown: boolean;
  suspensePlayed: boolean;
  /** What this screen's flight came to before any replay, and what it came to last. */
  firstDrawn: Verdict | null;
  finalDrawn: Verdict | null;
  /** This screen's keeper and flight time when the verdict came. */
  atVerdict: { keeper: KeeperInGoal; flightTime: number | null } | null;
  replayAt: number | null;
};

export const nobody = (name: string): SeatPlayer => ({
  id: null,
  name,
  nation: null,
  level: null,
  winRate: null,
  outfit: [],
});

/** A side of two goes by both its names. */
export const withTeamName = (player: SeatPlayer, team: readonly (SeatPlayer | null)[] = []): SeatPlayer => {
  const names = team.flatMap(member => (member ? [member.name] : []));
  return names.length > 1 ? { ...player, name: names.join(' & ') } : player;
};

/** All that the match screen knows of its match. */
export class MatchState {
  readonly args: MatchScreenArgs;
  welcome: MatchWelcome | null = null;
  settings = readRoomSettings();
  you: Side;
  me: SeatPlayer;
  them: SeatPlayer;
  score: Score = { home: 0, away: 0 };
  marks: Marks = { home: [], away: [] };

  /** The screen's own clock in ms: it moves only with the frames. */
  now = 0;
  kick: LiveKick | null = null;
  /** Messages of a kick before this one are old. */
  oldestKick = 0;
  /** Two against two: who has the ball. */
  slots: { shooter: Slot; keeper: Slot } | null = null;

  cuts = 0;
  tooLate = false;
  leaving = false;
  ended: MatchVerdict | null = null;

  constructor(args: MatchScreenArgs) {
    const { matched } = args;
    this.args = args;
    this.you = matched?.you ?? 'home';
    this.me = matched?.me ?? nobody(textCatalogue.lobby.you);
    this.them = matched?.opponent ?? nobody('…');
  }

  get mode() {
    return this.welcome?.mode ?? this.args.matched?.mode;
  }
  get stadium() {
    return this.welcome?.stadium ?? this.args.matched?.stadium;
  }
  get fun() {
    return this.welcome?.fun ?? null;
  }
  /** Only in two against two. */
  get rosters() {
    return this.fun?.format === '2v2' ? (this.welcome?.rosters ?? null) : null;
  }
  /** The player's teammate takes this kick. */
  get watching() {
    const mine = this.welcome?.mySlot;
    return (
      this.slots !== null && mine !== undefined && mine !== this.slots.shooter && mine !== this.slots.keeper
    );
  }
  /** Nothing is left to play for on this screen. */
  get finished() {
    return this.leaving || this.ended !== null;
  }

  rosterEntry(slot: Slot): SeatPlayer | undefined {
    return this.rosters?.[sideOfSlot(slot)][slot.endsWith(':1') ? 1 : 0];
  }

  greet(welcome: MatchWelcome) {
    const { you, me, opponent } = welcome;
    this.welcome = welcome;
    this.settings = readRoomSettings(welcome.config);
    this.you = you;
    this.me = withTeamName(me, this.rosters?.[you]);
    this.them = withTeamName(opponent, this.rosters?.[swapSide(you)]);
  }

  takeScore({ score, marks = this.marks }: { score: Score; marks?: Marks }) {
    this.score = score;
    this.marks = marks;
  }
}

/** What every part of the match screen works with. */
export type Live = {
  game: AppContext;
  /** The screen's element. */
  host: HTMLElement;
  conn: MatchLink;
  state: MatchState;
  play: OnlinePlay;
  hud: LiveHud;
  items: LiveItems;
  sounds: MatchSounds;
  cleanups: Cleanups;
};

/** For what belongs to this moment: a line that is cut would keep it, and say it in the middle of a later one. */
export const sendNow = <Kind extends keyof MatchInputs>(
  { conn }: Pick<Live, 'conn'>,
  kind: Kind,
  message: MatchInputs[Kind],
) => {
  if (conn.state === 'open') conn.send(kind, message);
};

export const closeInput = ({ play }: Live) => {
  play.shooterOpen = false;
  play.keeperOpen = false;
};
