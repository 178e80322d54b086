import type { Vector2 } from 'three';

export type Picture = ImageBitmap | HTMLImageElement | HTMLCanvasElement;

/** A part of the body picture, in shares of its size; y counts from the top. */
export type Share = readonly [x: number, y: number, width: number, height: number];

const clothHalf: Share = [0.5, 0, 0.5, 1];
export const faceQuarter: Share = [0, 0.5, 0.5, 0.5];

/** Where each layer lies, in the order of painting. */
export const paintLayers = {
  layer_cloth: clothHalf,
  layer_number: clothHalf,
  layer_text: [320 / 512, 170 / 512, 128 / 512, 32 / 512],
  layer_eyes: faceQuarter,
  layer_mouth: faceQuarter,
  layer_makeup: faceQuarter,
  layer_face: faceQuarter,
} as const satisfies Record<string, Share>;

export type LayerName = keyof typeof paintLayers;

export const layerOrder = Object.keys(paintLayers) as LayerName[];

export const isLayerName = (name: string): name is LayerName => Object.hasOwn(paintLayers, name);

export type PaintEntry = {
  name: LayerName;
  /** The item's or mark's id. Entries with the same id have the same picture. */
  id: string;
  readonly img: Picture;
  normalImg?: Picture;
  normalScale?: Vector2;
};

export const entriesKey = (entries: readonly PaintEntry[]) =>
  entries.map(({ name, id }) => `${name}:${id}`).join();

export const pixelsOf = ([x, y, width, height]: Share, size: { width: number; height: number }) =>
  [x * size.width, y * size.height, width * size.width, height * size.height] as const;
