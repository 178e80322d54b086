// What the monkey likes to do, and how often.
import type { RandomSource } from '../../src/sim/random.ts';

/** The greater the number, the more often. On the pitch it mostly swipes, in the lobby it also drags the row along. */
const whims = {
  tap: { pitch: 40, lobby: 140, elsewhere: 140 },
  flick: { pitch: 80, lobby: 2, elsewhere: 2 },
  tapAnywhere: { pitch: 14, lobby: 14, elsewhere: 14 },
  drag: { pitch: 24, lobby: 60, elsewhere: 24 },
  back: { pitch: 2, lobby: 8, elsewhere: 8 },
  key: { pitch: 5, lobby: 5, elsewhere: 5 },
  cut: { pitch: 1.5, lobby: 1.5, elsewhere: 1.5 },
  reload: { pitch: 1.5, lobby: 1.5, elsewhere: 1.5 },
};

export type Whim = keyof typeof whims;

const placeOf = (screen: string) => {
  if (screen === 'match' || screen === 'practice') return 'pitch';
  return screen === 'lobby' ? 'lobby' : 'elsewhere';
};

export const drawWhim = (random: RandomSource, screen: string, mayReload: boolean): Whim => {
  const place = placeOf(screen);
  const wanted = (Object.keys(whims) as Whim[]).filter(whim => mayReload || whim !== 'reload');
  let left = random.next() * wanted.reduce((sum, whim) => sum + whims[whim][place], 0);
  return wanted.find(whim => (left -= whims[whim][place]) < 0) ?? 'tap';
};
