// The pictures on pages that have nothing to show yet.
import type { Mesh as Drawn } from 'three';
import type { GLTF } from 'three/addons/loaders/GLTFLoader.js';
import { television } from '../../entrances/television.ts';
import { bodyMeshes, bodyParts } from '../../figure/body/body.ts';
import { marketMoves } from '../../figure/clips/market.ts';
import { clipOf } from '../../figure/move.ts';
import { ownPictures } from '../../figure/own-pictures.ts';
import { paintedBody } from '../../figure/picture/body-picture.ts';
import { face } from '../../figure/picture/face.ts';
import { suitOf } from '../../figure/picture/suit.ts';
import { bones } from '../../figure/skeleton.ts';
import {
  bar,
  fineBall,
  fineHoop,
  fineTurned,
  football,
  plate,
  puck,
  ridgedStar,
  tile,
  word,
} from '../../tools/coated/fine-forms.ts';
import { paintSurface } from '../../tools/coated/lacquer.ts';
import { all, type Coat, many, type Shape } from '../../tools/coated/shape.ts';
import { type Part, writeGlb } from '../../tools/gltf.ts';
import { readModel, strikePose } from '../../tools/photo.ts';
import { shapeOf, stride } from '../../tools/raster.ts';
import { oneFile, type Recipe } from '../../tools/recipe.ts';
import { jointsOf } from '../../tools/rig.ts';
import { toyParts, toyPicture, toyPictures } from '../../toys/picture.ts';
import { bolt, shield } from '../../toys/signs.ts';
import { gift, key, shirt, ticket, wheel } from '../../toys/things.ts';
import { smallCup } from '../../toys/trophies.ts';

/** The part as the model stands now, without its bones. */
const asPosed = ({ scene }: GLTF, { name, surface, mesh }: Part): Part => {
  // The part is looked up by its name, so that name has to come through the GLB unchanged and be
  // the first of its kind in the scene.
  const { corners } = shapeOf(scene.getObjectByName(name) as Drawn);
  // The corners are one flat run of numbers, stride of them to a corner: offsets 0 to 2 are the
  // position and 3 to 5 the normal.
  const three = (from: number) => [...corners.filter((_, k) => k % stride >= from && k % stride < from + 3)];
  // Whatever else the mesh holds is carried over as it was, so the new corners must come in the
  // same order as the old ones.
  return { name, surface, mesh: { ...mesh!, positions: three(0), normals: three(3) } };
};

/**
 * Freezes a model at one moment of a clip. It goes out as a GLB and is read back as a scene that
 * can be posed; the parts are then taken off that scene, in the order of model.parts.
 */
const posed = async (model: Parameters<typeof writeGlb>[0], clip: string, seconds: number) => {
  const read = await readModel(await writeGlb(model));
  // This has to come before asPosed, which reads the scene as it stands at that moment.
  strikePose(read, clip, seconds);
  return model.parts.map(part => asPosed(read, part));
};

/** For a page without friends: a ball that looks down at the grass. */
const lonelyBall = () =>
  all(
    puck(56, 9, 'green').tip(-90).up(-45),
    many(5, k =>
      bar(0, 0, 3, 12, 2.4, '#8be06a')
        .lean(k * 9 - 18)
        .at([-46, -40, 40, 46, 34][k], -42, 20),
    ),
    football(42).tip(-44),
    all(
      fineBall(9.5, '#ffffff').size(1, 1.2, 0.5),
      fineBall(5.6, '#14234a').size(1, 1.2, 0.5).at(0, -3.6, 3),
      fineBall(1.8, '#ffffff').at(1.8, 0, 6),
      bar(-11, 11, 7, 20, 2.8, '#14234a'),
    )
      .at(-14, 6, 40)
      .paired()
      .turn(-10),
    fineHoop(10, 2.8, '#14234a', { degrees: 130 }).lean(25).at(0, -24, 37).turn(-10),
  );

const letter = () =>
  all(
    tile(84, 54, 7, 'cream'),
    plate([-40, 26, 40, 26, 0, -6], 4, '#ffffff', { round: 5 }).at(0, 0, 4),
    puck(9, 5, 'red').at(0, -4, 7),
  );

/** A market stall's counter with a ball and a star on it. */
const stall = () =>
  all(
    tile(96, 40, 12, 'wood', { round: 6 }).up(-8),
    tile(104, 10, 20, 'gold', { round: 4 }).up(14),
    many(3, k => tile(15, 22, 4, ['red', 'white', 'red'][k], { round: 4 }).at(k * 26 - 26, -9, 6)),
    football(15).at(-32, 34, 2),
    ridgedStar(15).at(33, 33, 2),
  );

/** Squeezes what lies lower, so that it is hidden behind what stands in front. */
const keptAbove = (height: number, part: Part): Part => {
  const { positions } = part.mesh!;
  const kept = positions.map((value, k) => {
    // The index finds the y of the corner that number k belongs to: for k = 5 it is 5 - 2 + 1 = 4.
    // It reads the untouched positions, so x, y and z of one corner get the same answer.
    const isBelow = positions[k - (k % 3) + 1] < height;
    // With height 0.5 a corner at (0.4, 0.2, 0.1) moves to (0.2, 0.5, 0.05), while one at exactly
    // 0.5 stays. No corner is dropped, so the rest of the mesh still fits.
    return isBelow ? [value * 0.5, height, value * 0.5][k % 3] : value;
  });
  return { ...part, mesh: { ...part.mesh!, positions: kept } };
};

/** The market man behind something, looking at his watch. */
const marketMan = async (before: Shape) => {
  const parts = bodyParts(
    bodyMeshes('market', true),
    await ownPictures('market', paintedBody(suitOf(), face('market'))),
  );
  // One name serves three times: it picks the moves, labels the clip in the model and tells posed
  // which clip to strike.
  const clip = 'lobby_market_watch';
  const man = await posed(
    { rig: jointsOf(bones), parts, clips: [clipOf(clip, marketMoves[clip])] },
    clip,
    2.5,
  );
  // Only the man is squeezed. The thing in front joins the list afterwards and keeps its full
  // shape.
  return [...man.map(part => keptAbove(0.5, part)), ...(await toyParts('before', before.at(0, 50, 34)))];
};

const televisionSet = async () => {
  const model = await television(await paintSurface('lacquer'));
  // The pose is the very start of the first clip, so the model must bring at least one.
  return posed(model, model.clips[0].name, 0);
};

/**
 * Lifting a block by half its height puts its foot at 0 whatever the height, and the last step
 * takes all three feet down to -34. The gold block is lifted by 31 and has its number at 62 - 16 =
 * 46.
 */
const podium = () =>
  all(
    ...[
      { place: '1', x: 0, high: 62, coat: 'gold' },
      { place: '2', x: -32, high: 44, coat: 'silver' },
      { place: '3', x: 32, high: 32, coat: 'orange' },
    ].map(({ place, x, high, coat }) =>
      all(
        tile(31, high, 34, coat, { round: 4 }).up(high / 2),
        word(place, 24, 'white').at(0, high - 16, 17),
      ).at(x, -34),
    ),
  );

const magnifier = () =>
  all(
    puck(29, 5, '#bfe9ff'),
    fineHoop(30, 6.5, 'blue'),
    bar(-16, 6, -6, 16, 3, '#ffffff').at(0, 0, 5),
    bar(0, -38, 0, -66, 8, 'gold'),
  ).lean(42);

/**
 * The layers grow towards the viewer: the red case is 16 deep, the white face 18, and the hands
 * and knob sit further out still. The bell and foot are given for the right side only, and paired
 * adds the left ones.
 */
const clock = () =>
  all(
    puck(42, 16, 'red'),
    puck(34, 18, 'white'),
    bar(0, 0, 0, 22, 3.4, 'navy').at(0, 0, 10),
    bar(0, 0, 15, -6, 3.4, 'navy').at(0, 0, 10),
    fineBall(5, 'gold').at(0, 0, 11),
    all(fineBall(15, 'gold').size(1, 0.7, 1).lean(-36).at(28, 42), bar(22, -34, 32, -50, 5, 'gold')).paired(),
  );

const clipboard = () =>
  all(
    tile(70, 92, 8, 'wood', { round: 8 }),
    tile(58, 76, 10, 'white', { round: 4 }).up(-4),
    tile(30, 14, 16, 'silver', { round: 5 }).up(42),
    many(3, k =>
      all(
        tile(11, 11, 4, ['green', 'green', 'lilac'][k], { round: 3 }).at(-18, 0),
        bar(-4, 0, 20, 0, 2.6, '#9fb6dc'),
      ).at(0, 18 - k * 20, 7),
    ),
  ).lean(-8);

/**
 * The tail hangs at the lower left, with its tip at (-30, -40). Its three corners are listed twice
 * and the four outer ones once.
 */
const bubble = (coat: Coat) =>
  all(
    plate(
      [-46, 30, 46, 30, 46, -20, -8, -20, -8, -20, -30, -40, -30, -40, -26, -20, -26, -20, -46, -20],
      14,
      coat,
      { round: 16 },
    ),
    many(3, k => fineBall(6, 'white').at(k * 20 - 20, 5, 8)),
  );

const newspaper = () =>
  all(
    tile(84, 66, 8, '#c9d6ee', { round: 4 }).lean(6).at(4, -3, -6),
    tile(84, 66, 8, 'white', { round: 4 }),
    bar(-32, 20, 32, 20, 4.5, 'navy').at(0, 0, 4),
    tile(34, 28, 10, 'green', { round: 3 }).at(-19, -10),
    football(8).at(-19, -10, 6),
    many(4, k => bar(8, 2 - k * 8, 34, 2 - k * 8, 1.8, '#9fb6dc').at(0, 0, 4)),
  ).lean(-7);

/**
 * The half hoop ends at a height of 14, where the straight legs take over down to 0. The body
 * reaches up to -20 + 26 = 6, so the legs end inside it and no gap shows.
 */
const padlock = () =>
  all(
    fineHoop(19, 6.5, 'silver', { degrees: 180 }).up(14),
    bar(19, 14, 19, 0, 6.5, 'silver').paired(),
    tile(66, 52, 26, 'gold', { round: 12 }).up(-20),
    all(puck(7, 4, 'navy'), bar(0, 0, 0, -13, 3.6, 'navy')).at(0, -15, 14),
  );

/** For logging in: a key with a ball on its ring. */
const keyring = () =>
  all(
    key('gold').lean(30).at(14, 0),
    fineHoop(13, 2.8, 'silver').turn(35).at(-24, 24, 4),
    football(18, 'white', 'blue').at(-32, -4, 8),
  );

/** Two simple figures side by side. */
const friends = () => {
  // The body is a profile of radius and height pairs that starts and ends at radius 0, which
  // closes it below and above.
  const one = (coat: Coat) =>
    all(
      fineTurned([0, -46, 27, -46, 28, -38, 15, -4, 0, 0], coat),
      fineBall(20, coat).up(14),
      fineBall(3.4, 'navy').size(1, 1.4, 0.6).at(7, 17, 18).paired(),
      fineHoop(6, 1.8, 'navy', { degrees: 130 }).lean(205).at(0, 11, 19),
    );
  return all(one('orange').size(0.9).at(22, -3, -14), one('blue').at(-17, 0, 6));
};

/** For a page without bets. */
const betTickets = () =>
  all(
    ticket('#0284c7', '#18c8eb').lean(26).at(-4, 14, -14),
    ticket('gold', 'cream', football(17).size(1, 1, 0.5))
      .lean(-8)
      .at(4, -10, 4),
  );

const plus = () =>
  all(
    puck(48, 14, 'green'),
    fineHoop(45, 5, '#8be06a').at(0, 0, 6),
    tile(15, 56, 12, 'white', { round: 5 }).at(0, 0, 8),
    tile(56, 15, 12, 'white', { round: 5 }).at(0, 0, 8),
  );

/**
 * The keys become part of the file names. The values are functions, so a shape is built only when
 * its picture asks for it.
 */
const toys: Record<string, () => Shape> = {
  ball: lonelyBall,
  podium,
  search: magnifier,
  clock,
  cup: smallCup,
  ticket: betTickets,
  plus,
  tasks: clipboard,
  // The negative width mirrors the teal bubble, so its tail points right while the blue one's
  // points left.
  chat: () => all(bubble('teal').size(-0.8, 0.8, 0.8).at(16, -20, -10), bubble('blue').at(-6, 12)),
  news: newspaper,
  lock: padlock,
  friends,
  key: keyring,
  shirt: () => shirt('white', 'blue', '?'),
  shield: () => all(shield('blue'), football(20).size(1, 1, 0.6).at(0, -2, 8)),
};

/**
 * Brings both kinds of picture to one form, a promise of parts: plain shapes go through toyParts,
 * while the posed models deliver parts themselves. A later key would replace a toy of the same
 * name.
 */
const pictures: Record<string, () => Promise<Part[]>> = {
  ...Object.fromEntries(Object.entries(toys).map(([name, toy]) => [name, () => toyParts('toy', toy())])),
  market: () => marketMan(letter()),
  stall: () => marketMan(stall()),
  tv: televisionSet,
};

/** Small signs that stand in texts in place of emoji, as high as a letter. */
const signs = {
  bolt: () => bolt().size(1.1),
  // The half hoop ends at x = -32 and x = 32. The ball covers the left end, and the arrow head,
  // pointing down, closes the right one.
  curve: () =>
    all(
      fineHoop(32, 9, 'teal', { degrees: 180 }),
      plate([-21, 2, 21, 2, 0, -30], 18, 'teal').at(32, 0),
      football(23).at(-31, -8, 8),
    ),
  shield: () => shield('blue', 'white'),
  star: () => ridgedStar(52),
  gift: () => gift('red', 'gold'),
  wheel: () => wheel('gold', 'red', 'yellow', 'blue', 'green'),
  lock: padlock,
  cup: smallCup,
};

const notes = Object.entries(pictures).map(([name, parts]) =>
  oneFile(`ui/note-${name}.webp`, async () => toyPicture(await parts())),
);

/**
 * The signs are plain shapes and can go straight to toyPictures, whereas the notes may hold posed
 * models and are made one by one.
 */
export default [...notes, ...toyPictures('ui/sign-*.webp', signs)] satisfies Recipe;
