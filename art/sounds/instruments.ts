// The instruments of the music: bells, wood, strings and brass. Each function plays one note.
import {
  type Curve,
  chance,
  driven,
  gainOf,
  layers,
  line,
  noise,
  pass,
  rate,
  type Sound,
  samples,
  shaped,
  silence,
  struck,
  swell,
  tone,
} from '../tools/sound/sound.ts';

export type Instrument = (hertz: number, seconds: number, strength: number) => Sound;

const steps: Record<string, number> = { c: 0, d: 2, e: 4, f: 5, g: 7, a: 9, b: 11 };
const marks: Record<string, number> = { '#': 1, b: -1, '': 0 };
/** `c4`, `f#5` or `bb3` */
export const pitch = (name: string): number => {
  const [, letter, mark, octave] = /^([a-g])([#b]?)(\d)$/.exec(name) ?? [];
  if (!letter) throw new Error(`No note is called "${name}"`);
  const step = steps[letter] + marks[mark] + (Number(octave) + 1) * 12;
  return 440 * 2 ** ((step - 69) / 12);
};

/** A thing that was hit: its own tones, each with its share of the loudness and the time it rings. */
export type Ring = [hertz: number, gain: number, fall: number];

export const ringing = (seconds: number, rings: Ring[]): Sound => {
  const sound = silence(seconds);
  for (const [hertz, gain, fall] of rings) {
    if (hertz > 20_000) continue;
    const turn = (2 * Math.PI * hertz) / rate;
    const keep = Math.exp(-1 / (fall * rate));
    const [back, before] = [2 * keep * Math.cos(turn), keep * keep];
    let last = 0;
    let now = gain * Math.sin(turn) * keep;
    for (let index = 1; index < sound.length; index++) {
      sound[index] += now;
      [last, now] = [now, back * now - before * last];
    }
  }
  return sound;
};

const knock = (hertz: number, fall: number, seed: number) =>
  shaped(pass(noise(fall * 8, seed), 'band', hertz, 1.2), struck(fall, 0.0004));

export const glockenspiel: Instrument = (hertz, _, strength) =>
  layers(
    1.6,
    [
      ringing(1.6, [
        [hertz, 0.7, 0.42],
        [hertz * 1.003, 0.3, 0.5],
        [hertz * 2.76, 0.32 * strength, 0.16],
        [hertz * 5.4, 0.14 * strength, 0.05],
      ]),
    ],
    [knock(5200, 0.004, 3), 0.16 * strength],
  );

export const marimba: Instrument = (hertz, _, strength) =>
  layers(
    0.9,
    [
      ringing(0.9, [
        [hertz, 0.9, 0.2],
        [hertz * 3.98, 0.24 * strength, 0.045],
        [hertz * 9.9, 0.1 * strength, 0.015],
      ]),
    ],
    [knock(1400, 0.005, 5), 0.22 * strength],
  );

export const vibraphone: Instrument = (hertz, seconds, strength) => {
  const ring = ringing(seconds + 0.9, [
    [hertz, 0.8, 1.1],
    [hertz * 4.01, 0.16 * strength, 0.4],
    [hertz * 10.2, 0.05 * strength, 0.06],
  ]);
  return shaped(
    ring,
    t => (1 + 0.22 * Math.sin(2 * Math.PI * 5.2 * t)) * Math.exp(-Math.max(0, t - seconds) / 0.16),
  );
};

/** A plucked string: `bright` from 0 to 1, `fall` the time to a third. */
const string =
  (bright: number, fall: number): Instrument =>
  (hertz, seconds, strength) => {
    const open = 0.6 + 0.4 * bright;
    // The filter delays the string as well; what is left is a whole number of samples and a part of one.
    const length = rate / hertz - (1 - open) / open;
    const whole = Math.floor(length);
    const part = length - whole;
    const pluck = pass(noise(0.05, Math.round(hertz)), 'low', 900 + 9000 * bright * strength);
    const round = Float64Array.from(
      { length: whole },
      (_, k) => pluck[k] - pluck[(k + (whole >> 3)) % whole],
    );
    const keep = Math.exp(-1 / (fall * hertz));
    let [at, before, low] = [0, 0, 0];
    const sound = silence(seconds + 0.25).map(() => {
      const now = round[at];
      low += (now * (1 - part) + before * part - low) * open;
      before = now;
      round[at] = low * keep;
      at = (at + 1) % whole;
      return now;
    });
    return shaped(sound, t => Math.exp(-Math.max(0, t - seconds) / 0.05));
  };

export const ukulele = string(0.55, 0.5);
export const harp = string(0.75, 0.9);

export const bass: Instrument = (hertz, seconds, strength) => {
  const body = tone(seconds + 0.12, hertz, turns => {
    const angle = turns * 2 * Math.PI;
    return (
      Math.sin(angle) + 0.5 * Math.sin(2 * angle) + 0.22 * Math.sin(3 * angle) + 0.1 * Math.sin(4 * angle)
    );
  });
  return layers(
    seconds + 0.12,
    [shaped(body, t => struck(0.38, 0.006)(t) * Math.exp(-Math.max(0, t - seconds) / 0.03)), 0.6],
    [knock(700, 0.006, 9), 0.2 * strength],
  );
};

/** Rich in overtones, without the false ones that a plain step would make. */
const reed = (seconds: number, hertz: Curve): Sound => {
  let turns = 0;
  return silence(seconds).map((_, index) => {
    const step = hertz(index / rate) / rate;
    turns = (turns + step) % 1;
    const before = turns / step;
    const after = (1 - turns) / step;
    const smooth = before < 1 ? -((1 - before) ** 2) : after < 1 ? (1 - after) ** 2 : 0;
    return 2 * turns - 1 - smooth;
  });
};

export const brass: Instrument = (hertz, seconds, strength) => {
  const players = [0.996, 1, 1.005].map((tuning, index) =>
    reed(
      seconds + 0.15,
      t => hertz * tuning * (1 - 0.035 * Math.exp(-t / 0.018)) * (1 + 0.004 * Math.sin(34 * t + index * 2)),
    ),
  );
  const open = line([0, 1], [0.05, 5 + 4 * strength], [0.2, 3.5 + 2 * strength], [seconds, 3]);
  const together = layers(seconds + 0.15, ...players.map(player => [player, 0.3] as [Sound, number]));
  const horn = pass(
    pass(together, 'low', t => hertz * open(t), 0.9),
    'high',
    hertz * 0.6,
  );
  return shaped(horn, swell(0.025, Math.max(0, seconds - 0.03), 0.12));
};

export const strings: Instrument = (hertz, seconds) => {
  const bows = [0.994, 0.9985, 1.002, 1.0065].map((tuning, index) =>
    reed(seconds + 0.5, t => hertz * tuning * (1 + 0.0025 * Math.sin((28 + index * 3) * t + index))),
  );
  const together = layers(seconds + 0.5, ...bows.map(bow => [bow, 0.22] as [Sound, number]));
  return shaped(
    pass(pass(together, 'low', Math.min(3200, hertz * 5)), 'high', 160),
    swell(0.22, seconds - 0.2, 0.48),
  );
};

/** A little clay flute. */
export const ocarina: Instrument = (hertz, seconds, strength) => {
  const long = seconds + 0.08;
  const bend = (t: number) =>
    hertz *
    (1 - 0.03 * Math.exp(-t / 0.014)) *
    (1 + 0.006 * Math.min(1, Math.max(0, t - 0.18) * 5) * Math.sin(2 * Math.PI * 5.6 * t));
  const air = pass(noise(long, Math.round(hertz)), 'band', bend, 9);
  const pipe = tone(long, bend, turns => {
    const angle = turns * 2 * Math.PI;
    return Math.sin(angle) + 0.07 * Math.sin(2 * angle) + 0.1 * Math.sin(3 * angle);
  });
  return shaped(
    layers(long, [pipe, 0.5], [air, 0.5], [knock(2400, 0.008, 4), 0.1 * strength]),
    swell(0.03, Math.max(0, seconds - 0.05), 0.09),
  );
};

// --- Drums and small things: no pitch, or one of their own ------------------------------------------------------------

export const bassDrum = (hertz = 52): Sound => {
  const skin = tone(0.5, t => hertz * (1 + 2.4 * Math.exp(-t / 0.018)));
  return layers(0.5, [driven(shaped(skin, struck(0.13, 0.002)), 1.6), 0.9], [knock(1800, 0.004, 2), 0.25]);
};

export const tomDrum = (hertz = 96): Sound =>
  layers(
    0.7,
    [
      shaped(
        tone(0.7, t => hertz * (1 + 0.5 * Math.exp(-t / 0.03))),
        struck(0.2, 0.002),
      ),
      0.8,
    ],
    [
      shaped(
        tone(0.5, t => hertz * 1.59 * (1 + 0.3 * Math.exp(-t / 0.03))),
        struck(0.09, 0.002),
      ),
      0.3,
    ],
    [knock(900, 0.012, 8), 0.4],
  );

export const brush = (seed = 1): Sound =>
  shaped(pass(pass(noise(0.22, seed), 'band', 3600, 0.6), 'high', 900), struck(0.045, 0.004));

export const snare = (seed = 1): Sound =>
  layers(
    0.3,
    [shaped(pass(noise(0.3, seed), 'high', 1500), struck(0.06, 0.001)), 0.5],
    [
      ringing(0.2, [
        [190, 0.5, 0.04],
        [331, 0.3, 0.03],
      ]),
    ],
  );

/** Two hands: a few near claps within a moment, then the palm's own tone. */
export const clap = (seed = 1): Sound => {
  const next = chance(seed);
  const hertz = 900 + next() * 900;
  const parts = [0, 0.004 + next() * 0.006, 0.011 + next() * 0.008].map(
    (at, index) =>
      [
        shaped(
          pass(noise(0.16, seed * 7 + index), 'band', hertz, 1.1),
          struck(index === 2 ? 0.024 : 0.004, 0.0006),
        ),
        index === 2 ? 1 : 0.6,
        at,
      ] as [Sound, number, number],
  );
  return layers(0.2, ...parts);
};

/** A shake of small bells on a strap. */
export const sleighBells = (seed = 1): Sound => {
  const next = chance(seed * 31);
  const sound = silence(0.4);
  for (let bell = 0; bell < 14; bell++) {
    const hertz = 4200 + next() * 5200;
    const one = ringing(0.3, [
      [hertz, 0.2, 0.03 + next() * 0.05],
      [hertz * 1.52, 0.1, 0.03],
    ]);
    const start = samples(next() ** 2 * 0.05);
    const gain = 0.3 + next() * 0.5;
    for (let k = 0; k < one.length && start + k < sound.length; k++) sound[start + k] += one[k] * gain;
  }
  return sound;
};

export const cymbal = (seconds: number, seed = 1): Sound => {
  const next = chance(seed * 17);
  const metal = ringing(
    seconds,
    Array.from(
      { length: 40 },
      (): Ring => [900 * 2 ** (next() * 3.9), 0.05, seconds * (0.08 + next() * 0.16)],
    ),
  );
  const hiss = shaped(pass(noise(seconds, seed), 'high', 4200), struck(seconds * 0.17, 0.002));
  return layers(seconds, [pass(metal, 'high', 1500), 0.9], [hiss, gainOf(-7)]);
};
