/*
 * Builds a player's nameplate and redraws it when parts of its spec change. The spec is the only
 * state: `set` merges a patch into it and `draw` rebuilds the content from the whole. The outer
 * element stays the same throughout, so the caller can place it once and keep it. Facts that
 * aren't known are left out, and a `sub` takes the place of them all.
 */
import './nameplate.css';
import { textCatalogue } from '../text/index.ts';
import { type Child, h, raw } from '../ui/element.ts';
import { type IconName, icon } from '../ui/icons.ts';
import { fitName } from '../ui/values/names.ts';
import { shortNumber } from '../ui/values/numbers.ts';
import { flag } from '../ui/widgets/flags.ts';
import { leagueEmblem } from './league.ts';

export type PresenceState = 'free' | 'busy' | 'match' | 'offline';

export type NameplateSpec = {
  name: string;
  nation?: string | null;
  id?: string | number | null;
  level?: number | null;
  /** A league's step, a name that contains one, or any other word. */
  league?: string | number | null;
  hideLeague?: boolean;
  medals?: number | null;
  fans?: number | null;
  state?: PresenceState | null;
  stateText?: string;
  /** Shown in place of the facts. */
  sub?: Child;
  compact?: boolean;
};

const fact = (cls: string, name: IconName, value: string | number) =>
  h('span', { class: `${cls} es-num` }, raw(icon(name)), value);

const leagueFact = ({ league, hideLeague, compact }: NameplateSpec): HTMLElement | null => {
  // A step of 0 is not treated as missing here. Only null, undefined and an empty string are.
  if (hideLeague || league === null || league === undefined || league === '') return null;
  // A value in which no step can be found is shown as it stands, in a plain badge.
  return (
    leagueEmblem(league, { cls: 'kit-plate-league', size: 'sm', showLabel: !compact }) ??
    h('span', { class: 'kit-plate-league es-badge-league' }, league)
  );
};

const facts = (spec: NameplateSpec): HTMLElement[] => {
  const { id, level } = spec;
  // `fans` counts only if `medals` is null or undefined. With 0 medals and 50 fans the plate shows
  // 0.
  const medals = spec.medals ?? spec.fans;
  // Each check names the empty values one by one, as a plain truth test would also drop a level or
  // a count of 0.
  return [
    id === null || id === undefined || id === '' ? null : h('span', { class: 'kit-plate-id' }, id),
    level === null || level === undefined ? null : fact('kit-plate-level', 'star', level),
    leagueFact(spec),
    medals === null || medals === undefined ? null : fact('kit-plate-fans', 'medal', shortNumber(medals)),
  ].filter(part => part !== null);
};

/** A player's name with two or three lines about them. The compact form stands over a figure in the lobby. */
export const nameplate = (first: NameplateSpec) => {
  let spec = first;
  const el = h('div');

  const draw = () => {
    const { name, nation, state, sub, compact } = spec;
    // The caller's own text wins over the catalogue's word, but without a state neither is shown.
    const stateWords = state && (spec.stateText ?? textCatalogue.kit.state[state]);
    const known = sub ? [] : facts(spec);
    // This replaces the whole class list, so a class that a caller adds to the element is lost at
    // the next draw.
    el.className = compact ? 'kit-plate compact es-glass' : 'kit-plate';
    // The compact plate has no line for the state. The dot stands in for it and carries the words
    // as its label.
    const dot =
      compact &&
      state &&
      h('span', {
        class: `es-status-dot ${state}`,
        role: 'img',
        'aria-label': stateWords,
        title: stateWords,
      });
    const lines: Child[] = [
      h('div', { class: 'kit-plate-name' }, flag(nation), fitName(h('b', null, name), name), dot),
      sub && h('div', { class: 'kit-plate-facts kit-plate-sub' }, sub),
      known.length > 0 && h('div', { class: 'kit-plate-facts' }, known),
      !compact && state && h('div', { class: `kit-plate-state ${state}` }, stateWords),
    ];
    // The inner div serves only to turn the lines into nodes, with the empty ones left out. Its
    // children move into the plate and the div is dropped.
    el.replaceChildren(...h('div', null, lines).childNodes);
  };

  draw();
  return {
    el,
    set(patch: Partial<NameplateSpec>) {
      // A key given as undefined overwrites the old value: `{ sub: undefined }` removes the `sub`
      // and brings the facts back.
      spec = { ...spec, ...patch };
      draw();
    },
  };
};
