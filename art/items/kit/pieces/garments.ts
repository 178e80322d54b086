// Sleeves, trousers, skirts and capes: the cloth that hangs beyond the shirt.
import {
  arm,
  type Form,
  leg,
  type Station,
  shorts,
  shortsHem,
  sleeve,
  wrap,
} from '../../../figure/body/forms.ts';
import { armShares, legShares, torsoShares } from '../../../figure/body/weights.ts';
import { type Mesh, mix, paint, place, type Vec2, type Vec3 } from '../../../tools/mesh.ts';
import { sheet, spaced, step } from '../../../tools/sheet.ts';
import { blade } from '../../../tools/solids/flat.ts';
import { strand } from '../../../tools/solids/long.ts';
import { box } from '../../../tools/solids/plain.ts';
import { blob } from '../../../tools/solids/round.ts';
import {
  band,
  type Cut,
  cut,
  hung,
  type Material,
  many,
  moved,
  paired,
  skirtShares,
  type Tailor,
} from './tailor.ts';

const onArms = (colour: string, stations: Station[], material?: Material) =>
  paired(armShares, [cut(wrap(arm, { stations, sides: 10 }), colour, material)]);
/** Over the hem of the shorts, and from there in to the leg. */
const trouserLeg: Form = {
  shares: point => (point[1] > 0.5 ? shorts.shares(point) : legShares(point)),
  at: (turn, y, lift = 0) => {
    const [x, , z] = mix(
      shorts.at(turn, Math.max(y, shortsHem), lift),
      leg.at(turn, y, lift + 0.012),
      step(shortsHem, 0.27, y),
    );
    return [x, y, z];
  },
};

/** They end under the knee, where the sock goes on, so that any boot fits. */
const onLegs = (colour: string, stations: Station[]) => {
  const mesh = wrap(trouserLeg, { stations, sides: 10, uv: (round, down) => [round, 0.3 + down * 0.6] });
  return paired(trouserLeg.shares, [cut(mesh, colour)]);
};

/** The trunk's outline at the hips, carried straight down. */
const belowHips = (trunk: Form): Form => ({
  shares: skirtShares,
  at: (turn, y, lift) => {
    const [x, , z] = trunk.at(turn, Math.max(y, 0.78), lift);
    return [x, y, z];
  },
});

/** Where a skirt begins, and where a belt over it ends. */
const waist = 0.8;
const belted = 0.77;
/** Metres that it keeps from the shirt, so that the shirt's corners don't show through. */
const clear = 0.014;

type Skirt = {
  hem: number;
  flare: number;
  folds?: number;
  open?: number;
  ragged?: number;
  /** the share of its width that is missing at the sides, where the hands hang */
  narrow?: number;
};

const skirt = (
  trunk: Form,
  colour: string,
  edge: string,
  { hem, flare, folds = 0.012, open = 0, ragged = 0, narrow = 0 }: Skirt,
): Cut[] => {
  // It flares from the belt down, so that a belt goes round it.
  const station = (down: number): Station => {
    const y = waist + (hem - waist) * down;
    return [y, clear + flare * Math.max(0, (belted - y) / (belted - hem)) ** 0.75];
  };
  const sides = 24;
  /** Dark in the folds, which are every other column of corners, and the darker the nearer to the waist. */
  const pleated = (mesh: Mesh) =>
    paint(mesh, ([, y], _, vertex) => {
      const fold = (vertex % (sides + 1)) % 2;
      const light = 1 - fold * 0.42 * step(waist, waist - 0.08, y) - 0.22 * step(0.66, waist, y);
      return [light, light, light];
    });
  const piece = (stations: Station[]) =>
    wrap(belowHips(trunk), {
      stations,
      sides,
      turns: [open, 360 - open],
      shape: (turn, [y, lift]) => {
        const wave = Math.cos(((turn - open) / (360 - 2 * open)) * sides * Math.PI) * step(waist, hem, y);
        // Beside the hands it falls straight, and flares under them.
        const side = Math.sin((turn * Math.PI) / 180) ** 2;
        const down = Math.min(1, Math.max(0.001, (waist - y) / (waist - hem)));
        const narrower = side * (1 - (1 - narrow) * down ** 0.8);
        return [y - wave * ragged, lift - Math.max(0, lift - clear) * narrower + wave * folds];
      },
      uv: (round, down) => [Math.abs(((round * 4) % 2) - 1), 0.3 + down * 0.55],
    });
  return [
    cut(pleated(piece([[0.815, -0.035], ...[0, 0.25, 0.55, 0.86].map(station)])), colour),
    cut(pleated(piece([0.86, 1].map(station))), edge),
  ];
};

/**
 * Stiff things that hang all round from the waist, each on the thigh under it. What hangs between them in front falls
 * free.
 */
const roundHips = (trunk: Form, count: number, make: (k: number) => Cut[]) =>
  many(count, k => {
    const turn = (k * 360) / count;
    const aside = Math.sin((turn * Math.PI) / 180);
    const behind = turn > 90 && turn < 270;
    const thigh = (side: number) => step(behind ? -0.35 : 0.1, 0.35, side) * (behind ? 0.7 : 1);
    const [left, right] = [thigh(aside), thigh(-aside)];
    return hung(
      () => ({ Bip01_Pelvis: 1 - left - right, Bip01_L_Thigh: left, Bip01_R_Thigh: right }),
      moved(
        { at: trunk.at(turn, 0.79, 0.004), turnDeg: [0, turn, 0] },
        moved({ turnDeg: [-17, 0, 0] }, make(k)),
      ),
    );
  });

const capeTop = 1.325;

type Cloak = {
  hem: number;
  columns: number;
  rows: number[];
  /** How far it lies on the back instead of standing off, 0 to 1. `along` is 0 at its first turn and 1 at its last. */
  lies?: (along: number, y: number) => number;
};

/** From one turn to another, which may change on the way down. */
const cloak = (
  trunk: Form,
  outside: string,
  lining: string,
  turnsAt: (y: number) => Vec2,
  { hem, columns, rows, lies = () => 0 }: Cloak,
): Cut[] => {
  const side = (inward: number) =>
    sheet({
      us: spaced(0, 1, columns),
      vs: rows,
      at: (along, down) => {
        const y = capeTop + (hem - capeTop) * down;
        const [from, to] = turnsAt(y);
        const turn = from + (to - from) * along;
        const off = 1 - lies(along, y);
        const [x, , z] = trunk.at(
          turn,
          Math.max(y, 0.75 + 0.25 * off),
          0.016 + off * down * (0.13 + 0.022 * Math.cos(turn / 6.4)) - inward,
        );
        return [x * (1 + off * down * 0.42), y, z - 0.03 * off * step(0, 0.2, down)];
      },
      uv: (along, down) => [along, down],
    });
  return [cut(side(0), outside), cut(side(0.008), lining)];
};
const cloakShares = ([, y]: Vec3) => ({
  Bip01_Spine1: step(0.6, 1.2, y),
  Bip01_Spine: 1 - step(0.6, 1.2, y),
});

export const garments = {
  sleeves: a =>
    onArms(a, [
      [0.345, 0.004],
      [0.355, 0.027],
      [0.39, 0.027],
      [0.445, 0.022],
      [0.51, 0.013],
      [0.59, 0.009],
      [0.665, 0.007],
      [0.667, -0.01],
    ]),
  paddedSleeves: a =>
    onArms(a, [
      [0.345, 0.004],
      [0.355, 0.028],
      [0.395, 0.034],
      [0.445, 0.028],
      [0.52, 0.028],
      [0.6, 0.018],
      [0.665, 0.007],
      [0.667, -0.01],
    ]),
  wideSleeves: (a, b) => [
    ...onArms(a, [
      [0.345, 0.004],
      [0.355, 0.027],
      [0.39, 0.029],
      [0.445, 0.036],
      [0.51, 0.04],
      [0.58, 0.057],
    ]),
    ...onArms(b, [
      [0.58, 0.057],
      [0.62, 0.068],
      [0.6, -0.01],
    ]),
  ],
  cuffs: a =>
    onArms(a, [
      [0.555, 0],
      [0.565, 0.026],
      [0.605, 0.03],
      [0.62, 0],
    ]),
  bracers: a =>
    onArms(
      a,
      [
        [0.49, -0.005],
        [0.485, 0.022],
        [0.56, 0.016],
        [0.63, 0.013],
        [0.632, -0.005],
      ],
      'metal',
    ),
  puffs: a =>
    paired(armShares, [
      cut(
        wrap(sleeve.boy, {
          stations: [
            [0.13, -0.02],
            [0.17, 0.016],
            [0.22, 0.028],
            [0.265, 0.016],
            [0.28, -0.02],
          ],
          sides: 10,
        }),
        a,
      ),
    ]),
  trousers: a =>
    onLegs(a, [
      [0.74, 0.006],
      [0.69, 0.012],
      [0.63, 0.014],
      [0.55, 0.014],
      [0.475, 0.011],
      [0.41, 0.004],
      [0.345, 0.006],
      [0.28, 0.006],
      [0.272, -0.012],
    ]),
  baggyTrousers: a =>
    onLegs(a, [
      [0.74, 0.006],
      [0.69, 0.012],
      [0.63, 0.014],
      [0.55, 0.014],
      [0.475, 0.016],
      [0.4, 0.026],
      [0.335, 0.034],
      [0.285, 0.01],
      [0.275, -0.012],
    ]),
  legCuffs: a =>
    onLegs(a, [
      [0.325, 0],
      [0.31, 0.028],
      [0.275, 0.024],
      [0.262, -0.012],
    ]),
  skirt: (a, b, _, trunk) => skirt(trunk, a, b, { hem: 0.45, flare: 0.115 }),
  gown: (a, b, _, trunk) => skirt(trunk, a, b, { hem: 0.33, flare: 0.14, folds: 0.016 }),
  raggedSkirt: (a, b, _, trunk) => skirt(trunk, a, b, { hem: 0.53, flare: 0.09, folds: 0.004, ragged: 0.04 }),
  /** Stiff: it stands off the hips whatever the legs do. */
  tutu: (a, b, _, trunk) =>
    hung(torsoShares, [
      ...skirt(trunk, a, b, { hem: 0.72, flare: 0.2, ragged: 0.014, narrow: 0.45 }),
      ...skirt(trunk, b, a, { hem: 0.63, flare: 0.18, ragged: -0.014, narrow: 0.4 }),
    ]),
  coatTails: (a, b, _, trunk) => skirt(trunk, a, b, { hem: 0.42, flare: 0.11, folds: 0.005, open: 26 }),
  tassets: (a, b, _, trunk) =>
    roundHips(trunk, 10, () => [
      cut(place(box(0.115, 0.2, 0.014), { at: [0, -0.1, 0] }), a),
      cut(place(box(0.12, 0.03, 0.022), { at: [0, -0.2, 0] }), b, 'metal'),
    ]),
  fronds: (a, b, _, trunk) =>
    roundHips(trunk, 16, k => [
      cut(
        place(blade(k % 2 ? 0.24 : 0.3, 0.13), { turnDeg: [k % 2 ? 172 : 180, 0, 0], at: [0, 0.02, 0] }),
        k % 2 ? b : a,
      ),
    ]),
  cape: (a, b, _, trunk) =>
    hung(
      cloakShares,
      cloak(trunk, a, b, () => [110, 250], {
        hem: 0.42,
        columns: 14,
        rows: [0, 0.06, 0.14, 0.3, 0.52, 0.76, 1],
      }),
    ),
  /**
   * A cape for kits that carry a number: its halves part round the digits and meet below them. Beside the digits it lies
   * on the back, or one would see the grass between the two.
   */
  drapes: (a, b, _, trunk) =>
    paired(
      cloakShares,
      cloak(trunk, a, b, y => [106, 180 - 46 * step(0.74, 0.84, y)], {
        hem: 0.4,
        columns: 8,
        rows: [0, 0.06, 0.14, 0.3, 0.52, 0.55, 0.58, 0.61, 0.64, 0.8, 1],
        lies: (along, y) => step(0.35, 1, along) * step(0.66, 0.8, y),
      }),
    ),
  belt: (a, b, _, trunk) => [
    cut(band(trunk, 0.84, 0.765, 0.024, { sides: 20 }), a),
    ...hung(torsoShares, [
      cut(place(box(0.1, 0.09, 0.03, 0.012), { at: trunk.at(0, 0.803, 0.014) }), b, 'metal'),
      cut(place(box(0.05, 0.042, 0.01), { at: trunk.at(0, 0.803, 0.028) }), a),
    ]),
  ],
  sash: (a, _, __, trunk) => [
    cut(band(trunk, 0.86, 0.765, 0.026, { sides: 20 }), a),
    ...hung(
      torsoShares,
      moved({ at: trunk.at(32, 0.81, 0.03), turnDeg: [-14, 32, 0] }, [
        cut(blob([0, 0, 0], 0.036, { sides: 6 }), a),
        ...many(2, k => cut(place(blade(0.24, 0.08), { turnDeg: [0, 0, 168 + k * 30] }), a)),
      ]),
    ),
  ],
  furHem: (a, _, __, trunk) => [cut(band(trunk, 0.765, 0.69, 0.032), a)],
  /** A round front; the back stays flat for the number. */
  paunch: (a, _, __, trunk) => [
    cut(
      wrap(trunk, {
        stations: spaced(1.22, 0.7, 7).map(y => [y, 0]),
        sides: 12,
        turns: [-125, 125],
        shape: (turn, [y]) => [
          y,
          -0.04 +
            0.15 *
              Math.max(
                0,
                Math.sin(((1.22 - y) / 0.52) ** 1.3 * Math.PI) * Math.cos((turn / 125) * (Math.PI / 2)),
              ) **
                0.55,
        ],
        uv: (round, down) => [round, 0.15 + down * 0.85],
      }),
      a,
    ),
  ],
  wool: (a, _, __, trunk) =>
    hung(
      torsoShares,
      many(26, k => {
        const [row, column] = k < 12 ? [0, k] : [1 + Math.floor((k - 12) / 7), (k - 12) % 7];
        return cut(
          blob(
            trunk.at(
              row ? (column - 3) * (34 - row * 4) + (row % 2) * 8 : column * 30,
              0.76 + row * 0.17,
              -0.022,
            ),
            0.092,
            { sides: 7 },
          ),
          a,
        );
      }),
    ),
  lifebuoy: (a, b) =>
    hung(
      torsoShares,
      many(8, k =>
        cut(
          strand(
            spaced(k * 45, k * 45 + 45, 3).map(
              (turn): Vec3 => [Math.sin(turn / 57.3) * 0.265, 0.78, Math.cos(turn / 57.3) * 0.235],
            ),
            0.07,
            { steps: 3, sides: 8 },
          ),
          k % 2 ? a : b,
          'gloss',
        ),
      ),
    ),
} satisfies Record<string, Tailor>;
