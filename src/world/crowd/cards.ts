import { type Plan, runPlan } from '../models/plan.ts';
import {
  chooseLayout,
  crowdCardNames,
  crowdCardPeaks,
  crowdLayouts,
  type GroundPoint,
  matchCardToLayout,
} from './layouts.ts';

export const crowdCardRules = {
  /** A card whose lowest point is below this height stands on the pitch, and is left out. */
  groundY: 0.2,
  minHeight: 0.3,
  /** How far, in metres, a card may lie from the known card that it is taken for. */
  matchWithin: 0.3,
  /** How many fans stand side by side on one width of the picture. */
  fansPerPicture: 16,
};

/** Cards of no known ground plan are numbered from here on. */
const firstUnknownCard = 1000;
const footHeight = 0.05;

/** One mesh of painted fans, its corners in the world. */
export type CrowdSource = {
  material: string;
  position: Float32Array;
  /** The mesh's first and second set of texture coordinates. */
  uvs: (Float32Array | undefined)[];
  index?: ArrayLike<number>;
};

type Spot = [x: number, y: number, z: number];

/** An upright card with a row of fans. */
export type CrowdCard = {
  y0: number;
  y1: number;
  middle: Spot;
  foot: Spot;
  fans: number;
  name: string | null;
  number: number;
  peak: number;
  matchError: number;
};

/** All cards of one material, ready to be drawn at once. */
export type CrowdGroup = {
  material: string;
  position: Float32Array;
  picture: Float32Array;
  light: Float32Array | null;
  /** For each vertex how high its card bobs, and its number. */
  card: Float32Array;
  index: Uint32Array;
  cards: CrowdCard[];
};

export type CrowdBuild = {
  groups: CrowdGroup[];
  layout: string | null;
  /** Cards left out because they stand on the ground. */
  parked: number;
  /** Cards left out because they are too short. */
  shrunk: number;
};

// --- Cutting meshes into cards --------------------------------------------------------------------------------

/** The vertices of each card: triangles belong together when they share a vertex. */
export const findCardIslands = (vertexCount: number, triangles: ArrayLike<number>): number[][] => {
  const parents = Uint32Array.from({ length: vertexCount }, (_, vertex) => vertex);
  const rootOf = (vertex: number) => {
    let at = vertex;
    while (parents[at] !== at) at = parents[at] = parents[parents[at]];
    return at;
  };
  const used = new Uint8Array(vertexCount);
  for (let at = 0; at + 2 < triangles.length; at += 3) {
    const root = rootOf(triangles[at]);
    parents[rootOf(triangles[at + 1])] = root;
    parents[rootOf(triangles[at + 2])] = root;
    used[triangles[at]] = used[triangles[at + 1]] = used[triangles[at + 2]] = 1;
  }
  const islands = new Map<number, number[]>();
  for (let vertex = 0; vertex < vertexCount; vertex++) {
    if (!used[vertex]) continue;
    const root = rootOf(vertex);
    const island = islands.get(root);
    if (island) island.push(vertex);
    else islands.set(root, [vertex]);
  }
  return [...islands.values()];
};

const rangeOf = (values: ArrayLike<number>, places: Iterable<number>) => {
  let [low, high] = [Infinity, -Infinity];
  for (const place of places) {
    low = Math.min(low, values[place]);
    high = Math.max(high, values[place]);
  }
  return { low, high, span: Math.max(0, high - low) };
};

function* everySecond(length: number) {
  for (let place = 0; place < length; place += 2) yield place;
}

type Sheet = {
  source: CrowdSource;
  triangles: ArrayLike<number>;
  picture: Float32Array;
  light: Float32Array | undefined;
};

/**
 * Tells a mesh's two sets of texture coordinates apart: the picture of fans repeats many times over its width, the
 * light doesn't.
 */
const readSheet = (source: CrowdSource): Sheet | null => {
  const vertexCount = source.position.length / 3;
  const sets = source.uvs.filter(uv => uv !== undefined && uv.length >= vertexCount * 2) as Float32Array[];
  if (vertexCount === 0 || sets.length === 0) return null;
  const [picture, light] = sets
    .map(uv => ({ uv, span: rangeOf(uv, everySecond(uv.length)).span }))
    .sort((a, b) => b.span - a.span)
    .map(({ uv }) => uv);
  const triangles =
    source.index ?? Uint32Array.from({ length: vertexCount - (vertexCount % 3) }, (_, vertex) => vertex);
  return { source, triangles, picture, light };
};

type Cutting = Pick<CrowdCard, 'y0' | 'y1' | 'middle' | 'foot' | 'fans'> & {
  sheet: Sheet;
  vertices: number[];
  corners: GroundPoint[];
};

const mean = (values: number[]) => values.reduce((sum, value) => sum + value, 0) / values.length;

const measureCard = (sheet: Sheet, vertices: number[], y0: number, y1: number): Cutting => {
  const { position } = sheet.source;
  const spots = new Map<string, Spot>();
  for (const vertex of vertices) {
    const spot: Spot = [position[vertex * 3], position[vertex * 3 + 1], position[vertex * 3 + 2]];
    spots.set(spot.map(value => Math.round(value * 1000)).join(), spot);
  }
  const all = [...spots.values()];
  const feet = all.filter(([, y]) => y <= y0 + footHeight);
  const along = (list: Spot[], axis: number) => mean(list.map(spot => spot[axis]));
  const { span } = rangeOf(
    sheet.picture,
    vertices.map(vertex => vertex * 2),
  );
  return {
    sheet,
    vertices,
    corners: all.map(([x, , z]) => [x, z]),
    y0,
    y1,
    middle: [along(all, 0), along(all, 1), along(all, 2)],
    foot: [along(feet, 0), y0, along(feet, 2)],
    fans: Math.round(span * crowdCardRules.fansPerPicture),
  };
};

// --- Putting cards together by material -----------------------------------------------------------------------

const mergeCards = (material: string, cuttings: Cutting[], cards: CrowdCard[]): CrowdGroup => {
  const vertexCount = cuttings.reduce((sum, { vertices }) => sum + vertices.length, 0);
  const position = new Float32Array(vertexCount * 3);
  const picture = new Float32Array(vertexCount * 2);
  const light = cuttings.every(({ sheet }) => sheet.light) ? new Float32Array(vertexCount * 2) : null;
  const card = new Float32Array(vertexCount * 2);
  const index: number[] = [];
  let next = 0;
  cuttings.forEach(({ sheet, vertices }, place) => {
    const { peak, number } = cards[place];
    const merged = new Map<number, number>();
    for (const vertex of vertices) {
      merged.set(vertex, next);
      position.set(sheet.source.position.subarray(vertex * 3, vertex * 3 + 3), next * 3);
      picture.set(sheet.picture.subarray(vertex * 2, vertex * 2 + 2), next * 2);
      light?.set(sheet.light!.subarray(vertex * 2, vertex * 2 + 2), next * 2);
      card.set([peak, number], next * 2);
      next += 1;
    }
    const { triangles } = sheet;
    for (let at = 0; at + 2 < triangles.length; at += 3) {
      const first = merged.get(triangles[at]);
      if (first === undefined) continue;
      index.push(first, merged.get(triangles[at + 1])!, merged.get(triangles[at + 2])!);
    }
  });
  return { material, position, picture, light, card, index: Uint32Array.from(index), cards };
};

/** Turns a stadium's painted fans into the cards that the crowd draws. */
export function* crowdCardsPlan(sources: CrowdSource[]): Plan<CrowdBuild> {
  const { groundY, minHeight, matchWithin } = crowdCardRules;
  const kept: Cutting[] = [];
  let parked = 0;
  let shrunk = 0;
  for (const source of sources) {
    const sheet = readSheet(source);
    if (!sheet) continue;
    for (const vertices of findCardIslands(source.position.length / 3, sheet.triangles)) {
      const { low: y0, high: y1 } = rangeOf(
        source.position,
        vertices.map(vertex => vertex * 3 + 1),
      );
      if (y1 - y0 < minHeight) shrunk += 1;
      else if (y0 < groundY) parked += 1;
      else kept.push(measureCard(sheet, vertices, y0, y1));
    }
    yield;
  }

  const layout = yield* chooseLayout(kept.map(({ corners }) => corners));
  let unknown = 0;
  const recognise = ({ corners, y0, y1, middle, foot, fans }: Cutting): CrowdCard => {
    const { card, error } = layout
      ? matchCardToLayout(crowdLayouts[layout], corners)
      : { card: -1, error: Infinity };
    const known = card >= 0 && error <= matchWithin;
    return {
      y0,
      y1,
      middle,
      foot,
      fans,
      name: known ? crowdCardNames[card] : null,
      number: known ? card : firstUnknownCard + unknown++,
      peak: known ? crowdCardPeaks[card] : 0,
      matchError: error,
    };
  };

  const materials = new Set(kept.map(({ sheet }) => sheet.source.material));
  const groups = [...materials].map(material => {
    const cuttings = kept.filter(({ sheet }) => sheet.source.material === material);
    return mergeCards(material, cuttings, cuttings.map(recognise));
  });
  return { groups, layout, parked, shrunk };
}

export const buildCrowdCards = (sources: CrowdSource[]): CrowdBuild => runPlan(crowdCardsPlan(sources));

export const totalFans = ({ groups }: CrowdBuild) =>
  groups.flatMap(({ cards }) => cards).reduce((sum, { fans }) => sum + fans, 0);
