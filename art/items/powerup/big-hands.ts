// Big hands are gloves, enlarged about the wrist. They don't bend: each hangs on the bone of its hand.
import { arm, wrap } from '../../figure/body/forms.ts';
import { boneAt, sides, signOf } from '../../figure/skeleton.ts';
import type { Part } from '../../tools/gltf.ts';
import { type Mesh, mapUvs, merge, place, scaled } from '../../tools/mesh.ts';
import { type GloveLook, glovePieces, gloveSurface, handsOf, whiteUv } from '../glove/glove.ts';
import { type Shape, shapes } from '../glove/hand.ts';
import { cloth, darker, piecesOf } from '../wear.ts';

const timesBigger = 2.2;

/** A pair's left hand is the first half of its mesh. The right one's picture may lie otherwise on the same shape. */
const asLeftHand = ({ positions, normals, uvs, colours, triangles }: Mesh, side: string): Mesh => {
  const half = (list: number[]) => list.slice(0, list.length / 2);
  return {
    positions: half(positions),
    normals: half(normals),
    uvs: side === 'L' ? half(uvs) : uvs.slice(uvs.length / 2),
    colours: colours && half(colours),
    triangles: half(triangles),
  };
};

export const bigHandParts = async (look: GloveLook): Promise<Part[]> => {
  const shape: Shape = shapes[look.form];
  const { onHand, onFingers } = glovePieces(look);
  const cuffEnd = 0.719 - (shape.cuff?.long ?? 0);
  // The cuff is now far wider than the arm in it.
  const lid = cloth(
    darker(look.colours[0], 0.5),
    wrap(arm, {
      stations: [
        [cuffEnd - 0.006, -0.05],
        [cuffEnd, 0],
      ],
    }),
  );
  const dyed = piecesOf([onHand, onFingers, lid]).map(({ mesh }) => mapUvs(mesh, () => whiteUv));
  const blownUp = (side: string) => {
    const { joints, weights, ...hand } = merge(asLeftHand(handsOf(look), side), ...dyed);
    return place(hand, { scale: timesBigger, at: scaled(boneAt('Bip01_L_Hand'), 1 - timesBigger) });
  };
  const surface = await gloveSurface(look);
  // Coloured pieces read this corner of the picture; if it were white, they would glow white.
  if (surface.glowPicture)
    surface.glowPicture = { ...(await gloveSurface(look, '#444')).picture!, name: 'glow' };
  return sides.map(side => ({
    name: `bighand_${side}`,
    mesh: place(blownUp(side), { scale: [signOf(side), 1, 1] }),
    surface,
    extras: { bone: `Bip01_${side}_Hand` },
  }));
};
