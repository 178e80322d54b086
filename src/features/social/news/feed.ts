import type { Cleanups } from '../../../base/cleanups.ts';
import type { NewsItem } from '../../../rules/people/news.ts';
import type { Shell } from '../../../shell/context.ts';

/** Whether the newest news are there. */
type Arrival = { is: 'loading' } | { is: 'here' } | { is: 'failed'; failure: unknown };

/**
 * The news that have come so far, the newest first. What has come counts as read, unless the player has left
 * meanwhile.
 */
export const newsFeed = (
  { api, nav }: { api: Pick<Shell['api'], 'call'>; nav: Pick<Shell['nav'], 'setBadge'> },
  cleanups: Pick<Cleanups, 'done'>,
  changed: () => void,
) => {
  let items: NewsItem[] = [];
  let arrival: Arrival = { is: 'loading' };
  /** Where the older ones begin; null when there are none. */
  let next: string | null = null;
  let loadingOlder = false;
  /** Why the last try to load older ones failed. */
  let olderFailure: unknown = null;

  const isNew = ({ id }: NewsItem) => !items.some(item => item.id === id);

  const markRead = () => {
    if (!items.some(({ unread }) => unread)) return;
    // If this fails, they count as new again.
    api.call('POST /news/read', { body: { upTo: items[0].at } }).catch(() => {});
  };

  return {
    get items() {
      return items;
    },
    get arrival() {
      return arrival;
    },
    get isLoadingOlder() {
      return loadingOlder;
    },
    get olderFailure() {
      return olderFailure;
    },
    async load() {
      try {
        const newest = await api.call('GET /news');
        if (cleanups.done) return;
        ({ items, next } = newest);
        arrival = { is: 'here' };
      } catch (failure) {
        arrival = { is: 'failed', failure };
        throw failure;
      } finally {
        changed();
      }
      markRead();
      nav.setBadge('news', 0);
    },
    /** Loads a page of older ones after the other, until there are enough or none are left. */
    async loadOlder(hasEnough: () => boolean) {
      if (loadingOlder) return;
      loadingOlder = true;
      olderFailure = null;
      while (next && !cleanups.done && !hasEnough()) {
        const older = await api.call('GET /news', { query: { before: next } }).catch(failure => {
          olderFailure = failure; // The next scroll asks again.
        });
        if (!older) break;
        items = [...items, ...older.items.filter(isNew)];
        next = older.next;
        changed();
      }
      loadingOlder = false;
    },
    add(item: NewsItem) {
      if (!isNew(item)) return;
      items = [item, ...items];
      if (arrival.is === 'here') markRead(); // Until then the page shows none.
    },
  };
};
