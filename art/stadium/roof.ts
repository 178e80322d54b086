// Roofs over the long stands and the far end: light shells on posts, with a hem of cloth and, in winter, thick snow.
import { type Mesh, merge, type Vec2, type Vec3 } from '../tools/mesh.ts';
import { tube } from '../tools/solids.ts';
import { inStrip } from './atlas.ts';
import { softNoise } from './chance.ts';
import { cloth, type Line, ribbon } from './ribbon.ts';
import type { Terrace } from './terrace.ts';
import type { Theme } from './theme.ts';

/** Metres behind the last crowd row, and height: from the front edge over the top to the back. */
const curve: Vec2[] = [
  [-6.6, 10.05],
  [-5.4, 10.35],
  [-3.6, 10.5],
  [-1.6, 10.35],
  [0.2, 9.95],
  [1.7, 9.3],
];
/**
 * How far the cloth hangs below the front edge; the lamps follow its lower rim.
 */
const hem = 0.55;

export type Roof = { shell: Mesh; posts: Mesh; lampLine: Line };

/**
 * Every surface is built from lines that `at` lays parallel to the last crowd row, each at its own
 * distance back and height.
 */
export const roofOver = (terrace: Terrace, theme: Theme): Roof => {
  const last = terrace.rows[terrace.rows.length - 1];
  const finer = (line: Line, piece: number): Line => {
    // Just the two ends are used, so the line comes out straight and level at the first end's
    // height.
    const [a, b] = [line[0], line[line.length - 1]];
    const parts = Math.ceil(Math.hypot(b[0] - a[0], b[2] - a[2]) / piece);
    return Array.from({ length: parts + 1 }, (_, k): Vec3 => {
      const t = k / parts;
      return [a[0] + (b[0] - a[0]) * t, a[1], a[2] + (b[2] - a[2]) * t];
    });
  };
  // `ribbon` pairs points by their index, so both lines of a band need the same `piece`.
  const at = (back: number, height: number, piece = 3.5) => finer(terrace.lineAt(last, back, height), piece);
  const pieces: Mesh[] = [];

  const under = curve.map(([back, y]) => at(back, y - 0.16));
  for (let k = 0; k + 1 < curve.length; k++) {
    const [a, b] = [curve[k], curve[k + 1]];
    // The later line goes first here, the reverse of the outer skin below, so that the planks are
    // seen from underneath.
    pieces.push(ribbon(under[k + 1], under[k], { strip: 'planks', from: 0, to: 1 }));
    if (!theme.snow) pieces.push(ribbon(at(...a), at(...b), { strip: 'roof', from: 0.1, to: 0.9 }));
  }
  const [frontBack, frontY] = curve[0];
  // The lower line comes first to turn the visible side, and `from: 1, to: 0` keeps the strip's
  // top uppermost.
  pieces.push(
    ribbon(at(frontBack - 0.02, frontY - hem), at(frontBack - 0.02, frontY + 0.06), {
      strip: 'valance',
      from: 1,
      to: 0,
    }),
  );
  if (theme.snow) pieces.push(snowOn(at));

  // The back wall keeps the wind out and closes the view from behind.
  const top = curve[curve.length - 1];
  const floor = terrace.heightAt(last);
  // Two sheets 0.37 apart with their lines in opposite order, so windows and wall face opposite
  // ways.
  pieces.push(
    ribbon(at(1.25, floor + 1.1), at(1.25, top[1] + 0.1), { strip: 'windows', from: 1, to: 0 }),
    ribbon(at(1.62, top[1]), at(1.62, floor), { strip: 'wall', from: 0, to: 0.6 }),
  );

  const postLine = at(-0.62, floor, 7.2);
  // At -0.62 the roof's skin is at about 10.13 and its underside at 9.97, so a post that ends at
  // 10.1 hides its open top between them.
  const posts = postLine.map(([x, , z]) =>
    inStrip(
      tube(
        [
          [x, floor, z],
          [x, 10.1, z],
        ],
        0.13,
        { sides: 8, closedEnds: false },
      ),
      'candy',
      4,
      true,
    ),
  );
  return {
    shell: merge(...pieces),
    posts: merge(...posts),
    lampLine: at(frontBack - 0.12, frontY - hem, 0.9),
  };
};

/** A thick soft layer that hangs over the front edge, here more, there less. */
const snowOn = (at: (back: number, height: number, piece?: number) => Line): Mesh => {
  const drift = softNoise(14, 256);
  const waved = (line: Line, deep: number, thick: number): Line =>
    line.map(([x, y, z]): Vec3 => {
      // Noise is read by place, so neighbouring lines swell together. For noise from 0 to 1, a
      // `thick` of 0.42 lifts the snow by 0.23 to 0.55. Squaring `drip` keeps most of the hanging
      // edge short, with a few long tongues.
      const wave = drift(x * 0.8 + 90, z * 0.8 + 90);
      const drip = drift(x * 1.9, z * 1.9 + 40) ** 2;
      return [x, y + thick * (0.55 + 0.75 * wave) - deep * (0.25 + drip), z];
    });
  // Much shorter than the roof's 3.5, so that the waves show; the same for every line, so that
  // their points match.
  const piece = 0.8;
  const [front, frontY] = curve[0];
  // The lines start below the front edge, go round the lip and back over the top. The last one
  // isn't waved, so the snow ends flush with the roof's rear edge.
  return cloth(
    [
      waved(at(front + 0.02, frontY - 0.02, piece), 0.42, 0),
      waved(at(front - 0.16, frontY + 0.02, piece), 0.34, 0.04),
      waved(at(front - 0.13, frontY + 0.12, piece), 0.05, 0.18),
      waved(at(front + 0.25, frontY + 0.2, piece), 0, 0.3),
      ...curve.slice(1, -1).map(([back, y]) => waved(at(back, y, piece * 1), 0, 0.42)),
      at(curve[curve.length - 1][0], curve[curve.length - 1][1], piece),
    ],
    'white',
    180,
  );
};
