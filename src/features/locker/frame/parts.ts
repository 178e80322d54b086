// Small pieces of screen that many of the room's pages share.
import { textCatalogue } from '../../../text/index.ts';
import { type Child, h } from '../../../ui/element.ts';
import { motionOn } from '../../../ui/motion.ts';
import { button } from '../../../ui/widgets/button.ts';
import { retryNote } from '../../../ui/widgets/retry.ts';
import { stateNote, waitingNote } from '../../../ui/widgets/state-note.ts';
import { folderName } from '../model/folders.ts';
import { folderPicture } from '../model/pictures.ts';
import type { RoomController } from './controller.ts';

/** Names the open folder; a tap leaves it. */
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

/** A back button that is named after the place it leads to. */
export const backButton = (place: string, onTap: () => void) =>
  button(place, { size: 'small', icon: 'back', onTap });

/** A page's head: the way back, the title, and whatever else belongs there. */
export const titledHead = (way: Element, title: string, sub = '', extra?: Child) =>
  pageHead(
    way,
    h(
      'div',
      { class: 'lk-title grow' },
      h('b', { class: 'marks-fit' }, title),
      sub && h('small', { class: 'marks-fit' }, sub),
    ),
    extra,
  );

/** The note in an empty list. An `action` is given only where a search or a filter has emptied it. */
export const emptyBox = (text: string, action?: Element) =>
  stateNote(action ? 'search' : 'shirt', text, action);

export const loadingBox = () => waitingNote(textCatalogue.locker.loading);

export const retryBox = (load: () => unknown) => retryNote(textCatalogue.locker.failed, load);

/** Scrolls a tapped tile into view, as the buy bar that has just opened may cover it. */
export const bringAboveBar = (tile: Element) =>
  tile.scrollIntoView({ block: 'nearest', behavior: motionOn() ? 'smooth' : 'auto' });

/** Marks a chip or a tab as chosen, also for screen readers. */
export const setPressed = (element: Element, pressed: boolean) => {
  element.classList.toggle('on', pressed);
  element.setAttribute('aria-pressed', String(pressed));
};

export const setLabel = (control: Element, text: string) => {
  control.querySelector(':scope > span')!.textContent = text;
};
