// Draws the game's name: thick letters with snow on them, and the match ball in the middle of a word.
import { between, type Colour, hex } from '../tools/colour.ts';
import { letters, type Size, widthOf } from '../tools/picture.ts';
import {
  blurred,
  extruded,
  grown,
  joined,
  lit,
  type Mask,
  maskOf,
  moved,
  type Painting,
  paint,
  relief,
  within,
} from '../tools/relief.ts';
import { ballMask, paintBall } from './match-ball.ts';

const night = hex('#05102b');

type Letter = { text: string; size: number; turn?: number; lift?: number; tone: 'ice' | 'gold' };

const word = (
  text: string,
  tone: Letter['tone'],
  capital: number,
  rest: number,
  turns: number[],
  lifts: number[],
) =>
  [...text].map(
    (letter, index): Letter => ({
      text: letter,
      size: index ? rest : capital,
      turn: turns[index],
      lift: lifts[index],
      tone,
    }),
  );

const faces: Record<Letter['tone'], [top: Colour, bottom: Colour, side: Colour, deep: Colour]> = {
  ice: [hex('#a6ecff'), hex('#2b8df5'), hex('#1a5cd0'), hex('#0c2f8a')],
  gold: [hex('#ffe169'), hex('#ffab10'), hex('#d96a00'), hex('#8a3600')],
};

/** Paints the name across a painting; `unit` is a 672nd of its width. */
export const paintWordMark = async (
  onto: Painting,
  { left = 0, top = 0, unit }: { left?: number; top?: number; unit: number },
) => {
  const size: Size = { width: onto.width, height: onto.height };
  const at = (value: number) => value * unit;
  const all = [
    ...word('TAVLO', 'ice', 150, 124, [-6, -4, -1, 0, 1], [0, 5, 9, 10, 10]),
    ...word('ZORV', 'gold', 150, 124, [-2, 0, 4, 7], [8, 10, 7, 1]),
  ];
  const stretch = 1.48;
  // Before a letter: the A slips under the T and the V, and the L keeps off the V, or the two would read as an N.
  const gaps: Record<number, number> = { 1: -7, 2: -1, 3: 15, 4: 3, 5: 26, 8: 4 };
  const tight = 0.94;
  const ballAt = 6;
  const widths = all.map(({ text, size }, index) => (index === ballAt ? 106 : widthOf(text, size) * tight));
  const whole = [...widths, ...Object.values(gaps)].reduce((sum, width) => sum + width);
  const squeeze = Math.min(1, 622 / whole);
  let x = (672 - whole * squeeze) / 2;
  const base = 176;
  const drawn: { tone: Letter['tone']; path: string; ball?: { x: number; y: number; radius: number } }[] = [];
  all.forEach((letter, index) => {
    x += (gaps[index] ?? 0) * squeeze;
    const width = widths[index] * squeeze;
    const middle = x + width / 2;
    const foot = base - (letter.lift ?? 0);
    const place = `translate(${left + at(middle)} ${top + at(foot)}) rotate(${letter.turn ?? 0}) scale(${unit * squeeze} ${unit * stretch})`;
    const path = `<g transform="${place}">${letters(letter.text, { x: 0, y: 0, size: letter.size })}</g>`;
    const isBall = index === ballAt;
    drawn.push({
      tone: letter.tone,
      path,
      ball: isBall ? { x: left + at(middle), y: top + at(foot - 50), radius: at(49) } : undefined,
    });
    x += width;
  });

  const balls = drawn.flatMap(({ ball }) => ball ?? []);
  const masks: Record<Letter['tone'], Mask> = {
    ice: await maskOf(
      size,
      ...drawn.filter(({ tone, ball }) => tone === 'ice' && !ball).map(({ path }) => path),
    ),
    gold: await maskOf(
      size,
      ...drawn.filter(({ tone, ball }) => tone === 'gold' && !ball).map(({ path }) => path),
    ),
  };
  // The font is too thin for a title, so every letter is made thicker.
  const tones = ['ice', 'gold'] as const;
  for (const tone of tones) masks[tone] = grown(masks[tone], at(2.6));
  const everything = joined(masks.ice, masks.gold, ...balls.map(ball => ballMask(onto, ball)));
  const depth = Math.round(at(11));
  const outline = grown(extruded(everything, depth), at(6.5));

  paint(onto, blurred(moved(outline, 0, at(6)), at(7)), night, 0.55);
  paint(onto, outline, (_, __, y) => between(hex('#0d2a73'), night, (y - top) / at(150)));
  for (const tone of tones) {
    const [, , side, deep] = faces[tone];
    paint(onto, extruded(masks[tone], depth), (_, __, y) =>
      between(side, deep, ((y - top) / at(207) - 0.35) * 2),
    );
  }
  for (const tone of tones) {
    const [high, low] = faces[tone];
    const form = relief(masks[tone], at(9));
    paint(onto, masks[tone], (index, _, y) => {
      const { light, shine } = lit(form, index);
      const colour = between(high, low, ((y - top) / at(207) - 0.28) * 2.1);
      return colour.map(value => value * Math.min(1.12, light + 0.1) + shine * 0.35) as Colour;
    });
  }
  for (const ball of balls) paintBall(onto, { ...ball, turn: [0.42, 0.2, 0.12] });
  paintSnow(onto, everything, unit);
};

/** Snow stays where a surface faces the sky: in heaps, with a lip that hangs over the edge here and there. */
const paintSnow = (onto: Painting, shape: Mask, unit: number) => {
  const waves = (x: number) =>
    Math.sin(x * 0.21) + Math.sin(x * 0.083 + 1.7) + 0.6 * Math.sin(x * 0.47 + 0.6);
  const ledge: Mask = { ...shape, data: new Float32Array(shape.data.length) };
  const ground = relief(shape, unit * 9, unit * 5);
  for (let x = 0; x < shape.width; x++) {
    const thick = unit * (10 + 3 * waves(x / unit));
    for (let y = 0, since = thick, holds = false; y < shape.height; y++) {
      const index = y * shape.width + x;
      since = shape.data[index] > 0.5 ? since + 1 : 0;
      // It slides off steep sides.
      if (since === 1) holds = -ground.y[index] > Math.abs(ground.x[index]) * 0.8;
      if (holds && since > 0 && since <= thick) ledge.data[index] = 1;
    }
  }
  const heap = blurred(joined(ledge, moved(ledge, 0, -Math.round(unit * 4))), unit * 4.8);
  const around = blurred(ledge, unit * 13);
  const snow: Mask = {
    ...heap,
    // No snow in narrow holes: a few flakes alone there would look like a fault.
    data: heap.data.map((value, index) =>
      around.data[index] > 0.14 ? Math.min(1, Math.max(0, (value - 0.52) * unit * 2.2)) : 0,
    ),
  };
  const body = grown(snow, unit * 1.2);
  paint(onto, within(moved(body, 0, Math.round(unit * 2.6)), shape), hex('#12337f'), 0.5);
  const form = relief(body, unit * 6);
  paint(onto, body, index => {
    const { light, below } = lit(form, index);
    return between(between(hex('#ffffff'), hex('#9cc4f6'), below * 1.2), hex('#ffffff'), light - 0.95);
  });
};
