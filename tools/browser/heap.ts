// Finds out what holds a page's memory, and what holds more of it than at an earlier look.
import type { CDPSession } from 'playwright-core';

/** The heap as the browser writes it: a row of numbers for each thing, and one for each reference. */
type Snapshot = {
  snapshot: { meta: { node_fields: string[]; node_types: [string[]]; edge_types: [string[]] } };
  nodes: number[];
  edges: number[];
  strings: string[];
};

/** Everything that a thing holds, by the names under which it does. */
export type Holder = { bytes: number; things: number; holds: Map<string, Holder> };

const takeSnapshot = async (devtools: CDPSession): Promise<Snapshot> => {
  const chunks: string[] = [];
  const keep = ({ chunk }: { chunk: string }) => chunks.push(chunk);
  devtools.on('HeapProfiler.addHeapSnapshotChunk', keep);
  await devtools.send('HeapProfiler.takeHeapSnapshot', { reportProgress: false });
  devtools.off('HeapProfiler.addHeapSnapshotChunk', keep);
  return JSON.parse(chunks.join(''));
};

const edgeSize = 3;

/** Keeps a note of each request for as long as the page is open, but only while a test drives the browser. */
const requestNotes = 'blink::InspectorNetworkAgent';

/**
 * Everything in memory. Each thing is listed under the one that leads to it in the fewest steps from the page's
 * root.
 */
export const readHeap = async (devtools: CDPSession): Promise<Holder> => {
  const { snapshot, nodes, edges, strings } = await takeSnapshot(devtools);
  const { node_fields: fields, node_types, edge_types } = snapshot.meta;
  const nodeSize = fields.length;
  const [type, name, id, size, references] = ['type', 'name', 'id', 'self_size', 'edge_count'].map(field =>
    fields.indexOf(field),
  );
  const firstEdges = new Uint32Array(nodes.length / nodeSize + 1);
  for (let node = 0; node < nodes.length / nodeSize; node++)
    firstEdges[node + 1] = firstEdges[node] + nodes[node * nodeSize + references];

  const wordsOf = (node: number) => {
    const kind = node_types[0][nodes[node * nodeSize + type]];
    const words = strings[nodes[node * nodeSize + name]].slice(0, 60);
    if (kind === 'closure') return `${words}()`;
    return ['object', 'native', 'synthetic', 'hidden'].includes(kind) ? words : kind;
  };
  const isLeftOut = (node: number) => strings[nodes[node * nodeSize + name]] === requestNotes;
  const root: Holder = { bytes: 0, things: 0, holds: new Map() };
  const holders = new Map([[0, root]]);
  const parents = new Int32Array(firstEdges.length).fill(-1);
  const found = [0];
  parents[0] = 0;
  for (const node of found) {
    const { holds } = holders.get(node)!;
    const inThisMap = ` pair in WeakMap (table @${nodes[node * nodeSize + id]})`;
    for (let edge = firstEdges[node]; edge < firstEdges[node + 1]; edge++) {
      const kind = edge_types[0][edges[edge * edgeSize]];
      const to = edges[edge * edgeSize + 2] / nodeSize;
      if (kind === 'weak' || parents[to] >= 0 || isLeftOut(to)) continue;
      const isNamed = kind !== 'element' && kind !== 'hidden';
      // The number of a handle in the browser's list differs from one look to the next, so it is left out.
      const label = isNamed ? strings[edges[edge * edgeSize + 1]].replace(/^\d+ \/ /, '') : '[]';
      // The browser lists the values of a WeakMap under the map, too, but only their keys hold them.
      if (label.endsWith(inThisMap)) continue;
      const key = `${label}: ${wordsOf(to)}`;
      const holder = holds.get(key) ?? { bytes: 0, things: 0, holds: new Map() };
      holds.set(key, holder);
      holders.set(to, holder);
      parents[to] = node;
      found.push(to);
    }
  }
  // Adds up from the far ends, so that each thing counts everything that it holds.
  const weights = Float64Array.from(parents, (_, node) => nodes[node * nodeSize + size] ?? 0);
  for (const node of found.reverse()) {
    const holder = holders.get(node)!;
    holder.bytes += weights[node];
    holder.things++;
    if (node !== 0) weights[parents[node]] += weights[node];
  }
  return root;
};

type Growth = { words: string; bytes: number; below: Growth[] };

const growthIn = (before: Holder | undefined, after: Holder, leastBytes: number): Growth[] =>
  [...after.holds]
    .flatMap(([key, now]) => {
      const then = before?.holds.get(key);
      const bytes = now.bytes - (then?.bytes ?? 0);
      if (bytes < leastBytes) return [];
      const things = now.things - (then?.things ?? 0);
      const words = things > 1 ? `${key} (${things} more)` : key;
      const below = growthIn(then, now, leastBytes);
      // A thing that only leads to one other shares a line with it.
      const [heir] = below;
      const handsOn = below.length === 1 && heir.bytes > 0.8 * bytes;
      return [
        handsOn ? { words: `${words} › ${heir.words}`, bytes, below: heir.below } : { words, bytes, below },
      ];
    })
    .sort((a, b) => b.bytes - a.bytes);

const linesOf = ({ words, bytes, below }: Growth): string[] => [
  `${Math.round(bytes / 1024)} kB: ${words}`,
  ...below.flatMap(linesOf).map(line => `  ${line}`),
];

/** Lists where at least so much memory has been added, one place a line. */
export const growthLines = (before: Holder, after: Holder, leastBytes: number) =>
  growthIn(before, after, leastBytes).flatMap(linesOf);
