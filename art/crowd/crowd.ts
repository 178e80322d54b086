// The fans of one stadium. The home crowd wears the colours of the place; the guests in the right stand get theirs from
// the game.
import type { Part, Picture } from '../tools/gltf.ts';
import { type Mesh, merge, type Vec3 } from '../tools/mesh.ts';
import { crowdCards, shadeFeet } from './cards.ts';
import { type Club, fansPicture } from './fans.ts';

type Row = Vec3[];

const isGuests = (row: Row) => row.every(([x, , z]) => x > 23 && z > -1 && z < 36);
const isBehindGoal = (row: Row) => row.every(([x, , z]) => Math.abs(x) < 25 && z < 0);

export const crowdParts = async (
  rows: Row[],
  club: Club,
  light: Picture,
  lit: (cards: Mesh) => Mesh,
): Promise<Part[]> => {
  const picture = { name: 'fans', bytes: await fansPicture(club) };
  const cards = (some: Row[], size: number, bright: number) => shadeFeet(lit(crowdCards(some, size)), bright);
  const part = (name: string, mesh: Mesh): Part => ({
    name: `stadium_${name}`,
    mesh,
    surface: {
      name: `mat_${name}`,
      picture,
      light,
      unlit: true,
      alpha: 'MASK',
      alphaCutoff: 0.5,
      doubleSided: true,
    },
  });
  const others = rows.filter(row => !isGuests(row) && !isBehindGoal(row));
  return [
    part('crowd', cards(rows.filter(isGuests), 1.4, 0.95)),
    // Those behind the goal stand in the shade, so that keeper and ball are the brightest things there.
    part('crowd_home', merge(cards(rows.filter(isBehindGoal), 1.25, 0.86), cards(others, 1.4, 1))),
  ];
};
