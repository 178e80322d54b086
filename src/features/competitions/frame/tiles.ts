// Prizes as pictures with their words.

import { ownEntry } from '../../../base/own-entry.ts';
import { type BoardPrizeTile, boardPrizeTiles, prizeLabel } from '../../../panels/boards/prize-tiles.ts';
import { type PictureSpec, type PictureTurn, picture } from '../../../panels/picture.ts';
import { itemDisplayName } from '../../../panels/rewards/names.ts';
import { iconArt } from '../../../panels/rewards/pictures.ts';
import type { PrizePart } from '../../../rules/money/rewards.ts';
import { oneLine, spaced, textCatalogue } from '../../../text/index.ts';
import { type Child, groupedNumber, h } from '../../../ui/index.ts';
import { bold, div, small, span } from './parts.ts';

/**
 * `amount` is finished text, null when there is nothing to count, and `alt` is the full wording
 * that stands for the whole tile.
 */
type PrizeTile = { pic: PictureSpec; amount: string | null; word: string; alt: string };

export const tileLabel = (tile: BoardPrizeTile) => prizeLabel(tile, itemDisplayName);

/**
 * The captain mark gets an empty text of its own, because the title and the main picture already
 * carry the label.
 */
export const tilePicture = (tile: BoardPrizeTile, turn?: PictureTurn) =>
  h(
    'span',
    { class: 'tr-prize', title: tileLabel(tile) },
    picture(tile.pic, tileLabel(tile), 'tr-img', turn),
    tile.shirt?.tier === 'captain' && picture(iconArt('marks', 'captain'), '', 'tr-captain', turn),
  );

export const tileLine = (tile: BoardPrizeTile) =>
  div(
    'tr-prize-line',
    tilePicture(tile),
    span('grow', tileLabel(tile)),
    tile.amount !== null && bold(`×${groupedNumber(tile.amount)}`),
  );

/**
 * For an amount of 1 the singular words are laid over the plural ones, so a currency without a
 * singular keeps its usual word. A currency without any word is shown by its key.
 */
const unitWord = (currency: string, amount: number) => {
  const { units, oneUnit } = textCatalogue.tour.prizes;
  return ownEntry(amount === 1 ? { ...units, ...oneUnit } : units, currency) ?? currency;
};

export const prizeAmountText = ({ currency, amount }: { currency: string; amount: number }) =>
  spaced(groupedNumber(amount), unitWord(currency, amount));

/**
 * Keys that start with 'item-' are worded by item name and counted as ×3; other keys are taken as
 * currencies, with the amount grouped and a unit word. A currency tile without an amount falls
 * back to its label.
 */
const wordedTile = (tile: BoardPrizeTile): PrizeTile => {
  const { key, pic, amount } = tile;
  const { kinds, item } = textCatalogue.tour.prizes;
  if (key.startsWith('item-')) {
    const name = itemDisplayName(tile.alt);
    // Cuts off the last hyphen and what follows, so 'a-b-c' is looked up as 'a-b'. The kind's word
    // comes first, then the item's own name, then the general word.
    const word = ownEntry(kinds, tile.alt.replace(/-[^-]*$/, '')) ?? name ?? item;
    return { pic, amount: amount === null ? null : `×${amount}`, word, alt: name ?? word };
  }
  if (amount === null) return { pic, amount, word: tileLabel(tile), alt: tileLabel(tile) };
  return {
    pic,
    amount: groupedNumber(amount),
    word: unitWord(key, amount),
    alt: prizeAmountText({ currency: key, amount }),
  };
};

/**
 * The outer span is the one image with a label, so the picture inside has an empty text. The
 * 'mini' style drops the visible word, which leaves only that label to tell what the prize is.
 */
export const prizeTilesView = (parts: readonly PrizePart[], style: 'card' | 'line' | 'mini') =>
  span(
    `tr-tiles ${style}`,
    boardPrizeTiles(parts, null)
      .map(wordedTile)
      .map(({ pic, amount, word, alt }) =>
        h(
          'span',
          { class: 'tr-tile', role: 'img', 'aria-label': alt },
          picture(pic, '', 'tr-img'),
          style === 'mini'
            ? amount && bold(amount)
            : span('tr-tile-words es-run', amount && bold(amount), small(word)),
        ),
      ),
  );

/** Names the two things of a prize that matter most. */
export const prizeSummary = (parts: readonly PrizePart[], place: number) => {
  const { theCup, plus } = textCatalogue.tour.cup;
  const things = boardPrizeTiles(parts, null).flatMap(tile => {
    if (!tile.key.startsWith('item-')) return wordedTile(tile).alt;
    const name = itemDisplayName(tile.alt);
    // An item without a name is dropped here, as the empty array vanishes in flatMap, whereas its
    // tile would show a general word.
    return name ? name + (tile.amount ? ` ×${tile.amount}` : '') : [];
  });
  // The cup of first place takes one of the two slots: with three prizes, place 1 names the cup
  // and the first prize, while place 2 names the first two prizes. The order is that of
  // boardPrizeTiles.
  return oneLine([...(place === 1 ? [theCup] : []), ...things].slice(0, 2), plus);
};

export const placeCard = (
  place: number,
  trophy: PictureSpec | null,
  parts: readonly PrizePart[],
  title = textCatalogue.tour.place(place),
) =>
  div(
    `tr-placecard p${place}`,
    div('tr-placecard-top', trophy && picture(trophy, '', 'tr-img trophy'), bold(title)),
    prizeTilesView(parts, 'card'),
  );

export const tilesLine = (label: Child, parts: readonly PrizePart[]) =>
  div('tr-line', bold(label), prizeTilesView(parts, 'line'));
