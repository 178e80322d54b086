import './hud.css';
import type { Verdict } from '../../sim/index.ts';
import { textCatalogue } from '../../text/index.ts';
import { h, type IconName, icon, iconButton, raw } from '../../ui/index.ts';
import { type HudPlayer, ScoreBoard, type SideScore } from './board.ts';
import { SpeechBubbles } from './bubbles.ts';
import { controlsOver, dockControls, type HudDock } from './dock.ts';
import { FacesBar, stickerFace } from './faces.ts';
import { forAWhile, restart, shakeOnce } from './for-a-while.ts';
import { FunTags } from './fun-tags.ts';
import { OutcomeBand, type WoodworkKind } from './outcome-band.ts';
import { ShotClock } from './shot-clock.ts';
import { renderWindChip, type Wind, type WindInfo, windInfo } from './wind.ts';

export type HudRole = 'shooter' | 'keeper' | 'watcher';

export type HudOptions = {
  onPause?: () => void;
  onTimeUp?: () => void;
  onTurnOpen?: (role: HudRole) => void;
};

export type HintOptions = {
  icon?: IconName;
  /** Also while the ball flies. */
  always?: boolean;
  /** Under the turn's words instead of at the bottom. */
  underTurn?: boolean;
};

const hintMs = 2200;
const bubbleMs = 3000;

const note = (cls: string, role: string) => h('div', { class: cls, role, hidden: true });

/** Everything that lies over the pitch in a match. It only draws: it sends nothing and decides nothing. */
export class MatchHud {
  private readonly options: HudOptions;
  private readonly board = new ScoreBoard();
  private readonly says = new SpeechBubbles();
  private readonly fun = new FunTags();
  private readonly wind = h('div', { class: 'fh-wind', 'data-fun-wind': true, hidden: true });
  private readonly turnRound = h('span', { class: 'fh-turn-round' });
  private readonly turnWords = h('b', { class: 'fh-turn-words' });
  private readonly turn = h('div', { class: 'fh-turn', hidden: true }, this.turnRound, this.turnWords);
  private readonly pause = iconButton('exit', textCatalogue.hud.leave, () => this.options.onPause?.());
  private readonly round = h('div', { class: 'fh-round', hidden: true });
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
    this.round,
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
  private readonly sizes =
    typeof ResizeObserver === 'function' ? new ResizeObserver(() => this.placeBubbles()) : null;
  private players: { me: HudPlayer; them: HudPlayer } = { me: {}, them: {} };
  private role: HudRole | null = null;
  private turnOpen = false;
  private windNow: WindInfo | null = null;
  private dock: HudDock | null = null;
  private endShake = () => {};

  constructor(options: HudOptions = {}) {
    this.options = options;
    this.pause.classList.add('fh-pause');
    this.sizes?.observe(this.board.board);
    this.sizes?.observe(this.board.el);
  }

  get top() {
    return this.board.board;
  }
  /** With the chips under it. */
  get boardHeight() {
    return this.board.el.offsetHeight;
  }
  get turnRole() {
    return this.role;
  }
  get flying() {
    return this.el.classList.contains('flying');
  }
  private get over() {
    return this.el.classList.contains('over');
  }

  // --- Players, score and terms -------------------------------------------------------------------------------

  setPlayers(me: HudPlayer, them: HudPlayer) {
    this.players = { me, them };
    this.drawWho();
  }

  drawWho() {
    this.board.drawWho(this.players.me, this.players.them);
  }

  setScore(mine: SideScore, theirs: SideScore, kicksEach: number, mineNow: boolean, theirsNow: boolean) {
    this.board.setScore(mine, theirs, kicksEach, mineNow, theirsNow);
  }

  setOffline(on: boolean) {
    this.el.classList.toggle('offline', on);
    this.placeBubbles();
  }

  setModeChip(text: string | null) {
    this.board.setMode(text);
    this.placeBubbles();
  }

  setPrize(gold: number | null) {
    this.board.setPrize(gold);
    this.placeBubbles();
  }

  setPing(ms: number | null) {
    this.board.setPing(ms);
  }

  setTheirPing(ms?: number | null) {
    this.board.setTheirPing(ms);
  }

  setTurbo(on: boolean) {
    this.el.classList.toggle('fh-turbo', on);
    this.board.setTurbo(on);
    this.placeBubbles();
  }

  setSwipeSpeed(on: boolean) {
    this.el.classList.toggle('fh-swipe-speed', on);
    this.board.setSwipeSpeed(on);
    this.placeBubbles();
  }

  setWind(wind: Wind) {
    this.windNow = windInfo(wind);
    this.renderWind();
  }

  /** A keeper looks the other way. */
  renderWind() {
    renderWindChip(this.wind, this.windNow, this.role === 'keeper' ? 180 : 0);
  }

  // --- Whose turn it is ---------------------------------------------------------------------------------------

  setTurn(role: HudRole, round: number, suddenDeath: boolean) {
    this.role = role;
    this.turnOpen = false;
    this.turn.hidden = false;
    this.setRoundText(suddenDeath ? textCatalogue.hud.suddenDeath : textCatalogue.hud.round(round));
    this.drawTurnWords();
    this.el.classList.toggle('keeping', role === 'keeper');
    this.el.classList.toggle('watching', role === 'watcher');
    this.renderWind();
    this.slideItems();
  }

  setRoundText(text: string) {
    this.turnRound.textContent = text;
  }

  drawTurnWords() {
    const words = this.wordsOfTurn();
    if (words === this.turnWords.textContent) return;
    this.turnWords.textContent = words;
    restart(this.turn, 'fh-swap');
  }

  private wordsOfTurn(): string {
    const { hud, matchHud, fun } = textCatalogue;
    if (this.role === 'watcher') return fun.hud.watchingShort;
    if (this.role === 'shooter') return hud.youShoot;
    return this.turnOpen ? matchHud.youKeep : matchHud.ready;
  }

  /** The turn opens when its banner goes. */
  showRoundBanner(text: string | null) {
    this.round.hidden = text === null;
    if (text !== null) {
      this.round.replaceChildren(h('b', null, text));
      return;
    }
    if (!this.role || this.turnOpen || this.flying || this.over) return;
    this.turnOpen = true;
    this.drawTurnWords();
    this.slideItems();
    this.options.onTurnOpen?.(this.role);
  }

  startTimer(msLeft: number, totalMs = msLeft) {
    this.clock.start(msLeft, totalMs);
  }

  get timerLeftMs() {
    return this.clock.leftMs;
  }

  stopTimer() {
    this.clock.stop();
  }

  // --- The kick -----------------------------------------------------------------------------------------------

  setFlight(on: boolean) {
    this.el.classList.toggle('flying', on);
    if (on) {
      this.clock.stop();
      this.hideHint();
      this.faces.close();
      this.dock?.setOpen(false);
    } else {
      this.el.classList.remove('reacting');
    }
    this.slideItems();
  }

  showOutcome(outcome: Verdict, good: boolean) {
    this.band.outcome(outcome, good);
  }

  showWoodwork(kind: WoodworkKind) {
    this.band.woodwork(kind);
  }

  showOwnGoal() {
    this.band.ownGoal();
  }

  showKeeperPinballOut() {
    this.band.keeperPinballOut();
  }

  showVarOutcome(isGoal: boolean, good: boolean) {
    this.band.review(isGoal, good);
  }

  showFunBadge(badge: string | null) {
    this.band.badge(badge);
  }

  clearOutcome() {
    this.band.clear();
  }

  showCrossbarTag(text?: string, ms?: number) {
    this.fun.showCrossbarTag(text, ms);
  }

  showShotSpeed(kmh: number, overdrive?: boolean, ms?: number) {
    this.fun.showShotSpeed(kmh, overdrive, ms);
  }

  setActivePlayers(shooterName?: string | null, keeperName?: string | null) {
    this.fun.setActivePlayers(shooterName, keeperName);
  }

  setWatching(text: string | null, cameraName?: string | null, onCamera?: () => void) {
    this.fun.setWatching(text, cameraName, onCamera);
  }

  setSoloCarry(text: string | null) {
    this.fun.setSoloCarry(text);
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

  get hintWords(): string | null {
    return this.hint.hidden ? null : this.hint.textContent;
  }

  showWaiting(text: string | null) {
    writeNote(this.wait, text);
  }

  showAfkWarn(text: string | null) {
    writeNote(this.afkWarn, text);
  }

  shake() {
    this.endShake();
    this.endShake = shakeOnce(this.hint.hidden ? this.turn : this.hint);
  }

  // --- Faces --------------------------------------------------------------------------------------------------

  enableEmoji(texts: readonly string[], onPick: (index: number) => unknown) {
    this.faces.words(texts, onPick);
  }

  enableFaces(count: number, onPick: (index: number) => unknown) {
    this.faces.stickers(count, onPick);
  }

  fillFaces(nodes: readonly Node[], onPick: (index: number) => unknown) {
    this.faces.fill(nodes, onPick);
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

  bubble(node: Node, mine: boolean, ms: number, from?: string | null) {
    this.placeBubbles();
    this.says.show(node, mine, ms, from);
  }

  // --- Items and places ---------------------------------------------------------------------------------------

  attachDock(dock: HudDock) {
    this.dock?.el.remove();
    this.dock?.capsEl.remove();
    this.dock = dock;
    this.clock.el.before(dock.el);
    this.center.append(dock.capsEl);
    dock.relayout();
    this.slideItems();
  }

  slideItems() {
    this.el.classList.toggle('turn-open', this.turnOpen);
    const open = this.turnOpen && !this.flying && !this.over && this.role !== 'watcher';
    this.dock?.slide(open);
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
    if (width > 0) this.el.style.setProperty('--fh-board-w', `${width}px`);
    if (height > 0) this.el.style.setProperty('--fh-box-h', `${height}px`);
    this.dock?.relayout();
  }

  // --- The end ------------------------------------------------------------------------------------------------

  /** Only the board stays. */
  endMatch() {
    this.el.classList.add('over');
    this.el.classList.remove('flying', 'reacting');
    this.clock.stop();
    this.fun.end();
    this.windNow = null;
    this.renderWind();
    this.band.clear();
    this.hideHint();
    this.faces.close();
    for (const element of [this.turn, this.pause, this.round, this.wait, this.afkWarn]) element.hidden = true;
    this.turnOpen = false;
    this.slideItems();
  }

  destroy() {
    this.clock.stop();
    this.band.clear();
    this.hideHint();
    this.fun.clear();
    this.says.clear();
    this.endShake();
    this.sizes?.disconnect();
    this.el.remove();
  }
}

const writeNote = (element: HTMLElement, text: string | null) => {
  element.hidden = text === null;
  element.replaceChildren(...(text === null ? [] : [raw(icon('clock')), h('span', null, text)]));
};
