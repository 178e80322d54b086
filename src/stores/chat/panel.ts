import { createSignal, type Unsubscribe } from '../../base/signal.ts';
import type { ChatPartner, ChatTab } from '../../rules/chat.ts';
import { setSidePanel } from '../../ui/close-layers.ts';
import type { FunRoomCard } from './service.ts';

export type ChatTarget = { tab?: ChatTab; with?: ChatPartner };

/** The chat panel as it registers itself while it is open. */
export type ChatPanel = { retarget: (target: ChatTarget) => void; sheet: { close: () => void } };

let panel: ChatPanel | null = null;
const panelChanged = createSignal<[open: boolean]>();

export const openChatPanel = (): ChatPanel | null => panel;
export const chatOpen = (): boolean => panel !== null;

export const closeChat = (): void => {
  const closing = panel;
  panel = null;
  closing?.sheet.close();
};

setSidePanel({ isOpen: chatOpen, close: closeChat });

export const onChatPanel = panelChanged.on;

export const chatPanelOpened = (opened: ChatPanel): void => {
  panel = opened;
  panelChanged.tell(true);
};

/** Nothing changes when another panel has already taken its place. */
export const chatPanelClosed = (closed: ChatPanel): void => {
  if (panel !== null && panel !== closed) return;
  panel = null;
  panelChanged.tell(false);
};

let gate = () => true;

/** Asked before the chat opens; the chat edge knows when it may. */
export const chatMayOpen = (): boolean => gate();
export const setChatGate = (next: () => boolean): void => {
  gate = next;
};

type PeerWords = (peer: ChatPartner) => string | null | undefined;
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
