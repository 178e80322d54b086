// The two things that a player works toward, each with its bar.
import { passBadgeImage } from '../../../panels/pass-badge.ts';
import type { MeRecord } from '../../../rules/people/me.ts';
import type { TasksView } from '../../../rules/progress/tasks.ts';
import { textCatalogue } from '../../../text/index.ts';
import { bar, h, icon, raw, setText } from '../../../ui/index.ts';
import { badgeDot, opener } from './parts.ts';

/**
 * Makes the frame that both buttons share. With dotSign the dot shows that sign for any count
 * above 0, and without it the number.
 */
const goalButton = (feature: 'tasks' | 'pass', cls: string, dotSign?: string) => {
  const [mark, title] = [h('span', { class: 'lb-daily-mark' }), h('b')];
  const progress = bar(0, { color: 'yellow' });
  const dot = badgeDot(dotSign);
  const words = h('span', { class: 'lb-daily-words' }, title, progress.el);
  return { el: opener(feature, `lb-daily lb-panel ${cls}`, mark, words, dot.el), mark, title, progress, dot };
};

export const dailyTasksButton = () => {
  const { el, mark, title, progress, dot } = goalButton('tasks', 'lb-tasks', '!');
  mark.append(raw(icon('tasks')));
  return {
    el,
    dot,
    draw(tasks: TasksView['tasks']) {
      const words = textCatalogue.lobbyHome;
      // Whatever isn't 'open' counts as done: three tasks with one open give 2 of 3. An empty
      // list, as before the first answer, gets the plain title and an empty bar, which also avoids
      // dividing by 0.
      const done = tasks.filter(({ state }) => state !== 'open').length;
      setText(title, tasks.length > 0 ? words.daily(done, tasks.length) : words.dailyPlain);
      progress.set(tasks.length > 0 ? done / tasks.length : 0);
    },
  };
};

export const passEntryButton = () => {
  const { el, mark, title, progress, dot } = goalButton('pass', 'ps-entry');
  // Undefined until a badge has been drawn, so that a theme of null still differs from it and gets
  // its picture.
  let shownTheme: string | null | undefined;
  return {
    el,
    draw(pass: MeRecord['pass']) {
      el.hidden = !pass;
      if (!pass) return;
      const { tier, tiers, claimable, theme } = pass;
      // The HUD draws after each answer, so the picture is replaced only when the theme has
      // changed.
      if (theme !== shownTheme) mark.replaceChildren(passBadgeImage(theme));
      shownTheme = theme;
      el.setAttribute('aria-label', textCatalogue.pass.entry);
      el.classList.toggle('ps-entry-xmas', theme === 'christmas-2027');
      setText(title, textCatalogue.pass.entryTier(tier));
      // Tier 5 of 20 fills a quarter of the bar.
      progress.set(tiers > 0 ? tier / tiers : 0);
      dot.set(claimable);
    },
  };
};
