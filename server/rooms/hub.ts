import { CloseCode } from '@colyseus/core';
import type { HubHello, HubRefusal, Unread } from '../../src/net/hub-messages.ts';
import { type Fields, isRecord } from '../fields.ts';
import { isStadiumId } from '../stadiums.ts';
import { type GameClient, GameRoom } from './game-room.ts';
import { lobby } from './lobby.ts';
import { online } from './online.ts';

/** Chat, friends, news and mail have nothing to count yet. */
const unread: Unread = {
  chat: { public: 0, team: 0, private: 0 },
  friends: 0,
  news: 0,
  inbox: 0,
};

/** The one long-lived room of every signed-in player. */
export class HubRoom extends GameRoom {
  /** Nothing here has a shared state to send out; the clock alone ticks. */
  override patchRate = 1000;
  override autoDispose = false;
  #closeLobby = lobby.open();

  override onCreate() {
    this.onMessage('watch', (client: GameClient, message) =>
      this.#watch(client, isRecord(message) ? message : {}),
    );
    this.onMessage('chatSend', (client: GameClient) => {
      client.send('refused', { type: 'chatSend', error: { error: 'off' } } satisfies HubRefusal);
    });
    this.onMessage('chatRead', (client: GameClient) => client.send('unread', unread));
  }

  override onJoin(client: GameClient) {
    super.onJoin(client);
    const { player } = client.auth!;
    const older = online.connect(player, client);
    // The client takes this code for "signed in elsewhere" and stays away.
    older?.leave(CloseCode.CONSENTED);
    client.send('hello', {
      unread,
      publicChannel: 'public:world',
      chat: { emoji: 4, phrasesOnly: false },
    } satisfies HubHello);
  }

  override onLeave(client: GameClient) {
    const { player } = client.auth!;
    if (online.disconnect(player, client)) lobby.watch(player, null);
  }

  override onDispose() {
    this.#closeLobby();
    super.onDispose();
  }

  #watch(client: GameClient, { topic, stadium }: Fields) {
    const { player } = client.auth!;
    if (topic !== 'lobby') lobby.watch(player, null);
    else if (isStadiumId(stadium)) lobby.watch(player, stadium);
  }
}
