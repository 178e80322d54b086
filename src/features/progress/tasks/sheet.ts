import '../sheets.css';
import './tasks.css';
import { createCleanups } from '../../../base/cleanups.ts';
import { celebrateReward, closeCelebration } from '../../../panels/rewards/celebration.ts';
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
  buyWithRequestId,
  h,
  icon,
  iconButton,
  RequestIds,
  raw,
  sheet,
  spacer,
  stateNote,
  tabs,
  waitingNote,
} from '../../../ui/index.ts';
import { dayTurnMs, dropRewardCaches, wasOutdated } from '../shared.ts';
import { bonusCard, sourceOf, type TaskActions, taskRow } from './rows.ts';

export const openTasks = (game: Pick<Shell, 'api' | 'session' | 'nav'>) => {
  const { api, session, nav } = game;
  const words = textCatalogue.progressTexts.tasks;
  const cleanups = createCleanups();
  const ids = new RequestIds(api);
  const views: { [_ in TaskPeriod]?: TasksView } = {};
  const failed = new Set<TaskPeriod>();
  /** The periods whose end is still to come. Each is loaded anew once when it ends. */
  const running = new Set<TaskPeriod>();
  let period: TaskPeriod = 'day';

  const leftOf = (which: TaskPeriod) => (views[which]?.endsAt ?? 0) - session.serverNow();

  const load = async (which: TaskPeriod) => {
    failed.delete(which);
    try {
      views[which] = await api.call('GET /tasks', { query: { period: which } });
      if (leftOf(which) > 0) running.add(which);
    } catch {
      failed.add(which);
    }
    if (cleanups.done) return;
    drawBadges();
    if (which === period) draw();
  };
  const loadBoth = () => Promise.all(taskPeriods.map(load));

  const actions: TaskActions = {
    async claim(tapped, task, source) {
      const which = period;
      const result = await buyWithRequestId(
        { ids, key: `task:${which}:${task}`, button: tapped, session },
        requestId => api.call('POST /tasks/claim', { body: { period: which, task, requestId } }),
      );
      if (result.ok) dropRewardCaches(game);
      if (cleanups.done) return;
      if (result.ok) celebrateReward({ reward: result.value.reward, source });
      if (result.ok || wasOutdated(result)) void load(which);
    },
    go(task) {
      handle.close();
      nav.open(task.go === 'shop' ? 'shop' : 'play');
    },
  };

  const choice = tabs([words.dailyTab, words.weeklyTab], index => {
    period = taskPeriods[index];
    draw();
  });
  const resetWords = h('span');
  const reset = h('span', { class: 'kit-pill small' }, raw(icon('clock')), resetWords);
  const list = h('div', { class: 'pg-task-list', 'data-list': true });
  const collectAll = h('span');

  const drawBadges = () => {
    const counts = taskPeriods.map(which => doneTaskCount(views[which]));
    for (const [index, count] of counts.entries()) choice.badge(index, count);
    const badges = session.me?.badges;
    // Only with both lists is the sum complete. With one of them the badge could go out although a reward waits.
    if (badges && views.day && views.week)
      session.patchMe({ badges: { ...badges, tasks: counts[0] + counts[1] } });
  };

  const drawReset = () => {
    reset.hidden = !views[period];
    resetWords.textContent = words.resetsIn(countdownText(leftOf(period)));
  };
  /** Checks both lists: the day's tasks end at midnight even while the player looks at those of the week. */
  const renewEnded = () => {
    const ended = taskPeriods.filter(which => leftOf(which) <= -dayTurnMs && running.delete(which));
    if (ended.length > 0) void loadBoth();
  };

  const noteInstead = () => {
    const { loading, failed: failure, retry } = textCatalogue.progress;
    if (!failed.has(period)) return waitingNote(loading);
    const again = () => {
      void load(period);
      draw();
    };
    return stateNote('signal', failure, button(retry, { size: 'small', icon: 'again', onTap: again }));
  };

  const draw = () => {
    const view = views[period];
    drawReset();
    collectAll.replaceChildren();
    if (!view) return list.replaceChildren(noteInstead());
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
  };

  const close = () => handle.close();
  const handle = sheet(
    [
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
    { bare: true, cls: 'pg-sheet pg-tasks' },
  );
  cleanups.every(1000, () => {
    drawReset();
    renewEnded();
  });
  cleanups.add(closeCelebration);
  void handle.closed.then(cleanups.run);
  draw();
  void loadBoth();
  return handle;
};
