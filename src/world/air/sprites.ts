/*
 * Paints a small white or nearly white picture of a particle on a square canvas and wraps it in a
 * texture. `paintSprite` picks the painter by kind, and `shade` gives the painters their
 * gradients, whose alpha makes the shapes fade.
 */
import { CanvasTexture, LinearFilter, LinearMipmapLinearFilter, SRGBColorSpace } from 'three';
import type { AmbientPreset } from './ambient-presets.ts';

/**
 * `at` goes from 0 to 1 along the gradient; `grey` goes from 0 to 255 and is white when left out.
 */
type Stops = readonly (readonly [at: number, alpha: number, grey?: number])[];

const size = 64;
const middle = size / 2;

const shade = (gradient: CanvasGradient, stops: Stops) => {
  for (const [at, alpha, grey = 255] of stops) {
    gradient.addColorStop(at, `rgba(${grey}, ${grey}, ${grey}, ${alpha})`);
  }
  return gradient;
};

const painters: Record<AmbientPreset['sprite'], (pen: CanvasRenderingContext2D) => void> = {
  soft(pen) {
    const round = pen.createRadialGradient(middle, middle, 0, middle, middle, middle);
    pen.fillStyle = shade(round, [
      [0, 1],
      [0.32, 0.9],
      [0.66, 0.34],
      [1, 0],
    ]);
    pen.fillRect(0, 0, size, size);
  },
  petal(pen) {
    // Moves the origin to the middle, so the outline is drawn around 0 and turns in place. Nothing
    // is undone afterwards, as each canvas is painted once.
    pen.translate(middle, middle);
    pen.rotate(-0.42);
    pen.fillStyle = shade(pen.createRadialGradient(0, -4, 2, 0, 0, 26), [
      [0, 1],
      [0.65, 0.88],
      [1, 0],
    ]);
    pen.beginPath();
    pen.moveTo(0, -24);
    pen.bezierCurveTo(15, -20, 17, 6, 0, 24);
    pen.bezierCurveTo(-17, 6, -15, -20, 0, -24);
    pen.fill();
  },
  leaf(pen) {
    pen.translate(middle, middle);
    pen.rotate(0.5);
    pen.fillStyle = shade(pen.createLinearGradient(0, -26, 0, 26), [
      [0, 0.92],
      [0.5, 1],
      [1, 0.82, 240],
    ]);
    pen.beginPath();
    pen.moveTo(0, -26);
    pen.quadraticCurveTo(19, -4, 0, 25);
    pen.quadraticCurveTo(-19, -4, 0, -26);
    pen.fill();
    pen.strokeStyle = 'rgba(255, 255, 255, 0.55)';
    pen.lineWidth = 1.5;
    pen.beginPath();
    pen.moveTo(0, -20);
    pen.lineTo(0, 22);
    pen.stroke();
  },
  glint(pen) {
    const round = pen.createRadialGradient(middle, middle, 0, middle, middle, 27.2);
    pen.fillStyle = shade(round, [
      [0, 1],
      [0.3, 0.62],
      [0.75, 0.14],
      [1, 0],
    ]);
    pen.fillRect(0, 0, size, size);
    pen.fillStyle = 'rgba(255, 255, 255, 0.95)';
    pen.beginPath();
    pen.moveTo(32, 4);
    for (const [x, y] of [
      [60, 32],
      [32, 60],
      [4, 32],
      [32, 4],
    ]) {
      // The middle is the control point of each curve, which pulls the sides inward and makes a
      // star with four points.
      pen.quadraticCurveTo(middle, middle, x, y);
    }
    pen.fill();
  },
};

/** Paints one kind of particle, white, to be tinted. null where there is no canvas to paint on. */
export const paintSprite = (kind: AmbientPreset['sprite']): CanvasTexture | null => {
  if (typeof document === 'undefined') return null;
  const canvas = document.createElement('canvas');
  canvas.width = canvas.height = size;
  const pen = canvas.getContext('2d');
  if (!pen) return null;
  painters[kind](pen);
  const texture = new CanvasTexture(canvas);
  texture.colorSpace = SRGBColorSpace;
  // Mipmaps keep the picture from flickering when a particle is far off and only a few pixels
  // wide.
  texture.minFilter = LinearMipmapLinearFilter;
  texture.magFilter = LinearFilter;
  return texture;
};
