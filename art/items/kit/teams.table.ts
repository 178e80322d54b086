// The kits of clubs and national teams, from their colours.
import { clubNames } from '../../../src/text/words/club-names.ts';
import { type ClubCode, clubs } from '../clubs.table.ts';
import type { Palette } from '../row.ts';
import type { KitLook } from './look.ts';

/**
 * An away kit takes pattern `turn % 9` and cut `turn % 4`; as 9 and 4 share no divisor, a pair
 * comes back only after 36 clubs. Turn 10 gives `twinStripe` with `polo:3 trim:3 shorts:3`.
 */
const awayPatterns = [
  'yoke',
  'twinStripe',
  'pinstripes+',
  'shoulders',
  'swoosh',
  'sides',
  'foot',
  'halftone',
  'twinSash',
];
const awayCuts = ['polo trim', 'sleeves vNeck trim:3', 'polo:3 trim:3 shorts:3', 'sleeves:3 trim shorts'];
const keeperPatterns = [
  'shards+',
  'chevrons+',
  'halftone+',
  'diagonals+',
  'rings+',
  'waves+',
  'fade+',
  'zigzag+',
];
/** A keeper's colours must differ from those of everybody else on the pitch. */
const keeperColours = ['#8ce62a', '#ff5aa8', '#ffe11f', '#22d6c4', '#a86aff', '#ff7a1f', '#3c4252'];

export const keeperKit = (colours: Palette, pattern: string, badge = 'badge'): KitLook => ({
  colours,
  paint: `${pattern} trim piping ${badge}`,
  wear: 'sleeves:print cuffs:2',
});

/**
 * The piping gets another colour number than the shorts: 1 when they have 2, otherwise 2.
 */
export const nationKit = (colours: Palette, pattern: string, shorts: string): KitLook => ({
  colours,
  paint: `${pattern} trim shorts:${shorts} piping:${shorts === '2' ? 1 : 2} badge:3,2`,
});

export const clubKit = (code: ClubCode, shirt: 'home' | 'away' | 'keeper'): KitLook => {
  const { colours, pattern } = clubs[code];
  const [first, second, third] = colours;
  // The club's place in the table picks its keeper and away kits and its home collar, so a club
  // inserted higher up changes the kits of those below it.
  const turn = Object.keys(clubs).indexOf(code);
  const crest = `crest_${code}`;
  if (shirt === 'keeper')
    return keeperKit(
      [keeperColours[turn % keeperColours.length], first, second],
      keeperPatterns[turn % keeperPatterns.length],
      crest,
    );
  if (shirt === 'home') {
    return { colours, paint: `${pattern} ${turn % 2 ? 'vNeck:3' : ''} trim:3 shorts piping:1 ${crest}` };
  }
  const name = clubNames[code].split(' ')[0].toUpperCase();
  // Away swaps the first two club colours, so the home shirt's second colour becomes the main one.
  return {
    colours: [second, first, third],
    paint: `${awayPatterns[turn % awayPatterns.length]} ${awayCuts[turn % awayCuts.length]} piping word_${name}:white,black ${crest}`,
  };
};
