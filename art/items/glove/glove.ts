// A pair of gloves from its row: the painted hands, and the pieces set on them.
import { emblem, inkFilter } from '../../emblems/emblem.ts';
import { arm, wrap, wrist } from '../../figure/body/forms.ts';
import { handPixel, handSheet, hands } from '../../figure/body/hand.ts';
import { shaded } from '../../figure/body/shade.ts';
import { armShares, type Shares } from '../../figure/body/weights.ts';
import { bones } from '../../figure/skeleton.ts';
import { length, type Mesh, merge, positionAt, subtract, type Vec3, vertexCount } from '../../tools/mesh.ts';
import { placed, rect } from '../../tools/pen/marks.ts';
import { svg, webpOfSvg } from '../../tools/picture.ts';
import { type Charm, charms } from '../gear/charms.ts';
import { bothLimbs, onBothLimbs, partsOfWear } from '../gear/limb.ts';
import { type GearLook, named, wearOf } from '../gear/look.ts';
import { allOver, drawPaint, paintedSurface } from '../gear/paint.ts';
import type { Generator } from '../recipe.ts';
import type { Wear } from '../wear.ts';
import { type Shape, shapes } from './hand.ts';
import { backs, palms } from './panels.ts';
import { fingerPieces, pieces, places } from './pieces.ts';

export type GloveLook = GearLook<keyof typeof shapes> & { club?: string };

const finer = 1.25;

/**
 * A corner of the picture that no part of the hand uses. It is white, for coloured pieces that share the hand's
 * material.
 */
export const whiteUv: [number, number] = [0.01, 0.02];

export const gloveSurface = async (look: GloveLook, corner = '#fff') => {
  const blank = (names: object) => Object.fromEntries(Object.keys(names).map(name => [name, () => '']));
  const crest = look.club ? inkFilter + placed({ y: 118, scale: 0.85 }, emblem(look.club)) : '';
  const back = drawPaint({ ...allOver, ...backs, ...blank(palms) }, look) + crest;
  const palm = drawPaint({ ...allOver, ...backs, ...palms }, look);
  const half = (x: number, drawing: string) =>
    `<svg x="${x}" width="256" height="256">${rect(look.colours[0], 0, 0, 256, 256)}${placed({ x: 254, y: 157, scale: 1.1, turn: 90 }, drawing)}</svg>`;
  const size = { width: handSheet.width * finer, height: handSheet.height * finer };
  const drawing = half(0, back) + half(256, palm) + rect(corner, 0, 0, 14, 14);
  return paintedSurface(await webpOfSvg(svg(size, placed({ scale: finer }, drawing)), 76), look.finish);
};

/** Both gloves share one picture, which appears mirrored on the left back and the right palm. For a digit or a crest it is
 * mirrored back there. */
export const handsOf = ({ form, paint = '', club }: GloveLook): Mesh => {
  const mesh = hands(shapes[form]);
  if (!club && !/\bone\b/.test(paint)) return mesh;
  const { joints, weights, triangles } = mesh;
  const bendsWithThumb = (vertex: number) =>
    [0, 1, 2, 3].some(
      k => weights![vertex * 4 + k] > 0 && bones[joints![vertex * 4 + k]].name.includes('Finger0'),
    );
  const thumb = new Set(
    triangles.filter((_, k) => triangles.slice(k - (k % 3), k - (k % 3) + 3).some(bendsWithThumb)),
  );
  const middle = handPixel(0, -0.005)[1] / handSheet.height;
  const uvs = [...mesh.uvs];
  for (let vertex = 0; vertex < vertexCount(mesh); vertex++) {
    const [left, back] = [mesh.positions[vertex * 3] > 0, uvs[vertex * 2] < 0.5];
    if (left === back && !thumb.has(vertex)) uvs[vertex * 2 + 1] = 2 * middle - uvs[vertex * 2 + 1];
  }
  return { ...mesh, uvs };
};

/** The pieces of the left hand: those that go with the palm and the arm, and those that go with the fingers. */
export const glovePieces = (look: GloveLook) => {
  const shape: Shape = shapes[look.form];
  const made = { onHand: [] as Wear[], onFingers: [] as Wear[] };
  for (const { name, colours } of wearOf(shape.wear, look)) {
    const [place, charm] = name.split('_');
    made[fingerPieces.has(place) ? 'onFingers' : 'onHand'].push(
      charm
        ? named(places, place)(named<Charm>(charms, charm)(...colours), shape)
        : named(pieces, name)(...colours, shape),
    );
  }
  return made;
};

/** What sits on a finger bends as the nearest point of the hand does. */
const sharesOfNearest = (hand: Mesh) => {
  const points = Array.from({ length: vertexCount(hand) }, (_, vertex) => positionAt(hand, vertex));
  return (point: Vec3): Shares => {
    const distances = points.map(other => length(subtract(point, other)));
    const first = distances.indexOf(Math.min(...distances)) * 4;
    const slots = [0, 1, 2, 3].map(slot => first + slot).filter(slot => hand.weights![slot] > 0);
    return Object.fromEntries(slots.map(slot => [bones[hand.joints![slot]].name, hand.weights![slot]]));
  };
};

/**
 * A long cuff is stiffer than the arm in it, so the arm would show through it when the hand bends back. Under the cuff
 * it therefore has the same paint.
 */
const underCuff = ({ cuff }: Shape): Mesh[] => {
  if (!cuff || cuff.long < 0.1) return [];
  const sides = [false, true].map(palm =>
    wrap(arm, {
      stations: [
        [0.615, 0.004],
        [wrist, 0.004],
        [0.72, 0.002],
      ],
      sides: 6,
      turns: palm ? [90, 270] : [-90, 90],
      uv: (_, __, [x, , z]) => {
        const [u, v] = handPixel(x, z, palm);
        return [u / handSheet.width, v / handSheet.height];
      },
    }),
  );
  return [
    bothLimbs(
      shaded(merge(...sides), 'cloth', () => 0.1),
      armShares,
    ),
  ];
};

export const gloveItem: Generator<GloveLook> = async look => {
  const mesh = handsOf(look);
  const { onHand, onFingers } = glovePieces(look);
  return {
    parts: partsOfWear(
      'gloves',
      { mesh: merge(mesh, ...underCuff(shapes[look.form])), surface: await gloveSurface(look) },
      onBothLimbs(armShares, onHand),
      onBothLimbs(sharesOfNearest(mesh), onFingers),
    ),
  };
};
