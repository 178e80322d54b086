// What stands where a list or a page has nothing to show: it is loading, it is empty, or it has failed.
import './state-note.css';
import { type Child, h, raw } from './element.ts';
import { type IconName, icon } from './icons.ts';

export const spinner = () => h('i', { class: 'ui-spinner' });

/** `more` is a second line, or the way out. */
export const stateNote = (sign: IconName | null, text: string, ...more: Child[]) =>
  h('div', { class: 'ui-note' }, sign && raw(icon(sign)), h('p', null, text), more);

export const waitingNote = (text: string) =>
  h('div', { class: 'ui-note', role: 'status' }, spinner(), h('p', null, text));
