import { numberOr } from '../../base/loose-numbers.ts';
import { createSignal } from '../../base/signal.ts';
import { assetUrl } from '../../net/content/assets.ts';

type Spot = [x: number, y: number, z: number];

/** One block of seats, between its two end points. */
export type SeatArea = { from: Spot; to: Spot; rows: number; perRow: number; facingDeg: number };

const seatAreas = createSignal<[SeatArea[]]>();

/** Told each time another stadium model stands in the scene. */
export const onSeatAreas = seatAreas.on;
export const announceSeatAreas = seatAreas.tell;

const mostSeats = 1000;

const isSpot = (value: unknown): value is Spot =>
  Array.isArray(value) && value.length === 3 && value.every(Number.isFinite);
const isSeatCount = (value: unknown): value is number =>
  Number.isInteger(value) && (value as number) >= 1 && (value as number) <= mostSeats;

/** The blocks of a seats file, without those that make no sense. */
export const readSeatAreas = (file: unknown): SeatArea[] => {
  const { areas, seats } = (file ?? {}) as { areas?: unknown; seats?: unknown };
  const blocks = areas ?? seats;
  if (!Array.isArray(blocks)) return [];
  return blocks.flatMap(block => {
    const { from, to, rows, perRow, facingDeg } = block ?? {};
    if (!isSpot(from) || !isSpot(to) || !isSeatCount(rows) || !isSeatCount(perRow)) return [];
    return [{ from: [...from], to: [...to], rows, perRow, facingDeg: numberOr(facingDeg, 0) }];
  });
};

/** Where people can sit in a stadium; an empty list when nobody knows. */
export const loadSeatAreas = async (model: string): Promise<SeatArea[]> => {
  try {
    const answer = await fetch(await assetUrl(`models/stadium/${model}/seats.json`));
    return answer.ok ? readSeatAreas(await answer.json()) : [];
  } catch {
    return []; // The stadium is shown without people to sit there.
  }
};
