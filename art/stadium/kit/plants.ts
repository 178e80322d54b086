// Trees and flowers, each one unit high unless its size is given. Seventy stand round a stadium, so they have few
// triangles.
import { ball, cone, disc, foil, limb, rock, turned, wire } from '../../tools/coated/forms.ts';
import { all, type Coat, coated, many, nth } from '../../tools/coated/shape.ts';
import type { Vec3 } from '../../tools/mesh.ts';
import { grid } from '../../tools/solids/plain.ts';

const bark = '#7A5236';

/** One ring of a fir's branches from its top down to a share of its length; the edge runs in points that hang. */
const branches = (points: number, reach: number, lift: number, coat: Coat) => {
  const edge = Array.from({ length: points * 2 + 1 }, (_, k): Vec3 => {
    const [angle, down] = [(k / points) * Math.PI, reach * (k % 2 ? 0.76 : 1)];
    return [Math.sin(angle) * down, 1 - down + lift, Math.cos(angle) * down];
  });
  return coated(grid([...edge.map((): Vec3 => [0, 1 + lift, 0]), ...edge], edge.length), coat);
};

/** With snow on its branches. */
export const fir = (needles: Coat, tiers = 3, points = 5) => {
  const ring = all(branches(points, 1, 0, needles), branches(points, 0.68, 0.04, '#F4F8FF'));
  const high = 1.45 / tiers;
  return all(
    turned([0.05, 0, 0.03, 0.5], bark, { sides: 4 }),
    many(tiers, k => {
      const wide = 0.33 - (0.25 * k) / tiers;
      return ring
        .size(wide, high, wide)
        .turn(k * 31)
        .up(0.1 + ((0.9 - high) * k) / (tiers - 1));
    }),
  );
};

export const roundTree = (leaves: Coat, trunk = bark) =>
  all(
    turned([0.06, 0, 0.035, 0.5], trunk, { sides: 4 }),
    ball(0.3, leaves, { sides: 7 }).up(0.7),
    ball(0.21, leaves, { sides: 6 }).at(0.22, 0.52, 0.06),
    ball(0.19, leaves, { sides: 6 }).at(-0.22, 0.55, 0.08),
  );

/** An old tree with a wide crown, to be seen from close by. */
export const greatTree = (leaves: Coat[], trunk = bark, sides = 9) =>
  all(
    limb([0, -0.02, 0, 0.12, 0.01, 0.12, 0, 0.065, -0.02, 0.35, 0, 0.055, 0, 0.6, 0, 0.04], trunk, {
      sides: 7,
      steps: 2,
    }),
    limb([0, 0.28, 0, 0.04, 0.15, 0.42, 0.04, 0.03, 0.3, 0.56, 0.04, 0.02], trunk, {
      sides: 5,
      steps: 2,
    }).around(3),
    many(11, k => {
      const out = k < 7 ? 0.34 : k < 10 ? 0.17 : 0;
      return ball(0.17 + 0.02 * (k % 3), nth(leaves, k), { sides })
        .size(1.15, 0.85, 1.15)
        .at(out, 0.84 - out * 0.7 + 0.03 * (k % 2))
        .turn(k < 7 ? k * 51 : k * 120);
    }),
  );

export const cypress = (needles: Coat = ['#245E44', '#4A9460']) =>
  turned([0.03, 0, 0.11, 0.15, 0.125, 0.38, 0.07, 0.75, 0, 1], needles, { sides: 7 });

/** A leaf that rises, bends over and droops, towards +x. */
export const frond = (green: Coat) => {
  const half = foil([0, 0, 0.2, 0.16, 0.42, 0.2, 0.66, 0.06, 0.8, -0.16, 0.56, -0.06, 0.3, 0.02], green);
  return half.tip(35);
};

export const palm = (green: Coat = ['#2B8A48', '#6CCB58']) =>
  all(
    limb([0, 0, 0, 0.04, 0.04, 0.4, 0, 0.028, 0.14, 0.84, 0, 0.022], '#A57B4C', { sides: 5, steps: 1 }),
    all(
      frond(green).size(0.52).around(5),
      frond(green).size(0.42).lean(32).turn(30).around(3),
      rock(0.045, '#6B4526').at(0, -0.03, 0.03),
    ).at(0.14, 0.84),
  );

export const fern = (green: Coat = ['#2B7A3E', '#7CC24E']) =>
  all(frond(green).lean(40).around(5), frond(green).lean(68).turn(30).around(3)).size(1.2);

export const deadTree = (wood = '#2A1E33') =>
  all(
    wire([0, 0, 0, 0.03, 0.35, 0, -0.03, 0.6, 0], 0.04, wood, { sides: 4 }),
    many(4, k =>
      limb([0, 0, 0, 0.03, 0.18, 0.1, 0, 0.02, 0.22, 0.3, 0, 0.012, 0.34, 0.38, 0, 0], wood, {
        sides: 3,
        steps: 1,
      })
        .lean(k * 9)
        .turn(k * 170)
        .up(0.3 + k * 0.09),
    ),
  );

export const bamboo = (green = '#7DB548') =>
  many(3, k =>
    all(
      turned([0.014, 0, 0.01, 1], green, { sides: 4 }),
      many(4, n =>
        foil([0, 0, 0.1, 0.035, 0.22, -0.03, 0.1, -0.015], ['#4A8F3C', '#9ACB58'])
          .turn(n * 160 + k * 40)
          .up(0.6 + n * 0.13),
      ),
    )
      .size(1 - k * 0.1)
      .lean(k * 6 - 6)
      .at(k * 0.05, 0),
  );

const stem = () =>
  all(
    turned([0.025, 0, 0.02, 0.8], '#4C9A3E', { sides: 4 }),
    foil([0, 0.1, 0.2, 0.25, 0.28, 0.55, 0.08, 0.35], '#5FB548').paired(),
  );

export const tulip = (petals: Coat) =>
  all(
    stem(),
    turned([0, 0.62, 0.15, 0.68, 0.18, 0.82, 0.13, 0.94], petals, { sides: 6 }),
    foil([-0.08, 0.86, 0.08, 0.86, 0, 1.04], petals).at(0, 0, 0.12).around(4),
  );

export const daisy = (petals: string, heart: string) =>
  all(
    stem(),
    all(
      foil([0, 0, 0.06, 0.17, 0, 0.29, -0.06, 0.17], petals).spokes(11),
      disc(0.125, heart, { sides: 10 }).at(0, 0, 0.02),
    )
      .tip(-12)
      .at(0, 0.78, 0.04),
  );

export const toadstool = (cap: Coat, spots = 7, sides = 10) =>
  all(
    cone({ foot: 0.17, top: 0.11, height: 0.62 }, '#FBF0DC', { sides }),
    turned([0, 0.56, 0.48, 0.54, 0.47, 0.68, 0.34, 0.88, 0.16, 0.98, 0, 1], cap, { sides }),
    many(spots, k =>
      ball(0.085, '#FFF8EC', { sides: 6 })
        .size(1, 1, 0.4)
        .tip(k % 2 ? -32 : -60)
        .at(0, k % 2 ? 0.78 : 0.93, k % 2 ? 0.395 : 0.25)
        .turn(k * 51),
    ),
  );
