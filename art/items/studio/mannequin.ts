// The figure that items are shown on, with an item's layers painted on as the game would.
import sharp from 'sharp';
import { bodyMeshes, roughness } from '../../figure/body/body.ts';
import { shirt, shortsMesh, socks } from '../../figure/body/cloth.ts';
import type { BodyKind } from '../../figure/body/forms.ts';
import { pictureSize } from '../../figure/body/layout.ts';
import { armsAndNeck, knees } from '../../figure/body/limbs.ts';
import { face } from '../../figure/picture/face.ts';
import { bootPicture, hairPicture, ownBootColours, ownHairColours } from '../../figure/picture/parts.ts';
import { skinTone } from '../../figure/picture/skin.ts';
import type { Part, Picture, Surface } from '../../tools/gltf.ts';
import { type Mesh, merge } from '../../tools/mesh.ts';
import { placed, rect } from '../../tools/pen/marks.ts';
import { svg } from '../../tools/picture.ts';
import type { MannequinPart } from './sittings.ts';
import { toyArms, toyLegs } from './toy-limbs.ts';

/**
 * Builds the parts of the figure that an item is shown on. Skin, face and cloth share one square
 * picture: skin fills the left half, with the face in its lower part, and cloth the right half.
 * bodyPicture lays the item's layers over this square, and mannequin puts the result on the meshes
 * asked for, while hair, boots and toy limbs have surfaces of their own.
 */
const half = pictureSize / 2;
const toy: Surface = { name: 'toy', roughness: 0.4 };
const plainCloth = '#3c4f86';

/**
 * The name alone decides whether a part is painted into the body's picture or stands in the scene
 * as a mesh, so an ordinary part must not begin with this prefix.
 */
export const isLayer = ({ name }: Part) => name.startsWith('layer_');

const bodyPicture = async (body: BodyKind, layers: Part[]): Promise<Picture> => {
  const bare = svg(
    { width: pictureSize, height: pictureSize },
    rect(plainCloth, 0, 0, pictureSize, pictureSize),
    rect(skinTone(0), 0, 0, half, pictureSize),
    placed({ y: half }, face(body)),
  );
  // A layer must have a surface with a picture, or this fails. Promise.all keeps the order, so a
  // later layer lies over an earlier one whichever is resized first.
  const laid = layers.map(async ({ name, surface }) => {
    const cloth = name === 'layer_cloth';
    const input = await sharp(surface!.picture!.bytes)
      .resize(half, cloth ? pictureSize : half, { fit: 'fill' })
      .png({ compressionLevel: 0 })
      .toBuffer();
    return { input, left: cloth ? half : 0, top: cloth ? 0 : half };
  });
  // Face paint leaves the eyes and the mouth to be seen.
  const painted =
    layers.some(({ name }) => name === 'layer_face') && !layers.some(({ name }) => /eyes|mouth/.test(name));
  // The face is drawn a second time, without skin behind it, and goes last in the composite, as
  // the paint would cover it otherwise.
  const features = painted
    ? [{ input: Buffer.from(svg({ width: half, height: half }, face(body))), left: 0, top: half }]
    : [];
  const whole = sharp(Buffer.from(bare)).composite([...(await Promise.all(laid)), ...features]);
  return { name: 'body', bytes: await whole.png({ compressionLevel: 0 }).toBuffer(), type: 'image/png' };
};

/**
 * With nothing in shown it returns before painting, so the layers then appear nowhere.
 */
export const mannequin = async (body: BodyKind, shown: MannequinPart[], layers: Part[]): Promise<Part[]> => {
  if (!shown.length) return [];
  const painted: Surface = {
    name: 'body',
    picture: await bodyPicture(body, layers),
    roughness: roughness.cloth,
  };
  const own = bodyMeshes(body);
  // These are functions so that the hair and boot pictures are made only when those parts are
  // shown.
  const makers: Record<MannequinPart, () => Promise<[Mesh, Surface]>> = {
    head: async () => [own.head, painted],
    hands: async () => [own.glove, painted],
    clothes: async () => [merge(shirt(body, true), shortsMesh(true)), { ...painted, doubleSided: true }],
    limbs: async () => [merge(armsAndNeck(true), knees(true), socks(true)), painted],
    toyArms: async () => [toyArms(), toy],
    toyLegs: async () => [toyLegs(), toy],
    socks: async () => [socks(true), painted],
    hair: async () => [
      own.hair,
      { name: 'hair', picture: await hairPicture(ownHairColours[body]), roughness: roughness.hair },
    ],
    feet: async () => [
      own.boot,
      { name: 'boot', picture: await bootPicture(ownBootColours.player), roughness: roughness.boot },
    ],
  };
  return Promise.all(
    shown.map(async name => {
      const [mesh, surface] = await makers[name]();
      return { name: `mannequin_${name}`, mesh, surface };
    }),
  );
};
