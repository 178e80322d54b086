// The weekly cup outside its screen: its badge, its toasts and its mails.
import { createSignal } from '../../../base/signal.ts';
import { invalidateCaches } from '../../../net/cache.ts';
import { hub, noticeOf } from '../../../net/hub.ts';
import { mailTextsOf, registerMailTexts } from '../../../panels/mail-words.ts';
import type { MeRecord } from '../../../rules/people/me.ts';
import type { Shell } from '../../../shell/context.ts';
import { textCatalogue } from '../../../text/index.ts';
import { toast } from '../../../ui/notices/notices.ts';

const changed = createSignal();
export const onCupNotice = changed.on;

/**
 * Gives 1 or 0. A running cup counts when the player hasn't joined or has tickets left: joined
 * with 2 tickets gives 1, joined with none gives 0.
 */
export const cupBadge = (cup: MeRecord['cup']) =>
  Number(cup?.state === 'running' && (!cup.joined || cup.ticketsLeft > 0));

export const wireWeeklyCup = ({ nav, session, api }: Shell) => {
  const { events } = textCatalogue;
  registerMailTexts(mailTextsOf(events.mail), mailTextsOf(events.mailBody));

  const showBadge = (me: MeRecord | null) => nav.setBadge('cup', cupBadge(me?.cup));
  session.onChange(showBadge);
  nav.onSession(showBadge);

  // `cupChanged` passes through without a toast but refreshes like the other two. Notices of
  // different kinds stop at the return.
  hub.on('notice', payload => {
    const notice = noticeOf(payload);
    if (notice?.kind === 'cupOpen') toast(events.notice.cupOpen(notice.name), 'good');
    else if (notice?.kind === 'cupOver') toast(events.notice.cupOver(notice.name, notice.place), 'good');
    else if (notice?.kind !== 'cupChanged') return;
    session.refreshMe().catch(() => {}); // If this fails, the lobby asks again.
    invalidateCaches(api, 'cup:');
    // Told last, so that listeners who load again don't get the cup answers that were just
    // dropped.
    changed.tell();
  });
};
