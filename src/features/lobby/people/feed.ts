import { robotRoster } from '../../../lobby-row/people/roster.ts';
import type { Api } from '../../../net/api.ts';
import type { Hub } from '../../../net/hub.ts';
import type { Session } from '../../../net/session.ts';
import type { LobbyPeople } from '../../../rules/people/lobby.ts';

type FeedParts = {
  api: Pick<Api, 'call'>;
  session: Pick<Session, 'me'>;
  hub: Pick<Hub, 'on' | 'onState' | 'send'>;
  /** Whether the lobby is on screen. */
  top(): boolean;
  onPeople(lobby: LobbyPeople): void;
};

/** The people in the lobby of one stadium: those that the server names, or robots when it can't be asked. */
export const lobbyPeopleFeed = ({ api, session, hub, top, onPeople }: FeedParts) => {
  let shown = { stadium: '', level: 0, online: false };

  const rewatch = () => {
    if (shown.online && top()) hub.send('watch', { topic: 'lobby', stadium: shown.stadium });
  };
  const deliver = (lobby: LobbyPeople) => {
    if (lobby.stadium === shown.stadium) onPeople(lobby);
  };
  let pushes = 0;
  const subscriptions = [
    hub.on('lobby', lobby => {
      if (!shown.online) return;
      if (lobby.stadium === shown.stadium) pushes += 1;
      deliver(lobby);
    }),
    hub.on('hello', rewatch),
    hub.onState(state => state === 'open' && rewatch()),
  ];

  return {
    rewatch,

    async show(stadium: string, level: number) {
      // Not its state: that changes for a moment whenever the connection is tried, and everybody would go and come.
      const online = session.me !== null;
      if (stadium === shown.stadium && level === shown.level && online === shown.online) return;
      const own = { stadium, level, online };
      shown = own;
      const robots = (): LobbyPeople => ({ stadium, people: robotRoster(stadium, level) });
      if (!online) return deliver(robots());
      rewatch();
      const pushesBefore = pushes;
      const lobby = await api.call('GET /lobby/:stadium', { params: { stadium } }).catch(robots);
      // What the hub has sent meanwhile is newer, and won't be sent again.
      if (shown === own && pushes === pushesBefore) deliver(lobby);
    },

    stop() {
      for (const end of subscriptions) end();
      if (shown.online) hub.send('watch', { topic: null });
      shown = { stadium: '', level: 0, online: false };
    },
  };
};
