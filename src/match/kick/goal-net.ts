/*
 * Loads the goal net, gives it the shape and tint of a stadium, and passes ball hits and the
 * keeper's view on to its motion and its fade. Until loading is done the module variables are
 * null: hits and fades then do nothing, while the last stadium asked for is remembered and applied
 * at the end. Shaping and motion write into the same array of vertex positions, so a new shape
 * must also be made known to the motion.
 */
import {
  type BufferAttribute,
  Color,
  DoubleSide,
  DynamicDrawUsage,
  LinearFilter,
  LinearMipmapLinearFilter,
  type Material,
  type Mesh,
  type MeshBasicMaterial,
  type Object3D,
  type PerspectiveCamera,
  RepeatWrapping,
} from 'three';
import type { Vec3 } from '../../sim/index.ts';
import { gltfLoader } from '../../world/models/gltf.ts';
import { assignLightmapAo, bakeLightmaps } from '../../world/models/lightmaps.ts';
import { steadyNetMaterial } from '../../world/models/net-material.ts';
import { meshesOf, meshMaterials } from '../../world/models/parts.ts';
import { KeeperNetFade } from './net-fade.ts';
import { netLookFor } from './net-looks.ts';
import { NetMotion, readGoalClip } from './net-motion.ts';
import { type NetProfile, shapeNet } from './net-shape.ts';

/** The one net, which every stadium shares. */
let net: Object3D | null = null;
let wantedStadium: string | null = null;
let motion: NetMotion | null = null;
let fade: KeeperNetFade | null = null;
/**
 * Lets `applyNetStadium` find the motion by its mesh, for whichever scene it is given.
 */
const motions = new WeakMap<Mesh, NetMotion>();

/**
 * Hits and the drawn motion must use this same clock, since the time of one is measured against
 * the other.
 */
const seconds = () => performance.now() / 1000;

/**
 * Returns the attribute's live array, not a copy, so writing to it changes the geometry. A missing
 * attribute, another number type or another item size gives null.
 */
const floats = (attribute: unknown, itemSize: number): Float32Array | null => {
  const { array, itemSize: size } = (attribute ?? {}) as Partial<BufferAttribute>;
  return array instanceof Float32Array && size === itemSize ? array : null;
};

export const prepareNetMaterial = (material: Material) => {
  material.transparent = true;
  material.alphaTest = 0;
  // Threads that wrote depth could hide what is drawn after them, the net's own far side included.
  material.depthWrite = false;
  material.side = DoubleSide;
  material.forceSinglePass = true; // A second pass for the back sides adds nothing to threads, and costs time.
  steadyNetMaterial(material);
  const { map } = material as MeshBasicMaterial;
  if (!map) return;
  map.wrapS = RepeatWrapping;
  map.wrapT = RepeatWrapping;
  map.minFilter = LinearMipmapLinearFilter;
  map.magFilter = LinearFilter;
};

/** Lets the net move with the clip that its model brings along. */
export const attachNetMotion = (scene: Object3D): NetMotion | null => {
  const mesh = meshesOf(scene).find(({ userData }) => userData.goalClip);
  const attribute = mesh?.geometry.attributes.position as BufferAttribute | undefined;
  const positions = floats(attribute, 3);
  if (!mesh || !attribute || !positions) return null;
  const clip = readGoalClip(mesh.userData, attribute.count);
  if (!clip) return null;
  const moving = new NetMotion(clip, positions);
  attribute.setUsage(DynamicDrawUsage);
  // Runs only when the mesh is about to be drawn, so a net out of sight costs nothing. The buffer
  // is marked for upload only if `write` reports a change.
  mesh.onBeforeRender = () => {
    if (moving.write(seconds(), positions)) attribute.needsUpdate = true;
  };
  motions.set(mesh, moving);
  return moving;
};

export const applyNetStadium = (scene: Object3D, stadium: string): NetProfile => {
  const { profile, tint } = netLookFor(stadium);
  for (const mesh of meshesOf(scene)) {
    const { geometry } = mesh;
    const { position, uv } = geometry.attributes;
    const positions = floats(position, 3);
    // Only a reported change leads to uploads and new bounds. With the old bounds, the reshaped
    // net could be culled while it is still in view.
    if (positions && shapeNet(profile, positions, floats(uv, 2))) {
      position.needsUpdate = true;
      if (uv) uv.needsUpdate = true;
      geometry.computeBoundingBox();
      geometry.computeBoundingSphere();
      motions.get(mesh)?.setRestPositions(positions);
    }
  }
  for (const material of meshMaterials(scene)) {
    const { color } = material as MeshBasicMaterial;
    // Materials without a colour are passed over.
    if (color instanceof Color) color.set(tint);
  }
  return profile;
};

export const loadGoalNet = async (): Promise<Object3D> => {
  const file = await gltfLoader().loadAsync('./models/goal/net.glb');
  await assignLightmapAo(file);
  const { scene } = file;
  bakeLightmaps(scene);
  for (const material of meshMaterials(scene)) prepareNetMaterial(material);
  motion = attachNetMotion(scene);
  fade = new KeeperNetFade(scene);
  net = scene;
  // Comes after `attachNetMotion`, so that the mesh is already in `motions` and its motion
  // receives the new rest positions.
  if (wantedStadium !== null) applyNetStadium(scene, wantedStadium);
  return scene;
};

/** Shapes and tints the net for a stadium, now or as soon as the net has loaded. */
export const setNetStadium = (stadium: string): NetProfile => {
  wantedStadium = stadium;
  // The profile comes from the same look either way, so the caller needn't know whether the net
  // has loaded.
  return net ? applyNetStadium(net, stadium) : netLookFor(stadium).profile;
};

/** To be called when the ball has hit the net here; `inward` when it came from inside the goal. */
export const rippleNet = (point: Readonly<Vec3>, speed: number, inward: boolean) => {
  motion?.hit(point, speed, inward, seconds());
};

export const updateKeeperNetFade = (
  enabled: boolean,
  camera: PerspectiveCamera,
  keeper: Object3D,
  ball: Object3D | null,
  dt: number,
  goalHit = false,
) => fade?.update(enabled, camera, keeper, ball, dt, goalHit);

export const resetKeeperNetFade = () => fade?.reset();
