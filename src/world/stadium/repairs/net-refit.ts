// Gives the far goal in a stadium's model the standard size.
import { type Mesh, type MeshBasicMaterial, type Object3D, Vector3 } from 'three';
import { meshesOf } from '../../models/parts.ts';
import { type Plan, runPlanInSlices } from '../../models/plan.ts';
import { isCrowdMaterial, tuneNetMaterial } from './fix-ups.ts';

type Range = readonly [from: number, to: number];
type Box = { x: Range; y: Range; z: Range };

const farGoalLine = 73.4346;

export const goalNetFit = {
  line: farGoalLine,
  /** The space around the match goal, by whose triangles those of the far goal are recognised. */
  near: { x: [-5, 5], y: [-0.3, 5], z: [-3, 0.6] } satisfies Box,
  /** The space around the far goal. What reaches out of it stays where it is. */
  room: { x: [-7.2, 7.2], y: [-0.3, 9.5], z: [farGoalLine - 1, farGoalLine + 3.9] } satisfies Box,
  /** Pieces that begin this close behind the far line always belong to the goal. */
  front: 1,
  net: 'mat_net',
  /** The size of the net that every stadium should have. */
  nearNet: { width: 7.125, top: 2.958, depth: 2.157 },
  /** A scale this close to 1 counts as 1. */
  same: 0.05,
  /** How far a triangle may lie from the one that it is taken for. */
  within: 0.08,
  /** The share of known triangles that makes a piece part of the goal. */
  share: 0.5,
};

const { line, near, room, front, nearNet, same, within, share } = goalNetFit;
const cellSize = 0.1;
const degenerate = 2e-6;
const fewestRatios = 20;

type Triple = [x: number, y: number, z: number];

export type GoalNetPart = {
  material: string;
  /** In the world, three numbers a vertex. */
  positions: Float64Array;
  index: ArrayLike<number> | null;
};

export type GoalNetRefit = {
  scale: Triple;
  /** The triangles to move, a list for each part. */
  triangles: number[][];
};

const isInside = (box: Box, x: number, y: number, z: number) =>
  x >= box.x[0] && x <= box.x[1] && y >= box.y[0] && y <= box.y[1] && z >= box.z[0] && z <= box.z[1];

// --- Triangles ------------------------------------------------------------------------------------------------

const triangleCount = ({ index, positions }: GoalNetPart) =>
  Math.floor((index ? index.length : positions.length / 3) / 3);

const cornerOf = ({ index }: GoalNetPart, triangle: number, corner: number) => {
  const place = triangle * 3 + corner;
  return index ? index[place] : place;
};

const cornersOf = (part: GoalNetPart, triangle: number): Triple[] =>
  [0, 1, 2].map(corner => {
    const at = cornerOf(part, triangle, corner) * 3;
    return [part.positions[at], part.positions[at + 1], part.positions[at + 2]];
  });

const hasArea = ([a, b, c]: Triple[]) => {
  const [ux, uy, uz] = [b[0] - a[0], b[1] - a[1], b[2] - a[2]];
  const [vx, vy, vz] = [c[0] - a[0], c[1] - a[1], c[2] - a[2]];
  return Math.hypot(uy * vz - uz * vy, uz * vx - ux * vz, ux * vy - uy * vx) >= degenerate;
};

/** The middle of a triangle, mirrored onto the right half of the goal. */
const middleOf = ([a, b, c]: Triple[]): Triple => [
  Math.abs(a[0] + b[0] + c[0]) / 3,
  (a[1] + b[1] + c[1]) / 3,
  (a[2] + b[2] + c[2]) / 3,
];

const distance = (a: Triple, b: Triple, mirror = 1) =>
  Math.hypot(a[0] - b[0] * mirror, a[1] - b[1], a[2] - b[2]);

// --- The match goal as a template -----------------------------------------------------------------------------

type Known = { corners: Triple[]; middle: Triple };

/** The match goal's triangles, found by where they are. */
class Template {
  private readonly cells = new Map<string, Known[]>();

  add(corners: Triple[]) {
    const middle = middleOf(corners);
    const cell = middle.map(value => Math.floor(value / cellSize)).join();
    const known = this.cells.get(cell);
    if (known) known.push({ corners, middle });
    else this.cells.set(cell, [{ corners, middle }]);
  }

  private *around([x, y, z]: Triple) {
    const [cx, cy, cz] = [x, y, z].map(value => Math.floor(value / cellSize));
    for (let dx = -1; dx <= 1; dx++) {
      for (let dy = -1; dy <= 1; dy++) {
        for (let dz = -1; dz <= 1; dz++) yield* this.cells.get(`${cx + dx},${cy + dy},${cz + dz}`) ?? [];
      }
    }
  }

  /** For each corner the matching one of the match goal, or null when that has no such triangle. */
  match(corners: Triple[]): Triple[] | null {
    const middle = middleOf(corners);
    let best: { fit: number; corners: Triple[]; mirror: number } | null = null;
    for (const known of this.around(middle)) {
      if (distance(middle, known.middle) > within) continue;
      for (const mirror of [1, -1]) {
        const fit = Math.max(
          ...corners.map(corner => Math.min(...known.corners.map(other => distance(corner, other, mirror)))),
        );
        if (fit < (best?.fit ?? within)) best = { fit, corners: known.corners, mirror };
      }
    }
    if (!best) return null;
    const { corners: others, mirror } = best;
    return corners.map(corner => {
      const [x, y, z] = others.reduce((a, b) =>
        distance(corner, b, mirror) < distance(corner, a, mirror) ? b : a,
      );
      return [x * mirror, y, z];
    });
  }
}

// --- The far goal ---------------------------------------------------------------------------------------------

const measureNet = (parts: GoalNetPart[]): Triple | null => {
  let [left, right, top, first, last] = [Infinity, -Infinity, -Infinity, Infinity, -Infinity];
  for (const { material, positions } of parts) {
    if (material !== goalNetFit.net) continue;
    for (let at = 0; at < positions.length; at += 3) {
      left = Math.min(left, positions[at]);
      right = Math.max(right, positions[at]);
      top = Math.max(top, positions[at + 1]);
      first = Math.min(first, positions[at + 2]);
      last = Math.max(last, positions[at + 2]);
    }
  }
  if (!(right > left) || first < line - 1) return null;
  return [(right - left) / nearNet.width, top / nearNet.top, (last - line) / nearNet.depth];
};

/** Groups triangles that share corners, as far as they reach into the space around the far goal. */
const piecesOf = (part: GoalNetPart): number[][] => {
  const pieceAt = new Map<string, number>();
  const parents: number[] = [];
  const rootOf = (piece: number) => {
    while (parents[piece] !== piece) piece = parents[piece] = parents[parents[piece]];
    return piece;
  };
  const pieceOf: [triangle: number, piece: number][] = [];
  for (let triangle = 0; triangle < triangleCount(part); triangle++) {
    const corners = cornersOf(part, triangle);
    if (!corners.some(corner => isInside(room, ...corner))) continue;
    const own = parents.push(parents.length) - 1;
    pieceOf.push([triangle, own]);
    for (const corner of corners) {
      const place = corner.map(value => Math.round(value * 1000)).join();
      const other = pieceAt.get(place);
      if (other === undefined) pieceAt.set(place, own);
      else parents[rootOf(own)] = rootOf(other);
    }
  }
  const pieces = new Map<number, number[]>();
  for (const [triangle, piece] of pieceOf) {
    const root = rootOf(piece);
    const triangles = pieces.get(root);
    if (triangles) triangles.push(triangle);
    else pieces.set(root, [triangle]);
  }
  return [...pieces.values()];
};

const median = (values: number[], fallback: number) =>
  values.length > fewestRatios ? values.sort((a, b) => a - b)[Math.floor(values.length / 2)] : fallback;

/** Finds the far goal of a stadium and how much its size is off; null when it is right. */
export function* goalNetRefitPlan(parts: GoalNetPart[]): Plan<GoalNetRefit | null> {
  const first = measureNet(parts);
  if (!first || first.every(scale => Math.abs(scale - 1) <= same)) return null;

  const template = new Template();
  for (const part of parts) {
    if (part.material === goalNetFit.net || isCrowdMaterial({ name: part.material })) continue;
    for (let triangle = 0; triangle < triangleCount(part); triangle++) {
      const corners = cornersOf(part, triangle);
      if (corners.every(corner => isInside(near, ...corner)) && hasArea(corners)) template.add(corners);
    }
    yield;
  }

  const ratios: [number[], number[], number[]] = [[], [], []];
  const noteRatios = ([x, y, z]: Triple, [tx, ty, tz]: Triple) => {
    if (Math.abs(tx) > 0.5) ratios[0].push(x / tx);
    if (ty > 0.5) ratios[1].push(y / ty);
    if (tz < -0.5) ratios[2].push(-(z - line) / tz);
  };
  const inTemplate = ([x, y, z]: Triple): Triple => [x / first[0], y / first[1], -(z - line) / first[2]];

  const belongsToGoal = (part: GoalNetPart, piece: number[]) => {
    const triangles = piece.map(triangle => cornersOf(part, triangle));
    if (!triangles.flat().every(corner => isInside(room, ...corner))) return false;
    if (part.material === goalNetFit.net) return true;
    const solid = triangles.filter(hasArea);
    const matched = solid.flatMap(corners => {
      const others = template.match(corners.map(inTemplate));
      return others ? [{ corners, others }] : [];
    });
    const nearest = Math.min(...triangles.flat().map(([, , z]) => z));
    const isKnown = matched.length > 0 && matched.length >= share * solid.length;
    if (!isKnown && nearest > line + front) return false;
    for (const { corners, others } of matched) {
      corners.forEach((corner, place) => {
        noteRatios(corner, others[place]);
      });
    }
    return true;
  };

  const triangles: number[][] = [];
  for (const part of parts) {
    const moved: number[] = [];
    triangles.push(moved);
    if (isCrowdMaterial({ name: part.material })) continue;
    for (const piece of piecesOf(part)) {
      if (belongsToGoal(part, piece)) moved.push(...piece);
      yield;
    }
    yield;
  }
  if (triangles.every(({ length }) => length === 0)) return null;
  return { scale: [0, 1, 2].map(axis => median(ratios[axis], first[axis])) as Triple, triangles };
}

// --- On a model -----------------------------------------------------------------------------------------------

type MeshPart = GoalNetPart & { mesh: Mesh };

/** Positions are worked out only when they are asked for, since most stadiums need only their net measured. */
const partOf = (mesh: Mesh): MeshPart => {
  let world: Float64Array | undefined;
  return {
    mesh,
    material: (mesh.material as MeshBasicMaterial).name,
    index: mesh.geometry.index?.array ?? null,
    get positions() {
      if (world) return world;
      const { position } = mesh.geometry.attributes;
      const corner = new Vector3();
      world = new Float64Array(position.count * 3);
      for (let vertex = 0; vertex < position.count; vertex++) {
        corner
          .fromBufferAttribute(position, vertex)
          .applyMatrix4(mesh.matrixWorld)
          .toArray(world, vertex * 3);
      }
      return world;
    },
  };
};

export const goalNetParts = (root: Object3D): MeshPart[] => {
  root.updateMatrixWorld(true);
  return meshesOf(root)
    .filter(({ material, geometry }) => !Array.isArray(material) && geometry.attributes.position)
    .map(partOf);
};

const scaleAboutGoalLine = (corner: Vector3, [x, y, z]: Triple) =>
  corner.set(corner.x / x, corner.y / y, line + (corner.z - line) / z);

export const applyGoalNetRefit = (parts: MeshPart[], { scale, triangles }: GoalNetRefit) => {
  const corner = new Vector3();
  parts.forEach((part, place) => {
    if (triangles[place].length === 0) return;
    const { mesh, positions } = part;
    const toLocal = mesh.matrixWorld.clone().invert();
    const { position } = mesh.geometry.attributes;
    const vertices = new Set(
      triangles[place].flatMap(triangle => [0, 1, 2].map(c => cornerOf(part, triangle, c))),
    );
    for (const vertex of vertices) {
      scaleAboutGoalLine(corner.fromArray(positions, vertex * 3), scale).applyMatrix4(toLocal);
      position.setXYZ(vertex, corner.x, corner.y, corner.z);
    }
    position.needsUpdate = true;
    mesh.geometry.computeBoundingBox();
    mesh.geometry.computeBoundingSphere();
  });
};

/** Gives a stadium's far goal the standard size. Returns null when it had that already. */
export const refitGoalNetAsync = async (
  root: Object3D,
  pause: () => Promise<unknown>,
  sliceMs?: number,
): Promise<GoalNetRefit | null> => {
  const parts = goalNetParts(root);
  const refit = await runPlanInSlices(goalNetRefitPlan(parts), pause, sliceMs);
  if (refit) applyGoalNetRefit(parts, refit);
  tuneNetMaterial(root);
  return refit;
};
