import { createLatest } from '../../../../base/latest.ts';
import { loadingBox, retryBox } from '../../frame/parts.ts';
import type { Shelf } from './shelf.ts';

type Source<List> = {
  /** Returns the list if it is loaded already. */
  peek(): List | undefined;
  load(force: boolean): Promise<List>;
  show(list: List, quiet: boolean): void;
};

/**
 * Loads a list and shows it on a shelf. Only the latest load counts. A quiet load leaves the old tiles
 * until the new list has come.
 */
export const shelfLoader = <List>(shelf: Shelf, source: Source<List>) => {
  const latest = createLatest();
  let loading = false;

  const load = async ({ quiet = false, force = false } = {}) => {
    const mine = latest.begin();
    const atHand = force ? undefined : source.peek();
    if (!atHand && !quiet) shelf.say(loadingBox());
    // False when nothing is shown yet: then even a quiet load has to say that it failed.
    const hasContent = quiet && !shelf.el.querySelector('.ui-note[role="status"]');
    loading = !atHand;
    const list = atHand ?? (await source.load(force).catch(() => null));
    if (!mine.isLatest) return;
    loading = false;
    if (list) source.show(list, hasContent);
    else if (!hasContent) shelf.say(retryBox(() => load({ force: true })));
  };

  return {
    load,
    get loading() {
      return loading;
    },
    stop() {
      latest.drop();
    },
  };
};
