// The stands: cheers, groans and the murmur between them.
import {
  type Curve,
  chance,
  folded,
  goingOn,
  inRoom,
  lay,
  layers,
  line,
  noise,
  pass,
  type Sound,
  samples,
  shaped,
  silence,
  swell,
} from '../tools/sound/sound.ts';
import { recorded } from './desk.ts';
import { clap, ringing } from './instruments.ts';
import { anyone, roar, stand, type Vowel, voice } from './voices.ts';

const bowl = { seconds: 1.7, bright: 3800, wait: 0.03, seed: 5 };

type Shout = {
  people: number;
  seed: number;
  /** the latest of them comes in after this */
  late: number;
  lasts: [shortest: number, longest: number];
  /** a man's pitch in the course of the shout, 0 to 1 */
  hertz: Curve;
  mouths: Vowel[][];
  rough: number;
};

/** Many voices shout the same, each a little differently. */
const shouts = (seconds: number, { people, seed, late, lasts, hertz, mouths, rough }: Shout): Sound => {
  const next = chance(seed);
  const together = silence(seconds);
  for (let k = 0; k < people; k++) {
    const throat = anyone(seed * 1000 + k, rough);
    const long = lasts[0] + (lasts[1] - lasts[0]) * next();
    const mouth = mouths[Math.floor(next() * mouths.length)];
    const reach = 0.85 + next() * 0.3;
    const at = next() ** 2.4 * late;
    const one = voice(
      {
        seconds: long,
        hertz: t => hertz(t / long) * throat.register * reach,
        mouth: mouth.map((vowel, index) => [(index / (mouth.length - 1)) ** 1.3 * long * 0.55, vowel]),
        loud: swell(0.025 + next() * 0.05, long * 0.38, long * 0.62 - 0.075),
      },
      throat,
    );
    lay(together, one, at, 0.4 + next() * 0.6);
  }
  return together;
};

const applause = (seconds: number, hands: number, eager: Curve, seed: number): Sound => {
  const next = chance(seed);
  const whole = silence(seconds);
  const kinds = Array.from({ length: 12 }, (_, k) => clap(seed * 12 + k));
  for (let hand = 0; hand < hands; hand++) {
    const every = 0.17 + next() * 0.09;
    const near = 0.2 + next() ** 3;
    for (let t = next() * every; t < seconds; t += every * (0.94 + next() * 0.12)) {
      lay(whole, kinds[hand % kinds.length], t, near * eager(t));
    }
  }
  return whole;
};

/** A loud whistle with two fingers. */
const fingerWhistle = (seed: number): Sound => {
  const next = chance(seed);
  const [low, high, long] = [1500 + next() * 300, 2300 + next() * 500, 0.35 + next() * 0.3];
  const glide = line([0, low], [long * 0.4, high], [long, low * 1.1]);
  let turns = 0;
  return shaped(
    silence(long).map((_, index) => Math.sin((turns += (2 * Math.PI * glide(index / 48_000)) / 48_000))),
    swell(0.03, long * 0.5, long * 0.4),
  );
};

/** Cowbells, as at winter sports. */
const cowbells = (seconds: number, eager: Curve, seed: number): Sound => {
  const next = chance(seed);
  const whole = silence(seconds);
  for (const hertz of [540, 622, 705]) {
    const bell = ringing(0.5, [
      [hertz, 0.5, 0.09],
      [hertz * 1.48, 0.45, 0.07],
      [hertz * 2.9, 0.2, 0.03],
      [hertz * 4.3, 0.12, 0.02],
    ]);
    for (let t = next() * 0.15; t < seconds - 0.5; t += 0.13 + next() * 0.06)
      lay(whole, bell, t, eager(t) * (0.4 + next()));
  }
  return whole;
};

type Outcry = Shout & { seconds: number; roar: Curve; roarPitch: Curve; roarGain: number; extras?: Sound };

const outcry = ({ seconds, extras, roarGain, ...shout }: Outcry): Sound => {
  const near = shouts(seconds, shout);
  const far = stand(near, { spread: 0.16, people: 70, seed: shout.seed });
  const mass = roar(seconds, shout.roar, shout.roarPitch, shout.seed);
  const breath = pass(layers(seconds, [near, 0.5], [mass, 0.3]), 'high', 1900);
  const all = layers(seconds, [near, 0.55], [far, 1], [mass, roarGain], [breath, 3]);
  if (extras) lay(all, extras);
  const end = swell(0.004, seconds - 0.9, 0.896);
  return shaped(pass(inRoom(all, bowl, 0.5), 'high', 110), end).slice(0, samples(seconds));
};

const cheer = (seed: number, mouths: Vowel[][], extras: Sound): Sound =>
  outcry({
    seconds: 3.8,
    people: 34,
    seed,
    late: 0.5,
    lasts: [1.1, 2.9],
    hertz: line([0, 215], [0.12, 290], [0.45, 275], [1, 190]),
    mouths,
    rough: 0.75,
    roar: line([0, 0.5], [0.06, 1.25], [0.5, 1.05], [1.7, 0.75], [3.8, 0.1]),
    roarPitch: line([0, 720], [0.4, 980], [3.8, 690]),
    roarGain: 0.5,
    extras,
  });

const groan = (seed: number, mouths: Vowel[][], fall: Curve, extras?: Sound): Sound =>
  outcry({
    seconds: 2.5,
    people: 30,
    seed,
    late: 0.18,
    lasts: [0.9, 1.7],
    hertz: fall,
    mouths,
    rough: 0.35,
    roar: line([0, 0.4], [0.08, 1], [0.6, 0.7], [2.5, 0.08]),
    roarPitch: line([0, 640], [0.25, 600], [1.6, 400]),
    roarGain: 0.28,
    extras,
  });

/** People who talk about the game, here one and there one; what ends after the loop's end is heard at its start. */
const murmur = (seconds: number): Sound => {
  const next = chance(77);
  const talk = silence(seconds + 3);
  const vowels: Vowel[] = ['a', 'e', 'i', 'o', 'u', 'e', 'a'];
  for (let k = 0; k < 76; k++) {
    const throat = anyone(7000 + k, 0.3);
    const syllables = 3 + Math.floor(next() * 7);
    const pace = 0.15 + next() * 0.08;
    const long = syllables * pace + 0.1;
    const start = next() * seconds;
    const base = (112 + next() * 40) * throat.register;
    const tune = Array.from({ length: syllables + 1 }, (_, index): [number, number] => [
      index * pace,
      base * (0.92 + next() * 0.35) * (1 - 0.14 * (index / syllables)),
    ]);
    const mouth = tune.flatMap(([t]): [number, Vowel][] => [
      [t, 'm'],
      [t + pace * 0.4, vowels[Math.floor(next() * vowels.length)]],
    ]);
    const one = voice(
      {
        seconds: long,
        hertz: line(...tune),
        mouth,
        loud: t =>
          swell(0.04, long - 0.14, 0.1)(t) * (0.25 + 0.75 * Math.sin((Math.PI * (t % pace)) / pace) ** 0.7),
      },
      throat,
    );
    lay(talk, one, start, 0.25 + next() ** 2 * 0.5);
  }
  return folded(talk, seconds);
};

const stadium = (): Sound => {
  const seconds = 16;
  const round = (turns: number, t: number) => Math.sin((2 * Math.PI * turns * t) / seconds);
  const talk = murmur(seconds);
  const air = goingOn(noise(seconds, 78), hiss =>
    layers(
      seconds * 2,
      [pass(pass(hiss, 'low', 620), 'high', 160), 0.5],
      [pass(hiss, 'band', 950, 0.8), 0.16],
    ),
  );
  const breathing = shaped(
    air,
    t => 0.2 * (1 + 0.22 * round(1, t) + 0.16 * round(3, t + 1.1) + 0.1 * round(5, t + 0.4)),
  );
  const hands = folded(
    applause(seconds, 3, t => Math.max(0, round(2, t + 1)) ** 3 * 0.25, 79),
    seconds,
  );
  const near = layers(seconds, [talk, 0.5], [hands, 0.3]);
  return goingOn(near, twice =>
    layers(
      seconds * 2,
      [twice, 0.35],
      [inRoom(stand(twice, { spread: 0.5, people: 50, seed: 8 }), bowl, 0.6), 1],
    ),
  ).map((value, index) => value + breathing[index]);
};

const firstCheer = () => {
  const extras = layers(3.8, [applause(3.8, 26, line([0, 0], [0.5, 0.1], [1.4, 0.5], [3.8, 0.35]), 81), 0.5]);
  lay(extras, fingerWhistle(3), 0.62, 0.07);
  lay(extras, fingerWhistle(9), 1.5, 0.05);
  return cheer(
    11,
    [
      ['e', 'a'],
      ['i', 'e', 'a'],
      ['o', 'a'],
      ['a', 'a'],
    ],
    extras,
  );
};

const secondCheer = () => {
  const extras = layers(
    3.8,
    [applause(3.8, 34, line([0, 0.05], [0.8, 0.45], [2.2, 0.55], [3.8, 0.4]), 82), 0.5],
    [cowbells(3.8, line([0, 0], [0.3, 0.1], [1, 0.12], [3.2, 0.05]), 83), 1],
  );
  lay(extras, fingerWhistle(14), 0.95, 0.07);
  return cheer(
    12,
    [
      ['a', 'a'],
      ['u', 'e', 'a'],
      ['o', 'o', 'e'],
      ['e', 'i'],
    ],
    extras,
  );
};

export default recorded({
  'cheer-1': firstCheer,
  'cheer-2': secondCheer,
  'groan-1': () =>
    groan(
      21,
      [
        ['o', 'u'],
        ['o', 'o', 'u'],
        ['u', 'o'],
      ],
      line([0, 200], [0.15, 232], [0.5, 178], [1, 118]),
    ),
  'groan-2': () =>
    groan(
      22,
      [
        ['a', 'o'],
        ['a', 'a', 'o'],
        ['e', 'a', 'o'],
      ],
      line([0, 225], [0.1, 240], [0.6, 160], [1, 122]),
    ),
  'groan-3': () =>
    groan(
      23,
      [
        ['u', 'o', 'u'],
        ['o', 'a', 'o'],
        ['o', 'u'],
      ],
      line([0, 170], [0.3, 224], [0.55, 190], [1, 112]),
      layers(2.5, [applause(2.5, 8, line([0, 0], [0.9, 0], [1.4, 0.3], [2.5, 0.1]), 84), 0.4]),
    ),
  stadium,
});
