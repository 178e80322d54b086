/*
 * Runs the mailbox screen: it holds the state, carries out what the player taps and has the page
 * draw the result. Most actions change the mail on the server and then load the whole list again,
 * instead of working out the new list here. Loads can overlap, as the inbox watch starts them too,
 * so only the latest answer counts. What is set up while mounting goes into one set of cleanups,
 * which is also how late answers learn that the screen has gone.
 */
import '../sheets.css';
import './inbox.css';
import { createCleanups } from '../../../base/cleanups.ts';
import { createLatest } from '../../../base/latest.ts';
import { hub } from '../../../net/hub.ts';
import { mailTitle, registerMailTexts } from '../../../panels/mail-words.ts';
import {
  type CelebrationSpec,
  celebrateReward,
  closeCelebration,
} from '../../../panels/rewards/celebration.ts';
import { rewardItemIds, rewardText } from '../../../panels/rewards/lines.ts';
import {
  ensureItemCatalogue,
  onItemNames,
  prefetchItemNames,
  progressItemName,
} from '../../../panels/rewards/names.ts';
import { type Mail, mailCollectable } from '../../../rules/money/inbox.ts';
import type { Shell } from '../../../shell/context.ts';
import type { Screen } from '../../../shell/router.ts';
import { watchInbox } from '../../../stores/inbox-watch.ts';
import { teamStore } from '../../../stores/team.ts';
import { textCatalogue } from '../../../text/index.ts';
import { busy, buyWithRequestId, dialog, RequestIds } from '../../../ui/index.ts';
import { PASS_MAIL_BODIES, PASS_MAIL_TITLES } from '../pass/mails.ts';
import { dropRewardCaches, refreshMeQuietly, wasOutdated } from '../shared.ts';
import { acceptInvitation } from './invitation.ts';
import { type InboxState, inboxPage } from './page.ts';

// Registered here rather than at the start, because these texts need the table of item names.
registerMailTexts(PASS_MAIL_TITLES, PASS_MAIL_BODIES);

const words = textCatalogue.progress101.mail;

/**
 * Names what would be lost with the mail. The value of the chosen button is the answer, so true
 * means delete.
 */
const confirmLoss = ({ attachments }: Mail) =>
  dialog({
    title: words.deleteAsk,
    icon: 'trash',
    text: words.deleteLose(rewardText(attachments, progressItemName)),
    actions: [
      { label: words.keep, value: false, kind: 'main' },
      { label: words.del, value: true, icon: 'trash' },
    ],
  });

export const inboxScreen = (game: Pick<Shell, 'api' | 'session' | 'nav' | 'router'>): Screen => ({
  id: 'inbox',
  backdrop: 'blur',
  mount(host) {
    const { api, session, nav, router } = game;
    const cleanups = createCleanups();
    const ids = new RequestIds(api);
    const loads = createLatest();
    const state: InboxState = { inbox: null, failed: false, selected: null };
    // Uses page, which is made further down, so nothing may draw before that.
    const draw = () => page.draw(state);

    const load = async () => {
      const mine = loads.begin();
      const answer = await api.call('GET /inbox', { query: { tab: 'all' } }).catch(() => null);
      // An answer that comes after the screen has closed, or after a newer load has begun, must
      // not touch the state.
      if (cleanups.done || !mine.isLatest) return;
      // A failed load keeps the former list, and is noted in failed.
      state.inbox = answer ?? state.inbox;
      state.failed = !answer;
      const mails = state.inbox?.items ?? [];
      prefetchItemNames(api, rewardItemIds(mails.map(({ attachments }) => attachments)));
      // Keeps the open mail open across loads. If it is gone, or none was chosen yet, the first of
      // the list opens, and is thereby marked as read.
      const open = mails.find(({ id }) => id === state.selected) ?? mails.at(0);
      state.selected = open?.id ?? null;
      if (open) markRead(open);
      draw();
    };

    // Sets the time in the loaded mail before the server answers, so the next draw shows it as
    // read and a second call ends at the first line. It doesn't draw: that is up to the caller.
    const markRead = (mail: Mail) => {
      if (mail.readAt !== null) return;
      mail.readAt = session.serverNow();
      api.call('POST /inbox/read', { body: { mail: mail.id } }).then(
        () => refreshMeQuietly(game),
        () => {}, // The next load shows it as unread again.
      );
    };

    // The caches go even if the player has left by now, because the reward has changed what they
    // hold. The celebration shows only while this screen is still the current one.
    const celebrate = (spec: CelebrationSpec) => {
      dropRewardCaches(game);
      if (!cleanups.done && router.current === 'inbox') celebrateReward(spec);
    };

    const page = inboxPage(game, {
      refresh: load,
      select(mail) {
        state.selected = mail.id;
        markRead(mail);
        draw();
      },
      async collect(mail, tapped) {
        // The key holds the mail's id, which keeps the requests for different mails apart.
        const result = await buyWithRequestId(
          { ids, key: `mail:${mail.id}`, button: tapped, session },
          requestId => api.call('POST /inbox/collect', { body: { mail: mail.id, requestId } }),
        );
        if (result.ok) celebrate({ reward: result.value.reward, source: mailTitle(mail) });
        // An outdated result means that the list shown no longer fits, so it is loaded again just
        // as after a success.
        if (result.ok || wasOutdated(result)) void load();
      },
      async collectAll(tapped) {
        const result = await buyWithRequestId({ ids, key: 'mail:all', button: tapped, session }, requestId =>
          api.call('POST /inbox/collect-all', { body: { requestId } }),
        );
        if (!result.ok) return;
        const { collected, reward } = result.value;
        // The server may find nothing left to collect. Then there is nothing to celebrate, but the
        // list still needs loading.
        if (collected > 0) celebrate({ reward, source: textCatalogue.progressTexts.mail.fromAll });
        void load();
      },
      async remove(mail, tapped) {
        // Asks only when a prize would be lost, which an expired or collected mail no longer has.
        if (mailCollectable(mail, session.serverNow()) && !(await confirmLoss(mail))) return;
        // The list is loaded again below, and shows whether the mail is gone.
        await busy(tapped, () => api.call('POST /inbox/delete', { body: { mail: mail.id } }).catch(() => {}));
        // The player may have opened another mail during the call, and that choice must stay.
        // Cleared, the selection moves to the first mail with the next load.
        if (state.selected === mail.id) state.selected = null;
        void load();
        refreshMeQuietly(game);
      },
      // Needs no load of the list: the new team state goes into teamStore, whose change draws the
      // page and with it the outcome of the invitation.
      async accept(mail, tapped) {
        markRead(mail);
        await busy(tapped, () => acceptInvitation(api, mail));
        refreshMeQuietly(game);
      },
      reply: ({ from }) => from && nav.open('chat', { tab: 'private', with: from }),
    });

    host.append(page.el);
    // Draws again once the catalogue is there, but only if mails are showing and the screen is
    // still open.
    void ensureItemCatalogue().then(() => state.inbox && !cleanups.done && draw());
    // Names of items and the team state can change while the screen is open, and both only need a
    // new draw. The watch on the inbox loads instead. A celebration still open is closed with the
    // screen.
    cleanups.add(onItemNames(draw), teamStore.onChange(draw), watchInbox(hub, load), closeCelebration);
    // Shows the waiting note until the first load is back.
    draw();
    void load();
    return cleanups.run;
  },
});
