/*
 * Puts a task card, a bouncing-free marker of arrow and speech bubble, and the Coach's figure
 * together on the lobby page. The caller's sync asks isWanted and shows or hides the whole layer,
 * while every frame place projects the figure's head and chest to the page and moves the arrow and
 * bubble there. The words are set once at the start and again when the language changes. After
 * remove, neither frames nor language changes reach it.
 */
import './coach.css';
import { Vector3 } from 'three';
import type { AppContext } from '../../../shell/context.ts';
import { onLanguageChange, textCatalogue } from '../../../text/index.ts';
import { h, raw } from '../../../ui/index.ts';
import { placeArrow } from './arrow-place.ts';
import { pointOnPage } from './hint-path.ts';

/**
 * Heights above the world position of the figure's root, added to its y before the point is
 * projected.
 */
const HEAD_M = 2.05;
const CHEST_M = 1.45;
const FARTHEST_OFF = 1.05;

const arrowPicture =
  '<svg viewBox="0 0 48 64" aria-hidden="true"><path d="M15 3h18v29h13L24 62 2 32h13z"/></svg>';

/** Points at the Coach in the lobby until the player has won against them. */
export const lobbyTaskArrow = (
  { row, camera, onFrame }: Pick<AppContext, 'row' | 'camera' | 'onFrame'>,
  layer: HTMLElement,
  isWanted: () => boolean,
) => {
  const task = h('b');
  const taskLine = h('p', { class: 'small soft' });
  const card = h(
    'div',
    { class: 'ui-panel tut-task' },
    h('i', null, 1),
    h('div', { class: 'es-prose' }, task, taskLine),
  );
  const arrow = h('div', { class: 'tut-arrow' }, raw(arrowPicture));
  const bubble = h('div', { class: 'tut-bubble' });
  const el = h('div', { class: 'tut-task-layer', hidden: true }, card, arrow, bubble);
  layer.append(el);

  const point = new Vector3();
  // Both heights share one vector, which each call overwrites, so nothing is allocated per frame
  // for it.
  const above = (root: { getWorldPosition(target: Vector3): Vector3 }, metres: number) => {
    root.getWorldPosition(point).y += metres;
    return pointOnPage(point, camera, FARTHEST_OFF);
  };
  const moveTo = (element: HTMLElement, x: number, y: number) => {
    element.style.transform = `translate(${Math.round(x)}px, ${Math.round(y)}px)`;
  };

  const place = () => {
    if (el.hidden) return;
    const head = above(row.boss.root, HEAD_M);
    const chest = above(row.boss.root, CHEST_M);
    // If either point has no place on the page, the arrow and bubble go but the card stays.
    arrow.hidden = bubble.hidden = !head || !chest;
    if (!head || !chest) return;

    const cardBottom = card.getBoundingClientRect().bottom;
    // An arrow that measures 0 is placed as if it were 60 px high.
    const { x, y, side } = placeArrow({ head, chest }, arrow.offsetHeight || 60, cardBottom);
    arrow.classList.toggle('side', side);
    moveTo(arrow, x, y);

    const width = bubble.offsetWidth || 120;
    // The bubble stands off by 0.6 of the head-to-chest distance, so it moves closer as the figure
    // gets smaller: head at x 500, y 200 and chest at y 260 give 536. It is then held 8 px inside
    // the page's sides and below the card.
    const right = head.x + 0.6 * Math.max(chest.y - head.y, 1);
    moveTo(
      bubble,
      Math.min(Math.max(8, right), innerWidth - width - 8),
      Math.max(head.y - 0.4 * bubble.offsetHeight, cardBottom + 8),
    );
  };
  const speak = () => {
    const words = textCatalogue.coach101;
    task.textContent = words.task;
    taskLine.textContent = words.taskLine;
    bubble.textContent = words.letsPlay;
  };
  speak();
  const stopSpeaking = onLanguageChange(speak);
  const stopFrames = onFrame(place);

  return {
    sync() {
      // Must come before place, which does nothing while the layer is hidden. Placing at once
      // saves waiting for the next frame.
      el.hidden = !isWanted();
      place();
    },
    remove() {
      stopFrames();
      stopSpeaking();
      el.remove();
    },
  };
};
