// The season pass as the server last sent it. Anything that may change it has to drop `pass:` from the cache.
import type { Api } from '../net/api.ts';
import { cacheFor } from '../net/cache.ts';
import type { PassView } from '../rules/progress/pass.ts';

const key = 'pass:view';
const ttlMs = 50_000;

export const peekPassView = (api: Api) => cacheFor(api).peek<PassView>(key, ttlMs);

export const loadPassView = (api: Api, { force = false } = {}) =>
  cacheFor(api).getOrLoad(key, () => api.call('GET /pass'), { ttlMs, force });

export const storePassView = (api: Api, view: PassView) => cacheFor(api).set(key, view, ttlMs);

const running = (view: PassView) => (view.on ? view : null);

export const activePassView = (api: Api, options?: { force?: boolean }) =>
  loadPassView(api, options).then(running);

/** The running pass. Returns undefined while it isn't known, and null when none is running. */
export const peekActivePassView = (api: Api) => {
  const view = peekPassView(api);
  return view && running(view);
};
