import { hub } from '../../net/hub.ts';
import { day } from '../../rules/calendar.ts';
import type { MeRecord } from '../../rules/me.ts';
import type { Shell } from '../../shell/context.ts';
import { dayTurnMs } from './shared.ts';

export const progressBadges = (me: Pick<MeRecord, 'badges'> | null) => {
  const { inbox = 0, tasks = 0, achievements = 0, daily = false } = me?.badges ?? {};
  return { inbox, tasks: tasks + achievements, achievements, daily: Number(daily) };
};

/** Keeps the lobby's badges as the player's record has them. */
export const followBadges = ({ nav, session }: Pick<Shell, 'nav' | 'session'>) => {
  let midnight: ReturnType<typeof setTimeout> | undefined;
  const draw = (me: MeRecord | null) => {
    for (const [name, count] of Object.entries(progressBadges(me)))
      nav.setBadge(name as keyof ReturnType<typeof progressBadges>, count);
    // A new day brings a gift and takes the old tasks, and nobody tells us.
    clearTimeout(midnight);
    const now = session.serverNow();
    const refresh = () => session.refreshMe().catch(() => {}); // The next record mends the badges.
    if (me) midnight = setTimeout(refresh, day.at(now).endsAt - now + dayTurnMs);
  };
  hub.on('unread', ({ inbox }) => {
    const badges = session.me?.badges;
    if (badges && badges.inbox !== inbox) session.patchMe({ badges: { ...badges, inbox } });
  });
  session.onChange(draw);
  nav.onSession(() => draw(session.me));
};
