/*
 * Sets out what the chat needs from its carrier and builds the service used when there is no
 * connection to the hub. That service answers reads with empty results or null, so they need no
 * error handling, while sending rejects with an ApiError. Its subscriptions never call their
 * listeners, and ending them does nothing.
 */
import type { Unsubscribe } from '../../base/signal.ts';
import { ApiError } from '../../net/api.ts';
import { session } from '../../net/session.ts';
import type { ChatContent, ChatMessage, FunRoomCard, Talk } from '../../rules/people/chat.ts';
import type { ChatConfig } from '../../rules/people/hub.ts';
import type { ErrorReply } from '../../rules/refusals.ts';

export type { ChatContent, ChatMessage, FunRoomCard } from '../../rules/people/chat.ts';

/** What carries the chat: the hub while a player is signed in, otherwise a service that is always offline. */
export type ChatService = {
  unread: { public: number; team: number; private: number };
  config: ChatConfig | null;
  send: (channel: string, content: ChatContent & { replyTo?: string }) => Promise<unknown>;
  history: (channel: string) => Promise<ChatMessage[]>;
  talks: () => Promise<Talk[]>;
  channel: (tab: string) => string | null;
  read: (channel: string | null) => void;
  onChange: (listener: () => void) => Unsubscribe;
  onMessage: (listener: (message: ChatMessage) => void) => Unsubscribe;
  status: () => { state: string; refusal: ErrorReply | null } | null;
  reconnect: () => void;
  onFunCard: (listener: (news: { channel: string; card: FunRoomCard }) => void) => Unsubscribe;
  onFunActive: (listener: (news: { channel: string; rooms: FunRoomCard[] }) => void) => Unsubscribe;
  activeFunRooms: (channel: string) => FunRoomCard[];
};

const neverTells = (): Unsubscribe => () => {};

export const stubChatService = (): ChatService => ({
  unread: { public: 0, team: 0, private: 0 },
  config: null,
  // Being async, this rejects its promise rather than throwing at the call. The session's state is
  // read on each call: 'offline' gives status 0 with 'noNetwork', any other state 503 with 'off'.
  async send() {
    throw session.state === 'offline'
      ? new ApiError(0, { error: 'noNetwork' })
      : new ApiError(503, { error: 'off' });
  },
  history: async () => [],
  talks: async () => [],
  // Without a homeStadium the public tab maps to 'public:lobby'. Other tabs, or no player, give
  // null.
  channel: tab => (tab === 'public' && session.me ? `public:${session.me.homeStadium ?? 'lobby'}` : null),
  read: () => {},
  status: () => null,
  reconnect: () => {},
  activeFunRooms: () => [],
  onChange: neverTells,
  onMessage: neverTells,
  onFunCard: neverTells,
  onFunActive: neverTells,
});
