// Unopened boxes in stacks by colour and series, and how their odds are written.
import { clamp, clamp01 } from '../../../base/numbers.ts';
import type { CollectionRecord } from '../../../rules/items/collection.ts';

export type CollectionBox = CollectionRecord['boxes'][number];
export type BoxGroup = { key: string; kind: string; series: string; boxes: CollectionBox[] };

/** What is chosen in the Cases tab. An empty filter lets everything through. */
export type BoxChoice = { kind: string; series: string; id: string; group: string };

/** The value of the series filter for boxes that belong to no series. */
export const specialSeries = '__special__';

export const BOX_KIND_ORDER = ['red', 'yellow', 'purple'] as const;

const kindRank = (kind: string) => (BOX_KIND_ORDER as readonly string[]).indexOf(kind) + 1 || 9;

export const seriesOfBox = ({ kind, series }: CollectionBox, activeSeries = '') =>
  series || (kind === 'purple' ? activeSeries : '');

export const boxGroupKey = (box: CollectionBox, activeSeries?: string) =>
  `${box.kind}|${seriesOfBox(box, activeSeries)}`;

const newestFirst = (a: string, b: string) => b.localeCompare(a);

type Stock = Pick<CollectionRecord, 'boxes' | 'activeSeries'>;

/** The values of the series filter: the newest series first, boxes without one last. */
export const seriesPresent = ({ boxes, activeSeries }: Stock) =>
  [...new Set(boxes.map(box => seriesOfBox(box, activeSeries)))]
    .sort(newestFirst)
    .map(series => series || specialSeries);

const groupBoxes = (boxes: readonly CollectionBox[], activeSeries?: string) => {
  const groups = new Map<string, BoxGroup>();
  for (const box of boxes) {
    const key = boxGroupKey(box, activeSeries);
    const group = groups.get(key) ?? {
      key,
      kind: box.kind,
      series: seriesOfBox(box, activeSeries),
      boxes: [],
    };
    group.boxes.push(box);
    groups.set(key, group);
  }
  return [...groups.values()].sort(
    (a, b) => kindRank(a.kind) - kindRank(b.kind) || newestFirst(a.series, b.series),
  );
};

/** Fits an earlier choice to the boxes that are left: a filter that would show none of them is dropped. */
export const pickBox = (stock: Stock, wanted: BoxChoice) => {
  const { boxes, activeSeries } = stock;
  const kind = boxes.some(box => box.kind === wanted.kind) ? wanted.kind : '';
  const series = seriesPresent(stock).includes(wanted.series) ? wanted.series : '';
  const shown = boxes.filter(
    box =>
      (!kind || box.kind === kind) &&
      (!series || (seriesOfBox(box, activeSeries) || specialSeries) === series),
  );
  const box: CollectionBox | undefined =
    shown.find(({ id }) => id === wanted.id) ??
    shown.find(one => boxGroupKey(one, activeSeries) === wanted.group) ??
    shown[0];
  const choice: BoxChoice = {
    kind,
    series,
    id: box?.id ?? '',
    group: box ? boxGroupKey(box, activeSeries) : '',
  };
  return { choice, box, groups: groupBoxes(shown, activeSeries) };
};

export const shareOf = (part: number, whole: number) => (whole > 0 ? clamp01(part / whole) : 0);

/** The width of a chance's bar in percent. Even the smallest chance stays visible. */
export const oddsBarWidth = (percent: number) => clamp(percent, 1.5, 100);

export const oddsPercent = (percent: number) =>
  `${Number(percent.toFixed(percent > 0 && percent < 0.1 ? 3 : 2))} %`;
