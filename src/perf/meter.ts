/*
 * Measures the frame rate in windows of at least half a second and writes it into an element that
 * the page places. tick collects frames and the longest gap between two of them; when a window is
 * full, it hands the rate to show and starts the next one. show keeps the latest rates to find the
 * lowest.
 */
import type { WebGLRenderer } from 'three';

const windowMs = 500;
/**
 * Twenty windows of 500 ms make the 10 seconds that the text names; slow frames stretch them a
 * little.
 */
const mostWindows = 20;

/**
 * The rate is graded before rounding, so 49.6 reads as 50 FPS but is only ok.
 */
const grade = (rate: number) => (rate >= 50 ? 'good' : rate >= 30 ? 'ok' : 'bad');

/** The name of the graphics card, where the browser tells it. */
const gpuOf = (renderer: WebGLRenderer): string => {
  const gl = renderer.getContext();
  const info = gl.getExtension('WEBGL_debug_renderer_info');
  return info ? String(gl.getParameter(info.UNMASKED_RENDERER_WEBGL)) : 'GPU unknown';
};

/** Shows how fast the page draws, and how much. */
export class FpsMeter {
  readonly el = document.createElement('div');
  private readonly renderer: WebGLRenderer;
  private readonly gpu: string;
  private readonly rate = document.createElement('b');
  private readonly figures = document.createTextNode('');
  private readonly history: number[] = [];
  private frames = 0;
  private windowStart: number | null = null;
  private lastFrame = 0;
  private worst = 0;

  constructor(renderer: WebGLRenderer) {
    this.renderer = renderer;
    this.gpu = gpuOf(renderer);
    this.el.className = 'fps-meter';
    this.el.append(this.rate, this.figures);
  }

  /** To be called after every drawn frame. */
  tick(nowMs: number) {
    // The first call only sets the start, so that frames counts the gaps between calls and not the
    // calls.
    if (this.windowStart === null) {
      this.windowStart = this.lastFrame = nowMs;
      return;
    }
    this.frames += 1;
    // The browser pauses the loop in a hidden tab, so the first frame after the return can show
    // that whole pause as the worst.
    this.worst = Math.max(this.worst, nowMs - this.lastFrame);
    this.lastFrame = nowMs;
    const lasted = nowMs - this.windowStart;
    if (lasted < windowMs) return;
    // The real length is used, not 500: 15 frames in 510 ms give about 29.4 a second.
    this.show((this.frames * 1000) / lasted);
    // The frame that ends a window also starts the next, so no time falls between them.
    this.windowStart = nowMs;
    this.frames = 0;
    this.worst = 0;
  }

  private show(rate: number) {
    this.history.push(rate);
    if (this.history.length > mostWindows) this.history.shift();
    const { domElement, info } = this.renderer;
    const ratio = this.renderer.getPixelRatio().toFixed(2);
    // This is the lowest average of a window, not the slowest single frame, which worst holds.
    const low = Math.round(Math.min(...this.history));
    this.rate.className = grade(rate);
    this.rate.textContent = `${Math.round(rate)} FPS`;
    this.figures.data = [
      ` · min 10s ${low} · worst frame ${Math.round(this.worst)} ms`,
      `${domElement.width}×${domElement.height} px (dpr ${ratio}) · ${info.render.calls} draws · ${Math.round(info.render.triangles / 1000)}k tris`,
      this.gpu,
    ].join('\n');
  }
}
