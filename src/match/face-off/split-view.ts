import {
  AlwaysDepth,
  BufferAttribute,
  BufferGeometry,
  DoubleSide,
  Mesh,
  MeshBasicMaterial,
  OrthographicCamera,
  type PerspectiveCamera,
  Scene,
  Vector2,
  Vector4,
  type WebGLRenderer,
} from 'three';
import { fovForAspect } from '../../world/camera/presets.ts';
import { faceOffTiming, faceOffWipeRects, type WipeRect } from './choreography.ts';

export type Half = { camera: PerspectiveCamera; lensDeg: number };

/** Draws a scene from two cameras side by side, with a slanted seam, over whatever the main camera has drawn. */
export class SplitView {
  /** Seconds since the halves began to slide in. */
  seconds = 0;
  private readonly scene: Scene;
  private readonly left: Half;
  private readonly right: Half;
  private readonly unhook: () => void;
  private drawing = false;
  private readonly size = new Vector2();
  private readonly viewport = new Vector4();
  private readonly scissor = new Vector4();
  // A triangle in the depth buffer alone, which keeps the right half from drawing on the left side of the slanted
  // seam.
  private readonly corners = new BufferAttribute(
    new Float32Array([-1.01, 1.01, 0.99, -1, 1.01, 0.99, -1.01, -1.01, 0.99]),
    3,
  );
  private readonly mask = new Mesh(
    new BufferGeometry().setAttribute('position', this.corners),
    new MeshBasicMaterial({ colorWrite: false, depthFunc: AlwaysDepth, side: DoubleSide }),
  );
  private readonly maskScene = new Scene().add(this.mask);
  private readonly maskCamera = new OrthographicCamera(-1, 1, 1, -1, -1, 1);

  constructor(scene: Scene, left: Half, right: Half) {
    this.scene = scene;
    this.left = left;
    this.right = right;
    this.mask.frustumCulled = false;
    const { onBeforeRender, onAfterRender } = scene;
    scene.onBeforeRender = (...frame) => {
      onBeforeRender.apply(scene, frame);
      // Once the halves cover the whole picture, drawing the main camera's would be wasted.
      if (this.drawsOver(frame[0]) && this.seconds >= faceOffTiming.wipe) scene.visible = false;
    };
    scene.onAfterRender = (...frame) => {
      if (this.drawsOver(frame[0])) this.draw(frame[0]);
      onAfterRender.apply(scene, frame);
    };
    this.unhook = () => Object.assign(scene, { onBeforeRender, onAfterRender, visible: true });
  }

  dispose() {
    this.unhook();
    this.mask.geometry.dispose();
    this.mask.material.dispose();
  }

  private drawsOver(renderer: WebGLRenderer) {
    return !this.drawing && renderer.getRenderTarget() === null;
  }

  private draw(renderer: WebGLRenderer) {
    const { autoClear, shadowMap } = renderer;
    const { autoUpdate } = shadowMap;
    const scissorTest = renderer.getScissorTest();
    renderer.getViewport(this.viewport);
    renderer.getScissor(this.scissor);
    const { x: width, y: height } = renderer.getSize(this.size);
    const { left, right, over } = faceOffWipeRects(width, height, this.seconds);
    this.scene.visible = true;
    this.drawing = true;
    try {
      renderer.setScissorTest(true);
      if (this.frame(renderer, this.left, left)) renderer.render(this.scene, this.left.camera);
      if (this.frame(renderer, this.right, right))
        this.drawRight(renderer, (2 * over) / (right.x1 - right.x0));
    } finally {
      this.drawing = false;
      renderer.autoClear = autoClear;
      shadowMap.autoUpdate = autoUpdate;
      renderer.setViewport(this.viewport);
      renderer.setScissor(this.scissor);
      renderer.setScissorTest(scissorTest);
    }
  }

  private drawRight(renderer: WebGLRenderer, seamShare: number) {
    const { scene } = this;
    const { background } = scene;
    renderer.autoClear = false;
    renderer.shadowMap.autoUpdate = false;
    renderer.clearDepth();
    this.corners.setX(1, -1 + 2 * seamShare).needsUpdate = true;
    renderer.render(this.maskScene, this.maskCamera);
    // With a background colour the scene would clear the picture first, and the seam with it.
    scene.background = null;
    renderer.render(scene, this.right.camera);
    scene.background = background;
  }

  /** False while nothing of this half is on the screen. */
  private frame(renderer: WebGLRenderer, { camera, lensDeg }: Half, { x0, y0, x1, y1 }: WipeRect) {
    const { x: fullWidth, y: height } = this.size;
    const [width, top, bottom] = [x1 - x0, Math.max(0, y0), Math.min(height, y1)];
    if (width <= 0 || bottom <= top) return false;
    camera.fov = fovForAspect(lensDeg, fullWidth / height);
    camera.aspect = width / height;
    camera.near = 0.3;
    camera.far = 300;
    camera.updateProjectionMatrix();
    renderer.setViewport(x0, height - y1, width, height);
    renderer.setScissor(x0, height - bottom, width, bottom - top);
    return true;
  }
}
