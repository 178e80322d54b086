/*
 * Draws what lies over a watched match, from the exit button and the board to the loading and end
 * cards. It doesn't follow the match itself: other code hands it each change, and it keeps little
 * more than its elements and what paces the floating faces and their sound. Band, message line and
 * bubbles go away by themselves after a time. Whether `replayViews` was given decides for good
 * between a replay and a live match. The caller puts `el` into the page, and calls `destroy` at
 * the end.
 */
import '../../../match/hud/outcome-band.css';
import './hud.css';
import { createCleanups } from '../../../base/cleanups.ts';
import { stickerFace } from '../../../match/hud/faces.ts';
import { forAWhile } from '../../../match/hud/for-a-while.ts';
import { type WatchView, watchViews } from '../../../match/online/watch-cameras.ts';
import type { WatchKick, WatchOpening, WatchOver, WatchPlayerEmoji } from '../../../rules/match/recording.ts';
import type { Side } from '../../../rules/match/seats.ts';
import type { WatchWelcome } from '../../../rules/match/watch.ts';
import { playSound } from '../../../sound/sounds.ts';
import { dotted, textCatalogue } from '../../../text/index.ts';
import { button, h, icon, on, raw } from '../../../ui/index.ts';
import { WatchBoard } from './board.ts';
import { endCard, preloadCard, withAct } from './cards.ts';

const shownMs = { float: 2800, bubble: 3200, band: 2200, preloadFade: 240 };
const popEveryMs = 220;

type HudOptions = {
  leave(): void;
  switchView(): void;
  exitLabel?: string;
  /** Only a replay has them. */
  replayViews?: number;
};

/**
 * The first case that fits wins: a review goes before an own goal, and that before a ball that
 * went in off the keeper or stayed out. So a reviewed own goal shows the verdict, not the words
 * for an own goal.
 */
const bandWord = ({ varCheck, ownGoal, keeperPinballOut, outcome }: WatchKick, reviewed: boolean) => {
  const { matchHud, spectate } = textCatalogue;
  if (reviewed) return dotted('VAR', varCheck?.isGoal ? matchHud.var.goal : matchHud.var.noGoal);
  if (ownGoal) return matchHud.ownGoal;
  return keeperPinballOut ? matchHud.keeperPinballOut : spectate.outcome[outcome];
};

const timed = (cls: string) => {
  const el = h('div', { class: cls, role: 'status', hidden: true });
  return { el, ...forAWhile(el) };
};

/** All that lies over a watched match, except the cheers of a live one and the controls of a replay. */
export class WatchHud {
  readonly el = h('div', { class: 'wh', 'data-notices': 'watch' });
  readonly board = new WatchBoard();
  /** Starts a replay again from its beginning, for the end card. */
  again: (() => void) | null = null;
  private readonly options: HudOptions;
  private readonly cleanups = createCleanups();
  private readonly count = h('span', { class: 'wh-count' });
  private readonly cam = h('button', { class: 'wh-cam', type: 'button', 'data-act': 'camera' });
  private readonly floats = h('div', { class: 'wh-floats', 'aria-hidden': 'true' });
  private readonly preload = h('div', { class: 'wh-preload', hidden: true });
  private readonly endWrap = h('div', { class: 'wh-end-wrap', hidden: true });
  private readonly band = timed('wh-band');
  private readonly line = timed('wh-bl');
  private readonly bubbles: Record<Side, ReturnType<typeof timed>> = {
    home: timed('wh-pb home'),
    away: timed('wh-pb away'),
  };
  private floated = 0;
  /**
   * Lies infinitely far back, so that the first pop is heard even if the page has only just
   * loaded.
   */
  private poppedAt = Number.NEGATIVE_INFINITY;

  constructor(options: HudOptions) {
    const { spectate } = textCatalogue;
    const { replayViews } = options;
    // Compared with undefined because 0 is a valid number of views: such a replay still gets the
    // replay badge, only without a count.
    const isReplay = replayViews !== undefined;
    const exit = button(spectate.exit, { icon: 'back', kind: 'main', onTap: options.leave });
    const pill = isReplay
      ? h(
          'div',
          { class: 'wh-live-pill replay' },
          raw(icon('tv')),
          spectate.replayBadge,
          replayViews > 0 && this.count,
        )
      : h('div', { class: 'wh-live-pill' }, h('i', { class: 'wh-dot' }), spectate.liveBadge, this.count);
    this.options = options;
    exit.classList.add('wh-exit');
    on(this.cam, 'tap', options.switchView);
    this.cam.title = spectate.cameraHint;
    this.showCount(replayViews ?? 0, spectate.viewsCount(replayViews ?? 0));
    this.board.el.append(this.bubbles.home.el, this.bubbles.away.el);
    this.el.classList.toggle('replay', isReplay);
    this.el.append(
      exit,
      this.board.el,
      this.board.chips,
      h('div', { class: 'wh-tr' }, pill, this.cam),
      this.floats,
      this.band.el,
      this.line.el,
      this.preload,
      this.endWrap,
    );
  }

  get ended() {
    return !this.endWrap.hidden;
  }

  setup(welcome: WatchWelcome) {
    this.board.setup(welcome);
    // For a replay the count stands for its views, set once in the constructor, so the number of
    // watchers mustn't replace it.
    if (this.options.replayViews === undefined) this.setCount(welcome.count);
  }

  setCount(watchers: number) {
    this.showCount(watchers, textCatalogue.spectate.count(watchers));
  }

  private showCount(count: number, label: string) {
    this.count.replaceChildren(raw(icon('eye')), String(count));
    this.count.setAttribute('aria-label', label);
  }

  setCam(view: WatchView) {
    const { camera, cams, cameraHint } = textCatalogue.spectate;
    const dots = watchViews.map(one => h('i', { class: one === view && 'on' }));
    this.cam.dataset.cam = view;
    this.cam.setAttribute('aria-label', `${camera(cams[view])}. ${cameraHint}`);
    this.cam.replaceChildren(
      raw(icon('tv')),
      h('span', { class: 'wh-cam-word' }, camera(cams[view]), h('span', { class: 'wh-cam-dots' }, dots)),
    );
  }

  showBand(kick: WatchKick, reviewed: boolean) {
    const { goal, funBadge, ownGoal, keeperPinballOut } = kick;
    // True in just those cases where `bandWord` picks something other than the plain word for the
    // outcome, so the two have to be changed together.
    const long = reviewed || ownGoal || keeperPinballOut;
    this.band.el.className = `wh-band fh-band ${goal ? 'goal' : 'no bad'} ${long ? 'ww' : ''}`;
    this.band.el.replaceChildren(h('b', { class: 'fh-band-words' }, bandWord(kick, reviewed)));
    if (funBadge) {
      this.band.el.append(
        h(
          'span',
          { class: 'wh-fun-badge fh-fun-badge', 'data-fun-badge': funBadge },
          textCatalogue.fun.hud.badge[funBadge],
        ),
      );
    }
    this.band.show(shownMs.band);
  }

  clearBand() {
    this.band.hide();
  }

  split(on: boolean) {
    this.el.classList.toggle('split', on);
  }

  say(text: string, ms: number) {
    this.line.el.replaceChildren(raw(icon('info')), h('span', null, text));
    this.line.show(ms);
  }

  /** Lets the face that a watcher has sent drift up at the side. */
  float(sticker: number, mine: boolean) {
    const face = stickerFace(sticker);
    if (!face) return;
    // Spreads the faces out so that those sent shortly after each other don't cover one another.
    // The column goes round through 0, 1.15 and 2.3em. The height uses the count after it was
    // raised: the first three faces start at 47%, 60% and 43%, and none starts outside 34% to 63%.
    const right = `${(this.floated++ % 3) * 1.15}em`;
    const el = h(
      'div',
      {
        class: mine ? 'wh-float mine' : 'wh-float',
        style: { right, top: `${34 + ((this.floated * 13) % 30)}%` },
      },
      face,
    );
    setTimeout(() => el.remove(), shownMs.float);
    this.floats.append(el);
  }

  playerFace({ id, side, name }: WatchPlayerEmoji) {
    const face = stickerFace(id);
    if (!face) return;
    const bubble = this.bubbles[side];
    // A name that came with the face goes first; without one, the board's name for that side is
    // used.
    bubble.el.replaceChildren(
      h('div', null, face, h('bdi', { class: 'live-ellipsis' }, name ?? this.board.seatName(side))),
    );
    bubble.show(shownMs.bubble);
    this.softPop();
  }

  softPop() {
    // A pop that comes too soon is dropped, not put off. With pops at 0, 100 and 230 ms, the
    // second is silent and the third is heard, as a dropped one doesn't move the time.
    if (performance.now() - this.poppedAt < popEveryMs) return;
    this.poppedAt = performance.now();
    playSound('stickerPop', { volume: 0.48 });
  }

  setPreload(match: WatchOpening | null) {
    const { preload } = this;
    preload.dataset.state = match ? 'loading' : 'ready';
    preload.classList.toggle('out', !match);
    if (match) {
      preload.replaceChildren(preloadCard(match));
      preload.hidden = false;
    } else {
      // Hidden only after the fade. The state is read again at that moment: if another match has
      // begun to load in the meantime, it says `loading` and the new card stays.
      this.cleanups.after(shownMs.preloadFade, () => (preload.hidden = preload.dataset.state === 'ready'));
    }
  }

  end(match: WatchOpening, over: WatchOver, kicksShown: number) {
    const { spectate, cards } = textCatalogue;
    const { exitLabel, leave } = this.options;
    const main = withAct(
      'locker',
      button(exitLabel ?? cards.locker, { kind: 'main', icon: exitLabel ? 'back' : 'shirt', onTap: leave }),
    );
    // Without a handler in `again` this is null and the card has no such button, so the handler
    // must be set before the match ends.
    const again =
      this.again &&
      withAct('replay-again', button(spectate.replayAgain, { icon: 'again', onTap: this.again }));
    this.board.set({ score: over.score, shooter: null }, true);
    this.clearBand();
    this.endWrap.replaceChildren(endCard(match, over, kicksShown, [again, main]));
    this.endWrap.hidden = false;
    this.el.classList.add('ended');
    // Comes after the wrapper has been shown, since an element that is hidden can't take the
    // focus.
    main.focus({ preventScroll: true });
  }

  /** Clears all that was shown last. */
  rewind() {
    this.endWrap.hidden = true;
    this.el.classList.remove('ended');
    // `hide` is called here without its object, so it must not rely on `this`. The message line is
    // left to run out; only `destroy` hides it early.
    for (const { hide } of [this.band, this.bubbles.home, this.bubbles.away]) hide();
  }

  destroy() {
    this.rewind();
    this.line.hide();
    this.cleanups.run();
    this.el.remove();
  }
}
