/*
 * Builds the button that announces an achievement and shows it as a notice. showBanner lets a tap
 * race against a timer and unmounts the banner whichever wins, so a caller that awaits it can show
 * several in turn.
 */
import './banner.css';
import { wait } from '../../../base/wait.ts';
import { itemIconBox } from '../../../items/pictures/box.ts';
import { achievementText } from '../../../panels/goal-words.ts';
import { rewardText } from '../../../panels/rewards/lines.ts';
import { progressItemName } from '../../../panels/rewards/names.ts';
import { achievementArt } from '../../../panels/rewards/pictures.ts';
import type { AchievementTrack } from '../../../rules/progress/achievements.ts';
import { progressTuning } from '../../../rules/progress/progress-tuning.ts';
import { textCatalogue } from '../../../text/index.ts';
import { h, mountNotice, on, tag } from '../../../ui/index.ts';

/**
 * When each step is still open there is no reward to name, and the tag is left out.
 */
export const achievementBanner = (track: AchievementTrack, done: number, total: number) => {
  const words = textCatalogue.progress101.banner;
  const { name, text } = achievementText(track);
  // Names the reward of the last step reached, which may be higher than the one that the mail was about.
  const { reward } = track.steps.findLast(({ state }) => state !== 'open') ?? {};
  return h(
    'button',
    { class: 'pg-banner', type: 'button' },
    itemIconBox(achievementArt(track.id), { alt: name, loading: 'eager' }),
    h(
      'span',
      { class: 'pg-banner-words' },
      h('small', { class: 'yellow' }, words.unlocked),
      h('b', null, name),
      h('small', { class: 'soft' }, words.line(text, done, total)),
    ),
    reward && tag(words.byMail(rewardText(reward, progressItemName)), 'good'),
  );
};

/** Shows the banner for an achievement. Settles when it has gone. */
export const showBanner = async (track: AchievementTrack, done: number, total: number, onTap: () => void) => {
  const { showMs, gapMs } = progressTuning.banner;
  const banner = achievementBanner(track, done, total);
  // onTap runs before the promise resolves, so the tap's action has begun by the time the banner
  // is removed.
  const tapped = new Promise<void>(resolve => on(banner, 'tap', () => resolve(onTap())));
  const unmount = mountNotice('ach', banner);
  // The banner stays for showMs, then gets its out class and keeps its place for gapMs more.
  const faded = wait(showMs).then(() => {
    banner.classList.add('out');
    return wait(gapMs);
  });
  // A tap doesn't stop the timer, which later adds the class to a banner that is already
  // unmounted.
  await Promise.race([tapped, faded]);
  unmount();
};
