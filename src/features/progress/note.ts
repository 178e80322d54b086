import './sheets.css';
import { type Child, h, type IconName, icon, raw } from '../../ui/index.ts';

/** Stands where there is nothing to show: loading, failed or empty. */
export const note = (sign: IconName | null, text: string, ...more: Child[]) =>
  h('div', { class: 'pg-note' }, sign && raw(icon(sign)), h('p', null, text), more);
