import { createCleanups } from '../../../base/cleanups.ts';
import { clamp } from '../../../base/numbers.ts';
import { noPlayEvents, type PlayEvents } from '../../../match/online/play-events.ts';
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

const longestStep = 0.1;

/** Where the exit leads, if not to the locker. */
export type WatchExit = { label: string; go(): void };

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

const peerText = ({ side, state, seconds, slot }: WatchPeer, match: WatchWelcome) => {
  const { away, back, gone } = textCatalogue.spectate.peer;
  const { name } = seatIn(match, slot) ?? match.seats[side];
  if (state === 'away') return away(name, seconds);
  return state === 'back' ? back(name) : gone(name);
};

const mountWatch = (game: AppContext, host: HTMLElement, { line, name, replay, exit }: WatchOptions) => {
  const { spectate } = textCatalogue;
  const cleanups = createCleanups();
  let welcome: WatchWelcome | null = null;
  let preload: { key: string; done: boolean } | null = null;
  let onTop = false;
  let leaving = false;

  const leave = () => {
    if (leaving) return;
    leaving = true;
    if (!playback.isOver) line.leave();
    if (exit) exit.go();
    else goLobbyLocker(game);
  };

  const switchView = () => {
    pitch.camera.next();
    hud.setCam(pitch.camera.view);
    player?.paint();
    const mayTurn = play.playStep === 'aim' && !hud.ended;
    if (mayTurn && play.role !== pitch.camera.role) pitch.lineUp(false);
    else play.resize();
  };

  const hud = new WatchHud({ leave, switchView, exitLabel: exit?.label, replayViews: replay?.views });
  const pitch = new WatchPitch(game, host, hud);
  const { play } = pitch;
  const playback = new Playback(pitch, !replay);
  const player =
    replay &&
    new ReplayPlayer({ control: replay, playback, pitch, hud, ready: () => preload?.done === true });
  const cheers = replay
    ? null
    : new CheerDock(
        hud,
        id => line.send('emoji', { id }),
        () => game.nav.open('chat'),
      );
  const bringVenue = watchVenue(cleanups);
  const practice = () => (player?.practice.active ? player.practice : null);

  const events: PlayEvents = {
    ...noPlayEvents,
    keeperSwipe: target => practice()?.onKeeperSwipe(target),
    footAtBall() {
      if (practice()) practice()!.onFootAtBall();
      else if (playback.flying) pitch.launch(playback.flying);
    },
    woodworkHit() {
      if (!practice() && playback.flying && !playback.catchingUp) pitch.playSuspense(playback.flying);
    },
    decided: () => (practice() ? practice()!.onDecided() : playback.decided()),
  };

  const greet = async (next: WatchWelcome) => {
    const key = `${next.matchId}:${shownStadium(next)}`;
    const underWay = next.shooter && { ...next, shooter: next.shooter };
    welcome = next;
    pitch.greet(next);
    hud.setup(next);
    cheers?.setup(next.rules);
    if (key === preload?.key) {
      if (underWay) playback.beginKick(underWay, false);
      return;
    }
    const own = { key, done: false };
    preload = own;
    hud.setPreload(next);
    pitch.lineUp(false);
    await bringVenue(next);
    if (cleanups.done || preload !== own) return;
    own.done = true;
    hud.setPreload(null);
    playback.open(underWay);
  };

  const frame = (dt: number) => {
    if (!onTop || !preload?.done) return;
    const step = clamp(dt, 0, longestStep);
    if (practice()) {
      practice()!.update(step);
      pitch.update(step);
      return;
    }
    if (!player?.paused) {
      const speed = player?.speed ?? 1;
      const parts = speed > 1 ? 2 : 1;
      for (let part = 0; part < parts; part++) {
        playback.advance((1000 * step * speed) / parts);
        pitch.update((step * speed) / parts);
      }
      playback.act();
    }
    pitch.camera.place(step);
  };

  const show = () => {
    if (onTop) return;
    onTop = true;
    document.documentElement.classList.toggle('watch-active', !replay);
    pitch.take();
    play.events = events;
  };

  const hide = () => {
    if (!onTop) return;
    onTop = false;
    document.documentElement.classList.remove('watch-active');
    player?.practice.exit();
    pitch.camera.setFree(false);
    playback.interrupt();
    pitch.release();
    game.show('lobby');
  };

  const giveUp = () => {
    game.router.home();
    toast(spectate.cut, 'bad');
  };

  const cutOff = () => {
    if (playback.isOver || leaving) return;
    leaving = true;
    // Under another screen this waits until the watcher comes back: that screen may be a match of their own.
    if (onTop) giveUp();
  };

  host.append(hud.el);
  hud.setCam(pitch.camera.view);
  stage()?.view?.close(true);
  show();
  // These run in reverse order, the last one first.
  cleanups.add(
    () => line.close(),
    () => hud.destroy(),
    () => cheers?.destroy(),
    hide,
    onPageOpen(hide), // The next screen may be a match, which takes the pitch as it mounts.
    game.onFrame(frame),
    line.on('watchWelcome', greet),
    line.on('watchRound', round => playback.queue({ round })),
    line.on('watchKick', kick => playback.queue({ kick })),
    line.on('watchCelebration', message => pitch.celebrate(message)),
    line.on('watchCount', ({ count }) => hud.setCount(count)),
    line.on('watchEmoji', ({ id }) => hud.float(id, false)),
    line.on('watchEmojiAck', ack => cheers?.acknowledge(ack)),
    line.on('watchSlow', ({ againInMs }) => cheers?.slowDown(againInMs)),
    line.on('watchPlayerEmoji', face =>
      replay ? playback.queue({ aside: () => hud.playerFace(face) }) : hud.playerFace(face),
    ),
    line.on('watchPeer', peer => welcome && hud.say(peerText(peer, welcome), 6000)),
    line.on('watchOver', over => over.why !== 'left' && over.why !== 'gone' && playback.end(over)),
    line.onClosed(cutOff),
  );
  replay?.restart();
  if (name) hud.say(spectate.opening, 2000);

  return {
    show() {
      if (leaving) queueMicrotask(() => game.router.current === 'watch' && giveUp());
      else show();
    },
    hide,
    unmount: cleanups.run,
  };
};
