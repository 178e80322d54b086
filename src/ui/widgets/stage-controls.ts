import './stage-controls.css';
import { textCatalogue } from '../../text/index.ts';
import type { StageHandle, StageState } from '../../world/stage/view.ts';
import { h, raw } from '../element.ts';
import { icon } from '../icons.ts';
import { on } from '../taps.ts';
import { stageZoom } from './stage-zoom.ts';

const stageSides = ['front', 'side', 'back'] as const;

/** The part of a stage view that the controls use. */
type Steered = Pick<StageHandle, 'turnTo' | 'zoomBy' | 'setZoom' | 'reset' | 'state'>;

const readOutMs = 900;

/** The controls that turn and zoom the thing on the stage. The screen places the four parts where it likes. */
export const stageControls = ({ zoom: canZoom = false }: { zoom?: boolean } = {}) => {
  const words = textCatalogue.stage;
  let handle: Steered | null = null;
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

  const zoom = stageZoom(() => handle);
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
    for (const { side, button } of sideButtons) {
      button.classList.toggle('on', side === state.side);
      button.setAttribute('aria-pressed', String(side === state.side));
    }
    zoom.update(state);
    drawTurning(state.yaw);
  };

  return {
    hint,
    sides,
    zoom: zoom.el,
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
