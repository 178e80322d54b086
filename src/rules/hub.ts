import type { ErrorReply } from './refusals.ts';

/** Counters of what the player hasn't seen. */
export type Unread = {
  chat: { public: number; team: number; private: number };
  friends: number;
  news: number;
  inbox: number;
};

export type ChatConfig = {
  maxLetters?: number;
  publicMinLevel?: number;
  phrasesOnly?: boolean;
  emoji?: number;
  stickers?: boolean;
};

/** The hub's first message at each join. */
export type HubHello = { unread: Unread; publicChannel: string; teamChannel?: string; chat: ChatConfig };

/** Something that happened to the player elsewhere. */
export type Notice =
  | { kind: 'mail' | 'friendsChanged' | 'teamChanged' | 'cupChanged' }
  /** Money or items changed from outside: never sent for the player's own purchase. */
  | { kind: 'wallet' }
  | { kind: 'friendRequest'; from: Named }
  | { kind: 'friendAccepted'; by: Named }
  | { kind: 'teamInvite'; from: Named; team: Named }
  | { kind: 'teamJoined'; team: Named }
  | { kind: 'cupOpen'; name: string }
  | { kind: 'cupOver'; name: string; place?: number }
  | KnockoutNotice;

export type KnockoutNotice = {
  kind: 'knockoutStarted' | 'knockoutWon' | 'knockoutOut' | 'knockoutCancelled';
  cash?: number;
  bracketId?: string;
};

type Named = { name: string };

export type Presence = {
  state: 'free' | 'busy' | 'match' | 'offline';
  stadium?: string;
  mode?: string;
  lastOnline?: number;
};

export const isWatching = (presence: Presence | null | undefined) =>
  presence?.state === 'busy' && presence.mode === 'watch';

/** `type` is the kind of the message that was refused. */
export type HubRefusal = { type: string; error: ErrorReply };

export type HubOwnMessages = {
  hello: HubHello;
  unread: Unread;
  notice: Notice;
  refused: HubRefusal;
  presence: { player: string; presence: Presence };
};

export type HubOwnSends = {
  screen: { name: string };
  /** A player watches one thing at a time: whoever serves another topic lets go of him. */
  watch: { topic: 'lobby'; stadium: string } | { topic: 'knockout'; id?: string } | { topic: null };
  chatSend: {
    channel: string;
    replyTo?: string;
    emoji?: number;
    sticker?: number;
    phrase?: string;
    text?: string;
  };
  chatRead: { channel: string };
};
