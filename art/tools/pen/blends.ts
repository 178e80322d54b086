// Colours that run into each other. A mark takes them as its colour, `url(#id)`:
//   downwards('dusk', '#ff8b3d', '#ffefb0') + rect('url(#dusk)', 0, 0, 512, 384)
// Several colours are spread evenly, unless a record gives their places from 0 to 1, some with an opacity:
//   outwards('glow', { 0.2: '#fff3c4', 1: ['#8fd4ff', 0] })

type ByPlace = Record<number, string | readonly [colour: string, opacity: number]>;
type Colours = string[] | [ByPlace];

const arePlaced = (colours: Colours): colours is [ByPlace] => typeof colours[0] === 'object';

const placesOf = (colours: Colours): ByPlace =>
  arePlaced(colours)
    ? colours[0]
    : Object.fromEntries(colours.map((colour, k) => [k / (colours.length - 1), colour]));

const stops = (colours: Colours) =>
  Object.entries(placesOf(colours))
    .toSorted(([one], [other]) => Number(one) - Number(other))
    .map(([at, look]) => {
      const [colour, opacity] = typeof look === 'string' ? [look, 1] : look;
      return `<stop offset="${at}" stop-color="${colour}" stop-opacity="${opacity}"/>`;
    })
    .join('');

export const downwards = (id: string, ...colours: Colours) =>
  `<linearGradient id="${id}" x2="0" y2="1">${stops(colours)}</linearGradient>`;

export const rightwards = (id: string, ...colours: Colours) =>
  `<linearGradient id="${id}">${stops(colours)}</linearGradient>`;

/** From the middle to the edge; `x`, `y` and `radius` are shares of the mark's size. */
export const outwards = (id: string, colours: ByPlace, { x = 0.5, y = 0.5, radius = 0.5 } = {}) =>
  `<radialGradient id="${id}" cx="${x}" cy="${y}" r="${radius}">${stops([colours])}</radialGradient>`;

/** From a light in the upper left to the far edge. */
export const litFromLeft = (id: string, ...colours: Colours) =>
  outwards(id, placesOf(colours), { x: 0.38, y: 0.3, radius: 0.8 });
