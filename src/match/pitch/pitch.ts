import type { Object3D, Scene } from 'three';

/** Who can have the pitch: practice, a match against others, watching, the preview of the match buttons. */
export type PitchTenant = {
  readonly group: Object3D;
  /** Whether a kick is under way, which needs a high frame rate. */
  readonly highAction: boolean;
  resize(): void;
  /** Called when the pitch is no longer this tenant's: everything that they show there must stop. */
  ended(): void;
};

/**
 * The place in the game's one scene where kicks are played. It has one tenant at a time, and taking it ends
 * whoever had it: `pitch.take(scene); … pitch.leave(scene);`.
 */
export class Pitch {
  private readonly scene: Scene;
  private tenant: PitchTenant | null = null;
  private isShown = false;

  constructor(scene: Scene) {
    this.scene = scene;
  }

  /** Who plays or shows something there; null while it is empty. */
  get current() {
    return this.tenant;
  }

  take(next: PitchTenant) {
    if (next === this.tenant) return;
    if (this.tenant) this.leave(this.tenant);
    this.tenant = next;
    this.draw();
  }

  /** For the tenant itself. Called with anybody else, it changes nothing. */
  leave(tenant: PitchTenant) {
    if (tenant !== this.tenant) return;
    this.tenant = null;
    tenant.group.removeFromParent();
    tenant.ended();
  }

  /** The lobby stands in the same scene: while the lobby shows, the tenant is taken out. */
  show(shown: boolean) {
    this.isShown = shown;
    this.draw();
  }

  /**
   * A tenant that isn't shown is taken out of the scene. Otherwise its figures' bones would still be placed on
   * each frame.
   */
  private draw() {
    if (!this.tenant) return;
    if (this.isShown) this.scene.add(this.tenant.group);
    else this.tenant.group.removeFromParent();
  }
}
