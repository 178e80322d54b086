// Taps, coins and small prizes: wood and little bells, all in C major like the lobby's music.
import {
  chance,
  folded,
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
import {
  brass,
  cymbal,
  glockenspiel,
  harp,
  marimba,
  pitch,
  type Ring,
  ringing,
  sleighBells,
  strings,
  tomDrum,
} from './instruments.ts';
import { beats, play } from './score.ts';

/**
 * Three partials, and the higher ones die sooner: `wood(440)` rings at 440, 1065 and 2156 Hz with
 * falls of 0.02, 0.01 and 0.005, so a longer `fall` stretches all three in the same proportion.
 */
const wood = (hertz: number, fall = 0.02): Sound =>
  ringing(0.25, [
    [hertz, 0.7, fall],
    [hertz * 2.42, 0.34, fall * 0.5],
    [hertz * 4.9, 0.16, fall * 0.25],
  ]);

const click = () =>
  layers(0.12, [wood(1046, 0.011), 1], [wood(523, 0.012), 0.35], [ringing(0.1, [[4186, 0.12, 0.018]]), 1]);

const refuse = () => layers(0.36, [wood(440, 0.022), 1], [wood(349, 0.032), 1, 0.1]);

const stickerPop = () => {
  const bubble = shaped(tone(0.09, line([0, 330], [0.05, 1180])), swell(0.004, 0.03, 0.03));
  return layers(
    0.26,
    [bubble, 0.8],
    [ringing(0.2, [[1568, 0.22, 0.045]]), 1, 0.045],
    [wood(700, 0.008), 0.4],
  );
};

/** One coin on another. */
const clink = (hertz: number, seed: number, fall = 0.09): Sound => {
  // The draws go to the partials in order, one each, and shift a ratio by at most one percent; the
  // same `seed` feeds the noise below, so coins with different seeds differ in both ring and
  // scrape.
  const next = chance(seed);
  const rings = [1, 1.34, 1.78, 2.41, 3.06].map(
    (ratio, index): Ring => [
      hertz * ratio * (0.99 + next() * 0.02),
      0.5 / (1 + index * 0.55),
      fall / (1 + index * 0.5),
    ],
  );
  return layers(
    0.6,
    [ringing(0.6, rings), 0.7],
    [shaped(pass(noise(0.03, seed), 'high', 5000), struck(0.002)), 0.3],
  );
};

const coin = () =>
  layers(
    0.7,
    [clink(2637, 1, 0.05), 0.7],
    [clink(3136, 2, 0.06), 0.55, 0.055],
    [clink(2349, 3, 0.04), 0.35, 0.095],
    [clink(4186, 4, 0.13), 0.6, 0.13],
  );

/** A drawer that shuts, coins, and a small bell. */
const buy = () => {
  // `from` counts in beats, so the first bell comes at 1.2 * 0.07 = 0.084 s, after both knocks and
  // the coins. Since 1.2 is no whole beat, no note here gets the accent that `play` gives to whole
  // beats.
  const bells = play({ beat: 0.07 }, 'c6, e6, g6, c7 2', glockenspiel, { gain: 0.45, from: 1.2 });
  return inRoom(
    layers(
      1.9,
      [wood(330, 0.035), 0.9],
      [wood(247, 0.03), 0.5, 0.03],
      [clink(2793, 5, 0.05), 0.3, 0.05],
      [bells, 1],
    ),
    { seconds: 0.7, bright: 6000 },
    0.14,
  );
};

/** A scale that seems to rise without end: while one octave fades out above, the next fades in below. */
const xpGain = () => {
  const step = 0.06;
  const scale = ['c', 'd', 'e', 'g', 'a'];
  const long = scale.length * 2 * step;
  // The loop is 10 * 0.06 = 0.6 s; the extra second holds the tails of the last notes, which
  // `folded` brings back to the start so that they sound on into the next round.
  const whole = silence(long + 1);
  for (let k = 0; k < scale.length * 2; k++) {
    const name = scale[k % scale.length];
    for (const octave of [4, 5, 6, 7]) {
      const hertz = pitch(`${name}${octave}`);
      // Height runs from 0 at c4 to 1 at c8, and the squared sine below makes that silent at both
      // ends and loudest at c6. When the scale wraps from a to c, the top a7 has faded to about
      // 0.04 and the new c4 enters at 0, which hides the jump.
      const height = Math.log2(hertz / pitch('c4')) / 4;
      const bar = octave < 6 ? marimba(hertz, 0.1, 0.6) : ringing(0.2, [[hertz, 0.7, 0.05]]);
      lay(whole, bar, k * step, Math.sin(Math.PI * height) ** 2 * (k % 5 ? 0.8 : 1));
    }
  }
  return folded(whole, long);
};

/** The pointer clicks on the pegs of a wheel that slows down. */
const wheel = () => {
  const seconds = 2.3;
  const next = chance(9);
  const whole = silence(seconds + 0.15);
  const pegs = 34;
  for (let peg = 0; peg <= pegs; peg++) {
    // The gaps widen from 0.034 s before peg 1 to 0.39 s before peg 34. The loop includes both
    // ends, so there are 35 clicks, the last at 2.3 s, for which `whole` has 0.15 s to spare.
    const at = seconds * (1 - (1 - peg / pegs) ** 0.5);
    const slow = at / seconds;
    const tick = layers(
      0.12,
      [wood(980 + next() * 90, 0.009), 0.9],
      [wood(410, 0.012), 0.3 + slow * 0.4],
      [shaped(pass(noise(0.04, peg), 'band', 3800, 1), struck(0.0025)), 0.4],
    );
    lay(whole, tick, at, 0.6 + 0.3 * slow + next() * 0.1);
  }
  return whole;
};

const hall = { seconds: 1.1, bright: 5200, seed: 9 };

const levelUp = () => {
  const band = { beat: 0.42 };
  return inRoom(
    layers(
      2,
      [play(band, 'g4 .33, c5 .33, e5 .34, g5 2', brass, { short: 0.85 }), 0.5],
      [play(band, 'e4+c4 2', brass, { from: 1 }), 0.3],
      [play(band, 'g5 .33, c6 .33, e6 .34, g6 .25, c7 1', glockenspiel), 0.34],
      [play(band, 'c3+g3 2', strings, { from: 1 }), 0.3],
      [beats(band, '..Xx', 1, sleighBells), 0.3],
      [cymbal(1.4, 4), 0.16, 0.42],
    ),
    hall,
    0.2,
  );
};

/** An opponent has been found: a rising rush, a drum roll and a chord. */
const pairingTune = () => {
  const whole = silence(2.6);
  const scale = ['c4', 'd4', 'e4', 'g4', 'a4', 'c5', 'd5', 'e5', 'g5', 'a5', 'c6', 'd6', 'e6', 'g6'];
  scale.forEach((note, index) => {
    lay(whole, harp(pitch(note), 0.6, 0.8), 1.35 * (index / scale.length) ** 0.8, 0.22 + index * 0.016);
  });
  const drum = tomDrum(92);
  for (let k = 0; k < 22; k++) lay(whole, drum, 0.35 + k * 0.046, 0.03 + 0.2 * (k / 22) ** 2);
  lay(
    whole,
    shaped(strings(pitch('g3'), 1.3, 0.5), t => (t / 1.3) ** 1.5),
    0,
    0.45,
  );
  lay(
    whole,
    shaped(strings(pitch('d4'), 1.3, 0.5), t => (t / 1.3) ** 1.5),
    0,
    0.4,
  );
  // The run, the roll (last stroke at 1.32 s) and the swelling strings are timed to lead up to
  // this moment but do not read it; move it and their numbers must move too.
  const hit = 1.4;
  for (const note of ['c4', 'g4', 'c5', 'e5']) lay(whole, brass(pitch(note), 0.42, 1), hit, 0.3);
  lay(whole, drum, hit, 0.7);
  lay(whole, tomDrum(62), hit, 0.6);
  lay(whole, cymbal(1.1, 6), hit, 0.22);
  lay(whole, glockenspiel(pitch('c7'), 1, 0.8), hit, 0.22);
  return inRoom(whole, hall, 0.18).slice(0, 48_000 * 2.5);
};

/** A gong opens slowly: its high tones come after the blow. */
const bong = () => {
  const body = ringing(2.4, [
    [98, 0.5, 0.75],
    [147, 0.4, 0.6],
    [196.5, 0.5, 0.6],
    [197.8, 0.3, 0.8],
    [329, 0.5, 0.55],
    [441, 0.5, 0.5],
    [587, 0.42, 0.42],
    [786, 0.3, 0.34],
  ]);
  const next = chance(15);
  const shine = ringing(
    2.4,
    Array.from({ length: 26 }, (): Ring => [520 * 2 ** (next() * 2.6), 0.11, 0.16 + next() * 0.5]),
  );
  // The shine starts at zero, reaches 63 percent after 0.07 s and 95 percent after 0.21 s, while
  // body and drum strike at once.
  return layers(2.4, [body, 0.7], [shaped(shine, t => 1 - Math.exp(-t / 0.07)), 0.75], [tomDrum(74), 0.4]);
};

export default recorded({
  click,
  refuse,
  'sticker-pop': stickerPop,
  coin,
  buy,
  'xp-gain': xpGain,
  wheel,
  'level-up': levelUp,
  'pairing-tune': pairingTune,
  bong,
});
