import type { Camera, Object3D, Scene, WebGLRenderer } from 'three';
import { materialsOf, meshesOf, texturesIn } from '../../world/models/parts.ts';
import { bodyMeshesOf, isMainMesh } from '../body/meshes.ts';
import { PictureTexture } from '../paint/picture-texture.ts';
import { whenFrameAllows } from './jobs.ts';

/** Where a figure will be drawn. */
export type OutfitView = { renderer: WebGLRenderer; scene: Scene; camera: Camera };

export const shownTextures = (objects: readonly Object3D[]) => [
  ...new Set(
    objects
      .flatMap(meshesOf)
      .filter(({ userData }) => !userData.canvasOnly)
      .flatMap(materialsOf)
      .flatMap(texturesIn),
  ),
];

export const uploadTextures = ({ renderer }: OutfitView, objects: readonly Object3D[]) => {
  for (const texture of shownTextures(objects)) renderer.initTexture(texture);
};

const paintedMeshesOf = (root: Object3D) => bodyMeshesOf(root).filter(isMainMesh);

/** Draws a body's pictures a layer at a time, as the frames have room for it. */
export const drawBodyAhead = async (root: Object3D) => {
  let drawing = true;
  const drawSome = () => {
    const textures = shownTextures(paintedMeshesOf(root));
    drawing = textures.some(texture => texture instanceof PictureTexture && texture.drawAhead());
  };
  while (drawing) await whenFrameAllows(drawSome);
};

export const uploadBodyTextures = (view: OutfitView, root: Object3D) =>
  uploadTextures(view, paintedMeshesOf(root));

/** Never fails: a shader that can't be compiled ahead is compiled when it is first drawn. */
export const compileShaders = async ({ renderer, scene, camera }: OutfitView, object: Object3D) => {
  try {
    await renderer.compileAsync(object, camera, scene);
  } catch {
    // The frame that first draws it takes longer.
  }
};
