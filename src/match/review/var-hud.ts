/*
 * Lays bars, a status pill, a top-view card and a wipe over the picture while a review runs. The
 * elements are built once and attached to the host; each update then changes them to suit the
 * director's frame. Bars and wipe follow every frame, whereas pill and card are redrawn only when
 * a key made from their contents changes. Hiding clears that key, and destroy also takes the
 * overlay out of the page.
 */
import './var-hud.css';
import { clamp01 } from '../../base/numbers.ts';
import type { VarCheck } from '../../sim/index.ts';
import { dotted, textCatalogue } from '../../text/index.ts';
import { h, raw, setText } from '../../ui/index.ts';
import type { VarFrame } from './director.ts';
import { varScanPicture } from './scan-picture.ts';

/**
 * The order matters: tint picks index 0 for a goal and 1 for none.
 */
const verdictClasses = ['is-goal', 'is-nogoal'];

/** −1.5 and +3.2, as the card shows the distance. */
const signedCm = (cm: number) => `${cm >= 0 ? '+' : ''}${cm.toFixed(1)} cm`;

/** What lies over the picture during a goal-line review. */
export class VarHud {
  private readonly bars = [
    h('div', { class: 'vh-bar vh-bar-top' }),
    h('div', { class: 'vh-bar vh-bar-bot' }),
  ];
  private readonly status = h('b', { class: 'vh-status' });
  private readonly clearance = h('span', { class: 'vh-clear' });
  private readonly pill = h(
    'div',
    { class: 'vh-pill', role: 'status' },
    h('span', { class: 'vh-badge' }, 'VAR'),
    this.status,
    this.clearance,
  );
  private readonly cardWords = h('span');
  private readonly cardValue = h('b', { class: 'vh-pip-mm' });
  private readonly cardPicture = h('div', { class: 'vh-pip-svg' });
  private readonly card = h(
    'div',
    { class: 'vh-pip', hidden: true },
    h(
      'div',
      { class: 'vh-pip-head' },
      h('span', { class: 'vh-pip-live' }, h('i', { class: 'vh-dot' }), this.cardWords),
      this.cardValue,
    ),
    this.cardPicture,
  );
  private readonly badge = h('div', { class: 'vh-wipe-badge' });
  private readonly wipe = h('div', { class: 'vh-wipe', hidden: true }, this.badge);
  private readonly root = h(
    'div',
    { class: 'vh-root', 'data-var-hud': true, dir: 'ltr', hidden: true },
    this.bars,
    this.pill,
    this.card,
    this.wipe,
  );
  /**
   * The key of the last drawn pill and card; empty when nothing drawn counts any more.
   */
  private drawn = '';

  constructor(host: HTMLElement) {
    host.append(this.root);
  }

  update(frame: VarFrame | null, check: VarCheck | null) {
    if (!frame || !check) {
      this.hide();
      return;
    }
    this.root.hidden = false;
    const { letterbox, beat, sceneMode, verdictRevealed, scanProgress } = frame;
    const scale = clamp01(letterbox).toFixed(3);
    for (const bar of this.bars) bar.style.transform = `scaleY(${scale})`;
    // Stays ahead of the early return below, because the wipe's opacity changes from frame to
    // frame while the key may not.
    this.drawWipe(frame, check);

    // Scan progress is rounded to twentieths, so 0.42 and 0.43 give 8 and 9, but 0.43 and 0.46
    // both give 9 and cause no new drawing.
    const key = [
      beat,
      sceneMode,
      verdictRevealed,
      Math.round(scanProgress * 20),
      check.isGoal,
      check.clearanceCm,
    ].join();
    if (key === this.drawn) return;
    this.drawn = key;
    this.drawPill(frame, check);
    this.drawCard(frame, check);
  }

  hide() {
    if (this.root.hidden) return;
    this.root.hidden = true;
    this.wipe.hidden = true;
    this.card.hidden = true;
    // Without this, a later update with the same key would return early and leave the card hidden.
    this.drawn = '';
  }

  destroy() {
    this.hide();
    this.root.remove();
  }

  private drawWipe({ wipeAlpha, wipePhase, verdictRevealed }: VarFrame, check: VarCheck) {
    // A nearly invisible wipe is taken out altogether.
    this.wipe.hidden = wipeAlpha <= 0.02;
    this.wipe.style.opacity = wipeAlpha.toFixed(3);
    tint(this.wipe, verdictRevealed ? check.isGoal : null);
    setText(this.badge, dotted('VAR', textCatalogue.matchHud.var.check));
    // On the way out the wipe shows only the verdict's colour, no longer the words about checking.
    this.badge.hidden = wipePhase === 'out' && verdictRevealed;
  }

  private drawPill(frame: VarFrame, check: VarCheck) {
    const { verdictRevealed } = frame;
    const { clearBy, shortBy } = textCatalogue.matchHud.var;
    // The sign is dropped because the chosen phrase already says whether the ball was clear or
    // short.
    const distance = Math.abs(check.clearanceCm).toFixed(1);
    tint(this.pill, verdictRevealed ? check.isGoal : null);
    this.pill.classList.toggle('is-checking', !verdictRevealed);
    // These elements stay to the end of the review: a new one would let the verdict pop up again.
    setText(this.status, statusWords(frame, check));
    setText(this.clearance, verdictRevealed ? (check.isGoal ? clearBy : shortBy)(distance) : '');
  }

  private drawCard(frame: VarFrame, check: VarCheck) {
    const { sceneMode, verdictRevealed, scanProgress, cameraPos } = frame;
    const { topView, scan } = textCatalogue.matchHud.var;
    this.card.hidden = sceneMode !== 'var-replay';
    // Depends on which side of the ball the camera stands, as varCameraPose may choose either.
    this.card.classList.toggle('left', cameraPos.x > check.atVar.x);
    tint(this.card, verdictRevealed ? check.isGoal : null);
    setText(this.cardWords, dotted('VAR', topView));
    setText(this.cardValue, verdictRevealed ? signedCm(check.clearanceCm) : scan);
    // The picture is replaced as a whole, which is why the rounded key above limits how often this
    // runs.
    this.cardPicture.replaceChildren(raw(varScanPicture(check, !verdictRevealed, scanProgress)));
  }
}

/** `goal` is null until the verdict is shown. */
const tint = (element: Element, goal: boolean | null) => {
  // Both classes go first, so a goal's colour can't linger into a new review or beside the other
  // one.
  element.classList.remove(...verdictClasses);
  if (goal !== null) element.classList.add(verdictClasses[goal ? 0 : 1]!);
};

const statusWords = ({ verdictRevealed, beat, sceneMode }: VarFrame, { isGoal }: VarCheck): string => {
  const words = textCatalogue.matchHud.var;
  if (verdictRevealed) return isGoal ? words.goal : words.noGoal;
  // Must come before the scene check: the freeze is also part of the replay scene and would
  // otherwise read as a replay.
  if (beat === 'freeze-scan') return words.scan;
  return sceneMode === 'var-replay' ? words.replay : words.check;
};
