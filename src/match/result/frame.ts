/*
 * Builds the card that closes a match: a ribbon with the title over a box with the body, on a
 * dimmed page unless `dim` is false. A win adds falling pieces, whose place, delay, speed and hue
 * follow from their index, so the pattern is the same each time.
 */
import './panel.css';
import './frame.css';
import { type Child, h } from '../../ui/index.ts';
import type { Tone } from './panel.ts';

/**
 * The multipliers below scatter neighbours: piece 2 lands at 123.6 % 100 = 23.6% across, waits
 * 0.74s and falls for 2.2 + 1.06 = 3.26s.
 */
const pieces = 40;

/** Each piece falls at its own place, in its own time. */
const confetti = () =>
  h(
    'div',
    { class: 'cr-confetti', 'aria-hidden': 'true' },
    Array.from({ length: pieces }, (_, piece) =>
      h('i', {
        style: {
          '--x': `${(piece * 61.8) % 100}%`,
          '--wait': `${((piece * 0.37) % 1.6).toFixed(2)}s`,
          '--fall': `${(2.2 + ((piece * 0.53) % 1.5)).toFixed(2)}s`,
          '--hue': (piece * 137) % 360,
        },
      }),
    ),
  );

type Frame = { tone: Tone; title: string; body: Child; dim?: boolean };

/** The card under a ribbon that a match ends with. */
export const resultFrame = ({ tone, title, body, dim = true }: Frame): HTMLElement =>
  h(
    'div',
    { class: `live-result-wrap cr-wrap${dim ? '' : ' cr-nodim'}` },
    dim && h('div', { class: 'cr-dim' }),
    tone === 'win' && confetti(),
    h(
      'div',
      { class: `cr-box ${tone}` },
      h('div', { class: `cr-banner ${tone}` }, title),
      h('div', { class: 'cr-inner' }, body),
    ),
  );
