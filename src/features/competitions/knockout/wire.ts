import { vibrate } from '../../../device/haptics.ts';
import { isPageHidden } from '../../../device/native.ts';
import { hub, noticeOf } from '../../../net/hub.ts';
import { mailTextsOf, registerMailTexts } from '../../../panels/mail-words.ts';
import { knockoutMinLevel } from '../../../rules/competitions/knockout.ts';
import type { Notice } from '../../../rules/people/hub.ts';
import type { AppContext } from '../../../shell/context.ts';
import { playSound } from '../../../sound/sounds.ts';
import { closeChat } from '../../../stores/chat/panel.ts';
import { clearKnockoutCalls } from '../../../stores/knockout-calls.ts';
import { textCatalogue } from '../../../text/index.ts';
import { busy, clearNotices, toast } from '../../../ui/index.ts';
import { goLobby } from '../../lobby/screen.ts';
import { callModal, knockoutPill } from './call-views.ts';
import { createKnockoutCalls, type KnockoutDesk } from './calls.ts';
import { showKnockoutLock } from './level-lock.ts';

const words = textCatalogue.knockout;

export const wireKnockout = (game: AppContext) => {
  const { nav, router, session, api } = game;
  // If this fails, the hub still says how things stand.
  const refreshMe = () => session.refreshMe().catch(() => {});

  const desk: KnockoutDesk = {
    syncBracket: bracket => calls.syncBracket(bracket),
    enterMatch(matched) {
      router.close('match'); // The result of the last round may still be open.
      calls.clearForMatchEntry();
      closeChat();
      clearNotices();
      clearKnockoutCalls(matched.knockout.bracketId, matched.knockout.matchId);
      nav.open('match', { matched });
      void nav.opened().then(calls.screenChanged); // If no match has opened, the pill shows again.
    },
    openBracket(bracketId) {
      router.close('match');
      // Below the bracket belongs the lobby: over practice at the title, its cup and people would be missing.
      if (!router.isOpen('lobby')) goLobby(game);
      nav.open('knockout', { bracketId });
    },
    async checkIn(bracketId, button) {
      const asked = await busy(button, () => api.call('POST /knockout/ready', { body: { bracketId } }));
      if (!asked.ok) return null;
      toast(words.waiting.readyConfirmed, 'good');
      calls.syncBracket(asked.value.bracket);
      void refreshMe();
      return asked.value.bracket;
    },
  };

  const calls = createKnockoutCalls({
    now: session.serverNow,
    screen() {
      const canLeave = router.isOpen('practice') || !router.top?.quiet;
      return router.current === 'match' && canLeave ? 'freeMatch' : router.current;
    },
    keepActive: active =>
      session.patchMe({ knockout: { ...session.me?.knockout, active: active ?? undefined } }),
    drawPill: knockoutPill(() => nav.open('knockout')),
    openModal: (call, close) => callModal(game, desk, call, close),
    chime() {
      playSound('bong');
      vibrate('call');
    },
  });

  const hear = (notice: Notice | null) => {
    if (notice?.kind === 'knockoutStarted') toast(words.notice.started, 'good');
    else if (notice?.kind === 'knockoutWon') toast(words.notice.won(notice.cash ?? 0), 'good');
    else if (notice?.kind === 'knockoutOut') toast(words.notice.out);
    else if (notice?.kind === 'knockoutCancelled') {
      toast(words.notice.cancelled, 'bad');
      calls.cancelled(notice.bracketId);
    } else return;
    void refreshMe();
  };

  hub.on('notice', payload => hear(noticeOf(payload)));
  hub.on('knockoutNotice', hear);
  hub.on('knockoutCall', calls.called);
  hub.on('knockoutState', ({ bracket }) => calls.told(bracket));
  session.onChange(me => {
    // A hidden page that has lost its line stays awake: it has to be back before the player is called.
    const player = isPageHidden() ? session.lastMe : me;
    calls.setActive(player?.knockout?.active ?? null);
  });
  router.onChange(calls.screenChanged);
  setInterval(calls.tick, 1000);
  calls.setActive(session.me?.knockout?.active ?? null);

  registerMailTexts(mailTextsOf(words.mail), mailTextsOf(words.mailBody));
  nav.registerScreen('knockout', async (_, options = {}) => {
    const need = session.status?.config.knockout?.minLevel ?? knockoutMinLevel;
    if (!session.me || options.bracketId || session.me.level >= need)
      return (await import('./screen.ts')).knockoutScreen(game, desk, options);
    await showKnockoutLock(need, session.me.level);
    return null;
  });
};
