import './person-name.css';
import { h } from '../ui/element.ts';
import { flag } from '../ui/flags.ts';
import { fitName } from '../ui/names.ts';

/** Somebody's flag and name. Whatever its script or length, the name keeps to its own place in the line. */
export const personName = ({ name, nation }: { name: string; nation?: string | null }) =>
  h(
    'span',
    { class: 'person-name' },
    flag(nation),
    fitName(h('bdi', { class: 'live-ellipsis' }, name), name),
  );
