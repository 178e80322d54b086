import { minuteMs } from '../../../rules/calendar.ts';
import type { AchievementList, AchievementTrack } from '../../../rules/progress/achievements.ts';
import { playerMarks } from '../shared.ts';

/** How old an achievement may be to be announced on a device that has announced none to this player. */
const lookBackMs = 10 * minuteMs;

const announcedUpTo = playerMarks('penalty.progress.banner');

type BannerSources = {
  call(): Promise<AchievementList>;
  player(): string | undefined;
  now(): number;
  /** Shows a banner, with how many achievements are reached. Settles when it has gone. */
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

  /** Asks the server for achievements and queues a banner for each new one. Returns how many. */
  const check = async (): Promise<number> => {
    const id = player();
    askedMeanwhile = checking;
    if (!id || checking) return 0;
    checking = true;
    const queued = await queueNew(id).catch(() => 0); // Checked again with the next mail.
    checking = false;
    // A mail came while the server was being asked, so its answer may be too old.
    if (askedMeanwhile) void check();
    return queued;
  };

  return { check };
};
