import './search.css';
import { h, raw } from '../../../ui/element.ts';

const patches = [0, 72, 144, 216, 288]
  .map(turn => `<path transform="rotate(${turn})" d="M0-8v-6M-7-19l7 5 7-5-7-4z"/>`)
  .join('');

const ball = `<svg viewBox="-20 -20 40 40"><g fill="#13254d" stroke="#13254d" stroke-width="1.2" stroke-linejoin="round">
  <path d="M0-8l7.600 5.500-2.900 9h-9.400l-2.900-9z"/>${patches}</g></svg>`;

/** A ball that rolls on the spot, with rings going out from it. */
export const spinningBall = () =>
  h('div', { class: 'pv-radar', 'aria-hidden': 'true' }, h('i', null, raw(ball)));
