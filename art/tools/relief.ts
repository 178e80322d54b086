// Makes flat shapes look like thick toys: round edges and light from the upper left. The shapes are masks, which are
// laid one after the other into a painting.
import { between, type Colour, hex } from './colour.ts';
import { pixelsOfSvg, type Size, svg } from './picture.ts';

/** How much of each pixel a shape covers, 0 to 1. */
export type Mask = Size & { data: Float32Array };
export const maskOf = async (size: Size, ...shapes: string[]): Promise<Mask> => {
  const pixels = await pixelsOfSvg(svg(size, ...shapes));
  return {
    ...size,
    data: Float32Array.from({ length: pixels.length / 4 }, (_, k) => pixels[k * 4 + 3] / 255),
  };
};

const made = (mask: Mask, at: (index: number, x: number, y: number) => number): Mask => {
  const data = new Float32Array(mask.data.length);
  for (let y = 0, index = 0; y < mask.height; y++) {
    for (let x = 0; x < mask.width; x++, index++) data[index] = at(index, x, y);
  }
  return { width: mask.width, height: mask.height, data };
};

export const joined = (...masks: Mask[]): Mask =>
  made(masks[0], index => Math.max(...masks.map(({ data }) => data[index])));
export const within = (mask: Mask, other: Mask): Mask =>
  made(mask, index => mask.data[index] * other.data[index]);
export const moved = (mask: Mask, right: number, down: number): Mask =>
  made(mask, (_, x, y) => {
    const [column, row] = [x - Math.round(right), y - Math.round(down)];
    const inside = column >= 0 && row >= 0 && column < mask.width && row < mask.height;
    return inside ? mask.data[row * mask.width + column] : 0;
  });

/** Three passes of a running mean are as good as a bell curve. */
export const blurred = (mask: Mask, radius: number): Mask => {
  const { width, height } = mask;
  let data = mask.data;
  const pass = (count: number, length: number, step: number, stride: number, reach: number) => {
    const result = new Float32Array(data.length);
    for (let row = 0; row < count; row++) {
      let sum = 0;
      for (let k = -reach; k < length; k++) {
        if (k + reach < length) sum += data[row * stride + (k + reach) * step];
        if (k - reach - 1 >= 0) sum -= data[row * stride + (k - reach - 1) * step];
        if (k >= 0) result[row * stride + k * step] = sum / (reach * 2 + 1);
      }
    }
    data = result;
  };
  const reach = Math.max(1, Math.round(radius * 0.6));
  for (let round = 0; round < 3; round++) {
    pass(height, width, 1, width, reach);
    pass(width, height, width, 1, reach);
  }
  return { width, height, data };
};

/** The distance of every pixel to the nearest one that is outside the shape (or, turned, inside it). */
const distances = (mask: Mask, toInside = false): Float32Array => {
  const { width, height } = mask;
  const far = 1e12;
  const squares = new Float64Array(mask.data.length);
  for (let index = 0; index < squares.length; index++) {
    squares[index] = mask.data[index] >= 0.5 === toInside ? 0 : far;
  }
  const longest = Math.max(width, height);
  const heights = new Float64Array(longest);
  const tips = new Int32Array(longest);
  const borders = new Float64Array(longest + 1);
  // The lower envelope of parabolas, first along columns, then along rows.
  const measure = (start: number, step: number, length: number) => {
    for (let k = 0; k < length; k++) heights[k] = squares[start + k * step];
    let last = 0;
    tips[0] = 0;
    borders[0] = -far;
    borders[1] = far;
    for (let k = 1; k < length; k++) {
      let border = -far;
      for (; last >= 0; last--) {
        const tip = tips[last];
        border = (heights[k] + k * k - heights[tip] - tip * tip) / (2 * (k - tip));
        if (border > borders[last]) break;
      }
      tips[++last] = k;
      borders[last] = last ? border : -far;
      borders[last + 1] = far;
    }
    for (let k = 0, tip = 0; k < length; k++) {
      while (borders[tip + 1] < k) tip++;
      squares[start + k * step] = (k - tips[tip]) ** 2 + heights[tips[tip]];
    }
  };
  for (let x = 0; x < width; x++) measure(x, width, height);
  for (let y = 0; y < height; y++) measure(y * width, 1, width);
  return new Float32Array(squares.map(Math.sqrt));
};

/** The shape with a rim of so many pixels. */
export const grown = (mask: Mask, pixels: number): Mask => {
  const away = distances(mask, true);
  return made(mask, index =>
    Math.max(mask.data[index], Math.min(1, Math.max(0, pixels + 0.5 - away[index]))),
  );
};

/** The shape pulled down, all the way from where it stood: the side of a thick letter. */
export const extruded = (mask: Mask, down: number): Mask => {
  const data = mask.data.slice();
  for (let x = 0; x < mask.width; x++) {
    for (let y = 0, cover = 0, left = 0; y < mask.height; y++) {
      const index = y * mask.width + x;
      if (mask.data[index] >= cover || left === 0) {
        cover = mask.data[index];
        left = down;
      } else left--;
      data[index] = cover;
    }
  }
  return { ...mask, data };
};

type Relief = { x: Float32Array; y: Float32Array; height: Float32Array };

/** Rounds the edges off over so many pixels, and finds which way the surface faces. */
export const relief = (mask: Mask, edge: number, smooth = edge / 4): Relief => {
  const away = distances(mask);
  const dome = made(mask, index => {
    const share = Math.min(1, away[index] / edge);
    return edge * Math.sqrt(1 - (1 - share) ** 2);
  });
  const { data: height, width } = blurred(dome, smooth);
  const slope = (step: number) =>
    height.map((_, index) => ((height[index - step] ?? 0) - (height[index + step] ?? 0)) / 2);
  return { x: slope(1), y: slope(width), height };
};

/** How a toy of painted wood or plastic catches the light: 1 is its own colour. */
export const lit = ({ x, y }: Relief, index: number) => {
  const length = Math.hypot(x[index], y[index], 1);
  const [right, down, out] = [x[index] / length, y[index] / length, 1 / length];
  const sun = Math.max(0, -0.42 * right - 0.62 * down + 0.66 * out);
  const shine = Math.max(0, -0.3 * right - 0.52 * down + 0.8 * out) ** 42;
  return { light: 0.5 + 0.76 * sun, shine, below: Math.max(0, down) };
};

// --- Paintings ------------------------------------------------------------------------------------------------------

export type Painting = Size & { data: Float32Array };

export const painting = ({ width, height }: Size): Painting => ({
  width,
  height,
  data: new Float32Array(width * height * 4),
});

/** Lays colour where the mask is. */
export const paint = (
  onto: Painting,
  mask: Mask,
  colour: Colour | ((index: number, x: number, y: number) => Colour),
  strength = 1,
) => {
  for (let y = 0, index = 0; y < onto.height; y++) {
    for (let x = 0; x < onto.width; x++, index++) {
      const cover = Math.min(1, mask.data[index] * strength);
      if (cover <= 0.001) continue;
      const now = typeof colour === 'function' ? colour(index, x, y) : colour;
      const at = index * 4;
      for (let k = 0; k < 3; k++) {
        onto.data[at + k] = onto.data[at + k] * (1 - cover) + Math.min(1, now[k]) * cover;
      }
      onto.data[at + 3] = onto.data[at + 3] * (1 - cover) + cover;
    }
  }
};

/** The finished picture, so many times smaller than it was painted. */
export const finished = ({ width, height, data }: Painting, smaller = 1): Uint8ClampedArray => {
  const [columns, rows] = [width / smaller, height / smaller];
  const pixels = new Uint8ClampedArray(columns * rows * 4);
  for (let row = 0; row < rows; row++) {
    for (let column = 0; column < columns; column++) {
      const sum = [0, 0, 0, 0];
      for (let y = 0; y < smaller; y++) {
        for (let x = 0; x < smaller; x++) {
          const at = ((row * smaller + y) * width + column * smaller + x) * 4;
          for (let k = 0; k < 4; k++) sum[k] += data[at + k];
        }
      }
      const at = (row * columns + column) * 4;
      const cover = sum[3] / smaller ** 2;
      for (let k = 0; k < 3; k++) pixels[at + k] = cover > 0 ? (sum[k] / sum[3]) * 255 : 0;
      pixels[at + 3] = cover * 255;
    }
  }
  return pixels;
};

type Toy = { light: string; dark: string; line?: string; rim?: number; edge: number };

/** A part of a toy: its dark line, its colour from top to bottom, and the light on its round sides. */
export const paintToy = (
  onto: Painting,
  mask: Mask,
  { light, dark, line = '#05102b', rim = 0, edge }: Toy,
) => {
  if (rim) paint(onto, grown(mask, rim), hex(line));
  const form = relief(mask, edge);
  const rows = mask.data.reduce(
    ([top, bottom], value, index) => {
      const y = Math.floor(index / mask.width);
      return value > 0.5 ? [Math.min(top, y), Math.max(bottom, y)] : [top, bottom];
    },
    [mask.height, 0],
  );
  paint(onto, mask, (index, _, y) => {
    const { light: sun, shine } = lit(form, index);
    const own = between(hex(light), hex(dark), (y - rows[0]) / (rows[1] - rows[0]));
    return own.map(value => value * Math.min(1.15, sun + 0.06) + shine * 0.3) as Colour;
  });
};
