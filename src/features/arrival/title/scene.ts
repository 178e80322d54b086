import './scene.css';
import { h } from '../../../ui/element.ts';
import winter from './winter.svg';

/** A winter evening at the stadium, drawn flat: what shows until the real one is built. */
export const winterScene = () =>
  h('div', {
    class: 'title-scene',
    'aria-hidden': 'true',
    style: { 'background-image': `url("${winter}")` },
  });

/** The two of the splash, where they were in it: they stay when it lifts. */
export const titlePlayers = () =>
  h(
    'div',
    { class: 'title-players', 'aria-hidden': 'true' },
    ['shooter', 'keeper'].map(who =>
      h('img', { class: who, src: `./brand/${who}.webp`, alt: '', draggable: 'false', decoding: 'async' }),
    ),
  );

/** Three depths of snow; the nearest flakes are the largest and fall fastest. */
export const snowfall = () =>
  h('div', { class: 'title-snow', 'aria-hidden': 'true' }, h('i'), h('i'), h('i'));
