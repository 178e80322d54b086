import { type Object3D, Vector3 } from 'three';
import { assetUrl } from '../../net/content/assets.ts';
import { isBuiltInStadium } from '../../rules/match/stadium-looks.ts';
import { disposeScene } from '../models/dispose.ts';
import { gltfLoader } from '../models/gltf.ts';
import { assignLightmapAo, bakeLightmaps } from '../models/lightmaps.ts';
import { loadPlainBall } from '../models/plain-ball.ts';
import { nextFrame } from '../models/warm-up.ts';
import { firstStadium } from './looks.ts';
import {
  clearSkyAlphaTest,
  hideCrowdMeshes,
  makeNetTransparent,
  tuneNetMaterial,
  turnSkyFogOff,
} from './repairs/fix-ups.ts';
import { makeShadowPlane, SHADOW_PLANE_NAME } from './shadow-plane.ts';

/** All that a penalty needs besides its players. */
export type PitchBundle = {
  stadium: Object3D;
  net: Object3D;
  /** null when it can't be had: whoever shows a ball has a plain one. */
  ball: Object3D | null;
  /** The places that shots, cameras and figures refer to by name. */
  points: Map<string, Vector3>;
};

const loadStadiumFile = async (model: string): Promise<Object3D> => {
  const file = await gltfLoader().loadAsync(`./models/stadium/${model}/stadium.glb`);
  await assignLightmapAo(file);
  return file.scene;
};

const makeFit = async (stadium: Object3D, model: string) => {
  stadium.name = `stadium:${model}`;
  bakeLightmaps(stadium);
  turnSkyFogOff(stadium);
  clearSkyAlphaTest(stadium);
  makeNetTransparent(stadium);
  hideCrowdMeshes(stadium);
  // A test proves that those need no other repairs, which take a phone seconds.
  if (isBuiltInStadium(model)) return tuneNetMaterial(stadium);
  const [{ refitGoalNetAsync }, { liftCoplanarOverlapsAsync }] = await Promise.all([
    import('./repairs/net-refit.ts'),
    import('./repairs/overlap-lift.ts'),
  ]);
  await refitGoalNetAsync(stadium, nextFrame);
  await liftCoplanarOverlapsAsync(stadium, nextFrame);
};

/** Loads a stadium while the game runs. */
export const loadStadiumScene = async (model: string): Promise<Object3D> => {
  const stadium = await loadStadiumFile(model);
  await makeFit(stadium, model);
  return stadium;
};

const loadPoints = async () => {
  const answer = await fetch(await assetUrl('models/stadium/points.json'));
  if (!answer.ok) throw new Error(`The points of the pitch did not load: HTTP ${answer.status}`);
  const { points }: { points: Record<string, [number, number, number]> } = await answer.json();
  return new Map(Object.entries(points).map(([name, spot]) => [name, new Vector3(...spot)]));
};

/** Loads what the game needs at its start. The net belongs to the match, so the caller says how it is loaded. */
export const loadPitchBundle = async (loadGoalNet: () => Promise<Object3D>): Promise<PitchBundle> => {
  const [stadium, net, ball, points] = await Promise.all([
    loadStadiumFile(firstStadium),
    loadGoalNet(),
    loadPlainBall().catch(() => null),
    loadPoints(),
  ]);
  await makeFit(stadium, firstStadium);
  stadium.add(makeShadowPlane());
  return { stadium, net, ball, points };
};

/** Frees a stadium, but not the shadow plane, which the next one uses. */
export const disposeStadiumScene = (stadium: Object3D) => disposeScene(stadium, SHADOW_PLANE_NAME);
