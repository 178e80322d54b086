// Writes glTF binary files: parts with their surfaces, an optional rig, and clips.
import {
  type Accessor,
  type Buffer,
  Document,
  type Material,
  type Node,
  NodeIO,
  type Scene,
  type Skin,
  type Texture,
  type TypedArray,
  VertexLayout,
} from '@gltf-transform/core';
import { KHRMaterialsUnlit } from '@gltf-transform/extensions';
import type { Mesh, Vec3 } from './mesh.ts';

export type Quaternion = [number, number, number, number];

export type Picture = { name: string; bytes: Uint8Array; type?: 'image/webp' | 'image/png' };

export type Surface = {
  name: string;
  /** linear RGB and opacity */
  colour?: [number, number, number, number];
  picture?: Picture;
  /** glows by itself, linear RGB */
  glow?: Vec3;
  glowPicture?: Picture;
  /** baked light, read through the second UV set */
  light?: Picture;
  roughness?: number;
  metalness?: number;
  alpha?: 'OPAQUE' | 'MASK' | 'BLEND';
  alphaCutoff?: number;
  doubleSided?: boolean;
  unlit?: boolean;
  extras?: Record<string, unknown>;
};

export type Joint = { name: string; parent: string | null; at: Vec3; turn?: Quaternion };

export type Track = {
  node: string;
  path: 'translation' | 'rotation' | 'scale';
  /** seconds */
  times: number[];
  values: number[];
};
export type Clip = { name: string; tracks: Track[] };

/** A mesh on a node of its own; `parent` names another part's node or a joint. */
export type Part = {
  name: string;
  mesh?: Mesh;
  surface?: Surface;
  parent?: string;
  at?: Vec3;
  turn?: Quaternion;
  scale?: Vec3;
  /** hangs on the rig; the mesh then needs joints and weights */
  skinned?: boolean;
  extras?: Record<string, unknown>;
};

export type Model = {
  parts: Part[];
  rig?: Joint[];
  /** column-major matrices, one a joint; made from the rig's rest pose when missing */
  inverseBinds?: number[][];
  clips?: Clip[];
};

/**
 * Numbers are rounded to what one can see, because their last digits are what compresses worst. All meshes of a model
 * are rounded in the same steps, so that parts that touch go on touching.
 */
const steps = {
  /** an eighth of a millimetre */
  near: 2 ** -13,
  /** a millimetre, for what fills a stadium */
  far: 2 ** -10,
  normal: 2 ** -8,
  weight: 2 ** -8,
  /** an eighth of a pixel in the largest pictures */
  picture: 2 ** -13,
  /** of the 32,767 of a whole turn: less than a thirtieth of a degree */
  turn: 8,
};
const farFromMetres = 10;

/** A file that is being written. Parts and clips find joints and other parts by their names. */
type Draft = {
  document: Document;
  buffer: Buffer;
  scene: Scene;
  nodes: Map<string, Node>;
  skin: Skin | null;
  textures: Map<Picture, Texture>;
  materials: Map<Surface, Material>;
};

export const writeGlb = async ({ parts, rig = [], inverseBinds, clips = [] }: Model): Promise<Uint8Array> => {
  const document = new Document();
  const draft: Draft = {
    document,
    buffer: document.createBuffer(),
    scene: document.createScene(),
    nodes: new Map(),
    skin: null,
    textures: new Map(),
    materials: new Map(),
  };
  if (rig.length) addRig(draft, rig, inverseBinds);
  const isFar = parts.some(({ mesh }) => mesh?.positions.some(value => Math.abs(value) > farFromMetres));
  for (const part of parts) addPart(draft, part, isFar ? steps.far : steps.near);
  for (const clip of clips) addClip(draft, clip);

  // The game rewrites single vertex lists, such as the rippling net's: each needs its own stretch of memory.
  return new NodeIO()
    .setVertexLayout(VertexLayout.SEPARATE)
    .registerExtensions([KHRMaterialsUnlit])
    .writeBinary(document);
};

const addList = (
  { document, buffer }: Draft,
  type: 'SCALAR' | 'VEC2' | 'VEC3' | 'VEC4' | 'MAT4',
  numbers: TypedArray,
  { normalized = false } = {},
) => document.createAccessor().setType(type).setBuffer(buffer).setNormalized(normalized).setArray(numbers);

const inSteps = (values: number[], step: number) =>
  Float32Array.from(values, value => Math.round(value / step) * step);

/** Turns as whole numbers up to 32,767, which stands for 1. */
const turnsAsIntegers = (values: number[]) =>
  Int16Array.from(values, value => Math.min(32767, Math.round((value * 32767) / steps.turn) * steps.turn));

const asIndices = (corners: number[]) =>
  corners.some(corner => corner > 65534) ? new Uint32Array(corners) : new Uint16Array(corners);

/** Three linear shares a vertex, as four bytes. */
const asBytes = (colours: number[]) => {
  const bytes = new Uint8Array((colours.length / 3) * 4).fill(255);
  for (const [k, value] of colours.entries()) {
    bytes[Math.floor(k / 3) * 4 + (k % 3)] = Math.round(Math.min(1, value) * 255);
  }
  return bytes;
};

const addRig = (draft: Draft, rig: Joint[], inverseBinds?: number[][]) => {
  const { document, nodes, scene } = draft;
  const joints = rig.map(({ name, at, turn = [0, 0, 0, 1] }) =>
    document.createNode(name).setTranslation(at).setRotation(turn),
  );
  for (const joint of joints) nodes.set(joint.getName(), joint);
  for (const [k, { name, parent }] of rig.entries()) {
    const above = parent === null ? scene : nodes.get(parent);
    if (!above) throw new Error(`joint ${name}: no parent ${parent}`);
    above.addChild(joints[k]);
  }
  const binds = inverseBinds ?? joints.map(joint => inverseOf(joint.getWorldMatrix()));
  draft.skin = document
    .createSkin('rig')
    .setSkeleton(joints[0])
    .setInverseBindMatrices(addList(draft, 'MAT4', new Float32Array(binds.flat())));
  for (const joint of joints) draft.skin.addJoint(joint);
};

const addPart = (draft: Draft, part: Part, step: number) => {
  const { document, nodes, scene, skin } = draft;
  const { name, mesh, surface, at = [0, 0, 0], turn = [0, 0, 0, 1], scale = [1, 1, 1] } = part;
  const node = document.createNode(name).setTranslation(at).setRotation(turn).setScale(scale);
  if (part.extras) node.setExtras(part.extras);
  nodes.set(name, node);
  const parent = part.parent ? nodes.get(part.parent) : scene;
  if (!parent) throw new Error(`part ${name}: no parent ${part.parent} before it`);
  parent.addChild(node);
  if (!mesh) return;

  const primitive = addPrimitive(draft, mesh, step, { lit: !surface?.unlit });
  if (part.skinned) {
    if (!mesh.joints || !mesh.weights || !skin)
      throw new Error(`part ${name}: skinned without weights or rig`);
    primitive
      .setAttribute('JOINTS_0', addList(draft, 'VEC4', new Uint8Array(mesh.joints)))
      .setAttribute('WEIGHTS_0', addList(draft, 'VEC4', inSteps(mesh.weights, steps.weight)));
    node.setSkin(skin);
  }
  if (surface) primitive.setMaterial(materialOf(draft, surface));
  node.setMesh(document.createMesh(name).addPrimitive(primitive));
};

/** What is not `lit` needs no normals. */
const addPrimitive = (draft: Draft, mesh: Mesh, step: number, { lit }: { lit: boolean }) => {
  const { positions, triangles, uvs, normals, uvs2, colours } = mesh;
  const primitive = draft.document
    .createPrimitive()
    .setAttribute('POSITION', addList(draft, 'VEC3', inSteps(positions, step)))
    .setIndices(addList(draft, 'SCALAR', asIndices(triangles)));
  const add = (name: string, type: 'VEC2' | 'VEC3', numbers: Float32Array<ArrayBuffer>) =>
    primitive.setAttribute(name, addList(draft, type, numbers));
  if (uvs.length) add('TEXCOORD_0', 'VEC2', inSteps(uvs, steps.picture));
  if (lit) add('NORMAL', 'VEC3', inSteps(normals, steps.normal));
  if (uvs2) add('TEXCOORD_1', 'VEC2', inSteps(uvs2, steps.picture));
  if (colours) {
    primitive.setAttribute('COLOR_0', addList(draft, 'VEC4', asBytes(colours), { normalized: true }));
  }
  return primitive;
};

const textureOf = ({ document, textures }: Draft, picture: Picture) => {
  const known = textures.get(picture);
  if (known) return known;
  const texture = document
    .createTexture(picture.name)
    .setImage(picture.bytes as Uint8Array<ArrayBuffer>)
    .setMimeType(picture.type ?? 'image/webp');
  textures.set(picture, texture);
  return texture;
};

const materialOf = (draft: Draft, surface: Surface) => {
  const known = draft.materials.get(surface);
  if (known) return known;
  const { picture, glowPicture, light } = surface;
  const material = draft.document
    .createMaterial(surface.name)
    .setBaseColorFactor(surface.colour ?? [1, 1, 1, 1])
    .setRoughnessFactor(surface.roughness ?? 0.8)
    .setMetallicFactor(surface.metalness ?? 0)
    .setEmissiveFactor(surface.glow ?? (glowPicture ? [1, 1, 1] : [0, 0, 0]))
    .setAlphaMode(surface.alpha ?? 'OPAQUE')
    .setDoubleSided(surface.doubleSided ?? false);
  if (surface.alphaCutoff !== undefined) material.setAlphaCutoff(surface.alphaCutoff);
  if (picture) material.setBaseColorTexture(textureOf(draft, picture));
  if (glowPicture) material.setEmissiveTexture(textureOf(draft, glowPicture));
  if (light) {
    material.setOcclusionTexture(textureOf(draft, light)).getOcclusionTextureInfo()!.setTexCoord(1);
  }
  const extras = { ...(light && { lightmap: true }), ...surface.extras };
  if (Object.keys(extras).length) material.setExtras(extras);
  if (surface.unlit) {
    const unlit = draft.document.createExtension(KHRMaterialsUnlit).createUnlit();
    material.setExtension('KHR_materials_unlit', unlit);
  }
  draft.materials.set(surface, material);
  return material;
};

/** Tracks with the same moments share one list of them. */
const addClip = (draft: Draft, { name, tracks }: Clip) => {
  const { document, nodes } = draft;
  const animation = document.createAnimation(name);
  const timeLists = new Map<string, Accessor>();
  for (const { node: target, path, times, values } of tracks) {
    const node = nodes.get(target);
    if (!node) throw new Error(`clip ${name}: no node ${target}`);
    const moments = timeLists.get(times.join()) ?? addList(draft, 'SCALAR', new Float32Array(times));
    timeLists.set(times.join(), moments);
    const sampler = document
      .createAnimationSampler()
      .setInput(moments)
      .setOutput(
        path === 'rotation'
          ? addList(draft, 'VEC4', turnsAsIntegers(values), { normalized: true })
          : addList(draft, 'VEC3', inSteps(values, steps.near)),
      )
      .setInterpolation(times.length > 1 ? 'LINEAR' : 'STEP');
    const channel = document.createAnimationChannel().setTargetNode(node).setTargetPath(path);
    animation.addSampler(sampler).addChannel(channel.setSampler(sampler));
  }
};

/** Inverse of a matrix without skew, as a rig's rest pose gives it. */
const inverseOf = (m: number[]): number[] => {
  const size = [0, 4, 8].map(c => m[c] ** 2 + m[c + 1] ** 2 + m[c + 2] ** 2);
  const rows = [0, 1, 2].map(c => [0, 1, 2].map(r => m[c * 4 + r] / size[c]));
  const moved = rows.map(row => -(row[0] * m[12] + row[1] * m[13] + row[2] * m[14]));
  return [0, 1, 2].flatMap(c => [rows[0][c], rows[1][c], rows[2][c], 0]).concat(moved, 1);
};
