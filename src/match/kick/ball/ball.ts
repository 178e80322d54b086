import {
  Group,
  Mesh,
  MeshStandardMaterial,
  type Object3D,
  SkinnedMesh,
  SphereGeometry,
  Vector3,
} from 'three';
import { clone as cloneWithSkeleton } from 'three/addons/utils/SkeletonUtils.js';
import { ballSkinFits } from '../../../rules/items/ball-fits.ts';
import { ballRadius, type ShotParams, type Vec3 } from '../../../sim/index.ts';
import { meshesOf } from '../../../world/models/parts.ts';
import type { ShotFlight } from './flight.ts';

/** The name of the ball that a match item puts in place of the usual one. */
const itemBallName = 'itemfx-gridiron';

const spins = {
  straight: 14,
  /** Per m/s² of curve. */
  curved: 6,
  net: 8.7,
  woodworkMost: 28,
  /** Share of its spin that the ball loses a second in the air, exponential. */
  airDecay: 0.6,
};

/** Stands in when the ball's model didn't load, so that there is still a ball to kick. */
const plainBall = (): Object3D =>
  new Mesh(new SphereGeometry(ballRadius, 24, 16), new MeshStandardMaterial({ roughness: 0.5 }));

/** The match ball: its place, its spin, and the skin it wears. */
export class BallView {
  readonly mesh = new Group();
  private readonly defaultModel: Object3D;
  private model: Object3D;
  private id: string | null = null;
  private readonly axis = new Vector3(1, 0, 0);
  private rate = 0;
  private netSpun = false;

  constructor(defaultModel: Object3D | null) {
    this.defaultModel = defaultModel ?? plainBall();
    for (const mesh of meshesOf(this.defaultModel)) mesh.castShadow = true;
    this.model = this.defaultModel;
    this.mesh.name = 'match-ball';
    this.mesh.add(this.model);
  }

  /** null while the plain ball is shown. */
  get modelId() {
    return this.id;
  }

  /** A copy of the plain ball, for another scene. */
  plainCopy(): Object3D {
    const copy = this.defaultModel.clone();
    copy.visible = true;
    return copy;
  }

  /** Shows a ball skin, or the plain ball unless both are given. */
  setModel(id: string | null, model: Object3D | null) {
    const wanted = id && model ? id : null;
    if (wanted === this.id) return;
    const replaced = this.mesh.children.some(
      ({ name, userData }) => name === itemBallName && userData.itemFx,
    );
    this.mesh.remove(this.model);
    if (this.id !== null) disposeSkeletons(this.model);
    this.model = wanted && model ? dressedBall(wanted, model) : this.defaultModel;
    this.id = wanted;
    this.model.visible = !replaced;
    this.mesh.add(this.model);
  }

  place({ x, y, z }: Readonly<Vec3>) {
    this.mesh.position.set(x, y, z);
  }

  reset(point: Readonly<Vec3>) {
    this.place(point);
    this.rate = 0;
    this.netSpun = false;
  }

  // --- Spin ---------------------------------------------------------------------------------------------------

  kicked({ velocity, curveAccel }: Pick<ShotParams, 'velocity' | 'curveAccel'>) {
    if (curveAccel === 0) {
      this.axis.set(-velocity.z, 0, velocity.x).normalize();
      this.rate = spins.straight;
    } else {
      this.axis.set(0, -Math.sign(curveAccel), 0);
      this.rate = Math.abs(curveAccel) * spins.curved;
    }
  }

  /** The net turns the ball over, but only once a flight. */
  touchedNet() {
    if (this.netSpun) return;
    this.netSpun = true;
    this.axis.set(1, 0, 0);
    this.rate = spins.net;
  }

  roll({ x, z }: Readonly<Vec3>) {
    const speed = Math.hypot(x, z);
    if (speed < 0.0001) {
      this.rate = 0;
      return;
    }
    this.axis.set(z / speed, 0, -x / speed);
    this.rate = speed / ballRadius;
  }

  grip(velocity: Readonly<Vec3>) {
    this.roll(velocity);
  }

  /** Spins as the flight has it now; called once a frame. */
  turn(flight: Pick<ShotFlight, 'ball' | 'settle'>, dt: number) {
    const { ball, settle } = flight;
    if (ball.caught) return;
    const { woodwork3d, woodworkState } = ball;
    if (settle) {
      if (settle.atRest) this.rate = 0;
      else if (settle.grounded) this.roll(settle.vel);
      else this.rate *= Math.exp(-spins.airDecay * dt);
    } else if (woodwork3d && woodworkState?.hitWoodwork) {
      this.spinOffWoodwork(woodworkState.atRest || ball.finished, woodworkState.omega);
    }
    if (this.rate !== 0) this.mesh.rotateOnWorldAxis(this.axis, this.rate * dt);
  }

  private spinOffWoodwork(stopped: boolean, { x, y, z }: Readonly<Vec3>) {
    const rate = Math.hypot(x, y, z);
    if (stopped || rate < 0.0001) {
      this.rate = 0;
      return;
    }
    this.axis.set(-x / rate, y / rate, -z / rate);
    this.rate = Math.min(rate, spins.woodworkMost);
  }
}

const dressedBall = (id: string, model: Object3D): Object3D => {
  const skin = cloneWithSkeleton(model);
  skin.name = `match-ball:${id}`;
  for (const mesh of meshesOf(skin)) {
    mesh.castShadow = true;
    mesh.userData.matchBall = id;
    if (mesh instanceof SkinnedMesh) mesh.frustumCulled = false;
  }
  const fit = ballSkinFits[id];
  if (fit) {
    const [x, y, z] = fit.center;
    skin.scale.multiplyScalar(fit.scale);
    skin.position.set(
      skin.position.x - x * fit.scale,
      skin.position.y - y * fit.scale,
      skin.position.z - z * fit.scale,
    );
  }
  return skin;
};

/**
 * Disposes of the skeletons alone: a skin's geometry and materials belong to the cache that it was cloned from.
 */
const disposeSkeletons = (root: Object3D) => {
  const skeletons = new Set(
    meshesOf(root).flatMap(mesh => (mesh instanceof SkinnedMesh ? [mesh.skeleton] : [])),
  );
  for (const skeleton of skeletons) skeleton.dispose();
};
