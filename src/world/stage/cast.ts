import { Box3, type Object3D, Vector3 } from 'three';
import { radians } from '../../base/numbers.ts';
import { shadowOnlyLayer } from '../air/shadow-layers.ts';
import { stageLayer } from './layer.ts';
import type { StageSubject, SubjectSize } from './view.ts';

/** Where the subjects stand, and which way they are seen from. */
export type Stand = {
  spot: Vector3;
  toCamera: Vector3;
  /** The viewer's right. */
  right: Vector3;
  /** The turn about the upright axis with which a subject faces the camera. */
  front: number;
};

const sceneMasks = [1, 1 << shadowOnlyLayer];
const stageMasks = sceneMasks.map(mask => mask << stageLayer);
const leastSize = 0.05;

const measure = (object: Object3D, { x, y, z }: Vector3): SubjectSize => {
  const box = new Box3().setFromObject(object);
  if (box.isEmpty()) return { height: 1, radius: 0.5 };
  const { min, max } = box;
  return {
    height: Math.max(leastSize, max.y - y),
    radius: Math.max(leastSize, x - min.x, max.x - x, z - min.z, max.z - z),
  };
};

/** One subject for as long as it is on the stage. */
export class StageCast {
  readonly actor: StageSubject;
  readonly place = new Vector3();
  /** Metres to the right of the spot. */
  readonly across: number;
  readonly restYaw: number;
  private readonly size: SubjectSize;
  /** Each object that was moved to the stage's layer, with the pass in which it was last seen. */
  private readonly lifted = new Map<Object3D, number>();
  private pass = 0;
  private seen = 0;

  constructor(actor: StageSubject, { spot, toCamera, right, front }: Stand, actors: Object3D) {
    const { object, at, yaw = 0 } = actor;
    this.actor = actor;
    if (!actor.borrowed) {
      object.position
        .copy(spot)
        .addScaledVector(right, at?.x ?? 0)
        .addScaledVector(toCamera, at?.z ?? 0);
      object.rotation.set(0, front + radians(yaw), 0);
      actors.add(object);
    }
    object.getWorldPosition(this.place);
    this.across = this.place.clone().sub(spot).dot(right);
    this.restYaw = object.rotation.y;
    this.size = actor.size ?? measure(object, this.place);
    this.lift();
  }

  get height() {
    return this.size.height;
  }
  get radius() {
    return this.size.radius;
  }

  /** Updates the subject. What that adds to it is moved to the stage's layer before it is drawn. */
  update(dt: number) {
    this.actor.update?.(dt);
    this.lift();
  }

  release() {
    const { actor } = this;
    for (const node of this.lifted.keys()) this.lower(node);
    if (actor.borrowed) {
      actor.object.rotation.y = this.restYaw;
      return;
    }
    actor.object.removeFromParent();
    actor.dispose?.();
  }

  private lift() {
    this.pass += 1;
    this.seen = 0;
    this.actor.object.traverse(this.liftNode);
    if (this.seen === this.lifted.size) return;
    for (const [node, pass] of this.lifted) if (pass !== this.pass) this.lower(node);
  }

  private readonly liftNode = (node: Object3D) => {
    if (sceneMasks.includes(node.layers.mask)) node.layers.mask <<= stageLayer;
    else if (!this.lifted.has(node)) return;
    this.lifted.set(node, this.pass);
    this.seen += 1;
  };

  private lower(node: Object3D) {
    if (stageMasks.includes(node.layers.mask)) node.layers.mask >>= stageLayer;
    this.lifted.delete(node);
  }
}
