import type { Cleanups } from '../../../base/cleanups.ts';
import type { SideSeat } from '../../../match/face-off/card.ts';
import type { HudRole, HudTeam } from '../../../match/hud/state.ts';
import { type WindInfo, windInfo } from '../../../match/hud/wind.ts';
import type { OnlinePlay } from '../../../match/online/online-play.ts';
import { matchLinkConfig } from '../../../net/match/config.ts';
import type { MatchLink } from '../../../net/match/link.ts';
import type { Marks, MatchInputs, MatchResume, MatchWelcome, Score } from '../../../rules/match/messages.ts';
import type { MatchVerdict } from '../../../rules/match/results.ts';
import { type SeatPlayer, type Side, type Slot, sideOfSlot, swapSide } from '../../../rules/match/seats.ts';
import type { AppContext } from '../../../shell/context.ts';
import { textCatalogue } from '../../../text/index.ts';
import type { MatchScreenArgs } from './args.ts';
import type { LiveKick } from './kick/live-kick.ts';
import { readRoomSettings } from './room-settings.ts';
import type { LiveHud } from './screen/hud.ts';
import type { LiveItems } from './screen/items.ts';
import type { MatchSounds } from './screen/sounds.ts';

export const nobody = (name: string): SeatPlayer => ({
  id: null,
  name,
  nation: null,
  level: null,
  winRate: null,
  outfit: [],
});

/** In two against two, a side is called by the names of both its players. */
export const withTeamName = (player: SeatPlayer, team: readonly (SeatPlayer | null)[] = []): SideSeat => {
  const names = team.flatMap(member => (member ? [member.name] : []));
  return names.length > 1 ? { ...player, name: names.join(' & '), names } : player;
};

/** All that the match screen knows of its match. */
export class MatchState {
  readonly args: MatchScreenArgs;
  welcome: MatchWelcome | null = null;
  settings = readRoomSettings();
  you: Side;
  me: SideSeat;
  them: SideSeat;
  score: Score = { home: 0, away: 0 };
  marks: Marks = { home: [], away: [] };

  /** The screen's own clock in ms. It moves only with the frames. */
  now = 0;
  kick: LiveKick | null = null;
  /** Messages about kicks before this one are too old to count. */
  oldestKick = 0;
  /** The turn that the HUD shows. */
  turn: { role: HudRole; round: number; suddenDeath: boolean } | null = null;
  wind: WindInfo | null = null;
  /** Two against two: the two who play this kick. */
  slots: { shooter: Slot; keeper: Slot } | null = null;
  team: HudTeam = {};
  /** After the last kick: "Match Over!", and then the winner and the loser. */
  closing: 'matchOver' | 'endShot' | null = null;
  /** This screen is done with the kick, or with the match, and the other player's isn't yet. */
  isAhead = false;

  /** How often this player's connection was lost. */
  cuts = 0;
  /** The connection was silent for a while before it broke: the first kick may have been taken meanwhile. */
  mayHaveMissedKick = false;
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
  /** null except in two against two. */
  get rosters() {
    return this.fun?.format === '2v2' ? (this.welcome?.rosters ?? null) : null;
  }
  /** Whether the player sits this kick out, because their teammate plays it. */
  get sitsOut() {
    const mine = this.welcome?.mySlot;
    return (
      this.slots !== null && mine !== undefined && mine !== this.slots.shooter && mine !== this.slots.keeper
    );
  }
  /**
   * Whether the match has begun. The first kick counts as soon as it is on its way: it is played out, even if
   * somebody leaves.
   */
  get begun() {
    const taken = this.marks.home.length + this.marks.away.length > 0;
    return taken || this.mayHaveMissedKick || this.kick?.begun === true;
  }
  /** Whether the last kick has been taken. What follows changes nothing about the result. */
  get lastKickTaken() {
    return this.kick?.result?.over === true;
  }
  /** Whether there is nothing left to play for on this screen. */
  get finished() {
    return this.leaving || this.ended !== null;
  }

  rosterEntry(slot: Slot): SeatPlayer | undefined {
    return this.rosters?.[sideOfSlot(slot)][slot.endsWith(':1') ? 1 : 0];
  }

  greet(welcome: MatchWelcome) {
    const { you, me, opponent } = welcome;
    this.welcome = welcome;
    this.cuts = 0; // Whoever is welcomed again has yet to sit down, as the server sees it.
    this.settings = readRoomSettings(welcome.config);
    this.you = you;
    this.me = withTeamName(me, this.rosters?.[you]);
    this.them = withTeamName(opponent, this.rosters?.[swapSide(you)]);
  }

  /** `quietMs`: for how long nothing had come over the connection when it was lost. */
  loseConnection(quietMs: number) {
    this.cuts += 1;
    this.mayHaveMissedKick ||= quietMs > matchLinkConfig.timeUpQuietMs;
  }

  /** Takes the match's state after a lost connection or a reload. */
  goOn(resume: MatchResume) {
    this.mayHaveMissedKick = false;
    this.you = resume.you;
    this.cuts = Math.max(0, this.settings.comebacks - resume.comebacksLeft);
    this.oldestKick = resume.kick;
    this.wind = windInfo(resume);
    this.closing = null;
    this.takeScore(resume);
  }

  takeScore({ score, marks = this.marks }: { score: Score; marks?: Marks }) {
    this.score = score;
    this.marks = marks;
  }
}

/** What every part of the match screen works with. */
export type MatchDesk = {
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

/**
 * Sends what only counts at this moment. While the connection is lost it would be kept, and arrive much too late.
 */
export const sendNow = <Kind extends keyof MatchInputs>(
  { conn }: Pick<MatchDesk, 'conn'>,
  kind: Kind,
  message: MatchInputs[Kind],
) => {
  if (conn.state === 'open') conn.send(kind, message);
};

/** Ends all input and the clock, when there is nothing for the player to do. */
export const closeInput = ({ play, state }: MatchDesk) => {
  play.shooterOpen = false;
  play.keeperOpen = false;
  if (state.kick) state.kick.clock = null;
};
