// The clubs' emblems on one sheet, in the order of the text catalogue.
import { clubNames } from '../../src/text/words/club-names.ts';
import { emblemSheet, sizesOf } from '../../src/ui/values/sheets.ts';
import { placed } from '../tools/pen/marks.ts';
import { svg, webpOfSvg } from '../tools/picture.ts';
import { oneFile, type Recipe } from '../tools/recipe.ts';
import { emblem, inkFilter } from './emblem.ts';

const { cols } = emblemSheet;
/**
 * What is left after taking out the steps from one emblem to the next is the size of the whole
 * sheet, used below for the drawing and for the finished picture.
 */
const { across, down, ...size } = sizesOf(emblemSheet);

const emblems = async () => {
  // The order of these keys decides the place of each emblem, so a club put in the middle moves
  // all those after it. A code that emblem doesn't know throws, and no sheet is made.
  const codes = Object.keys(clubNames);
  const finer = 4;
  const drawn = codes.map((code, index) => {
    // The half step is there because an emblem is drawn round its middle. The index 0 lands at
    // half a step across and down; the index equal to cols starts the second row, at 0.5 across
    // and 1.5 down.
    const [x, y] = [((index % cols) + 0.5) * across, (Math.floor(index / cols) + 0.5) * down];
    return placed({ x, y, scale: 1.01 }, emblem(code));
  });
  // The canvas and the scale of the drawing below must grow by the same factor, or the emblems
  // would no longer fill the sheet.
  const large = { width: size.width * finer, height: size.height * finer };
  const picture = svg(large, inkFilter, placed({ scale: finer }, ...drawn));
  return webpOfSvg(picture, 94, size);
};

export default [oneFile(emblemSheet.file, emblems)] satisfies Recipe;
