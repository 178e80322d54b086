/*
 * Builds the elements that show prizes: a tile with picture, count and name, a row with title and
 * subtitle, and a grid that lays out tiles. The functions keep no state, and the caller puts the
 * elements into the page.
 */
import './prizes.css';
import { textCatalogue } from '../text/index.ts';
import { type Child, h } from '../ui/element.ts';
import { type ArtSource, art } from '../ui/widgets/art.ts';

export type PrizeSpec = { art?: ArtSource; count?: number; name?: string; onMissing?: () => void };

/**
 * The count appears only above 1, so a single prize has no number. The name serves both as the
 * picture's alternative text and as the caption.
 */
export const prize = ({ art: source, count = 1, name, onMissing }: PrizeSpec): HTMLElement =>
  h(
    'div',
    { class: 'kit-prize' },
    art(source, { alt: name, onMissing }),
    count > 1 && h('span', { class: 'kit-count' }, textCatalogue.kit.tile.count(count)),
    name && h('span', { class: 'kit-prize-name marks-fit' }, name),
  );

export type PrizeRowSpec = { art?: ArtSource; title: string; sub?: Child; onMissing?: () => void };

export const prizeRow = ({ art: source, title, sub, onMissing }: PrizeRowSpec): HTMLElement =>
  h(
    'div',
    { class: 'kit-prize-row' },
    art(source, { alt: title, onMissing }),
    h('div', { class: 'grow' }, h('b', null, title), sub && h('div', { class: 'small soft' }, sub)),
  );

/** Lays out tiles in columns. Takes elements or widgets with an `el`. */
export const tileGrid = (
  items: readonly (Element | { el: Element })[],
  { cols = 4 }: { cols?: number } = {},
): HTMLElement =>
  h(
    'div',
    { class: 'kit-grid', 'data-list': true, role: 'list', style: { '--cols': cols } },
    items.map(item => ('el' in item ? (item.el as Element) : item)),
  );
