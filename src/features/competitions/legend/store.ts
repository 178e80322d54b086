import { api } from '../../../net/api.ts';
import { cacheFor } from '../../../net/cache.ts';
import type { LegendView } from '../../../rules/competitions/legend.ts';

const key = 'legend:view';

/** Today's final as this player last saw it. */
export const legendStore = {
  get view() {
    return cacheFor(api).stale<LegendView>(key) ?? null;
  },
  async load() {
    await cacheFor(api)
      .getOrLoad(key, () => api.call('GET /legend'), { force: true })
      .catch(() => {}); // If this fails, the last known view stays.
    return legendStore.view;
  },
};
