import { createSignal } from '../../base/signal.ts';
import type { ChatPartner, ChatTab } from '../../rules/people/chat.ts';
import { setSidePanel } from '../../ui/layers/close-layers.ts';

export type ChatTarget = { tab?: ChatTab; with?: ChatPartner };

/** The open chat panel, as it registers itself here. */
export type ChatPanel = { retarget: (target: ChatTarget) => void; sheet: { close: () => void } };

let panel: ChatPanel | null = null;
const panelChanged = createSignal<[open: boolean]>();

export const currentChatPanel = (): ChatPanel | null => panel;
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

/** Call it when a panel has closed. Does nothing if another one has already taken its place. */
export const chatPanelClosed = (closed: ChatPanel): void => {
  if (panel !== null && panel !== closed) return;
  panel = null;
  panelChanged.tell(false);
};
