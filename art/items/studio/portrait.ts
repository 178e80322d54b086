// An item's picture: one light and one lens for all, and a dark line round it so that it reads on any tile.
import { Box3, Matrix4, Mesh, type Object3D, Vector3 } from 'three';
import { hex } from '../../tools/colour.ts';
import { type Part, writeGlb } from '../../tools/gltf.ts';
import { type Light, photograph, readModel, type View } from '../../tools/photo.ts';
import { webpOfPixels } from '../../tools/picture.ts';
import { finished, grown, type Painting } from '../../tools/relief.ts';
import { isLayer, mannequin } from './mannequin.ts';
import type { Sitting } from './sittings.ts';

/**
 * Turns an item's parts into a small WebP picture. Layers are painted on the mannequin, the other
 * parts join it as meshes, and the scene is photographed at twice the final size from a distance
 * that viewOf works out. The photo's pixels are then changed in place, first by cutRound for
 * close-ups and then by outline, before the picture is brought down to its final size.
 */
const size = 256;
const finer = 2;
const lensDeg = 16;
const filled = 0.93;
const line = { colour: hex('#101a36'), pixels: 5 };
const closeUpGround = hex('#dce8fa');

/**
 * Yaw 0 with tilt 0 points along +z. The tilt is taken from 90 because three measures this angle
 * down from the y axis.
 */
const towards = (yawDeg: number, tiltDeg: number) =>
  new Vector3().setFromSphericalCoords(1, ((90 - tiltDeg) * Math.PI) / 180, (yawDeg * Math.PI) / 180);

const lightFor = ({ yaw }: Sitting): Light => ({
  sun: towards(yaw - 32, 38).toArray(),
  sunColour: [0.7, 0.66, 0.58],
  sky: [0.66, 0.69, 0.76],
  ground: [0.54, 0.5, 0.5],
  rim: [0.12, 0.18, 0.3],
});

const viewOf = (scene: Object3D, { yaw, tilt, closeUp }: Sitting): View => {
  const out = towards(yaw, tilt);
  // The width seen at distance 1, less a margin: 2 × tan 8° × 0.93, about 0.26. A size divided by
  // this gives the distance at which it fills the frame.
  const spread = 2 * Math.tan((lensDeg * Math.PI) / 360) * filled;
  const view = (to: Vector3, far: number) => ({
    from: to.clone().addScaledVector(out, far).toArray(),
    to: to.toArray(),
    degrees: lensDeg,
  });
  if (closeUp) return view(new Vector3(...closeUp.at), closeUp.across / spread);

  const turn = new Matrix4().lookAt(out, new Vector3(), new Vector3(0, 1, 0));
  const intoView = turn.clone().invert();
  const points: Vector3[] = [];
  scene.updateMatrixWorld(true);
  scene.traverse(node => {
    if (!(node instanceof Mesh)) return;
    const { position } = node.geometry.attributes;
    for (let k = 0; k < position.count; k++) {
      points.push(
        new Vector3().fromBufferAttribute(position, k).applyMatrix4(node.matrixWorld).applyMatrix4(intoView),
      );
    }
  });
  const middle = new Box3().setFromPoints(points).getCenter(new Vector3());
  // A point nearer to the camera pushes it further back, hence the added z. One that is 0.5 to the
  // side and 0.2 in front asks for 0.2 + 1 / 0.26, about 4.
  const farFor = ({ x, y, z }: Vector3) =>
    z - middle.z + (2 * Math.max(Math.abs(x - middle.x), Math.abs(y - middle.y))) / spread;
  const far = points.reduce((most, point) => Math.max(most, farFor(point)), 0);
  // applyMatrix4 changes middle itself, so this has to come after the farFor calls that read it.
  return view(middle.applyMatrix4(turn), far);
};

const cutRound = ({ width, data }: Painting) => {
  for (let at = 0; at < data.length; at += 4) {
    const fromMiddle = Math.hypot(
      ((at / 4) % width) + 0.5 - width / 2,
      Math.floor(at / 4 / width) + 0.5 - width / 2,
    );
    const inside = fromMiddle < (width / 2) * filled ? 1 : 0;
    // The colours are already multiplied by alpha, so the ground adds only the share that alpha
    // leaves open. Alpha may be overwritten only after this loop.
    for (let k = 0; k < 3; k++)
      data[at + k] = (data[at + k] + closeUpGround[k] * (1 - data[at + 3])) * inside;
    data[at + 3] = inside;
  }
};

const outline = ({ width, height, data }: Painting) => {
  const cover = Float32Array.from({ length: width * height }, (_, pixel) =>
    data[pixel * 4 + 3] > 0.9 ? 1 : 0,
  );
  grown({ width, height, data: cover }, line.pixels).data.forEach((under, pixel) => {
    // The line goes behind the picture: opaque pixels get none of it, and half-clear edges get
    // just what they lack.
    const shows = Math.min(1, under) * (1 - data[pixel * 4 + 3]);
    for (let k = 0; k < 4; k++) data[pixel * 4 + k] += (line.colour[k] ?? 1) * shows;
  });
};

export const portrait = async (item: Part[], sitting: Sitting): Promise<Uint8Array> => {
  const { body = 'boy', on, arrange, closeUp } = sitting;
  const parts = [
    ...(await mannequin(body, on, item.filter(isLayer))),
    ...item.filter(part => !isLayer(part)),
  ].map(part => ({
    ...part,
    mesh: part.mesh && arrange ? arrange(part.mesh) : part.mesh,
    skinned: false,
  }));
  const { scene } = await readModel(await writeGlb({ parts }));
  const photo = photograph(
    [scene],
    viewOf(scene, sitting),
    { width: size * finer, height: size * finer },
    lightFor(sitting),
  );
  // Cutting comes first so that the outline follows the round edge.
  if (closeUp) cutRound(photo);
  outline(photo);
  return webpOfPixels(finished(photo, finer), { width: size, height: size }, 82);
};
