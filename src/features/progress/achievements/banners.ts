import type { AchievementList, AchievementTrack } from '../../../rules/achievements.ts';
import { minuteMs } from '../../../rules/calendar.ts';
import { playerMarks } from '../shared.ts';

/** On a device that has announced nothing to this player yet. */
const lookBackMs = 10 * minuteMs;

const announcedUpTo = playerMarks('penalty.progress.banner');

type BannerSources = {
  call(): Promise<AchievementList>;
  player(): string | undefined;
  now(): number;
  /** Settles when the banner has gone. */
  show(track: AchievementTrack, reached: number, total: number): Promise<unknown>;
};

/** Announces each achievement once on this device, one at a time, the oldest first. */
export const createAchievementBanners = ({ call, player, now, show }: BannerSources) => {
  let queue: Promise<unknown> = Promise.resolve();
  let checking = false;
  let askedMeanwhile = false;

  const queueNew = async (id: string) => {
    const { byMail, items } = await call();
    if (!byMail || player() !== id) return 0;
    const since = announcedUpTo.of(id) ?? now() - lookBackMs;
    const reached = items.flatMap(track =>
      track.reachedAt === undefined ? [] : [{ track, at: track.reachedAt }],
    );
    const fresh = reached.filter(({ at }) => at > since).sort((one, other) => one.at - other.at);
    for (const { track, at } of fresh) {
      announcedUpTo.set(id, at);
      queue = queue.then(() => show(track, reached.length, items.length)).catch(console.error);
    }
    return fresh.length;
  };

  /** How many banners it has queued. */
  const check = async (): Promise<number> => {
    const id = player();
    askedMeanwhile = checking;
    if (!id || checking) return 0;
    checking = true;
    const queued = await queueNew(id).catch(() => 0); // The next mail or lobby looks again.
    checking = false;
    // The answer may be older than the mail that was told meanwhile.
    if (askedMeanwhile) void check();
    return queued;
  };

  return { check };
};
