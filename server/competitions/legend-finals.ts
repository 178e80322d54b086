// The famous finals, one a day.
import { dayMs } from '../../src/rules/calendar.ts';
import { itemSets } from '../locker/sets.ts';
import { slotOf } from '../locker/things.ts';

/**
 * Row order decides the day, since finalAt picks by day count modulo the number of rows. Adding a
 * row moves nearly every date: day 20000 falls on row 12 of 19, counted from 0, but on row 0 of
 * 20. A club code may stand in one row only, because finalWith takes the first row that holds it.
 */
const finals: [title: string, year: number, text: string, home: string, away: string][] = [
  ['Lantern Quay Final', 1958, 'Fog so thick that the keeper heard the goal.', 'lan', 'gal'],
  ['Copper Hill Final', 1962, 'Two down at dusk, three up by dark.', 'cop', 'gra'],
  ['Salt Harbour Final', 1966, 'The tide came in, and they played on.', 'sal', 'anc'],
  ['Crown Park Final', 1970, 'Did the ball cross the line?', 'cro', 'qua'],
  ['Fox Hollow Final', 1973, 'The smallest club, the longest night.', 'fox', 'ori'],
  ['Coral Bay Final', 1976, 'Nineteen penalties, and not one missed.', 'cor', 'dol'],
  ['Northlight Final', 1979, 'An orange ball in a white storm.', 'nor', 'sum'],
  ['Dragon Gate Final', 1982, 'One chip, and a whole town fell silent.', 'dra', 'fla'],
  ['Echo Valley Final', 1985, 'They still hear the crossbar ring.', 'ech', 'bad'],
  ['Oakfield Final', 1988, 'The keeper scored, then saved the last kick.', 'oak', 'map'],
  ['Raven Tower Final', 1991, 'The lights went out at five all.', 'rav', 'fal'],
  ['Tiger Coast Final', 1994, 'Forty degrees, and nobody sat down.', 'tig', 'pan'],
  ['Willow Green Final', 1997, 'Two brothers, two shirts, one cup.', 'wil', 'ivy'],
  ['Meridian Final', 2000, 'The last kick of the old century.', 'mer', 'com'],
  ['Bridge End Final', 2003, 'Half the town on each bank of the river.', 'bri', 'bel'],
  ['Amber Town Final', 2006, 'A borrowed boot decided it.', 'amb', 'arr'],
  ['Lynx Forest Final', 2009, 'Three saves in a row by a boy of seventeen.', 'lyn', 'fer'],
  ['Violet Star Final', 2012, 'The curl that nobody can explain.', 'vio', 'jad'],
  ['Kingfisher Final', 2016, 'Post, bar, post, and in!', 'kin', 'hor'],
]; // biome-ignore format: a table

const clubOf = (id: string) => {
  // The lookup is asserted, so a code without its official- set throws as soon as its final is
  // asked for.
  const { name, items } = itemSets.find(set => set.id === `official-${id}`)!;
  // Keeps the set's order, and the first shirt matters: legend.ts shows it as the kit, dresses the
  // robot in it and puts it on the wheel.
  return { id, name, shirts: items.filter(item => slotOf(item) === 'shirt') };
};
export type Club = ReturnType<typeof clubOf>;

/**
 * The rest element gathers both club codes, home first. Every call builds new club objects, so
 * clubs from two calls are never equal by identity.
 */
const finalOf = ([title, year, text, ...clubs]: (typeof finals)[number]) => ({
  title,
  year,
  text,
  clubs: clubs.map(clubOf),
});

export const finalAt = (moment: number) => finalOf(finals[Math.floor(moment / dayMs) % finals.length]);

export const clubsAt = (moment: number) => finalAt(moment).clubs;

/** The final that a club plays in, on whichever day it is held. No club plays in two. */
export const finalWith = (club: string) => finalOf(finals.find(final => final.includes(club))!);
