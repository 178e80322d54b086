import './stage-controls.css';
import { clamp01 } from '../../base/numbers.ts';
import { textCatalogue } from '../../text/index.ts';
import type { StageHandle, StageState } from '../../world/stage/view.ts';
import { capturePointer } from '../capture-pointer.ts';
import { h, raw } from '../element.ts';
import { icon } from '../icons.ts';
import { on } from '../taps.ts';

const stageSides = ['front', 'side', 'back'] as const;

/** The part of a stage view that the controls use. */
type Steered = Pick<StageHandle, 'turnTo' | 'zoomBy' | 'setZoom' | 'reset' | 'state'>;

const zoomStep = 1.35;
const readOutMs = 900;
const dragSlopPx = 2;
const noZoom = 0.001;

/**
 * Where the knob stands for a zoom, from 0 to 1. Zooming by the same factor always moves it by the same distance.
 */
export const zoomShare = (zoom: number, least: number, most: number): number =>
  most <= least
    ? 0
    : clamp01((Math.log(Math.max(least, zoom)) - Math.log(least)) / (Math.log(most) - Math.log(least)));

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
    if (!track.hasPointerCapture(event.pointerId)) return;
    dragging ||= Math.abs(event.clientY - startY) > dragSlopPx;
    if (dragging) tell(event);
  });
};

/** The controls that turn and zoom the thing on the stage. The screen places the four parts where it likes. */
export const stageControls = ({ zoom: canZoom = false }: { zoom?: boolean } = {}) => {
  const words = textCatalogue.stage;
  let handle: Steered | null = null;
  let range = { least: 1, most: 1 };
  let lastYaw = -1;
  let turning: ReturnType<typeof setTimeout> | undefined;

  const idleWords = () => (canZoom ? textCatalogue.stage.hintZoom : textCatalogue.stage.hintTurn);
  const hintWords = h('span', null, idleWords());
  const hint = h('div', { class: 'stage-hint', 'aria-live': 'off' }, raw(icon('again')), hintWords);

  const sideButtons = stageSides.map(side => {
    const button = h('button', { class: 'stage-side', type: 'button', 'aria-pressed': 'false' }, words[side]);
    on(button, 'tap', () => handle?.turnTo(side));
    return { side, button };
  });
  const sides = h(
    'div',
    { class: 'stage-sides', role: 'group', 'aria-label': words.sides },
    sideButtons.map(({ button }) => button),
  );

  const zoomButton = (sign: string, label: string, factor: number) => {
    const button = h('button', { class: 'stage-zoom-btn', type: 'button', 'aria-label': label }, sign);
    on(button, 'tap', () => handle?.zoomBy(factor));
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
  dragTrack(track, share => handle?.setZoom(zoomAt(share, range.least, range.most)));
  track.addEventListener('keydown', event => {
    const factor = keyFactors[event.key];
    if (!factor) return;
    event.preventDefault();
    handle?.zoomBy(factor);
  });
  const zoom = h('div', { class: 'stage-zoom' }, zoomIn, track, zoomOut);

  const reset = h(
    'button',
    { class: 'stage-reset', type: 'button' },
    raw(icon('again')),
    h('span', null, words.reset),
  );
  on(reset, 'tap', () => handle?.reset());

  const showIdle = () => {
    clearTimeout(turning);
    turning = undefined;
    hintWords.textContent = idleWords();
    hint.classList.remove('turning');
  };

  const drawTurning = (yaw: number) => {
    const turned = lastYaw >= 0 && yaw !== lastYaw;
    lastYaw = yaw;
    if (!turned && turning === undefined) return;
    hintWords.textContent = textCatalogue.stage.turning(yaw);
    hint.classList.add('turning');
    if (!turned) return;
    clearTimeout(turning);
    turning = setTimeout(showIdle, readOutMs);
  };

  const update = (state: StageState) => {
    const least = state.zoomMin ?? 1;
    const most = state.zoomMax;
    range = { least, most };
    for (const { side, button } of sideButtons) {
      button.classList.toggle('on', side === state.side);
      button.setAttribute('aria-pressed', String(side === state.side));
    }
    const share = zoomShare(state.zoom, least, most);
    track.style.setProperty('--z', share.toFixed(4));
    track.setAttribute('aria-valuenow', String(Math.round(share * 100)));
    zoomIn.disabled = state.zoom >= most - noZoom;
    zoomOut.disabled = state.zoom <= least + noZoom;
    zoom.hidden = most <= least + noZoom;
    drawTurning(state.yaw);
  };

  return {
    hint,
    sides,
    zoom,
    reset,
    update,
    bind(next: Steered | null) {
      handle = next;
      lastYaw = -1;
      showIdle();
      if (next) update(next.state);
    },
  };
};
