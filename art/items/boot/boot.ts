// A pair of boots from its row: a painted upper, and the pieces set on it.
import { leg, wrap } from '../../figure/body/forms.ts';
import { shaded } from '../../figure/body/shade.ts';
import { bootShares } from '../../figure/body/weights.ts';
import { type Mesh, mapUvs, merge, type Vec2 } from '../../tools/mesh.ts';
import { placed } from '../../tools/pen/marks.ts';
import { svg, webpOfSvg } from '../../tools/picture.ts';
import { sheet, spaced, step } from '../../tools/sheet.ts';
import { type Charm, charms } from '../gear/charms.ts';
import { onBothLimbs, onLimb, partsOfWear } from '../gear/limb.ts';
import { type GearLook, named, wearOf } from '../gear/look.ts';
import { allOver, drawPaint, paintedSurface } from '../gear/paint.ts';
import type { Generator } from '../recipe.ts';
import { type Foot, footOf, footTurns, shapes } from './foot.ts';
import { panels } from './panels.ts';
import { pieces } from './pieces.ts';
import { places } from './places.ts';

/**
 * The form picks a row of shapes, which sets the outline and the pieces that come with it.
 */
export type BootLook = GearLook<keyof typeof shapes> & {
  /** The right one's paint, where it differs from the left one's. */
  odd?: string;
};

/**
 * Panel units to a metre on the boot: an opening 0.3 m up lies at y -162. The unrolling and the
 * panels' top both use it, so they stay in step.
 */
const unitsPerMetre = 540;
const pictureSize = 448;
const later = (): Vec2 => [0, 0];

/** Where the ground lies on the panel: a print's middle should fall on the boot, however high that is. */
const groundOf = ({ top }: Foot) => Math.min(215, 105 + top * 340);

const upperOf = (foot: Foot): Mesh => {
  const { shaft } = foot;
  const vamp = sheet({ us: footTurns, vs: spaced(0, 1, 6), at: foot.at, uv: later });
  if (!shaft) return vamp;
  const heights = spaced(shaft, 0.115, shaft > 0.22 ? 4 : 2);
  // The leg's joints and weights are dropped because onLimb gets bootShares for the whole mesh
  // later.
  const { joints, weights, ...tube } = wrap(leg, { stations: heights.map(y => [y, foot.liftAt(y)]) });
  return merge(vamp, tube);
};

/** Seen from the side, with what curves away over the toe and round the heel laid out flat. */
const unrolled = (mesh: Mesh, foot: Foot) =>
  mapUvs(mesh, ([, y, z], [across, up, ahead]) => {
    // Where the surface faces straight sideways this length is 0; the 1 avoids dividing by zero,
    // and the shift is then 0 too.
    const away = Math.hypot(up, ahead) || 1;
    const more = (0.055 * (Math.acos(Math.min(1, Math.abs(across))) - away)) / away;
    const along = z + ahead * more;
    // Ahead of z 0.06 the length is squeezed so that the tip lands at 0.162, whatever the shape. A
    // clog's 0.197 m is fitted into the plain boot's 0.162.
    const fitted = along > 0.06 ? ((along - 0.06) * 0.162) / (foot.tip - 0.06) : along - 0.06;
    const high = y - foot.raise * Math.max(0, 1 - y / 0.2) + up * more;
    // The 0.5 and the 20 match the x 120 and y 20 at which upper places its drawing on the
    // 240-unit square; change them together.
    return [0.5 + (fitted * unitsPerMetre) / 240, (20 + groundOf(foot) - high * unitsPerMetre) / 240];
  });

export const bootItem: Generator<BootLook> = async look => {
  const foot = footOf(shapes[look.form]);
  const onGround = Object.entries(panels).map(([name, draw]) => [
    name,
    (a: string, b: string) => placed({ y: groundOf(foot) }, draw(a, b, -foot.top * unitsPerMetre)),
  ]);
  const mesh = shaded(unrolled(upperOf(foot), foot), 'cloth', ([, y]) => step(0.07, 0.03, y) * 0.12);
  const upper = async (sign: number, name: string, paint?: string) => {
    // Boot panels come last, so they win over an allOver panel of the same name.
    const drawing = placed(
      { x: 120, y: 20 },
      drawPaint({ ...allOver, ...Object.fromEntries(onGround) }, { ...look, paint }),
    );
    const picture = svg(
      { width: pictureSize, height: pictureSize },
      placed({ scale: pictureSize / 240 }, drawing),
    );
    return {
      mesh: onLimb(mesh, bootShares, sign),
      surface: paintedSurface(await webpOfSvg(picture, 74), look.finish, name),
    };
  };
  const uppers = [
    await upper(1, 'paint', look.paint),
    await upper(-1, look.odd ? 'odd' : 'paint', look.odd ?? look.paint),
  ];
  const worn = wearOf(`lining:1 ${foot.wear}`, look).map(({ name, colours }) => {
    // 'toe_star' puts the charm star at the place toe; a name without an underscore is a piece, so
    // no key of pieces may contain one.
    const [where, charm] = name.split('_');
    if (charm) return named(places, where)(named<Charm>(charms, charm)(...colours), foot);
    // Pieces take the foot as fourth argument, so there must be exactly three colours before it.
    return named(pieces, name)(...colours, foot);
  });
  return { parts: partsOfWear('boots', uppers, onBothLimbs(bootShares, worn)) };
};
