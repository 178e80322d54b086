import type { SeatPlayer } from '../../src/net/match/messages.ts';

/** People who never sleep: they fill up lobbies and play whoever finds nobody else. */
const people = `
  Mateus br, Lotte nl, Kwame gh, Ingrid no, Tariq ma, Sofía es, Jonas de, Aiko jp, Deniz tr, Chloé fr,
  Viktor cz, Amara ng, Luca it, Zofia pl, Omid ir, Freya dk, Diego mx, Leila tn, Callum gb, Nadia ro,
  Santi ar, Minh vn, Elif tr, Bruno pt, Katya bg, Samir eg, Hanna fi, Tomás cl, Yuna kr, Andrei ro,
  Marta hr, Kofi gh, Astrid se, Emre tr, Paloma co, Felix at, Noor ae, Ivana rs, Jamal us, Greta ch`
  .split(',')
  .map(entry => entry.trim().split(' '));

export const robotCount = people.length;

/** The same person for the same number, a little below the level of the player who meets him. */
export const robotOf = (robotId: number, nearLevel: number) => {
  const [name, nation] = people[robotId % people.length];
  return { robotId, name, nation, level: Math.max(1, nearLevel - (robotId % 3)), outfit: [] as string[] };
};

export const robotSeat = (robotId: number, nearLevel: number): SeatPlayer => ({
  id: null,
  ...robotOf(robotId, nearLevel),
  winRate: 35 + ((robotId * 7) % 30),
});

export const coachSeat: SeatPlayer = {
  id: null,
  robotId: 0,
  // Screens know him by exactly this name.
  name: 'Coach',
  nation: null,
  level: null,
  winRate: null,
  outfit: [],
};
