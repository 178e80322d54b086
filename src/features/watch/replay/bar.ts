/*
 * Builds the bar of keys for a replay and the hint for the free camera, and returns them with
 * `paint`, which writes a given state into them. The bar keeps no state of its own: a press calls
 * one of the controls, and its effect shows at the next `paint`.
 */
import './replay.css';
import { textCatalogue } from '../../../text/index.ts';
import { type Child, h, icon, raw } from '../../../ui/index.ts';

type Controls = Record<
  'previous' | 'togglePause' | 'next' | 'cycleSpeed' | 'toggleFreeCam' | 'practise',
  () => void
>;

type ReplayState = {
  paused: boolean;
  speed: number;
  kick: number;
  totalKicks: number;
  freeCam: boolean;
  /** Whether the viewer was the keeper in this kick. */
  myKeep: boolean;
};

/**
 * A null label suits keys that show words. The pause and speed keys start empty and get their
 * content in `paint`, so that must run before they are seen.
 */
const key = (act: string, onClick: () => void, label: string | null, ...content: Child[]) => {
  const made = h(
    'button',
    { class: 'wh-key', type: 'button', 'data-act': `replay-${act}`, 'aria-label': label },
    content,
  );
  made.addEventListener('click', onClick);
  return made;
};

export const replayBar = (controls: Controls) => {
  const words = textCatalogue.spectate;
  const previous = key('prev', controls.previous, words.replayPrev, raw(icon('back')));
  const pause = key('pause', controls.togglePause, null);
  const next = key('skip', controls.next, words.replaySkip, raw(icon('right')));
  const speed = key('speed', controls.cycleSpeed, null);
  const progress = h('b', { class: 'wh-progress' });
  const free = key('freecam', controls.toggleFreeCam, null, raw(icon('eye')), words.freeCam);
  const practice = key('practice', controls.practise, null, raw(icon('glove')), words.practiceSave);
  const hint = h('div', { class: 'wh-free-hint' }, words.freeCamHint);
  return {
    el: h(
      'div',
      { class: 'wh-replay-bar', role: 'toolbar' },
      previous,
      pause,
      next,
      speed,
      progress,
      free,
      practice,
    ),
    hint,
    paint(state: ReplayState) {
      const { paused, kick, totalKicks, freeCam } = state;
      pause.replaceChildren(raw(icon(paused ? 'play' : 'pause')));
      pause.setAttribute('aria-label', paused ? words.replayPlay : words.replayPause);
      pause.classList.toggle('paused', paused);
      speed.textContent = words.replaySpeed(state.speed);
      speed.dataset.speed = String(state.speed);
      // With no kicks the text is empty rather than `0 / 0`; otherwise it reads like `2 / 10`.
      progress.textContent = totalKicks > 0 ? `${kick} / ${totalKicks}` : '';
      free.classList.toggle('active', freeCam);
      free.setAttribute('aria-pressed', String(freeCam));
      hint.hidden = !freeCam;
      // Without kicks there is nothing to go back to or to practise. The next key stays enabled.
      previous.disabled = practice.disabled = totalKicks === 0;
      // This only marks the key; practice stays open in kicks where the viewer wasn't the keeper.
      practice.classList.toggle('mine-keep', state.myKeep);
    },
  };
};
