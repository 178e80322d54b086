// What the tasks' sheet shows: the tasks of the day or the week, and the time until new ones come.
import {
  doneTaskCount,
  type TaskPeriod,
  type TasksView,
  taskBonusOf,
  taskPeriods,
} from '../../../rules/progress/tasks.ts';
import type { Shell } from '../../../shell/context.ts';
import { countdownText } from '../../../text/durations.ts';
import { textCatalogue } from '../../../text/index.ts';
import {
  button,
  h,
  icon,
  iconButton,
  raw,
  retryNote,
  setText,
  spacer,
  stateNote,
  tabs,
  waitingNote,
} from '../../../ui/index.ts';
import { bonusCard, sourceOf, type TaskActions, taskRow } from './rows.ts';

export type TasksState = {
  /** The open tab. */
  period: TaskPeriod;
  /**
   * A missing entry means that the period has not been loaded yet. A failed reload leaves the
   * earlier view in place, so a period can have a view and be in `failed` too.
   */
  views: { [_ in TaskPeriod]?: TasksView };
  /** The periods whose tasks couldn't be loaded last time. */
  failed: Set<TaskPeriod>;
};

type Actions = TaskActions & { choose(period: TaskPeriod): void; retry(): void; close(): void };

/**
 * Builds the sheet's elements once; the draw functions then change what is inside them. The caller
 * owns the state and has to call `draw` after changing it.
 */
export const tasksPage = ({ session }: Pick<Shell, 'session'>, actions: Actions) => {
  const words = textCatalogue.progressTexts.tasks;
  const { close } = actions;
  // The tabs give an index that is looked up in `taskPeriods`, so the labels must stand in the
  // same order as the periods there.
  const choice = tabs([words.dailyTab, words.weeklyTab], index => actions.choose(taskPeriods[index]));
  const resetWords = h('span');
  const reset = h('span', { class: 'kit-pill small' }, raw(icon('clock')), resetWords);
  const list = h('div', { class: 'pg-task-list', 'data-list': true });
  const collectAll = h('span');

  const noteInstead = ({ failed, period }: TasksState) =>
    failed.has(period)
      ? retryNote(textCatalogue.progress.failed, actions.retry)
      : waitingNote(textCatalogue.progress.loading);

  // Apart from `draw`, the sheet calls this every second, so it touches nothing but the pill.
  // Without a view the end counts as 0, but the pill is hidden then and that text isn't seen.
  const drawReset = ({ views, period }: TasksState) => {
    const view = views[period];
    reset.hidden = !view;
    setText(resetWords, words.resetsIn(countdownText((view?.endsAt ?? 0) - session.serverNow())));
  };

  return {
    content: [
      h(
        'div',
        { class: 'ui-head' },
        h('h2', null, words.title),
        choice.el,
        spacer(),
        reset,
        iconButton('cross', words.close, close),
      ),
      list,
      h(
        'div',
        { class: 'row pg-tasks-foot' },
        h('span', { class: 'grow small soft' }, words.officialNote),
        button(words.close, { size: 'small', icon: 'cross', onTap: close }),
        collectAll,
      ),
    ],
    drawReset,
    /** Shows on each tab how many rewards wait there. */
    drawBadges(counts: number[]) {
      // The counts come in the order of `taskPeriods`, which is also the order of the tabs.
      for (const [index, count] of counts.entries()) choice.badge(index, count);
    },
    draw(state: TasksState) {
      const view = state.views[state.period];
      drawReset(state);
      // Emptied before the early returns, or the button of the tab shown before would stay when
      // this one has no view or nothing to collect.
      collectAll.replaceChildren();
      // A view wins over a failure: if a reload fails, the tasks loaded earlier stay on the sheet
      // and no retry note replaces them.
      if (!view) return list.replaceChildren(noteInstead(state));
      const [bonus, waiting] = [taskBonusOf(view), doneTaskCount(view)];
      const rows = view.tasks.map(task => taskRow(task, view, actions));
      list.replaceChildren(
        bonus ? bonusCard(bonus, view, actions) : '',
        ...(rows.length > 0 ? rows : [stateNote('tasks', words.empty)]),
      );
      if (waiting === 0) return;
      const onTap = (tapped: Element) => actions.claim(tapped, 'all', sourceOf(view));
      collectAll.append(
        button(words.collectAll(waiting), { kind: 'main', size: 'small', icon: 'gift', onTap }),
      );
    },
  };
};
