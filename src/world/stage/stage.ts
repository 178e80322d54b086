import { Group, type PerspectiveCamera, type Scene, Vector3, type WebGLRenderer } from 'three';
import { clamp, smoothstep } from '../../base/numbers.ts';
import { leastPixels } from './anchor-box.ts';
import { StageBackdrop } from './backdrop.ts';
import { StageCamera } from './camera.ts';
import { CoveredSide } from './covered-side.ts';
import { StageGround } from './ground.ts';
import { StageLights } from './lights.ts';
import { OpenStageView, stageFov } from './open-view.ts';
import type { StageHandle, StageView } from './view.ts';

export type StageDeps = {
  scene: Scene;
  camera: PerspectiveCamera;
  renderer: WebGLRenderer;
  onFrame(callback: (dt: number) => void): () => void;
  /** Whether the graphics setting is low: nothing is blurred then. */
  low(): boolean;
};

const glideSeconds = 0.45;

const towards = (value: number, goal: number, step: number) => clamp(goal, value - step, value + step);

const glowCentre = new Vector3();

/**
 * Shows figures, items and cups inside an element of the page. It has no scene or renderer of its own: for each
 * render it borrows the game's camera and lights, and puts them back afterwards.
 */
export class Stage {
  private readonly deps: StageDeps;
  private readonly camera: StageCamera;
  private readonly lights: StageLights;
  private readonly backdrop = new StageBackdrop();
  private readonly ground = new StageGround();
  private readonly covered = new CoveredSide();
  /** The part of the canvas that is drawn, in pixels from its left; null for all of it. */
  private seenWidth: number | null = null;
  private readonly actors = Object.assign(new Group(), { name: 'stage-actors' });
  private readonly viewport = { width: 0, height: 0 };
  private readonly beforeRenderBefore: Scene['onBeforeRender'];
  private readonly afterRenderBefore: Scene['onAfterRender'];
  private readonly listening = new AbortController();
  private current: OpenStageView | null = null;
  private stopFrames: (() => void) | null = null;
  /** Whether the stage has borrowed camera and lights, which it gives back when the next render has ended. */
  private armed = false;
  /** How far the camera has come on its way, from 0 to 1. */
  private glide = 1;
  private fromHome = true;
  /** How far the scene is blurred, and how far the studio has covered it. */
  private amount = 0;
  private roomMix = 0;

  constructor(deps: StageDeps) {
    const { scene } = deps;
    this.deps = deps;
    this.camera = new StageCamera(deps.camera);
    this.lights = new StageLights(scene);
    const { signal } = this.listening;
    const captureAgain = () => this.backdrop.invalidate();
    addEventListener('resize', captureAgain, { signal });
    deps.renderer.domElement.addEventListener('webglcontextrestored', captureAgain, { signal });
    this.beforeRenderBefore = scene.onBeforeRender;
    scene.onBeforeRender = (...parts) => {
      this.beforeRenderBefore.apply(scene, parts);
      this.drawOnlySeen();
    };
    this.afterRenderBefore = scene.onAfterRender;
    scene.onAfterRender = (...parts) => {
      this.afterRender();
      this.afterRenderBefore.apply(scene, parts);
    };
  }

  get view(): StageHandle | null {
    return this.current;
  }

  /** Whether something still moves, so that every frame must be drawn. */
  get busy(): boolean {
    const view = this.current;
    if (!view) return false;
    return (
      this.glide < 1 || view.moving || this.amount !== amountOf(view) || this.roomMix !== roomMixOf(view)
    );
  }

  /** Whether the studio hides the whole scene, so that nothing of it needs to move. */
  get coversScene(): boolean {
    return this.roomMix === 1;
  }

  /** Whether a part of the last picture is missing, so that it can't stay when the page goes that hid it. */
  get drewPart(): boolean {
    return this.seenWidth !== null;
  }

  /** Compiles the stage's own shaders, so that its first opening doesn't stall. */
  async warm() {
    const { renderer, scene, camera } = this.deps;
    const compile = async (part: Group | StageBackdrop['mesh']) => renderer.compileAsync(part, camera, scene);
    await Promise.allSettled([this.backdrop.mesh, this.ground.group].map(compile));
  }

  open(request: StageView): StageHandle {
    if (request.actors.length === 0) throw new Error('stage: a view needs something to show');
    this.fromHome = !this.current || this.current.closing;
    while (this.current) this.release(this.current); // Whoever is told that a view has closed may open another.
    this.disarm();
    this.backdrop.invalidate();
    this.camera.readHome();
    this.startGlide();
    this.deps.scene.add(this.backdrop.mesh, this.ground.group, this.actors);
    const view = new OpenStageView(request, {
      actors: this.actors,
      home: this.camera.homePosition,
      project: point => this.camera.project(point),
      close: (closed, immediate) => this.close(closed, immediate),
    });
    this.current = view;
    this.covered.open(request.anchor);
    this.lights.gather();
    // Takes its place in the frame anew, so that it comes after everything else that moves the camera.
    this.stopFrames?.();
    this.stopFrames = this.deps.onFrame(dt => this.frame(dt));
    view.tellChange();
    return view;
  }

  /** Called before a render outside the loop, which would otherwise show the scene without the stage. */
  prepareExtraRender() {
    this.frame(0);
  }

  dispose() {
    if (this.current) this.finish(this.current);
    this.listening.abort();
    this.backdrop.dispose();
    this.ground.dispose();
    this.deps.scene.onBeforeRender = this.beforeRenderBefore;
    this.deps.scene.onAfterRender = this.afterRenderBefore;
  }

  private close(view: OpenStageView, immediate: boolean) {
    if (view.closed) return;
    if (immediate) this.finish(view);
    else if (!view.closing) {
      view.beginClosing();
      this.startGlide();
    }
  }

  private startGlide() {
    this.camera.startGlide();
    this.glide = 0;
  }

  private release(view: OpenStageView) {
    view.release();
    this.current = null;
    view.request.onClosed?.();
  }

  /** Releases a view and, unless another has opened meanwhile, leaves the scene. */
  private finish(view: OpenStageView) {
    this.release(view);
    if (this.current) return;
    this.disarm();
    this.stopFrames?.();
    this.stopFrames = null;
    this.covered.close();
    this.seenWidth = null;
    this.deps.scene.remove(this.backdrop.mesh, this.ground.group, this.actors);
    this.backdrop.free();
    this.camera.forget();
    this.amount = this.roomMix = 0;
  }

  private frame(dt: number) {
    const { current: view, viewport } = this;
    if (!view) return;
    this.disarm();
    viewport.width = innerWidth;
    viewport.height = innerHeight;
    // Once another screen lies over this one, its picture is drawn a last time, and whole.
    const box = view.box.read() ?? (view.closing || this.drewPart ? view.box.last : null);
    this.seenWidth = view.closing ? null : this.covered.seenWidth(dt, viewport);
    if (!box || Math.min(viewport.width, viewport.height) < leastPixels) {
      if (view.closing || !view.request.anchor.isConnected) this.finish(view);
      return;
    }

    const low = this.deps.low();
    const step = dt / glideSeconds;
    this.glide = Math.min(1, this.glide + step);
    this.amount = towards(this.amount, amountOf(view), step);
    this.roomMix = towards(this.roomMix, roomMixOf(view), low ? 1 : step);
    this.actors.visible = view.inRoom
      ? this.roomMix > 0.35
      : !view.closing && (!this.fromHome || this.glide > 0.6);
    view.step(dt);
    view.tellChange();
    if (view.closed) return; // A listener has closed the view.

    this.camera.readHome();
    this.camera.glide(
      view.closing ? null : view.frame(viewport, box),
      stageFov,
      smoothstep(this.glide),
      viewport,
    );
    const strength = smoothstep(Math.max(this.amount, this.roomMix));
    const room = smoothstep(this.roomMix);
    this.ground.place(view.stand.spot, view.cast, !low && this.lights.castShadows, strength);
    this.ground.room(room, view.look.floor, view.group, view.stand.toCamera, view.orbit.yaw);
    // The picture of the scene is taken before the lights are moved, so that it shows the scene's own light.
    this.backdrop.mesh.visible = !low || room === 1;
    if (this.backdrop.mesh.visible) this.drawBackdrop(view, room);
    this.camera.see(this.backdrop.mesh.visible ? 'stage' : 'both');
    this.lights.shine(view, strength, room);
    this.armed = true;
  }

  private drawBackdrop({ inRoom, closing, stand, look, group }: OpenStageView, room: number) {
    const { backdrop } = this;
    const { renderer, scene, camera } = this.deps;
    const { x: width, y: height } = backdrop.size(renderer);
    if (room < 1) {
      // While the studio fades in, one picture of the scene is enough.
      const fading = inRoom && !closing;
      const key = `${width} ${height} ${fading ? 'room' : this.camera.poseKey}`;
      const settled = fading || (this.glide === 1 && !closing);
      if (!settled || !backdrop.hasCapture(key)) backdrop.capture(renderer, scene, camera, key);
    }
    backdrop.focus(camera, stand.spot, stand.toCamera, smoothstep(this.amount), look.focus);
    glowCentre.copy(group.foot).y += 0.55 * group.height;
    this.camera.toScreenShare(glowCentre);
    backdrop.room(room, look.room, glowCentre.x, glowCentre.y);
  }

  /** Spares a weak phone the pixels that nobody sees. */
  private drawOnlySeen() {
    if (!this.armed || this.seenWidth === null) return;
    const { renderer } = this.deps;
    renderer.setScissor(0, 0, this.seenWidth, this.viewport.height);
    renderer.setScissorTest(true);
  }

  private disarm() {
    if (!this.armed) return;
    this.armed = false;
    this.deps.renderer.setScissorTest(false);
    this.camera.goHome();
    this.lights.restore();
  }

  private afterRender() {
    if (!this.armed) return;
    this.disarm();
    if (this.current?.closing && !this.busy) this.finish(this.current);
  }
}

const amountOf = ({ closing }: OpenStageView) => (closing ? 0 : 1);
const roomMixOf = ({ closing, inRoom }: OpenStageView) => (inRoom && !closing ? 1 : 0);
