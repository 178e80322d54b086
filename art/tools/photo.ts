// Takes pictures of models without a browser: with a sun and its shadows, light from the sky, and a cold light on the
// edges.
import sharp from 'sharp';
import { AnimationMixer, DoubleSide, Mesh, type Object3D, PerspectiveCamera, Texture, Vector3 } from 'three';
import { type GLTF, GLTFLoader } from 'three/addons/loaders/GLTFLoader.js';
import type { Vec3 } from './mesh.ts';
import type { Size } from './picture.ts';
import { fill, type Pixels, type Shape, shadowsOf, shapeOf, stride, texel } from './raster.ts';
import { type Painting, painting } from './relief.ts';

/** Reads a model as the game does, with its pictures as plain pixels. */
export const readModel = (bytes: Uint8Array): Promise<GLTF> => {
  const loader = new GLTFLoader();
  // A plugin's `loadTexture` comes before the loader's own, which would need a browser to decode
  // pictures.
  loader.register(parser => ({
    name: 'pixels',
    loadTexture: async index => {
      const { source, extensions } = parser.json.textures[index];
      // The WebP picture wins where the texture names one. It must lie in a buffer view of the
      // model, as a picture given by address is not fetched here.
      const image = parser.json.images[extensions?.EXT_texture_webp?.source ?? source];
      const file = (await parser.getDependency('bufferView', image.bufferView)) as ArrayBuffer;
      // Always four channels, even for a picture without opacity.
      const { data, info } = await sharp(Buffer.from(file))
        .ensureAlpha()
        .raw()
        .toBuffer({ resolveWithObject: true });
      const texture = new Texture<Pixels>({ data, width: info.width, height: info.height });
      // Keeps the link from the texture to its glTF index, as the loader does for textures it
      // makes itself.
      parser.associations.set(texture, { textures: index });
      return texture;
    },
  }));
  // The bytes may be a window onto a larger buffer, so only their own range is cut out for the
  // parser.
  const { buffer, byteOffset, byteLength } = bytes;
  return loader.parseAsync(buffer.slice(byteOffset, byteOffset + byteLength) as ArrayBuffer, '');
};

/** Puts a figure into one moment of a clip. */
export const strikePose = ({ scene, animations }: GLTF, clip: string, seconds: number) => {
  const found = animations.find(({ name }) => name === clip);
  if (!found) throw new Error(`The model has no clip "${clip}"`);
  const mixer = new AnimationMixer(scene);
  mixer.clipAction(found).play();
  // Sets the time from the clip's start, not from the last pose. The clip repeats by default, so a
  // time past its end wraps round.
  mixer.setTime(seconds);
  // Bones and nodes have moved, so their world matrices must be renewed before anything reads
  // them.
  scene.updateMatrixWorld(true);
};

/**
 * Turns linear light into sRGB values. Light above 1 is cut off at 1, and 0.5 becomes about 0.74.
 */
const shown = (value: number) =>
  value <= 0.0031 ? value * 12.92 : 1.055 * Math.min(1, value) ** (1 / 2.4) - 0.055;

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

/** Writes red, green, blue as a screen takes them, and the opacity, for one point of a shape. */
const shaderOf = (shapes: Shape[], camera: Vector3, light: Light, size: Size) => {
  const {
    sunColour = [1.25, 1.16, 0.98],
    sky = [0.62, 0.7, 0.86],
    ground = [0.34, 0.4, 0.34],
    rim = [0.3, 0.5, 0.85],
  } = light;
  const sun = new Vector3(...light.sun).normalize();
  // Transparent things cast no shadow.
  const solid = shapes.filter(({ material }) => !material.transparent);
  // The shadow map follows the longer side of the picture up to 1536: a picture of 512 by 768 gets
  // 768.
  const sunlit = shadowsOf(solid, sun, Math.min(1536, Math.max(size.width, size.height)));
  // These vectors and the arrays below are reused for every point, which spares an allocation per
  // pixel. Nothing may keep hold of them between calls.
  const [at, out, eye, half] = [new Vector3(), new Vector3(), new Vector3(), new Vector3()];
  const point = new Float32Array(stride);
  const [own, glow] = [new Float32Array(4), new Float32Array(4)];

  return (
    { corners, triangles, material }: Shape,
    triangle: number,
    a: number,
    b: number,
    back: boolean,
    into: Float32Array,
  ) => {
    const first = triangles[triangle] * stride;
    const second = triangles[triangle + 1] * stride;
    const third = triangles[triangle + 2] * stride;
    for (let k = 0; k < stride; k++) {
      // Blends the three corners by weights that add up to 1. The numbers are place (0 to 2),
      // normal (3 to 5), UV (6 and 7) and colour (8 to 10).
      point[k] = corners[first + k] * a + corners[second + k] * b + corners[third + k] * (1 - a - b);
    }
    at.fromArray(point);
    // A blend of unit normals is shorter than 1, so it is stretched again. The far side of a
    // two-sided surface is lit with its normal turned round.
    out.fromArray(point, 3).normalize();
    if (back) out.negate();
    eye.subVectors(camera, at).normalize();
    texel(material.map, point[6], point[7], own);
    texel(material.emissiveMap, point[6], point[7], glow);
    const { color, emissive, roughness = 1, metalness = 0 } = material;
    own[0] *= color.r * point[8];
    own[1] *= color.g * point[9];
    own[2] *= color.b * point[10];
    glow[0] *= emissive?.r ?? 0;
    glow[1] *= emissive?.g ?? 0;
    glow[2] *= emissive?.b ?? 0;

    const facing = Math.max(0, out.dot(sun));
    const shine = facing > 0 ? sunlit(at, out) : 0;
    const toEye = Math.max(0, out.dot(eye));
    // The highlight fades with roughness and is gone at 1. It shares `shine` with the sunlight, so
    // it vanishes in shadow too.
    const gloss =
      (1 - roughness) ** 2 * 0.9 * Math.max(0, out.dot(half.addVectors(sun, eye).normalize())) ** 30 * shine;
    // Nothing where the surface faces the camera, most at the outline, and stronger on top: at the
    // very edge 1 for a normal straight up, 0.4 for a level one.
    const edge = (1 - toEye) ** 3 * (0.4 + 0.6 * Math.max(0, out.y));
    // Metal is bright where it mirrors the sky, and dark where it mirrors the horizon.
    const mirrored = 2 * toEye * out.y - eye.y;
    // For full metal this is about 1.35 at straight up and 0.35 in the dark band round -0.3.
    // Without metalness it stays 1.
    const metal = 1 + metalness * (0.35 * mirrored - 0.55 * Math.exp(-(((mirrored + 0.3) / 0.22) ** 2)));
    for (let k = 0; k < 3; k++) {
      // Light from around goes evenly from `ground` for a normal straight down to `sky` for one
      // straight up, with the mean of both for a level one.
      const around = ground[k] + (sky[k] - ground[k]) * (out.y * 0.5 + 0.5);
      into[k] = shown(
        own[k] * metal * (around + sunColour[k] * facing * shine) + glow[k] + gloss + rim[k] * edge,
      );
    }
    into[3] = own[3] * material.opacity;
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
    // A hidden node is skipped with everything below it.
    thing.traverseVisible(node => {
      if (node instanceof Mesh) shapes.push(shapeOf(node));
    });
  }
  const camera = new PerspectiveCamera(degrees, size.width / size.height, 0.05, 500);
  camera.position.set(...from);
  camera.lookAt(new Vector3(...to));
  // Must follow `lookAt`, which sets the whole rotation anew. The roll then turns the camera about
  // its own line of sight.
  camera.rotateZ((roll * Math.PI) / 180);
  // Also renews `matrixWorldInverse`, which the next line needs.
  camera.updateMatrixWorld(true);
  const toScreen = camera.projectionMatrix.clone().multiply(camera.matrixWorldInverse);
  const shade = shaderOf(shapes, camera.position, light, size);

  const { data, ...result } = painting(size);
  // Depth is kept as 1 / w, so larger is nearer, and the initial zeros stand for endlessly far.
  const depths = new Float32Array(size.width * size.height);
  const colour = new Float32Array(4);

  type Hit = (pixel: number, depth: number, triangle: number, a: number, b: number, back: boolean) => void;
  const draw = ({ corners, triangles, material }: Shape, hit: Hit) => {
    const screen = Array.from({ length: corners.length / stride }, (_, corner) => {
      const place = new Vector3().fromArray(corners, corner * stride);
      const e = toScreen.elements;
      // Worked out by hand because `applyMatrix4` divides by w and doesn't hand it back.
      const w = e[3] * place.x + e[7] * place.y + e[11] * place.z + e[15];
      place.applyMatrix4(toScreen);
      return place.set((place.x * 0.5 + 0.5) * size.width, (0.5 - place.y * 0.5) * size.height, 1 / w);
    });
    for (let t = 0; t < triangles.length; t += 3) {
      const [a, b, c] = [screen[triangles[t]], screen[triangles[t + 1]], screen[triangles[t + 2]]];
      // A triangle with a corner behind the camera is dropped whole, not clipped.
      if (a.z <= 0 || b.z <= 0 || c.z <= 0) continue;
      // Screen y runs down, so a triangle that is counter-clockwise from the front has a negative
      // area here.
      const back = (b.x - a.x) * (c.y - a.y) - (b.y - a.y) * (c.x - a.x) > 0;
      if (back && material.side !== DoubleSide) continue;
      fill(size, a, b, c, (pixel, depth, first, second) => {
        // Equal depths must pass, since solid shapes are drawn a second time over the depths they
        // have laid down themselves.
        if (depth >= depths[pixel]) hit(pixel, depth, t, first, second, back);
      });
    }
  };

  // Depths first, so that each pixel of what is solid is shaded only once.
  const isCutOut = ({ material }: Shape) => material.alphaTest > 0;
  const solid = shapes.filter(({ material }) => !material.transparent);
  // Cut-out shapes stay out of this pass: their holes are known only after shading, and their
  // depth would hide what shows through.
  for (const shape of solid.filter(shape => !isCutOut(shape))) {
    draw(shape, (pixel, depth) => {
      depths[pixel] = depth;
    });
  }
  for (const shape of solid) {
    draw(shape, (pixel, depth, triangle, a, b, back) => {
      shade(shape, triangle, a, b, back, colour);
      // Leaves before the depth is written, so that a hole doesn't block things behind it.
      if (colour[3] < shape.material.alphaTest) return;
      depths[pixel] = depth;
      colour[3] = 1;
      data.set(colour, pixel * 4);
    });
  }
  // Comes last, to blend over the finished solid things. No depth is written, so transparent
  // shapes don't hide each other and blend in the order they were found.
  for (const shape of shapes.filter(({ material }) => material.transparent)) {
    draw(shape, (pixel, _, triangle, a, b, back) => {
      shade(shape, triangle, a, b, back, colour);
      const cover = colour[3];
      colour[3] = 1;
      // Opacity builds up by the same rule as colour: two layers of 0.5 over nothing give 0.5,
      // then 0.75.
      for (let k = 0; k < 4; k++) data[pixel * 4 + k] += (colour[k] - data[pixel * 4 + k]) * cover;
    });
  }
  return { ...result, data };
};
