/*
 * Lays out what stands over the pitch and keeps it in step with one state. `draw` merges the
 * changes into `shown`, compares old and new part by part, and runs the drawing steps whose parts
 * differ. Hints, bubbles, tags and shakes are no part of that state: they have methods and timers
 * of their own. Taps on the pause button, the end of the clock and the opening of a turn go out
 * through the options. The dock comes from outside and is told when to slide, close or lay itself
 * out again.
 */
import './hud.css';
import { textCatalogue } from '../../text/index.ts';
import { h, type IconName, icon, iconButton, raw, setText } from '../../ui/index.ts';
import { ScoreBoard } from './board.ts';
import { SpeechBubbles } from './bubbles.ts';
import { controlsOver, dockControls, type HudDock } from './dock.ts';
import { FacesBar, stickerFace } from './faces.ts';
import { forAWhile, restart, shakeOnce } from './for-a-while.ts';
import { FunTags } from './fun-tags.ts';
import { OutcomeBand } from './outcome-band.ts';
import { ShotClock } from './shot-clock.ts';
import { emptyHud, type HudRole, type HudState, type HudTurn, onlyBoard, saysSame } from './state.ts';
import { renderWindChip } from './wind.ts';

export type HudOptions = {
  onPause?: () => void;
  onTimeUp?: () => void;
  onTurnOpen?: (role: HudRole) => void;
};

export type HintOptions = {
  icon?: IconName;
  /** Shown also while the ball flies. */
  always?: boolean;
  /** Shown under the turn's words instead of at the bottom. */
  underTurn?: boolean;
};

const hintMs = 2200;
const bubbleMs = 3000;

const note = (cls: string, role: string) => h('div', { class: cls, role, hidden: true });

/**
 * Everything that lies over the pitch in a match. `draw` shows its state; what is only said for a moment has a
 * method of its own. It sends nothing and decides nothing.
 */
export class MatchHud {
  /** What is on the screen now. */
  protected shown = emptyHud;
  private readonly options: HudOptions;
  private readonly board = new ScoreBoard();
  private readonly says = new SpeechBubbles();
  private readonly fun = new FunTags();
  private readonly wind = h('div', { class: 'fh-wind', 'data-fun-wind': true, hidden: true });
  private readonly turnRound = h('span', { class: 'fh-turn-round' });
  private readonly turnWords = h('b', { class: 'fh-turn-words' });
  private readonly turn = h('div', { class: 'fh-turn', hidden: true }, this.turnRound, this.turnWords);
  /**
   * Fields are set up before the constructor's body stores `options`, so the callbacks here and in
   * the clock read it only when they are called.
   */
  private readonly pause = iconButton('exit', textCatalogue.hud.leave, () => this.options.onPause?.());
  private readonly banner = h('div', { class: 'fh-round', hidden: true });
  /**
   * The class `reacting` comes with the word, not with the outcome, and stays until `drawFlight`
   * learns that the ball no longer flies.
   */
  private readonly band = new OutcomeBand(() => this.el.classList.add('reacting'));
  private readonly afkWarn = note('fh-afk-warn', 'alert');
  private readonly clock = new ShotClock(() => this.options.onTimeUp?.());
  private readonly hint = note('fh-hint', 'status');
  private readonly hintTime = forAWhile(this.hint);
  private readonly wait = note('fh-wait', 'status');
  private readonly faces = new FacesBar();
  private readonly center = h(
    'div',
    { class: 'fh-center' },
    this.wind,
    this.fun.watchBanner,
    this.fun.activePair,
    this.fun.soloBanner,
  );
  /**
   * This has to come after the fields above, since it takes in their elements as it is built.
   */
  readonly el = h(
    'div',
    { class: 'fh' },
    h('div', { class: 'fh-top' }, this.board.el),
    this.says.el,
    this.center,
    h(
      'div',
      { class: 'fh-tr' },
      h('div', { class: 'fh-tr-row' }, this.turn, this.pause),
      this.fun.watchCamera,
    ),
    this.banner,
    this.fun.crossbarTag,
    this.fun.speedPop,
    this.band.el,
    this.afkWarn,
    this.clock.el,
    this.hint,
    this.wait,
    this.faces.button,
    this.faces.bar,
  );
  /**
   * Without a ResizeObserver, the places are still measured when the terms are drawn and before
   * each bubble.
   */
  private readonly sizes =
    typeof ResizeObserver === 'function' ? new ResizeObserver(() => this.placeBubbles()) : null;
  private dock: HudDock | null = null;
  /**
   * Does nothing until the first shake, so that `shake` and `destroy` can call it without asking.
   */
  private endShake = () => {};

  constructor(options: HudOptions = {}) {
    this.options = options;
    this.pause.classList.add('fh-pause');
    // Both are watched because `placeBubbles` takes the width from the inner board and the height
    // from the whole, chips included.
    this.sizes?.observe(this.board.board);
    this.sizes?.observe(this.board.el);
  }

  /** The chips under the board included. */
  get boardHeight() {
    return this.board.el.offsetHeight;
  }

  // --- What follows from the state ----------------------------------------------------------------------------

  /** Shows what has changed; all else stays as it was. */
  draw(changes: Partial<HudState>) {
    const before = this.shown;
    // A part that is left out keeps its value, but one given as undefined replaces it: `{ ping:
    // undefined }` takes the ping away.
    const now = { ...before, ...changes };
    // This comes after the merge, so the end of the match wins: `{ over: true, turn }` still
    // leaves `turn` null. Since `over` stays in the state, later changes to these parts are wiped
    // as well.
    if (now.over) Object.assign(now, onlyBoard);
    // Stored before anything is drawn, because `slideItems` reads `shown`, and a callback that
    // calls `draw` again must start from the new state.
    this.shown = now;
    const changed = (...parts: (keyof HudState)[]) => parts.some(part => !saysSame(before[part], now[part]));

    if (changed('me', 'them')) this.board.drawWho(now.me, now.them);
    if (changed('score')) this.board.drawScore(now.score);
    if (changed('ping', 'theirPing')) this.board.drawPings(now);
    if (changed('mode', 'prize', 'turbo', 'swipeSpeed', 'offline')) this.drawTerms(now);
    if (changed('team')) this.fun.drawTeam(now.team);
    // This follows the team, whose drawing can bring up the sideline's camera and banner, which
    // `end` then hides.
    if (changed('over')) this.end();
    if (changed('flying')) this.drawFlight(now.flying);
    if (changed('banner')) this.drawBanner(now.banner);
    if (changed('outcome')) this.band.draw(now.outcome);
    if (changed('waiting')) writeNote(this.wait, now.waiting ? textCatalogue.matchFlow.waiting : null);
    // A flying ball stops the clock by giving it null. Afterwards the same `endsAt` is drawn
    // again, so the flight's time has been used up: with 3000 ms left and a flight of 1000 ms,
    // 2000 remain.
    if (changed('clock', 'flying')) this.clock.draw(now.flying ? null : now.clock);
    if (changed('turn')) this.drawTurn(now.turn);
    // The turn counts here too, since the last argument depends on the role: 180 for the keeper, 0
    // for the others and without a turn.
    if (changed('wind', 'turn')) renderWindChip(this.wind, now.wind, now.turn?.role === 'keeper' ? 180 : 0);
    if (changed('turn', 'flying')) this.slideItems();
    // Last, so that the callback finds all the rest drawn. It also runs when an open turn changes
    // otherwise, as from round 2 to round 3.
    if (now.turn?.open && changed('turn')) this.options.onTurnOpen?.(now.turn.role);
  }

  private drawTerms(state: HudState) {
    this.el.classList.toggle('offline', state.offline);
    this.el.classList.toggle('fh-turbo', state.turbo);
    this.el.classList.toggle('fh-swipe-speed', state.swipeSpeed);
    this.board.drawTerms(state);
    this.placeBubbles();
  }

  private drawFlight(flying: boolean) {
    this.el.classList.toggle('flying', flying);
    // When the flight ends, the hint and the bar of faces that its start put away are not brought
    // back.
    if (!flying) {
      this.el.classList.remove('reacting');
      return;
    }
    this.hideHint();
    this.faces.close();
    this.dock?.setOpen(false);
  }

  private drawBanner(text: string | null) {
    // Only null hides the banner, so an empty text would show an empty one.
    this.banner.hidden = text === null;
    if (text !== null) this.banner.replaceChildren(h('b', null, text));
  }

  private drawTurn(turn: HudTurn | null) {
    this.turn.hidden = !turn;
    this.el.classList.toggle('keeping', turn?.role === 'keeper');
    this.el.classList.toggle('watching', turn?.role === 'watcher');
    if (!turn) return;
    const { hud, matchHud, fun } = textCatalogue;
    setText(this.turnRound, turn.suddenDeath ? hud.suddenDeath : hud.round(turn.round));
    const words = {
      watcher: fun.hud.watchingShort,
      shooter: hud.youShoot,
      keeper: turn.open ? matchHud.youKeep : matchHud.ready,
    }[turn.role];
    if (setText(this.turnWords, words)) restart(this.turn, 'fh-swap');
  }

  private end() {
    this.el.classList.add('over');
    this.fun.end();
    this.hideHint();
    this.faces.close();
    for (const element of [this.pause, this.afkWarn]) element.hidden = true;
  }

  // --- Words to the player ------------------------------------------------------------------------------------

  showHint(text: string, ms = hintMs, { icon: name = 'swipe', always, underTurn }: HintOptions = {}) {
    this.hint.replaceChildren(raw(icon(name)), h('span', null, text));
    this.hint.classList.toggle('always', Boolean(always));
    this.hint.classList.toggle('under-turn', Boolean(underTurn));
    this.hintTime.show(ms);
  }

  hideHint() {
    this.hintTime.hide();
  }

  showAfkWarn(text: string | null) {
    writeNote(this.afkWarn, text);
  }

  showCrossbarTag(text?: string, ms?: number) {
    this.fun.showCrossbarTag(text, ms);
  }

  showShotSpeed(kmh: number, overdrive?: boolean, ms?: number) {
    this.fun.showShotSpeed(kmh, overdrive, ms);
  }

  shake() {
    // The earlier shake must end first. Its timer would otherwise take the class away in the
    // middle of the new one: with shakes at 0 and 300 ms, the first would cut the second short at
    // 420.
    this.endShake();
    this.endShake = shakeOnce(this.hint.hidden ? this.turn : this.hint);
  }

  // --- Faces: the stickers that players send each other -------------------------------------------------------

  /** Offers words in place of stickers. No match does so yet, nor shows any with `showEmoji`. */
  enableEmoji(texts: readonly string[], onPick: (index: number) => unknown) {
    this.faces.words(texts, onPick);
  }

  enableFaces(count: number, onPick: (index: number) => unknown) {
    this.faces.stickers(count, onPick);
  }

  showEmoji(text: string, mine: boolean, ms = bubbleMs, from?: string | null) {
    this.bubble(h('span', { class: 'fh-face-text' }, text), mine, ms, from);
  }

  /** false when there is no such sticker. */
  showFace(id: number, mine: boolean, ms = bubbleMs, from?: string | null): boolean {
    const face = stickerFace(id);
    if (face) this.bubble(face, mine, ms, from);
    return face !== null;
  }

  private bubble(node: Node, mine: boolean, ms: number, from?: string | null) {
    this.placeBubbles();
    this.says.show(node, mine, ms, from);
  }

  // --- Items and places ---------------------------------------------------------------------------------------

  attachDock(dock: HudDock) {
    // The old dock's two elements stand in different parents, so each is removed by itself.
    this.dock?.el.remove();
    this.dock?.capsEl.remove();
    this.dock = dock;
    this.clock.el.before(dock.el);
    this.center.append(dock.capsEl);
    dock.relayout();
    // A dock may arrive in the middle of a turn, so it is told at once whether to be in or out.
    this.slideItems();
  }

  private slideItems() {
    const { turn, flying } = this.shown;
    const open = turn?.open === true;
    this.el.classList.toggle('turn-open', open);
    // A watcher's open turn still sets `turn-open`, but the items come in only for a shooter or
    // keeper, and only while the ball is at rest.
    this.dock?.slide(open && !flying && turn.role !== 'watcher');
  }

  /** The names of the controls that lie over a part of the screen. */
  overlaps(rect: DOMRectReadOnly): string[] {
    return controlsOver(rect, [
      ['board', this.board.board],
      ['pause', this.pause],
      ['turn', this.turn],
      ['hint', this.hint],
      ...dockControls(this.dock),
      ['chat', this.faces.button],
    ]);
  }

  private placeBubbles() {
    const width = this.board.board.offsetWidth;
    const height = this.board.el.offsetHeight;
    // An element that isn't laid out measures 0. The last real size is then kept, rather than 0px
    // being written over it.
    if (width > 0) this.el.style.setProperty('--fh-board-w', `${width}px`);
    if (height > 0) this.el.style.setProperty('--fh-box-h', `${height}px`);
    this.dock?.relayout();
  }

  destroy() {
    // Null stops the clock's frames and the band's waiting word, which could otherwise still call
    // back after the HUD is gone.
    this.clock.draw(null);
    this.band.draw(null);
    this.hideHint();
    this.fun.clear();
    this.says.clear();
    this.endShake();
    this.sizes?.disconnect();
    // An attached dock goes with it, since both of its elements were put inside.
    this.el.remove();
  }
}

const writeNote = (element: HTMLElement, text: string | null) => {
  // As with the banner, null hides the note, while an empty text would leave the icon alone on the
  // screen.
  element.hidden = text === null;
  element.replaceChildren(...(text === null ? [] : [raw(icon('clock')), h('span', null, text)]));
};
