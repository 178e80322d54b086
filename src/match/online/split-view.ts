/*
 * Draws a second picture over the scene's normal render: two halves, each from a camera on one
 * figure's head. The constructor wraps the scene's two render hooks, so from then on an ordinary
 * `render` call also draws the halves, through nested renders of the same scene. `update` must run
 * before each frame, because it moves the cameras and the clock from which the wipe is worked out.
 * `stop` gives the scene its earlier hooks back.
 */
import { Color, type Object3D, type Scene, Vector2, Vector3, Vector4, type WebGLRenderer } from 'three';
import {
  SplitLensCamera,
  splitGap,
  splitRects,
  splitSetup,
  wipeProgress,
} from '../kick/camera/split-screen.ts';
import type { KickRole } from '../kick/figures/kicker.ts';

export type Filmed = { root: Object3D; role: KickRole };

const headHeight = 1.6;
/**
 * Scratch values, shared by both head cameras and by `update` and `drawHalves`. Each user fills
 * them before reading, so nothing may rely on them from one call to the next.
 */
const aim = new Vector3();
const size = new Vector2();
const saved = { viewport: new Vector4(), scissor: new Vector4(), colour: new Color() };

/** A camera that follows one figure's head. */
class HeadCam {
  private readonly root: Object3D;
  private readonly head: Object3D | undefined;
  private readonly lens: SplitLensCamera;

  constructor({ root, role }: Filmed) {
    this.root = root;
    this.head = root.getObjectByName('Bip01_Head');
    this.lens = new SplitLensCamera(splitSetup().lens[role]);
  }

  get camera() {
    return this.lens.camera;
  }

  update(dt: number, aspect: number) {
    // A figure without that bone is filmed at its root's place. The height there is replaced, not
    // added to, so a raised root still gives 1.6.
    if (this.head) this.head.getWorldPosition(aim);
    else this.root.getWorldPosition(aim).setY(headHeight);
    this.lens.aim(aim, dt, aspect).updateMatrixWorld();
  }
}

/**
 * Shows both players' reactions side by side. It draws during the scene's own rendering, so the loop needn't know
 * of it.
 */
export class SplitReaction {
  private readonly scene: Scene;
  private readonly left: HeadCam;
  private readonly right: HeadCam;
  /**
   * The hooks found on the scene. They still run, in the main pass and again for each half that is
   * drawn.
   */
  private readonly before: Scene['onBeforeRender'];
  private readonly after: Scene['onAfterRender'];
  private ms = 0;
  /**
   * True while the halves are rendered. These renders call the same hooks, which without this flag
   * would draw halves within halves without end.
   */
  private ownPass = false;

  constructor(scene: Scene, mine: Filmed, other: Filmed) {
    this.scene = scene;
    this.left = new HeadCam(mine);
    this.right = new HeadCam(other);
    this.before = scene.onBeforeRender;
    this.after = scene.onAfterRender;
    // three.js calls this before it gathers what is visible, so a scene hidden here costs the main
    // pass hardly anything.
    scene.onBeforeRender = (...args) => {
      this.before.apply(scene, args);
      if (!this.ownPass && this.wipe >= 1) scene.visible = false; // The halves cover the whole picture.
    };
    scene.onAfterRender = (...args) => {
      if (!this.ownPass) this.drawHalves(args[0]);
      this.after.apply(scene, args);
    };
  }

  get wipe() {
    return wipeProgress(this.ms);
  }

  update(dt: number, renderer: WebGLRenderer) {
    const { x: width, y: height } = renderer.getSize(size);
    this.ms += Math.max(0, dt) * 1000;
    // Each half gets the full height and half of the width left beside the gap. The lower limits
    // keep the ratio above zero and finite for a canvas without size.
    const aspect = Math.max(1, (width - splitGap) / 2) / Math.max(1, height);
    this.left.update(dt, aspect);
    this.right.update(dt, aspect);
  }

  stop() {
    this.scene.onBeforeRender = this.before;
    this.scene.onAfterRender = this.after;
    this.scene.visible = true;
  }

  private drawHalves(renderer: WebGLRenderer) {
    const { scene } = this;
    const { shadowMap } = renderer;
    const { autoUpdate } = shadowMap;
    const scissorTest = renderer.getScissorTest();
    const alpha = renderer.getClearAlpha();
    renderer.getViewport(saved.viewport);
    renderer.getScissor(saved.scissor);
    renderer.getClearColor(saved.colour);
    renderer.getSize(size);
    const rects = splitRects(size.x, size.y, this.wipe);
    this.ownPass = true;
    // The main pass may have hidden it, and the nested renders need it.
    scene.visible = true;
    try {
      renderer.setScissorTest(true);
      if (rects.gap.h > 0) {
        renderer.setScissor(rects.gap.x, rects.gap.y, rects.gap.w, rects.gap.h);
        renderer.setClearColor(0x000000, 1);
        renderer.clear(true, true, false);
        // Put back before the halves are drawn, since a render may clear its own area with this
        // colour.
        renderer.setClearColor(saved.colour, alpha);
      }
      // The right half hangs from the top of its strip: with a height of 800 and `h` at 200 its
      // viewport starts at -600 and ends at 200, and the scissor hides the rest.
      for (const side of ['left', 'right'] as const) {
        const { x, y, w, h } = rects[side];
        if (h <= 0) continue;
        // Each half slides in at its full size. Squeezed into the part that shows, the picture would be distorted.
        renderer.setViewport(x, side === 'left' ? y : h - size.y, w, size.y);
        renderer.setScissor(x, y, w, h);
        renderer.render(scene, this[side].camera);
        // Shadow maps are seen from the lights, not the camera, so the second half can use those
        // of the first.
        shadowMap.autoUpdate = false;
      }
    } finally {
      // Restored even if a render throws, or later frames would be cut to the last half's strip.
      shadowMap.autoUpdate = autoUpdate;
      renderer.setViewport(saved.viewport);
      renderer.setScissor(saved.scissor);
      renderer.setScissorTest(scissorTest);
      renderer.setClearColor(saved.colour, alpha);
      this.ownPass = false;
    }
  }
}
