import './page.css';
import { titleMark } from '../panels/title-mark.ts';
import { shadeLayer } from '../shell/backdrop.ts';
import { h } from '../ui/element.ts';

/** The layers that last for the whole run, from the 3D picture up. */
export const layOutPage = () => {
  const canvas = h('canvas', { class: 'loading' });
  const shade = shadeLayer();
  const screens = h('div', { class: 'ui' });
  document.body.append(canvas, shade, screens);
  // Whoever opens the game on a phone held upright meets this page first.
  document.querySelector('#rotate-hint')?.prepend(titleMark());
  return { canvas, shade, screens };
};

export type GamePage = ReturnType<typeof layOutPage>;
