// The music: a lively tune with all instruments for the lobby, and a quiet one for the shop.
import { folded, goingOn, inRoom, layers, pass, type Sound } from '../tools/sound/sound.ts';
import { recorded } from './desk.ts';
import {
  bass,
  bassDrum,
  brush,
  clap,
  glockenspiel,
  type Instrument,
  marimba,
  ocarina,
  sleighBells,
  strings,
  ukulele,
  vibraphone,
} from './instruments.ts';
import { beats, play } from './score.ts';

/** Everything rings on into the next round, in one room. */
const loopOf = (seconds: number, ...parts: [Sound, number][]): Sound => {
  // Three seconds beyond the round catch the tails, and `folded` adds them to the start. Room and
  // filter then work on repeated rounds, so the echo of the end is already there at the beginning;
  // the slice cuts the result back to one round.
  const dry = folded(layers(seconds + 3, ...parts), seconds);
  return goingOn(dry, rounds =>
    pass(inRoom(rounds, { seconds: 0.9, bright: 5200, seed: 21 }, 0.13), 'high', 38),
  ).slice(0, dry.length);
};

/**
 * The bass comes first and the rest is harmony. The type allows any number of notes, but `answer`
 * in `menu` reads three, and a missing one would put the word `undefined` into the tune.
 */
type Chord = [bass: string, ...notes: string[]];

/** Bells sound an octave above what is written for them. */
const bells: Instrument = (hertz, seconds, strength) => glockenspiel(hertz * 2, seconds, strength);

const menu = (): Sound => {
  const band = { beat: 0.5 };
  const [c, g, a, f, e, d]: Chord[] = [
    ['c3', 'e4', 'g4', 'c5'],
    ['g2', 'd4', 'g4', 'b4'],
    ['a2', 'e4', 'a4', 'c5'],
    ['f2', 'f4', 'a4', 'c5'],
    ['e3', 'e4', 'g4', 'b4'],
    ['d3', 'f4', 'a4', 'd5'],
  ];
  // The g chord gets b2 for its bass, so the low line steps down c3, b2, a2; the cast is needed
  // because the spread leaves an ordinary array of strings.
  const verse = [c, ['b2', ...g.slice(1)] as Chord, a, f, c, e, f, g];
  const middle = [f, g, e, a, f, g, a, g];
  const last = [c, ['b2', ...g.slice(1)] as Chord, a, f, d, g, c, c];
  const chords = [...verse, ...middle, ...last];

  // These four bars open both `first` and `third`. Each of the three tunes must fill 8 bars, 32
  // beats: `play` reads `|` just like a comma and does not check bars, so one wrong length shifts
  // everything after it.
  const opening =
    'g5, e5 .5, d5 .5, c5, e5 | d5 .5, b4 .5, d5, g4 2 | a4 .5, c5 .5, e5, d5 .5, c5 .5, e5 | c5 1.5, a4 .5, f5, e5';
  const first = `${opening} | g5, e5 .5, d5 .5, c5, e5 | d5 .5, e5 .5, g5, b5 2 | a5 .5, g5 .5, f5 .5, e5 .5, d5, f5 | e5 .5, d5 .5, b4, g4, g4 .5, b4 .5`;
  const second =
    'a5 1.5, g5 .5, f5, a5 | g5 1.5, f5 .5, d5 2 | e5 1.5, d5 .5, b4, e5 | c6, b5 .5, a5 .5, e5 2 | a5 1.5, g5 .5, f5, c5 | b5, a5 .5, g5 .5, d5 2 | c5 .5, d5 .5, e5 .5, g5 .5, a5, e5 | d5, g5, b5, d6';
  const third = `${opening} | d5 .5, f5 .5, a5, g5 .5, f5 .5, d5 | b4 .5, d5 .5, g5, f5 .5, d5 .5, b4 | c5, e5 .5, g5 .5, c6 2 | - 2, g4 .5, a4 .5, b4 .5, d5 .5`;

  const lowLine = chords.map(([root]) => `${root} 1, - .5, ${root} .5, ${root} 1, - 1`).join(',');
  const chop = chords
    .map(([, ...notes]) => `- 1, ${notes.join('+')} 1, - 1, ${notes.join('+')} .5, ${notes.join('+')} .5`)
    .join(',');
  const long = chords.map(([, ...notes]) => `${notes.slice(0, 2).join('+')} 4`).join(',');
  const answer = middle
    .map(
      ([, low, mid, top]) =>
        `${low} .5, ${mid} .5, ${top} .5, ${mid} .5, ${low} .5, ${mid} .5, ${top} .5, ${mid} .5`,
    )
    .join(',');

  // 24 chords of four beats at 0.5 s make 48 s. `from` is in beats: 32 and 64 are the starts of
  // the second and third part, at 16 s and 32 s. Percussion has two steps a beat, so eight letters
  // are one bar and the clap's sixteen are two, hence 24 and 12 rounds.
  return loopOf(
    chords.length * 4 * band.beat,
    [play(band, first, bells, { strength: 0.55 }), 0.13],
    [play(band, first, marimba, { strength: 0.6 }), 0.26],
    [play(band, second, ocarina, { from: 32 }), 0.2],
    [play(band, third, ocarina, { from: 64 }), 0.17],
    [play(band, third, bells, { strength: 0.5, from: 64 }), 0.11],
    [play(band, answer, marimba, { from: 32, strength: 0.4 }), 0.12],
    [play(band, chop, ukulele, { strength: 0.5, short: 0.45 }), 0.2],
    [play(band, long, strings), 0.1],
    [play(band, lowLine, bass, { strength: 0.5, short: 0.7 }), 0.28],
    [beats(band, 'X...x...', 24, () => bassDrum(58)), 0.24],
    [beats(band, '..x...x.', 24, brush), 0.55],
    [beats(band, 'x.xxx.xX', 24, sleighBells), 0.25],
    [beats(band, '......x...x.....', 12, clap), 0.9],
  );
};

const shop = (): Sound => {
  // Swing delays notes on the half beat by 0.15 * 0.6 = 0.09 s, in tunes and percussion alike,
  // since both get this `band`.
  const band = { beat: 0.6, swing: 0.15 };
  const chords: Chord[] = [
    ['c3', 'e4', 'g4', 'b4'],
    ['a2', 'e4', 'g4', 'c5'],
    ['d3', 'f4', 'a4', 'c5'],
    ['g2', 'f4', 'b4', 'd5'],
    ['e3', 'd4', 'g4', 'b4'],
    ['a2', 'c#4', 'g4', 'b4'],
    ['d3', 'f4', 'a4', 'e5'],
    ['g2', 'f4', 'a4', 'b4'],
    ['f2', 'e4', 'a4', 'c5'],
    ['f2', 'd4', 'g#4', 'c5'],
    ['e3', 'd4', 'g4', 'b4'],
    ['d3', 'f4', 'a4', 'c5'],
  ];
  // No lengths are written, so each note lasts one beat, four to a bar.
  const walk =
    'c3, e3, g3, b3 | a3, g3, e3, c3 | d3, f3, a3, c4 | b3, a3, g3, f3 | e3, g3, b3, g3 | a3, g3, e3, c#3 | d3, e3, f3, a3 | g3, f3, d3, b2 | f3, a3, c4, a3 | f3, g#3, c4, g#3 | e3, g3, a3, c#3 | d3, f3, g3, b2';
  const tune =
    '- .5, e5 .5, g5, b5 .5, a5 1.5 | g5 .5, e5 1.5, - 2 | - .5, f5 .5, a5, c6 .5, b5 1.5 | a5 .5, f5 .5, d5 3 | - .5, d5 .5, g5, b5 .5, g5 1.5 | a5 .5, g5 .5, e5, c#5 2 | - 1, f5 .5, a5 .5, e6 1.5, d6 .5 | b5 .5, a5 .5, g5 3 | c6 1.5, a5 .5, e5 2 | c6 1.5, g#5 .5, d5 2 | b5 .5, g5 .5, d5, e5, c#5 | d5 .5, f5 .5, a5, g5 2';
  const comp = chords
    .map(([, ...notes], bar) => {
      // Bars count from 0: even ones put the chord at beats 0.5 and 2.5, odd ones at 0 and 1.5.
      const chord = notes.join('+');
      return bar % 2 ? `${chord} 1, - .5, ${chord} 1, - 1.5` : `- .5, ${chord} 1, - 1, ${chord} .5, - 1`;
    })
    .join(',');
  return loopOf(
    chords.length * 4 * band.beat,
    [play(band, tune, vibraphone, { strength: 0.5 }), 0.2],
    [play(band, comp, ukulele, { strength: 0.3, short: 0.6 }), 0.24],
    [play(band, comp, marimba, { strength: 0.3 }), 0.08],
    [play(band, walk, bass, { strength: 0.45, short: 0.85 }), 0.25],
    [beats(band, '..X...X.', 12, clap), 0.7],
    [beats(band, 'x.xxx.xx', 12, brush), 0.34],
    [beats(band, 'x...x...', 12, () => bassDrum(54)), 0.16],
  );
};

export default recorded({ 'menu-music': menu, 'shop-music': shop });
