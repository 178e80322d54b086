// The tasks of the pass: today's, and those of each week.

import '../sheets.css';
import { passTaskIcon, passTaskText, passThemeName } from '../../../panels/pass/words.ts';
import { passBadgeImage } from '../../../panels/pass-badge.ts';
import { type PassTask, type PassView, type PassWeek, passTaskTier } from '../../../rules/progress/pass.ts';
import { oneLine, textCatalogue } from '../../../text/index.ts';
import { bar, type Child, h, icon, raw, stateNote } from '../../../ui/index.ts';

/** Makes a line that counts down to a moment. The screen keeps it up to date. */
export type TickingLine = (until: number, text: (clock: string) => string) => HTMLElement;

const words = textCatalogue.pass;

const passTaskRow = (task: PassTask) => {
  const { metric, progress, target, points, done } = task;
  return h(
    'div',
    { class: `ps-task t${passTaskTier(points)}${done ? ' done' : ''}` },
    h('span', { class: 'ps-task-mark' }, raw(icon(done ? 'check' : passTaskIcon(metric)))),
    h('b', { class: 'ps-task-text' }, passTaskText(task)),
    bar(target > 0 ? progress / target : 0, { color: 'yellow' }).el,
    h('span', { class: 'small soft' }, `${progress} / ${target}`),
    h('b', { class: 'ps-task-points' }, done ? words.taskAdded(points) : words.taskGives(points)),
  );
};

const column = (title: Child, line: Child, ...content: Child[]) =>
  h(
    'section',
    { class: 'ps-col' },
    h('b', { class: 'ps-col-title' }, title),
    h('span', { class: 'small soft ps-col-line' }, line),
    h('div', { class: 'ps-col-list' }, content),
  );

const taskList = (tasks: PassTask[], empty: string) =>
  tasks.length > 0 ? tasks.map(passTaskRow) : stateNote(null, empty);

const weekColumn = ({ week, open, opensAt, tasks, count, points }: PassWeek, live: TickingLine) =>
  open
    ? column(words.week(week), words.weekLine(points), taskList(tasks, words.emptySet))
    : column(
        [raw(icon('lock')), words.week(week)],
        live(opensAt, clock => oneLine([words.weekOpens(week), clock], ' ')),
        stateNote('lock', words.weekHolds(count, points)),
      );

const badgeRow = ({ theme, name, season }: PassView['badges'][number]) =>
  h(
    'div',
    { class: 'row' },
    passBadgeImage(theme),
    h('b', null, name ? passThemeName(name) : words.season(season)),
  );

export const tasksBody = ({ daily, weeks, badges, today }: PassView, live: TickingLine) => {
  const { win, loss, matchPoints, matchMost } = today;
  const hasTasks = daily.tasks.length > 0 || weeks.some(({ open, tasks }) => open && tasks.length > 0);
  return h(
    'div',
    { class: 'ps-body tasks' },
    h(
      'div',
      { class: 'row small ps-intro' },
      raw(icon('info')),
      h(
        'span',
        { class: 'es-prose' },
        words.tasksIntro,
        ' ',
        h('b', null, words.matchLine(win, loss, matchPoints, matchMost)),
      ),
    ),
    hasTasks
      ? h(
          'div',
          { class: 'ps-cols', 'data-list': true },
          column(words.today, live(daily.endsAt, words.todayLine), taskList(daily.tasks, words.noDaily)),
          weeks.map(week => weekColumn(week, live)),
          badges.length > 0 && column(words.badges, null, badges.map(badgeRow)),
        )
      : stateNote(
          'tasks',
          words.noTasks,
          h('p', { class: 'small' }, words.noTasksLine(win, loss, matchMost)),
        ),
  );
};
