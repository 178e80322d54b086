import { ApiError } from '../../net/api.ts';
import { session } from '../../net/session.ts';
import type { ChatConfig } from '../../rules/hub.ts';
import type { ErrorReply } from '../../rules/refusals.ts';

type Unsubscribe = () => void;

export type ChatSender = {
  id: string | number | null;
  name: string;
  nation?: string | null;
  level?: number;
};

/** What a line says: typed words, a ready phrase, a face or a sticker. */
export type ChatContent = { text?: string; phrase?: string; emoji?: number; sticker?: number };

export type FunRoomResult = {
  /** null for a draw. */
  winner: 'home' | 'away' | null;
  score: { home: number; away: number };
  variant?: string;
  homeNames?: string[];
  awayNames?: string[];
};

export type FunRoomCard = { roomId: string; status: string; result?: FunRoomResult | null };

export type ChatMessage = ChatContent & {
  id: string;
  channel: string;
  /** Server time. */
  at: number;
  from: ChatSender;
  hidden?: boolean;
  reply?: (ChatContent & { id: string; from: ChatSender; hidden?: boolean }) | null;
  game?: { key: string; params?: Record<string, string | number | null> } | null;
  fun?: FunRoomCard | null;
};

/** Whoever carries the chat: the hub while a player is signed in, else a service that is always offline. */
export type ChatService = {
  unread: { public: number; team: number; private: number };
  config: ChatConfig | null;
  send: (channel: string, content: ChatContent & { replyTo?: string }) => Promise<unknown>;
  history: (channel: string) => Promise<ChatMessage[]>;
  talks: () => Promise<unknown[]>;
  channel: (tab: string) => string | null;
  read: (channel: string | null) => void;
  onChange: (listener: () => void) => Unsubscribe;
  onMessage?: (listener: (message: ChatMessage) => void) => Unsubscribe;
  status?: () => { state: string; refusal: ErrorReply | null };
  reconnect?: () => void;
  onFunCard?: (listener: (news: { channel: string; card: FunRoomCard }) => void) => Unsubscribe;
  onFunActive?: (listener: (news: { channel: string; rooms: FunRoomCard[] }) => void) => Unsubscribe;
  activeFunRooms?: (channel: string) => FunRoomCard[];
};

export const stubChatService = (): ChatService => ({
  unread: { public: 0, team: 0, private: 0 },
  config: null,
  async send() {
    throw session.state === 'offline'
      ? new ApiError(0, { error: 'noNetwork' })
      : new ApiError(503, { error: 'off' });
  },
  history: async () => [],
  talks: async () => [],
  channel: tab => (tab === 'public' && session.me ? `public:${session.me.homeStadium ?? 'lobby'}` : null),
  read: () => {},
  onChange: () => () => {},
  onMessage: () => () => {},
});
