import './finger-trail.css';
import { samplesOf } from './swipe-readers.ts';

type TrailPoint = { x: number; y: number; t: number };

const lifeMs = 350;
const sharpest = 1.5;
const look = { opacity: 0.85, thin: 4, thick: 10 };

/** Draws the finger's way over the picture while it fades. */
export class FingerTrail {
  /** Says whether a touch leaves a trail; without it, all do. */
  accept: ((event: PointerEvent) => boolean) | null = null;
  readonly canvas = document.createElement('canvas');
  private readonly pen = this.canvas.getContext('2d');
  private readonly stopListening = new AbortController();
  private points: TrailPoint[] = [];
  private pointer: number | null = null;
  private ratio = 1;
  private dirty = false;

  constructor(target: HTMLElement = document.body) {
    this.canvas.className = 'finger-trail';
    this.hide();
    document.body.append(this.canvas);

    const { signal } = this.stopListening;
    target.addEventListener('pointerdown', event => this.down(event), { signal });
    target.addEventListener('pointermove', event => this.moved(event), { signal });
    const up = ({ pointerId }: PointerEvent) => {
      if (pointerId === this.pointer) this.pointer = null;
    };
    target.addEventListener('pointerup', up, { signal });
    target.addEventListener('pointercancel', up, { signal });
    addEventListener('resize', () => !this.canvas.hidden && this.resize(), { signal });
  }

  clear() {
    this.points = [];
    this.pointer = null;
    this.hide();
  }

  /** `nowMs` is on the same clock as the pointer events. */
  draw(nowMs: number) {
    const { points, pen, canvas } = this;
    if (points.length === 0 && !this.dirty) return;
    const gone = points.findIndex(({ t }) => nowMs - t < lifeMs);
    points.splice(0, gone < 0 ? points.length : gone);
    if (points.length < 2) {
      if (this.dirty) this.hide();
      return;
    }
    if (!pen) return;
    if (canvas.hidden || canvas.width === 0) {
      this.resize();
      canvas.hidden = false;
    }
    pen.clearRect(0, 0, canvas.width / this.ratio, canvas.height / this.ratio);
    for (let i = 1; i < points.length; i++) {
      const { x, y, t } = points[i];
      const fresh = 1 - (nowMs - t) / lifeMs;
      pen.lineWidth = look.thin + look.thick * fresh;
      pen.beginPath();
      pen.moveTo(points[i - 1].x, points[i - 1].y);
      pen.lineTo(x, y);
      // Where segments overlap, the trail would look like beads. So each one first erases what is under it, and is
      // then added to what is left at its soft edge; otherwise a thin seam would remain there.
      pen.globalCompositeOperation = 'destination-out';
      pen.globalAlpha = 1;
      pen.stroke();
      pen.globalCompositeOperation = 'lighter';
      pen.globalAlpha = Math.min(1, look.opacity * fresh);
      pen.stroke();
    }
    this.dirty = true;
  }

  resize() {
    this.ratio = Math.min(devicePixelRatio || 1, sharpest);
    this.canvas.width = Math.round(innerWidth * this.ratio);
    this.canvas.height = Math.round(innerHeight * this.ratio);
    // Changing a canvas's size resets its pen.
    const { pen, ratio } = this;
    if (!pen) return;
    pen.setTransform(ratio, 0, 0, ratio, 0, 0);
    pen.lineCap = 'round';
    pen.strokeStyle = '#fff';
  }

  dispose() {
    this.stopListening.abort();
    this.canvas.remove();
  }

  private down(event: PointerEvent) {
    if (this.pointer !== null || this.accept?.(event) === false) return;
    this.pointer = event.pointerId;
    this.points = [{ x: event.clientX, y: event.clientY, t: event.timeStamp }];
  }

  private moved(event: PointerEvent) {
    if (event.pointerId !== this.pointer) return;
    for (const { clientX, clientY, timeStamp } of samplesOf(event)) {
      this.points.push({ x: clientX, y: clientY, t: timeStamp });
    }
  }

  /** A canvas without a size takes no memory. */
  private hide() {
    this.canvas.hidden = true;
    this.canvas.width = 0;
    this.canvas.height = 0;
    this.dirty = false;
  }
}
