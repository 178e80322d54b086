// The folders that don't list items of the catalogue. The room draws the head above them.
import './small-folders.css';
import type { PageView, RoomController } from '../frame/controller.ts';
import { bodyFolder } from './body.ts';
import { boosterFolder } from './booster.ts';
import { celebrationsFolder } from './celebrations.ts';
import { skinTonesFolder } from './skin-tones.ts';
import { stickersFolder } from './stickers.ts';

const folders = new Map([
  ['others', boosterFolder],
  ['skin', skinTonesFolder],
  ['gender', bodyFolder],
  ['stickers', stickersFolder],
]);

export const smallFolder = (room: RoomController, folder: string): PageView =>
  (folders.get(folder) ?? celebrationsFolder)(room);
