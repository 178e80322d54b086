import './page.css';
import { titleMark } from '../panels/title-mark.ts';
import { shadeLayer } from '../shell/backdrop.ts';
import { h } from '../ui/element.ts';

/** Makes the layers that stay on the page for the whole run: the 3D picture, and above it the screens. */
export const layOutPage = () => {
  const canvas = h('canvas', { class: 'loading' });
  const shade = shadeLayer();
  const screens = h('div', { class: 'ui' });
  document.body.append(canvas, shade, screens);
  // A player who opens the game on a phone held upright sees only this hint, so it carries the game's name.
  document.querySelector('#rotate-hint')?.prepend(titleMark());
  return { canvas, shade, screens };
};

export type GamePage = ReturnType<typeof layOutPage>;
