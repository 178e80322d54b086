import { type ChatMessage, keptMessages } from '../../rules/people/chat.ts';
import { chat } from './chat.ts';

const histories = new Map<string, ChatMessage[]>();
let dropSubscriptions: (() => void) | null = null;

export const cacheHistory = (channel: string, messages: readonly ChatMessage[]): void =>
  void histories.set(channel, messages.slice(-keptMessages));

export const cachedHistory = (channel: string): ChatMessage[] | undefined => histories.get(channel);

/** Keeps the histories in memory up to date until they are dropped. */
export const watchHistoryCache = (): void => {
  if (dropSubscriptions) return;
  const dropMessages = chat.onMessage(message => {
    const known = histories.get(message.channel);
    if (known && !known.some(({ id }) => id === message.id))
      cacheHistory(message.channel, [...known, message]);
  });
  const dropCards = chat.onFunCard(({ channel, card }) => {
    const known = histories.get(channel);
    if (!known?.some(({ fun }) => fun?.roomId === card.roomId)) return;
    const updated = known.map(message =>
      message.fun?.roomId === card.roomId ? { ...message, fun: card } : message,
    );
    cacheHistory(channel, updated);
  });
  dropSubscriptions = () => {
    dropMessages();
    dropCards();
  };
};

export const dropHistoryCache = (): void => {
  histories.clear();
  dropSubscriptions?.();
  dropSubscriptions = null;
};
