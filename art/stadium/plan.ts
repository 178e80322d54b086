// Where the crowd stands, seen from above. Every row of fans is a card with a number; the game's crowd knows the
// cards by their places, so the stands are built round these rows and not the other way about.
import type { Vec2 } from '../tools/mesh.ts';

export type PlanName = 'shell' | 'day' | 'classic';

/** Six rows one behind the other, front row first: a block between two stairs. */
export type Block = { cards: number[]; rows: Vec2[][] };
/** Neighbouring blocks on one straight or bent piece of terrace. */
export type Wing = { side: 'left' | 'right' | 'goal' | 'far' | 'corner'; blocks: Block[] };

/** Distance of the six rows from the middle line, along the sides. */
const sideRows = [23.13, 25.29, 28.12, 30.95, 33.78, 36.61];
const goalRows = sideRows.map(x => 15.18 - x);
const farRows = sideRows.map(x => x + 57.81);

const count = (from: number, length: number) => Array.from({ length }, (_, k) => from + k);

const alongSide = (sign: number, [from, to]: Vec2, cards: number[]): Block => ({
  cards,
  rows: sideRows.map(x => [
    [sign * x, from],
    [sign * x, to],
  ]),
});
const acrossEnd = (rowsZ: number[], xs: number[], cards: number[]): Block => ({
  cards,
  rows: cards.map((_, row) => xs.map((x): Vec2 => [x, rowsZ[row]])),
});

/** A bent block: its front and its last row are given, the others lie evenly between. */
const bent = (front: Vec2[], back: Vec2[], cards: number[]): Block => ({
  cards,
  rows: cards.map((_, row) =>
    front.map(([x, z], k): Vec2 => {
      const t = row / (cards.length - 1);
      return [round(x + (back[k][0] - x) * t), round(z + (back[k][1] - z) * t)];
    }),
  ),
});
const round = (value: number) => Math.round(value * 100) / 100;
const mirrored = (points: Vec2[]): Vec2[] => points.map(([x, z]): Vec2 => [-x, z]).reverse();
/** The far end is the near end turned round the middle of the pitch. */
const turned = (points: Vec2[]): Vec2[] => points.map(([x, z]): Vec2 => [round(-x), round(72.99 - z)]);

const corner = {
  front: [
    [-28.23, -3.51],
    [-27.26, -8.29],
    [-25.01, -9.9],
  ] as Vec2[],
  back: [
    [-36.61, -1.2],
    [-33.6, -16.9],
    [-22.1, -21.43],
  ] as Vec2[],
};
const finer = (points: Vec2[], parts: number): Vec2[] =>
  count(0, parts + 1).map(k => {
    const at = (k / parts) * (points.length - 1);
    const first = Math.min(points.length - 2, Math.floor(at));
    const [a, b] = [points[first], points[first + 1]];
    return [round(a[0] + (b[0] - a[0]) * (at - first)), round(a[1] + (b[1] - a[1]) * (at - first))];
  });

const sideBlocks = (start: number, length: number, step: number, many: number): Vec2[] =>
  count(0, many).map(k => [round(start + k * step), round(start + k * step + length)]);

const [left1, left0, left2, left3, left4] = [14.4, -0.08, 28.88, 43.36, 57.84].map(
  (z): Vec2 => [z, round(z + 13.98)],
);
const rightWing: Wing = {
  side: 'right',
  blocks: [left0, left1, left2, left3, left4].map((span, k) => alongSide(1, span, count(56 + k * 6, 6))),
};

const shell: Wing[] = [
  {
    side: 'left',
    blocks: [
      alongSide(-1, left0, count(6, 6)),
      alongSide(-1, left1, count(0, 6)),
      alongSide(-1, left2, count(42, 6)),
      alongSide(-1, left3, count(48, 6)),
      alongSide(-1, left4, count(86, 6)),
    ],
  },
  { side: 'corner', blocks: [bent(corner.front, corner.back, count(12, 6))] },
  {
    side: 'goal',
    blocks: [
      acrossEnd(goalRows, [-21, -14.25, -7.5], count(18, 6)),
      acrossEnd(goalRows, [-6.9, 0, 6.9], count(24, 6)),
      acrossEnd(goalRows, [7.5, 14.25, 21], count(30, 6)),
    ],
  },
  { side: 'corner', blocks: [bent(mirrored(corner.front), mirrored(corner.back), count(36, 6))] },
  rightWing,
  {
    side: 'corner',
    blocks: [bent(finer(turned(corner.front), 3), finer(turned(corner.back), 3), count(92, 6))],
  },
  {
    side: 'far',
    blocks: [
      acrossEnd(farRows, [21, 7.5], count(98, 6)),
      acrossEnd(farRows, [6.9, -6.9], count(104, 6)),
      acrossEnd(farRows, [-7.5, -21], count(110, 6)),
    ],
  },
  {
    side: 'corner',
    blocks: [
      bent(finer(turned(mirrored(corner.front)), 4), finer(turned(mirrored(corner.back)), 4), count(116, 6)),
    ],
  },
];

/** Drummers on two small platforms beside the goal stand. */
const drummers: Block[] = [
  {
    cards: [54],
    rows: [
      [
        [-24.3, -8.3],
        [-21.9, -8.3],
      ],
    ],
  },
  {
    cards: [55],
    rows: [
      [
        [21.9, -8.3],
        [24.3, -8.3],
      ],
    ],
  },
];

const shortBlocks = sideBlocks(-0.12, 10.55, 11.04, 6);
const classicLeft = [4, 0, 1, 2, 3, 5].map((place, k) =>
  alongSide(-1, shortBlocks[place], count(122 + k * 6, 6)),
);
const farLeftCorner = shell[7].blocks[0].rows;

const classic: Wing[] = [
  { side: 'left', blocks: [1, 2, 3, 4, 0, 5].map(k => classicLeft[k]) },
  { side: 'corner', blocks: [bent(finer(corner.front, 4), finer(corner.back, 4), count(185, 6))] },
  {
    side: 'goal',
    blocks: [acrossEnd(goalRows, [-21, -0.3], count(158, 6)), acrossEnd(goalRows, [0.3, 21], count(164, 6))],
  },
  {
    side: 'corner',
    blocks: [bent(finer(mirrored(corner.front), 4), finer(mirrored(corner.back), 4), count(191, 6))],
  },
  rightWing,
  {
    side: 'corner',
    blocks: [bent(finer(turned(corner.front), 5), finer(turned(corner.back), 5), count(197, 6))],
  },
  {
    side: 'far',
    blocks: [acrossEnd(farRows, [21, 0.3], count(170, 5)), acrossEnd(farRows, [-0.3, -21], count(175, 5))],
  },
  { side: 'corner', blocks: [{ cards: [180, 181, 182, 119, 183, 184], rows: farLeftCorner }] },
];

/**
 * The wider ground of the plan `day`: the same blocks, moved and stretched outwards. Only the front row behind the goal
 * stays: balls bounce there.
 */
const widened = ([x, z]: Vec2): Vec2 => {
  const beyond = Math.abs(x) - 23.13;
  const wideX = beyond < 0 ? x * 1.18 : x < 0 ? -27.29 - beyond * 1.3954 : 27.29 + beyond * 1.11795;
  return [
    round(wideX),
    round(
      between(z, [-21.43, -7.95, -0.08, 71.82, 80.94, 94.42], [-30.17, -7.95, 6.11, 78.01, 88.7, 108.49]),
    ),
  ];
};
const between = (value: number, from: number[], to: number[]) => {
  const k = Math.max(
    1,
    from.findIndex((edge, index) => index && value <= edge),
  );
  return to[k - 1] + ((value - from[k - 1]) / (from[k] - from[k - 1])) * (to[k] - to[k - 1]);
};

const widenedBlock = (block: Block): Block => ({ ...block, rows: block.rows.map(row => row.map(widened)) });

export const wingsOf = (plan: PlanName): Wing[] =>
  plan === 'day'
    ? shell.map(wing => ({ ...wing, blocks: wing.blocks.map(widenedBlock) }))
    : { shell, classic }[plan];

export const drummersOf = (plan: PlanName): Block[] =>
  ({ shell: drummers, day: drummers.map(widenedBlock), classic: [] })[plan];

const triples = (plan: PlanName) =>
  [...wingsOf(plan).flatMap(wing => wing.blocks), ...drummersOf(plan)]
    .flatMap(({ cards, rows }) => cards.map((card, row) => ({ card, points: rows[row] })))
    .sort((a, b) => a.card - b.card)
    .flatMap(({ card, points }) => points.flatMap(([x, z]) => [card, x, z]));

/** What the game knows its cards by: flat lists of card number, x, z. */
export const crowdLayouts = () => ({
  shell: triples('shell'),
  day: triples('day'),
  classic: triples('classic'),
});

/**
 * How far each card hops, in metres; a minus card dips. Most hop a little, a few blocks of wild ones much more.
 */
export const crowdCardPeaks = (): number[] => {
  const cards = count(0, 203);
  const peaks = new Array<number>(203).fill(0);
  peaks[88] = -0.159;
  peaks[107] = 0.1431;
  const calm = cards.filter(card => card < 12 || (card !== 88 && card !== 107 && card % 9 < 5));
  let [dips, hops] = [60, 49];
  for (const card of calm) {
    const dip = card < 12 ? card % 2 === 0 : dips > hops;
    if (dip ? dips-- > 0 : hops-- > 0) peaks[card] = dip ? -0.0351 : 0.0177;
  }
  const wild = cards.filter(card => !peaks[card]);
  let dipsLeft = 106 - peaks.filter(peak => peak < 0).length;
  wild.forEach((card, k) => {
    const size = 0.04 + 0.09 * ((k * 0.618) % 1);
    const dip = dipsLeft > (wild.length - k) / 2 || dipsLeft >= wild.length - k;
    if (dip && dipsLeft-- > 0) peaks[card] = -Math.round(size * 1e4) / 1e4;
    else peaks[card] = Math.round(size * 1e4) / 1e4;
  });
  return peaks;
};

export const crowdCardNames = (): string[] =>
  count(0, 203).map(card => `${Math.floor(card / 6) + 1}_${(card % 6) + 1}_16`);
