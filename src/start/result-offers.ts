import { setLossLeaveHook, setResultOffers } from '../features/play/live/result/hooks.ts';
import type { Shell } from '../shell/context.ts';

/** After a loss the result card offers the shop's packs, and leaving it opens the shop at its featured items. */
export const wireResultOffers = (shell: Shell) => {
  setResultOffers(async () => (await import('../features/locker/offers/power-ups.ts')).powerUpOffers(shell));
  setLossLeaveHook(leave => {
    leave();
    shell.nav.open('shop', { tab: 'featured' });
  });
};
