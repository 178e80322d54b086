// What trophies are put together from, in centimetres, standing on y = 0.
import { curl, fineBall, fineLevelHoop, fineTurned, ridgedStar, vase } from '../tools/coated/fine-forms.ts';
import { turned } from '../tools/coated/forms.ts';
import { all, type Coat, type Shape } from '../tools/coated/shape.ts';

/** 14 high. */
export const foot = (metal: Coat, stone: Coat) =>
  all(
    fineTurned([0, 0, 21, 0, 21, 2, 19, 3.5], metal),
    fineTurned([19, 3.5, 17.5, 10], stone),
    fineTurned([17.5, 10, 19, 10.5, 18.5, 12, 10, 14, 0, 14], metal),
  );

/** A foot with corners, as high as the round one. */
export const cutFoot = (metal: Coat, stone: Coat, sides = 4) => {
  const step = (profile: number[], coat: Coat) => turned(profile, coat, { sides });
  return all(
    step([0, 0, 25, 0, 25, 2.5, 0, 2.5], metal),
    step([23, 2.5, 20, 11.5], stone),
    step([0, 11.5, 22, 11.5, 21, 14, 0, 14], metal),
  );
};

/** From a foot up to `top`, with a thick ring half-way. */
export const stem = (metal: Coat, top = 34, knot = metal) => {
  const middle = (13 + top) / 2;
  return all(
    vase([12, 13, 5, 17, 3.4, middle + 2, 7, top + 1], metal),
    fineBall(6, knot)
      .size(1, 0.62, 1)
      .up(middle + 1),
  );
};

/** Open at the top, where its profile ends, and lined. */
export const bowl = (profile: number[], metal: Coat, lining: Coat) => {
  const [radius, top] = profile.slice(-2);
  return all(
    vase(profile, metal),
    fineTurned([radius, top, radius * 0.7, top - 4, 0, top - 6], lining),
    fineLevelHoop(radius, 1.6, metal).up(top),
  );
};

/** Both handles, from the path of the right one. */
export const ears = (path: number[], metal: Coat) => curl(path, metal).paired();

/** On the front and on the back of a belly of that radius. */
export const onBelly = (sign: Shape, y: number, radius: number, count = 2) =>
  sign.at(0, y, radius).around(count);

export const plainCup = (metal: Coat, stone: Coat, sign = ridgedStar(8, 'white')) =>
  all(
    foot(metal, stone),
    stem(metal, 32),
    bowl([4, 31, 16, 38, 23, 54, 25, 76], metal, stone),
    ears([23, 68, 2.6, 34, 71, 3, 38, 60, 3, 30, 48, 2.6, 18, 43, 2.2], metal),
    onBelly(sign, 58, 24),
  );

/** For icons: about 100 across, round its middle. */
export const smallCup = (metal: Coat = 'gold') => plainCup(metal, 'crimson').up(-38).size(1.25);
