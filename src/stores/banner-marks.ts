// Up to which moment each player of this phone has seen the banners of his achievements.
import { stored } from '../base/stored.ts';
import { minuteMs } from '../rules/calendar.ts';

const kept = stored('penalty.progress.banner');
const mostPlayers = 10;
/** On a new phone he isn't shown everything that he has ever reached. */
const lookBackMs = 10 * minuteMs;

const marks = () => new Map<string, unknown>(Object.entries(kept.read() ?? {}));

export const bannerMark = (player: string): number | null => {
  const mark = marks().get(player);
  return typeof mark === 'number' ? mark : null;
};

export const setBannerMark = (player: string, reachedAt: number) =>
  kept.write(Object.fromEntries([...marks().set(player, reachedAt)].slice(-mostPlayers)));

/** What still has a banner to come, the oldest first. */
export const newlyReached = <Item extends { reachedAt?: number | null }>(
  { items }: { items: readonly Item[] },
  mark: number | null,
  now: number,
) =>
  items
    .filter(({ reachedAt }) => typeof reachedAt === 'number' && reachedAt > (mark ?? now - lookBackMs))
    .sort((a, b) => a.reachedAt! - b.reachedAt!);
