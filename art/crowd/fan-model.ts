// The model of one fan, built from the player's own parts, in long trousers, cheering.
import type { Object3D } from 'three';
import { boots } from '../figure/body/boot.ts';
import { shirt, trousersMesh } from '../figure/body/cloth.ts';
import { type HairStyle, hair, hairlines } from '../figure/body/hair.ts';
import { ownHair } from '../figure/body/hair-styles.ts';
import { hands } from '../figure/body/hand.ts';
import { head } from '../figure/body/head-mesh.ts';
import { cloth, inArea, pictureSize, skin } from '../figure/body/layout.ts';
import { armsAndNeck } from '../figure/body/limbs.ts';
import { headShares, weighted } from '../figure/body/weights.ts';
import {
  arms,
  fists,
  type Part as Gesture,
  handsAtMouth,
  only,
  openHands,
  rest,
} from '../figure/clips/gestures.ts';
import { handsAt, palmsTo } from '../figure/hands.ts';
import { clipOf } from '../figure/move.ts';
import { eyes } from '../figure/picture/eyes.ts';
import { mouth } from '../figure/picture/mouth.ts';
import { hairPicture } from '../figure/picture/parts.ts';
import { both } from '../figure/pose.ts';
import { bones, headMiddle } from '../figure/skeleton.ts';
import { type Part, type Surface, writeGlb } from '../tools/gltf.ts';
import { type Mesh, mapUvs, merge, place, type Vec3 } from '../tools/mesh.ts';
import { placed, rect } from '../tools/pen/marks.ts';
import { readModel, strikePose } from '../tools/photo.ts';
import { pixelsOfSvg, pngOfPixels, svg } from '../tools/picture.ts';
import { jointsOf } from '../tools/rig.ts';
import { tube } from '../tools/solids/plain.ts';

/** The game finds the shirts by this colour and gives each fan another. */
export const shirtColour = '#F000F0';

/**
 * Starts from the rest pose with the elbows slightly bent and the hands open, lets handsAt bring
 * the hands to the given places, and only then turns palms and fingers, as palmsTo works on the
 * finished arms.
 */
const up = (left: Vec3, right?: Vec3): Gesture =>
  palmsTo(handsAt({ ...rest, ...both({ elbow: 10 }), ...openHands }, left, right), {
    fingers: [0.1, 1, 0],
    palm: [0, 0, 1],
  });

/**
 * Later entries overwrite earlier ones, so order matters: `wave` takes both arms from `up` and
 * then replaces the right elbow and closes the right hand alone, while `cheer` and `scarf` swap
 * the open hands of `up` for fists. The keys are also the values that a fan's `pose` may have.
 */
const poses = {
  up: up([0.29, 2.02, 0.06]),
  wave: { ...up([0.3, 1.98, 0.06], [-0.16, 1.14, 0.34]), elbowR: -20, ...only('R', fists) },
  cheer: { ...up([0.2, 1.2, 0.32], [-0.3, 2.04, 0.06]), ...fists },
  fists: { ...rest, ...arms(0.07, 0.1, 0.24, -25), ...fists },
  clap: palmsTo(handsAt(rest, [0.09, 1.26, 0.36]), { fingers: [0, 1, 0.4], palm: [-1, 0, 0] }),
  call: { ...rest, ...handsAtMouth, ...both({ arm: [-0.02, 0.06, 0.31] }) },
  scarf: { ...up([0.34, 1.96, 0.08]), ...fists },
} satisfies Record<string, Gesture>;

const cropped: HairStyle = { cap: { line: hairlines.short, top: 0.04, edge: 0.016 }, locks: [] };
/**
 * `long` borrows the girl's style but keeps just her first five locks and drops the ties; its own
 * cap, locks and ties must stand after the spread to win.
 */
const hairs = {
  swept: ownHair.boy,
  tied: ownHair.girl,
  cropped,
  long: {
    ...ownHair.girl,
    cap: { line: hairlines.long, top: 0.058, edge: 0.05 },
    locks: ownHair.girl.locks.slice(0, 5),
    ties: [],
  },
  curls: { cap: { line: hairlines.swept, top: 0.13, edge: 0.09 }, locks: [] },
} satisfies Record<string, HairStyle>;

export type Fan = {
  skin: string;
  /**
   * Must be written with six hex digits, since `lighter` cuts it into pairs; a short form such as
   * #fff would end in NaN.
   */
  hair: string;
  cut: keyof typeof hairs;
  pose: keyof typeof poses;
  trousers: string;
  /** degrees by which the head is turned aside */
  turn: number;
  /**
   * Picks the build of the shirt, the lashes and thinner brows. The hair doesn't follow from it,
   * as `cut` is chosen separately.
   */
  girl?: boolean;
  /** smiles instead of shouting */
  quiet?: boolean;
};

/**
 * Returns drawing marks, not a picture: `bodyOf` sets them into the lower half of the skin side.
 * Enlarging the mouth 1.5 times and shifting it by -128 and -99 leaves the point 256, 198 in
 * place, so it grows around the middle of the 512 wide face.
 */
const faceOf = ({ hair, girl, quiet }: Fan) =>
  eyes({
    iris: ['#2a1510', '#8a5a34'],
    lashes: girl,
    lid: 0.12,
    brow: { colour: hair, thick: girl ? 8 : 13, lift: 3 },
  }) +
  // Larger than a player's, to be read from the pitch.
  placed(
    { x: -128, y: -99, scale: 1.5 },
    quiet
      ? mouth({ smile: 16 })
      : mouth({ wide: 36, smile: 12, skew: 0, open: 27, teeth: 'upper', tongue: true }),
  );

/**
 * Brightens each channel for the shine of the hair: #6B4226 is 107, 66, 38 and becomes 166, 111,
 * 73, or #a66f49. The added 22 lets even black hair shine a little, and channels from 173 up end
 * at 255.
 */
const lighter = (colour: string) =>
  `#${[1, 3, 5]
    .map(at =>
      Math.min(255, Math.round(Number.parseInt(colour.slice(at, at + 2), 16) * 1.35 + 22))
        .toString(16)
        .padStart(2, '0'),
    )
    .join('')}`;

/**
 * One picture serves clothes, head and hands: skin on the left half, shirt on the right. Later
 * marks cover earlier ones, so trousers, collar and face must come after the two halves.
 */
const bodyOf = async (fan: Fan): Promise<Surface> => {
  const size = { width: pictureSize, height: pictureSize };
  // The trousers are painted into the area laid out for shorts. Here and at the collar 8 pixels
  // more are painted on every side, so that the neighbouring colour doesn't bleed in at the edges.
  const [x, y, width, height] = cloth.shorts;
  const [collarX, collarY, collarWide, collarHigh] = cloth.collar;
  const drawn = svg(
    size,
    rect(fan.skin, 0, 0, 512, 1024),
    rect(shirtColour, 512, 0, 512, 1024),
    rect(fan.trousers, x - 8, y - 8, width + 16, height + 16),
    rect('#fff', collarX - 8, collarY - 8, collarWide + 16, collarHigh + 16),
    placed({ y: 512 }, faceOf(fan)),
  );
  // PNG loses nothing, so the shirt colour reaches the photograph exactly as it was painted.
  const bytes = await pngOfPixels(await pixelsOfSvg(drawn), size);
  return { name: 'body', picture: { name: 'body', bytes, type: 'image/png' }, roughness: 1 };
};

/**
 * These parts aren't skinned and so don't follow the bones: they lie in fixed places that fit the
 * raised hands of the `scarf` pose. Whoever moves those hands must move the scarf too.
 */
const scarf = (): Part[] => {
  // The height depends on x alone, not on the piece, so neighbouring pieces meet without a step.
  // The scarf hangs at 1.93 in the middle and reaches 2.0 at 0.4 to either side.
  const band = (from: number, to: number): Mesh => {
    const path = Array.from({ length: 5 }, (_, k): Vec3 => {
      const x = from + ((to - from) * k) / 4;
      return [x, 2.0 - 0.07 * (1 - (x / 0.4) ** 2), 0.12];
    });
    return tube(path, 0.085, { sides: 8, up: [0, 0, 1], oval: 0.3 });
  };
  // Four pieces of 0.21 run from -0.42 to 0.42. The even ones have the linear value of the shirt
  // colour (F0 is about 0.87), so whatever dyes the shirts dyes these stripes as well; the others
  // stay whitish.
  return [-0.42, -0.21, 0, 0.21].map((x, k) => ({
    name: `scarf${k}`,
    mesh: band(x, x + 0.21),
    surface: { name: `scarf${k}`, colour: k % 2 ? [0.9, 0.9, 0.9, 1] : [0.87, 0, 0.87, 1], roughness: 1 },
  }));
};

/** In the fan's pose, with a hat if there is one. */
export const fanModel = async (fan: Fan, hat?: Mesh): Promise<Object3D> => {
  const kind = fan.girl ? 'girl' : 'boy';
  const body = await bodyOf(fan);
  const skinned = (name: string, mesh: Mesh, surface: Surface): Part => ({
    name,
    mesh,
    surface,
    skinned: true,
  });
  const pose = poses[fan.pose];
  // A clip of no length with a single key is a still pose. The head is set after the spread, so
  // the fan's own turn wins over one from the pose.
  const clip = clipOf('cheer', {
    length: 0,
    manner: 'exact',
    keys: [{ t: 0, ...pose, head: [-6, fan.turn, fan.turn * 0.5], brows: 0.5 }],
  });
  // The parts are written as a GLB and read back at once, which turns them into a three.js model
  // whose bones can be posed. Clothes, head and hands share `body`; the hands take all their
  // colour from one spot of plain skin.
  const model = await readModel(
    await writeGlb({
      rig: jointsOf(bones),
      clips: [clip],
      parts: [
        skinned('clothes', merge(shirt(kind, true), armsAndNeck(true), trousersMesh()), body),
        skinned('head', head(true), body),
        skinned(
          'hands',
          mapUvs(hands({}, true), () => inArea(skin.plain, 0.5, 0.5)),
          body,
        ),
        skinned('boots', boots({}, false), { name: 'boots', colour: [0.05, 0.06, 0.1, 1], roughness: 1 }),
        skinned('hair', hair(hairs[fan.cut]), {
          name: 'hair',
          picture: await hairPicture({ main: fan.hair, low: fan.hair, shine: lighter(fan.hair) }),
          roughness: 0.8,
        }),
        ...(hat
          ? [
              skinned('hat', weighted(place(hat, { at: headMiddle }), headShares), {
                name: 'hat',
                roughness: 0.9,
              }),
            ]
          : []),
        ...(fan.pose === 'scarf' ? scarf() : []),
      ],
    }),
  );
  // The name must be that of the clip above. Until this call the model isn't in the fan's pose.
  strikePose(model, 'cheer', 0);
  return model.scene;
};
