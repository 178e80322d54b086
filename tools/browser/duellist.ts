// One of two players of an online match: a real page with its own connection, a thumb that plays by itself, and a
// record of what happened.
import { unpackMultiple } from 'msgpackr';
import type { Browser } from 'playwright-core';
import { createWire } from '../../server/testing/wire.ts';
import { createSignal } from '../../src/base/signal.ts';
import { wait } from '../../src/base/wait.ts';
import type { MatchInputs, MatchMessages } from '../../src/rules/match/messages.ts';
import type { Side } from '../../src/rules/match/seats.ts';
import type { ClientErrorEvent } from '../../src/shell/reports.ts';
import { type GoalPoint, projectGoalPoint, replayShot } from '../../src/sim/index.ts';
import { keeperView } from '../../src/world/camera/presets.ts';
import type { Spot } from './close-call.ts';
import { type GameOptions, hidePage, openGame } from './driver.ts';

type Traffic = MatchMessages & MatchInputs;

/** The word that was shown at the end of a kick, and the score beside it. */
type Band = { word: string; special: boolean; good: boolean; mine: number; theirs: number };
export type Shown = Band & { matchId: string; kick: number; side: Side };

/** The first byte of a message between a room and its client. */
const roomData = 13;

/** Runs in the page. Reports what the HUD shows, and when the page stood still. */
const watchHud = () => {
  const seen = (what: unknown) => Reflect.get(window, 'tellSeen')(what);
  const text = (selector: string) => document.querySelector(selector)?.textContent ?? '';
  let before = { band: false, replay: false, review: '' };
  let frameAt = 0;
  const watchFrames = () => {
    const kicking = document.querySelector('.fh.flying:not(.reacting)');
    if (kicking && performance.now() - frameAt > 450) seen('stall');
    frameAt = performance.now();
    requestAnimationFrame(watchFrames);
  };
  watchFrames();
  new MutationObserver(() => {
    const band = document.querySelector('.fh-band:not([hidden])');
    const replay = text('.fh-round:not([hidden])') === 'Replay';
    const review = text('.vh-pill .vh-clear');
    if (replay && !before.replay) seen('replay');
    if (review && !before.review) seen({ review });
    if (band && !before.band) {
      seen({
        word: text('.fh-band-words'),
        special: band.matches('.ww'),
        good: !band.matches('.bad'),
        mine: Number(text('.fh-side.me .fh-score')),
        theirs: Number(text('.fh-side.them .fh-score')),
      });
    }
    before = { band: band !== null, replay, review };
  }).observe(document, { subtree: true, childList: true, attributeFilter: ['hidden'] });
};

/** Runs in the page. Tells what there is to do for a thumb. */
const nextMove = () => {
  if (document.hidden || document.querySelector('.live-reconnect :is(.mine, .theirs, .end)')) return null;
  if (document.querySelector('.cr-lu')) return 'level';
  if (document.querySelector('.fh-timer:not([hidden])')) return 'shoot';
  return document.querySelector('.fh.keeping.flying:not(.reacting)') ? 'dive' : null;
};

/** How the thumbs play. `aside`: how far to the side a shot's swipe ends, in window heights. */
const styles = {
  sure: { aside: [0.1, 0.32], keeps: 'guessing' },
  /** Often hits a post or misses. */
  wild: { aside: [0.3, 0.6], keeps: 'guessing' },
  /** Knows where the ball will go, and so wins soon. */
  keen: { aside: [0.2, 0.32], keeps: 'knowing' },
  /** Loses soon. */
  hopeless: { aside: [0.8, 0.9], keeps: 'standing' },
} as const;

export type Style = keyof typeof styles;

/** The points of special swipes, in window heights from the ball to the right. */
const specialShots = {
  chip: [
    [0, 0],
    [0, -0.04],
    [0, -0.08],
    [0.08, 0.1],
    [0.16, 0.28],
  ],
  curve: [
    [0, 0],
    [0.05, 0.06],
    [0.1, 0.12],
    [0.11, 0.27],
    [0.12, 0.42],
  ],
} as const;

type Thumb = {
  rests: boolean;
  /** Whether to dive as soon as a shot is seen. */
  hasty: boolean;
  shot: 'straight' | keyof typeof specialShots;
  /** Where the next shot's swipe ends. null for a place that fits the style. */
  aim: ((from: Spot, aspect: number) => Promise<Spot>) | null;
};

const atBall: Spot = { x: 0, y: -0.27 };

const between = (low: number, high: number) => low + Math.random() * (high - low);
const eitherSide = () => (Math.random() < 0.5 ? -1 : 1);

export const openDuellist = async (browser: Browser, port: number, options: GameOptions, style: Style) => {
  const wire = await createWire(port);
  const traffic = createSignal<[kind: string, message: unknown]>();
  const shown: Shown[] = [];
  const reviews: string[] = [];
  /**
   * Kicks by `matchId:kick`: those that were shown twice, and those during which the machine was too busy for the
   * page.
   */
  const marked = { replay: new Set<string>(), stall: new Set<string>() };
  const reports: ClientErrorEvent[] = [];
  const now = { matchId: '', side: 'home' as Side, kick: 0 };
  const thumb: Thumb = { rests: false, hasty: false, shot: 'straight', aim: null };
  let playing = true;
  let gesture = Promise.resolve();
  let ballGoesTo: GoalPoint | undefined;

  const on = <Kind extends keyof Traffic>(wanted: Kind, hear: (message: Traffic[Kind]) => void) =>
    traffic.on((kind, message) => kind === wanted && hear(message as Traffic[Kind]));
  on('welcome', ({ matchId, you }) => Object.assign(now, { matchId, side: you }));
  for (const kind of ['roundStart', 'resume'] as const) {
    on(kind, ({ kick }) => Object.assign(now, { kick }));
  }
  on('shot', ({ shot, contactClip, woodwork3d }) => {
    const { goalAt } = replayShot({
      shot,
      contactClip,
      woodwork3d,
      dive: null,
      keeperPresent: false,
      keeperDefence: 0,
    });
    ballGoesTo = goalAt && { s: goalAt.x, h: goalAt.y };
  });

  const game = await openGame(browser, wire.origin, {
    ...options,
    async prepare(page) {
      await options.prepare?.(page);
      await page.addInitScript(watchHud);
      await page.exposeFunction('tellSeen', (seen: Band | { review: string } | 'replay' | 'stall') => {
        const { matchId, kick, side } = now;
        if (typeof seen === 'string') marked[seen].add(`${matchId}:${kick}`);
        else if ('review' in seen) reviews.push(seen.review);
        else shown.push({ ...seen, matchId, kick, side });
      });
      const overhear = ({ payload }: { payload: string | Buffer }) => {
        if (typeof payload === 'string' || payload[0] !== roomData) return;
        const [kind, message] = unpackMultiple(payload.subarray(1));
        traffic.tell(kind, message);
      };
      page.on('websocket', socket => socket.on('framereceived', overhear).on('framesent', overhear));
      page.on('request', request => {
        if (request.url().endsWith('/events/client-error')) reports.push(...request.postDataJSON().events);
      });
    },
  });
  const { page } = game;
  const { width, height } = page.viewportSize()!;

  const stroke = (from: Spot, to: Spot) =>
    game.swipe(
      [0, 0.25, 0.5, 0.75, 1].map(share => ({
        x: width / 2 + (from.x + (to.x - from.x) * share) * height,
        y: height / 2 - (from.y + (to.y - from.y) * share) * height,
        atMs: share * 120,
      })),
    );
  const inGoal = (point: GoalPoint) => projectGoalPoint(point, keeperView, width / height);
  const { aside, keeps } = styles[style];
  let divedAt = '';
  const moves = {
    level: () => game.tap(page.locator('.cr-lu button')),
    async shoot() {
      await wait(400);
      if (thumb.shot !== 'straight') {
        const side = eitherSide();
        return game.swipe(
          specialShots[thumb.shot].map(([x, y], index) => ({
            x: width / 2 + side * x * height,
            y: (0.77 - y) * height,
            atMs: index * 35,
          })),
        );
      }
      const { aim } = thumb;
      const usual = { x: eitherSide() * between(aside[0], aside[1]), y: between(0.12, 0.2) };
      thumb.aim = null;
      await stroke(atBall, aim ? await aim(atBall, width / height) : usual);
    },
    async dive() {
      if (keeps === 'standing' || divedAt === now.matchId + now.kick) return;
      divedAt = now.matchId + now.kick;
      // Some dives come before the kick and some after it.
      if (keeps === 'guessing' && !thumb.hasty) await wait(between(0, 450));
      const guess = { s: eitherSide() * between(1, 3), h: between(1, 2.2) };
      await stroke(inGoal({ s: 0, h: 0.8 }), inGoal((keeps === 'knowing' && ballGoesTo) || guess));
    },
  };
  const play = async () => {
    while (playing) {
      try {
        const seen = await page.waitForFunction(nextMove, null, { polling: 25, timeout: 0 });
        const move = moves[(await seen.jsonValue())!];
        if (!thumb.rests) {
          gesture = move();
          await gesture;
        }
      } catch {
        // The page was closed, or loaded anew while the thumb was on it.
      }
      await wait(150);
    }
  };
  void play();
  /** Lets the thumb rest once its gesture has ended. A tap in the middle of a swipe would reach no button. */
  const rest = async () => {
    thumb.rests = true;
    await gesture.catch(() => {});
  };

  return {
    ...game,
    wire,
    now,
    shown,
    /** By how much each reviewed ball was in or out, as the page said. */
    reviews,
    marked,
    thumb,
    on,
    /** The next message of this kind, to the page or from it. */
    next: <Kind extends keyof Traffic>(kind: Kind) =>
      new Promise<Traffic[Kind]>(resolve => {
        const stop = on(kind, message => {
          stop();
          resolve(message);
        });
      }),
    rest,
    async leaveMatch() {
      await rest();
      await game.tap(page.locator('.fh-pause'));
      await game.tap(page.locator('.live-dialog-actions button:not(.main)'));
    },
    /** Waits until the outcome of a kick has been on the screen. */
    async hasShown(kick: number) {
      while (!shown.some(one => one.kick === kick && one.matchId === now.matchId)) await wait(50);
    },
    hide: (hidden: boolean) => hidePage(page, hidden),
    /** Stops the page for a while, as happens on a cheap phone. */
    standStill: (ms: number) =>
      page.evaluate(ms => {
        for (const until = performance.now() + ms; performance.now() < until; );
      }, ms),
    /** All errors that the page has reported so far. */
    async reports() {
      await page.evaluate(() => dispatchEvent(new Event('pagehide')));
      await wait(500);
      return reports.splice(0);
    },
    async close() {
      playing = false;
      await game.close();
      wire.close();
    },
  };
};

export type Duellist = Awaited<ReturnType<typeof openDuellist>>;
