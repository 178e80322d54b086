// Pulls apart surfaces of a stadium that lie on each other and would flicker. Only downloaded
// stadiums may have such surfaces.
import { type Object3D, Vector3 } from 'three';
import { type Plan, runPlanInSlices } from '../../models/plan.ts';
import { applyLifts, type Lift, type LiftPart, liftableMeshes, liftPartsOf } from './lift-parts.ts';
import { LiftTriangles } from './lift-triangles.ts';

export const LIFT_TUNING = {
  /** Metres by which corners may miss a plane or a box. */
  within: 0.001,
  /** The least agreement of two normals that counts as coplanar. */
  parallel: 0.9995,
  /** Smaller overlaps, in square metres or as a share of the smaller triangle, don't flicker to the eye. */
  minOverlap: 0.001,
  minShare: 0.05,
  /** The share of a surface that another must cover to lie below it. */
  onTop: 0.5,
  lift: 0.015,
  liftPerMetre: 1 / 4000,
  groundY: 0.1,
  groundLift: 0.003,
  /** The middle of the stadium, from where everything is seen. Surfaces are moved towards it. */
  centre: new Vector3(0, 1, 36.7),
};

/** The plan may stop after this many triangles or pairs. */
const LIFT_SLICE = 4000;

type Surface = { id: number; first: number; area: number; overlaps: Map<number, number> };

/** Finds surfaces that lie on each other and would flicker, and how far to move them apart. */
export function* overlapLiftPlan(
  parts: LiftPart[],
  tolerance: number = LIFT_TUNING.within,
): Plan<{ lifts: Lift[]; pairs: number }> {
  const triangles = new LiftTriangles(parts, { ...LIFT_TUNING, within: tolerance });
  yield* triangles.gather(LIFT_SLICE);
  yield* triangles.joinSurfaces(LIFT_SLICE);

  const surfaces = new Map<number, Surface>();
  const surfaceOf = (triangle: number) => {
    const id = triangles.surfaceOf(triangle);
    let surface = surfaces.get(id);
    if (!surface) surfaces.set(id, (surface = { id, first: Infinity, area: 0, overlaps: new Map() }));
    return surface;
  };

  const overlaps = yield* triangles.findOverlaps(LIFT_SLICE);
  for (const { a, b, area } of overlaps) {
    const one = surfaceOf(a);
    const other = surfaceOf(b);
    one.overlaps.set(other.id, (one.overlaps.get(other.id) ?? 0) + area);
    other.overlaps.set(one.id, (other.overlaps.get(one.id) ?? 0) + area);
  }
  const pairs = overlaps.length;
  if (pairs === 0) return { lifts: [], pairs };

  const members = new Map<number, number[]>([...surfaces.keys()].map(id => [id, []]));
  for (let triangle = 0; triangle < triangles.count; triangle++) {
    if (triangles.isValid(triangle)) members.get(triangles.surfaceOf(triangle))?.push(triangle);
  }
  for (const surface of surfaces.values()) {
    const own = members.get(surface.id)!;
    surface.first = own[0];
    surface.area = own.reduce((sum, triangle) => sum + triangles.areaOf(triangle), 0);
  }

  const layers = layerSurfaces([...surfaces.values()]);
  const lifts = [...layers].flatMap(([id, layer]) => {
    if (layer === 0) return [];
    const own = members.get(id)!;
    const { part } = triangles.placeOf(own[0]);
    return [
      {
        part,
        triangles: own.map(triangle => triangles.placeOf(triangle).inPart),
        layer,
        move: moveOf(triangles, own, layer),
      },
    ];
  });
  return { lifts, pairs };
}

/** Large surfaces lie below; of surfaces as large as each other, the one that comes first in the model. */
const lowestFirst = (a: Surface, b: Surface) =>
  Math.abs(a.area - b.area) <= 0.001 * Math.max(a.area, b.area) ? a.first - b.first : b.area - a.area;

const layerSurfaces = (surfaces: Surface[]): Map<number, number> => {
  const layers = new Map<number, number>();
  for (const { id, area, overlaps } of surfaces.sort(lowestFirst)) {
    const taken = new Set<number>();
    let layer = 0;
    for (const [other, shared] of overlaps) {
      const below = layers.get(other);
      if (below === undefined) continue;
      taken.add(below);
      if (shared >= LIFT_TUNING.onTop * area) layer = Math.max(layer, below + 1);
    }
    while (taken.has(layer)) layer += 1;
    layers.set(id, layer);
  }
  return layers;
};

const moveOf = (triangles: LiftTriangles, surface: number[], layer: number): Vector3 => {
  const { lift, liftPerMetre, groundY, groundLift, centre } = LIFT_TUNING;
  const normal = triangles.normalOf(surface[0]);
  const offset = triangles.offsetOf(surface[0]);
  const isGround = normal.y > 0.95 && Math.abs(offset) <= groundY;
  const base = isGround ? groundLift : lift + triangles.middleOf(surface).distanceTo(centre) * liftPerMetre;
  const side = normal.dot(centre) - offset >= 0 ? 1 : -1;
  return normal.multiplyScalar(((layer + 1) / 2) * base * side);
};

// --- On a model -----------------------------------------------------------------------------------------------

/** Pulls apart what lies in one plane in a stadium. Answers how many surfaces were moved. */
export const liftCoplanarOverlapsAsync = async (
  root: Object3D,
  pause: () => Promise<unknown>,
  sliceMs?: number,
): Promise<number> => {
  const meshes = liftableMeshes(root);
  const { lifts } = await runPlanInSlices(overlapLiftPlan(liftPartsOf(meshes)), pause, sliceMs);
  applyLifts(meshes, lifts);
  return lifts.length;
};
