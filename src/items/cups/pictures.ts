import { cupFileName, cupIndex } from './models.ts';

const cupPicture = (name: string) => ({ pack: 'icons.cups', path: `icons/cups/${name}.webp` });

/** The picture of a weekly cup, or a general one when it isn't known which cup it is. */
export const cupIconPic = (model: number | null | undefined) => {
  const index = cupIndex(model);
  return cupPicture(index === null ? 'cup-default' : cupFileName(index));
};

const roomsFromTop = ['top', 'champion', 'pro'];

/** The cup that stands for a room. Rooms without one of their own have the Park's. */
export const roomCupIcon = (room: string) => cupPicture(`room-cup-${roomsFromTop.indexOf(room) + 1 || 4}`);
