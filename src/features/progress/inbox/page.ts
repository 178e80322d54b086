// What the mailbox shows: the list of mails, the one that is open, and the buttons for all of them.
import { type InboxView, type Mail, mailCollectable, mailUnread } from '../../../rules/money/inbox.ts';
import type { Shell } from '../../../shell/context.ts';
import { textCatalogue } from '../../../text/index.ts';
import { busy, button, h, page, rail, stateNote, waitingNote } from '../../../ui/index.ts';
import { endOfInvite } from './invitation.ts';
import { type MailActions, mailReader, mailRow } from './parts.ts';

/**
 * A list and a failure can stand together: when a reload fails, the screen keeps the mails it had
 * and sets failed as well.
 */
export type InboxState = {
  /** null until it has been loaded. */
  inbox: InboxView | null;
  /** Whether it couldn't be loaded last time. */
  failed: boolean;
  /** The id of the open mail. */
  selected: string | null;
};

type Actions = MailActions & { refresh(): Promise<void>; collectAll(tapped: Element): void };

const words = textCatalogue.progress101.mail;

/**
 * Builds the frame once and returns it with a draw function that fills it from the state. Nothing
 * is kept here between draws, so the caller must draw again after each change of the state.
 */
export const inboxPage = (
  { session, nav, router }: Pick<Shell, 'session' | 'nav' | 'router'>,
  actions: Actions,
) => {
  const sides = rail(
    [
      { label: words.rail.mail, icon: 'mail' },
      { label: words.rail.news, icon: 'news' },
    ],
    () => {
      // Puts the rail back on its first entry, as this page goes on showing mail whatever opens
      // from it.
      sides.set(0, true);
      nav.open('news');
    },
  );
  const refresh = button(words.refresh, {
    size: 'small',
    icon: 'again',
    onTap: tapped => busy(tapped, actions.refresh),
  });
  const collectAll = button(words.collectAll, {
    kind: 'main',
    size: 'small',
    icon: 'gift',
    onTap: actions.collectAll,
  });
  const { el, body, setTitle } = page({
    title: words.title,
    rail: sides,
    head: [refresh, collectAll],
    onBack: () => router.back(),
  });
  const list = h('div', { class: 'pg-mails', 'data-list': true });
  const reader = h('div', { class: 'pg-reader pg-well' });
  body.append(h('div', { class: 'pg-inbox' }, list, reader));

  // A loaded list wins over a failure: an empty mailbox says that it is empty, even if the last
  // reload failed.
  const emptyNote = ({ inbox, failed }: InboxState) => {
    if (inbox) return stateNote('mail', words.empty);
    const { progress } = textCatalogue;
    return failed ? stateNote('signal', progress.failed) : waitingNote(progress.loading);
  };

  return {
    el,
    draw(state: InboxState) {
      const { inbox, selected } = state;
      // Read once for the whole draw, so that the counts, the rows and the reader agree on which
      // mails have expired.
      const now = session.serverNow();
      const mails = inbox?.items ?? [];
      const stateOf = (mail: Mail) => ({ now, selected: mail.id === selected, answered: endOfInvite(mail) });
      const prizes = mails.filter(mail => mailCollectable(mail, now)).length;
      // A mail that is both unread and collectable counts once. With one unread prize, one read
      // prize and one plain unread mail, prizes is 2 and waiting is 3.
      const waiting = mails.filter(mail => mailUnread(mail, now) || mailCollectable(mail, now)).length;
      const open = mails.find(({ id }) => id === selected);
      // The counts stay out of the title until a list has been loaded, since a 0 would then be
      // untrue.
      setTitle(words.title, inbox ? words.head(mails.length, prizes) : '');
      collectAll.hidden = prizes === 0;
      sides.badge(0, waiting);
      const rows = mails.map(mail => mailRow(mail, stateOf(mail), actions));
      // The rows are made anew on each draw, so no element of a row may be held on to from
      // outside.
      list.replaceChildren(...(rows.length > 0 ? rows : [emptyNote(state)]));
      reader.hidden = mails.length === 0;
      // Without an open mail there is only a hint to pick one, and it is hidden if the list is
      // empty.
      reader.replaceChildren(
        ...(open ? mailReader(open, stateOf(open), actions) : [stateNote(null, words.pick)]),
      );
    },
  };
};
