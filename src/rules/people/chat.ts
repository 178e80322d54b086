import type { FunRoomCard } from '../match/fun.ts';

export const chatRules = { maxLetters: 200, publicMinLevel: 3, phrasesOnly: false, emoji: 4, stickers: true };

/** So many of a channel's newest messages the server stores, and the page keeps in memory. */
export const keptMessages = 100;

export const chatPhrases = ['gg', 'goodLuck', 'rematch', 'niceSave', 'wow', 'thanks'] as const;
export const lineReportReasons = ['abuse', 'spam', 'cheat', 'other'] as const;

export const publicChannel = 'public:world';
export const teamChannel = (team: string) => `team:${team}`;

export const chatTabs = ['public', 'team', 'private'] as const;
export type ChatTab = (typeof chatTabs)[number];

export const channelKind = (channel: string) => chatTabs.find(kind => channel.startsWith(`${kind}:`));

/** null stands for the game itself. */
export type ChatSender = { id: string | null; name: string; nation?: string | null; level?: number };

/** What a line says: typed text, a ready phrase, a face or a sticker. */
export type ChatContent = { text?: string; phrase?: string; emoji?: number; sticker?: number };

export type ChatMessage = ChatContent & {
  id: string;
  /** A private channel is named after the other player: `private:K7M2QX9A`. */
  channel: string;
  /** Server time. */
  at: number;
  from: ChatSender;
  hidden?: boolean;
  reply?: (ChatContent & { id: string; from: ChatSender; hidden?: boolean }) | null;
  game?: { key: string; params?: Record<string, string | number | null> } | null;
  fun?: FunRoomCard | null;
};

export type ChatPartner = ChatSender & { id: string };

export type Talk = { with: ChatPartner; last: ChatContent | null; unread: number };

export type ChatCalls = {
  /** Oldest first. */
  'GET /chat/history': { query: { channel: string }; answer: { items: ChatMessage[] } };
  /** Newest first. */
  'GET /chat/talks': { answer: { talks: Talk[] } };
  'POST /chat/report': { body: { message: string; reason: (typeof lineReportReasons)[number] } };
};

export type ChatMessages = {
  chat: { message: ChatMessage };
  funCard: { channel: string; card: FunRoomCard };
  funActive: { channel: string; rooms: FunRoomCard[] };
};

export type ChatSends = {
  chatSend: { channel: string; replyTo?: string } & ChatContent;
  chatRead: { channel: string };
};
