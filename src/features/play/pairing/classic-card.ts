import { captainBadge } from '../../../match/face-off/card.ts';
import { modeChipText } from '../../../match/terms.ts';
import type { MatchWelcome } from '../../../rules/match/messages.ts';
import type { MatchedSeat, MatchMode, SeatPlayer } from '../../../rules/match/seats.ts';
import { textCatalogue, translateName } from '../../../text/index.ts';
import { COIN, chip, h, initial, on, tag } from '../../../ui/index.ts';
import { noTicketWords } from './terms.ts';

const longNameFrom = 13;

const known = (texts: Record<string, string>, key: string | null | undefined) =>
  key && Object.hasOwn(texts, key) ? texts[key] : undefined;

type HeadingInput = {
  /** The stadium's name. */
  stadium: string;
  mode: MatchMode | null;
  asked?: MatchMode;
  expect?: MatchMode;
  welcome?: MatchWelcome | null;
  cupName?: string;
};

export const pairingHeading = ({ stadium, mode: current, asked, expect, welcome, cupName }: HeadingInput) => {
  const { online } = textCatalogue;
  const mode = welcome?.mode ?? current ?? (asked === 'cup' ? asked : expect);
  const title = welcome ? modeChipText(welcome) : (known(online.mode, mode) ?? online.pairingTitle);
  if (mode === 'cup' && cupName) return { title, sub: online.pairingCupSub(translateName(cupName), stadium) };
  return { title, sub: !mode || mode === 'normal' ? online.pairingSub(stadium) : stadium };
};

const classicVsSide = (seat: SeatPlayer, hue: number, onTap?: () => void) => {
  const { online } = textCatalogue;
  const { name, level, winRate, streak = 0, tags = [] } = seat;
  const marks = [
    ...tags.map(key => tag(known(online.tags, key) ?? key, 'official')),
    streak >= 2 && tag(online.streak(streak), 'gold'),
    captainBadge(seat),
  ].filter(Boolean);
  const el = h(
    onTap ? 'button' : 'div',
    { class: 'pv-flat-side', type: onTap && 'button', style: { '--hue': hue } },
    h('i', { class: 'pv-flat-figure' }, initial(name)),
    h(
      'b',
      { class: `pv-name live-ellipsis${name.length >= longNameFrom ? ' long' : ''}`, dir: 'auto' },
      name,
    ),
    h(
      'div',
      { class: 'pv-flat-facts small soft' },
      level !== null && h('span', null, online.levelShort(level)),
      h('span', null, winRate === null ? online.noWinRate : online.winRate(Math.round(winRate))),
    ),
    marks.length > 0 && h('div', { class: 'pv-flat-facts' }, marks),
  );
  if (onTap) on(el, 'tap', onTap);
  return el;
};

export const classicVsCard = (matched: MatchedSeat, stadiumLine: Node, onOpponent: () => void) => {
  const { online } = textCatalogue;
  const noTicket = noTicketWords(matched);
  return h(
    'div',
    { class: 'pv-flat-card' },
    classicVsSide(matched.me, 220),
    h(
      'div',
      { class: 'pv-flat-middle es-prose' },
      h('b', { class: 'pv-seal pv-flat-vs' }, online.vs),
      matched.prize > 0 && chip(online.prize(matched.prize), { lead: COIN }),
      stadiumLine,
      noTicket && h('small', { class: 'magenta' }, noTicket),
    ),
    classicVsSide(matched.opponent, 20, onOpponent),
  );
};

/** The player's stats as they count in this match, and beside them what they would be without the league's cap. */
export const countedStatsRow = ({ counted, total }: MatchWelcome['myStats']) => {
  const { online } = textCatalogue;
  const stats = ['attack', 'curve', 'defence'] as const;
  const isCut = (stat: (typeof stats)[number]) => counted[stat] !== total[stat];
  const cells = stats.map(stat =>
    h(
      'span',
      { class: `pv-stat ${stat}` },
      h('b', null, Math.round(counted[stat]), isCut(stat) && h('s', null, Math.round(total[stat]))),
      h('small', null, online.stats[stat]),
    ),
  );
  return h(
    'div',
    { class: 'pv-flat-stats' },
    h('div', { class: 'pv-stats' }, cells),
    stats.some(isCut) && h('small', { class: 'soft' }, online.statsCounted),
  );
};
