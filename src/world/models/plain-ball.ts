import type { Object3D } from 'three';
import { gltfLoader } from './gltf.ts';
import { materialsOf, meshesOf } from './parts.ts';

let model: Promise<Object3D> | null = null;

/** A new ball of the plain kind. Its materials are its own, since balls fade; shape and picture belong to all. */
export const loadPlainBall = async (): Promise<Object3D> => {
  model ??= gltfLoader()
    .loadAsync('./models/ball/ball.glb')
    .then(({ scene }) => scene);
  try {
    const ball = (await model).clone();
    for (const mesh of meshesOf(ball)) {
      const own = materialsOf(mesh).map(material => material.clone());
      mesh.material = own.length === 1 ? own[0] : own;
      mesh.castShadow = true;
    }
    return ball;
  } catch (error) {
    model = null; // The next one that is wanted tries again.
    throw error;
  }
};
