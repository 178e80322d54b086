/*
 * Opens the tasks' sheet, loads the lists of both periods and renews them until the sheet closes.
 * One state object holds the open tab, the views and the failures; `load` fills it and the page
 * draws from it. A claim goes out with a request id and, when it succeeds or proves outdated,
 * reloads its period. A timer redraws the countdown and looks for lists that have ended. Closing
 * runs the cleanups, after which a late answer no longer touches the page.
 */
import '../sheets.css';
import './tasks.css';
import { createCleanups } from '../../../base/cleanups.ts';
import { createRenewal } from '../../../base/renewal.ts';
import { celebrateReward, closeCelebration } from '../../../panels/rewards/celebration.ts';
import { doneTaskCount, type TaskPeriod, taskPeriods } from '../../../rules/progress/tasks.ts';
import type { Shell } from '../../../shell/context.ts';
import { buyWithRequestId, RequestIds, type SheetHandle, sheet } from '../../../ui/index.ts';
import { dropRewardCaches, wasOutdated } from '../shared.ts';
import { type TasksState, tasksPage } from './page.ts';

/**
 * While a sheet is open, `openTasks` hands out this one instead of building a second. It is
 * cleared once the sheet has closed.
 */
let open: SheetHandle | null = null;

export const openTasks = (game: Pick<Shell, 'api' | 'session' | 'nav'>): SheetHandle => {
  if (open) return open;
  const { api, session, nav } = game;
  const cleanups = createCleanups();
  const ids = new RequestIds(api);
  const state: TasksState = { period: 'day', views: {}, failed: new Set() };
  const { views, failed } = state;
  const renewals = { day: createRenewal(session.serverNow), week: createRenewal(session.serverNow) };

  const load = async (period: TaskPeriod) => {
    failed.delete(period);
    try {
      const view = await api.call('GET /tasks', { query: { period } });
      views[period] = view;
      renewals[period].endsAt(view.endsAt);
    } catch {
      failed.add(period);
    }
    if (cleanups.done) return;
    countRewards();
    // A list loaded for the other tab is kept in `views` and drawn when that tab is chosen.
    if (period === state.period) page.draw(state);
  };

  const countRewards = () => {
    const counts = taskPeriods.map(period => doneTaskCount(views[period]));
    page.drawBadges(counts);
    const badges = session.me?.badges;
    // Only with both lists is the sum complete. With one of them the badge could go out although a reward waits.
    if (badges && views.day && views.week)
      session.patchMe({ badges: { ...badges, tasks: counts[0] + counts[1] } });
  };

  /** Checks both lists: the day's tasks end at midnight even while the player looks at those of the week. */
  const renewEnded = () => {
    for (const period of taskPeriods) if (renewals[period].isDue()) void load(period);
  };

  const page = tasksPage(game, {
    choose(period) {
      state.period = period;
      page.draw(state);
    },
    async claim(tapped, task, source) {
      // Read before the wait, because the player may change tabs meanwhile and the reload must be
      // for the period that was claimed from.
      const { period } = state;
      const result = await buyWithRequestId(
        { ids, key: `task:${period}:${task}`, button: tapped, session },
        requestId => api.call('POST /tasks/claim', { body: { period, task, requestId } }),
      );
      // Comes before the check for a closed sheet: the reward has been collected even if the
      // player has left.
      if (result.ok) dropRewardCaches(game);
      if (cleanups.done) return;
      if (result.ok) celebrateReward({ reward: result.value.reward, source });
      if (result.ok || wasOutdated(result)) void load(period);
    },
    go(task) {
      handle.close();
      // Only tasks to use match items lead to the shop, of players who have none.
      if (task.go === 'shop') nav.open('shop', { tab: 'items' });
      else nav.open('play');
    },
    retry() {
      // `load` runs at once up to its first wait, so the period has already left `failed` when
      // `draw` follows, and the waiting note replaces the retry note.
      void load(state.period);
      page.draw(state);
    },
    close: () => handle.close(),
  });
  // Made after the page, whose callbacks use `handle`. That works because they run on taps, when
  // it has been set.
  const handle = sheet(page.content, { bare: true, cls: 'pg-sheet pg-tasks' });
  cleanups.every(1000, () => {
    page.drawReset(state);
    renewEnded();
  });
  cleanups.add(closeCelebration);
  open = handle;
  void handle.closed.then(() => {
    open = null;
    cleanups.run();
  });
  // Nothing is loaded yet, so this first drawing shows the waiting note.
  page.draw(state);
  for (const period of taskPeriods) void load(period);
  return handle;
};
