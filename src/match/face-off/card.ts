import './card.css';
import type { Api } from '../../net/api.ts';
import { nameInMatch } from '../../panels/person-name.ts';
import { translateTeamName } from '../../panels/team-emblem.ts';
import type { SeatPlayer } from '../../rules/match/seats.ts';
import type { PlayerStats } from '../../sim/stat-curves.ts';
import { textCatalogue } from '../../text/index.ts';
import { type Child, h, raw } from '../../ui/element.ts';
import { icon } from '../../ui/icons.ts';
import { fitName, namesTogether } from '../../ui/values/names.ts';
import { itemBadge } from '../../ui/widgets/badges.ts';
import { flag } from '../../ui/widgets/flags.ts';
import { tag } from '../../ui/widgets/pills.ts';

/** The captain's badge, for a player whose captain's shirt is hidden under a skin. */
export const captainBadge = ({ look }: Pick<SeatPlayer, 'look'>) => {
  if (!look?.shirt?.skin || look.shirt.underlyingTier !== 'captain') return null;
  const badge = itemBadge('captain');
  badge.classList.add('pv-vs-cap');
  badge.dataset.skinnedCaptain = '1';
  return badge;
};

export const levelFact = (level: number | null) =>
  level !== null && h('span', { class: 'pv-level' }, raw(icon('star')), level);

export const streakFact = (streak: number, stadium: string) =>
  h('span', { class: 'pv-streak' }, h('i', { 'data-stadium': stadium }, textCatalogue.lobbyHome.win), streak);

export const seatName = (name: string) =>
  h('b', { class: 'pv-name live-ellipsis', dir: 'auto' }, fitName(h('span', null, name), name));

const pairName = (names: readonly string[]) => h('b', { class: 'pv-name pv-pair' }, namesTogether(names));

/** A side of a match. `names` has both its players, where two play together. */
export type SideSeat = SeatPlayer & { names?: readonly string[] };

export type VsSide = {
  side: 'left' | 'right';
  seat: SideSeat;
  stadium: string;
  stats?: PlayerStats | null;
  /** null for two players who stand together, each from a team of their own. */
  team?: string | null;
  /** Shown in place of team and stats. */
  boss?: string;
};

const statTile = (stat: keyof PlayerStats, stats: VsSide['stats']) =>
  h(
    'span',
    { class: `pv-stat ${stat}` },
    h('b', null, stats ? Math.round(stats[stat]) : '–'),
    h('small', null, textCatalogue.online.stats[stat]),
  );

export const vsBlock = ({ side, seat, stadium, stats, team, boss }: VsSide) => {
  const { names, nation, level, streak = 0 } = seat;
  const facts = h(
    'div',
    { class: 'pv-facts' },
    levelFact(level),
    streak > 0 && streakFact(streak, stadium),
    captainBadge(seat),
  );
  const head = h(
    'div',
    { class: 'pv-vs-head' },
    !boss && flag(nation),
    names ? pairName(names) : seatName(nameInMatch(seat)),
    facts,
  );
  if (boss) return h('div', { class: `pv-vs-block ${side} boss` }, head, tag(boss, 'gold'));
  return h(
    'div',
    { class: `pv-vs-block ${side}` },
    head,
    team !== null &&
      h(
        'div',
        { class: 'pv-team' },
        raw(icon('shield')),
        h('span', null, team ? translateTeamName(team) : textCatalogue.pairingVs.noTeam),
      ),
    h(
      'div',
      { class: 'pv-stats' },
      statTile('attack', stats),
      statTile('defence', stats),
      statTile('curve', stats),
    ),
  );
};

/**
 * Asks for what a seat doesn't say of its player, such as the team. Gives null for bosses and legends, and when no
 * answer comes.
 */
export const askAboutRival = async (api: Pick<Api, 'call'>, { id, robotId }: SeatPlayer, stadium: string) => {
  if (!id && robotId === undefined) return null;
  const params = { who: id ?? `robot-${robotId}` };
  return api.call('GET /lobby/card/:who', { params, query: { stadium } }).catch(() => null);
};

/** Lies over the split picture: the seam, who stands on each side of it, and what they play for. */
export const vsCard = () => {
  const blocks = {
    left: h('div', { class: 'pv-vs-side left' }),
    right: h('div', { class: 'pv-vs-side right' }),
  };
  const stake = h('div', { class: 'pv-stake es-prose' });
  const el = h(
    'div',
    { class: 'pv-vs' },
    h('i', { class: 'pv-cut' }),
    h('b', { class: 'pv-seal pv-vs-badge' }, textCatalogue.pairingVs.vs),
    blocks.left,
    blocks.right,
    stake,
  );
  return {
    el,
    setSide: (side: VsSide) => blocks[side.side].replaceChildren(vsBlock(side)),
    setStake: (...lines: Child[]) => stake.replaceChildren(h('div', null, lines)),
  };
};
