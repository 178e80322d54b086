import { openPlayerCard } from '../../panels/player-card.ts';
import type { LobbyPerson } from '../../rules/lobby.ts';
import type { ErrorReply } from '../../rules/refusals.ts';
import { isStadiumId } from '../../rules/stadiums.ts';
import type { Shell } from '../../shell/context.ts';
import type { PlainFeature } from '../../shell/feature-names.ts';
import { openGuarded } from '../../shell/guarded.ts';
import { isTutorialLocked } from '../../stores/coach-lock.ts';
import type { LobbyRowItem } from './row/item.ts';

/** Which feature stands behind an entrance or a figure. */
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

/** Opens what the row has brought to the front. While the Coach holds the player, only he answers. */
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

/** Changes exactly when the set of real people does. */
export const realPeopleKey = (people: readonly LobbyPerson[]) =>
  people
    .flatMap(({ id }) => id ?? [])
    .sort()
    .join();

type LinkParts = {
  ask(): Promise<{ stadium: string; moved?: { error: ErrorReply } }>;
  current(): string;
  open(stadium: string): void;
  say(refusal: ErrorReply): void;
};

/** Asks once for each player which stadium his lobby stands in, and goes there. */
export const followStadiumLink = ({ ask, current, open, say }: LinkParts) => {
  let askedFor: string | null = null;
  return async (player: string) => {
    if (player === askedFor) return;
    askedFor = player;
    const link = await ask().catch(() => null); // The lobby stays where it is.
    if (player !== askedFor || !isStadiumId(link?.stadium)) return;
    if (link.stadium !== current()) open(link.stadium);
    if (link.moved?.error) say(link.moved.error);
  };
};
