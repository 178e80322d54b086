// The lights of match items. Dozens of them lie over each other and add up, so each is faint and much smaller than its
// square.
import { disc, faint, filtered, path, placed, star } from '../tools/pen/marks.ts';
import { webpOfSvg } from '../tools/picture.ts';
import { oneFile } from '../tools/recipe.ts';
import { bell, step } from '../tools/sheet.ts';
import { billows, lightPicture, rays, twinkle } from './light.ts';
import { blurFilter, boltPath, centred } from './shapes.ts';

/**
 * Draws the shape twice: blurred in the halo's colour, and sharp at 0.8 of its size on top, so a
 * coloured rim remains around the core. `shape` must therefore take its paint from outside.
 */
const haloed = (shape: (paint: string) => string, halo: string, core: string) =>
  webpOfSvg(
    centred(
      128,
      64,
      blurFilter('wide', 9),
      blurFilter('near', 2.5),
      filtered('wide', faint(0.6, disc(halo, 0, 0, 38))),
      filtered('near', shape(halo)),
      placed({ scale: 0.8 }, shape(core)),
    ),
  );

const sprites = {
  // Red at its edges: added to green grass, orange would come out yellow.
  'fire-big': () =>
    lightPicture(
      128,
      (x, y, radius, angle) => {
        // How far the flame reaches in this direction. The angle is multiplied by a whole number,
        // so the outline closes without a seam after a full turn; the radius in the sine twists
        // the three tongues.
        const reach = 0.5 + 0.1 * Math.sin(3 * angle + radius * 9) + 0.36 * (billows(x * 4, y * 4) - 0.5);
        // The second factor breaks up the inside as well, not just the edge.
        return step(reach + 0.1, reach * 0.45, radius) * (0.3 + 0.9 * billows(x * 7 + 3, y * 7));
      },
      ['#ff2810', '#ff5a24', '#ffb070'],
      0.5,
    ),
  fire: () =>
    lightPicture(
      128,
      (x, y, radius, angle) => {
        // Five tongues, reaching further than those of the big fire.
        const reach = 0.66 + 0.1 * Math.sin(5 * angle + radius * 7) + 0.4 * (billows(x * 3, y * 3) - 0.5);
        return step(reach + 0.12, 0.15, radius);
      },
      ['#ff3010', '#ff8040', '#ffe8c0'],
      0.36,
    ),
  // The larger radius shrinks the twinkle: 1 is reached at 0.8.
  spark: () =>
    lightPicture(128, (x, y, radius, angle) => twinkle(x, y, radius * 1.25, angle), [
      '#ff9a2a',
      '#ffe08a',
      '#ffffff',
    ]),
  hitball: () =>
    lightPicture(
      128,
      (...at) => {
        const [x, y, radius] = at;
        // The core and the thin ring share this uneven radius, so their bumps agree; the rays get
        // the true place and stay straight.
        const ragged = radius + 0.3 * (billows(x * 4, y * 4) - 0.5);
        return step(0.68, 0.12, ragged) + rays(9, 0.98, 0.16)(...at) * 0.8 + 0.35 * bell(ragged - 0.72, 0.05);
      },
      ['#ff2400', '#ff7a10', '#ffd040', '#ffffff'],
    ),
  // The shorter rays are turned by half the gap between two long ones, and so stand between them.
  useitem: () =>
    lightPicture(
      128,
      (...at) =>
        bell(at[2], 0.24) +
        rays(6, 0.98, 0.11)(...at) +
        0.7 * rays(6, 0.62, 0.08, Math.PI / 6)(...at) +
        0.4 * bell(at[2] - 0.66, 0.035),
      ['#ff8a30', '#ffd890', '#ffffff'],
    ),
  drinks: () => haloed(paint => placed({ scale: 1.05 }, path(paint, boltPath)), '#ff0808', '#ff6a58'),
  mooncake: () =>
    haloed(
      paint =>
        path(paint, 'M6-22A22 22 0 1 0 20 12A19 19 0 0 1 6-22z') +
        star(paint, 17, -8, 10, { points: 4, inner: 0.3 }),
      '#ff7008',
      '#ffc860',
    ),
};

/**
 * The keys become the file names.
 */
export default Object.entries(sprites).map(([name, draw]) => oneFile(`icons/itemfx/${name}.webp`, draw));
