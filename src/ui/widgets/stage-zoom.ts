/*
 * Builds a vertical slider between a plus and a minus button, and turns taps, drags and arrow keys
 * into zoom requests to the stage that `view` returns. No gesture moves the knob directly: it asks
 * the stage for a zoom, and the knob, the value for screen readers and the disabled buttons follow
 * when `update` is called with the stage's state. `update` also keeps the zoom limits, which the
 * track needs to turn a height into a zoom. While `view` gives null, gestures do nothing.
 */
import { clamp01 } from '../../base/numbers.ts';
import { textCatalogue } from '../../text/index.ts';
import type { StageHandle, StageState } from '../../world/stage/view.ts';
import { capturePointer } from '../capture-pointer.ts';
import { h } from '../element.ts';
import { on } from '../taps.ts';

const zoomStep = 1.35;
const dragSlopPx = 2;
/**
 * Slack for comparing zooms, so that one a rounding error short of a limit still counts as having
 * reached it.
 */
const noZoom = 0.001;

/**
 * Where the knob stands for a zoom, from 0 to 1. Zooming by the same factor always moves it by the same distance.
 */
export const zoomShare = (zoom: number, least: number, most: number): number =>
  most <= least
    ? 0
    : clamp01((Math.log(Math.max(least, zoom)) - Math.log(least)) / (Math.log(most) - Math.log(least)));

/**
 * Undoes `zoomShare`. With limits 1 and 4, a share of 0.5 gives 1 * 4 ** 0.5 = 2, and
 * `zoomShare(2, 1, 4)` gives 0.5 again.
 */
export const zoomAt = (share: number, least: number, most: number): number =>
  least * (most / least) ** clamp01(share);

const keyFactors: Record<string, number> = {
  ArrowUp: zoomStep,
  ArrowRight: zoomStep,
  ArrowDown: 1 / zoomStep,
  ArrowLeft: 1 / zoomStep,
};

/** Reports how high on the track a finger is, 1 at its top, when it presses and while it drags. */
const dragTrack = (track: HTMLElement, onShare: (share: number) => void) => {
  let startY = 0;
  let dragging = false;
  const tell = ({ clientY }: PointerEvent) => {
    const { top, height } = track.getBoundingClientRect();
    // A track without a layout has no height, and dividing by it would give no usable share.
    if (height > 0) onShare(1 - (clientY - top) / height);
  };
  track.addEventListener('pointerdown', event => {
    event.stopPropagation();
    capturePointer(track, event.pointerId);
    startY = event.clientY;
    dragging = false;
    tell(event);
  });
  track.addEventListener('pointermove', event => {
    // A mouse also sends moves while no button is held. Only a pointer that was captured by a
    // press may drag.
    if (!track.hasPointerCapture(event.pointerId)) return;
    // Once past the slop the drag stays on, even when the finger returns to its start. A press
    // that trembles by 2 px or less keeps the zoom it began with.
    dragging ||= Math.abs(event.clientY - startY) > dragSlopPx;
    if (dragging) tell(event);
  });
};

/** A slider between two buttons, which zooms the stage. `view` gives what is on it now. */
export const stageZoom = (view: () => Pick<StageHandle, 'zoomBy' | 'setZoom'> | null) => {
  const words = textCatalogue.stage;
  // Equal limits make `zoomAt` give 1 for any share, so a press before the first `update` can't
  // ask for a wild zoom.
  let range = { least: 1, most: 1 };

  const zoomButton = (sign: string, label: string, factor: number) => {
    const button = h('button', { class: 'stage-zoom-btn', type: 'button', 'aria-label': label }, sign);
    on(button, 'tap', () => view()?.zoomBy(factor));
    return button;
  };
  const zoomIn = zoomButton('+', words.zoomIn, zoomStep);
  const zoomOut = zoomButton('−', words.zoomOut, 1 / zoomStep);
  const track = h(
    'div',
    {
      class: 'stage-zoom-track',
      role: 'slider',
      tabindex: 0,
      'aria-label': words.zoom,
      'aria-orientation': 'vertical',
      'aria-valuemin': 0,
      'aria-valuemax': 100,
    },
    h('i', { class: 'stage-zoom-fill' }),
    h('i', { class: 'stage-zoom-knob' }),
  );
  dragTrack(track, share => view()?.setZoom(zoomAt(share, range.least, range.most)));
  track.addEventListener('keydown', event => {
    const factor = keyFactors[event.key];
    if (!factor) return;
    // Arrow keys would otherwise scroll the page as well.
    event.preventDefault();
    view()?.zoomBy(factor);
  });
  const el = h('div', { class: 'stage-zoom' }, zoomIn, track, zoomOut);

  return {
    el,
    update({ zoom, zoomMin: least = 1, zoomMax: most }: StageState) {
      range = { least, most };
      const share = zoomShare(zoom, least, most);
      track.style.setProperty('--z', share.toFixed(4));
      track.setAttribute('aria-valuenow', String(Math.round(share * 100)));
      zoomIn.disabled = zoom >= most - noZoom;
      zoomOut.disabled = zoom <= least + noZoom;
      el.hidden = most <= least + noZoom;
    },
  };
};
