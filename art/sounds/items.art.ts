// Match items: fire, spin, fruit and fireworks.
import {
  chance,
  driven,
  folded,
  goingOn,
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
import { bassDrum, glockenspiel, harp, pitch } from './instruments.ts';

/**
 * One full turn in radians. A sine of `turn * t * n / seconds` ends where it began only if `n` is
 * whole; the loops here rely on that.
 */
const turn = 2 * Math.PI;

/** A sound that repeats: built from noise that meets its own start, and waves that fit in whole. */
const crackle = (seconds: number, sparks: number, seed: number): Sound => {
  const next = chance(seed);
  const whole = silence(seconds + 0.1);
  for (let k = 0; k < sparks; k++) {
    // Each spark has its own noise seed, counted up from `seed * 99`; the ranges of two crackles
    // with different seeds stay apart as long as neither has more than 99 sparks.
    const spark = shaped(
      pass(noise(0.03, seed * 99 + k), 'band', 1200 + next() * 5200, 2),
      struck(0.0012 + next() * 0.004),
    );
    // The cube keeps loud sparks rare: a draw of 0.5 gives a gain of 0.3, a draw near 1 gives
    // 1.35. A spark that starts near the end runs past `seconds`, and `folded` lays that rest over
    // the start.
    lay(whole, spark, next() * seconds, 0.15 + next() ** 3 * 1.2);
  }
  return folded(whole, seconds);
};

const flame = (
  seconds: number,
  { low, high, flicker, seed }: Record<'low' | 'high' | 'flicker' | 'seed', number>,
): Sound => {
  // With `flicker` 7 the three waves go round 7, 15 and 23 times in the loop, so `flicker` must be
  // whole. Their sum stays between 0.34 and 1.66, never negative, and it drives both the band's
  // centre and the loudness: the flame gets brighter as it gets louder.
  const tongue = (t: number) =>
    1 +
    0.3 * Math.sin((turn * t * flicker) / seconds) +
    0.22 * Math.sin((turn * t * (flicker * 2 + 1)) / seconds + 2) +
    0.14 * Math.sin((turn * t * (flicker * 3 + 2)) / seconds + 4);
  const burning = goingOn(noise(seconds, seed), hiss =>
    layers(
      seconds * 2,
      [pass(pass(hiss, 'low', low), 'high', 70), 1.4],
      [pass(hiss, 'band', t => high * tongue(t), 1.2), 0.5],
    ),
  );
  return shaped(burning, tongue);
};

const fire = () =>
  layers(2, [flame(2, { low: 260, high: 720, flicker: 7, seed: 1 }), 0.6], [crackle(2, 44, 2), 0.55]);

const fireball = () => {
  const seconds = 1.6;
  const throb = (t: number) => 0.7 + 0.3 * Math.sin((turn * t * 12) / seconds);
  // 110 Hz for 1.6 s is 176 whole turns, so the hum closes on itself; a new pitch or length must
  // keep that product whole.
  const hum = tone(
    seconds,
    110,
    turns => Math.sin(turns * turn) + 0.5 * Math.sin(2 * turns * turn) + 0.3 * Math.sin(3 * turns * turn),
  );
  return layers(
    seconds,
    [shaped(hum, throb), 0.14],
    [shaped(flame(seconds, { low: 330, high: 1050, flicker: 9, seed: 3 }), throb), 0.7],
    [crackle(seconds, 30, 4), 0.4],
  );
};

/** Three turns of something that spins; then the loop begins again. */
const curve = () => {
  const seconds = 1.2;
  const around = (t: number) => Math.sin((turn * 3 * t) / seconds);
  const air = goingOn(noise(seconds, 5), hiss => pass(hiss, 'band', t => 900 * 2 ** (0.9 * around(t)), 3.2));
  // The swings cancel out over three turns, so the middle pitches count: 440 * 1.2 = 528 and 660 *
  // 1.2 = 792, both whole. The two tones take turns, one silent while the other is loudest.
  const glass = tone(seconds, t => 440 + 30 * around(t));
  const second = tone(seconds, t => 660 - 40 * around(t));
  return layers(
    seconds,
    [shaped(air, t => 0.7 + 0.3 * around(t)), 0.8],
    [shaped(glass, t => 0.5 + 0.5 * around(t)), 0.1],
    [shaped(second, t => 0.5 - 0.5 * around(t)), 0.08],
  );
};

const burst = () => {
  const blast = shaped(
    pass(noise(1.2, 6), 'low', line([0, 6500], [0.12, 1500], [0.9, 260]), 0.8),
    struck(0.17, 0.002),
  );
  const low = shaped(
    tone(0.9, t => 48 + 130 * Math.exp(-t / 0.05)),
    struck(0.16, 0.002),
  );
  return layers(
    1.2,
    [driven(layers(1.2, [blast, 1.2], [low, 1]), 1.8), 0.9],
    [shaped(crackle(1, 40, 7), struck(0.35, 0.05)), 0.5, 0.08],
  );
};

/** A tomato that bursts: the skin, the juice, and the last drops. */
const splat = () => {
  const next = chance(8);
  const whole = layers(
    0.55,
    [
      shaped(
        pass(noise(0.4, 9), 'band', line([0, 1700], [0.09, 480], [0.3, 300]), 1.3),
        struck(0.045, 0.002),
      ),
      1,
    ],
    [
      shaped(
        tone(0.2, t => 90 + 190 * Math.exp(-t / 0.016)),
        struck(0.035),
      ),
      0.7,
    ],
    [
      shaped(pass(noise(0.3, 10), 'band', line([0, 900], [0.2, 2600]), 2.2), swell(0.03, 0.02, 0.12)),
      0.55,
      0.03,
    ],
  );
  for (let k = 0; k < 9; k++) {
    const hertz = 420 + next() * 900;
    const drop = shaped(
      tone(0.05, t => hertz * (1 + t * 16)),
      swell(0.003, 0.006, 0.02),
    );
    lay(whole, drop, 0.08 + next() * 0.3, 0.08 + next() * 0.14);
  }
  return driven(whole, 1.3);
};

const firecracker = () => {
  // Each bang uses up `seed` and `seed + 1`, which is why the calls below go up in twos; with
  // neighbouring seeds an echo would reuse noise from the bang before it.
  const bang = (seed: number, body: number) =>
    driven(
      layers(
        0.4,
        [shaped(noise(0.3, seed), struck(0.012, 0.0003)), 2.2],
        [shaped(pass(noise(0.4, seed + 1), 'band', 1100, 0.6), struck(0.045, 0.0005)), 2.6],
        [bassDrum(70), body],
      ),
      2.2,
    );
  const whole = layers(
    0.9,
    [bang(11, 0.5), 1],
    [bang(13, 0.2), 0.28, 0.085],
    [bang(15, 0.1), 0.16, 0.15],
    [bang(17, 0.1), 0.1, 0.24],
  );
  return inRoom(whole, { seconds: 1.1, bright: 4200, wait: 0.05, seed: 12 }, 0.24);
};

const itemUse = () => {
  const whole = silence(1.9);
  ['g5', 'c6', 'd6', 'g6', 'c7'].forEach((note, index) => {
    lay(whole, glockenspiel(pitch(note), 0.3, 0.5), 0.04 + index * 0.045, 0.2 + index * 0.03);
    lay(whole, harp(pitch(note) / 2, 0.4, 0.7), index * 0.045, 0.22);
  });
  // The hiss swells for 0.2 s and so peaks as the last bell enters, at 0.04 + 4 * 0.045 = 0.22 s.
  lay(
    whole,
    shaped(pass(noise(0.5, 18), 'band', line([0, 700], [0.3, 4200]), 1.6), swell(0.2, 0.02, 0.2)),
    0,
    0.5,
  );
  return inRoom(whole, { seconds: 0.8, bright: 7000, seed: 13 }, 0.2);
};

export default recorded({
  'item-use': itemUse,
  'item-fire': fire,
  'item-fireball': fireball,
  'item-curve': curve,
  'item-hit-fire': burst,
  'item-tomato': splat,
  'item-firecracker': firecracker,
});
