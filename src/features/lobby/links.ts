import type { LobbyRowItem } from '../../lobby-row/item.ts';
import { openPlayerCard } from '../../panels/player-card.ts';
import { isStadiumId } from '../../rules/match/stadiums.ts';
import type { LobbyPerson } from '../../rules/people/lobby.ts';
import type { ErrorReply } from '../../rules/refusals.ts';
import type { Shell } from '../../shell/context.ts';
import type { PlainFeature } from '../../shell/feature-names.ts';
import { openGuarded } from '../../shell/guarded.ts';
import { isTutorialLocked } from '../../stores/coach-lock.ts';

/** The feature that each entrance or figure opens. */
const lobbyTargets: Record<string, PlainFeature | undefined> = {
  play: 'play',
  you: 'profile',
  legend: 'legend',
  knockout: 'knockout',
  champions: 'champions',
  cup: 'cup',
  wheel: 'wheel',
  betting: 'bet',
  boss: 'boss',
  market: 'market',
};

/**
 * Opens what the row has brought to the front. During the lessons with the Coach, only the Coach can be opened.
 */
export const openRowItem = (nav: Shell['nav'], figure: LobbyRowItem) => {
  const { kind, id, person } = figure;
  if (isTutorialLocked()) {
    if (kind === 'boss') nav.open('coach', { figure });
    return;
  }
  const target = lobbyTargets[id];
  if (person) openPlayerCard(person, figure);
  else if (target) openGuarded(target);
};

/** A key that changes only when a real player has come or gone. */
export const realPeopleKey = (people: readonly LobbyPerson[]) =>
  people
    .flatMap(({ id }) => id ?? [])
    .sort()
    .join();

type LinkParts = {
  ask(): Promise<{ stadium: string; moved?: { error: ErrorReply } }>;
  /** The stadium that the phone has kept, if any. When that one is closed, the lobby may be in another. */
  current(): string | undefined;
  open(stadium: string): void;
  say(refusal: ErrorReply): void;
};

/** Asks the server, until it has answered once for each player, which stadium their lobby is in, and goes there. */
export const followStadiumLink = ({ ask, current, open, say }: LinkParts) => {
  let askedFor: string | null = null;
  return async (player: string) => {
    if (player === askedFor) return;
    askedFor = player;
    const before = current();
    const link = await ask().catch(() => null);
    if (player !== askedFor) return;
    if (!link) askedFor = null; // The lobby stays where it is, until somebody asks again.
    // What the player has chosen meanwhile is newer than the answer.
    if (!isStadiumId(link?.stadium) || current() !== before) return;
    if (link.stadium !== current()) open(link.stadium);
    if (link.moved?.error) say(link.moved.error);
  };
};
