// What the cup's screens work out from the server's view. The prizes stand in server/competitions/cup.ts,
// the tickets in cup-standings.ts there, and the fee in src/rules/match/stadiums.ts.
import type { CupView } from '../../../rules/competitions/cup.ts';

export const cupHasTeams = ({ rules }: CupView) => rules.teams.length > 1;

/** What the main button does. */
export const cupActionKind = (cup: CupView) => {
  if (cup.state === 'announced') return 'announced';
  if (cup.state !== 'running') return cup.myPrize?.length ? 'inbox' : 'over';
  if (cup.me) return 'goIn';
  if (cup.locked && cup.locked.error !== 'notRunning') return 'refused';
  return cupHasTeams(cup) ? 'pickTeam' : 'join';
};

/** The fee for a match now. A player with cup tickets pays none. */
export const cupFeeNow = ({ me, stadium }: CupView) => (me?.ticketsLeft ? 0 : stadium.fee);

export const topThreePrizes = ({ prizes }: CupView) =>
  [1, 2, 3].flatMap(place => {
    const band = prizes.find(({ from, to }) => from <= place && place <= to);
    return band ? { place, parts: band.parts } : [];
  });

export const prizeItemIds = ({ prizes, treat, bestTeamBonus, myPrize }: CupView) => {
  const parts = [...prizes.map(band => band.parts), treat, bestTeamBonus, myPrize].flat();
  return [...new Set(parts.flatMap(part => (part?.kind === 'item' ? part.item : [])))];
};

export const cupTeamsByPlayers = ({ rules, teams }: CupView) =>
  rules.teams
    .map(team => ({ ...team, players: teams.find(count => count.team === team.id)?.players ?? 0 }))
    .sort((one, other) => other.players - one.players);

export const myLeagueNumber = ({ myGroup, me }: CupView) =>
  [myGroup?.league, me?.league].map(league => Number(/\d+/.exec(league ?? ''))).find(step => step >= 1) ??
  null;
