/*
 * Shows light and plays late sounds where the ball met a pipe, all of it timed by the dt given to
 * update. Each call of ring takes two meshes, from the spare pool if it can, and puts them in the
 * group; update animates them and hands them back when the ring has run out. Late sounds wait in a
 * list of their own and count down in the same update, so nothing moves or sounds unless it is
 * called every frame.
 */
import {
  AdditiveBlending,
  type BufferGeometry,
  type Camera,
  CircleGeometry,
  DoubleSide,
  Group,
  Mesh,
  MeshBasicMaterial,
  RingGeometry,
} from 'three';
import type { Vec3 } from '../../../sim/index.ts';
import { playSound, type SoundId } from '../../../sound/sounds.ts';

const ringSeconds = 0.65;
const flashSeconds = 0.25;

type GlowMesh = Mesh<BufferGeometry, MeshBasicMaterial>;
type Ring = { ring: GlowMesh; flash: GlowMesh; age: number; delay: number; size: number };
type Ding = { left: number; sound: SoundId; rate: number; volume: number };

/**
 * Starts fast and ends gently: a share of 0.5 already gives 0.75.
 */
const settled = (share: number) => 1 - (1 - share) ** 2;

/**
 * Each mesh has a material of its own, because colour and opacity differ from one to the next,
 * while the shapes are shared. Without the depth test the pipe can't hide the part of a ring that
 * lies inside or behind it.
 */
const glowMesh = (shape: BufferGeometry): GlowMesh => {
  const material = new MeshBasicMaterial({
    transparent: true,
    opacity: 0,
    blending: AdditiveBlending,
    side: DoubleSide,
    forceSinglePass: true,
    depthTest: false,
    depthWrite: false,
  });
  return Object.assign(new Mesh(shape, material), { renderOrder: 20, frustumCulled: false });
};

/** Rings of light on the pipes where the ball has touched them, and their late echoes. */
export class WoodworkRings {
  readonly group = new Group();
  private readonly ringShape = new RingGeometry(0.72, 1, 48);
  private readonly flashShape = new CircleGeometry(1, 32);
  /** Drawn once, invisibly, so that the first hit needn't wait for its shader. */
  readonly primer = glowMesh(this.flashShape);
  /**
   * Meshes that are out of the group but keep their material for the next ring.
   */
  private readonly spare: GlowMesh[] = [];
  private rings: Ring[] = [];
  private dings: Ding[] = [];

  constructor() {
    this.group.name = 'woodwork-fx';
    // Even at zero opacity a first draw gets the shader compiled; after it the primer hides
    // itself. It isn't part of the group, so the owner has to add it to the scene.
    this.primer.onAfterRender = () => {
      this.primer.visible = false;
    };
  }

  ring(point: Readonly<Vec3>, colour: string, delay = 0, size = 1) {
    const glow = (shape: BufferGeometry, color: string): GlowMesh => {
      const mesh = this.spare.pop() ?? glowMesh(shape);
      // A spare mesh may have served as the other shape, so the geometry is set every time.
      mesh.geometry = shape;
      mesh.material.color.set(color);
      // Stays hidden until update has set its scale and opacity, which for a delayed ring takes
      // more than a frame.
      mesh.visible = false;
      mesh.position.set(point.x, point.y, point.z);
      this.group.add(mesh);
      return mesh;
    };
    const ring = glow(this.ringShape, colour);
    const flash = glow(this.flashShape, '#FFFFFF');
    this.rings.push({ ring, flash, age: 0, delay, size });
  }

  dingLater(seconds: number, sound: SoundId, rate: number, volume: number) {
    this.dings.push({ left: seconds, sound, rate, volume });
  }

  update(dt: number, camera: Camera) {
    // Comes before the early return, since a sound can still be due when no ring is left.
    if (this.dings.length > 0) this.ringOut(dt);
    if (this.rings.length === 0) return;
    for (const effect of this.rings) {
      const { ring, flash, delay, size } = effect;
      effect.age += dt;
      const age = effect.age - delay;
      // The cap matters below: a negative base raised to 1.5 would give NaN.
      const spread = Math.min(1, age / ringSeconds);
      const burst = Math.min(1, age / flashSeconds);
      // At size 1 and half its life the ring has a scale of 0.12 + 0.5 × 0.75 = 0.495 and an
      // opacity of about 0.35.
      show(ring, age, ringSeconds, size * (0.12 + 0.5 * settled(spread)), (1 - spread) ** 1.5, camera);
      show(flash, age, flashSeconds, size * (0.1 + 0.16 * settled(burst)), 0.95 * (1 - burst), camera);
    }
    this.rings = this.rings.filter(effect => {
      // The ring outlasts its flash, so its life decides when both go back to the pool.
      const isShown = effect.age - effect.delay < ringSeconds;
      if (!isShown) this.drop(effect);
      return isShown;
    });
  }

  clear() {
    for (const effect of this.rings) this.drop(effect);
    this.rings = [];
    this.dings = [];
  }

  dispose() {
    // Moves the meshes still in use to the spares, so that the loop below disposes of their
    // materials too.
    this.clear();
    for (const mesh of [this.primer, ...this.spare.splice(0)]) mesh.removeFromParent().material.dispose();
    this.ringShape.dispose();
    this.flashShape.dispose();
    this.group.removeFromParent();
  }

  private drop({ ring, flash }: Ring) {
    this.spare.push(ring.removeFromParent(), flash.removeFromParent());
  }

  private ringOut(dt: number) {
    this.dings = this.dings.filter(ding => {
      ding.left -= dt;
      if (ding.left > 0) return true;
      playSound(ding.sound, { rate: ding.rate, volume: ding.volume });
      return false;
    });
  }
}

/**
 * Copying the camera's rotation turns the flat shape towards the viewer, as long as neither has a
 * rotated parent.
 */
const show = (mesh: GlowMesh, age: number, life: number, scale: number, opacity: number, camera: Camera) => {
  mesh.visible = age >= 0 && age < life;
  if (!mesh.visible) return;
  mesh.scale.setScalar(scale);
  mesh.material.opacity = opacity;
  mesh.quaternion.copy(camera.quaternion);
};
