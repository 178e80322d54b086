import {
  AdditiveBlending,
  BoxGeometry,
  type BufferGeometry,
  CircleGeometry,
  DoubleSide,
  Group,
  Mesh,
  MeshBasicMaterial,
  PlaneGeometry,
  RingGeometry,
} from 'three';
import { ballRadius, postCentreX, type VarCheck, type Vec3 } from '../../sim/index.ts';

export type VarLaser = 'scan' | 'verdict';

const colours = { start: '#18FF88', scan: '#14DCFF', goal: '#22EE88', noGoal: '#FF3B6B' };
const footprint = 0.82 * ballRadius;
const scanWay = 0.54;

const flat = <Geometry extends BufferGeometry>(geometry: Geometry): Geometry =>
  geometry.rotateX(-Math.PI / 2);

const mark = (
  geometry: BufferGeometry,
  height: number,
  color: string,
  opacity: number,
  renderOrder: number,
  more: object = { side: DoubleSide },
) => {
  const material = new MeshBasicMaterial({ color, opacity, transparent: true, depthWrite: false, ...more });
  const mesh = new Mesh(geometry, material);
  mesh.position.y = height;
  mesh.renderOrder = renderOrder;
  return mesh;
};

/** Marks on the turf in a goal-line review: the line, the ball's footprint, the sweep of the scan. */
export class VarGroundOverlay {
  readonly group = new Group();
  private readonly line = mark(
    new BoxGeometry(2 * postCentreX, 0.012, 0.024),
    0.012,
    colours.start,
    0.92,
    17,
    {},
  );
  private readonly fill = mark(flat(new CircleGeometry(footprint, 48)), 0.016, colours.start, 0.28, 18);
  private readonly ring = mark(
    flat(new RingGeometry(footprint, ballRadius, 48)),
    0.018,
    colours.start,
    0.98,
    19,
  );
  private readonly dot = mark(flat(new CircleGeometry(0.018, 20)), 0.02, '#FFFFFF', 0.95, 20);
  private readonly scan = mark(flat(new PlaneGeometry(0.64, 0.032)), 0.024, colours.scan, 0.88, 21, {
    side: DoubleSide,
    blending: AdditiveBlending,
  });
  private disposed = false;

  constructor() {
    this.group.name = 'var-ground-circle-overlay';
    this.group.visible = false;
    this.group.add(this.line, this.fill, this.ring, this.dot, this.scan);
  }

  update(
    check: VarCheck | null,
    show: boolean,
    mode: VarLaser = 'verdict',
    progress = 1,
    spot: Readonly<Vec3> | null = null,
  ) {
    if (this.disposed) return;
    this.group.visible = show && check !== null;
    if (!show || !check) return;

    const scanning = mode === 'scan';
    const colour = scanning ? colours.scan : check.isGoal ? colours.goal : colours.noGoal;
    for (const part of [this.line, this.ring, this.fill]) part.material.color.set(colour);
    this.fill.material.opacity = scanning ? 0.2 : 0.28;
    const { x, z } = spot ?? check.atVar;
    for (const part of [this.ring, this.fill, this.dot]) {
      part.position.x = x;
      part.position.z = z;
    }
    this.scan.visible = scanning;
    this.scan.position.x = x;
    this.scan.position.z = z + (progress - 0.5) * scanWay;
  }

  dispose() {
    if (this.disposed) return;
    this.disposed = true;
    this.group.removeFromParent();
    for (const { geometry, material } of [this.line, this.fill, this.ring, this.dot, this.scan]) {
      geometry.dispose();
      material.dispose();
    }
  }
}
