import { createLatest } from '../../base/latest.ts';
import { whenChanged } from '../../base/when-changed.ts';
import { hub } from '../../net/hub.ts';
import { day } from '../../rules/calendar.ts';
import type { MeRecord } from '../../rules/people/me.ts';
import type { Shell } from '../../shell/context.ts';
import { dayTurnMs } from './shared.ts';

export const progressBadges = (me: Pick<MeRecord, 'badges'> | null) => {
  const { inbox = 0, tasks = 0, achievements = 0, daily = false } = me?.badges ?? {};
  return { inbox, tasks: tasks + achievements, achievements, daily: Number(daily) };
};

/** Keeps the lobby's badges in step with the player's record. */
export const followBadges = ({ nav, session }: Pick<Shell, 'nav' | 'session'>) => {
  let midnight: ReturnType<typeof setTimeout> | undefined;
  const draw = (me: MeRecord | null) => {
    for (const [name, count] of Object.entries(progressBadges(me)))
      nav.setBadge(name as keyof ReturnType<typeof progressBadges>, count);
    // Loads the record again just after midnight: the new day brings a gift and other tasks, and no message says so. A
    // prize that comes by mail at midnight changes the record before that, and must not put it off until tomorrow.
    clearTimeout(midnight);
    const sinceTurn = session.serverNow() - dayTurnMs;
    const refresh = () => session.refreshMe().catch(() => {}); // The next record will do.
    if (me) midnight = setTimeout(refresh, day.at(sinceTurn).endsAt - sinceTurn);
  };
  hub.on('unread', ({ inbox }) => {
    const badges = session.me?.badges;
    if (badges && badges.inbox !== inbox) session.patchMe({ badges: { ...badges, inbox } });
  });
  session.onChange(draw);
  nav.onSession(() => draw(session.me));
};

/** The wheels' badge shows a free spin. It is asked for again whenever the player's record says that one came or went. */
export const followFreeSpin = ({ nav, session, api }: Pick<Shell, 'nav' | 'session' | 'api'>) => {
  const latest = createLatest();
  const ask = async (me: MeRecord | null) => {
    const mine = latest.begin();
    // If this fails, there is no badge.
    const wheel = me && session.flag('wheel') ? await api.call('GET /wheel').catch(() => null) : null;
    if (mine.isLatest) nav.setBadge('wheel', wheel?.freeReady ? 1 : 0);
  };
  const follow = whenChanged((me: MeRecord | null) => [me?.id, me?.wheel?.freeReady], ask);
  session.onChange(follow);
  nav.onSession(() => follow(session.me));
};
