// Draws the chest on a canvas of its own. A second WebGL context costs a phone much memory, so the game's
// renderer is borrowed where possible.
import { Color, Vector4, WebGLRenderer } from 'three';
import { clamp } from '../../../base/numbers.ts';
import { inFrame, requestFrame } from '../../../engine/frame.ts';
import { onRelease } from '../../../engine/release.ts';
import { h } from '../../../ui/element.ts';
import { stageOutfitView } from '../../../world/stage/wire.ts';
import { chestScene } from './chest.ts';

type DedicatedRenderer = { canvas: HTMLCanvasElement; renderer: WebGLRenderer; lost: boolean };
type Paint = (renderer: WebGLRenderer) => void;
type Surface = { canvas: HTMLCanvasElement; draw(paint: Paint): void; release(): void };

const pixelRatio = () => Math.min(devicePixelRatio || 1, 1.5);
const isAlive = (renderer: WebGLRenderer) => !renderer.getContext().isContextLost();
const showCanvas = () => h('canvas', { class: 'cl-show-canvas' });

const [viewport, scissor, clearColour] = [new Vector4(), new Vector4(), new Color()];

/**
 * Paints into the lower left corner of the game's canvas, copies that to the show's canvas, and
 * restores the renderer's settings.
 */
const borrowCorner = (renderer: WebGLRenderer, copy: CanvasRenderingContext2D, paint: Paint) => {
  const { domElement: main, autoClear, shadowMap } = renderer;
  if (main.width < 2 || main.height < 2) return;
  const [width, height] = [
    Math.min(copy.canvas.width, main.width),
    Math.min(copy.canvas.height, main.height),
  ];
  const ratio = renderer.getPixelRatio();
  const [shadows, scissorTest] = [shadowMap.enabled, renderer.getScissorTest()];
  const [clearAlpha, target] = [renderer.getClearAlpha(), renderer.getRenderTarget()];
  renderer.getViewport(viewport);
  renderer.getScissor(scissor);
  renderer.getClearColor(clearColour);
  try {
    renderer.setRenderTarget(null);
    shadowMap.enabled = renderer.autoClear = false;
    renderer.setViewport(0, 0, width / ratio, height / ratio);
    renderer.setScissor(0, 0, width / ratio, height / ratio);
    renderer.setScissorTest(true);
    renderer.setClearColor(0x000000, 0);
    renderer.clear(true, true, false);
    paint(renderer);
    copy.clearRect(0, 0, copy.canvas.width, copy.canvas.height);
    copy.drawImage(main, 0, main.height - height, width, height, 0, 0, copy.canvas.width, copy.canvas.height);
  } finally {
    shadowMap.enabled = shadows;
    renderer.autoClear = autoClear;
    renderer.setViewport(viewport);
    renderer.setScissor(scissor);
    renderer.setScissorTest(scissorTest);
    renderer.setClearColor(clearColour, clearAlpha);
    renderer.setRenderTarget(target);
  }
};

const sharedSurface = (width: number, height: number): Surface | null => {
  const renderer = stageOutfitView()?.renderer;
  if (!renderer || !isAlive(renderer)) return null;
  const canvas = showCanvas();
  canvas.width = Math.round(width * pixelRatio());
  canvas.height = Math.round(height * pixelRatio());
  const copy = canvas.getContext('2d');
  if (!copy) return null;
  let leaveFrame: (() => void) | undefined;
  return {
    canvas,
    draw(paint) {
      leaveFrame ??= inFrame('boxShow', () => {
        try {
          borrowCorner(renderer, copy, paint);
        } catch {
          // The show misses a frame; the game must still draw its own.
        }
      });
      requestFrame();
    },
    release() {
      leaveFrame?.();
      canvas.width = canvas.height = 0;
      canvas.remove();
    },
  };
};

/** A renderer for the show alone, made only where the game's own can't be borrowed. */
let dedicated: DedicatedRenderer | null = null;

const disposeDedicated = () => {
  if (!dedicated) return;
  const { canvas, renderer } = dedicated;
  dedicated = null;
  try {
    renderer.dispose();
    renderer.forceContextLoss();
  } catch {
    // The context was lost already, so there is nothing to free.
  }
  canvas.width = canvas.height = 0;
  canvas.remove();
};

const makeDedicated = () => {
  const canvas = showCanvas();
  try {
    const made = {
      canvas,
      renderer: new WebGLRenderer({ canvas, alpha: true, antialias: true }),
      lost: false,
    };
    canvas.addEventListener('webglcontextlost', event => {
      event.preventDefault();
      made.lost = true;
    });
    return made;
  } catch {
    return null; // The show uses pictures instead.
  }
};

const dedicatedRendererFor = (width: number, height: number): DedicatedRenderer | null => {
  if (dedicated && (dedicated.lost || !isAlive(dedicated.renderer))) disposeDedicated();
  dedicated ??= makeDedicated();
  if (!dedicated) return null;
  onRelease('boxShow', disposeDedicated);
  const { renderer } = dedicated;
  renderer.setPixelRatio(pixelRatio());
  renderer.setSize(width, height, false);
  renderer.clear();
  return dedicated;
};

const dedicatedSurface = (width: number, height: number): Surface | null => {
  const own = dedicatedRendererFor(width, height);
  if (!own) return null;
  return {
    canvas: own.canvas,
    // The browser may take the renderer away during the show when memory is short.
    draw: paint => dedicated === own && paint(own.renderer),
    release: disposeDedicated,
  };
};

/** Puts the animated chest into the host. Returns null where no renderer can be had. */
export const buildChestShow = (host: HTMLElement, kind: string, tier: string) => {
  const width = clamp(host.clientWidth || 460, 240, 520);
  const height = clamp(host.clientHeight || 340, 180, 380);
  const surface = sharedSurface(width, height) ?? dedicatedSurface(width, height);
  if (!surface) return null;
  const { scene, camera, pose, dispose } = chestScene(kind, tier, width / height);
  let compiled = false;
  const paint: Paint = renderer => {
    // Compiles the shaders of the later burst as well, so that the show doesn't stop while the lid opens.
    if (!compiled) renderer.compile(scene, camera);
    compiled = true;
    renderer.render(scene, camera);
  };
  Object.assign(surface.canvas.style, { width: `${width}px`, height: `${height}px` });
  host.append(surface.canvas);
  return {
    render(t: number) {
      pose(t);
      surface.draw(paint);
    },
    dispose() {
      dispose();
      surface.release();
    },
  };
};
