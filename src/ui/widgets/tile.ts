/*
 * Makes one item of a grid as a button, and redraws its changing parts when its facts change. The
 * picture and the name are built once. The corner, the counter and the bottom line are filled by
 * `draw`, which reads the current facts and runs once at the start and again after each `set`. The
 * state picks the icon and words at the bottom and is also written to the element's data and class
 * names for styles to use.
 */
import './tile.css';
import { textCatalogue } from '../../text/index.ts';
import { type Child, h, raw } from '../element.ts';
import { type IconName, icon } from '../icons.ts';
import { on } from '../taps.ts';
import { type ArtSource, art } from './art.ts';
import { badgeRow } from './badges.ts';
import { tag } from './pills.ts';
import { type Price, priceTag } from './prices.ts';

export type TileState = 'wearing' | 'yours' | 'trying' | 'locked';

/** What can change after the tile has been made. */
type TileFacts = {
  state?: TileState | null;
  /** In place of the state's own word. */
  stateWord?: string | null;
  price?: Price;
  level?: number | null;
  line?: string | null;
  fresh?: boolean;
  count?: number | null;
  tag?: { text: string; kind?: string } | null;
};

export type TileSpec = TileFacts & {
  art?: ArtSource;
  name: string;
  badges?: readonly string[];
  onMissing?: () => void;
  onTap?: (tile: HTMLButtonElement) => void;
};

export type Tile = {
  el: HTMLButtonElement;
  readonly state: TileState | null;
  /**
   * Merges these facts into the current ones: a key that is left out keeps its value, and one
   * given as null clears it.
   */
  set: (facts: TileFacts) => void;
};

const stateIcons: Record<TileState, IconName> = {
  wearing: 'check',
  yours: 'check',
  trying: 'eye',
  locked: 'lock',
};

/**
 * Without a state, the line wins over the price. A locked tile shows its line, or else the level
 * it needs, and takes no notice of `stateWord`. The other states show `stateWord`, or else the
 * word from the catalogue.
 */
const bottomLine = ({ state, stateWord, line, level, price }: TileFacts): Child => {
  const words = textCatalogue.kit.tile;
  if (!state) return line || (price && priceTag(price));
  const text = state === 'locked' ? line || (level && words.level(level)) : (stateWord ?? words[state]);
  return [raw(icon(stateIcons[state])), text && h('span', null, text)];
};

/** An item in a grid: its picture, its badges, its name, and what can be done with it. */
export const tile = (spec: TileSpec): Tile => {
  const { state, price, level, line, fresh, count, tag: word } = spec;
  const facts: TileFacts = { state, price, level, line, fresh, count, tag: word };
  const corner = h('span', { class: 'kit-tile-corner' });
  const counter = h('span', { class: 'kit-count' });
  const foot = h('span');
  const el = h(
    'button',
    { class: 'kit-tile', type: 'button' },
    corner,
    art(spec.art, { onMissing: spec.onMissing }),
    counter,
    h('span', { class: 'kit-tile-name marks-fit' }, spec.name),
    foot,
  );

  const draw = () => {
    const now = facts.state ?? null;
    el.dataset.state = now ?? 'none';

    const many = (facts.count ?? 0) > 0;
    counter.textContent = many ? textCatalogue.kit.tile.count(facts.count!) : '';
    counter.hidden = !many;

    // A tag takes the place of the "new" badge, and so does any state but `trying`: what is owned,
    // worn or locked isn't announced as new.
    const isNew = !facts.tag && facts.fresh && (now === null || now === 'trying');
    const badges = badgeRow([...(spec.badges ?? []), ...(isNew ? ['new'] : [])]);
    const label = facts.tag && tag(facts.tag.text, facts.tag.kind ?? 'official');
    label?.classList.add('kit-badge', 'word');
    // `replaceChildren` would write a null as the text "null", so missing parts are dropped first.
    corner.replaceChildren(...[badges, label].filter(part => part !== null && part !== undefined));

    // The whole class is written anew, so the one for the former state goes away.
    foot.className = `kit-tile-line ${now ?? 'none'}`;
    // `bottomLine` may give a nested list, which `h` accepts and `replaceChildren` doesn't. A span
    // that is thrown away takes it in, and its nodes then move to the foot. They are spread into a
    // list first because `childNodes` shrinks as they move.
    const content = h('span', null, bottomLine(facts));
    foot.replaceChildren(...content.childNodes);
    foot.hidden = foot.childNodes.length === 0;
  };

  draw();
  on(el, 'tap', () => spec.onTap?.(el));
  return {
    el,
    get state() {
      return facts.state ?? null;
    },
    set(patch) {
      Object.assign(facts, patch);
      draw();
    },
  };
};
