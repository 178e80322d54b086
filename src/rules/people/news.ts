import type { PlayerRef } from './friends.ts';

/** A piece of news. `textKey` names its text. */
export type Story = {
  kind: 'update' | 'maintenance' | 'event' | 'cup' | 'knockout';
  textKey: string;
  params: Record<string, string | number | null>;
  player?: PlayerRef;
};

/** The title and text of the shop's news on Mondays. By this title the page finds its Persian words. */
export const lockerNews = {
  title: 'New in the Locker',
  text: 'This week’s picks are here, and some of them cost less than usual.',
};

export type NewsItem = Story & { id: string; at: number; unread?: boolean };

export type NewsCalls = {
  /** Newest first. */
  'GET /news': {
    query: { before?: string; limit?: number };
    answer: { items: NewsItem[]; next: string | null; unread: number };
  };
  'POST /news/read': { body: { upTo: number } };
};

export type NewsMessages = { news: { item: NewsItem } };
