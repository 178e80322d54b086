/*
 * Reads the state of the running match from the classes and data of the HUD in the page, asks the
 * lesson rules what to teach, and draws the answer as an overlay. Two loops drive it: a timer runs
 * tick every 200 ms to refresh the shared view, and each rendered frame runs moveHand to keep the
 * pointing hand on the hint path. Only tick replaces view, and draw runs only when a field of it
 * has changed. Whoever creates a lesson must call stop, which ends both loops and takes the
 * overlay, the path and the root classes away.
 */
import './coach.css';
import { ownAddress } from '../../../net/content/versions.ts';
import type { AppContext } from '../../../shell/context.ts';
import { textCatalogue } from '../../../text/index.ts';
import { button, h } from '../../../ui/index.ts';
import { CoachHintPath } from './hint-path.ts';
import { createLesson, type HudRole, type HudView, type LessonView } from './lesson-rules.ts';

const LOOK_EVERY_MS = 200;
/** Where in the hand's picture its fingertip is. */
const FINGERTIP = { x: 0.37, y: 0.1 };

/**
 * A part that isn't in the HUD counts as not shown. Only the hidden property is looked at, so a
 * part that a stylesheet hides still counts as shown.
 */
const shows = (hud: Element, selector: string) => {
  const part = hud.querySelector<HTMLElement>(selector);
  return part !== null && !part.hidden;
};

/**
 * The order matters: a HUD with both classes gives 'keep', and only a flight without 'keeping'
 * gives 'fly'. With neither class the player is taken to be shooting.
 */
const hudRole = (hud: Element): HudRole => {
  if (hud.classList.contains('keeping')) return 'keep';
  return hud.classList.contains('flying') ? 'fly' : 'shoot';
};

/**
 * Gives null without a HUD and also once the result is up. In that case tick hides the lesson
 * without calling follow, so the rules keep their counts.
 */
const readHud = (): HudView | null => {
  const hud = document.querySelector<HTMLElement>('.fh');
  if (!hud || document.querySelector('.live-result-wrap')) return null;
  const has = (name: string) => hud.classList.contains(name);
  const { lesson } = hud.dataset;
  return {
    role: hudRole(hud),
    turnOpen: has('turn-open'),
    flying: has('flying'),
    split: has('live-split'),
    over: has('over'),
    band: shows(hud, '.fh-band') || shows(hud, '.fh-round'),
    lesson: lesson === 'shoot' || lesson === 'keep' ? lesson : null,
  };
};

export const isCoachMatchShown = () => document.querySelector('.fh[data-mode="coach"]') !== null;

export type CoachLesson = ReturnType<typeof coachLesson>;

/** Teaches one kick and one save over the match with the Coach. */
export const coachLesson = (
  { scene, camera, onFrame }: Pick<AppContext, 'scene' | 'camera' | 'onFrame'>,
  layer: HTMLElement,
) => {
  const words = textCatalogue.coach101;
  const root = document.documentElement;
  const rules = createLesson();
  const path = new CoachHintPath();
  let view: LessonView = { step: null, mode: null, gotIt: false };

  const title = h('b', { class: 'tut-title' });
  const text = h('p', { class: 'es-prose' });
  const tiles = words.tiles.map((label, index) => h('span', null, h('i', null, index + 1), label));
  const note = h('p', { class: 'small yellow es-prose' });
  const gotItButton = button(words.gotIt, {
    icon: 'check',
    kind: 'main',
    onTap() {
      rules.gotIt();
      dispatchEvent(new Event('penalty:lessonGo'));
      // Looks at once instead of up to 200 ms later. The rules must have heard gotIt first, or
      // follow would answer with the same card again.
      tick();
    },
  });
  const card = h(
    'div',
    { class: 'ui-panel tut-card' },
    title,
    text,
    h('div', { class: 'tut-tiles' }, tiles),
    note,
    gotItButton,
  );
  const pill = h('div', { class: 'tut-pill' });
  const hand = h('img', { class: 'tut-hand', src: ownAddress('tutorial/hand.webp'), alt: '', hidden: true });
  const overlay = h(
    'div',
    { class: 'tut-lesson-layer', hidden: true },
    h('div', { class: 'tut-dim' }),
    card,
    pill,
    hand,
  );
  layer.append(overlay);
  scene.add(path);
  root.classList.add('tut-coach');

  const draw = () => {
    const { step, mode, gotIt } = view;
    const teaches = step === 'kick' || step === 'save';
    const afterGotIt = step === 'save' && gotIt;
    overlay.hidden = !teaches;
    overlay.classList.toggle('lesson', mode !== null);
    overlay.classList.toggle('kick', mode === 'shoot');
    overlay.classList.toggle('keep', mode === 'keep');
    root.classList.toggle('tut-lesson', mode !== null);
    // Stands before the early return, so that the path also hears that there is nothing left to
    // teach.
    path.show(step ?? 'win');
    if (!teaches) return;

    const isKick = step === 'kick';
    title.textContent = isKick ? words.kickTitle : words.saveTitle;
    text.textContent = isKick ? words.kickText : words.saveText;
    tiles.forEach((tile, index) => {
      tile.classList.toggle('on', index === (isKick ? 0 : 1));
    });
    pill.textContent = isKick ? words.slideKick : words.slideSave;
    note.textContent = mode === 'shoot' ? words.lessonKick : mode === 'keep' ? words.lessonSave : '';
    gotItButton.hidden = mode !== 'keep';
    // While mode is set, the card explains alone; without it, the card and the pill show together.
    // After the save has been explained and confirmed both go, which leaves the path and the hand.
    card.hidden = afterGotIt;
    pill.hidden = mode !== null || afterGotIt;
  };

  const tick = () => {
    const hud = readHud();
    const next = hud ? rules.follow(hud) : { step: null, mode: null, gotIt: false };
    // Compares field by field, because follow builds a new object while a lesson shows. Comparing
    // the objects would redraw at every look.
    if (next.step === view.step && next.mode === view.mode && next.gotIt === view.gotIt) return;
    view = next;
    draw();
  };

  const moveHand = (dt: number) => {
    path.update(dt);
    const at = path.handAt(camera);
    // The hand has to be shown before it is measured, since a hidden element has a width and
    // height of 0.
    hand.hidden = at === null;
    if (!at) return;
    // Moves the picture so that the fingertip, not its corner, lies on the point: at x 300 with a
    // hand 100 px wide, the left edge goes to 263.
    const x = Math.round(at.x - FINGERTIP.x * hand.offsetWidth);
    const y = Math.round(at.y - FINGERTIP.y * hand.offsetHeight);
    hand.style.transform = `translate(${x}px, ${y}px)`;
  };

  const stopFrames = onFrame(moveHand);
  const timer = setInterval(tick, LOOK_EVERY_MS);
  tick();

  return {
    get step() {
      return view.step;
    },
    tick,
    stop() {
      clearInterval(timer);
      stopFrames();
      path.dispose();
      overlay.remove();
      root.classList.remove('tut-coach', 'tut-lesson');
    },
  };
};
