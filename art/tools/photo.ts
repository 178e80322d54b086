// Pictures of models without a browser: a small rasteriser with a sun, its shadows, a sky and a rim of cold light.
import sharp from 'sharp';
import {
  AnimationMixer,
  type Material,
  Matrix3,
  Matrix4,
  type Mesh,
  type MeshStandardMaterial,
  type Object3D,
  PerspectiveCamera,
  type SkinnedMesh,
  SRGBColorSpace,
  Texture,
  Vector3,
} from 'three';
import { type GLTF, GLTFLoader } from 'three/addons/loaders/GLTFLoader.js';
import type { Vec3 } from './mesh.ts';
import type { Size } from './picture.ts';
import { type Painting, painting } from './relief.ts';

type Pixels = Size & { data: Uint8Array };

/** Reads a model as the game does, with its pictures as plain pixels. */
export const readModel = (bytes: Uint8Array): Promise<GLTF> => {
  const loader = new GLTFLoader();
  loader.register(parser => ({
    name: 'pixels',
    loadTexture: async index => {
      const { source, extensions } = parser.json.textures[index];
      const image = parser.json.images[extensions?.EXT_texture_webp?.source ?? source];
      const file = (await parser.getDependency('bufferView', image.bufferView)) as ArrayBuffer;
      const { data, info } = await sharp(Buffer.from(file))
        .ensureAlpha()
        .raw()
        .toBuffer({ resolveWithObject: true });
      const texture = new Texture<Pixels>({ data, width: info.width, height: info.height });
      parser.associations.set(texture, { textures: index });
      return texture;
    },
  }));
  const { buffer, byteOffset, byteLength } = bytes;
  return loader.parseAsync(buffer.slice(byteOffset, byteOffset + byteLength) as ArrayBuffer, '');
};

/** Puts a figure into one moment of a clip. */
export const strikePose = ({ scene, animations }: GLTF, clip: string, seconds: number) => {
  const found = animations.find(({ name }) => name === clip);
  if (!found) throw new Error(`The model has no clip "${clip}"`);
  const mixer = new AnimationMixer(scene);
  mixer.clipAction(found).play();
  mixer.setTime(seconds);
  scene.updateMatrixWorld(true);
};

/** A corner of a triangle: place in the world, the way the surface faces, place in the picture. */
type Corner = { at: Vector3; out: Vector3; u: number; v: number; tint: Vector3 };
type Shape = { corners: Corner[]; triangles: ArrayLike<number>; material: MeshStandardMaterial };

const shapeOf = (mesh: Mesh): Shape => {
  const { position, normal, uv, color, skinIndex, skinWeight } = mesh.geometry.attributes;
  const skeleton = (mesh as SkinnedMesh).isSkinnedMesh ? (mesh as SkinnedMesh).skeleton : undefined;
  const moves = skeleton?.bones.map((bone, k) =>
    new Matrix4().multiplyMatrices(bone.matrixWorld, skeleton.boneInverses[k]),
  );
  const corners = Array.from({ length: position.count }, (_, index): Corner => {
    let move = mesh.matrixWorld;
    if (moves) {
      move = new Matrix4().multiplyScalar(0);
      for (let k = 0; k < 4; k++) {
        const weight = skinWeight.getComponent(index, k);
        const bone = moves[skinIndex.getComponent(index, k)].elements;
        for (let e = 0; e < 16; e++) move.elements[e] += bone[e] * weight;
      }
    }
    return {
      at: new Vector3().fromBufferAttribute(position, index).applyMatrix4(move),
      out: new Vector3()
        .fromBufferAttribute(normal, index)
        .applyMatrix3(new Matrix3().setFromMatrix4(move))
        .normalize(),
      u: uv?.getX(index) ?? 0,
      v: uv?.getY(index) ?? 0,
      tint: color ? new Vector3().fromBufferAttribute(color, index) : new Vector3(1, 1, 1),
    };
  });
  const triangles = mesh.geometry.index?.array ?? corners.map((_, index) => index);
  return { corners, triangles, material: mesh.material as Material as MeshStandardMaterial };
};

type Spot = (x: number, y: number, depth: number, shares: Vec3) => void;

/** Calls back for every pixel of a triangle; points are x, y in pixels and 1 / depth. */
const fill = ({ width, height }: Size, [a, b, c]: Vector3[], spot: Spot) => {
  const area = (b.x - a.x) * (c.y - a.y) - (b.y - a.y) * (c.x - a.x);
  if (Math.abs(area) < 1e-9) return;
  const [left, right] = [
    Math.max(0, Math.floor(Math.min(a.x, b.x, c.x))),
    Math.min(width - 1, Math.max(a.x, b.x, c.x)),
  ];
  const [top, bottom] = [
    Math.max(0, Math.floor(Math.min(a.y, b.y, c.y))),
    Math.min(height - 1, Math.max(a.y, b.y, c.y)),
  ];
  for (let y = top; y <= bottom; y++) {
    for (let x = left; x <= right; x++) {
      const [px, py] = [x + 0.5, y + 0.5];
      const first = ((b.x - px) * (c.y - py) - (b.y - py) * (c.x - px)) / area;
      const second = ((c.x - px) * (a.y - py) - (c.y - py) * (a.x - px)) / area;
      const third = 1 - first - second;
      if (first < 0 || second < 0 || third < 0) continue;
      const near = first * a.z + second * b.z + third * c.z;
      spot(x, y, near, [(first * a.z) / near, (second * b.z) / near, (third * c.z) / near]);
    }
  }
};

const linear = Float32Array.from({ length: 256 }, (_, k) => ((k / 255 + 0.055) / 1.055) ** 2.4);
const shown = (value: number) =>
  value <= 0.0031 ? value * 12.92 : 1.055 * Math.min(1, value) ** (1 / 2.4) - 0.055;

const texel = ({ data, width, height }: Pixels, u: number, v: number, flat: boolean): Vec3 => {
  const [x, y] = [(u - Math.floor(u)) * width - 0.5, (v - Math.floor(v)) * height - 0.5];
  const [left, top] = [Math.floor(x), Math.floor(y)];
  const colour: Vec3 = [0, 0, 0];
  for (const [dx, dy] of [
    [0, 0],
    [1, 0],
    [0, 1],
    [1, 1],
  ]) {
    const share = (dx ? x - left : 1 - x + left) * (dy ? y - top : 1 - y + top);
    const at = (((top + dy + height) % height) * width + ((left + dx + width) % width)) * 4;
    for (let k = 0; k < 3; k++) colour[k] += share * (flat ? data[at + k] / 255 : linear[data[at + k]]);
  }
  return colour;
};

export type Light = {
  /** where the sun stands, seen from the subject */
  sun: Vec3;
  sunColour?: Vec3;
  sky?: Vec3;
  ground?: Vec3;
  /** cold light on the edges */
  rim?: Vec3;
};
export type View = { from: Vec3; to: Vec3; degrees: number; roll?: number };

const shadowSize = { width: 1536, height: 1536 };

/** What the sun sees: everything that lies farther from it is in the shade. */
const shadowsOf = (shapes: Shape[], sun: Vector3) => {
  const side = new Vector3(0, 1, 0).cross(sun).normalize();
  const up = sun.clone().cross(side);
  const seen = (at: Vector3) => new Vector3(at.dot(side), at.dot(up), at.dot(sun));
  const places = shapes.map(({ corners }) => corners.map(({ at }) => seen(at)));
  const low = new Vector3(1, 1, 1).multiplyScalar(1e9);
  const high = low.clone().negate();
  for (const place of places.flat()) {
    low.min(place);
    high.max(place);
  }
  const scale = (shadowSize.width - 8) / Math.max(high.x - low.x, high.y - low.y);
  const onMap = (place: Vector3) =>
    new Vector3((place.x - low.x) * scale + 4, (place.y - low.y) * scale + 4, 1);
  const nearest = new Float32Array(shadowSize.width * shadowSize.height).fill(-1e9);
  shapes.forEach(({ triangles }, k) => {
    for (let t = 0; t < triangles.length; t += 3) {
      const three = [0, 1, 2].map(corner => places[k][triangles[t + corner]]);
      fill(shadowSize, three.map(onMap), (x, y, _, [a, b, c]) => {
        const at = y * shadowSize.width + x;
        nearest[at] = Math.max(nearest[at], a * three[0].z + b * three[1].z + c * three[2].z);
      });
    }
  });
  return (at: Vector3, out: Vector3): number => {
    const place = seen(at.clone().addScaledVector(out, 0.012));
    const { x, y } = onMap(place);
    let sunny = 0;
    for (let dy = -2; dy <= 2; dy++) {
      for (let dx = -2; dx <= 2; dx++) {
        const index = Math.round(y + dy * 1.6) * shadowSize.width + Math.round(x + dx * 1.6);
        if ((nearest[index] ?? -1e9) < place.z + 0.008) sunny++;
      }
    }
    return sunny / 25;
  };
};

/** A painting of the things in front of nothing, so that it can be laid on any ground. */
export const photograph = (
  things: Object3D[],
  { from, to, degrees, roll = 0 }: View,
  size: Size,
  light: Light,
): Painting => {
  const shapes: Shape[] = [];
  for (const thing of things) {
    thing.updateMatrixWorld(true);
    thing.traverseVisible(node => {
      if ((node as Mesh).isMesh) shapes.push(shapeOf(node as Mesh));
    });
  }
  const camera = new PerspectiveCamera(degrees, size.width / size.height, 0.05, 500);
  camera.position.set(...from);
  camera.lookAt(new Vector3(...to));
  camera.rotateZ((roll * Math.PI) / 180);
  camera.updateMatrixWorld(true);
  const toScreen = camera.projectionMatrix.clone().multiply(camera.matrixWorldInverse);

  const sun = new Vector3(...light.sun).normalize();
  const sunlit = shadowsOf(shapes, sun);
  const {
    sunColour = [1.25, 1.16, 0.98],
    sky = [0.62, 0.7, 0.86],
    ground = [0.34, 0.4, 0.34],
    rim = [0.3, 0.5, 0.85],
  } = light;
  const result = painting(size);
  const depths = new Float32Array(size.width * size.height);

  for (const { corners, triangles, material } of shapes) {
    const picture = material.map?.image as Pixels | undefined;
    const flat = material.map?.colorSpace !== SRGBColorSpace;
    const screen = corners.map(({ at }) => {
      const e = toScreen.elements;
      const w = e[3] * at.x + e[7] * at.y + e[11] * at.z + e[15];
      const place = at.clone().applyMatrix4(toScreen);
      return new Vector3((place.x * 0.5 + 0.5) * size.width, (0.5 - place.y * 0.5) * size.height, 1 / w);
    });
    for (let t = 0; t < triangles.length; t += 3) {
      const three = [triangles[t], triangles[t + 1], triangles[t + 2]];
      const [a, b, c] = three.map(index => screen[index]);
      if (a.z <= 0 || b.z <= 0 || c.z <= 0) continue;
      const front = (b.x - a.x) * (c.y - a.y) - (b.y - a.y) * (c.x - a.x) < 0;
      if (!front && material.side === 0) continue;
      const [first, second, third] = three.map(index => corners[index]);
      const blend = (pick: (corner: Corner) => number, [x, y, z]: Vec3) =>
        pick(first) * x + pick(second) * y + pick(third) * z;
      fill(size, [a, b, c], (x, y, depth, shares) => {
        const index = y * size.width + x;
        if (depth <= depths[index]) return;
        depths[index] = depth;
        const vector = (pick: (corner: Corner) => Vector3) =>
          new Vector3(
            blend(corner => pick(corner).x, shares),
            blend(corner => pick(corner).y, shares),
            blend(corner => pick(corner).z, shares),
          );
        const at = vector(corner => corner.at);
        const out = vector(corner => corner.out).normalize();
        const eye = camera.position.clone().sub(at).normalize();
        const own = picture
          ? texel(
              picture,
              blend(corner => corner.u, shares),
              blend(corner => corner.v, shares),
              flat,
            )
          : ([1, 1, 1] as Vec3);
        const facing = Math.max(0, out.dot(sun));
        const shine = facing > 0 ? sunlit(at, out) : 0;
        const half = sun.clone().add(eye).normalize();
        const gloss = (1 - material.roughness) * 0.5 * Math.max(0, out.dot(half)) ** 30 * shine;
        const edge = (1 - Math.max(0, out.dot(eye))) ** 3 * (0.4 + 0.6 * Math.max(0, out.y));
        const height = out.y * 0.5 + 0.5;
        const tint = vector(corner => corner.tint)
          .multiply(new Vector3().setFromColor(material.color))
          .toArray();
        const glow = material.emissive
          ? [material.emissive.r, material.emissive.g, material.emissive.b]
          : [0, 0, 0];
        for (let k = 0; k < 3; k++) {
          const around = ground[k] + (sky[k] - ground[k]) * height;
          const value =
            own[k] * tint[k] * (around + sunColour[k] * facing * shine) + glow[k] + gloss + rim[k] * edge;
          result.data[index * 4 + k] = shown(value);
        }
        result.data[index * 4 + 3] = 1;
      });
    }
  }
  return result;
};
