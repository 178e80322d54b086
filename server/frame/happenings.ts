import { guarded } from '../../src/base/signal.ts';
import type { MatchMode } from '../../src/rules/match/seats.ts';
import type { Story } from '../../src/rules/people/news.ts';
import type { Body } from '../../src/rules/people/people.ts';
import type { MatchReport } from '../play/mode.ts';
import type { Counted } from '../players/counts.ts';
import { reading } from './database.ts';
import { allFamilies } from './family.ts';

/** What one family says and any other may hear, a line each. Players are named by their ids. */
export type Happenings = {
  playerCreated: { player: string };
  /** A player of an earlier game has just been created anew, and brings these items and this team along. */
  accountMoved: { player: string; items: string[]; team: string | null };
  /** Once for each level on the way. */
  levelReached: { player: string; level: number };
  /** After the player's `hello`, at every join. */
  hubJoined: { player: string };
  hubLeft: { player: string };
  /** The player came or went, began or ended a search or a match, or can or can't be called to one any more. */
  presenceChanged: { player: string };
  /** The player's name, country or clothes. */
  personChanged: { player: string };
  bodyChanged: { player: string; body: Body };
  /** Before a search, a pairing or a match. A listener may refuse it. */
  wantsToPlay: { player: string; mode: MatchMode };
  /** Likewise. */
  wantsToChallenge: { challenger: string; target: string };
  /** The first wants nothing more to do with the other: whatever joins the two ends here. */
  playerBlocked: { player: string; other: string };
  /** The first has nothing against the other any more. */
  playerUnblocked: { player: string; other: string };
  /** Also of a void one. Its fees, prizes and XP are paid by then. */
  matchEnded: MatchReport;
  /** The player leaves or is removed. A listener may refuse it. */
  wantsToLeaveTeam: { player: string; team: string };
  /** The player has joined or left it. */
  teamChanged: { player: string; team: string };
  newsworthy: Story;
  counted: { player: string; what: Counted };
};

const listenersTo = <Kind extends keyof Happenings>(kind: Kind) =>
  allFamilies().flatMap(({ hears }) => hears?.[kind] ?? []);

/**
 * Tells every family that listens: `happened('teamChanged', { player, team })`. The listeners run at once and in the same
 * transaction, so if one of them throws, nothing has happened.
 */
export const happened = <Kind extends keyof Happenings>(kind: Kind, what: Happenings[Kind]) =>
  reading(() => {
    for (const hear of listenersTo(kind)) reading(() => hear(what));
  });

/**
 * The same for what no transaction can take back, such as a lost connection. A listener that fails, because the disk is
 * full for example, stops neither the others nor whoever tells it.
 */
export const hasHappened = <Kind extends keyof Happenings>(kind: Kind, what: Happenings[Kind]) => {
  for (const hear of listenersTo(kind)) guarded(() => reading(() => hear(what)));
};
