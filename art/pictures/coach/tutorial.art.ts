// The Coach's pictures: the hand that shows a swipe, and the pile of gold for winning against the Coach.
import { hex } from '../../tools/colour.ts';
import { disc, line, lined, path, placed, times } from '../../tools/pen/marks.ts';
import { svg, webpOfPixels, webpOfSvg } from '../../tools/picture.ts';
import { oneFile, type Recipe } from '../../tools/recipe.ts';
import { blurred, finished, joined, maskOf, moved, paint, painting, paintToy } from '../../tools/relief.ts';
import { chance } from '../../tools/sound/sound.ts';

const size = { width: 256, height: 256 };

/** The fingertip lies at 37 % of the width and 10 % of the height: that is where the game holds the hand. */
const hand = async () => {
  const finer = 3;
  const board = painting({ width: 256 * finer, height: 256 * finer });
  const part = (width: number, d: string) => maskOf(board, placed({ scale: finer }, line('#000', width, d)));
  const glove = { light: '#ffffff', dark: '#cfe2fb', rim: 6 * finer, edge: 17 * finer };
  const cuff = await part(30, 'M130 232L196 222');
  const palm = await part(72, 'M140 166L164 160L172 180L148 188Z');
  const thumb = await part(35, 'M124 202Q98 196 76 164');
  const pointing = await part(41, 'M126 160L97 45');
  const curled = [
    await part(38, 'M212 148L206 174'),
    await part(40, 'M186 128L184 162'),
    await part(41, 'M153 118L156 152'),
  ];
  const all = joined(cuff, palm, thumb, pointing, ...curled);
  paint(board, blurred(moved(all, 0, 9 * finer), 7 * finer), hex('#05102b'), 0.4);
  paintToy(board, cuff, { ...glove, light: '#4fa3fb', dark: '#1c5fd0', edge: 10 * finer });
  for (const piece of [joined(palm, pointing), ...curled, thumb]) paintToy(board, piece, glove);
  return webpOfPixels(finished(board, finer), size, 92);
};

const star = 'M0 -7.2L2.15 -2.9L6.85 -2.2L3.45 1.1L4.25 5.8L0 3.6L-4.25 5.8L-3.45 1.1L-6.85 -2.2L-2.15 -2.9Z';

/** A coin as the game draws it, lying: `flat` is how much of its face one sees. */
const coin = (x: number, y: number, radius: number, flat: number, turn: number) => {
  const scale = radius / 12;
  const thick = 0.34 * radius * Math.sqrt(1 - flat * flat) + 1.5;
  const face = (down: number, ...drawing: string[]) =>
    placed({ x, y: y + down, turn, scale: [scale, scale * flat] }, ...drawing);
  return [
    face(thick, disc('#5a2c00', 0, 0, 13.4)),
    face(0, disc('#5a2c00', 0, 0, 13.4)),
    // its side
    times(Math.ceil(thick), k => face(thick - k, disc(k % 3 ? '#d97a00' : '#c56a00', 0, 0, 12))),
    face(
      0,
      disc('url(#gold)', 0, 0, 12),
      lined('#ee9100', 1.3, disc('#ffd95a', 0, 0, 9.2)),
      lined('#c87400', 1, path('#fff3b0', star)),
    ),
  ].join('');
};

const goldPile = () => {
  const next = chance(5);
  const coins: string[] = [];
  // Few and large, for it is shown small; from the back to the front, each row wider and lower than the one behind it.
  for (const [row, count] of [1, 2, 3, 3].entries()) {
    for (let k = 0; k < count; k++) {
      const side = count > 1 ? (k / (count - 1)) * 2 - 1 : 0;
      const x = 128 + side * (18 + row * 22) + (next() - 0.5) * 8;
      const foot = 96 + row * 38 + Math.abs(side) * 10;
      for (let level = 0; level < 3 - Math.abs(side); level++) {
        coins.push(coin(x + (next() - 0.5) * 7, foot - level * 17, 45, 0.46, (next() - 0.5) * 12));
      }
    }
  }
  coins.push(coin(60, 190, 44, 0.94, -14), coin(200, 196, 42, 0.92, 18), coin(130, 50, 44, 0.96, 5));
  const glint = (x: number, y: number, radius: number) =>
    path(
      '#fff',
      `M${x} ${y - radius}Q${x} ${y} ${x + radius} ${y}Q${x} ${y} ${x} ${y + radius}Q${x} ${y} ${x - radius} ${y}Q${x} ${y} ${x} ${y - radius}Z`,
    );
  const gold =
    '<linearGradient id="gold" x2="0.3" y2="1"><stop stop-color="#ffe884"/><stop offset=".5" stop-color="#ffc21f"/><stop offset="1" stop-color="#f59a00"/></linearGradient>';
  const drawing = [...coins, glint(164, 26, 24), glint(36, 156, 20), glint(226, 130, 18)].join('');
  return webpOfSvg(
    svg({ width: 768, height: 768 }, gold, placed({ x: 46, y: 34, scale: 2.64 }, drawing)),
    92,
    size,
  );
};

export default [
  oneFile('tutorial/hand.webp', hand),
  oneFile('tutorial/gold-pile.webp', goldPile),
] satisfies Recipe;
