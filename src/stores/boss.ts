import { createLatest } from '../base/latest.ts';
import { createSignal } from '../base/signal.ts';
import type { Api } from '../net/api.ts';
import type { BossLadder, BossView } from '../rules/competitions/boss.ts';

const changed = createSignal<[BossView | null]>();
let view: BossView | null = null;
let ladder: BossLadder | null = null;
let pending: Promise<BossView | null> | null = null;
const players = createLatest();

/** How far the player has come on the ladder of bosses. When a call fails, the last answer is kept. */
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
    const player = players.current();
    const settle = (answer: BossView | null) => {
      if (!player.isLatest) return view;
      pending = null;
      if (answer) bossStore.set(answer);
      return view;
    };
    pending ??= api.call('GET /boss').then(settle, () => settle(null));
    return pending;
  },

  async loadLadder(api: Pick<Api, 'call'>): Promise<BossLadder | null> {
    const player = players.current();
    const answer = await api.call('GET /boss/ladder').catch(() => null);
    if (answer && player.isLatest) ladder = answer;
    return ladder;
  },

  reset() {
    players.drop();
    view = null;
    ladder = null;
    pending = null;
  },
};

/** True when the player has beaten every boss. Then none stands in the lobby. */
export const isBossLadderDone = () => view?.kind === 'done';
