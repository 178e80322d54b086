// The match ball as it looks in the game, for pictures.
import { middlesOf, paintAt } from '../ball/ball.art.ts';
import type { Colour } from '../tools/colour.ts';
import type { Vec3 } from '../tools/mesh.ts';
import { type Mask, type Painting, paint } from '../tools/relief.ts';
import { sphere } from '../tools/solids/plain.ts';

/**
 * Worked out once when the module loads, because paintBall needs it again for every pixel.
 */
const panels = middlesOf(sphere(1, 0));

/**
 * Rolls about z, then tips about x, then turns about y. Turns in space do not commute, so another
 * order shows another side of the ball.
 */
const turned = ([x, y, z]: Vec3, [about, tip, roll]: Vec3): Vec3 => {
  const [a, b] = [x * Math.cos(roll) - y * Math.sin(roll), x * Math.sin(roll) + y * Math.cos(roll)];
  const [c, d] = [b * Math.cos(tip) - z * Math.sin(tip), b * Math.sin(tip) + z * Math.cos(tip)];
  return [a * Math.cos(about) + d * Math.sin(about), c, -a * Math.sin(about) + d * Math.cos(about)];
};

export type Ball = { x: number; y: number; radius: number; turn?: Vec3 };

export const ballMask = ({ width, height }: Mask | Painting, { x, y, radius }: Ball): Mask => {
  const data = new Float32Array(width * height);
  for (let row = Math.max(0, Math.floor(y - radius - 2)); row < Math.min(height, y + radius + 2); row++) {
    for (
      let column = Math.max(0, Math.floor(x - radius - 2));
      column < Math.min(width, x + radius + 2);
      column++
    ) {
      const away = Math.hypot(column + 0.5 - x, row + 0.5 - y);
      // Soft edge one pixel wide, measured from the pixel's middle: with a radius of 10, a
      // distance of 9.5 gives 1, 10 gives 0.5 and 10.5 gives 0.
      data[row * width + column] = Math.min(1, Math.max(0, radius + 0.5 - away));
    }
  }
  return { width, height, data };
};

export const paintBall = (onto: Painting, ball: Ball) => {
  const { x, y, radius, turn = [0.3, 0.35, 0.2] } = ball;
  paint(onto, ballMask(onto, ball), (_, column, row): Colour => {
    const [right, up] = [(column + 0.5 - x) / radius, (y - row - 0.5) / radius];
    // Pixels on the soft edge can lie just outside the circle, where the root of a negative number
    // would give NaN.
    const out = Math.sqrt(Math.max(0, 1 - right * right - up * up));
    // The three weights are a direction of length about 1, so a point that faces the sun squarely
    // gets nearly 1 and the far side gets 0.
    const sun = Math.max(0, -0.42 * right + 0.62 * up + 0.66 * out);
    const sky = 0.5 + 0.5 * up;
    const shine = Math.max(0, -0.3 * right + 0.52 * up + 0.8 * out) ** 50;
    const paintwork = paintAt(turned([right, up, out], turn), panels);
    const shade: Colour = [0.3 + 0.1 * sky, 0.36 + 0.12 * sky, 0.52 + 0.14 * sky];
    return paintwork.map(
      (value, k) => value * (shade[k] + sun * [0.68, 0.62, 0.46][k]) + shine * 0.4,
    ) as Colour;
  });
};
