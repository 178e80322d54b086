// A mail as a row of the list, and as it looks when opened.
import {
  isTeamInvite,
  mailBody,
  mailRowMeta,
  mailRowTitle,
  mailSender,
  mailTitle,
} from '../../../panels/mail-words.ts';
import { prizeCards, rewardPill } from '../../../panels/rewards/cards.ts';
import { hasReward } from '../../../panels/rewards/lines.ts';
import { type Mail, mailCollectable } from '../../../rules/money/inbox.ts';
import { textCatalogue } from '../../../text/index.ts';
import { button, h, icon, on, raw, spacer, tag } from '../../../ui/index.ts';

/**
 * The second argument is the element that was tapped: a button, or the whole row for select.
 */
type Action = (mail: Mail, tapped: Element) => void;

export type MailActions = Record<'select' | 'collect' | 'accept' | 'remove' | 'reply', Action>;

/** `answered` says what has become of an invitation that was answered. */
export type MailState = { now: number; selected: boolean; answered: string | null };

/**
 * The labels come from two groups of texts: this one has the buttons and sentences, the one below
 * the chips.
 */
const words = textCatalogue.progress101.mail;
const chips = textCatalogue.progressTexts.mail;

/**
 * Builds a row whose end shows the one thing that matters most: a prize to collect, then an
 * invitation to accept, then a tick for what is done. Opening the mail is left to select.
 */
export const mailRow = (
  mail: Mail,
  { now, selected, answered }: MailState,
  { select, accept }: MailActions,
) => {
  // An invitation has nothing to collect, so it counts as done once its outcome is known.
  const done = mail.collectedAt !== null || answered !== null;
  const end = () => {
    if (mailCollectable(mail, now)) return rewardPill(mail.attachments);
    if (isTeamInvite(mail) && !answered)
      return button(words.accept, {
        kind: 'main',
        size: 'small',
        icon: 'check',
        // Accepts straight from the list, without the mail being opened first.
        onTap: tapped => accept(mail, tapped),
      });
    return done && h('b', { class: 'green', role: 'img', 'aria-label': chips.claimedChip }, '✓');
  };
  const row = h(
    'div',
    {
      class: ['pg-mail pg-well', mail.readAt === null && 'unread', done && 'done', selected && 'on']
        .filter(Boolean)
        .join(' '),
      'data-mail': mail.id,
      tabindex: 0,
    },
    h(
      'span',
      { class: 'pg-mail-mark' },
      raw(icon(mail.from ? 'user' : hasReward(mail.attachments) ? 'gift' : 'mail')),
    ),
    h(
      'div',
      { class: 'grow' },
      h('b', { class: 'live-ellipsis' }, mailRowTitle(mail)),
      h('span', { class: 'small soft live-ellipsis' }, mailRowMeta(mail, now)),
    ),
    end(),
  );
  on(row, 'tap', () => select(mail, row));
  // Enter pressed on the accept button inside the row bubbles up to here too. The check of the
  // target keeps that from selecting the mail as well.
  row.addEventListener(
    'keydown',
    event => event.key === 'Enter' && event.target === row && select(mail, row),
  );
  return row;
};

/**
 * The order matters: a prize collected in time stays claimed after the mail has expired. The end
 * itself is already too late: with expiresAt 1000, the mail is expired at 1000 and still ready at
 * 999.
 */
const statusChip = (mail: Mail, now: number) => {
  if (mail.collectedAt !== null) return tag(chips.claimedChip, 'good');
  return mail.expiresAt <= now ? tag(chips.expiredChip, 'dim') : tag(chips.readyChip, 'gold');
};

/**
 * Returns the parts of the open mail as a list, which the page puts in place of the former ones.
 * The chip and the cards appear only if the mail has prizes.
 */
export const mailReader = (mail: Mail, { now, answered }: MailState, actions: MailActions) => {
  const collected = mail.collectedAt !== null;
  const cards = prizeCards(mail.attachments, { collected });
  // Turns the name of an action into a tap handler for this mail.
  const doing = (action: keyof MailActions) => (tapped: Element) => actions[action](mail, tapped);
  // Picks the main button by the same order as the end of a row. A collected mail gets the claimed
  // chip in its place, and any other just the space.
  const leading = () => {
    if (mailCollectable(mail, now))
      return button(words.collect, { kind: 'main', size: 'wide', icon: 'gift', onTap: doing('collect') });
    if (isTeamInvite(mail) && !answered)
      return button(words.accept, { kind: 'main', size: 'wide', icon: 'check', onTap: doing('accept') });
    return [spacer(), collected && tag(chips.claimedChip, 'good')];
  };
  // The outcome of an answered invitation takes the place of the mail's own text. A mail with
  // neither shows its title, unless a player sent it. Reply, too, needs a sender.
  return [
    h(
      'div',
      { class: 'row' },
      h('b', { class: 'grow pg-reader-title' }, mailRowTitle(mail)),
      cards.length > 0 && statusChip(mail, now),
    ),
    h(
      'div',
      { class: 'small soft pg-reader-meta' },
      h(
        'span',
        { class: 'es-run' },
        textCatalogue.progress.inbox.from(mailSender(mail)),
        ' · ',
        words.when(new Date(mail.at)),
      ),
    ),
    h(
      'div',
      { class: 'pg-reader-body' },
      h('p', { class: 'es-prose' }, answered || mailBody(mail) || (!mail.from && mailTitle(mail))),
      cards.length > 0 &&
        h('div', { class: 'pg-reader-cards', role: 'group', 'aria-label': chips.rewardsLabel }, cards),
    ),
    h(
      'div',
      { class: 'row pg-reader-foot' },
      button(words.del, { size: 'small', icon: 'trash', onTap: doing('remove') }),
      mail.from && button(words.reply, { size: 'small', icon: 'send', onTap: doing('reply') }),
      leading(),
    ),
  ];
};
