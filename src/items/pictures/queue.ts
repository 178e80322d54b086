// Loads pictures a few at a time: a shop has hundreds of them, and a weak phone can only decode one after the
// other.
import { deviceProfile } from '../../device/profile.ts';

export type PicturePriority = 'high' | 'normal';

const waiting: Record<PicturePriority, (() => Promise<void>)[]> = { high: [], normal: [] };
let running = 0;

const pump = () => {
  while (running < Math.max(1, deviceProfile().maxConcurrentIcons)) {
    const load = waiting.high.shift() ?? waiting.normal.shift();
    if (!load) return;
    running += 1;
    void load()
      .catch(console.error)
      .finally(() => {
        running -= 1;
        pump();
      });
  }
};

export const queuePicture = (priority: PicturePriority, load: () => Promise<void>) => {
  waiting[priority].push(load);
  pump();
};
