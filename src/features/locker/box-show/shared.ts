// What the box show shares with the engine, which knows nothing else of it.
import type { WebGLRenderer } from 'three';

export type DedicatedRenderer = { canvas: HTMLCanvasElement; renderer: WebGLRenderer; lost: boolean };

export const boxShow = {
  /** The game's own renderer, and what asks its loop for a frame. */
  main: null as { renderer: WebGLRenderer; wake(): void } | null,
  drawHook: null as ((renderer: WebGLRenderer) => void) | null,
  /** Only where the game's own can't be borrowed. */
  dedicated: null as DedicatedRenderer | null,
  closeRunning: null as (() => void) | null,
};

export const shareRendererWithBoxShow = (renderer: WebGLRenderer | null, wake = () => {}) => {
  boxShow.main = renderer && { renderer, wake };
};

/** Just before the scene is drawn, which then covers the corner that the show has borrowed. */
export const drawBoxShowFrame = (renderer: WebGLRenderer) => {
  try {
    boxShow.drawHook?.(renderer);
  } catch {
    // The game's own frame is drawn all the same.
  }
};

export const disposeBoxShowRenderer = () => {
  if (!boxShow.dedicated) return;
  const { canvas, renderer } = boxShow.dedicated;
  boxShow.dedicated = null;
  try {
    renderer.dispose();
    renderer.forceContextLoss();
  } catch {
    // A context that is lost already has nothing to give back.
  }
  canvas.width = canvas.height = 0;
  canvas.remove();
};
