import type { ErrorReply } from '../refusals.ts';

/** How many new things wait for the player. */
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

/** The first message that the hub sends after each connection. */
export type HubHello = { unread: Unread; publicChannel: string; teamChannel?: string; chat: ChatConfig };

/** Something has happened to the player outside of this page. */
export type Notice =
  | { kind: 'mail' | 'friendsChanged' | 'teamChanged' | 'cupChanged' }
  /** The player left a match while a kick was under way, and now its result stands. */
  | { kind: 'matchSettled' }
  /** Money or items have changed, but not through a purchase of the player's own. */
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

/** `type` is the kind of message that was refused. */
export type HubRefusal = { type: string; error: ErrorReply };

export type HubOwnMessages = {
  hello: HubHello;
  unread: Unread;
  notice: Notice;
  refused: HubRefusal;
  presence: { player: string; presence: Presence };
};

/** Stands in the place of a screen's name while the page can't be seen. */
export const hiddenPage = 'hidden';

export type HubOwnSends = {
  /** The screen that shows, or `hiddenPage`. */
  screen: { name: string };
  /** Asks for news about one topic. It replaces the topic that was watched before. */
  watch: { topic: 'lobby'; stadium: string } | { topic: 'knockout'; id?: string } | { topic: null };
};
