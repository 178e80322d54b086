import {
  type Camera,
  type Light,
  type Material,
  type Mesh,
  type Object3D,
  type Scene,
  type Texture,
  Vector4,
  type WebGLRenderer,
} from 'three';
import { materialsOf, texturesIn } from './parts.ts';

/** How many milliseconds of a frame the game spends on work that can wait. */
export const SLICE_MS = 6;
const HIDDEN_PAGE_FRAME_MS = 50;

/** Resolves with the next animation frame. A hidden page gets none, so there it resolves after a short time. */
export const nextFrame = (): Promise<void> =>
  new Promise(resolve => {
    const timer = setTimeout(resolve, HIDDEN_PAGE_FRAME_MS);
    requestAnimationFrame(() => {
      clearTimeout(timer);
      resolve();
    });
  });

export const texturesOf = (root: Object3D): Texture[] => {
  const textures = new Set<Texture>();
  root.traverse(node => {
    for (const material of materialsOf(node as { material?: Material })) {
      for (const texture of texturesIn(material)) textures.add(texture);
    }
  });
  return [...textures];
};

const uploaded = new WeakSet<Texture>();

const awaitsUpload = (texture: Texture) =>
  !uploaded.has(texture) && texture.userData.gpuUploaded !== true && Boolean(texture.image);

/**
 * Returns a function to call between pieces of work. It waits for the next frame once they have taken their share
 * of this one.
 */
export const makeBreather = (sliceMs = SLICE_MS) => {
  let began = performance.now();
  return async () => {
    if (performance.now() - began <= sliceMs) return;
    await nextFrame();
    began = performance.now();
  };
};

/**
 * Compiles the shaders of some objects and uploads their textures before they are seen, a little in each frame.
 */
export const warmUp = async (
  renderer: WebGLRenderer,
  scene: Scene,
  camera: Camera,
  roots: Object3D[],
  sliceMs = SLICE_MS,
) => {
  const compiled: Promise<unknown>[] = [];
  for (const root of roots) {
    compiled.push(renderer.compileAsync(root, camera, scene)); // The browser compiles several shaders at once.
    await nextFrame();
  }
  await Promise.all(compiled);
  const breathe = makeBreather(sliceMs);
  // The first question to a shader takes long. Asked here, it doesn't hold up the frame that draws with it.
  for (const program of renderer.info.programs ?? []) {
    program.getUniforms();
    await breathe();
  }
  for (const texture of roots.flatMap(texturesOf)) {
    if (!awaitsUpload(texture)) continue;
    renderer.initTexture(texture);
    uploaded.add(texture);
    await breathe();
  }
};

/** Draws an object once without showing it, so that its first real frame finds everything on the GPU. */
export const primeOffscreen = (renderer: WebGLRenderer, scene: Scene, camera: Camera, root: Object3D) => {
  const hidden = scene.children.filter(child => child.visible && !(child as Light).isLight);
  const culled: Object3D[] = [];
  root.traverse(node => {
    if ((node as Mesh).isMesh && node.frustumCulled) culled.push(node);
  });
  const { shadowMap, autoClear } = renderer;
  const { autoUpdate } = shadowMap;
  const scissorTest = renderer.getScissorTest();
  const scissor = renderer.getScissor(new Vector4());
  const { color, depth } = renderer.state.buffers;

  for (const child of hidden) child.visible = false;
  for (const node of culled) node.frustumCulled = false;
  scene.add(root);
  shadowMap.autoUpdate = false;
  renderer.autoClear = false;
  renderer.setScissorTest(true);
  renderer.setScissor(0, 0, 1, 1);
  for (const buffer of [color, depth]) {
    buffer.setMask(false);
    buffer.setLocked(true);
  }
  try {
    renderer.render(scene, camera);
  } finally {
    for (const buffer of [color, depth]) {
      buffer.setLocked(false);
      buffer.setMask(true);
    }
    renderer.setScissor(scissor);
    renderer.setScissorTest(scissorTest);
    renderer.autoClear = autoClear;
    shadowMap.autoUpdate = autoUpdate;
    root.removeFromParent();
    for (const node of culled) node.frustumCulled = true;
    for (const child of hidden) child.visible = true;
  }
};
