// What belongs to any football ground.
import { degrees } from '../../../src/base/numbers.ts';
import { ball, block, boardStar, cone, disc, limb, turned, wire } from '../../tools/coated/forms.ts';
import { all, halo, many } from '../../tools/coated/shape.ts';
import { positionAt } from '../../tools/mesh.ts';
import { sphere } from '../../tools/solids/plain.ts';

/** Round its middle, with twelve dark patches. */
export const football = (radius: number, patches = '#28304A', leather = '#FFFFFF', sides = 14) =>
  all(
    ball(1, leather, { sides }),
    many(12, k => {
      // Positions 0 to 11 of this sphere are the middles of the patches. They lie at distance 1
      // from the centre, so `y` is the cosine of the angle from straight up and can go into `acos`
      // as it is.
      const [x, y, z] = positionAt(sphere(1, 0), k);
      // The patch is made on top of the ball, then tipped down by its angle from the top and
      // turned to its heading; the other way round, the heading would be lost. Its rim lies about
      // 1.011 from the centre (0.36 out, 0.945 up) and its middle 1.03, so it stays just proud of
      // the leather, whose radius is 1.
      return turned([0.36, 0.945, 0, 1.03], patches, { sides: 5 })
        .tip(degrees(Math.acos(y)))
        .turn(degrees(Math.atan2(x, z)));
    }),
  ).size(radius);

/**
 * The three legs meet at a height of 1.25, and the whole head is built from 0 and lifted by the
 * same amount, so the two numbers must change together. The lens is tipped to point along +z and
 * ends at 0.37 + 0.35 = 0.72; its glass sits at 0.73, just in front.
 */
export const televisionCamera = () =>
  all(
    wire([0, 1.25, 0, 0, 0, 0.5], 0.035, '#2A3140').around(3),
    all(
      block(0.36, 0.4, 0.75, '#3A4358', { bevel: 0.05 }),
      cone({ foot: 0.12, top: 0.19, height: 0.35 }, '#20252F').tip(90).at(0, 0.2, 0.37),
      disc(0.15, ['#3F6FC4', '#A8DCFF']).at(0, 0.2, 0.73),
      block(0.2, 0.16, 0.24, '#20252F').at(0, 0.4, -0.15),
      ball(0.04, '#FF4040', { sides: 5 }).glow().at(0.1, 0.43, 0.28),
      wire([0.1, 0.05, -0.3, 0.25, -0.1, -0.7], 0.02, '#20252F'),
    ).up(1.25),
  );

/** A mast with a tray of lamps. */
export const floodlight = (height: number, shine = 0, steel = '#C9D2E0') =>
  all(
    cone({ foot: 0.55, top: 0.25, height }, steel, { sides: 6 }),
    all(
      block(6.4, 4, 0.4, '#39425A'),
      many(3, k =>
        disc(0.5, '#FFFBE6', { sides: 8 })
          .glow()
          .row(5, 1.2)
          .at(0, 0.8 + k * 1.2, 0.26),
      ),
      ...(shine ? [halo(shine, '#FFF6D8').at(0, 2, 1.5)] : []),
    )
      .tip(14)
      .at(0, height - 1, 0.4),
  );

/** One unit high. */
export const trophy = (metal: [string, string] = ['#E39A1C', '#FFE27A']) =>
  all(
    cone({ foot: 0.24, top: 0.21, height: 0.14 }, '#2C2838', { sides: 12 }),
    turned(
      [
        0.19, 0.14, 0.17, 0.19, 0.06, 0.25, 0.045, 0.36, 0.09, 0.4, 0.05, 0.44, 0.17, 0.53, 0.25, 0.7, 0.27,
        0.92, 0.31, 0.98, 0.27, 1, 0, 0.9,
      ],
      metal,
      { sides: 16 },
    ).glow(0.25),
    limb(
      [
        0.25, 0.88, 0, 0.03, 0.42, 0.93, 0, 0.032, 0.46, 0.76, 0, 0.028, 0.32, 0.6, 0, 0.024, 0.17, 0.55, 0,
        0.02,
      ],
      metal,
      { sides: 6 },
    )
      .glow(0.25)
      .paired(),
    boardStar(0.12, '#FFFBE6').glow(0.6).at(0, 0.76, 0.26),
  );

/** A row of practice cones, the lowest thing that a walker meets. */
export const practiceCones = () =>
  all(
    block(0.2, 0.02, 0.2, '#F07A24'),
    cone({ foot: 0.075, top: 0.015, height: 0.206 }, '#F98A30', { sides: 8 }),
  ).row(3, 0.5);
