import { createSignal } from '../base/signal.ts';
import type { Api } from '../net/api.ts';
import type { BossLadder, BossView } from '../rules/boss.ts';

const changed = createSignal<[BossView | null]>();
let view: BossView | null = null;
let ladder: BossLadder | null = null;
let pending: Promise<BossView | null> | null = null;
/** Grows with every change of player: what was asked for the one before is dropped. */
let era = 0;

/** How far the player has come on the boss ladder. A call that fails leaves what was known. */
export const bossStore = {
  get view() {
    return view;
  },
  get ladder() {
    return ladder;
  },
  onChange: changed.on,

  set(next: BossView | null, nextLadder = ladder) {
    view = next;
    ladder = nextLadder;
    changed.tell(view);
  },

  load(api: Pick<Api, 'call'>): Promise<BossView | null> {
    const askedIn = era;
    const settle = (answer: BossView | null) => {
      if (askedIn !== era) return view;
      pending = null;
      if (answer) bossStore.set(answer);
      return view;
    };
    pending ??= api.call('GET /boss').then(settle, () => settle(null));
    return pending;
  },

  async loadLadder(api: Pick<Api, 'call'>): Promise<BossLadder | null> {
    const askedIn = era;
    const answer = await api.call('GET /boss/ladder').catch(() => null);
    if (answer && askedIn === era) ladder = answer;
    return ladder;
  },

  reset() {
    era += 1;
    view = null;
    ladder = null;
    pending = null;
  },
};

/** With every boss beaten, none stands in the lobby. */
export const isBossLadderDone = () => view?.kind === 'done';
