// The daily gift joins the game: it opens by its name, and by itself when the lobby shows.
import type { DailyCalls } from '../../../rules/daily.ts';
import { progressTuning } from '../../../rules/progress-tuning.ts';
import type { AppContext } from '../../../shell/context.ts';
import type { SheetHandle } from '../../../ui/index.ts';
import { NO_MAINTENANCE_ROUTES, playerMarks, takeWallet } from '../shared.ts';

export type DailyClaimAnswer = DailyCalls['POST /daily/claim']['answer'];

const DAILY_CLOSING_ROUTES = [...NO_MAINTENANCE_ROUTES, 'account', 'maintenance'];

/** Until this moment the sheet with its Collect button doesn't come by itself again. */
const seenUntil = playerMarks('penalty.progress', 'dailySeen');

export const joinDaily = (game: AppContext, checkAchievements: () => void) => {
  const { nav, router, session, api } = game;
  /** A sheet is open, or on its way. */
  let taken = false;
  /** A gift that was claimed just as its owner went off to play. */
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

  const byHand = async () => (await import('./sheets.ts')).openDailyAwards(game).closed;

  nav.register('daily', async (_, args) => {
    checkAchievements();
    if (taken) return;
    taken = true;
    try {
      // What nobody has asked for fails in silence, and is tried again with the next lobby.
      await (args?.auto ? autoDaily().catch(() => {}) : byHand());
    } finally {
      taken = false;
    }
  });

  const { autoDelayMs } = progressTuning.daily;
  return { offerSoon: () => void setTimeout(() => nav.open('daily', { auto: true }), autoDelayMs) };
};
