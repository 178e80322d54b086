import { session } from '../../net/session.ts';
import { nav } from '../../shell/nav.ts';
import { type ChatFunHooks, chatFunHooks } from '../../stores/chat/panel.ts';
import type { ChatMessage, ChatSender } from '../../stores/chat/service.ts';
import { phraseWords } from './words.ts';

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

const openPlayerCard = (seed: ChatSender) => nav.open('playerCard', { seed });

export const chatLineContext = (): ChatLineContext => ({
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
    myRoomId: () => chatFunHooks().myRoomId(),
    onJoin: (room, anchor) => chatFunHooks().onJoin(room, anchor),
    onOpenRoom: room => chatFunHooks().onOpenRoom(room),
    onWatch: (room, anchor) => chatFunHooks().onWatch(room, anchor),
    onCreatorTap: openPlayerCard,
    equalStatValue: chatFunHooks().equalStatValue(),
  },
});
