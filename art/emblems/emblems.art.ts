// The clubs' emblems on one sheet, in the order of the text catalogue.
import { clubNames } from '../../src/text/words/club-names.ts';
import { placed } from '../tools/pen/marks.ts';
import { svg, webpOfSvg } from '../tools/picture.ts';
import { oneFile, type Recipe } from '../tools/recipe.ts';
import { emblem, inkFilter } from './emblem.ts';

const [columns, rows, cell] = [8, 5, 66];

const emblems = async () => {
  const codes = Object.keys(clubNames);
  const finer = 4;
  const size = { width: columns * cell, height: rows * cell };
  const drawn = codes.map((code, index) => {
    const [x, y] = [((index % columns) + 0.5) * cell, (Math.floor(index / columns) + 0.5) * cell];
    return placed({ x, y, scale: 1.01 }, emblem(code));
  });
  const large = { width: size.width * finer, height: size.height * finer };
  const picture = svg(large, inkFilter, placed({ scale: finer }, ...drawn));
  return webpOfSvg(picture, 94, size);
};

export default [oneFile('flags/emblems.webp', emblems)] satisfies Recipe;
