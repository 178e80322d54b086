// Ball, goal, keeper and referee.
import {
  chance,
  driven,
  inRoom,
  lay,
  layers,
  line,
  noise,
  pass,
  type Sound,
  shaped,
  silence,
  struck,
  swell,
  tone,
} from '../tools/sound/sound.ts';
import { recorded } from './desk.ts';
import { ringing } from './instruments.ts';

/**
 * The noise lasts nine times `fall`, so a blow gets its length from its decay: a fall of 0.02
 * gives 0.18 s.
 */
const burst = (seed: number, hertz: number, q: number, fall: number, attack = 0.0006) =>
  shaped(pass(noise(fall * 9, seed), 'band', hertz, q), struck(fall, attack));

/** A blow on something soft: its pitch falls as it springs back. */
const thump = (from: number, to: number, fall: number) =>
  shaped(
    tone(fall * 8, t => to + (from - to) * Math.exp(-t / (fall * 0.28))),
    struck(fall, 0.0012),
  );

/** The air in a ball rings for a moment after every blow. */
const leather = (hertz: number, fall = 0.03) =>
  ringing(0.3, [
    [hertz, 0.5, fall],
    [hertz * 1.63, 0.3, fall * 0.7],
    [hertz * 2.58, 0.16, fall * 0.45],
  ]);

/** A thump for those with headphones, and the smack of leather, which is all that a phone's speaker can tell of it. */
const kick = () => {
  const blow = layers(
    0.42,
    [thump(210, 58, 0.075), 0.62],
    [thump(560, 190, 0.034), 0.7],
    [leather(452, 0.03), 0.9],
    [burst(1, 760, 0.7, 0.02), 2.1],
    [burst(2, 1900, 0.8, 0.008), 1.7],
    [burst(5, 4200, 0.8, 0.003), 0.8],
  );
  const air = shaped(pass(noise(0.3, 3), 'band', line([0, 900], [0.25, 2600]), 1.4), swell(0.05, 0.04, 0.2));
  return layers(0.42, [driven(blow, 1.9), 1], [air, 0.09, 0.02]);
};

const bar = () => {
  // The close pairs make the metal shimmer: 327 and 331 Hz beat four times a second, 902 and 911
  // Hz nine times.
  const tube = ringing(2, [
    [327, 0.34, 0.3],
    [331, 0.3, 0.42],
    [607, 0.34, 0.36],
    [902, 0.42, 0.34],
    [911, 0.26, 0.25],
    [1492, 0.3, 0.24],
    [1768, 0.24, 0.2],
    [2431, 0.2, 0.14],
    [3590, 0.12, 0.08],
    [4920, 0.08, 0.045],
  ]);
  const hit = layers(
    0.4,
    [thump(180, 80, 0.05), 0.8],
    [leather(290), 0.4],
    [burst(4, 1700, 0.7, 0.005), 0.9],
  );
  const clips = silence(0.6);
  const next = chance(12);
  for (let k = 0; k < 9; k++) {
    lay(clips, ringing(0.05, [[3200 + next() * 2600, 0.3, 0.006]]), 0.02 + next() ** 2 * 0.4, 0.12 * next());
  }
  return inRoom(
    layers(2, [driven(hit, 1.4), 0.9], [tube, 0.62], [clips, 1]),
    { seconds: 0.9, bright: 3500 },
    0.12,
  );
};

/** Many cords that rub on each other, one after the other. */
const net = () => {
  const next = chance(21);
  const cords = silence(0.85);
  for (let k = 0; k < 240; k++) {
    // The power crowds the cords at the start: a draw of 0.5 gives 0.14 s, so about half of them
    // sound before that. Later ones are also softer, down to 0.4 of their loudness at 0.6 s. The
    // draws must keep their order, or the cords change.
    const at = 0.6 * next() ** 2.1;
    const cord = burst(k, 1300 + next() * 4200, 3 + next() * 4, 0.0025 + next() * 0.005);
    lay(cords, cord, at, (0.25 + next() * 0.75) * (1 - at));
  }
  const swish = shaped(
    pass(noise(0.8, 22), 'band', line([0, 3400], [0.12, 2300], [0.7, 1300]), 0.8),
    swell(0.02, 0.05, 0.6),
  );
  return layers(0.85, [cords, 0.8], [swish, 0.5], [thump(120, 70, 0.05), 0.4]);
};

const grass = (seed: number, fall: number) =>
  shaped(pass(pass(noise(fall * 8, seed), 'high', 1800), 'low', 6500), struck(fall, 0.002));

const ground = () =>
  layers(
    0.26,
    [
      driven(
        layers(
          0.26,
          [thump(150, 74, 0.035), 0.5],
          [leather(386, 0.02), 1],
          [burst(32, 620, 0.8, 0.014), 1.5],
        ),
        1.5,
      ),
      0.8,
    ],
    [grass(31, 0.018), 0.5],
  );

const keeperJump = () => {
  const push = layers(
    0.2,
    [thump(130, 70, 0.03), 0.6],
    [burst(41, 520, 0.9, 0.018, 0.004), 0.8],
    [grass(42, 0.03), 0.35],
  );
  // `t * 150` is in radians, so the cloth flutters about 24 times a second, between 0.65 and 1.35
  // of the swell.
  const shirt = shaped(
    pass(noise(0.42, 43), 'band', line([0, 420], [0.16, 1250], [0.4, 600]), 1.1),
    t => swell(0.1, 0.05, 0.25)(t) * (1 + 0.35 * Math.sin(t * 150)),
  );
  return layers(0.5, [push, 0.7], [push, 0.9, 0.055], [shirt, 0.5, 0.05]);
};

const touch = () =>
  driven(
    layers(
      0.24,
      [burst(51, 1150, 0.8, 0.013), 1.6],
      [leather(468, 0.026), 0.8],
      [thump(240, 120, 0.022), 0.35],
      [burst(52, 4200, 0.8, 0.002), 0.4],
    ),
    1.4,
  );

/** A catch: one glove, the other, and the ball pulled to the chest. */
const caught = () => {
  const glove = (seed: number) =>
    layers(
      0.25,
      [burst(seed, 820, 0.7, 0.02), 2.2],
      [thump(170, 88, 0.045), 0.5],
      [leather(418, 0.024), 0.8],
    );
  const hug = shaped(pass(noise(0.2, 63), 'band', 1500, 0.9), swell(0.05, 0.02, 0.12));
  return driven(layers(0.4, [glove(61), 1], [glove(62), 0.55, 0.034], [hug, 0.14, 0.07]), 1.5);
};

/** The pea runs round in the whistle: it closes the mouth and opens it, some forty times a second. */
const blast = (seconds: number, hertz: number, seed: number): Sound => {
  const next = chance(seed);
  // Not heard itself: a control wave between 0 and 1, one hump for each lap of the pea, 30 to 44
  // laps a second.
  const laps = tone(
    seconds,
    t => 37 + 7 * Math.sin(t * 9 + next() * 0.2),
    turns => 0.5 + 0.5 * Math.sin(turns * 2 * Math.PI),
  );
  // Takes the nearest sample of `laps`. At the very end rounding can point one past the last
  // sample, and without the `min` the result would be `undefined` and turn the sums that use it
  // into NaN.
  const lap = (t: number) => laps[Math.min(laps.length - 1, Math.round(t * 48_000))];
  // Rise, hold and fall fit inside `seconds`: 0.62 leaves a hold of 0.55. For a blast shorter than
  // 0.07 s the hold stays at 0 instead of going negative.
  const breath = swell(0.018, Math.max(0, seconds - 0.07), 0.05);
  // The pitch starts at 93 percent and arrives after 0.02 s, for 2780 Hz from about 2585; each lap
  // also sways it by up to 2.5 percent either way.
  const pipe = (ratio: number) =>
    tone(seconds, t => hertz * ratio * (0.93 + 0.07 * Math.min(1, t / 0.02)) * (1 + 0.05 * (lap(t) - 0.5)));
  const air = pass(noise(seconds, seed), 'band', hertz, 2.5);
  return shaped(
    layers(seconds, [pipe(1), 0.6], [pipe(1.117), 0.3], [pipe(2), 0.07], [air, 0.32]),
    t => breath(t) * (0.2 + 0.8 * lap(t) ** 1.5),
  );
};

const outside = (sound: Sound) => inRoom(sound, { seconds: 1.1, bright: 4200, wait: 0.045, seed: 3 }, 0.16);

/**
 * `catch` is a reserved word: it can be a key but not the name of a constant, so the function is
 * called something else.
 */
export default recorded({
  kick,
  bar,
  net,
  ground,
  'keeper-jump': keeperJump,
  touch,
  catch: caught,
  // The whistles need arguments, so they are wrapped in functions instead of being built here at
  // once.
  whistle: () => outside(blast(0.62, 2780, 7)),
  'var-whistle': () =>
    outside(
      layers(1.1, [blast(0.13, 2480, 8)], [blast(0.13, 2480, 9), 1, 0.2], [blast(0.6, 2480, 10), 1, 0.4]),
    ),
});
