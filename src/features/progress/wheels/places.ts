// A wheel's prizes: on the ring, in the list of chances, and as the last spins.
import { artElement, rewardCountOf, rewardMoneyText } from '../../../panels/rewards/art.ts';
import { rewardTitle } from '../../../panels/rewards/names.ts';
import { offerArt, wonArt } from '../../../panels/rewards/pictures.ts';
import { lockText } from '../../../panels/wheel-words.ts';
import {
  type ChanceKind,
  type ChancePlace,
  type ChanceView,
  chanceConfig,
  formatChance,
} from '../../../rules/money/wheels.ts';
import { listed, textCatalogue } from '../../../text/index.ts';
import { h, icon, on, raw, sheet } from '../../../ui/index.ts';

const words = textCatalogue.chance101;

export const placeName = ({ mystery, reward }: ChancePlace) =>
  mystery ? words.mystery[mystery] : rewardTitle(reward);

const percentOf = ({ myChance }: ChancePlace) => words.chanceOf(formatChance(myChance));

export const ringPlaces = (
  wheel: ChanceKind,
  places: ChancePlace[],
  onLevelLock: (place: ChancePlace, level: number) => void,
) =>
  places.map((place, index) => {
    const { locked, mystery, reward, standIn } = place;
    const angle = (2 * Math.PI * index) / places.length;
    const odds = locked ? words.locked : percentOf(place);
    const count = rewardCountOf(reward);
    const amount = count === null ? !standIn && rewardMoneyText(reward) : `×${count}`;
    const element = h(
      locked?.level ? 'button' : 'div',
      {
        class: [
          'ch1-place',
          locked && 'locked',
          locked?.level && 'locked-lv',
          mystery && `mystery ${mystery}`,
        ]
          .filter(Boolean)
          .join(' '),
        role: !locked?.level && 'img',
        'aria-label': listed([placeName(place), odds, lockText(place)]),
        style: {
          left: `${(50 + 50 * Math.sin(angle)).toFixed(2)}%`,
          top: `${(50 - 50 * Math.cos(angle)).toFixed(2)}%`,
        },
      },
      artElement(offerArt(wheel, place)),
      amount && h('b', { class: 'ch1-amount' }, amount),
      h('b', { class: 'ch1-odds' }, locked && raw(icon('lock')), odds),
    );
    if (locked?.level) on(element, 'tap', () => onLevelLock(place, locked.level!));
    return element;
  });

export const lastSpins = (wheel: ChanceKind, { places, history }: ChanceView) => {
  if (history.length === 0) return [h('span', { class: 'small soft' }, words.noSpinsYet)];
  return history.slice(0, chanceConfig.lastSpins).map(spin => {
    const title = rewardTitle(spin.reward);
    return h('span', { class: 'ch1-last pg-well', title }, artElement(wonArt(wheel, places, spin), title));
  });
};

export const openChances = (wheel: ChanceKind, { places }: ChanceView) => {
  const rows = places.map(place => {
    const name = place.standIn
      ? words.standIn(words.kind[place.kind] ?? place.kind, place.reward.gold ?? 0)
      : placeName(place);
    return h(
      'div',
      { class: place.locked ? 'ch1-chance pg-well locked' : 'ch1-chance pg-well' },
      artElement(offerArt(wheel, place)),
      h(
        'div',
        { class: 'grow' },
        h('b', null, name),
        place.locked && h('div', { class: 'small soft' }, lockText(place)),
      ),
      h('b', { class: 'yellow' }, percentOf(place)),
    );
  });
  sheet(h('div', { class: 'col' }, rows), { title: words.chancesTitle(words.wheel[wheel]), side: 'end' });
};
