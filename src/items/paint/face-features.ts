// Eyes and mouths are pictures that have the default skin round them. This removes that skin's colour on other
// skin tones, and keeps face paint from covering eyes and mouth. Places are measured in 512ths of the face's
// quarter of the body picture.

import { clamp } from '../../base/numbers.ts';

export type Pixels = { data: Uint8ClampedArray; width: number; height: number };
export type Feature = 'eyes' | 'mouth';

type Rgb = readonly [number, number, number];

const units = 512;

/** On a smaller face there are too few pixels to tell skin from eyes and mouth. */
export const smallestFace = 64;

const eraseAreas = { eyes: [132, 72, 380, 180], mouth: [186, 186, 326, 256] } as const;

const featureRegions = [
  { left: 152, right: 242, top: 70, bottom: 180, skinAbove: 64, skinBelow: 184 },
  { left: 266, right: 356, top: 70, bottom: 180, skinAbove: 64, skinBelow: 184 },
  { left: 196, right: 314, top: 198, bottom: 244, skinAbove: 190, skinBelow: 250 },
];

/** Distances between colours: up to `skinWithin` a pixel is skin, and `span` further on it is all eye or mouth. */
const patch = { skinWithin: 16, span: 18, faintestAlpha: 8, softEdge: 2 };
const underPaint = {
  skinWithin: 26,
  span: 20,
  noisyFrom: 12,
  noisySkinWithin: 155,
  perSpread: 7.2,
  white: 235,
};

/**
 * Two spots in a skin's picture, far below any face. `told` may have the colour of lips and brows, `plain` is
 * always bare skin.
 */
const inkSpots = { told: [28, 488], plain: [128, 488] } as const;
/** Above which row brows or lips lie, and up to which brightness they take that colour. */
const inked = { eyes: { above: 98, brightest: 130 }, mouth: { above: 256, brightest: 62 } } as const;
/** A slanting brow reaches down beside the eye, so the colour fades out over this many rows. */
const inkFades = 22;
/** How far such a skin turns white in the light on its lower lip. */
const lipLight = 0.35;
/** How much brighter the default skin can be there, in red, green and blue. */
const mostLight = [26, 40, 42];

const smooth = (share: number) => share * share * (3 - 2 * share);

const distance = (data: Uint8ClampedArray, at: number, red: number, green: number, blue: number) =>
  Math.sqrt((data[at] - red) ** 2 + (data[at + 1] - green) ** 2 + (data[at + 2] - blue) ** 2);

const blend = (
  into: Uint8ClampedArray,
  at: number,
  from: Uint8ClampedArray,
  fromAt: number,
  weight: number,
) => {
  for (let channel = 0; channel < 3; channel++) {
    into[at + channel] = Math.round(from[fromAt + channel] * weight + into[at + channel] * (1 - weight));
  }
};

/** Fills a feature's area from the skin above and below it. */
export const eraseFeature = ({ data, width, height }: Pixels, feature: Feature) => {
  const [x0, y0, x1, y1] = eraseAreas[feature];
  const [left, right] = [x0, x1].map(x => Math.round((x * width) / units));
  const [top, bottom] = [y0, y1].map(y => Math.round((y * height) / units));
  if (right - left < 2 || bottom - top < 2) return;
  const sampleRows = Math.max(1, Math.round((3 * height) / units));
  const feather = Math.max(2, Math.round((6 * Math.min(width, height)) / units));
  const rowWeights = Float64Array.from({ length: bottom - top }, (_, row) =>
    Math.min(1, Math.min(row + 1, bottom - top - row) / feather),
  );

  const stride = width * 4;
  for (let column = left; column < right; column++) {
    const columnWeight = Math.min(1, Math.min(column - left + 1, right - column) / feather);
    for (let start = column * 4; start < column * 4 + 3; start++) {
      let above = 0;
      let below = 0;
      for (let step = 0; step < sampleRows; step++) {
        above += data[start + Math.max(0, top - 1 - step) * stride] / sampleRows;
        below += data[start + Math.min(height - 1, bottom + step) * stride] / sampleRows;
      }
      const perRow = (below - above) / (bottom - top - 1);
      for (let row = 0, at = start + top * stride; row < rowWeights.length; row++, at += stride) {
        data[at] += (above + perRow * row - data[at]) * columnWeight * rowWeights[row];
      }
    }
  }
};

/** How much skin is mixed into a pixel between the skin and a dark line; 0 for any other pixel. */
const skinShare = (drawn: Uint8ClampedArray, skin: Uint8ClampedArray, at: number) => {
  const red = drawn[at] / skin[at];
  const green = drawn[at + 1] / skin[at + 1];
  const blue = drawn[at + 2] / skin[at + 2];
  return Math.max(red, green, blue) <= 1 ? Math.min(red, green, blue) : 0;
};

/**
 * How much skin is mixed into each pixel of an eye or mouth: in the soft edge of a line, and in a shadow for as
 * long as it gets darker. What begins behind a dark line, such as a brown iris, has none.
 */
const fadingShares = (
  { data, width }: Pixels,
  skin: Uint8ClampedArray,
  featurePixels: readonly number[],
  reach: number,
) => {
  const bare = new Uint8Array(data.length / 4).fill(1);
  const shares = new Float32Array(bare.length).fill(1);
  for (const pixel of featurePixels) {
    bare[pixel] = 0;
    shares[pixel] = skinShare(data, skin, pixel * 4);
  }
  const fading = bare.slice();
  const sides = [1, -1, width, -width].map(step => step * reach);
  const atEdge = (pixel: number) => sides.some(step => bare[pixel + step]);
  const darkensFrom = (other: number, pixel: number) =>
    fading[other] && shares[other] > shares[pixel] + 0.004;
  const sweep = (pixel: number, beside: number, beyond: number) => {
    if (fading[pixel] || shares[pixel] === 0) return;
    if (darkensFrom(beside, pixel) || darkensFrom(beyond, pixel) || atEdge(pixel)) fading[pixel] = 1;
  };
  for (const pixel of featurePixels) sweep(pixel, pixel - 1, pixel - width);
  for (const pixel of featurePixels.toReversed()) sweep(pixel, pixel + 1, pixel + width);
  return featurePixels.map(pixel => shares[pixel] * fading[pixel]);
};

/** The light on a lower lip: the default skin, only a little brighter. Yellow teeth and a toothpick are much brighter. */
const isLitSkin = (drawn: Uint8ClampedArray, skin: Uint8ClampedArray, at: number) =>
  mostLight.every((most, channel) => {
    const light = drawn[at + channel] - skin[at + channel];
    return light >= 0 && light <= most;
  });

const inkOf = ({ data, width }: Pixels) => {
  const [told, plain] = [inkSpots.told, inkSpots.plain].map(([x, y]) => {
    const at = (Math.floor((y * width) / units) * width + Math.floor((x * width) / units)) * 4;
    return data.subarray(at, at + 3);
  });
  return distance(plain, 0, told[0], told[1], told[2]) > patch.skinWithin ? told.slice() : null;
};

/** Puts onto a toned face only those pixels of a feature's picture that differ from the plain default face. */
export const fitFeature = (target: Pixels, plain: Pixels, picture: Pixels, feature: Feature) => {
  eraseFeature(target, feature);
  const [toned, skin, drawn] = [target.data, plain.data, picture.data];
  const beyondSkin = (at: number) =>
    drawn[at + 3] >= patch.faintestAlpha
      ? distance(drawn, at, skin[at], skin[at + 1], skin[at + 2]) - patch.skinWithin
      : 0;
  const featurePixels: number[] = [];
  for (let at = 0; at < drawn.length; at += 4) if (beyondSkin(at) > 0) featurePixels.push(at / 4);
  const reach = Math.ceil((patch.softEdge * picture.width) / units);
  const shares = fadingShares(picture, skin, featurePixels, reach);
  const colour = new Uint8ClampedArray(3);
  const ink = inkOf(target);
  const { above, brightest } = inked[feature];

  for (const [index, pixel] of featurePixels.entries()) {
    const at = pixel * 4;
    // The default skin in this pixel gives way to the tone. Otherwise a dark face has a light rim round every line
    // and shadow.
    for (let channel = 0; channel < 3; channel++) {
      colour[channel] = drawn[at + channel] + shares[index] * (toned[at + channel] - skin[at + channel]);
    }
    if (ink) {
      const row = (Math.floor(pixel / picture.width) * units) / picture.width;
      const dark = smooth(clamp((brightest * 1.3 - Math.max(...colour)) / (brightest * 0.3), 0, 1));
      blend(colour, 0, ink, 0, 0.85 * dark * clamp((above + inkFades - row) / inkFades, 0, 1));
      if (feature === 'mouth' && isLitSkin(drawn, skin, at))
        for (let channel = 0; channel < 3; channel++)
          colour[channel] = toned[at + channel] + lipLight * (255 - toned[at + channel]);
    }
    const weight = smooth(Math.min(1, beyondSkin(at) / patch.span));
    blend(toned, at, colour, 0, (weight * drawn[at + 3]) / 255);
  }
};

const median = (values: number[]) => values.sort((a, b) => a - b)[values.length >> 1] ?? 0;

/** The colour of a band of skin, and how far its pixels stray from that. */
export const medianBand = (band: Uint8ClampedArray): { colour: Rgb; spread: number } => {
  const starts = Array.from({ length: band.length / 4 }, (_, pixel) => pixel * 4);
  const [red, green, blue] = [0, 1, 2].map(channel => median(starts.map(at => band[at + channel])));
  return {
    colour: [red, green, blue],
    spread: median(starts.map(at => distance(band, at, red, green, blue))),
  };
};

const cutOut = ({ data, width }: Pixels, x: number, y: number, columns: number, rows: number) => {
  const piece = new Uint8ClampedArray(columns * rows * 4);
  for (let row = 0; row < rows; row++) {
    const start = ((y + row) * width + x) * 4;
    piece.set(data.subarray(start, start + columns * 4), row * columns * 4);
  }
  return piece;
};

/**
 * Brings the eyes and mouth of `bare` back over the face paint in `painted`, wherever they differ from the skin.
 */
export const restoreFeatures = (painted: Pixels, bare: Pixels) => {
  const [across, down] = [bare.width / units, bare.height / units];
  const halfBand = Math.max(1, Math.round(2 * down));
  const bandRows = 2 * halfBand + 1;
  const feather = Math.max(2, Math.round(5 * Math.min(across, down)));

  for (const { left, right, top, bottom, skinAbove, skinBelow } of featureRegions) {
    const [x, y] = [Math.round(left * across), Math.round(top * down)];
    const [columns, rows] = [Math.round((right - left) * across), Math.round((bottom - top) * down)];
    const [above, below] = [skinAbove, skinBelow].map(row =>
      medianBand(cutOut(bare, x, Math.max(0, Math.round(row * down) - halfBand), columns, bandRows)),
    );
    const spread = (above.spread + below.spread) / 2;
    const noisy = spread > underPaint.noisyFrom;
    const skinWithin = noisy
      ? Math.max(underPaint.noisySkinWithin, underPaint.perSpread * spread)
      : underPaint.skinWithin;

    for (let row = 1; row < rows - 1; row++) {
      const [red, green, blue] = above.colour.map(
        (value, channel) => value + ((below.colour[channel] - value) * row) / (rows - 1),
      );
      for (let column = 1; column < columns - 1; column++) {
        const at = ((y + row) * bare.width + x + column) * 4;
        const isWhite =
          noisy && Math.min(bare.data[at], bare.data[at + 1], bare.data[at + 2]) > underPaint.white;
        const share = isWhite
          ? 1
          : (distance(bare.data, at, red, green, blue) - skinWithin) / underPaint.span;
        if (share <= 0) continue;
        const inside = Math.min(1, Math.min(row, rows - 1 - row, column, columns - 1 - column) / feather);
        blend(painted.data, at, bare.data, at, smooth(Math.min(1, share)) * inside);
      }
    }
  }
};
