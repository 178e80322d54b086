import { session } from '../net/session.ts';
import type { ChatMessage, ChatSender, FunRoomCard } from './chat-service.ts';
import { phraseWords } from './chat-words.ts';
import { neighbour, openFeature } from './neighbours.ts';

type Unsubscribe = () => void;

/** The chat panel as it registers itself while it is open. */
export type ChatPanel = { retarget: (options: unknown) => void; sheet: { close: () => void } };

let panel: ChatPanel | null = null;
const panelListeners = new Set<(open: boolean) => void>();

const tellPanelListeners = (open: boolean) => {
  for (const listener of [...panelListeners]) {
    try {
      listener(open);
    } catch (error) {
      console.error(error);
    }
  }
};

export const openChatPanel = (): ChatPanel | null => panel;
export const chatOpen = (): boolean => panel !== null;

export const closeChat = (): void => {
  const closing = panel;
  panel = null;
  closing?.sheet.close();
};

export const onChatPanel = (listener: (open: boolean) => void): Unsubscribe => {
  panelListeners.add(listener);
  return () => void panelListeners.delete(listener);
};

export const chatPanelOpened = (opened: ChatPanel): void => {
  panel = opened;
  tellPanelListeners(true);
};

/** Nothing changes when another panel has already taken its place. */
export const chatPanelClosed = (closed: ChatPanel): void => {
  if (panel !== null && panel !== closed) return;
  panel = null;
  tellPanelListeners(false);
};

let gate = () => true;

/** Asked before the chat opens; the chat edge knows when it may. */
export const chatMayOpen = (): boolean => gate();
export const setChatGate = (next: () => boolean): void => {
  gate = next;
};

type PeerWords = (peer: unknown) => string | null | undefined;
let peerWords: PeerWords = () => null;

/** The line under the name of whom the player talks to. */
export const chatPeerWords: PeerWords = peer => peerWords(peer);
export const setChatPeerWords = (provider: PeerWords): void => {
  peerWords = provider;
};

/** What a fun room's card can do; the fun rooms install it. */
export type ChatFunHooks = {
  enabled: () => boolean;
  equalStatValue: () => number;
  myRoomId: () => string | null;
  onCreate: (tab: string, channel: string | null) => void;
  onJoin: (room: FunRoomCard, anchor?: HTMLElement) => void;
  onOpenRoom: (room: FunRoomCard) => void;
  onWatch: (room: FunRoomCard, anchor?: HTMLElement) => void;
  onRoomChange: (listener: () => void) => Unsubscribe;
};

const noFunRooms: ChatFunHooks = {
  enabled: () => false,
  equalStatValue: () => 80,
  myRoomId: () => null,
  onCreate: () => {},
  onJoin: () => {},
  onOpenRoom: () => {},
  onWatch: () => {},
  onRoomChange: () => () => {},
};
let funHooks = noFunRooms;

export const chatFunHooks = (): ChatFunHooks => funHooks;
export const setChatFunHooks = (hooks?: ChatFunHooks | null): void => {
  funHooks = hooks ?? noFunRooms;
};

/** What the open panel does with its lines. */
export type ChatLineHooks = {
  onBubbleMenu?: (message: ChatMessage, anchor: HTMLElement) => void;
  onReply?: (message: ChatMessage) => void;
  onQuoteTap?: (messageId: string) => void;
};
let lineHooks: ChatLineHooks = {};

export const setChatLineHooks = (hooks: ChatLineHooks = {}): void => {
  lineHooks = hooks;
};

/** What one chat line needs to know and to call. */
export type ChatLineContext = {
  myId: string | number | null;
  now: number;
  phraseWords: (key: string) => string;
  openCard: (message: ChatMessage, anchor?: HTMLElement) => void;
  onBubbleMenu: (message: ChatMessage, anchor: HTMLElement) => void;
  onReply: (message: ChatMessage) => void;
  onQuoteTap: (messageId: string) => void;
  fun: Pick<ChatFunHooks, 'myRoomId' | 'onJoin' | 'onOpenRoom' | 'onWatch'> & {
    onCreatorTap: (creator: ChatSender) => void;
    equalStatValue: number;
  };
};

const openPlayerCard = (seed: ChatSender) => openFeature('playerCard', { seed });

/** One line of the open panel. */
export const panelChatLine = (message: ChatMessage): HTMLElement | undefined =>
  neighbour('chatLine')?.(message, {
    myId: session.me?.id ?? null,
    now: session.serverNow(),
    phraseWords,
    openCard(line, anchor) {
      if (lineHooks.onBubbleMenu && anchor) lineHooks.onBubbleMenu(line, anchor);
      else openPlayerCard(line.from);
    },
    onBubbleMenu: (line, anchor) => lineHooks.onBubbleMenu?.(line, anchor),
    onReply: line => lineHooks.onReply?.(line),
    onQuoteTap: messageId => lineHooks.onQuoteTap?.(messageId),
    fun: {
      myRoomId: () => funHooks.myRoomId(),
      onJoin: (room, anchor) => funHooks.onJoin(room, anchor),
      onOpenRoom: room => funHooks.onOpenRoom(room),
      onWatch: (room, anchor) => funHooks.onWatch(room, anchor),
      onCreatorTap: openPlayerCard,
      equalStatValue: funHooks.equalStatValue(),
    },
  });
