import { createSignal } from '../../base/signal.ts';
import type { SeatArea } from './seats.ts';

/** The levels of the two players of a running match. */
export type MatchLevels = readonly [home: number, away: number];

const stadiumChanges = createSignal<[string]>();
const seatAreas = createSignal<[SeatArea[]]>();
const levelChanges = createSignal<[MatchLevels | null]>();

let current = 'park';
let levels: MatchLevels | null = null;
let loader: (id: string) => Promise<void> = async () => {};

/** The room whose stadium is shown. */
export const currentStadium = () => current;
export const onStadiumChange = stadiumChanges.on;

/** What puts a stadium in place before its room becomes the current one. */
export const setStadiumLoader = (load: typeof loader) => {
  loader = load;
};

export const switchStadium = async (id: string) => {
  if (id === current) return;
  await loader(id);
  current = id;
  stadiumChanges.tell(id);
};

/** Told each time another stadium model stands in the scene. */
export const onSeatAreas = seatAreas.on;
export const announceSeatAreas = seatAreas.tell;

export const matchLevels = () => levels;
export const onMatchLevels = levelChanges.on;
export const setMatchLevels = (next: MatchLevels | null) => {
  levels = next;
  levelChanges.tell(next);
};
