// Small shapes that several entrances share.
import { type Lacquer, lacquered } from '../tools/coated/lacquer.ts';
import { type Mesh, merge, place, type Vec2, type Vec3 } from '../tools/mesh.ts';
import { board } from '../tools/solids/flat.ts';
import { type StarForm, starOutline } from '../tools/solids/outlines.ts';
import { lathe, sphere, tube } from '../tools/solids/plain.ts';

/** A star cut from a board. */
export const boardStar = (
  radius: number,
  { depth, bevel = 0.012, ...form }: StarForm & { depth: number; bevel?: number },
) => board(starOutline(radius, form), depth, { bevel });

/** Turned round the upright from points of radius and height, from the top down. */
export const lacquerTurned = (colour: Lacquer, profile: Vec2[], { sides = 24, creaseDeg = 35 } = {}): Mesh =>
  lacquered(lathe(profile, sides, creaseDeg), colour);

/**
 * A ball with twelve round patches that lie just above its surface: simpler than a real football, but it reads as one.
 */
export const football = (radius: number, ground: Lacquer, patches: Lacquer): Mesh => {
  const spots = sphere(1, 0);
  const cap = lathe(
    [0, 12, 23].map((deg): Vec2 => {
      const angle = (deg * Math.PI) / 180;
      return [Math.sin(angle) * radius * 1.012, Math.cos(angle) * radius * 1.012];
    }),
    10,
    180,
  );
  const dots = Array.from({ length: 12 }, (_, k) => {
    const [x, y, z] = spots.positions.slice(k * 3, k * 3 + 3);
    return place(cap, { turnDeg: [(Math.acos(y) * 180) / Math.PI, (Math.atan2(x, z) * 180) / Math.PI, 0] });
  });
  return merge(lacquered(sphere(radius, 2), ground), lacquered(merge(...dots), patches));
};

/** Bulbs in a row or ring. */
export const bulbs = (places: Vec3[], radius: number, colour: (k: number) => Lacquer): Mesh =>
  merge(...places.map((at, k) => lacquered(place(sphere(radius, 1), { at }), colour(k))));

type LevelTube = { radius: number; thick: number; y: number };

/** A ring that lies level at a height. */
export const levelTube = (colour: Lacquer, { radius, thick, y }: LevelTube): Mesh =>
  lacquered(
    tube(
      // One step more than once round: ends that only met would leave a crack.
      Array.from({ length: 26 }, (_, k): Vec3 => {
        const angle = (k / 24) * Math.PI * 2;
        return [Math.sin(angle) * radius, y, Math.cos(angle) * radius];
      }),
      thick,
      { sides: 6, closedEnds: false },
    ),
    colour,
  );
