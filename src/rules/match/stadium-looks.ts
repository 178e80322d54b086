import { seasons, week, weekMs } from '../calendar.ts';
import type { StadiumEntry } from '../people/lobby.ts';

// biome-ignore format: a list reads better in rows
export const stadiumModels = [
  'classic', 'night', 'day', 'arena', 'toparena', 'halloween', 'christmas', 'candy', 'candyland', 'magic',
  'firn', 'spring', 'pirate', 'moon', 'samurai', 'jurassic', 'pharaoh', 'enamel', 'machinery', 'fairytale',
  'shrine', 'laboratory', 'scrapyard', 'bigfinal', 'beach', 'fireworks', 'autumn', 'knockout',
];

export const stadiumPackId = (model: string) => `stadium.${model}`;

/** The rooms that always look the same. The Park's look is loaded at every start. */
const ownLooks = new Map([
  ['park', 'christmas'],
  ['top', 'toparena'],
  ['knockout', 'knockout'],
]);

/** Whether a look comes with the game. All others are downloaded. */
export const isBuiltInStadium = (model: string) => model === 'classic' || model === ownLooks.get('park');

const themes = stadiumModels.filter(model => model !== 'classic' && ![...ownLooks.values()].includes(model));

/** Rooms that get another look every Monday. Each starts elsewhere in the list, so no two ever look alike. */
export const roomsWithWeeklyLooks = ['pro', 'champion', 'cup'];

export type RoomLook = Pick<StadiumEntry, 'model' | 'pack' | 'weekly' | 'next'>;

export const lookOfRoom = (room: string, moment: number): RoomLook => {
  const packed = (model: string) => ({ model, pack: stadiumPackId(model) });
  const place = roomsWithWeeklyLooks.indexOf(room);
  if (place < 0) return packed(ownLooks.get(room) ?? 'classic');

  const { startsAt, endsAt } = week.at(moment);
  const headStart = Math.floor((place * themes.length) / roomsWithWeeklyLooks.length);
  const turn = (startsAt - seasons.firstWeekStart) / weekMs + headStart;
  const themeOf = (step: number) => packed(themes.at(step % themes.length)!);
  return { ...themeOf(turn), weekly: { until: endsAt }, next: { from: endsAt, ...themeOf(turn + 1) } };
};
