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

/** How often the 3D scene is drawn behind a screen. The less is seen of it, the more rarely. */
export const paceForBackdrop = (backdrop: Backdrop): Pace =>
  backdrop === 'clear' ? 'full' : backdrop === 'dim' ? 'half' : 'paused';

/**
 * Makes the function that the router calls for each screen. It shows the screen's backdrop and sets
 * how often the scene is drawn.
 */
export const backdropSwitch =
  (canvas: HTMLElement, shade: HTMLElement, pacer: FramePacer) => (backdrop: Backdrop) => {
    canvas.classList.toggle('live-blur', backdrop === 'blur');
    canvas.dataset.backdrop = backdrop;
    shade.dataset.backdrop = backdrop;
    pacer.pace = paceForBackdrop(backdrop);
  };
