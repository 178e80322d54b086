// Adds the daily gift to the game. Its sheet opens by name, and by itself when the lobby shows.
import type { DailyCalls } from '../../../rules/progress/daily.ts';
import { progressTuning } from '../../../rules/progress/progress-tuning.ts';
import type { AppContext } from '../../../shell/context.ts';
import { NO_MAINTENANCE_ROUTES } from '../../../shell/maintenance/wire.ts';
import type { SheetHandle } from '../../../ui/index.ts';
import { playerMarks, takeWallet } from '../shared.ts';

export type DailyClaimAnswer = DailyCalls['POST /daily/claim']['answer'];

const DAILY_CLOSING_ROUTES = [...NO_MAINTENANCE_ROUTES, 'account', 'maintenance'];

/** Until when the sheet with the Collect button stays away, unless the player opens it. */
const seenUntil = playerMarks('penalty.progress', 'dailySeen');

export const wireDaily = (game: AppContext, checkAchievements: () => void) => {
  const { nav, router, session, api } = game;
  /** Whether a sheet is open or being loaded. */
  let taken = false;
  /** A gift that was collected just as the player left the lobby. It is shown when they are back. */
  let unshown: { player: string; claim: DailyClaimAnswer } | null = null;

  const keepInLobby = async (sheet: SheetHandle, calledAway = () => {}) => {
    const stop = router.onChange(screen => {
      if (!DAILY_CLOSING_ROUTES.includes(screen?.id ?? '')) return;
      calledAway();
      sheet.close();
    });
    await sheet.closed;
    stop();
  };

  const autoDaily = async () => {
    const { me } = session;
    if (!me || session.state !== 'ready') return;
    const isHere = () => router.current === 'lobby' && session.me?.id === me.id;
    const giftWaits = (me.badges?.daily ?? true) && (seenUntil.of(me.id) ?? 0) <= session.serverNow();
    if (!isHere() || (!giftWaits && unshown?.player !== me.id)) return;
    const { openDailyAwards, openDailySheet } = await import('./sheets.ts');
    if (unshown?.player !== me.id) {
      const view = await api.call('GET /daily');
      if (view.claimedToday || !isHere()) return;
      if (!view.auto) {
        const before = seenUntil.of(me.id);
        seenUntil.set(me.id, view.nextAt);
        return keepInLobby(openDailySheet(game, view), () => seenUntil.set(me.id, before));
      }
      unshown = { player: me.id, claim: await api.call('POST /daily/claim') };
      if (session.me?.id === me.id) takeWallet(game, unshown.claim.wallet);
    }
    if (!isHere()) return;
    const { claim } = unshown;
    unshown = null;
    await keepInLobby(openDailyAwards(game, claim));
  };

  const byHand = async () => {
    const askedFrom = router.top;
    const { openDailyAwards } = await import('./sheets.ts');
    // A match may have begun meanwhile, which this must not cover.
    if (router.top === askedFrom) await openDailyAwards(game).closed;
  };

  nav.register('daily', async (_, args) => {
    checkAchievements();
    if (taken) return;
    taken = true;
    try {
      // The player hasn't asked for this sheet, so a failure isn't mentioned. The next lobby tries again.
      await (args?.auto ? autoDaily().catch(() => {}) : byHand());
    } finally {
      taken = false;
    }
  });

  const { autoDelayMs } = progressTuning.daily;
  const offerSoon = () => void setTimeout(() => nav.open('daily', { auto: true }), autoDelayMs);
  return { offerSoon };
};
