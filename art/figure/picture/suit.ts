// The market man's suit: jacket, waistcoat and tie on the shirt, trousers over the legs.
import { oval, path, rect } from '../../tools/pen/marks.ts';
import { cloth } from '../body/layout.ts';

const jacket = '#2f6b4f';
const lining = '#24553f';
const waistcoat = '#e9b93c';
const shirt = '#ffffff';
const tie = '#d8343a';
const trousers = '#3d4a63';

/**
 * SVG paints in order, so later marks cover earlier ones: the jacket fills the whole right half of
 * the sheet and has to stay first. Collar, cuffs and trousers are painted a few pixels beyond
 * their places in the layout, which keeps the jacket's green from showing along their edges.
 */
export const suitOf = () => {
  // Columns of the front count from `middle`, but many rows are plain numbers: a new `shoulderRow`
  // moves the shirt's top edge, while its point stays at 640, just below the tie's at 636.
  const { middle, shoulderRow, frontHemRow } = cloth;
  const [px, py, pw, ph] = cloth.shorts;
  const [cx, cy, cw, ch] = cloth.collar;
  const button = (y: number) => oval('#8a5a12', middle, y, 8, 5);
  return `
    ${rect(jacket, 512, 0, 512, 1024)}
    ${path(waistcoat, `M${middle} ${shoulderRow + 10} L${middle - 74} ${shoulderRow + 30} L${middle - 92} 700 V${frontHemRow + 4} H${middle + 92} V700 L${middle + 74} ${shoulderRow + 30}z`)}
    ${path(shirt, `M${middle - 66} ${shoulderRow} H${middle + 66} L${middle} 640z`)}
    ${path(tie, `M${middle - 12} 508 H${middle + 12} L${middle + 24} 618 L${middle} 636 L${middle - 24} 618z`)}
    ${path('#b3242b', `M${middle - 16} 500 H${middle + 16} L${middle + 11} 522 H${middle - 11}z`)}
    ${[-1, 1].map(side => path(lining, `M${middle + side * 58} ${shoulderRow + 6} L${middle + side * 140} 540 L${middle + side * 112} 560 L${middle + side * 84} 706 L${middle + side * 70} ${shoulderRow + 40}z`)).join('')}
    ${rect(lining, middle + 108, 580, 52, 8)}${path(tie, `M${middle + 112} 580 l14 -16 l10 10 l12 -14 l6 20z`)}
    ${[668, 704, 740, 776].map(button).join('')}
    ${rect(shirt, cx - 4, cy - 4, cw + 8, ch + 8)}
    ${Object.values(cloth.sleeve)
      .map(([x, y, w, h]) => rect(shirt, x - 2, y + h - 3, w + 4, 7))
      .join('')}
    ${rect(trousers, px - 4, py - 5, pw + 8, ph + 9)}`;
};
