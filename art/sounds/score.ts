// Tunes as text: `e5 1, g5 .5, - 2` is a note of one beat, one of half a beat, and a rest of two.
import { lay, rate, type Sound, silence } from '../tools/sound/sound.ts';
import { type Instrument, pitch } from './instruments.ts';

export type Band = {
  /** seconds */
  beat: number;
  /** how late the second half of a beat comes, in beats: 0 is straight, 0.16 swings */
  swing?: number;
};

const timeOf = (beats: number, { beat, swing = 0 }: Band) => {
  const offbeat = Math.abs((beats % 1) - 0.5) < 0.01;
  return (beats + (offbeat ? swing : 0)) * beat;
};

export type Part = { strength?: number; gain?: number; from?: number; short?: number };

/** Works a thing out once for each set of words it is asked with. */
const remembering = <Result>(make: (...about: number[]) => Result) => {
  const known = new Map<string, Result>();
  return (...about: number[]): Result => {
    const key = about.join();
    const result = known.get(key) ?? make(...about);
    known.set(key, result);
    return result;
  };
};

/** Plays a tune; several notes in one step are joined by `+`. */
export const play = (
  band: Band,
  tune: string,
  instrument: Instrument,
  { strength = 0.7, gain = 1, from = 0, short = 0.92 }: Part = {},
): Sound => {
  const notes = tune
    .split(/[,|]/)
    .map(step => step.trim())
    .filter(Boolean);
  const note = remembering(instrument);
  let beats = from;
  const played: [note: Sound, at: number, gain: number][] = [];
  for (const step of notes) {
    const [names, length = '1'] = step.split(/\s+/);
    const held = Number(length) * band.beat * short;
    const accent = beats % 4 === 0 ? 1 : beats % 1 === 0 ? 0.9 : 0.78;
    for (const name of names === '-' ? [] : names.split('+')) {
      played.push([note(pitch(name), held, strength * accent), timeOf(beats, band), gain * accent]);
    }
    beats += Number(length);
  }
  const end = Math.max(beats * band.beat, ...played.map(([sound, at]) => at + sound.length / rate));
  const whole = silence(end + 0.01);
  for (const [sound, at, loud] of played) lay(whole, sound, at, loud);
  return whole;
};

/**
 * Strikes by letter on an even grid: `x..x` with two steps a beat; a capital is an accent. No two strikes in a row are
 * quite alike: `strike` gets a number from 0 to 5 to tell them apart.
 */
export const beats = (
  band: Band,
  pattern: string,
  times: number,
  strike: (variant: number) => Sound,
  stepsPerBeat = 2,
): Sound => {
  const struck = remembering(strike);
  const marks = [...pattern.replace(/[\s|]/g, '').repeat(times)];
  const whole = silence((marks.length / stepsPerBeat) * band.beat + 1.2);
  let count = 0;
  marks.forEach((mark, index) => {
    if (mark === '.') return;
    lay(whole, struck(count++ % 6), timeOf(index / stepsPerBeat, band), mark === 'X' ? 1 : 0.6);
  });
  return whole;
};
