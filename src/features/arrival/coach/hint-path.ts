import {
  type Camera,
  ConeGeometry,
  Group,
  InstancedMesh,
  Matrix4,
  Mesh,
  MeshBasicMaterial,
  QuadraticBezierCurve3,
  Quaternion,
  SphereGeometry,
  Vector3,
} from 'three';
import { goalMouthHeight, goalWidth, penaltySpot } from '../../../sim/index.ts';

export type LessonStep = 'kick' | 'save' | 'win';
type ScreenPoint = { x: number; y: number };

const DOTS = 16;
/** The share of the path that the moving dots cover. The arrowhead stands a little further along. */
const DOTTED = 0.9;
const HEAD_AT = 0.97;
const CRAWL_PER_SECOND = 0.9;
const HAND_SWEEP_S = 1.4;
const HAND_SPEED = 1.1;
/** How far from the picture's middle a point may be; 1 is the picture's edge. */
const FARTHEST_OFF = 1.1;

type Shape = {
  start: Vector3;
  end: Vector3;
  rise: number;
  near: number;
  far: number;
  head: number;
};

const shapes: Record<'kick' | 'save', Shape> = {
  kick: {
    start: new Vector3(penaltySpot.x, 0.25, penaltySpot.z),
    end: new Vector3(0.32 * goalWidth, 0.62 * goalMouthHeight, 0.2),
    rise: 1.1,
    near: 0.05,
    far: 0.085,
    head: 0.16,
  },
  save: {
    start: new Vector3(0, 1, 0.5),
    end: new Vector3(-0.29 * goalWidth, 0.6, 0.5),
    rise: 0.5,
    near: 0.06,
    far: 0.06,
    head: 0.13,
  },
};

const UP = new Vector3(0, 1, 0);

/** A dotted path in the 3D scene that shows where the finger should swipe. */
export class CoachHintPath extends Group {
  private readonly material = new MeshBasicMaterial({
    color: 0xffd60a,
    depthTest: false,
    transparent: true,
  });
  private readonly dots = new InstancedMesh(new SphereGeometry(1, 10, 8), this.material, DOTS);
  private readonly head = new Mesh(new ConeGeometry(1, 2.2, 14), this.material);
  private readonly curve = new QuadraticBezierCurve3();
  private shape = shapes.kick;
  private phase = 0;
  private slide = 0;

  private readonly point = new Vector3();
  private readonly tangent = new Vector3();
  private readonly upright = new Quaternion();
  private readonly size = new Vector3();
  private readonly placement = new Matrix4();

  constructor() {
    super();
    this.name = 'coach-hint-path';
    this.visible = false;
    for (const part of [this.dots, this.head]) {
      part.renderOrder = 999;
      part.frustumCulled = false;
      this.add(part);
    }
  }

  show(step: LessonStep) {
    this.visible = step !== 'win';
    if (step === 'win') return;
    const { start, end, rise } = (this.shape = shapes[step]);
    this.curve.v0.copy(start);
    this.curve.v2.copy(end);
    this.curve.v1.addVectors(start, end).multiplyScalar(0.5);
    this.curve.v1.y += rise;
    this.place();
  }

  update(dt: number) {
    if (!this.visible) return;
    this.phase = (this.phase + CRAWL_PER_SECOND * dt) % 1;
    this.slide = (this.slide + dt / HAND_SWEEP_S) % 1;
    this.place();
  }

  place() {
    const { near, far, head } = this.shape;
    for (let dot = 0; dot < DOTS; dot++) {
      const along = (((dot + this.phase) / DOTS) * DOTTED) % DOTTED;
      this.curve.getPoint(along, this.point);
      this.size.setScalar(near + (far - near) * along);
      this.dots.setMatrixAt(dot, this.placement.compose(this.point, this.upright, this.size));
    }
    this.dots.instanceMatrix.needsUpdate = true;
    this.curve.getPoint(HEAD_AT, this.head.position);
    this.curve.getTangent(HEAD_AT, this.tangent);
    this.head.quaternion.setFromUnitVectors(UP, this.tangent);
    this.head.scale.setScalar(head);
  }

  /** Where on the page the hand's fingertip is now; null when that can't be seen. */
  handAt(camera: Camera): ScreenPoint | null {
    if (!this.visible) return null;
    this.curve.getPoint(Math.min(HAND_SPEED * this.slide, HEAD_AT), this.point);
    return pointOnPage(this.point, camera, FARTHEST_OFF);
  }

  dispose() {
    this.removeFromParent();
    this.dots.geometry.dispose();
    this.dots.dispose();
    this.head.geometry.dispose();
    this.material.dispose();
  }
}

const projected = new Vector3();

/** Turns a point of the 3D scene into page pixels; null behind the camera or too far off the picture. */
export const pointOnPage = (point: Vector3, camera: Camera, farthestOff: number): ScreenPoint | null => {
  const { x, y, z } = projected.copy(point).project(camera);
  if (z > 1 || Math.abs(x) > farthestOff || Math.abs(y) > farthestOff) return null;
  return { x: ((x + 1) / 2) * innerWidth, y: ((1 - y) / 2) * innerHeight };
};
