import { cupFileName, cupIndex } from './models.ts';

const cupPicture = (name: string) => ({ pack: 'icons.cups', path: `icons/cups/${name}.webp` });

/** A weekly cup's picture, or a cup of no week in particular. */
export const cupIconPic = (model: number | null | undefined) => {
  const index = cupIndex(model);
  return cupPicture(index === null ? 'cup-default' : cupFileName(index));
};

const roomsFromTop = ['top', 'champion', 'pro'];

/** The cup that stands for a room; every other one has the Park's. */
export const roomCupIcon = (room: string) => cupPicture(`room-cup-${roomsFromTop.indexOf(room) + 1 || 4}`);
