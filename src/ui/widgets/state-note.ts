// What is shown where a list or a page has nothing to show, because it is loading, is empty or has failed.
import './state-note.css';
import { ownAddress } from '../../net/content/versions.ts';
import { type Child, h, raw } from '../element.ts';
import { type IconName, icon } from '../icons.ts';
import { art } from './art.ts';

/** Some icons are shown here as a larger picture, such as a ball for a lost connection. */
const pictures: Partial<Record<IconName, string>> = {
  signal: 'ball',
  mail: 'market',
  cart: 'stall',
  ticket: 'ticket',
  plus: 'plus',
  block: 'friends',
  chat: 'chat',
  clock: 'clock',
  cup: 'cup',
  friends: 'friends',
  key: 'key',
  lock: 'lock',
  news: 'news',
  podium: 'podium',
  search: 'search',
  shield: 'shield',
  shirt: 'shirt',
  tasks: 'tasks',
  tv: 'tv',
  user: 'friends',
};

const pictureOf = (name: string) => ownAddress(`ui/note-${name}.webp`);

/** Pictures that are needed later. A browser keeps a picture while an element holds it. */
const heldPictures: HTMLImageElement[] = [];

/** Loads the picture for a lost connection, while there still is one. */
export const keepOfflinePicture = () => {
  heldPictures.push(h('img', { src: pictureOf('ball') }));
};

/** The picture for an icon, or the icon itself when the picture can't be loaded. */
export const largeSign = (sign: IconName) => {
  const name = pictures[sign];
  if (!name) return raw(icon(sign));
  const picture: HTMLElement = art(pictureOf(name), {
    onMissing: () => picture.replaceWith(raw(icon(sign))),
  });
  return picture;
};

export const spinner = () => h('i', { class: 'ui-spinner' });

/**
 * A note in place of an empty list or page: `stateNote('cup', text)`. `more` is a second line, or a button that
 * leads on.
 */
export const stateNote = (sign: IconName | null, text: string, ...more: Child[]) =>
  h('div', { class: 'ui-note' }, sign && largeSign(sign), h('p', null, text), more);

export const waitingNote = (text: string) =>
  h('div', { class: 'ui-note', role: 'status' }, spinner(), h('p', null, text));
