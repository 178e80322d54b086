// What stands on the horizon, in metres. Each returns the maker that a theme names as its `skyline`.
import { block, cone, dome, pane } from '../../tools/coated/forms.ts';
import { all, type Coat, coated, many, nth } from '../../tools/coated/shape.ts';
import { smoothNormals, type Vec3 } from '../../tools/mesh.ts';
import { grid } from '../../tools/solids/plain.ts';

/**
 * Builds peaks, hills, houses and halls from a theme's colours and a random source. The outer call
 * fixes the look, and the maker it returns is run for each place on the horizon. Every `next()`
 * moves on a source shared with what is built later, so adding, dropping or reordering a draw
 * changes all that follows.
 */
type Chance = () => number;

/**
 * A mountain with ridges and gullies, one unit high and wide to each side; its cap reaches further down the gullies.
 */
export const peak = (next: Chance, stone: Coat, cap: Coat, sides = 10) => {
  const ridges = Array.from({ length: sides }, (_, k) => (k % 2 ? 0.72 : 1) + (next() - 0.5) * 0.25);
  const lean = (next() - 0.5) * 0.3;
  // At `down` 0 all points fall on the summit, at 1 on the ground. The last point repeats the
  // first, which closes the grid.
  const ring = (down: number, ragged = 0) =>
    Array.from({ length: sides + 1 }, (_, k): Vec3 => {
      const [angle, ridge] = [(k / sides) * Math.PI * 2, ridges[k % sides]];
      // Gullies have smaller ridge values and so get a lower edge: with 0.38 and 0.4, a ridge of 1
      // gives 0.34 and one of 0.72 gives 0.452. Below 0 the power in the next line would give NaN.
      const low = down + ragged * (0.9 - ridge);
      const out = low ** 1.15 * ridge;
      return [Math.sin(angle) * out + lean * (1 - low), 1 - low, Math.cos(angle) * out];
    });
  const flank = (coat: Coat, ...rings: Vec3[][]) =>
    coated(smoothNormals(grid(rings.flat(), sides + 1), 5), coat);
  // Both flanks share this ring, so cap and stone meet without a gap.
  const line = ring(0.38, 0.4);
  return all(flank(cap, ring(0), line), flank(stone, line, ring(1)));
};

export const mountains =
  (stone: Coat, cap: Coat, height = 30) =>
  (next: Chance) =>
    all(
      peak(next, stone, cap).size(30, height * (0.7 + next() * 0.5), 20),
      peak(next, stone, cap, 8)
        .size(20, height * (0.45 + next() * 0.3), 14)
        .at(13, 0, 8),
    );

export const hills =
  (colours: Coat[], height = 16) =>
  (next: Chance, k: number) =>
    dome(26 + next() * 12, height * (0.7 + next() * 0.6), nth(colours, k), { sides: 14 }).size(1, 1, 0.6);

/** Three high houses with some of their windows lit. */
export const city =
  (walls: Coat[], windows: string, height = 30) =>
  (next: Chance, k: number) =>
    many(3, house => {
      const [wide, high] = [6.5 + next() * 2.5, height * (0.45 + next() * 0.7)];
      const wall = nth(walls, k + house);
      // Windows hang from the top in steps of 2.3, and several may share a place. This needs
      // `high` above 8, so a `height` of about 18 or more.
      const lit = many(13, () =>
        pane(1.1, 1.2, windows)
          .glow()
          .at(
            (Math.floor(next() * 3) - 1) * 2.1,
            high - 2.6 - Math.floor((next() * (high - 8)) / 2.3) * 2.3,
            4.1,
          ),
      );
      const top =
        next() < 0.4
          ? cone({ foot: wide * 0.4, top: 0, height: 6 }, wall, { sides: 4 })
          : block(wide * 0.55, 2, 4, wall);
      return all(block(wide, high, 8, wall), top.up(high), lit).at((house - 1) * 8.6, 0, house * 2);
    });

/** Halls with saw-tooth roofs, and a chimney. */
export const works = (walls: Coat, bands: string) => (next: Chance) => {
  const [high, chimney] = [10 + next() * 6, 22 + next() * 12];
  return all(
    block(24, high, 10, walls),
    many(4, k => cone({ foot: 4.2, top: 0, height: 4 }, walls, { sides: 4 }).at(k * 6 - 9, high, 2)),
    pane(2.4, 1.6, '#FFC45E')
      .glow()
      .row(5, 4.4)
      .at(0, high - 3, 5.1),
    all(
      cone({ foot: 1.9, top: 1.2, height: chimney }, walls, { sides: 7 }),
      cone({ foot: 1.45, top: 1.4, height: 1.6 }, bands, { sides: 7 }).up(chimney - 3),
    ).at(next() * 16 - 8, 0),
  );
};
