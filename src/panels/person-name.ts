import './person-name.css';
import type { SeatPlayer } from '../rules/match/seats.ts';
import { translateName } from '../text/index.ts';
import { h } from '../ui/element.ts';
import { fitName } from '../ui/values/names.ts';
import { flag } from '../ui/widgets/flags.ts';

/** A person's flag and name. A long name is cut off, and a right-to-left one doesn't mix with its neighbours. */
export const personName = ({ name, nation }: { name: string; nation?: string | null }) =>
  h(
    'span',
    { class: 'person-name' },
    flag(nation),
    fitName(h('bdi', { class: 'live-ellipsis' }, name), name),
  );

/** A player's name in a match. The Coach (robot 0), bosses and legends are called as in the lobby. */
export const nameInMatch = ({ id, robotId, name }: Pick<SeatPlayer, 'id' | 'robotId' | 'name'>): string =>
  id || robotId ? name : translateName(name);
