/*
 * Turns a wheel's view into DOM nodes: tiles for the best prizes, a sum for each kind that can be
 * won, and a sheet with a row for each place. Tiles and sums are returned for the caller to put in
 * place, while the sheet is opened here. The chances add up the player's own chance at each place,
 * so the parts agree with one another.
 */
import { artElement } from '../../../panels/rewards/art.ts';
import { itemDisplayName, rewardTitle } from '../../../panels/rewards/names.ts';
import { itemArt, offerArt } from '../../../panels/rewards/pictures.ts';
import { lockText } from '../../../panels/wheel-words.ts';
import { type ChancePlace, type ChanceView, formatChance } from '../../../rules/money/wheels.ts';
import { textCatalogue } from '../../../text/index.ts';
import { h } from '../../../ui/element.ts';
import { sheet } from '../../../ui/layers/modals.ts';
import { chanceByKind, chanceOfItem } from './lucky-odds.ts';

/**
 * An item that lies in several places gets their chances added up: 0.02 and 0.01 show as 0.03.
 */
export const bestTiles = ({ lucky, places }: ChanceView) =>
  (lucky?.best ?? []).map(id =>
    h(
      'div',
      { class: 'lb1-prize' },
      artElement(itemArt(id)),
      h('span', null, itemDisplayName(id)),
      h('b', null, textCatalogue.chance101.chanceOf(formatChance(chanceOfItem(places, id)))),
    ),
  );

export const kindSums = ({ places }: ChanceView) =>
  chanceByKind(places).map(({ kind, chance }) =>
    h('span', null, textCatalogue.chance101.lucky.sum[kind](formatChance(chance))),
  );

const placeName = ({ mystery, standIn, kind, reward }: ChancePlace) => {
  const words = textCatalogue.chance101;
  if (standIn) return words.standIn(words.kind[kind], reward.gold ?? 0);
  return mystery ? words.mystery[mystery] : rewardTitle(reward);
};

const oddsRow = (place: ChancePlace) =>
  h(
    'div',
    { class: place.locked ? 'lb1-odds locked' : 'lb1-odds' },
    artElement(offerArt('lucky', place)),
    h('span', { class: 'grow' }, placeName(place), place.locked && h('small', null, lockText(place))),
    h('b', { class: 'yellow' }, textCatalogue.chance101.chanceOf(formatChance(place.myChance, 2))),
  );

/**
 * Sorts a copy, so the view that the page keeps stays in its own order.
 */
export const showEveryPrize = ({ places }: ChanceView) =>
  sheet(places.toSorted((a, b) => b.myChance - a.myChance).map(oddsRow), {
    title: textCatalogue.chance101.lucky.allTitle,
    side: 'end',
  });
