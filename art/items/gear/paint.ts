// Gear is painted with the prints of kits, on the same panel, and with some of its own.
import { chance } from '../../tools/chance.ts';
import { lighter, mixed } from '../../tools/colour.ts';
import type { Surface } from '../../tools/gltf.ts';
import { disc, edged, faint, oval, path, placed, rect, times } from '../../tools/pen/marks.ts';
import {
  all,
  deeper,
  facets,
  fading,
  type Print,
  pick,
  rainbow,
  row,
  scattered,
  softened,
  stirred,
  tiles,
} from '../prints/panel.ts';
import { patterns } from '../prints/patterns.ts';
import { prints } from '../prints/repeating.ts';
import { scenes } from '../prints/scenes.ts';
import { readSteps, type Step } from '../prints/steps.ts';
import { type Finish, type GearLook, named } from './look.ts';

/**
 * A print gets three colours and then the source of chance, so one that needs chance must name the
 * colours before it, used or not.
 */
const gearPrints = {
  blend: (a, b, c) => fading(a, b, c),
  sweep: (a, b, c) => placed({ x: 100, y: 100, turn: 90 }, fading(a, b, c)),
  mist: (a, b, _, chance) =>
    softened(
      13,
      scattered(chance, 70, () => oval(pick([a, b], chance), 0, 0, 30, 19)),
    ),
  specks: (a, b, _, chance) => scattered(chance, 13, () => disc(pick([a, b], chance), 0, 0, 1.7)),
  seeds: a => tiles(26, 22, () => oval(a, 0, 0, 2.4, 4)),
  // The second colour's disc is larger by 1 and lower by 1.5, so it shows as a crescent under the
  // hole.
  holes: (a, b, _, chance) => scattered(chance, 36, () => disc(b, 0, 1.5, 10) + disc(a, 0, 0, 9)),
  chunks: (a, _, __, chance) => scattered(chance, 42, () => edged(a, 5, path(a, 'M-7 -5L6 -7L8 4L-3 8Z'))),
  ribs: a => times(13, k => faint(0.7, rect(a, k * 20 - 122, -20, 4, 240))),
  plates: (a, b) =>
    times(9, k => row(a, k * 27, 3) + faint(0.35, row('#fff', k * 27 + 3, 4))) +
    tiles(34, 27, () => disc(b, 0, 15, 2.6)),
  // Stripes repeat every 44: a wide one of 19, a gap of 10, then a thin one of 4. They are 400
  // long to reach past the panel's corners once turned.
  candy: (a, b) =>
    placed(
      { y: 100, turn: -32 },
      times(9, k => rect(a, -200, k * 44 - 190, 400, 19) + rect(b, -200, k * 44 - 161, 400, 4)),
    ),
  // Twelve rows of 20 cover the panel's 240 exactly, with the six colours used twice. The extra 1
  // of height overlaps the next row and hides the seam.
  rainbow: () => times(12, k => row(rainbow[k % 6], k * 20 - 20, 21)),
  grain: a =>
    stirred(
      22,
      60,
      times(20, k => faint(0.6, rect(a, k * 12 - 120, -20, 1.5 + (k % 3), 240))),
    ),
  waffle: (a, b) =>
    tiles(27, 27, () => rect(b, 0, 0, 19, 19, { round: 4 }) + rect(a, 0, 0, 19, 15, { round: 4 }), 0),
  mesh: a =>
    faint(
      0.5,
      tiles(9, 8, () => disc(a, 0, 0, 1.8)),
    ),
  squares: (a, b, c, chance) =>
    tiles(22, 22, () => rect(pick([a, b, c, lighter(a), deeper(c)], chance), 0, 0, 22.5, 22.5), 0),
  facets: (a, b, c, chance) =>
    facets(chance, 34, d =>
      edged(lighter(a, 0.5), 1.2, path(mixed(pick([a, b, c], chance), c, chance() * 0.5), d)),
    ),
  rock: (a, _, c, chance) =>
    all(a) +
    stirred(
      30,
      70,
      tiles(42, 36, () => {
        // Chosen once per stone, so that its edge, body and lit corner are shades of one colour.
        const stone = lighter(c, chance() * 0.12);
        return (
          edged(stone, 6, path(stone, 'M0 -18L16 -9V9L0 18L-16 9V-9Z')) +
          path(lighter(stone, 0.1), 'M0 -16L14 -8L-14 6V-8Z')
        );
      }),
    ),
  eyespots: (a, b, c) =>
    tiles(40, 36, () => oval(a, 0, 0, 17, 21) + oval(b, 0, 3, 11, 13) + oval(deeper(c, 0.4), 0, 5, 6, 7)),
  paisley: (a, b) =>
    tiles(
      38,
      40,
      () =>
        edged(b, 3, path(a, 'M0 14C-16 12 -12 -8 2 -10Q8 -11 6 -17C18 -6 14 14 0 14Z')) + disc(b, 0, 4, 3.5),
    ),
  // The lower edge is drawn from right to left in relative steps. One repeat moves 60 to the left
  // and ends at the height where it began, so four span the panel from 120 to -120. A changed drip
  // must keep both sums.
  drips: a =>
    path(
      a,
      `M-120 -20H120V80${'q-7 0 -7 30a7 7 0 0 1 -14 0q0 -26 -8 -26t-8 10a6 6 0 0 1 -12 0q0 -14 -11 -14'.repeat(4)}Z`,
    ),
} satisfies Record<string, Print>;

/**
 * Where names clash the later table wins, so gear's own print replaces a kit's of the same name.
 */
export const allOver: Record<string, Print> = { ...patterns, ...prints, ...scenes, ...gearPrints };

/**
 * The step's place in the list goes into its seed, so putting a step in front of others changes
 * how their scattered marks fall. An unknown name throws and lists the known ones.
 */
export const drawStep = (known: Record<string, Print>, { name, colours }: Step, index: number) =>
  named(known, name)(...colours, chance(index + 7));

/** On the panel: x from -120 to 120, y from -20 to 220. */
export const drawPaint = (known: Record<string, Print>, { colours, paint = '' }: GearLook) =>
  all(colours[0]) +
  readSteps(paint, colours)
    .map((step, index) => drawStep(known, step, index))
    .join('');

export const paintedSurface = (bytes: Uint8Array, finish: Finish = 'matt', name = 'paint'): Surface => {
  const picture = { name, bytes };
  // Glow reuses the paint as its light, at 0.4 strength, so bright colours shine more than dark
  // ones. Glass halves the alpha, which shows only because blending is turned on with it.
  const finishes: Record<Finish, Partial<Surface>> = {
    matt: { roughness: 0.72 },
    gloss: { roughness: 0.3 },
    metal: { roughness: 0.3, metalness: 0.55 },
    glow: { roughness: 0.45, glow: [0.4, 0.4, 0.4], glowPicture: picture },
    glass: { roughness: 0.1, colour: [1, 1, 1, 0.5], alpha: 'BLEND' },
  };
  return { name, picture, ...finishes[finish] };
};
