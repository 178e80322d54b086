// The effects of costumes, one-of-a-kind kits and rare balls. Which item shows which of them says
// `src/items/effects/choice.ts`.
import type { EmitterDefinition } from '../../src/items/effects/definitions.ts';
import {
  atFeet,
  falling,
  fixed,
  mist,
  orbiting,
  rising,
  shedding,
  slowing,
  snowing,
  spilling,
  swirling,
  tail,
  twinkling,
  upToHips,
  wafting,
} from './emitters.ts';

/**
 * Spread into the settings of kinds whose usual blend is the emitter's 0, such as rising, mist,
 * shedding and spilling. Twinkling and tail already bring blend 1, which is why the astronaut's
 * stars, the sheep's wool and the genie ball's smoke set it back to 0 themselves. In a spread the
 * later key wins, so a blend written after this one would replace it.
 */
const light = { blend: 1 } as const;
/**
 * The order matters, as a particle goes through the colours from first to last. The emitter
 * spreads them over the first 80% of its life: with a life of 16, as in ball_700, the keys lie at
 * steps 0, 6.4 and 12.8. Opacity starts to drop at 8.8 and reaches 0 at about 14.7, so the last
 * colour is seen only while the particle fades.
 */
const fire = ['#fff0a0', '#ff8a1a', '#d0200a'];
/**
 * Shared by the burning suit and the burning ball, so a change here recolours the flames of both;
 * their small dots have a colour of their own. The keys follow each one's life: steps 0, 10.4 and
 * 20.8 for the suit's 26, and 0, 7.2 and 14.4 for the ball's 18.
 */
const ghostFire = ['#c8ffe0', '#2af0a0', '#1a6af0'];
/**
 * Both emitters of fuse_702 use this point, so sparks and smoke come from the same spot. The const
 * assertion keeps it a tuple of three; as a plain number array it would not fit an offset, which
 * has exactly x, y and z.
 */
const fuseTip = [4, 0, 24] as const;

/** Heights are measured from the hips. */
const costumes = {
  astronaut_suit: [
    twinkling('star', ['#ffffff', '#ffe680'], 11, {
      blend: 0,
      radius: 72,
      life: 50,
      interval: 5,
      speed: 8,
      spin: 0.04,
    }),
    mist('glow', '#2a8cff', 70, { ...light, radius: 22, opacity: 0.5, interval: 3, life: 24 }),
    orbiting('dot', ['#ffffff', '#4ab8ff'], 9, { radius: 62, steps: 81, height: 22 }, { life: 60 }),
  ],
  iceking_suit: [
    snowing('flake', '#ffffff', 12, { interval: 4 }),
    rising('shard', ['#ffffff', '#7ad4ff'], 17, { radius: 60, dirSpeed: 45, interval: 6, upright: 1 }),
    mist('smoke', '#c4ecff', 62),
    twinkling('glint', '#bfeaff', 26, { interval: 4 }),
    orbiting(
      'glow',
      ['#ffffff', '#3ab0ff'],
      22,
      { radius: 55, steps: 65, height: -25 },
      { life: 24, opacity: 0.7 },
    ),
    orbiting(
      'glow',
      ['#ffffff', '#3ab0ff'],
      22,
      { radius: 55, steps: 65, height: 30, start: 0.5, tilt: -0.3 },
      { life: 24, opacity: 0.7 },
    ),
  ],
  vampire_suit: [
    rising('bat', '#241030', 30, {
      radius: 55,
      offset: [0, 0, 0],
      dirSpeed: 60,
      cone: 70,
      interval: 7,
      life: 50,
      upright: 1,
      grows: [0.6, 1.2],
      affectors: [swirling(0.3), slowing(0.98)],
    }),
    mist('smoke', '#700a24', 70, { opacity: 0.5 }),
    rising('dot', '#ff2a3a', 5, { ...light, interval: 2 }),
  ],
  skel_suit_fire: [
    rising('flame', ghostFire, 62, {
      radius: 46,
      offset: [0, 0, -58],
      life: 26,
      upright: 1,
      opacity: 0.6,
      ...light,
    }),
    rising('dot', '#8affc8', 5, { ...light, dirSpeed: 130, speed: 20 }),
    rising('smoke', '#10282c', 44, {
      radius: 26,
      offset: [0, 12, 60],
      dirSpeed: 50,
      interval: 5,
      opacity: 0.3,
      grows: [0.6, 1.5],
    }),
  ],
  snowman: [
    snowing('dot', '#ffffff', 8, { interval: 0 }),
    twinkling('glint', '#dff4ff', 22, { interval: 5 }),
  ],
  sheep: [
    twinkling('wool', '#fffaf0', 17, {
      blend: 0,
      radius: 52,
      life: 50,
      interval: 5,
      dawn: 0.15,
      speed: 14,
      dirSpeed: 14,
      spin: 0.03,
      grows: [0.8, 1.1],
    }),
  ],
  snowsuit2016: [
    snowing('flake', '#ffffff', 19, { interval: 6 }),
    snowing('dot', '#eaf6ff', 5, { interval: 0 }),
  ],
  chunjie2016: [
    snowing('paper', '#f01e22', 11, { spin: 0.2, interval: 1 }),
    rising('coin', '#ffc81f', 13, {
      radius: 58,
      dirSpeed: 250,
      cone: 20,
      interval: 5,
      life: 40,
      spin: 0.15,
      grows: [1, 1],
      affectors: [falling(10)],
    }),
    twinkling('glint', ['#ffffff', '#ffd040', '#ff3020'], 15, {
      radius: 2,
      count: 17,
      interval: 23,
      speed: 150,
      speedVar: -20,
      life: 22,
      dawn: 0.05,
      offset: [
        {
          k: [
            [0, -60],
            [24, 62],
            [48, -30],
            [71, -60],
          ],
          l: 1,
        },
        0,
        95,
      ],
      affectors: [slowing(0.88), falling(1.5)],
    }),
    mist('glow', '#ff5a1a', 85, { ...light, radius: 18 }),
  ],
  // In one pure colour, which the kit's own takes the place of.
  tier_mythic: [
    rising('flame', '#ff0000', 84, {
      ...light,
      radius: 54,
      offset: [0, 0, -52],
      life: 34,
      upright: 1,
      opacity: 0.4,
      dawn: 0.25,
    }),
    rising('glint', '#ff0000', 20, { ...light, radius: 56, interval: 2, life: 54, upright: 1 }),
  ],
  tier_legendary: [
    twinkling('glint', '#ffd050', 24),
    rising('dot', '#ffc93c', 5, { ...light, offset: atFeet }),
  ],
};

/**
 * Offsets here stay as written, without the lift that costumes get. Settings replace a kind's
 * usual ones whole: the falling(16) of mutong_ball takes the place of falling(2.5) instead of
 * adding to it. In orbit_704 and orbit_705, start 0.5 with tilt -0.3 keeps the second emitter
 * opposite the first, yet at the same height at each moment. The steps are the time of one turn:
 * 49 steps of 1/30 s are about 1.6 s.
 */
const balls = {
  ball_heart: [wafting('heart', ['#ff3a6a', '#ff8ab4'], 13)],
  effect_feater: [shedding('feather', '#ffffff', 34)],
  effect_feater2: [shedding('feather', '#8a5a34', 28, { speed: 100 })],
  effect_feater_rabi1: [shedding('wool', '#ffffff', 26)],
  effect_feater_rabi2: [shedding('wool', '#ffa8cc', 20, { speed: 100 })],
  love_ball: [shedding('heart', ['#ff2a5a', '#ff9ac4'], 32, { upright: 1, spin: 0, count: 2 })],
  skel_ball_fire: [
    wafting('flame', ghostFire, 30, {
      ...light,
      radius: 11,
      offset: [0, 0, 8],
      interval: 1,
      life: 18,
      cone: 10,
      opacity: 0.7,
      grows: [1.1, 0.4],
    }),
    wafting('dot', '#8affc8', 3, { ...light, interval: 2, dirSpeed: 60 }),
  ],
  genie_ball: [
    tail('smoke', ['#c88aff', '#6a2ad0'], 52, { blend: 0, life: 24, opacity: 0.5, grows: [0.7, 1.5] }),
    shedding('glint', '#ffd050', 26, { ...light, count: 2 }),
  ],
  mutong_ball: [
    spilling('dot', ['#e0f6ff', '#4ab0ff'], 8, {
      interval: 0,
      dirSpeed: 130,
      life: 18,
      affectors: [falling(16)],
    }),
  ],
  christmasball: [spilling('star', ['#ffe040', '#ff3a3a', '#3ae06a', '#4ab0ff'], 14)],
  lovesuit: [
    spilling('heart', '#ff3a6a', 15, { interval: 2, upright: 1, spin: 0 }),
    spilling('petal', '#d0143c', 11),
  ],
  ball_654: [tail('glow', ['#ffffff', '#6ab4ff', '#5a3af0'], 78, { life: 18 })],
  ball_700: [spilling('glint', fire, 17, { ...light, interval: 0, speed: 75, life: 16 })],
  ball_701: [tail('glow', ['#ffffff', '#ffe08a'], 66), shedding('feather', '#ffffff', 26, { interval: 1 })],
  wing_701: [
    fixed('wing-l', '#ffffff', 34, { offset: [-27, 0, 12] }),
    fixed('wing-r', '#ffffff', 34, { offset: [27, 0, 12] }),
  ],
  ball_702: [
    tail('smoke', fire, 58, { life: 10 }),
    tail('smoke', '#3a3438', 44, {
      blend: 0,
      count: 1,
      life: 30,
      dawn: 0.2,
      opacity: 0.45,
      grows: [0.7, 1.8],
    }),
  ],
  fuse_702: [
    wafting('glint', fire, 12, {
      ...light,
      radius: 1,
      offset: fuseTip,
      interval: 0,
      count: 2,
      speed: 55,
      life: 10,
      dawn: 0,
      grows: [1.2, 0.3],
    }),
    wafting('smoke', '#8a8a92', 11, {
      radius: 1,
      offset: fuseTip,
      interval: 3,
      cone: 16,
      opacity: 0.45,
      grows: [0.5, 1.8],
    }),
  ],
  ball_703: [tail('glow', ['#b4c8ff', '#5a3af0'], 58), shedding('star', ['#ffffff', '#ffe060'], 24)],
  orbit_703: [
    orbiting('moon', '#f4f0e0', 9, { radius: 27, steps: 97, height: 4 }, { life: 6, grows: [1.05, 0.7] }),
    orbiting(
      'moon',
      '#ffb070',
      6.5,
      { radius: 33, steps: 129, start: 0.5, tilt: -0.3, height: 6 },
      { life: 6, grows: [1.05, 0.7] },
    ),
  ],
  ball_704: [
    shedding('petal', ['#ffd8e8', '#ff7ab0'], 26, { count: 2 }),
    tail('glow', '#ff8ac0', 50, { opacity: 0.4 }),
  ],
  orbit_704: [
    orbiting('glow', ['#ffffff', '#ff5aa8'], 15, { radius: 25, steps: 49, height: 3 }, { life: 16 }),
    orbiting(
      'glow',
      ['#ffffff', '#ffc040'],
      15,
      { radius: 25, steps: 49, start: 0.5, tilt: -0.3, height: 3 },
      { life: 16 },
    ),
  ],
  ball_705: [
    tail('smoke', ['#ffffff', '#6ac8ff'], 50, { opacity: 0.45, life: 18 }),
    shedding('shard', ['#ffffff', '#8adcff'], 28),
  ],
  orbit_705: [
    orbiting('shard', '#bfeeff', 14, { radius: 27, steps: 81, height: 4 }, { life: 6, grows: [1.05, 0.6] }),
    orbiting(
      'flake',
      '#ffffff',
      11,
      { radius: 27, steps: 81, start: 0.5, tilt: -0.3, height: 4 },
      { life: 6, grows: [1.05, 0.6] },
    ),
  ],
};

/**
 * Costumes are written from the hips but played from the ground, so each of their emitters is
 * raised by 80: the -72 of atFeet becomes 8. Where the height is a track, as for orbiting
 * particles, every key is raised, so the astronaut's orbit centres on 22 + 80 = 102. The lift
 * returns copies and leaves the shared offsets alone. Balls come last, so a ball would win over a
 * costume of the same name.
 */
export const effects: Record<string, EmitterDefinition[]> = {
  ...Object.fromEntries(Object.entries(costumes).map(([name, emitters]) => [name, emitters.map(upToHips)])),
  ...balls,
};
