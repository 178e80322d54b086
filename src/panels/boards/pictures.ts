import { clamp } from '../../base/numbers.ts';
import { ownEntry } from '../../base/own-entry.ts';
import { LEAGUES } from '../../rules/competitions/leagues.ts';
import { iconArt } from '../rewards/pictures.ts';

const cupArt = (name: string) => iconArt('cups', name);

const leagueTiers = { park: 'second', pro: 'first', champion: 'prime', top: 'master' };

/**
 * The pictures of a league's cup, by the league's id or its tier's name. `turn` holds the frames of
 * the turning cup side by side.
 */
export const leaguePictures = (league?: string | null) => {
  const stadium = league === 'top' ? league : LEAGUES.find(({ id }) => id === league)?.stadiumId;
  const tier = Object.values(leagueTiers).find(word => word === league) ?? leagueTiers[stadium ?? 'park'];
  return { picture: cupArt(`league-${tier}`), turn: cupArt(`league-${tier}-turn`) };
};

const heldCups = {
  league1: 'league-second',
  league2: 'league-first',
  league3: 'league-prime',
  league4: 'league-master',
  champions: 'champions-team',
  knockout: 'knockout-cup',
  fans: 'cup-02',
  goalrush: 'cup-07',
  wincoin: 'cup-08',
  season: 'cup-12',
  arena: 'cup-26',
  boss: 'cup-27',
  legend: 'cup-28',
  tipster: 'cup-29',
  streak: 'cup-30',
};

/** The picture of a cup that a player holds at present. */
export const cupPicture = (kind: string) => cupArt(ownEntry(heldCups, kind) ?? 'cup-default');

export const rankPicture = (place: number) => cupArt(`rank-${clamp(place, 1, 3)}`);
