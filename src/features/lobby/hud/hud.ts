/*
 * Builds the HUD over the lobby and keeps its words, counts and bars up to date. draw repaints
 * from local state and the session; refresh draws first and then, when it is due, lets ask send
 * the requests. Each answer comes in on its own through take, is stored or passed on, and leads to
 * another draw. Badge counts take another way: nav reports them, and the map of dots leads each to
 * its button.
 */
import './hud.css';
import { createCleanups } from '../../../base/cleanups.ts';
import { createLatest } from '../../../base/latest.ts';
import { timeServer } from '../../../net/latency.ts';
import { bottomBar } from '../../../panels/bottom-bar.ts';
import type { StadiumEntry } from '../../../rules/people/lobby.ts';
import type { TasksView } from '../../../rules/progress/tasks.ts';
import type { Shell } from '../../../shell/context.ts';
import type { BadgeName } from '../../../shell/feature-names.ts';
import { openGuarded } from '../../../shell/guarded.ts';
import { recordPing } from '../../../shell/reports.ts';
import { isTutorialLocked } from '../../../stores/coach-lock.ts';
import { textCatalogue } from '../../../text/index.ts';
import { h, icon, raw, setText } from '../../../ui/index.ts';
import { dailyTasksButton, passEntryButton } from './goals.ts';
import { badgeDot, label, opener } from './parts.ts';
import { stadiumPanel } from './stadium-panel.ts';

/**
 * Serves both as the period of the lobby's timer and as the age at which the HUD's answers count
 * as old.
 */
export const refreshEveryMs = 20_000;
/** A timer may fire this much too early, and still gets its turn. */
const timerSlackMs = 250;

const menu = [
  { feature: 'team', mark: 'shield', word: 'team' },
  { feature: 'friends', mark: 'friends', word: 'friends' },
  { feature: 'inbox', mark: 'mail', word: 'mail' },
  { feature: 'ranks', mark: 'podium', word: 'ranks' },
  { feature: 'settings', mark: 'gear', word: 'settings' },
] as const;

type HudParts = Pick<Shell, 'api' | 'session' | 'nav'> & {
  /** Whether the lobby is on screen. */
  top(): boolean;
  stadium(): StadiumEntry | null;
  openMe(): void;
};

/** Everything that lies over the lobby and doesn't move with its row. */
export const buildLobbyHud = ({ api, session, nav, top, stadium, openMe }: HudParts) => {
  const cleanups = createCleanups();
  const [place, daily, pass] = [stadiumPanel(), dailyTasksButton(), passEntryButton()];
  // The tasks button brings its own dot, so it is entered here; the others are made by dotOf.
  const dots = new Map<BadgeName, ReturnType<typeof badgeDot>>([['tasks', daily.dot]]);
  // Enters a new dot under its name and gives its element for the button. Use each name once: a
  // second dot would take the first one's place in the map, and the first would get no more
  // counts.
  const dotOf = (name: BadgeName) => dots.set(name, badgeDot()).get(name)!.el;

  const tabs = menu.map(({ feature, mark, word }) => {
    const caption = h('span');
    return { word, caption, el: opener(feature, 'lb-tab', raw(icon(mark)), caption, dotOf(feature)) };
  });
  const right = h(
    'div',
    { class: 'lb-right' },
    h(
      'nav',
      { class: 'lb-menu lb-panel' },
      tabs.map(({ el }) => el),
    ),
    h('div', { class: 'lb-goals' }, daily.el, pass.el),
  );
  const news = opener('news', 'lb-news lb-panel', raw(icon('news')), dotOf('news'));
  const [tvWord, live, lockerWord] = [h('b'), h('span', { class: 'lb-live' }), h('span')];
  const tv = opener('tv', 'lb-tv lb-panel', raw(icon('tv')), tvWord, live);
  const gear = opener('settings', 'lb-gear ui-iconbtn', raw(icon('gear')));
  const bar = bottomBar({
    session,
    onMe: openMe,
    onLeague: () => openGuarded('ranks'),
    onPlus: () => openGuarded('bank'),
    end: opener('locker', 'ui-btn buy lb-locker', raw(icon('shirt')), lockerWord, dotOf('locker')),
  });

  let tasks: TasksView | null = null;
  let liveMatches = 0;
  /** When the server was asked last; null when it hasn't been since the player signed in. */
  let askedAt: number | null = null;
  const latest = createLatest();
  const online = () => session.me !== null;

  const draw = () => {
    const words = textCatalogue.lobbyHome;
    const firstRun = isTutorialLocked();
    for (const part of [place.el, right, bar.el]) part.hidden = firstRun;
    // During the lessons the menu is hidden along with its settings entry, so the gear takes over;
    // at other times it would be a second way to the same place.
    gear.hidden = !firstRun;
    news.hidden = firstRun || !online();
    tv.hidden = news.hidden || !session.flag('tv');
    live.hidden = liveMatches <= 0;

    for (const { caption, word } of tabs) setText(caption, words.nav[word]);
    label(news, words.news);
    label(gear, words.settings);
    tv.setAttribute('aria-label', words.tv);
    setText(tvWord, words.tv);
    setText(live, words.tvLive(liveMatches));
    setText(lockerWord, words.locker);
    place.draw(stadium(), online());
    daily.draw(tasks?.tasks ?? []);
    pass.draw(session.me?.pass);
  };

  const ask = () => {
    const mine = latest.begin();
    // Noted before any answer is in, so that a slow round isn't followed by another at the next
    // draw.
    askedAt = performance.now();
    // Lost at the start, it would leave features switched off, and the time to the phone's own clock.
    if (!session.status) void session.loadStatus().then(draw);
    // A failed call becomes null, and each use decides what that means: the tasks keep their last
    // answer, while the live matches fall to 0. Answers from a round that is no longer the latest,
    // or that come after the cleanup, are dropped.
    const take = async <Answer>(call: Promise<Answer>, use: (answer: Answer | null) => void) => {
      const answer = await call.catch(() => null);
      if (!mine.isLatest || cleanups.done) return;
      use(answer);
      draw();
    };
    // The bar gets a null as well, but only a measured time is recorded.
    void take(timeServer(api), ms => {
      bar.setPing(ms);
      if (ms !== null) recordPing(ms);
    });
    void take(api.call('GET /news', { query: { limit: 1 } }), answer => {
      if (answer) nav.setBadge('news', answer.unread);
    });
    void take(api.call('GET /tasks', { query: { period: 'day' } }), answer => {
      tasks = answer ?? tasks;
    });
    // draw has set this just before, which is why refresh must draw before it asks. A hidden TV
    // button needs no count.
    if (tv.hidden) return;
    void take(api.call('GET /tv', { query: { limit: 1 } }), answer => {
      liveMatches = answer?.liveTotal ?? 0;
    });
  };

  // Counts that nav already holds are put in by hand, since onBadge brings only later ones.
  for (const [name, dot] of dots) dot.set(nav.badge(name));
  cleanups.add(nav.onBadge((name, count) => dots.get(name)?.set(count)));

  return {
    el: h(
      'div',
      { class: 'lb-hud', 'data-notices': 'lobby' },
      h('div', { class: 'lb-left' }, place.el, news, tv),
      right,
      gear,
      bar.el,
    ),
    fixed: [place.el, news, tv, right, gear],
    bar: bar.el,
    draw,
    /** Asks the server for what the HUD counts, unless it has done so a moment ago and it is still the same day. */
    refresh(force = false) {
      // Tasks whose day has ended are dropped before the draw, so that their progress isn't shown
      // as today's, and the new day asks without waiting for the timer.
      const isNewDay = tasks !== null && session.serverNow() >= tasks.endsAt;
      if (isNewDay) tasks = null;
      if (!online()) {
        liveMatches = 0;
        // With no time noted, the first refresh after signing in counts as old and asks at once.
        askedAt = null;
        latest.drop();
        bar.setPing(null);
      }
      draw();
      // The limit is 20,000 less 250 ms: a tick after 19,800 ms asks, one after 19,700 doesn't.
      const isOld = askedAt === null || performance.now() - askedAt >= refreshEveryMs - timerSlackMs;
      if (online() && top() && (force || isNewDay || isOld)) ask();
    },
    stop: cleanups.run,
  };
};
