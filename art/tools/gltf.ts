// Writes glTF binary files: parts with their surfaces, an optional rig, and clips.
import {
  type Accessor,
  Document,
  type Material,
  type Node,
  NodeIO,
  type Texture,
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

const inSteps = (values: number[], step: number) => values.map(value => Math.round(value / step) * step);

const turnAsInteger = (value: number) =>
  Math.min(32767, Math.round((value * 32767) / steps.turn) * steps.turn);

export const writeGlb = async ({ parts, rig = [], inverseBinds, clips = [] }: Model): Promise<Uint8Array> => {
  const document = new Document();
  const buffer = document.createBuffer();
  const scene = document.createScene();
  const nodes = new Map<string, Node>();
  const list = (
    values: number[],
    type: (typeof Accessor.Type)[keyof typeof Accessor.Type],
    array: 'f' | 'i' | 'b' | 's',
  ) =>
    document
      .createAccessor()
      .setType(type)
      .setBuffer(buffer)
      .setNormalized(array === 's')
      .setArray(
        array === 'f'
          ? new Float32Array(values)
          : array === 's'
            ? Int16Array.from(values, turnAsInteger)
            : array === 'b'
              ? new Uint8Array(values)
              : Math.max(0, ...maxOf(values)) > 65534
                ? new Uint32Array(values)
                : new Uint16Array(values),
      );

  for (const joint of rig) {
    const node = document.createNode(joint.name).setTranslation(joint.at);
    if (joint.turn) node.setRotation(joint.turn);
    nodes.set(joint.name, node);
  }
  for (const joint of rig) {
    const parent = joint.parent === null ? scene : nodes.get(joint.parent);
    if (!parent) throw new Error(`joint ${joint.name}: no parent ${joint.parent}`);
    parent.addChild(nodes.get(joint.name)!);
  }
  const skin = rig.length ? document.createSkin('rig') : null;
  if (skin) {
    const binds = inverseBinds ?? rig.map(joint => inverseOf(nodes.get(joint.name)!.getWorldMatrix()));
    for (const joint of rig) skin.addJoint(nodes.get(joint.name)!);
    skin.setSkeleton(nodes.get(rig[0].name)!).setInverseBindMatrices(list(binds.flat(), 'MAT4', 'f'));
  }

  const textures = new Map<Picture, Texture>();
  const textureOf = (picture: Picture) => {
    let texture = textures.get(picture);
    if (!texture) {
      texture = document
        .createTexture(picture.name)
        .setImage(picture.bytes as Uint8Array<ArrayBuffer>)
        .setMimeType(picture.type ?? 'image/webp');
      textures.set(picture, texture);
    }
    return texture;
  };
  const materials = new Map<Surface, Material>();
  const materialOf = (surface: Surface) => {
    let material = materials.get(surface);
    if (material) return material;
    material = document
      .createMaterial(surface.name)
      .setBaseColorFactor(surface.colour ?? [1, 1, 1, 1])
      .setRoughnessFactor(surface.roughness ?? 0.8)
      .setMetallicFactor(surface.metalness ?? 0)
      .setAlphaMode(surface.alpha ?? 'OPAQUE')
      .setDoubleSided(surface.doubleSided ?? false);
    if (surface.alphaCutoff !== undefined) material.setAlphaCutoff(surface.alphaCutoff);
    if (surface.picture) material.setBaseColorTexture(textureOf(surface.picture));
    if (surface.glow) material.setEmissiveFactor(surface.glow);
    if (surface.glowPicture) {
      material
        .setEmissiveTexture(textureOf(surface.glowPicture))
        .setEmissiveFactor(surface.glow ?? [1, 1, 1]);
    }
    if (surface.light) {
      material.setOcclusionTexture(textureOf(surface.light)).getOcclusionTextureInfo()!.setTexCoord(1);
    }
    const extras = { ...(surface.light ? { lightmap: true } : {}), ...surface.extras };
    if (Object.keys(extras).length) material.setExtras(extras);
    if (surface.unlit) {
      material.setExtension('KHR_materials_unlit', document.createExtension(KHRMaterialsUnlit).createUnlit());
    }
    materials.set(surface, material);
    return material;
  };

  const isFar = parts.some(({ mesh }) => mesh?.positions.some(value => Math.abs(value) > farFromMetres));
  const place = isFar ? steps.far : steps.near;
  for (const part of parts) {
    const node = document
      .createNode(part.name)
      .setTranslation(part.at ?? [0, 0, 0])
      .setRotation(part.turn ?? [0, 0, 0, 1])
      .setScale(part.scale ?? [1, 1, 1]);
    if (part.extras) node.setExtras(part.extras);
    nodes.set(part.name, node);
    const parent = part.parent ? nodes.get(part.parent) : scene;
    if (!parent) throw new Error(`part ${part.name}: no parent ${part.parent} before it`);
    parent.addChild(node);
    if (!part.mesh) continue;
    const { mesh } = part;
    const primitive = document
      .createPrimitive()
      .setAttribute('POSITION', list(inSteps(mesh.positions, place), 'VEC3', 'f'))
      .setIndices(list(mesh.triangles, 'SCALAR', 'i'));
    const onPicture = (uvs: number[]) => list(inSteps(uvs, steps.picture), 'VEC2', 'f');
    if (mesh.uvs.length) primitive.setAttribute('TEXCOORD_0', onPicture(mesh.uvs));
    // An unlit surface needs no normals.
    if (!part.surface?.unlit)
      primitive.setAttribute('NORMAL', list(inSteps(mesh.normals, steps.normal), 'VEC3', 'f'));
    if (mesh.uvs2) primitive.setAttribute('TEXCOORD_1', onPicture(mesh.uvs2));
    if (mesh.colours) {
      const colours = Array.from({ length: mesh.colours.length / 3 }, (_, v) =>
        [...mesh.colours!.slice(v * 3, v * 3 + 3), 1].map(value => Math.round(Math.min(1, value) * 255)),
      );
      primitive.setAttribute('COLOR_0', list(colours.flat(), 'VEC4', 'b').setNormalized(true));
    }
    if (part.skinned) {
      if (!mesh.joints || !mesh.weights || !skin)
        throw new Error(`part ${part.name}: skinned without weights or rig`);
      primitive
        .setAttribute('JOINTS_0', list(mesh.joints, 'VEC4', 'b'))
        .setAttribute('WEIGHTS_0', list(inSteps(mesh.weights, steps.weight), 'VEC4', 'f'));
      node.setSkin(skin);
    }
    if (part.surface) primitive.setMaterial(materialOf(part.surface));
    node.setMesh(document.createMesh(part.name).addPrimitive(primitive));
  }

  for (const clip of clips) {
    const animation = document.createAnimation(clip.name);
    const timeLists = new Map<string, Accessor>();
    for (const track of clip.tracks) {
      const node = nodes.get(track.node);
      if (!node) throw new Error(`clip ${clip.name}: no node ${track.node}`);
      const key = track.times.join();
      const times = timeLists.get(key) ?? list(track.times, 'SCALAR', 'f');
      timeLists.set(key, times);
      const sampler = document
        .createAnimationSampler()
        .setInput(times)
        .setOutput(
          track.path === 'rotation'
            ? list(track.values, 'VEC4', 's')
            : list(inSteps(track.values, steps.near), 'VEC3', 'f'),
        )
        .setInterpolation(track.times.length > 1 ? 'LINEAR' : 'STEP');
      const channel = document.createAnimationChannel().setTargetNode(node).setTargetPath(track.path);
      animation.addSampler(sampler).addChannel(channel.setSampler(sampler));
    }
  }

  // The game rewrites single vertex lists, such as the rippling net's: each needs its own stretch of memory.
  return new NodeIO()
    .setVertexLayout(VertexLayout.SEPARATE)
    .registerExtensions([KHRMaterialsUnlit])
    .writeBinary(document);
};

const maxOf = (values: number[]) => [values.reduce((most, value) => Math.max(most, value), 0)];

/** Inverse of a matrix without skew, as a rig's rest pose gives it. */
const inverseOf = (m: number[]): number[] => {
  const size = [0, 4, 8].map(c => m[c] ** 2 + m[c + 1] ** 2 + m[c + 2] ** 2);
  const rows = [0, 1, 2].map(c => [0, 1, 2].map(r => m[c * 4 + r] / size[c]));
  const moved = rows.map(row => -(row[0] * m[12] + row[1] * m[13] + row[2] * m[14]));
  return [0, 1, 2].flatMap(c => [rows[0][c], rows[1][c], rows[2][c], 0]).concat(moved, 1);
};
