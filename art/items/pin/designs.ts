// What is pinned to the shirt: badges on the chest, wings and a cape on the back.
import { radians } from '../../../src/base/numbers.ts';
import { torso } from '../../figure/body/forms.ts';
import { torsoShares, weighted } from '../../figure/body/weights.ts';
import { add, type Vec3 } from '../../tools/mesh.ts';
import { sheet, spaced, step } from '../../tools/sheet.ts';
import { puffyDisc, puffyLeaf, puffyStar } from '../../tools/solids/flat.ts';
import { horn, rod } from '../../tools/solids/long.ts';
import { blob } from '../../tools/solids/round.ts';
import { charms } from '../gear/charms.ts';
import { partsOfWear, shifted, sized, spun } from '../gear/limb.ts';
import { fanned } from '../head/trinkets.ts';
import { dyed, materials } from '../materials.ts';
import type { Generator } from '../recipe.ts';
import type { Sitting } from '../studio/sittings.ts';
import { cloth, gloss, gold, metal, paired, reshaped, snow, soot, type Wear } from '../wear.ts';
import { badgePlaces, badgeTurn } from './places.ts';

/**
 * With `girls` set, `wear` is fitted to the boy and each body gets parts of its own; without it,
 * `wear` makes one set of parts that is marked for neither body.
 */
type Made = { wear: Wear; girls?: Wear; sitting?: Partial<Sitting> };

/** The game moves a badge this far back on the boy and leaves it where it is on the girl, so each has one. */
const setBack = 0.031;
/**
 * Positive z points out of the chest, so in the model the boy's badge floats 0.031 ahead of its
 * place on the shirt, and the game's move takes that back.
 */
const boysPlace = add(badgePlaces.boy, [0, 0, setBack]);

/**
 * Badges are drawn around the origin, facing +z. The lean comes before the shift, so a badge turns
 * about its own middle and not about the body's. The picture aims at the boy's place.
 */
const badge = (...wear: Wear[]): Made => {
  const pinned = spun(badgeTurn, wear);
  return {
    wear: shifted(boysPlace, pinned),
    girls: shifted(badgePlaces.girl, pinned),
    sitting: { yaw: -7, tilt: 0, closeUp: { at: add(boysPlace, [0, -0.008, 0]), across: 0.17 } },
  };
};
const fromBehind: Partial<Sitting> = { yaw: 158, tilt: 8, closeUp: { at: [0, 1.1, -0.2], across: 0.86 } };

/**
 * A point of the cape: `turn` is in degrees from the middle of the back, `down` runs from 0 at the
 * neck to 1 at the hem, where y is 0.775.
 */
const capeAt = (turn: number, down: number): Vec3 => {
  const y = 1.335 - down * 0.56;
  // The waves grow with `down`: none at the neck, 0.018 in and out at the hem, about 33 degrees
  // from crest to crest.
  const folds = Math.cos(radians(turn * 11)) * 0.018 * down;
  // Narrows below the shoulders and widens again to the hem. The edge at turn 96 lies at 96
  // degrees at the neck, 48 at a fifth of the way down and about 67 at the hem.
  const spread = 1 - 0.5 * step(0, 0.2, down) + 0.2 * step(0.3, 1, down);
  return torso.boy.at(180 + turn * spread, y, 0.018 + down ** 1.5 * 0.09 + folds);
};

const designs = {
  star: () =>
    badge(metal(gold, puffyStar(0.062)), shifted([0, 0, 0.011], metal('#fff0a8', puffyStar(0.036)))),
  // The red heart is smaller in outline but deeper than the flattened gold one, so it bulges out
  // and leaves a gold rim.
  heart: () =>
    badge(
      sized([1.35, 1.35, 0.5], charms.heart(gold)),
      shifted([0, 0, 0.006], sized(1.12, charms.heart('#e5234f'))),
    ),
  // Two ribbons hang 14 degrees to either side of straight down. The layers above them shrink as
  // they come forward, so each leaves a ring of the one below in sight.
  rosette: () =>
    badge(
      [166, 194].map(turn => spun([0, 0, turn], cloth('#1f4fc4', puffyLeaf(0.09, 0.019)))),
      shifted(
        [0, 0.008, 0.005],
        cloth('#2f6ff0', puffyStar(0.048, { points: 12, inner: 0.8 })),
        cloth(snow, puffyDisc(0.031, { z: 0.008 })),
        metal(gold, puffyDisc(0.02, { z: 0.015 })),
      ),
    ),
  smiley: () =>
    badge(
      gloss('#ffd91f', blob([0, 0, 0], [0.054, 0.054, 0.014])),
      gloss(
        soot,
        [-1, 1].map(side => blob([side * 0.018, 0.014, 0.012], [0.007, 0.012, 0.005])),
        horn(
          [
            [-0.03, -0.01, 0.011],
            [0, -0.031, 0.012],
            [0.03, -0.01, 0.011],
          ],
          [0.0042],
        ),
      ),
    ),
  rose: () =>
    badge(
      cloth('#2f8f45', rod([0, 0, 0], [0.012, -0.08, 0], 0.005)),
      shifted([0, 0.008, 0], sized(1.2, charms.rose('#e0233f', '#2f8f45'))),
    ),
  trophy: () =>
    badge(
      shifted(
        [0, 0, 0.008],
        sized([1.35, 1.35, 0.7], charms.cup(gold)),
        shifted([0, 0.024, 0.02], gloss('#e5232d', puffyStar(0.016))),
      ),
    ),
  // Two rows of six feathers, the second at 0.6 of the size and further back, so it lies on top
  // when seen from behind. The small step in z for each `k` keeps overlapping feathers out of one
  // plane.
  wings: () => ({
    wear: paired(
      shifted(
        [0.035, 1.16, -0.178],
        spun(
          [0, 24, 0],
          [1, 0.6].map((size, row) =>
            fanned(6, -34, -118, (k, share) =>
              shifted(
                [0, 0, -0.004 * k - row * 0.016],
                cloth(row || k % 2 ? snow : '#e2ebfa', puffyLeaf((0.33 - share * 0.16) * size, 0.042)),
              ),
            ),
          ),
        ),
      ),
    ),
    sitting: fromBehind,
  }),
  // The gold hem runs through `capeAt` at `down` 1 with the same turns as the sheet, so it follows
  // the folds; change both together.
  cape: () => ({
    wear: [
      {
        mesh: dyed(
          sheet({
            us: spaced(-96, 96, 24),
            vs: [0, 0.06, 0.14, 0.3, 0.5, 0.75, 1],
            at: capeAt,
            // The colour comes from `dyed`, so all points can share one spot of the picture.
            uv: () => [0, 0],
          }),
          '#d9232e',
        ),
        surface: materials.sheet,
      },
      cloth(
        gold,
        horn(
          spaced(-96, 96, 24).map(turn => capeAt(turn, 1)),
          [0.008],
          { steps: 1, sides: 4 },
        ),
      ),
      cloth(
        '#b81a26',
        horn(
          spaced(-180, 180, 14).map(turn => torso.boy.at(turn, 1.332, 0.014)),
          [0.015],
          { steps: 1, sides: 5 },
        ),
      ),
      metal(gold, blob(torso.boy.at(0, 1.33, 0.026), 0.022)),
    ],
    sitting: fromBehind,
  }),
} satisfies Record<string, () => Made>;

/**
 * The rows are typed with these keys, so a row that names a design not listed here fails the type
 * check.
 */
export type Design = keyof typeof designs;

export const pinItem: Generator<Design> = design => {
  // The annotation lets `girls` be read from every design, though wings and cape return none.
  const { wear, girls, sitting }: Made = designs[design]();
  // Wings stay stiff; the rest bends with the shirt.
  const shares = design === 'wings' ? () => ({ Bip01_Spine1: 1 }) : torsoShares;
  // Bone weights go onto the meshes before they are split into parts.
  const partsOf = (name: string, worn: Wear) =>
    partsOfWear(
      name,
      reshaped(mesh => weighted(mesh, shares), worn),
    );
  if (!girls) return { parts: partsOf('pin', wear), sitting };
  // Both badges go into one model as `pin_boy` and `pin_girl` parts, and `extras` tells which body
  // each is for.
  const parts = Object.entries({ boy: wear, girl: girls }).flatMap(([body, worn]) =>
    partsOf(`pin_${body}`, worn).map(part => ({ ...part, extras: { body, onChest: true } })),
  );
  return { parts, sitting };
};
