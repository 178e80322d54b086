import { ownLobbyState, personAvailability } from '../../../lobby-row/people/person.ts';
import { hub } from '../../../net/hub.ts';
import type { LobbyState, StadiumEntry } from '../../../rules/people/lobby.ts';
import type { AppContext } from '../../../shell/context.ts';
import { realPeopleKey } from '../links.ts';
import { lobbyPeopleFeed } from './feed.ts';

type PeopleParts = {
  game: Pick<AppContext, 'api' | 'session' | 'row'>;
  top(): boolean;
  /** Called when a real player has come or gone. */
  onReals(): void;
};

/** Puts the people of a stadium's lobby into the row. */
export const wireLobbyPeople = ({ game: { api, session, row }, top, onReals }: PeopleParts) => {
  let serverState: LobbyState | null = null;
  let reals = '';
  const feed = lobbyPeopleFeed({
    api,
    session,
    hub,
    top,
    onPeople({ people, me }) {
      serverState = me ?? null;
      row.setPeople(people);
      const before = reals;
      reals = realPeopleKey(people);
      if (reals !== before) onReals();
    },
  });
  return {
    show: (stadium: string) => void feed.show(stadium, session.me?.level ?? 1),
    /** The state in which the others see the player. */
    ownState(stadium: StadiumEntry | null) {
      const online = session.me !== null;
      const gold = session.me?.wallet?.gold ?? null;
      return ownLobbyState(personAvailability({ online, gold, fee: stadium?.feeNow ?? null }), serverState);
    },
    rewatch: feed.rewatch,
    stop: feed.stop,
  };
};
