// A picture of a shirt from behind. The shop's pictures show the front, and the text stands on the back.
import { fetchItemModel } from '../../../items/models/cache.ts';
import type { Picture } from '../../../items/paint/layers.ts';
import { h } from '../../../ui/element.ts';
import { paintSourceOf } from '../../../world/models/paint-sources.ts';
import { materialsOf, meshesOf, textureAt } from '../../../world/models/parts.ts';

const size = { width: 448, height: 400 };

/** Where the parts lie in a shirt's own picture, in shares of it. The back lies there upside down. */
const areas = {
  back: { x: 0.008, y: 0.008, width: 0.984, height: 0.44 },
  sleeve: { x: 0.15, y: 0.79, width: 0.17, height: 0.063 },
  collar: { x: 0.94, y: 0.8, width: 0.04, height: 0.05 },
};

const left = { neck: 176, shoulder: 112, armpit: 122, hem: 116 };
const rows = { neck: 38, shoulder: 62, armpit: 172, hem: 440 };
const middle = size.width / 2;
const mirrored = (x: number) => size.width - x;

const torso = () => {
  const path = new Path2D();
  path.moveTo(left.neck, rows.neck);
  path.quadraticCurveTo(middle, rows.neck + 20, mirrored(left.neck), rows.neck);
  path.quadraticCurveTo(mirrored(left.shoulder + 22), rows.neck + 8, mirrored(left.shoulder), rows.shoulder);
  path.quadraticCurveTo(mirrored(left.armpit + 6), rows.armpit, mirrored(left.hem), rows.hem);
  path.lineTo(left.hem, rows.hem);
  path.quadraticCurveTo(left.armpit + 6, rows.armpit, left.shoulder, rows.shoulder);
  path.quadraticCurveTo(left.shoulder + 22, rows.neck + 8, left.neck, rows.neck);
  path.closePath();
  return path;
};

/** The left sleeve, hanging straight down from its root at 0, 0. */
const sleeve = () => {
  const path = new Path2D();
  path.moveTo(-34, -14);
  path.quadraticCurveTo(0, -34, 36, -8);
  path.lineTo(42, 104);
  path.quadraticCurveTo(0, 116, -44, 102);
  path.closePath();
  return path;
};
const sleeveTurn = 0.62;

const collar = () => {
  const path = new Path2D();
  path.moveTo(left.neck - 4, rows.neck - 2);
  path.quadraticCurveTo(middle, rows.neck + 20, mirrored(left.neck - 4), rows.neck - 2);
  path.lineTo(mirrored(left.neck + 4), rows.neck - 16);
  path.quadraticCurveTo(middle, rows.neck + 2, left.neck + 4, rows.neck - 16);
  path.closePath();
  return path;
};

const outline = '#0c1c3f';
const slices = 56;

const draw = (canvas: HTMLCanvasElement, cloth: Picture) => {
  const pen = canvas.getContext('2d')!;
  pen.clearRect(0, 0, size.width, size.height);
  pen.lineJoin = 'round';
  pen.strokeStyle = outline;
  const cut = ({ x, y, width, height }: typeof areas.back) =>
    [x * cloth.width, y * cloth.height, width * cloth.width, height * cloth.height] as const;
  const shade = (from: number, to: number, ...stops: [at: number, colour: string][]) => {
    const gradient = pen.createLinearGradient(from, 0, to, 0);
    for (const [at, colour] of stops) gradient.addColorStop(at, colour);
    pen.fillStyle = gradient;
  };
  /** Lines a shape and fills it with what `paint` draws. */
  const piece = (shape: Path2D, paint: () => void) => {
    pen.lineWidth = 11;
    pen.stroke(shape);
    pen.save();
    pen.clip(shape);
    paint();
    pen.restore();
  };

  for (const side of [1, -1]) {
    pen.save();
    pen.translate(side > 0 ? left.shoulder + 22 : mirrored(left.shoulder + 22), rows.shoulder + 14);
    pen.scale(side, 1);
    pen.rotate(sleeveTurn);
    piece(sleeve(), () => {
      pen.drawImage(cloth, ...cut(areas.sleeve), -50, -36, 100, 152);
      shade(-46, 46, [0, 'rgb(5 16 43 / 0.05)'], [0.55, 'rgb(5 16 43 / 0)'], [1, 'rgb(5 16 43 / 0.3)']);
      pen.fillRect(-50, -36, 100, 152);
    });
    pen.restore();
  }

  piece(torso(), () => {
    // Toward its sides the back turns away, so that more of the cloth stands in the same width.
    const [x, y, width, height] = cut(areas.back);
    const half = middle - left.shoulder;
    const clothAt = (across: number) => 0.5 + 0.275 * across + (0.45 * Math.asin(across)) / Math.PI;
    pen.translate(0, rows.neck - 6);
    for (let slice = 0; slice < slices; slice++) {
      const [from, to] = [slice, slice + 1].map(one => (2 * one) / slices - 1);
      const [start, end] = [clothAt(-to), clothAt(-from)];
      pen.save();
      // Upright again, as a half turn mirrors both ways.
      pen.translate(middle + to * half + 0.5, rows.hem - rows.neck);
      pen.rotate(Math.PI);
      const wide = (to - from) * half + 1;
      pen.drawImage(
        cloth,
        x + start * width,
        y,
        (end - start) * width,
        height,
        0,
        0,
        wide,
        rows.hem - rows.neck,
      );
      pen.restore();
    }
    const dark = 'rgb(5 16 43 / 0.32)';
    shade(
      left.shoulder,
      mirrored(left.shoulder),
      [0, dark],
      [0.2, 'rgb(5 16 43 / 0)'],
      [0.8, 'rgb(5 16 43 / 0)'],
      [1, dark],
    );
    pen.fillRect(0, 0, size.width, size.height);
  });
  piece(collar(), () => pen.drawImage(cloth, ...cut(areas.collar), left.neck - 8, 0, 120, 70));
};

const clothOf = async (item: string) => {
  const { scene } = await fetchItemModel(item);
  const layer = meshesOf(scene).find(({ name }) => name === 'layer_cloth');
  const map = layer && textureAt(materialsOf(layer)[0], 'map');
  return map ? (paintSourceOf(map) as Picture) : null;
};

/** It stays plain if the shirt's own picture can't be had. */
export const shirtBack = (item: string) => {
  const canvas = h('canvas', { ...size, 'aria-hidden': true });
  const plain = Object.assign(document.createElement('canvas'), { width: 1, height: 1 });
  const pen = plain.getContext('2d')!;
  pen.fillStyle = '#e8eef6';
  pen.fillRect(0, 0, 1, 1);
  draw(canvas, plain);
  clothOf(item)
    .then(cloth => cloth && draw(canvas, cloth))
    .catch(() => {});
  return canvas;
};
