import { createCleanups } from '../../../../base/cleanups.ts';
import { createWatchersPill } from '../../../../match/hud/watchers-pill.ts';
import { onlinePlay } from '../../../../match/online/online-play.ts';
import { costOfLeaving } from '../../../../match/terms.ts';
import type { MatchMessages } from '../../../../rules/match/messages.ts';
import type { AppContext } from '../../../../shell/context.ts';
import { setMatchCalm } from '../../../../shell/pacing/calm.ts';
import type { Screen } from '../../../../shell/router.ts';
import { invalidateLobbyCaches, refreshMeIfStale } from '../../../../stores/stale-me.ts';
import type { MatchScreenArgs } from '../args.ts';
import { Aftermath } from '../kick/aftermath.ts';
import { KickFlow } from '../kick/kick-flow.ts';
import { LostConnection } from '../link/lost-connection.ts';
import { resumeMatch } from '../link/resume.ts';
import { Ending } from '../result/ending.ts';
import { type MatchDesk, MatchState } from '../state.ts';
import { leaveGuard, waysOut } from '../ways-out.ts';
import { LiveHud } from './hud.ts';
import { LiveItems } from './items.ts';
import { onItemUsed, onRefused } from './side-messages.ts';
import { MatchSounds } from './sounds.ts';
import { TeamPlay } from './team-play.ts';
import { setUpVenue } from './venue.ts';

type Handlers = { [Kind in keyof MatchMessages]: (message: MatchMessages[Kind]) => void };

const heardAfterEnd: readonly (keyof MatchMessages)[] = ['matchExtra', 'rematchState', 'matched'];
/** The loop never hands out a longer step than this. */
const loopStep = 0.1 - 1e-6;
const catchUpStep = 0.25;

/** Gives each frame's step: the loop's own, but after a stall a longer one, with which the match catches up. */
const catchUpSteps = () => {
  let lastAt: number | null = null;
  return (dt: number, now: number) => {
    const passed = lastAt === null ? dt : (now - lastAt) / 1000;
    lastAt = now;
    return dt < loopStep ? dt : Math.min(catchUpStep, Math.max(dt, passed));
  };
};

/** A seated match against another player or one of the server's robots, from its first kick to its result. */
export const matchScreen = (game: AppContext, args: MatchScreenArgs): Screen => {
  const state = new MatchState(args);
  let shown = () => {};
  return {
    id: 'match',
    backdrop: 'clear',
    chat: false,
    get quiet() {
      return state.ended === null;
    },
    mount(host) {
      const mounted = mountMatch(game, host, state);
      shown = mounted.shown;
      return mounted.unmount;
    },
    shown: () => shown(),
  };
};

const mountMatch = (game: AppContext, host: HTMLElement, state: MatchState) => {
  const { conn } = state.args;
  const cleanups = createCleanups();
  const ways = waysOut(game);
  const play = onlinePlay(game);
  const guard = leaveGuard({
    cost: () => (state.lastKickTaken ? undefined : costOfLeaving(state)),
    leave: () => leave(),
  });
  const hud = new LiveHud(conn, state, guard.ask);
  const parts = { game, host, conn, state, play, hud, sounds: new MatchSounds(), cleanups };
  const items = new LiveItems(parts);
  const live: MatchDesk = { ...parts, items };
  host.append(hud.el);

  const leaveRoom = async () => {
    await conn.leave();
    // The server has settled the match, but nobody is left here to hear what it has cost.
    invalidateLobbyCaches();
    refreshMeIfStale(game.session);
  };

  const leave = (toLobby = false) => {
    if (state.leaving) return;
    state.leaving = true;
    guard.drop();
    play.stop();
    if (!state.ended) void leaveRoom();
    // Whoever leaves the Coach hasn't beaten them, and finds the locker room closed.
    if (toLobby || state.mode === 'fun' || state.mode === 'coach') ways.lobby();
    else if (state.mode === 'knockout') ways.backTo('knockout');
    else if (state.mode === 'clash') ways.backToCaller();
    else ways.locker();
  };

  const connection = new LostConnection(live, { onLeave: () => leave(), onLobby: () => leave(true) });
  const team = new TeamPlay(live);
  const aftermath = new Aftermath(live, last => ending.lastKickShown(last));
  const flow = new KickFlow(live, team, aftermath);
  const venue = setUpVenue(live, aftermath);
  const watchers = createWatchersPill(hud.el, () => game.prefs.watcherFaces);
  const playOn = (next: MatchScreenArgs) => game.router.replace(matchScreen(game, next));
  const ending = new Ending(live, { ...ways, playOn }, () => {
    guard.drop();
    aftermath.stop();
    venue.hideVariant();
    items.fx.reset();
    connection.end();
  });

  const handlers: Handlers = {
    welcome: venue.greet,
    roundStart: message => flow.roundStart(message),
    runUp: message => flow.runUp(message),
    shot: message => flow.shot(message),
    roundResult(message) {
      flow.roundResult(message);
      if (message.over) connection.guard.serverSaysOver();
    },
    celebration(message) {
      if (message.kind === 'entrance') conn.send('done', { kick: message.kick });
      else if (message.kind === 'win') ending.pickWin(message);
      else aftermath.celebrations.receive(message);
    },
    resume(message) {
      resumeMatch({ live, flow, team, aftermath }, message);
      connection.resumed(message);
    },
    refused: message => onRefused(live, flow, message),
    itemUsed: message => onItemUsed(live, message),
    peer: message => connection.peer(message),
    peerGone({ slot, soloCarry }) {
      if (!soloCarry) return;
      team.markGone(slot);
      connection.peerReplaced(slot);
    },
    afkWarn: ({ strikes, max }) => hud.warnIdle(strikes, max),
    emoji: ({ id, from, fromSlot }) =>
      hud.showSticker(id, from === state.you, fromSlot && state.rosterEntry(fromSlot)?.name),
    watchers: watchers.count,
    watcherFace: watchers.face,
    ping: ({ rtt }) => rtt !== undefined && hud.draw({ ping: rtt }),
    matchEnd(verdict) {
      connection.guard.end(); // The end may still be on show when the link closes.
      ending.matchEnd(verdict);
    },
    matchExtra: ({ extra }) => ending.extra(extra),
    rematchState: message => ending.rematch(message),
    matched: seat => ending.matched(seat),
  };
  const hear = <Kind extends keyof MatchMessages>(kind: Kind, message: MatchMessages[Kind]) => {
    if (Object.hasOwn(handlers, kind) && (!state.ended || heardAfterEnd.includes(kind)))
      handlers[kind](message);
  };

  const stepOf = catchUpSteps();
  const frame = (dt: number) => {
    const now = performance.now();
    const step = stepOf(dt, now);
    state.now += step * 1000;
    play.update(step, now);
    items.fx.update(step);
    flow.frame();
    aftermath.frame(step);
    ending.frame();
    hud.update();
    team.placeCamera();
  };

  const listening = new AbortController();
  const skip = () => (play.review.running ? play.review.skip() : ending.skip());
  game.canvas.addEventListener('pointerdown', skip, { signal: listening.signal });
  addEventListener('penalty:lessonGo', () => conn.send('lessonGo', {}), { signal: listening.signal });

  // These run in reverse order, the last one first.
  cleanups.add(
    () => (state.finished ? conn.close() : leaveRoom()),
    () => hud.destroy(),
    () => game.show('lobby'), // The screen below may be one that shows somebody from the lobby.
    () => play.leavePitch(),
    () => items.destroy(),
    () => live.sounds.stop(),
    () => aftermath.stop(),
    () => setMatchCalm(false),
    () => listening.abort(),
    guard.drop,
    watchers.destroy,
    game.onFrame(frame),
    conn.onLink(link => connection.linkChanged(link)),
    conn.onPing(ping => hud.draw({ ping })),
  );
  setMatchCalm(false);
  game.show('match');
  play.takePitch();
  venue.open();
  cleanups.add(conn.onAny(hear));
  if (conn.state !== 'open') connection.linkChanged(conn.state);

  return {
    shown() {
      game.show('match');
      guard.install();
    },
    unmount: cleanups.run,
  };
};
