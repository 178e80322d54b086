/*
 * Measures the triangles of all parts once into flat typed arrays, then finds pairs from different
 * surfaces that lie in one plane and cover each other. The arrays stay empty until `gather` has
 * run to its end, so it comes first. `joinSurfaces` follows and links neighbours into surfaces,
 * and `findOverlaps` reads those links to leave out pairs within one surface. The three are
 * generators that yield now and then, so that a caller can spread the work. Triangles without a
 * usable area keep their number but are passed over in both later steps.
 */
import { Vector3 } from 'three';
import type { LiftPart } from './lift-parts.ts';
import { clipPolygon, type FlatPoint, type Polygon, polygonArea } from './polygons.ts';

/**
 * `within` is a distance, `parallel` the least cosine between two normals, `minOverlap` an area,
 * and `minShare` a fraction of the smaller triangle's area.
 */
type Tuning = { within: number; parallel: number; minOverlap: number; minShare: number };

/** Two triangles that share a part of a plane. */
export type Overlap = { a: number; b: number; area: number };

/**
 * Compared with the length of a cross product, which is twice the area, so triangles below an area
 * of 1e-6 are left out.
 */
const degenerate = 2e-6;
/**
 * Offsets that differ by less than this fall into the same bin or into neighbouring ones, which is
 * as far as `findOverlaps` looks.
 */
const binSize = 0.01;
/**
 * In texture coordinates, not in world units.
 */
const sameTexel = 0.001;

/** How many steps a rounded normal has along each axis, both ways from 0. */
const normalSteps = 64;

/** All triangles of a stadium in flat lists, each by its number. */
export class LiftTriangles {
  readonly count: number;
  private readonly parts: LiftPart[];
  private readonly tuning: Tuning;
  /**
   * The number of each part's first triangle: parts of 10 and 4 triangles give [0, 10] and a count
   * of 14.
   */
  private readonly starts: number[] = [];
  private readonly part: Uint16Array;
  /**
   * Three a triangle, numbered within the triangle's own part, so the same number in two parts
   * means different vertices.
   */
  private readonly vertices: Uint32Array;
  private readonly corners: Float64Array;
  private readonly normals: Float64Array;
  private readonly offsets: Float64Array;
  private readonly areas: Float64Array;
  /**
   * Six a triangle: the least x, y and z, then the greatest x, y and z.
   */
  private readonly boxes: Float64Array;
  private readonly valid: Uint8Array;
  /**
   * Links each triangle towards the first one of its surface. A link never points to a higher
   * number, so following it must end.
   */
  private readonly parents: Uint32Array;

  constructor(parts: LiftPart[], tuning: Tuning) {
    this.parts = parts;
    this.tuning = tuning;
    let count = 0;
    for (const { index, positions } of parts) {
      this.starts.push(count);
      // Without an index every three vertices form a triangle; an incomplete one at the end is
      // dropped.
      count += Math.floor((index ? index.length : positions.length / 3) / 3);
    }
    this.count = count;
    this.part = new Uint16Array(count);
    this.vertices = new Uint32Array(count * 3);
    this.corners = new Float64Array(count * 9);
    this.normals = new Float64Array(count * 3);
    this.offsets = new Float64Array(count);
    this.areas = new Float64Array(count);
    this.boxes = new Float64Array(count * 6);
    this.valid = new Uint8Array(count);
    this.parents = Uint32Array.from({ length: count }, (_, triangle) => triangle);
  }

  // --- Single triangles -----------------------------------------------------------------------------------------

  isValid(triangle: number) {
    return this.valid[triangle] === 1;
  }
  areaOf(triangle: number) {
    return this.areas[triangle];
  }
  /** How far the triangle's plane lies from the origin along its normal. */
  offsetOf(triangle: number) {
    return this.offsets[triangle];
  }
  /**
   * Gives a new vector each time, which is zero for a triangle that isn't valid.
   */
  normalOf(triangle: number) {
    return new Vector3().fromArray(this.normals, triangle * 3);
  }
  placeOf(triangle: number) {
    const part = this.part[triangle];
    return { part, inPart: triangle - this.starts[part] };
  }

  /**
   * Averages corners without regard to area, so a corner shared by two listed triangles counts
   * twice. The list must not be empty, or the division gives NaN.
   */
  middleOf(triangles: number[]): Vector3 {
    const sum = new Vector3();
    const corner = new Vector3();
    for (const triangle of triangles) {
      for (let at = triangle * 9; at < triangle * 9 + 9; at += 3) sum.add(corner.fromArray(this.corners, at));
    }
    return sum.divideScalar(triangles.length * 3);
  }

  *gather(slice: number): Generator<void, void> {
    for (let part = 0; part < this.parts.length; part++) {
      // The last part has no next start, so it ends at the total.
      const end = this.starts[part + 1] ?? this.count;
      for (let triangle = this.starts[part]; triangle < end; triangle++) {
        // Has to be set before `measure`, which uses it to find where the triangle stands in its
        // part.
        this.part[triangle] = part;
        this.measure(triangle, this.parts[part]);
        if (triangle % slice === slice - 1) yield;
      }
    }
  }

  private measure(triangle: number, { positions, index }: LiftPart) {
    const { corners, normals, boxes, vertices } = this;
    const first = (triangle - this.starts[this.part[triangle]]) * 3;
    const at = triangle * 9;
    for (let corner = 0; corner < 3; corner++) {
      const vertex = index ? index[first + corner] : first + corner;
      vertices[triangle * 3 + corner] = vertex;
      for (let axis = 0; axis < 3; axis++) corners[at + corner * 3 + axis] = positions[vertex * 3 + axis];
    }
    for (let axis = 0; axis < 3; axis++) {
      const a = corners[at + axis];
      const b = corners[at + 3 + axis];
      const c = corners[at + 6 + axis];
      boxes[triangle * 6 + axis] = Math.min(a, b, c);
      boxes[triangle * 6 + 3 + axis] = Math.max(a, b, c);
    }

    const ux = corners[at + 3] - corners[at];
    const uy = corners[at + 4] - corners[at + 1];
    const uz = corners[at + 5] - corners[at + 2];
    const vx = corners[at + 6] - corners[at];
    const vy = corners[at + 7] - corners[at + 1];
    const vz = corners[at + 8] - corners[at + 2];
    const nx = uy * vz - uz * vy;
    const ny = uz * vx - ux * vz;
    const nz = ux * vy - uy * vx;
    const length = Math.sqrt(nx * nx + ny * ny + nz * nz);
    // Written as a negated comparison so that a NaN length is turned away too. The triangle then
    // stays invalid, with normal, offset and area at 0.
    if (!(length >= degenerate)) return;
    const ax = Math.abs(nx);
    const ay = Math.abs(ny);
    const az = Math.abs(nz);
    // The largest component is made positive, so triangles wound opposite ways get one normal: (0,
    // -1, 0) becomes (0, 1, 0). The offset takes the same sign and still describes the same plane.
    const leading = ax >= ay && ax >= az ? nx : ay >= az ? ny : nz;
    const scale = (leading < 0 ? -1 : 1) / length;
    normals[triangle * 3] = nx * scale;
    normals[triangle * 3 + 1] = ny * scale;
    normals[triangle * 3 + 2] = nz * scale;
    this.offsets[triangle] = (nx * corners[at] + ny * corners[at + 1] + nz * corners[at + 2]) * scale;
    this.areas[triangle] = length / 2;
    this.valid[triangle] = 1;
  }

  /**
   * Measures the corners of `b` against the plane of `a`, so swapping the two can change a
   * borderline answer.
   */
  private areCoplanar(a: number, b: number) {
    const { normals, corners } = this;
    const nx = normals[a * 3];
    const ny = normals[a * 3 + 1];
    const nz = normals[a * 3 + 2];
    // Needs no absolute value, because `measure` has already turned opposite normals the same way.
    const agreement = nx * normals[b * 3] + ny * normals[b * 3 + 1] + nz * normals[b * 3 + 2];
    if (agreement < this.tuning.parallel) return false;
    for (let at = b * 9; at < b * 9 + 9; at += 3) {
      const height = nx * corners[at] + ny * corners[at + 1] + nz * corners[at + 2] - this.offsets[a];
      if (Math.abs(height) > this.tuning.within) return false;
    }
    return true;
  }

  // --- Surfaces -------------------------------------------------------------------------------------------------

  surfaceOf(triangle: number): number {
    const { parents } = this;
    let at = triangle;
    // Shortens the path while walking it, by pointing each visited triangle at its grandparent.
    while (parents[at] !== at) at = parents[at] = parents[parents[at]];
    return at;
  }

  /** Joins the triangles of a part that share a corner and lie in one plane. */
  *joinSurfaces(slice: number): Generator<void, void> {
    const { vertices, parts, starts } = this;
    // For each vertex a chain of its corners: the latest one, and from each corner the one before it.
    const before = new Int32Array(vertices.length);
    for (let part = 0; part < parts.length; part++) {
      // Starts afresh for each part, so surfaces never reach across parts. Corners meet by vertex
      // number and not by place: two vertices at one spot don't connect their triangles.
      const latest = new Int32Array(parts[part].positions.length / 3).fill(-1);
      const end = starts[part + 1] ?? this.count;
      for (let triangle = starts[part]; triangle < end; triangle++) {
        // Stands before the check for validity, so that a long run of invalid triangles still
        // gives way.
        if (triangle % slice === slice - 1) yield;
        if (!this.valid[triangle]) continue;
        for (let corner = triangle * 3; corner < triangle * 3 + 3; corner++) {
          const vertex = vertices[corner];
          for (let other = latest[vertex]; other >= 0; other = before[other]) {
            this.join(Math.floor(other / 3), triangle);
          }
          // Both lines run after the chain was walked, so a corner never meets itself. The -1 from
          // `latest` ends up as the end of the chain.
          before[corner] = latest[vertex];
          latest[vertex] = corner;
        }
      }
    }
  }

  private join(a: number, b: number) {
    const one = this.surfaceOf(a);
    const other = this.surfaceOf(b);
    // The lower root wins, which keeps links pointing downwards: roots 7 and 3 give `parents[7] =
    // 3`. Only these two triangles are compared, not the whole surfaces.
    if (one !== other && this.areCoplanar(a, b)) this.parents[Math.max(one, other)] = Math.min(one, other);
  }

  // --- Pairs ----------------------------------------------------------------------------------------------------

  /** Every two triangles that flicker against each other. May stop after every `slice` pairs that it tested. */
  *findOverlaps(slice: number): Generator<void, Overlap[]> {
    const { boxes } = this;
    const { within } = this.tuning;
    const overlaps: Overlap[] = [];
    let tested = 0;
    const test = (a: number, b: number) => {
      tested += 1;
      const area = this.overlap(a, b);
      if (area > 0) overlaps.push({ a, b, area });
    };

    for (const planes of this.sortByPlane().values()) {
      for (const [bin, plane] of planes) {
        // Looking only one bin up is enough, since pairs with the bin below were tested from
        // there.
        const next = planes.get(bin + 1);
        for (let place = 0; place < plane.length; place++) {
          const triangle = plane[place];
          const start = boxes[triangle * 6] - within;
          const end = boxes[triangle * 6 + 3] + within;
          // The group is sorted by left edge, so the first triangle that begins beyond `end` rules
          // out all after it. Starting at `place + 1` tests each pair once.
          for (let other = place + 1; other < plane.length && boxes[plane[other] * 6] <= end; other++) {
            test(triangle, plane[other]);
          }
          if (next) {
            for (let other = 0; other < next.length && boxes[next[other] * 6] <= end; other++) {
              // Triangles of the other bin may lie wholly to the left, which can't be told from
              // the sorting, so their right edge is checked as well.
              if (boxes[next[other] * 6 + 3] >= start) test(triangle, next[other]);
            }
          }
          // Looked at once a triangle, after all its partners, so more than `slice` pairs can pass
          // before a pause.
          if (tested < slice) continue;
          tested = 0;
          yield;
        }
      }
    }
    return overlaps;
  }

  /** Groups the triangles by the plane that they lie in, and sorts each group from left to right. */
  private sortByPlane() {
    const directions = new Map<number, Map<number, number[]>>();
    for (let triangle = 0; triangle < this.count; triangle++) {
      if (!this.valid[triangle]) continue;
      const direction = this.directionKey(triangle);
      let planes = directions.get(direction);
      if (!planes) directions.set(direction, (planes = new Map()));
      // Rounds down on both sides of zero, so all bins are equally wide: 5.004 goes to bin 500 and
      // -0.004 to bin -1.
      const bin = Math.floor(this.offsets[triangle] / binSize);
      const plane = planes.get(bin);
      if (plane) plane.push(triangle);
      else planes.set(bin, [triangle]);
    }
    for (const planes of directions.values()) {
      for (const plane of planes.values()) plane.sort((a, b) => this.boxes[a * 6] - this.boxes[b * 6]);
    }
    return directions;
  }

  /**
   * Packs the rounded normal into one number with base 129, each axis giving a digit from 0 to
   * 128. For (0, 1, 0) the digits are 64, 128 and 64, and the key is 1081600.
   */
  private directionKey(triangle: number) {
    let key = 0;
    for (let at = triangle * 3; at < triangle * 3 + 3; at++) {
      key = key * (2 * normalSteps + 1) + Math.round(this.normals[at] * normalSteps) + normalSteps;
    }
    return key;
  }

  /** The area on which two triangles flicker against each other; 0 when they don't. */
  private overlap(a: number, b: number): number {
    const { boxes } = this;
    const { within, minOverlap, minShare } = this.tuning;
    // Starts at y, because the sweep in `findOverlaps` has already compared the x ranges.
    for (let axis = 1; axis < 3; axis++) {
      if (boxes[a * 6 + axis] > boxes[b * 6 + 3 + axis] + within) return 0;
      if (boxes[b * 6 + axis] > boxes[a * 6 + 3 + axis] + within) return 0;
    }
    if (this.surfaceOf(a) === this.surfaceOf(b) || !this.areCoplanar(a, b)) return 0;
    // Both triangles are laid into the plane of `a`, since their flat coordinates compare only on
    // the same two axes.
    const flat = this.planeOf(a);
    const [one, other] = [flat(a), flat(b)];
    const shared = clipPolygon(one, other);
    if (shared.length < 3) return 0;
    const area = Math.abs(polygonArea(shared));
    if (area < minOverlap || area < minShare * Math.min(this.areas[a], this.areas[b])) return 0;
    return this.showsSameTexels(a, b, one, other, shared) ? 0 : area;
  }

  /** Returns a function that lays triangles flat into the plane of this one. */
  private planeOf(triangle: number): (other: number) => Polygon {
    const normal = this.normalOf(triangle);
    // The guide must not run nearly along the normal, or the cross product would shrink towards
    // zero and give no steady direction.
    const guide = Math.abs(normal.x) >= 0.9 ? new Vector3(0, 1, 0) : new Vector3(1, 0, 0);
    const across = normal.clone().cross(guide).normalize();
    const up = normal.clone().cross(across);
    const corner = new Vector3();
    return other =>
      [0, 3, 6].map(at => {
        corner.fromArray(this.corners, other * 9 + at);
        return [corner.dot(across), corner.dot(up)];
      });
  }

  private showsSameTexels(a: number, b: number, one: Polygon, other: Polygon, shared: Polygon) {
    const partA = this.parts[this.part[a]];
    const partB = this.parts[this.part[b]];
    if (partA.look !== partB.look || partA.uvs.length !== partB.uvs.length) return false;
    // Texture coordinates change linearly across a triangle, so when they agree at every corner of
    // the shared polygon they agree all over it.
    return shared.every(point => {
      const inA = cornerShares(one, point);
      const inB = cornerShares(other, point);
      return partA.uvs.every((uvsA, set) => {
        const uvsB = partB.uvs[set];
        if (!uvsA || !uvsB) return true;
        return [0, 1].every(
          axis => Math.abs(this.read(uvsA, a, inA, axis) - this.read(uvsB, b, inB, axis)) < sameTexel,
        );
      });
    });
  }

  private read(uvs: Float32Array, triangle: number, shares: number[], axis: number) {
    return shares.reduce(
      (sum, share, corner) => sum + share * uvs[this.vertices[triangle * 3 + corner] * 2 + axis],
      0,
    );
  }
}

/** How much each corner of a triangle counts at a point in it. */
const cornerShares = ([a, b, c]: Polygon, point: FlatPoint): number[] => {
  // Each share is the area left when the point takes that corner's place, divided by the whole.
  // For (0, 0), (1, 0), (0, 1) and the point (0.25, 0.25) the shares are 0.5, 0.25 and 0.25.
  const whole = polygonArea([a, b, c]);
  const first = polygonArea([point, b, c]) / whole;
  const second = polygonArea([a, point, c]) / whole;
  return [first, second, 1 - first - second];
};
