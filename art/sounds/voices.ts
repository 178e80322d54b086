// Voices of people. Each differs in the size of the throat, in pitch, in when it begins and in how it shouts.
import {
  type Curve,
  chance,
  convolved,
  lay,
  line,
  noise,
  pass,
  rate,
  type Sound,
  samples,
  shaped,
  silence,
} from '../tools/sound/sound.ts';

/** The tones that the mouth makes louder for each vowel, for a grown man. */
const vowels = {
  a: [760, 1180, 2500, 3500],
  e: [540, 1800, 2520, 3550],
  i: [300, 2250, 3000, 3650],
  o: [520, 880, 2450, 3350],
  u: [330, 800, 2300, 3250],
  /** lips nearly closed: between two syllables */
  m: [260, 1000, 2200, 3200],
  l: [360, 1250, 2600, 3400],
} as const;
export type Vowel = keyof typeof vowels;
const widths = [90, 110, 170, 260];

type Throat = {
  /** 1 for a man, 1.17 for a woman, 1.3 for a child */
  size: number;
  /** how much air and roughness: 0 to 1 */
  rough: number;
  seed: number;
};

export type Line = {
  seconds: number;
  hertz: Curve;
  /** the mouth moves from one to the next */
  mouth: [t: number, vowel: Vowel][];
  loud: Curve;
};

/** One voice. The vocal folds give a pulse for every swing, the mouth colours it. */
export const voice = ({ seconds, hertz, mouth, loud }: Line, { size, rough, seed }: Throat): Sound => {
  const next = chance(seed);
  const sound = silence(seconds);
  const shape = widths.map((_, k) =>
    line(...mouth.map(([t, vowel]): [number, number] => [t, vowels[vowel][k] * size])),
  );
  const wander = [next() * 7, next() * 7, 9 + next() * 12, 25 + next() * 19];
  const breath = 0.012 + 0.05 * rough;
  const filters = new Float64Array(widths.length * 5);
  let [turns, strength, slope, step, volume] = [next(), 1, 0, 0, 0];
  for (let index = 0; index < sound.length; index++) {
    if (index % 48 === 0) {
      const t = index / rate;
      const drift =
        1 + 0.012 * Math.sin(wander[0] + wander[2] * t) + 0.006 * Math.sin(wander[1] + wander[3] * t);
      step = (hertz(t) * drift) / rate;
      volume = loud(t);
      for (let k = 0; k < widths.length; k++) {
        const keep = Math.exp((-Math.PI * widths[k] * size * (1 + rough)) / rate);
        const back = 2 * keep * Math.cos((2 * Math.PI * shape[k](t)) / rate);
        filters[k * 5] = 1 - back + keep * keep;
        filters[k * 5 + 1] = back;
        filters[k * 5 + 2] = -keep * keep;
      }
    }
    turns += step;
    if (turns >= 1) {
      turns -= 1;
      // A shout is never the same from one swing to the next.
      strength = 1 - rough * 0.55 * next();
    }
    // Open for two thirds of each swing, then shut with a snap.
    const flow = turns < 0.66 ? turns * turns * (0.66 - turns) * 13.6 : 0;
    let value = (flow - slope) * 9 * strength + (next() * 2 - 1) * breath * (0.4 + flow);
    slope = flow;
    for (let k = 0; k < filters.length; k += 5) {
      value = filters[k] * value + filters[k + 1] * filters[k + 3] + filters[k + 2] * filters[k + 4];
      filters[k + 4] = filters[k + 3];
      filters[k + 3] = value;
    }
    sound[index] = value * volume;
  }
  return sound;
};

/** A person of the stands: most are men, many women, some children. */
export const anyone = (seed: number, roughness = 0.5): Throat & { register: number } => {
  const next = chance(seed * 101 + 7);
  const kind = next();
  const [size, register] = kind < 0.55 ? [1, 1] : kind < 0.87 ? [1.17, 1.75] : [1.3, 2.1];
  return {
    size: size * (0.94 + next() * 0.12),
    register: register * (0.86 + next() * 0.3),
    rough: Math.min(1, roughness * (0.5 + next())),
    seed,
  };
};

/** Makes a crowd of a few voices, by repeating them a little later and softer. */
export const stand = (voices: Sound, { spread = 0.12, people = 60, seed = 1 } = {}): Sound => {
  const next = chance(seed * 13);
  const places = silence(spread);
  for (let k = 0; k < people; k++) {
    const at = samples(next() ** 1.5 * spread) % places.length;
    places[at] += (next() < 0.5 ? -1 : 1) * (0.3 + next() * 0.7) * (1 - (0.6 * at) / places.length);
  }
  const energy = Math.sqrt(places.reduce((sum, value) => sum + value * value, 0));
  return convolved(
    voices,
    places.map(value => value / energy),
  );
};

/** The roar of a crowd too large to hear single voices: noise that is filtered like an open mouth. */
export const roar = (seconds: number, loud: Curve, bright: Curve, seed = 1): Sound => {
  const hiss = noise(seconds, seed);
  const whole = silence(seconds);
  const next = chance(seed * 7);
  for (const [share, gain, q] of [
    [0.42, 0.7, 1.1],
    [1, 1, 1.3],
    [1.9, 0.42, 1.6],
    [3.4, 0.2, 1.5],
  ]) {
    const phase = next() * 6;
    lay(
      whole,
      pass(hiss, 'band', t => bright(t) * share * (1 + 0.07 * Math.sin(phase + t * (4 + share))), q),
      0,
      gain,
    );
  }
  return shaped(whole, loud);
};
