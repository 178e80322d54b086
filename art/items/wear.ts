// Items are put together from meshes that each get a colour and a material:
//   gloss('#e5232d', blob(origin, 0.02))
// Those for the head stand round the head's middle.
import { roughness } from '../figure/body/body.ts';
import { headShares, weighted } from '../figure/body/weights.ts';
import { hairPicture } from '../figure/picture/parts.ts';
import { headMiddle } from '../figure/skeleton.ts';
import { hex, mixed } from '../tools/colour.ts';
import type { Picture, Surface } from '../tools/gltf.ts';
import { type Mesh, type Placement, place, type Vec3 } from '../tools/mesh.ts';
import { placed, rect } from '../tools/pen/marks.ts';
import { svg, webpOfSvg } from '../tools/picture.ts';
import { dyed, glowing, materials, type Piece, partsOf } from './materials.ts';

type Worn = Piece & { draw?: () => Promise<Picture> };
export type Wear = Worn | Wear[];
export type Meshes = Mesh | Meshes[];
export type Dye = string | ((point: Vec3, normal: Vec3) => string);

export const piecesOf = (wear: Wear): Worn[] => (Array.isArray(wear) ? wear.flatMap(piecesOf) : [wear]);
export const meshesOf = (meshes: Meshes): Mesh[] =>
  Array.isArray(meshes) ? meshes.flatMap(meshesOf) : [meshes];

export const darker = (colour: string, share = 0.3) => mixed(colour, '#140a1e', share);

/** Along a run of colours, 0 to 1. */
export const along = (colours: string[], share: number) => {
  const far = Math.min(0.999, Math.max(0, share)) * (colours.length - 1);
  return mixed(colours[Math.floor(far)], colours[Math.floor(far) + 1], far % 1);
};

const madeOf =
  (surface: Surface, draw?: Worn['draw']) =>
  (dye: Dye, ...meshes: Meshes[]): Wear =>
    meshesOf(meshes).map(mesh => ({ mesh: dyed(mesh, dye), surface, draw }));

export const cloth = madeOf(materials.cloth);
export const gloss = madeOf(materials.gloss);
export const metal = madeOf(materials.metal);
export const glass = madeOf(materials.glass);
/** Glass that a face is seen through. */
export const clear = madeOf({ ...materials.glass, name: 'clear', colour: [1, 1, 1, 0.16] });
export const lit = (colour: string, ...meshes: Meshes[]) => madeOf(glowing(colour))(colour, meshes);

export const gold = '#ffc533';
export const steel = '#c3ccd9';
export const soot = '#1d1a24';
export const snow = '#fbfbff';

const hairMaterial = (name: string, main: string, low: string, shine: string, glow?: Vec3) =>
  madeOf({ name, roughness: roughness.hair, glow }, () => hairPicture({ main, low, shine }));

export const hairy = (colour: string, ...meshes: Meshes[]) => {
  const shine = mixed(colour, hex(colour)[0] > hex(colour)[2] ? '#ffc27a' : '#c4d8ff', 0.26);
  return hairMaterial(`hair${colour}`, colour, darker(colour, 0.2), shine)('#ffffff', meshes);
};

/** Hair of more than one colour. */
export const streaked = hairMaterial('hair', '#e6e6e6', '#dcdcdc', '#ffffff');
export const burning = hairMaterial('flames', '#f4f4f4', '#ffffff', '#ffffff', [0.42, 0.11, 0.01]);

const printSize = 768;

/**
 * One print an item. The drawing is in degrees of the head, as the shapes lay it on: x = 0 over the nose and ±180
 * behind, y = 0 level with the head's middle and -90 at its top.
 */
const printOn =
  (material: Omit<Surface, 'name'>) =>
  (ground: string, drawing: string | string[], ...meshes: Meshes[]): Wear =>
    madeOf({ ...material, name: 'print' }, async () => ({
      name: 'print',
      bytes: await webpOfSvg(
        svg(
          { width: printSize, height: printSize },
          rect(ground, 0, 0, printSize, printSize),
          placed({ x: printSize / 2, y: printSize / 2, scale: printSize / 360 }, ...[drawing].flat()),
        ),
        86,
      ),
    }))('#ffffff', meshes);

export const printed = printOn(materials.cloth);
export const enamelled = printOn(materials.gloss);
/** Lets the skin show, whatever its tone. */
export const sheer = printOn({ roughness: 0.75, alpha: 'BLEND' });

export const reshaped = (change: (mesh: Mesh) => Mesh, ...wear: Wear[]): Wear =>
  piecesOf(wear).map(piece => ({ ...piece, mesh: change(piece.mesh) }));

export const moved = (placement: Placement, ...wear: Wear[]) =>
  reshaped(mesh => place(mesh, placement), wear);

/** With its mirror image on the other side of the head. */
export const paired = (...wear: Wear[]): Wear => [wear, moved({ scale: [-1, 1, 1] }, wear)];

/** What has no weights of its own moves with the head. */
export const headParts = async (name: string, wear: Wear) => {
  const pieces = piecesOf(moved({ at: headMiddle }, wear));
  const pictures = new Map<string, Picture>();
  for (const { surface, draw } of pieces) {
    if (draw && !pictures.has(surface.name)) pictures.set(surface.name, await draw());
  }
  return partsOf(
    name,
    pieces.map(({ mesh, surface }) => ({
      mesh: mesh.joints ? mesh : weighted(mesh, headShares),
      surface: { ...surface, picture: pictures.get(surface.name) },
    })),
  );
};
