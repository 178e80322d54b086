// The end of a match, and the goal-line review.
import {
  inRoom,
  lay,
  layers,
  line,
  noise,
  pass,
  shaped,
  silence,
  swell,
  tone,
} from '../tools/sound/sound.ts';
import { recorded } from './desk.ts';
import {
  bass,
  brass,
  cymbal,
  glockenspiel,
  marimba,
  ocarina,
  pitch,
  sleighBells,
  snare,
  strings,
  tomDrum,
} from './instruments.ts';
import { beats, play } from './score.ts';

/**
 * Shared by everything here except `scan`, which stays dry.
 */
const hall = { seconds: 1.4, bright: 5000, seed: 11 };

const win = () => {
  // The three pickup notes fill one beat, and the high point falls on beat 3.5, that is 1.4 s:
  // there the last g5, the bells, the strings, the cymbal and the second drum meet. Cymbal and
  // drums are timed in seconds, so they have to be moved by hand if `beat` changes.
  const band = { beat: 0.4 };
  return inRoom(
    layers(
      4,
      [play(band, 'g4 .33, g4 .33, g4 .34, c5 1, e5 .5, d5 .5, e5 .5, g5 2.5', brass), 0.42],
      [play(band, 'e4 .33, e4 .33, e4 .34, g4 1, c5 .5, b4 .5, c5 .5, e5 2.5', brass), 0.3],
      [play(band, 'c4+e4 1, f4+a4 1, c4+g4+c5 2.5', brass, { from: 1 }), 0.17],
      [play(band, 'c3 1, f2 1, c2 2', bass, { from: 1 }), 0.5],
      [play(band, 'c6 .25, e6 .25, g6 .25, c7 .25, e7 .25, g6 .25, c7 1', glockenspiel, { from: 3.5 }), 0.24],
      [play(band, 'c4+g4 2.5', strings, { from: 3.5 }), 0.3],
      [beats({ beat: 0.4 }, 'xxxX..x.X..', 1, snare, 3), 0.2],
      [beats(band, '..x.x.xX.X', 1, sleighBells), 0.24],
      [cymbal(2.2, 7), 0.24, 1.4],
      [tomDrum(66), 0.5, 0.4],
      [tomDrum(66), 0.7, 1.4],
    ),
    hall,
    0.2,
  );
};

/** A tune that goes down, but ends lightly. */
const lose = () => {
  const band = { beat: 0.44 };
  return inRoom(
    layers(
      3.3,
      [play(band, 'a4 .75, g4 .75, e4 .5, d4 .75, c4 .5, a3 1.6', marimba), 0.5],
      [play(band, 'e5 .75, d5 .75, c5 .5, a4 2.2', ocarina), 0.3],
      [play(band, 'a3+c4+e4 1.5, f3+a3+d4 1.5, a2+e3+c4 1.6', strings), 0.26],
      [play(band, 'a2 1.5, d3 1.5, a2 1.5', bass), 0.45],
    ),
    hall,
    0.22,
  );
};

/** A heartbeat that gets faster, a clock, and restless strings. Longer than any review. */
const suspense = () => {
  const seconds = 8;
  const whole = silence(seconds);
  const heart = (at: number, gain: number) => {
    lay(whole, tomDrum(58), at, gain);
    lay(whole, tomDrum(52), at + 0.17, gain * 0.7);
  };
  // The step uses the old gap before shrinking it by 4.5 percent, so the beats come at 0, 0.95,
  // 1.86 s and so on. Stopping 0.4 s before the end leaves room for the second thud, 0.17 s after
  // the first.
  for (let at = 0, gap = 0.95; at < seconds - 0.4; at += gap, gap *= 0.955) heart(at, 0.36 + at * 0.02);
  const tick = (hertz: number) => marimba(hertz, 0.05, 1);
  for (let k = 0; k < seconds * 4; k++)
    lay(whole, tick(pitch(k % 2 ? 'e6' : 'a6')), k * 0.25, 0.14 + k * 0.004);
  // `from` only shortens the note, so that it is held until half a second before the end; the
  // start is given again to `lay`, and the two must agree. `speed` is in radians: 71 trembles
  // about 11 times a second. The slow rise reaches full loudness after some 4 s.
  const tremble = (hertz: number, from: number, speed: number) =>
    shaped(
      strings(hertz, seconds - from - 0.5, 0.5),
      t => (0.55 + 0.45 * Math.sin(t * speed)) * Math.min(1, 0.35 + t * 0.16),
    );
  lay(whole, strings(pitch('a3'), seconds - 0.5, 0.5), 0, 0.4);
  lay(whole, strings(pitch('e3'), seconds - 0.5, 0.5), 0, 0.3);
  lay(whole, tremble(pitch('f4'), 0.2, 71), 0.2, 0.42);
  lay(whole, tremble(pitch('e5'), 2, 76), 2, 0.34);
  lay(whole, tremble(pitch('a5'), 4.2, 80), 4.2, 0.16);
  const wind = shaped(
    pass(noise(seconds, 33), 'band', line([0, 300], [seconds, 1500]), 2.2),
    t => (t / seconds) ** 1.6,
  );
  lay(whole, wind, 0, 0.22);
  // At 48 000 samples a second this keeps 8 s at most, whatever tail the room adds.
  return inRoom(whole, hall, 0.2).slice(0, 48_000 * seconds);
};

/** The line of light goes over the goal once, in one second. */
const scan = () => {
  // The pitch rises from 380 to 1880 Hz at half a second and returns; the hiss below follows a
  // like arch, so both sweep as one.
  const beam = (ratio: number) => tone(1, t => (380 + 1500 * Math.sin(Math.PI * t) ** 1.4) * ratio);
  const flicker = (t: number) => 0.55 + 0.45 * Math.sin(t * 2 * Math.PI * 26);
  const light = shaped(
    layers(1, [beam(1), 0.5], [beam(1.503), 0.24], [beam(2.01), 0.12]),
    t => flicker(t) * swell(0.03, 0.82, 0.14)(t),
  );
  const hiss = shaped(
    pass(noise(1, 34), 'band', t => 900 + 4200 * Math.sin(Math.PI * t), 3),
    swell(0.05, 0.75, 0.2),
  );
  return layers(1, [light, 0.8], [hiss, 0.5], [glockenspiel(pitch('g6'), 0.2, 0.6), 0.16]);
};

const varGoal = () => {
  // The third chord comes at 2 * 0.16 = 0.32 s, together with strings, drum and cymbal.
  const band = { beat: 0.16 };
  return inRoom(
    layers(
      2,
      [play(band, 'c5+g4 1, e5+c5 1, g5+e5+c5 5', brass), 0.36],
      [play(band, 'c6 1, e6 1, g6 1, c7 3', glockenspiel), 0.3],
      [play(band, 'c3+g3+e4 5', strings, { from: 2 }), 0.34],
      [tomDrum(70), 0.7, 0.32],
      [cymbal(1.5, 8), 0.24, 0.32],
    ),
    hall,
    0.2,
  );
};

const varNoGoal = () => {
  // Both brass chords are tritones, hence the sour sound. Chord and rest take 1.1 + 0.4 = 1.5
  // beats, so the second chord lands at 0.3 s with the lower marimba note and the lower drum.
  const band = { beat: 0.2 };
  return inRoom(
    layers(
      1.6,
      [play(band, 'f4+b4 1.1, - .4, c#4+g4 3.4', brass, { strength: 0.4 }), 0.5],
      [play(band, 'b4 1.5, g4 3', marimba), 0.5],
      [tomDrum(64), 0.35],
      [tomDrum(54), 0.45, 0.3],
    ),
    hall,
    0.14,
  );
};

export default recorded({
  win,
  lose,
  'var-suspense': suspense,
  'var-scan': scan,
  'var-goal': varGoal,
  'var-nogoal': varNoGoal,
});
