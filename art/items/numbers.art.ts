// The shirt numbers: each picture covers the whole cloth, and is empty but for the digits on the back.
import { cloth, pictureSize } from '../figure/body/layout.ts';
import { letters, svg, webpOfSvg } from '../tools/picture.ts';
import { oneFile, type Recipe } from '../tools/recipe.ts';

const half = pictureSize / 2;

/** White in a dark line, so that one set reads on every kit. */
const numberPicture = (number: number) => {
  const digits = (style: string) =>
    letters(String(number), {
      x: 0,
      y: 80,
      size: 250,
      maxWidth: 250,
      style: `${style} stroke-linejoin="round"`,
    });
  // The back lies upside down in the picture, and its pixels are a little higher than wide.
  const onBack = `translate(${cloth.middle - half} 222) rotate(180) scale(1 1.080)`;
  const drawn = digits('stroke="#141a30" stroke-width="22"') + digits('fill="#fff"');
  return webpOfSvg(svg({ width: half, height: pictureSize }, `<g transform="${onBack}">${drawn}</g>`), 80);
};

export default Array.from({ length: 100 }, (_, number) =>
  oneFile(`icons/numbers/number-${String(number).padStart(2, '0')}.webp`, () => numberPicture(number)),
) satisfies Recipe;
