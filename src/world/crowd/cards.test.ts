/*
 * Runs small handmade meshes through the whole cutting, matching and merging of crowd cards. The
 * helper `sheet` builds quads the way a stadium's mesh would hold them, and the tests read the
 * merged buffers by position. Two cards of a real ground plan serve as known places, so the
 * results depend on the layout table as well as on the code.
 */
import { describe, expect, it } from 'vitest';
import { buildCrowdCards, type CrowdSource, totalFans } from './cards.ts';
import { crowdCardPeaks } from './layouts.ts';

type Card = {
  from: [x: number, z: number];
  to: [x: number, z: number];
  y?: [number, number];
  u?: [number, number];
};

/** Upright cards in one mesh. Their picture repeats over the mesh, and their light covers it once. */
const sheet = (material: string, cards: Card[], withLight = true): CrowdSource => {
  const position: number[] = [];
  const picture: number[] = [];
  const light: number[] = [];
  const index: number[] = [];
  cards.forEach(({ from, to, y: [y0, y1] = [1, 3], u: [u0, u1] = [0, 2] }, card) => {
    // The corners run round the card from the foot of `from` to the top of `from`. The picture's v
    // is 1 at the feet and 0 at the heads.
    position.push(from[0], y0, from[1], to[0], y0, to[1], to[0], y1, to[1], from[0], y1, from[1]);
    picture.push(u0, 1, u1, 1, u1, 0, u0, 0);
    light.push(0, 1, 0.5, 1, 0.5, 0, 0, 0);
    index.push(...[0, 1, 2, 0, 2, 3].map(corner => corner + card * 4));
  });
  // The light comes first here, so the code can't rely on the order of the sets: it must find the
  // picture by its wider span, 2 against 0.5.
  const uvs = withLight ? [light, picture] : [picture];
  return {
    material,
    position: Float32Array.from(position),
    uvs: uvs.map(uv => Float32Array.from(uv)),
    index,
  };
};

/** Cards 0 and 1 of the plan `shell`. */
const first: Card = { from: [-23.13, 14.4], to: [-23.13, 28.38] };
const second: Card = { from: [-25.29, 14.4], to: [-25.29, 28.38] };
const moved = ({ from, to }: Card, dx: number): Card => ({
  from: [from[0] + dx, from[1]],
  to: [to[0] + dx, to[1]],
});

describe('crowd cards', () => {
  it('recognises the cards of a known stand and numbers the others from 1000', () => {
    // The third card lies 0.31 m from card 0, just beyond the 0.3 that still counts as a match, so
    // it gets the first free number and doesn't bob.
    const { groups, layout } = buildCrowdCards([sheet('mat_crowd', [first, second, moved(first, 0.31)])]);
    expect(layout).toBe('shell');
    expect(groups[0].cards.map(({ number, peak }) => [number, peak])).toEqual([
      [0, crowdCardPeaks[0]],
      [1, crowdCardPeaks[1]],
      [1000, 0],
    ]);
    // Each vertex has two values and each card four vertices, so the second card starts at 8. The
    // buffer holds 32-bit floats, hence the rounding.
    expect([...groups[0].card.slice(8, 10)]).toEqual([Math.fround(crowdCardPeaks[1]), 1]);
  });

  it('leaves out cards that are too short or stand on the pitch', () => {
    // The first card is 0.29 high and the second 0.2, so both are too short. The second also
    // starts below 0.2, but height is tested first. The third is tall enough and starts at 0.19,
    // so it counts as parked.
    const build = buildCrowdCards([
      sheet('mat_crowd', [
        { ...first, y: [1, 1.29] },
        { ...first, y: [0.1, 0.3] },
        { ...first, y: [0.19, 2.19] },
        second,
      ]),
    ]);
    expect(build).toMatchObject({ shrunk: 2, parked: 1 });
    expect(build.groups[0].cards).toHaveLength(1);
    // The kept card had vertices 12 to 15 in its mesh and is renumbered from 0.
    expect([...build.groups[0].index]).toEqual([0, 1, 2, 0, 2, 3]);
  });

  it('counts fans by how much of the picture a card shows', () => {
    const build = buildCrowdCards([
      sheet('mat_crowd', [
        { ...first, u: [0.25, 0.75] },
        { ...second, u: [0, 2] },
      ]),
    ]);
    // Half a picture width holds 0.5 * 16 = 8 fans, two widths hold 32.
    expect(totalFans(build)).toBe(8 + 32);
  });

  it('takes the picture from the set that repeats, and light only where every card has it', () => {
    const lit = buildCrowdCards([sheet('mat_crowd', [first])]).groups[0];
    expect(lit.picture[2]).toBe(2);
    expect(lit.light?.[2]).toBe(0.5);
    // One mesh without light takes the light from its whole material group, but not from other
    // materials.
    const mixed = buildCrowdCards([
      sheet('mat_crowd', [first]),
      sheet('mat_crowd', [second], false),
      sheet('mat_crowd_x', [second]),
    ]);
    expect(mixed.groups.map(({ material, light }) => [material, light !== null])).toEqual([
      ['mat_crowd', false],
      ['mat_crowd_x', true],
    ]);
  });

  it('has nothing to draw in a stadium without fans', () => {
    expect(buildCrowdCards([])).toEqual({ groups: [], layout: null, parked: 0, shrunk: 0 });
  });
});
