// Gets the chest onto a canvas of its own. A second WebGL context is dear on a phone, so the game's is borrowed.
import { Color, Vector4, WebGLRenderer } from 'three';
import { clamp } from '../../../base/numbers.ts';
import { h } from '../../../ui/element.ts';
import { chestScene } from './chest.ts';
import { boxShow, type DedicatedRenderer, disposeBoxShowRenderer } from './shared.ts';

type Paint = (renderer: WebGLRenderer) => void;
type Surface = { canvas: HTMLCanvasElement; draw(paint: Paint): void; release(): void };

const pixelRatio = () => Math.min(devicePixelRatio || 1, 1.5);
const isAlive = (renderer: WebGLRenderer) => !renderer.getContext().isContextLost();
const showCanvas = () => h('canvas', { class: 'cl-show-canvas' });

const [viewport, scissor, clearColour] = [new Vector4(), new Vector4(), new Color()];

/** Paints into the lower left corner of the game's canvas, copies that, and leaves the renderer as it was. */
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
  const { main } = boxShow;
  if (!main || !isAlive(main.renderer)) return null;
  const canvas = showCanvas();
  canvas.width = Math.round(width * pixelRatio());
  canvas.height = Math.round(height * pixelRatio());
  const copy = canvas.getContext('2d');
  if (!copy) return null;
  return {
    canvas,
    draw(paint) {
      boxShow.drawHook ??= renderer => borrowCorner(renderer, copy, paint);
      main.wake();
    },
    release() {
      canvas.width = canvas.height = 0;
      canvas.remove();
    },
  };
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
    return null; // The show goes on with pictures.
  }
};

const boxShowRendererFor = (width: number, height: number): DedicatedRenderer | null => {
  const held = boxShow.dedicated;
  if (held && (held.lost || !isAlive(held.renderer))) disposeBoxShowRenderer();
  boxShow.dedicated ??= makeDedicated();
  if (!boxShow.dedicated) return null;
  const { renderer } = boxShow.dedicated;
  renderer.setPixelRatio(pixelRatio());
  renderer.setSize(width, height, false);
  renderer.clear();
  return boxShow.dedicated;
};

const dedicatedSurface = (width: number, height: number): Surface | null => {
  const own = boxShowRendererFor(width, height);
  if (!own) return null;
  return {
    canvas: own.canvas,
    // A shortage of memory may take it away in the middle of the show.
    draw: paint => boxShow.dedicated === own && paint(own.renderer),
    release: disposeBoxShowRenderer,
  };
};

/** null where no renderer can be had. */
export const buildChestShow = (host: HTMLElement, kind: string, tier: string) => {
  const width = clamp(host.clientWidth || 460, 240, 520);
  const height = clamp(host.clientHeight || 340, 180, 380);
  const surface = sharedSurface(width, height) ?? dedicatedSurface(width, height);
  if (!surface) return null;
  const { scene, camera, pose, dispose } = chestScene(kind, tier, width / height);
  let compiled = false;
  const paint: Paint = renderer => {
    // The burst's shaders too: the lid must not stick while they are made.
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
      boxShow.drawHook = null;
      dispose();
      surface.release();
    },
  };
};
