// Small pieces that many of the room's pages share.
import { textCatalogue } from '../../../text/index.ts';
import { button } from '../../../ui/button.ts';
import { type Child, h } from '../../../ui/element.ts';
import { motionOn } from '../../../ui/motion.ts';
import { stateNote, waitingNote } from '../../../ui/state-note.ts';
import { folderName } from '../model/folders.ts';
import { folderPicture } from '../model/pictures.ts';
import type { RoomController } from './controller.ts';

/** Says which folder this is, and leads out of it. */
export const folderButton = (room: Pick<RoomController, 'back'>, folder: string) => {
  const element = button(folderName(folder), {
    size: 'small',
    art: folderPicture(folder),
    end: 'down',
    onTap: () => room.back(),
  });
  element.classList.add('lk-folder-btn');
  return element;
};

export const pageHead = (...parts: Child[]) => h('div', { class: 'lk-head' }, parts);

export const spacer = () => h('span', { class: 'grow' });

/** Named after the place that it returns to. */
export const backButton = (place: string, onTap: () => void) =>
  button(place, { size: 'small', icon: 'back', onTap });

/** The way out, what the page is, and what else belongs up there. */
export const titledHead = (way: Element, title: string, sub = '', extra?: Child) =>
  pageHead(
    way,
    h('div', { class: 'lk-title grow' }, h('b', null, title), sub && h('small', null, sub)),
    extra,
  );

/** Only a list that a search or a filter has emptied offers a way out. */
export const emptyBox = (text: string, action?: Element) =>
  stateNote(action ? 'search' : 'shirt', text, action);

export const loadingBox = () => waitingNote(textCatalogue.locker.loading);

export const retryBox = (retry: () => void) => {
  const words = textCatalogue.locker;
  return stateNote('signal', words.failed, button(words.retry, { icon: 'again', onTap: retry }));
};

/** The buy bar has come up over the list: what was tapped mustn't lie under it. */
export const bringAboveBar = (tile: Element) =>
  tile.scrollIntoView({ block: 'nearest', behavior: motionOn() ? 'smooth' : 'auto' });

/** Marks a chip or a pill as chosen, for the eye and for the ear. */
export const setPressed = (element: Element, pressed: boolean) => {
  element.classList.toggle('on', pressed);
  element.setAttribute('aria-pressed', String(pressed));
};

export const setLabel = (control: Element, text: string) => {
  control.querySelector(':scope > span')!.textContent = text;
};
