/*
 * Lays two nested boxes along the goal's crossbar, a core inside a larger additive glow, and
 * pulses their opacity as time passes. `flash` only sets a level; `update` turns that level into
 * extra brightness and thickness and lets it fade. After `dispose` the other two calls do nothing.
 */
import { AdditiveBlending, BoxGeometry, Group, Mesh, MeshBasicMaterial, type Scene } from 'three';
import { physicsTuning } from '../../sim/index.ts';

const { left, right, top } = physicsTuning.goal;
const width = Math.max(1, right - left);

/** The glowing crossbar of matches in which hitting it counts double. */
export class CrossbarFx {
  private readonly group = new Group();
  private readonly core = new Mesh(
    new BoxGeometry(width, 0.13, 0.14),
    new MeshBasicMaterial({ color: '#FFD60A', transparent: true, opacity: 0.82, depthWrite: false }),
  );
  private readonly glow = new Mesh(
    new BoxGeometry(width + 0.16, 0.28, 0.28),
    new MeshBasicMaterial({
      color: '#FF6B2C',
      transparent: true,
      opacity: 0.34,
      blending: AdditiveBlending,
      depthWrite: false,
    }),
  );
  private elapsed = 0;
  private level = 0;
  private disposed = false;

  constructor(scene: Scene) {
    this.group.name = 'fun-crossbar-fx';
    this.group.position.set(0, top + 0.03, 0.04);
    this.core.renderOrder = 5;
    this.glow.renderOrder = 4;
    this.group.add(this.core, this.glow);
    scene.add(this.group);
  }

  flash() {
    if (!this.disposed) this.level = 1;
  }

  update(dt: number) {
    if (this.disposed) return;
    const step = Math.max(0, dt);
    this.elapsed += step;
    // Fades a full flash in 1 / 1.4, about 0.71 seconds. A new hit sets the level back to 1, so
    // hits never add up.
    this.level = Math.max(0, this.level - 1.4 * step);
    const pulse = 0.5 + 0.5 * Math.sin(3.8 * this.elapsed);
    // At rest this swings between 0.68 and 0.9. With a fresh flash the sum could reach 1.2, hence
    // the cap.
    this.core.material.opacity = Math.min(1, 0.68 + 0.22 * pulse + 0.3 * this.level);
    this.glow.material.opacity = Math.min(0.88, 0.24 + 0.18 * pulse + 0.45 * this.level);
    const swell = 1 + 0.22 * this.level;
    this.glow.scale.set(1, swell, swell);
  }

  dispose() {
    if (this.disposed) return;
    this.disposed = true;
    this.group.removeFromParent();
    // Leaving the scene does not free what three.js holds on the GPU.
    for (const { geometry, material } of [this.core, this.glow]) {
      geometry.dispose();
      material.dispose();
    }
  }
}
