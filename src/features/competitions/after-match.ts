// Shows what a match has brought beyond its result, once the player has left the match's screens.
import { wait } from '../../base/wait.ts';
import { type MatchClient, matchClient } from '../../net/match/client.ts';
import type { BossExtra } from '../../rules/competitions/boss.ts';
import type { BadgeExtra, LegendExtra, LegendRematch } from '../../rules/competitions/legend.ts';
import type { MatchExtra } from '../../rules/match/results.ts';
import type { Nav } from '../../shell/nav.ts';
import type { Router } from '../../shell/router.ts';

export type PostMatchPopup =
  | { kind: 'badge'; move: BadgeExtra }
  | { kind: 'bossWin'; result: BossExtra }
  | { kind: 'wheel'; wheel: NonNullable<LegendExtra['wheel']>; laurel?: number }
  | { kind: 'lost'; rematch: LegendRematch };

const blockingScreens = ['match', 'pairing', 'boot'];
const extraOf = { badge: 'badge', bossWin: 'boss', wheel: 'legend', lost: 'legend' } as const;

export const postMatchPopups = ({ badge, boss, legend }: MatchExtra) => {
  const popups: PostMatchPopup[] = [];
  if (badge && badge.after !== badge.before) popups.push({ kind: 'badge', move: badge });
  if (boss?.won) popups.push({ kind: 'bossWin', result: boss });
  if (legend?.won && !legend.practice && legend.wheel)
    popups.push({ kind: 'wheel', wheel: legend.wheel, laurel: legend.laurel });
  else if (legend?.rematch && !legend.won) popups.push({ kind: 'lost', rematch: legend.rematch });
  return popups;
};

export const wirePostMatch = (
  { router, nav }: { router: Pick<Router, 'current' | 'onChange'>; nav: Pick<Nav, 'opened'> },
  show: (popup: PostMatchPopup) => Promise<unknown>,
  client: Pick<MatchClient, 'onLink'> = matchClient,
) => {
  let extras: MatchExtra = {};
  let showing = false;
  const blocked = () => blockingScreens.includes(router.current ?? 'boot');

  client.onLink((link, { resumed }) => {
    if (!resumed) extras = {};
    link.onAny((...[kind, message]) => {
      if (kind === 'matchExtra') extras = { ...extras, ...message.extra };
    });
  });

  router.onChange(async () => {
    if (showing || blocked() || postMatchPopups(extras).length === 0) return;
    showing = true;
    await wait(0); // The way out of a match may lead through several screens.
    await nav.opened(); // The last of them would close a dialog or cover a prize.
    while (!blocked()) {
      // Taken one at a time, because a call to the next match may come in between: what is left must not cover it.
      const popup = postMatchPopups(extras).at(0);
      if (!popup) break;
      extras = { ...extras, [extraOf[popup.kind]]: undefined };
      await show(popup).catch(console.error);
    }
    showing = false;
  });
};
