/*
 * Draws lines over the picture for the goal frame, the keeper's shapes, the points of contact and
 * the ball's path. `HitBoxOverlay` makes the frame once, moves the keeper's outlines with each
 * `show` and collects marks from `hit` until `clear`. `BallTrail` fills a buffer of fixed size and
 * draws the part in use. Both own their geometries and materials, so `dispose` must be called to
 * free them.
 */
import {
  BufferAttribute,
  BufferGeometry,
  CircleGeometry,
  type ColorRepresentation,
  Group,
  Line,
  LineBasicMaterial,
  LineLoop,
  type Material,
  Mesh,
  MeshBasicMaterial,
} from 'three';
import {
  ballRadius,
  type ContactEvent,
  type KeeperShape,
  physicsTuning,
  type Vec3,
} from '../../sim/index.ts';
import { originPose } from '../../world/camera/presets.ts';

const [originX, , originZ] = originPose.position;
/**
 * Without the depth test the lines show through figures and posts. Being transparent puts them in
 * the pass that three.js draws after the opaque objects.
 */
const overAll = { depthTest: false, depthWrite: false, transparent: true };

/**
 * The points all start at zero, and the caller fills them in. A `LineLoop` joins the last to the
 * first, so four points give a closed box.
 */
const lineOf = (color: ColorRepresentation, points: number) => {
  const geometry = new BufferGeometry();
  geometry.setAttribute('position', new BufferAttribute(new Float32Array(points * 3), 3));
  const line = new LineLoop(geometry, new LineBasicMaterial({ color, ...overAll }));
  line.renderOrder = 999;
  // Points are rewritten after creation, and three.js doesn't renew the bounding sphere by itself.
  // Culling by an old one could hide the line.
  line.frustumCulled = false;
  return line;
};

type Outline = ReturnType<typeof lineOf>;

/**
 * `corners` holds x and y in turn: corner 2 is read from places 4 and 5.
 */
const setCorners = ({ geometry }: Outline, corners: readonly number[], z: number) => {
  const { position } = geometry.attributes;
  for (let i = 0; i < 4; i++) {
    position.setXYZ(i, corners[i * 2] + originX, corners[i * 2 + 1], z + originZ);
  }
  position.needsUpdate = true;
};

const contactColours: Record<string, string> = {
  'keeper-graze': '#4499ff',
  'keeper-catch': '#ff3333',
  'keeper-parry': '#ff8800',
  post: '#ff8800',
  crossbar: '#ff8800',
};

const ringPoints = 24;

/** Draws what the ball can meet over the picture. It is for developers who examine a kick, not for players. */
export class HitBoxOverlay {
  readonly group = new Group();
  /**
   * One outline for each shape's id, reused from frame to frame.
   */
  private readonly keeper = new Map<string, Outline>();
  private readonly marks = new Group();

  constructor() {
    const { rects, z } = physicsTuning.frame;
    for (const { x0, x1, y0, y1 } of rects) {
      const outline = lineOf('#ffffff', 4);
      setCorners(outline, [x0, y0, x1, y0, x1, y1, x0, y1], z);
      this.group.add(outline);
    }
    this.group.add(this.marks);
  }

  show(shapes: readonly KeeperShape[]) {
    for (const { id, z, x0, x1, y0, y1, pts, holds } of shapes) {
      let outline = this.keeper.get(id);
      if (!outline) {
        outline = lineOf('#7fd8ff', 4);
        this.keeper.set(id, outline);
        this.group.add(outline);
      }
      // Set on each call, because the body can change between holding and not holding.
      if (id === 'body') outline.material.color.set(holds ? '#33ff66' : '#ffdd33');
      setCorners(outline, pts ?? [x0, y0, x1, y0, x1, y1, x0, y1], z);
    }
  }

  hit({ kind, at }: ContactEvent, radius = ballRadius) {
    if (!at) return;
    const color = contactColours[kind] ?? '#ffffff';
    const ring = lineOf(color, ringPoints);
    const { position } = ring.geometry.attributes;
    for (let i = 0; i < ringPoints; i++) {
      // 24 points lie 15 degrees apart; the loop closes the last gap.
      const angle = (i / ringPoints) * 2 * Math.PI;
      position.setXYZ(i, at.x + Math.cos(angle) * radius, at.y + Math.sin(angle) * radius, at.z);
    }
    const dot = new Mesh(new CircleGeometry(0.03, 12), new MeshBasicMaterial({ color, ...overAll }));
    dot.position.set(at.x, at.y, at.z);
    ring.renderOrder = dot.renderOrder = 1000;
    this.marks.add(ring, dot);
  }

  clear() {
    for (const mark of this.marks.children as (Outline | Mesh)[]) free(mark);
    this.marks.clear();
  }

  dispose() {
    this.clear();
    // `marks` is a child as well, but a group has no geometry and is passed over.
    for (const outline of this.group.children as Outline[]) if (outline.geometry) free(outline);
    this.group.removeFromParent();
  }
}

const free = ({ geometry, material }: { geometry: BufferGeometry; material: Material | Material[] }) => {
  geometry.dispose();
  for (const one of [material].flat()) one.dispose();
};

const longestPath = 1200;

/** The simulated ball's way, drawn as a line. */
export class BallTrail {
  readonly positions = new Float32Array(longestPath * 3);
  count = 0;
  readonly line: Line<BufferGeometry, LineBasicMaterial>;

  constructor() {
    const geometry = new BufferGeometry();
    geometry.setAttribute('position', new BufferAttribute(this.positions, 3));
    geometry.setDrawRange(0, 0);
    const material = new LineBasicMaterial({ color: '#ffe14d', transparent: true, opacity: 0.8 });
    this.line = new Line(geometry, material);
    this.line.frustumCulled = false;
  }

  add({ x, y, z }: Readonly<Vec3>) {
    // Once 1200 points are stored, further ones are dropped and the line keeps its beginning.
    if (this.count >= longestPath) return;
    this.positions.set([x, y, z], this.count * 3);
    this.count += 1;
    this.line.geometry.setDrawRange(0, this.count);
    this.line.geometry.attributes.position.needsUpdate = true;
  }

  clear() {
    // The old numbers stay in the buffer, unseen, until `add` writes over them.
    this.count = 0;
    this.line.geometry.setDrawRange(0, 0);
  }

  dispose() {
    free(this.line);
    this.line.removeFromParent();
  }
}
