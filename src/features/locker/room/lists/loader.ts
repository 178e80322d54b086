import { loadingBox, retryBox } from '../parts.ts';
import type { Shelf } from './shelf.ts';

type Source<List> = {
  /** The list, if it is at hand. */
  peek(): List | undefined;
  load(force: boolean): Promise<List>;
  show(list: List, quiet: boolean): void;
};

/** Brings a list onto a shelf. Only the latest load is shown; a quiet one leaves what is there until it has come. */
export const shelfLoader = <List>(shelf: Shelf, source: Source<List>) => {
  let turn = 0;
  let loading = false;

  const load = async ({ quiet = false, force = false } = {}) => {
    const mine = ++turn;
    const atHand = force ? undefined : source.peek();
    if (!atHand && !quiet) shelf.say(loadingBox());
    // A quiet load that takes over from one that hasn't shown anything yet has to say so if it fails.
    const hasContent = quiet && !shelf.el.querySelector('.ui-note[role="status"]');
    loading = !atHand;
    const list = atHand ?? (await source.load(force).catch(() => null));
    if (mine !== turn) return;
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
      turn += 1;
    },
  };
};
