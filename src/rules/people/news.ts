import type { PlayerRef } from './friends.ts';

/** A piece of news. `textKey` names its text. */
export type Story = {
  kind: 'update' | 'maintenance' | 'event' | 'cup' | 'knockout';
  textKey: string;
  params: Record<string, string | number | null>;
  player?: PlayerRef;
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
