// Sounds are mono, 48,000 samples a second, made from sums, filters and noise that is the same on every run.
import { seededRandom } from '../../../src/sim/random.ts';

export type Sound = Float32Array;

export const rate = 48_000;
export const samples = (seconds: number) => Math.round(seconds * rate);
export const gainOf = (decibels: number) => 10 ** (decibels / 20);
/** @public For whoever measures a made sound. */
export const decibels = (gain: number) => 20 * Math.log10(Math.max(gain, 1e-9));

/** A number from 0 to 1 with every call, the same row for the same seed. */
export const chance = (seed: number) => seededRandom(Math.imul(seed + 1, 0x9e3779b1)).next;

export const draw = (seconds: number, at: (t: number, index: number) => number): Sound =>
  Float32Array.from({ length: samples(seconds) }, (_, index) => at(index / rate, index));

export const silence = (seconds: number): Sound => new Float32Array(samples(seconds));

export const noise = (seconds: number, seed: number): Sound => {
  const next = chance(seed);
  return draw(seconds, () => next() * 2 - 1);
};

/** Adds a sound to another, which keeps its length. */
export const lay = (onto: Sound, sound: Sound, at = 0, gain = 1): Sound => {
  const start = samples(at);
  const end = Math.min(sound.length, onto.length - start);
  for (let k = Math.max(0, -start); k < end; k++) onto[start + k] += sound[k] * gain;
  return onto;
};

type Layer = [sound: Sound, gain?: number, at?: number];
export const layers = (seconds: number, ...parts: Layer[]): Sound => {
  const whole = silence(seconds);
  for (const [sound, gain, at] of parts) lay(whole, sound, at, gain);
  return whole;
};

export type Curve = (t: number) => number;

export const shaped = (sound: Sound, envelope: Curve): Sound =>
  sound.map((value, index) => value * envelope(index / rate));

/** Straight lines through points in time. */
export const line = (...points: [t: number, value: number][]): Curve => {
  let next = 1;
  return t => {
    if (t <= points[0][0]) return points[0][1];
    if (t >= points[points.length - 1][0]) return points[points.length - 1][1];
    if (t < points[next - 1][0]) next = 1;
    while (t > points[next][0]) next++;
    const [from, to] = [points[next - 1], points[next]];
    return from[1] + ((to[1] - from[1]) * (t - from[0])) / (to[0] - from[0]);
  };
};

/** Rises within `attack`, then falls to a third every `fall` seconds. */
export const struck =
  (fall: number, attack = 0.001): Curve =>
  t =>
    t < attack ? t / attack : Math.exp((attack - t) / fall);

/** Up, on, and down again with soft corners. */
export const swell = (up: number, on: number, down: number): Curve => {
  const soft = (share: number) => 0.5 - 0.5 * Math.cos(Math.PI * Math.min(1, Math.max(0, share)));
  return t => soft(t / up) * soft((up + on + down - t) / down);
};

/** A tone whose pitch may move; `wave` gets the phase in turns. */
export const tone = (
  seconds: number,
  hertz: number | Curve,
  wave: (turns: number) => number = turns => Math.sin(turns * 2 * Math.PI),
): Sound => {
  let turns = 0;
  return draw(seconds, t => {
    const value = wave(turns);
    turns += (typeof hertz === 'number' ? hertz : hertz(t)) / rate;
    return value;
  });
};

// --- Filters --------------------------------------------------------------------------------------------------------

export type Pass = 'low' | 'high' | 'band';

/** A state-variable filter: stays calm while its frequency moves. `q` 0.7 is flat, more rings. */
export const pass = (sound: Sound, kind: Pass, hertz: number | Curve, q = 0.7): Sound => {
  const result = new Float32Array(sound.length);
  let [first, second, g, k, a] = [0, 0, 0, 1 / q, 0];
  for (let index = 0; index < sound.length; index++) {
    if (index % 16 === 0) {
      const now = typeof hertz === 'number' ? hertz : hertz(index / rate);
      g = Math.tan((Math.PI * Math.min(Math.max(now, 10), 22_000)) / rate);
      k = 1 / q;
      a = 1 / (1 + g * (g + k));
    }
    const high = (sound[index] - (k + g) * first - second) * a;
    const band = first + g * high;
    const low = second + g * band;
    first = band + g * high;
    second = low + g * band;
    result[index] = kind === 'low' ? low : kind === 'high' ? high : band * k;
  }
  return result;
};

/** Rounds off what is louder than 1 and adds the overtones that small speakers need to tell of a low tone. */
export const driven = (sound: Sound, drive: number): Sound =>
  sound.map(value => Math.tanh(value * drive) / Math.tanh(drive));

/** For loops: the effect has already been going on when the loop begins. */
export const goingOn = (sound: Sound, effect: (sound: Sound) => Sound): Sound => {
  const rounds = new Float32Array(sound.length * 2);
  rounds.set(sound);
  rounds.set(sound, sound.length);
  return effect(rounds).slice(sound.length, rounds.length);
};

/** For loops: what rings on after the end is heard at the start. */
export const folded = (sound: Sound, seconds: number): Sound => {
  const whole = silence(seconds);
  sound.forEach((value, index) => {
    whole[index % whole.length] += value;
  });
  return whole;
};

// --- Rooms ----------------------------------------------------------------------------------------------------------

const circles = new Map<number, { cosines: Float64Array; sines: Float64Array }>();
const circleOf = (size: number) => {
  let circle = circles.get(size);
  if (!circle) {
    const angles = Float64Array.from({ length: size / 2 }, (_, k) => (2 * Math.PI * k) / size);
    circle = { cosines: angles.map(Math.cos), sines: angles.map(Math.sin) };
    circles.set(size, circle);
  }
  return circle;
};

/** In place; `turn` is 1 forwards and -1 back. */
export const fourier = (real: Float64Array, imaginary: Float64Array, turn: 1 | -1) => {
  const size = real.length;
  for (let index = 1, mirror = 0; index < size; index++) {
    let bit = size >> 1;
    for (; mirror & bit; bit >>= 1) mirror ^= bit;
    mirror ^= bit;
    if (index >= mirror) continue;
    const [a, b] = [real[index], imaginary[index]];
    real[index] = real[mirror];
    imaginary[index] = imaginary[mirror];
    real[mirror] = a;
    imaginary[mirror] = b;
  }
  const { cosines, sines } = circleOf(size);
  for (let span = 1; span < size; span *= 2) {
    const step = size / (span * 2);
    for (let start = 0; start < size; start += span * 2) {
      for (let k = 0; k < span; k++) {
        const a = start + k;
        const b = a + span;
        const cosine = cosines[k * step];
        const sine = -turn * sines[k * step];
        const x = real[b] * cosine - imaginary[b] * sine;
        const y = real[b] * sine + imaginary[b] * cosine;
        real[b] = real[a] - x;
        imaginary[b] = imaginary[a] - y;
        real[a] += x;
        imaginary[a] += y;
      }
    }
  }
};

/** Every sample of the sound sets off the whole answer. */
export const convolved = (sound: Sound, answer: Sound): Sound => {
  const result = new Float32Array(sound.length + answer.length - 1);
  const size = 2 ** Math.ceil(Math.log2(Math.min(result.length, answer.length * 3)));
  const answerReal = new Float64Array(size);
  const answerImaginary = new Float64Array(size);
  answerReal.set(answer);
  fourier(answerReal, answerImaginary, 1);
  const block = size - answer.length + 1;
  // The answer is real, so two blocks go through one transform: the second as the imaginary part of the first.
  for (let start = 0; start < sound.length; start += block * 2) {
    const real = new Float64Array(size);
    const imaginary = new Float64Array(size);
    real.set(sound.subarray(start, start + block));
    imaginary.set(sound.subarray(start + block, start + block * 2));
    fourier(real, imaginary, 1);
    for (let k = 0; k < size; k++) {
      const a = real[k] * answerReal[k] - imaginary[k] * answerImaginary[k];
      imaginary[k] = real[k] * answerImaginary[k] + imaginary[k] * answerReal[k];
      real[k] = a;
    }
    fourier(real, imaginary, -1);
    for (let k = 0; k < size && start + k < result.length; k++) {
      result[start + k] += real[k] / size;
      if (start + block + k < result.length) result[start + block + k] += imaginary[k] / size;
    }
  }
  return result;
};

export type Room = {
  /** until the echo has fallen by 60 dB */
  seconds: number;
  /** the highest tones that the walls give back */
  bright: number;
  /** before the first wall answers */
  wait?: number;
  seed?: number;
};

/** What a room answers to one clap. Its loudness is 1, whatever its size. */
const roomAnswer = ({ seconds, bright, wait = 0.012, seed = 1 }: Room): Sound => {
  const fall = seconds / 6.9;
  const hiss = (offset: number) => noise(seconds, seed * 10 + offset);
  const low = shaped(pass(hiss(0), 'low', bright * 0.35), struck(fall));
  const high = shaped(pass(pass(hiss(1), 'high', bright * 0.35), 'low', bright), struck(fall * 0.45));
  const answer = pass(layers(seconds + wait, [low, 1, wait], [high, 0.8, wait]), 'high', 120);
  const energy = Math.sqrt(answer.reduce((sum, value) => sum + value * value, 0));
  return answer.map(value => value / energy);
};

/** The sound with its room; longer by the echo. */
export const inRoom = (sound: Sound, room: Room, wet = 0.3): Sound => {
  const echo = convolved(sound, roomAnswer(room));
  return lay(
    echo.map(value => value * wet),
    sound,
  );
};

// --- Loudness -------------------------------------------------------------------------------------------------------

export const peakOf = (sound: Sound) =>
  sound.reduce((highest, value) => Math.max(highest, Math.abs(value)), 0);

type Five = [number, number, number, number, number];
/** How the ear weighs tones, as broadcasters measure it (ITU-R BS.1770). */
const earFilters: Five[] = [
  [1.53512485958697, -2.69169618940638, 1.19839281085285, -1.69065929318241, 0.73248077421585],
  [1, -2, 1, -1.99004745483398, 0.99007225036621],
];

const asHeard = (sound: Sound): Float64Array => {
  let heard = Float64Array.from(sound);
  for (const [b0, b1, b2, a1, a2] of earFilters) {
    let [x1, x2, y1, y2] = [0, 0, 0, 0];
    heard = heard.map(x => {
      const y = b0 * x + b1 * x1 + b2 * x2 - a1 * y1 - a2 * y2;
      [x2, x1, y2, y1] = [x1, x, y1, y];
      return y;
    });
  }
  return heard;
};

/** The loudest 0.4 s, in LUFS; a shorter sound counts as if silence followed it. */
export const loudness = (sound: Sound): number => {
  const heard = asHeard(sound);
  const span = samples(0.4);
  let [sum, loudest] = [0, 0];
  heard.forEach((value, index) => {
    sum += value * value - (index >= span ? heard[index - span] ** 2 : 0);
    loudest = Math.max(loudest, sum);
  });
  return -0.691 + 10 * Math.log10(Math.max(loudest / span, 1e-12));
};

/** Keeps peaks below the ceiling by turning down a moment before they come. */
export const limited = (sound: Sound, ceiling = 0.84): Sound => {
  const ahead = samples(0.003);
  const wanted = sound.map(value => Math.min(1, ceiling / Math.max(Math.abs(value), 1e-9)));
  const lowest = wanted.map((_, index) => {
    let low = 1;
    for (let k = index; k < Math.min(index + ahead, wanted.length); k++) low = Math.min(low, wanted[k]);
    return low;
  });
  let gain = 1;
  const release = 1 / samples(0.08);
  const attack = 4 / ahead;
  return sound.map((value, index) => {
    const target = lowest[index];
    gain += (target - gain) * (target < gain ? attack : release);
    return Math.max(-ceiling, Math.min(ceiling, value * gain));
  });
};

export const levelled = (sound: Sound, lufs: number): Sound => {
  const raise = (from: Sound) => {
    const gain = gainOf(lufs - loudness(from));
    return from.map(value => value * gain);
  };
  const loud = raise(sound);
  return peakOf(loud) <= 0.84 ? loud : limited(raise(limited(loud)));
};

/** Without the quiet before the first sound, and with an end that doesn't click. */
export const trimmed = (sound: Sound, seconds = sound.length / rate): Sound => {
  const threshold = peakOf(sound) * 0.004;
  const start = Math.max(0, sound.findIndex(value => Math.abs(value) > threshold) - 24);
  let end = Math.min(sound.length, start + samples(seconds));
  while (end > start && Math.abs(sound[end - 1]) < threshold / 4) end--;
  const cut = sound.slice(start, end);
  const fade = Math.min(samples(0.03), cut.length >> 2);
  for (let k = 0; k < fade; k++) cut[cut.length - 1 - k] *= k / fade;
  for (let k = 0; k < 24; k++) cut[k] *= k / 24;
  return cut;
};
