/*
 * Sets up the lobby's labels, HUD and people, and keeps them in step with the session, the hub,
 * the chosen stadium and the language. Events lead either to draw, which repaints from what is
 * known, or to refresh, which draws and then lets the stadium list and the HUD ask the server.
 * Both of those check for themselves whether they may ask, so refresh needs no checks of its own.
 * A session change can also make the lobby follow the server to another stadium.
 */
import { createCleanups } from '../../base/cleanups.ts';
import { hub } from '../../net/hub.ts';
import type { AppContext } from '../../shell/context.ts';
import { bossStore } from '../../stores/boss.ts';
import { isTutorialLocked, onTutorialLock } from '../../stores/coach-lock.ts';
import { errorText, onLanguageChange } from '../../text/index.ts';
import { toast } from '../../ui/notices/notices.ts';
import { onStadiumChange } from '../../world/stadium/choice/current.ts';
import { moveLobby } from '../../world/stadium/choice/gate.ts';
import { loadedStadiumList, onStadiums, reloadStadiums } from '../../world/stadium/choice/list.ts';
import { lobbyStadium } from '../../world/stadium/choice/rooms.ts';
import { buildLobbyHud, refreshEveryMs } from './hud/hud.ts';
import { followStadiumLink, openRowItem } from './links.ts';
import { wireLobbyPeople } from './people/wire.ts';
import { mountLobbyLabels } from './plates/labels.ts';
import { throttledAsk } from './throttled-ask.ts';

/** Sets up the lobby over its row: the plates, the HUD and the people, and keeps all three up to date. */
export const mountLobbyHome = (game: AppContext, host: HTMLElement) => {
  const { api, session, nav, router, prefs, row } = game;
  const cleanups = createCleanups();
  const top = () => !host.hidden && router.current === 'lobby';
  const online = () => session.me !== null;
  const chosen = () => lobbyStadium(prefs);
  // Null until the list has loaded, and also when the chosen stadium isn't in it.
  const stadium = () => loadedStadiumList()?.find(({ id }) => id === chosen()) ?? null;

  const reload = throttledAsk({
    ask: () => reloadStadiums(chosen()),
    can: () => online() && top() && !isTutorialLocked(),
  });
  const people = wireLobbyPeople({ game, top, onReals: reload.run });
  const hud = buildLobbyHud({ api, session, nav, top, stadium, openMe: () => row.visit(row.you) });
  const labels = mountLobbyLabels({
    game,
    root: host,
    fixed: hud.fixed,
    bar: hud.bar,
    // A function, so that the labels can read the present state instead of the one at mounting.
    context: () => ({
      me: session.me,
      config: session.status?.config ?? {},
      now: session.serverNow(),
      ownState: people.ownState(stadium()),
      stadium: stadium(),
      boss: bossStore.view,
      firstRun: isTutorialLocked(),
      leagueOn: session.flag('league') || Boolean(session.me?.league),
    }),
  });
  host.append(labels.el, hud.el);

  const draw = () => {
    people.show(chosen());
    hud.draw();
    labels.redraw();
  };
  const refresh = (force = false) => {
    draw();
    reload.run();
    hud.refresh(force);
  };

  const followServer = followStadiumLink({
    ask: () => api.call('GET /lobby/where'),
    current: () => prefs.stadium,
    open(id) {
      // The order counts: chosen reads the prefs, so the new id must be in them before the move
      // and the refresh.
      prefs.stadium = id;
      prefs.save();
      void moveLobby(chosen());
      refresh();
    },
    say: refusal => toast(errorText(refusal), 'bad'),
  });
  const onSession = () => {
    refresh();
    // This may run on each session change, since followServer returns at once for a player it has
    // already asked for.
    if (session.me && online() && session.flag('lobbyWhere')) void followServer(session.me.id);
  };

  // A match may have begun while the row was still gliding, so this only counts while the lobby is on top.
  row.onArrive = async item => {
    if (!top()) return;
    openRowItem(nav, item);
    await nav.opened();
  };
  // The same time is the HUD's limit for asking again, and its slack lets a slightly early tick
  // through.
  cleanups.every(refreshEveryMs, refresh);
  cleanups.add(
    session.onChange(onSession),
    hub.onState(state => state === 'open' && reload.run()),
    onTutorialLock(() => refresh(true)),
    onStadiumChange(() => refresh()),
    onStadiums(draw),
    onLanguageChange(draw),
    bossStore.onChange(draw),
    ...[reload, people, hud, labels].map(({ stop }) => stop),
    () => {
      // The row belongs to the game's context and not to this lobby, so it would otherwise keep
      // calling the old handler.
      row.onArrive = async () => {};
    },
  );
  // The listener hears only later changes, so a session that is already there needs this first
  // run.
  onSession();

  return {
    shown() {
      labels.measureAgain();
      refresh(true);
      people.rewatch();
    },
    stop: cleanups.run,
  };
};
