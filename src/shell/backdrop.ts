import './backdrop.css';
import type { FramePacer, Pace } from './pacing/pacer.ts';
import type { Backdrop } from './router.ts';

/** The layer that darkens the 3D picture under a screen. It goes right after the canvas. */
export const shadeLayer = () => {
  const shade = document.createElement('div');
  shade.className = 'live-shade';
  shade.setAttribute('aria-hidden', 'true');
  return shade;
};

/** The less of the 3D scene a screen lets be seen, the more seldom it is drawn. */
export const paceForBackdrop = (backdrop: Backdrop): Pace =>
  backdrop === 'clear' ? 'full' : backdrop === 'dim' ? 'half' : 'paused';

/** For the router: shows each screen's backdrop and draws at its pace. */
export const backdropSwitch =
  (canvas: HTMLElement, shade: HTMLElement, pacer: FramePacer) => (backdrop: Backdrop) => {
    canvas.classList.toggle('live-blur', backdrop === 'blur');
    canvas.dataset.backdrop = backdrop;
    shade.dataset.backdrop = backdrop;
    pacer.pace = paceForBackdrop(backdrop);
  };
