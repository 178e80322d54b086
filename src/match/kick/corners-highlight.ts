/*
 * Marks two areas of the goal with translucent panels and bright outlines that pulse together. The
 * constructor sizes both panels from the rule's tuning and the goal's dimensions and puts them
 * into the scene in one group. Both share one fill and one edge material, so `update` changes the
 * whole highlight through two opacities.
 */
import {
  type BufferGeometry,
  DoubleSide,
  EdgesGeometry,
  Group,
  LineBasicMaterial,
  LineSegments,
  Mesh,
  MeshBasicMaterial,
  PlaneGeometry,
  type Scene,
} from 'three';
import { type FunTuning, funTuning } from '../../rules/items/fun-variants.ts';
import { physicsTuning } from '../../sim/index.ts';

const inset = 0.08;
const leastSpan = 0.15;

/** Highlights the two upper corners of the goal, in which a goal counts threefold. */
export class TopCornersHighlight {
  readonly group = new Group();
  private readonly geometries: BufferGeometry[] = [];
  private readonly fill = new MeshBasicMaterial({
    color: '#ffd60a',
    transparent: true,
    opacity: 0.22,
    side: DoubleSide,
    depthWrite: false,
  });
  private readonly edge = new LineBasicMaterial({
    color: '#ffe970',
    transparent: true,
    opacity: 0.92,
    depthWrite: false,
  });
  private elapsed = 0;
  private disposed = false;

  constructor(scene: Scene, params?: Partial<FunTuning>) {
    const { topCornerMinX: minX, topCornerMinY: minY } = { ...funTuning, ...params };
    const { left, right, top } = physicsTuning.goal;
    // The maximum keeps a panel at least 0.15 high, even when `minY` comes close to the bar or
    // lies above it.
    const topEdge = Math.max(minY + leastSpan, top - inset);
    this.addPanel(Math.min(-minX - leastSpan, left + inset), -minX, minY, topEdge);
    // The same least span applies sideways. With a `minX` of 3.6 and a `right` of 3.66, the inset
    // edge 3.58 would lie inside the panel's start, so 3.75 is taken.
    this.addPanel(minX, Math.max(minX + leastSpan, right - inset), minY, topEdge);
    this.group.name = 'fun-top-corners';
    scene.add(this.group);
  }

  private addPanel(left: number, right: number, bottom: number, top: number) {
    const fill = new Mesh(new PlaneGeometry(right - left, top - bottom), this.fill);
    const outline = new LineSegments(new EdgesGeometry(fill.geometry), this.edge);
    fill.position.set((left + right) / 2, (bottom + top) / 2, 0.05);
    // The outline lies slightly in front of its fill and is drawn after it, so the two don't
    // compete for the same depth.
    outline.position.copy(fill.position).setZ(0.055);
    fill.renderOrder = 4;
    outline.renderOrder = 5;
    this.geometries.push(fill.geometry, outline.geometry);
    this.group.add(fill, outline);
  }

  update(dt: number) {
    if (this.disposed) return;
    this.elapsed += Math.max(0, dt);
    // The wave runs from 0 to 1 and back in about two seconds (2π / 3.2), which moves the fill
    // between 0.16 and 0.30 and the edge between 0.78 and 1.
    const wave = 0.5 + 0.5 * Math.sin(this.elapsed * 3.2);
    this.fill.opacity = 0.16 + 0.14 * wave;
    this.edge.opacity = 0.78 + 0.22 * wave;
  }

  dispose() {
    if (this.disposed) return;
    this.disposed = true;
    this.group.removeFromParent();
    // Leaving the scene doesn't free GPU resources, so each geometry and both shared materials are
    // disposed of here.
    for (const part of [...this.geometries, this.fill, this.edge]) part.dispose();
  }
}
