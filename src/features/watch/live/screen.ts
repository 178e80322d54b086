/*
 * Mounts the screen on which a match is watched, live or from a recording. Rounds and kicks from
 * the line go into the queue of a Playback, which calls the pitch when each thing is due; the
 * pitch reports the foot at the ball and the outcome back through its play events. The clock moves
 * in onFrame, while the screen is on top and the venue has loaded. During a replay's practice,
 * frames and play events go to the practice instead.
 */
import { createCleanups } from '../../../base/cleanups.ts';
import { clamp } from '../../../base/numbers.ts';
import { noPlayEvents, type PlayEvents } from '../../../match/online/play-events.ts';
import { nameInMatch } from '../../../panels/person-name.ts';
import type { WatchPeer } from '../../../rules/match/recording.ts';
import type { WatchWelcome } from '../../../rules/match/watch.ts';
import type { AppContext } from '../../../shell/context.ts';
import type { Screen } from '../../../shell/router.ts';
import { textCatalogue } from '../../../text/index.ts';
import { onPageOpen, toast } from '../../../ui/index.ts';
import { stage } from '../../../world/stage/current.ts';
import { goLobbyLocker } from '../../lobby/screen.ts';
import { CheerDock } from '../hud/cheers.ts';
import { WatchHud } from '../hud/hud.ts';
import type { WatchLine } from '../line.ts';
import { ReplayPlayer } from '../replay/player.ts';
import type { ReplayControl } from '../replay/source.ts';
import { seatIn, WatchPitch } from './pitch.ts';
import { Playback } from './playback.ts';
import { shownStadium, watchVenue } from './venue.ts';

/**
 * In seconds. After a stall of 2 s the match goes on by 0.1 s rather than jumping.
 */
const longestStep = 0.1;

/** Where the exit leads, if not to the locker. */
export type WatchExit = { label: string; go(): void };

/**
 * With `replay` the match is a recording: it gets a player and no cheers, and the playback isn't
 * live. `name` merely decides whether the opening words are said.
 */
export type WatchOptions = { line: WatchLine; name?: string; replay?: ReplayControl; exit?: WatchExit };

/** A match that the player doesn't play: as it happens, or from its recording. */
export const watchScreen = (game: AppContext, options: WatchOptions): Screen => {
  let mounted: ReturnType<typeof mountWatch> | null = null;
  return {
    id: 'watch',
    backdrop: 'clear',
    quiet: true,
    mount(host) {
      mounted = mountWatch(game, host, options);
      return mounted.unmount;
    },
    shown: () => mounted?.show(),
    hidden: () => mounted?.hide(),
  };
};

const withShownNames = (match: WatchWelcome): WatchWelcome => {
  const { home, away } = match.seats;
  const seats = { home: { ...home, name: nameInMatch(home) }, away: { ...away, name: nameInMatch(away) } };
  return { ...match, seats };
};

/**
 * A slot without a seat falls back to the seat of the side. A state other than `away` and `back`
 * reads as gone.
 */
const peerText = ({ side, state, seconds, slot }: WatchPeer, match: WatchWelcome) => {
  const { away, back, gone } = textCatalogue.spectate.peer;
  const { name } = seatIn(match, slot) ?? match.seats[side];
  if (state === 'away') return away(name, seconds);
  return state === 'back' ? back(name) : gone(name);
};

/** What shows the match. */
type Parts = {
  hud: WatchHud;
  pitch: WatchPitch;
  playback: Playback;
  /** Only of a recording. */
  player?: ReplayPlayer;
};

/**
 * Asked anew at each event and frame, since practice can begin or end between them. Null in a live
 * match, which has no player.
 */
const practiceOf = ({ player }: Parts) => (player?.practice.active ? player.practice : null);

const switchView = ({ pitch, hud, player }: Parts) => {
  const { play, camera } = pitch;
  camera.next();
  hud.setCam(camera.view);
  player?.paint();
  // The players are lined up anew only while a kick is being aimed and the new view has another
  // role; a ball in flight is left alone.
  const mayTurn = play.playStep === 'aim' && !hud.ended;
  if (mayTurn && play.role !== camera.role) pitch.lineUp(false);
  else play.resize();
};

/**
 * A flight of the match depends on these calls: footAtBall launches the ball, and decided lets the
 * playback go on to the outcome. `flying` is null outside a flight, so a stray call then does
 * nothing.
 */
const playEvents = (parts: Parts): PlayEvents => {
  const { pitch, playback } = parts;
  return {
    ...noPlayEvents,
    keeperSwipe: target => practiceOf(parts)?.onKeeperSwipe(target),
    footAtBall() {
      const practice = practiceOf(parts);
      if (practice) practice.onFootAtBall();
      else if (playback.flying) pitch.launch(playback.flying);
    },
    woodworkHit() {
      if (!practiceOf(parts) && playback.flying && !playback.catchingUp) pitch.playSuspense(playback.flying);
    },
    decided() {
      const practice = practiceOf(parts);
      if (practice) practice.onDecided();
      else playback.decided();
    },
  };
};

const advance = (parts: Parts, step: number) => {
  const { pitch, playback, player } = parts;
  const practice = practiceOf(parts);
  // Returns before the playback's clock moves, so the match stands still until practice is over.
  if (practice) {
    practice.update(step);
    pitch.update(step);
    return;
  }
  if (!player?.paused) {
    const speed = player?.speed ?? 1;
    // Faster play is cut into two smaller steps: at speed 2 a frame of 0.05 s gives two turns of
    // 50 ms. Playback and pitch get the same share, which keeps the schedule in time with the
    // flight.
    const times = speed > 1 ? 2 : 1;
    for (let time = 0; time < times; time++) {
      playback.advance((1000 * step * speed) / times);
      pitch.update((step * speed) / times);
    }
    // Not within this frame, which would show the players of a new kick in each other's clothes.
    queueMicrotask(() => playback.act());
  }
  // Runs while paused too, and at the frame's own pace whatever the replay's speed.
  pitch.camera.place(step);
};

type State = {
  match: WatchWelcome | null;
  /** The match and the stadium that were loaded last, or still are. */
  preload: { key: string; done: boolean } | null;
  onTop: boolean;
  /** Whether the watcher is on the way out, or the connection was lost. */
  leaving: boolean;
};

const mountWatch = (game: AppContext, host: HTMLElement, { line, name, replay, exit }: WatchOptions) => {
  const { spectate } = textCatalogue;
  const cleanups = createCleanups();
  const state: State = { match: null, preload: null, onTop: false, leaving: false };

  const leave = () => {
    if (state.leaving) return;
    // Set before the line is left, so that cutOff stays idle if the line then reports that it has
    // closed.
    state.leaving = true;
    if (!playback.isOver) line.leave();
    if (exit) exit.go();
    else goLobbyLocker(game);
  };

  // These callbacks read `playback` and `parts`, which are assigned further down, so they must not
  // be called before that.
  const hud = new WatchHud({
    leave,
    switchView: () => switchView(parts),
    exitLabel: exit?.label,
    replayViews: replay?.views,
  });
  const pitch = new WatchPitch(game, host, hud);
  const playback = new Playback(pitch, !replay);
  const parts: Parts = { hud, pitch, playback };
  if (replay) {
    const ready = () => state.preload?.done === true;
    parts.player = new ReplayPlayer({ control: replay, playback, pitch, hud, ready });
  }
  const openChat = () => game.nav.open('chat');
  const cheers = replay ? null : new CheerDock(hud, id => line.send('emoji', { id }), openChat);
  const events = playEvents(parts);
  const bringVenue = watchVenue(cleanups);

  const greet = async (welcome: WatchWelcome) => {
    const match = withShownNames(welcome);
    // A welcome for the same match and stadium loads nothing again; it just begins the kick under
    // way. Another stadium gives another key and a new load.
    const key = `${match.matchId}:${shownStadium(match)}`;
    const underWay = match.shooter && { ...match, shooter: match.shooter };
    state.match = match;
    pitch.greet(match);
    hud.setup(match);
    cheers?.setup(match.rules);
    if (key === state.preload?.key) {
      if (underWay) playback.beginKick(underWay, false);
      return;
    }
    const own = { key, done: false };
    // Marks this load as the latest. After the wait, a load that a newer one has replaced, or
    // whose screen is gone, must not open the playback.
    state.preload = own;
    hud.setPreload(match);
    pitch.lineUp(false);
    await bringVenue(match);
    if (cleanups.done || state.preload !== own) return;
    own.done = true;
    hud.setPreload(null);
    playback.open(underWay);
  };

  const takePitch = () => {
    if (state.onTop) return;
    state.onTop = true;
    document.documentElement.classList.toggle('watch-active', !replay);
    pitch.take();
    pitch.play.events = events;
    pitch.camera.goOn();
    practiceOf(parts)?.goOn();
  };

  // Reached from the router, from an opening page and from the cleanups, so the check lets just
  // the first through. The playback is interrupted before the pitch is released, because
  // interrupting clears the kick on the pitch.
  const hide = () => {
    if (!state.onTop) return;
    state.onTop = false;
    document.documentElement.classList.remove('watch-active');
    pitch.camera.rest();
    playback.interrupt();
    pitch.release();
    game.show('lobby');
  };

  const giveUp = () => {
    game.router.home();
    toast(spectate.cut, 'bad');
  };

  // Once the end is known, a closed line is ignored: what is left is played from the queue.
  const cutOff = () => {
    if (playback.isOver || state.leaving) return;
    state.leaving = true;
    // Under another screen this waits until the watcher comes back: that screen may be a match of their own.
    if (state.onTop) giveUp();
  };

  host.append(hud.el);
  hud.setCam(pitch.camera.view);
  stage()?.view?.close(true);
  takePitch();
  // These run in reverse order, the last one first.
  cleanups.add(
    () => line.close(),
    () => hud.destroy(),
    () => cheers?.destroy(),
    hide,
    onPageOpen(hide), // The next screen may be a match, which takes the pitch as it mounts.
    game.onFrame(dt => state.onTop && state.preload?.done && advance(parts, clamp(dt, 0, longestStep))),
    line.on('watchWelcome', greet),
    line.on('watchRound', round => playback.queue({ round })),
    line.on('watchKick', kick => playback.queue({ kick })),
    line.on('watchCelebration', message => pitch.celebrate(message)),
    line.on('watchCount', ({ count }) => hud.setCount(count)),
    line.on('watchEmoji', ({ id }) => hud.float(id, false)),
    line.on('watchEmojiAck', ack => cheers?.acknowledge(ack)),
    line.on('watchSlow', ({ againInMs }) => cheers?.slowDown(againInMs)),
    line.on('watchPlayerEmoji', face => {
      if (replay) playback.queue({ aside: () => hud.playerFace(face) });
      else if (state.onTop) hud.playerFace(face);
    }),
    line.on('watchPeer', peer => state.match && hud.say(peerText(peer, state.match), 6000)),
    line.on('watchOver', over => over.why !== 'left' && over.why !== 'gone' && playback.end(over)),
    line.onClosed(cutOff),
  );
  // Comes after the handlers are added, so that they hear whatever the recording sends from its
  // start.
  replay?.restart();
  if (name) hud.say(spectate.opening, 2000);

  return {
    show() {
      // If the line was lost under another screen, the watcher is told now. This waits until the
      // running code is done, and is dropped if the router has moved on by then.
      if (state.leaving) queueMicrotask(() => game.router.current === 'watch' && giveUp());
      else takePitch();
    },
    hide,
    unmount: cleanups.run,
  };
};
