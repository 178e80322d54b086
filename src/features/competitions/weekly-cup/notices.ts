// The weekly cup outside its screen: its badge, its toasts and its mails.
import { createSignal } from '../../../base/signal.ts';
import { invalidateCaches } from '../../../net/cache.ts';
import { hub, noticeOf } from '../../../net/hub.ts';
import { mailTextsOf, registerMailTexts } from '../../../panels/mail-words.ts';
import type { MeRecord } from '../../../rules/me.ts';
import type { Shell } from '../../../shell/context.ts';
import { textCatalogue } from '../../../text/index.ts';
import { ownText } from '../../../text/own-text.ts';
import { toast } from '../../../ui/notices.ts';

const changed = createSignal();
export const onCupNotice = changed.on;

export const cupBadge = (cup: MeRecord['cup']) =>
  Number(cup?.state === 'running' && (!cup.joined || cup.ticketsLeft > 0));

/** @public For an event that comes with a theme's key; this server names its cups itself. */
export const eventTheme = (key: string | undefined, fallback: string) =>
  ownText(textCatalogue.events.themes, key) ?? fallback;

export const joinWeeklyCup = ({ nav, session, api }: Shell) => {
  const { events } = textCatalogue;
  registerMailTexts(mailTextsOf(events.mail), mailTextsOf(events.mailBody));

  const showBadge = (me: MeRecord | null) => nav.setBadge('cup', cupBadge(me?.cup));
  session.onChange(showBadge);
  nav.onSession(showBadge);

  hub.on('notice', payload => {
    const notice = noticeOf(payload);
    if (notice?.kind === 'cupOpen') toast(events.notice.cupOpen(notice.name), 'good');
    else if (notice?.kind === 'cupOver') toast(events.notice.cupOver(notice.name, notice.place), 'good');
    else if (notice?.kind !== 'cupChanged') return;
    session.refreshMe().catch(() => {}); // The lobby asks again.
    invalidateCaches(api, 'cup:');
    changed.tell();
  });
};
