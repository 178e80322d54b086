// The line above a board that says what it is about.
import { boardLine } from '../../../panels/boards/words.ts';
import { levelRequired } from '../../../panels/level-required.ts';
import {
  arenaAccess,
  type BoardId,
  type BoardScope,
  type HallOfFameReply,
} from '../../../rules/competitions/boards.ts';
import type { Shell } from '../../../shell/context.ts';
import { textCatalogue } from '../../../text/index.ts';
import { bar, type Child } from '../../../ui/index.ts';
import { bold, div, prose, sign, tappable, toneChip } from '../frame/parts.ts';

const { boards, kit, lobbyHome, leagueScreenTexts: words } = textCatalogue;

/**
 * Returns loose parts when the arena is open and one tappable door when it is not; `heroLine`
 * passes on either as it is. On the week board `seasonPill` is false and stands for no chip, which
 * lets both branches list it without a test of their own.
 */
const arenaDoor = ({ me, status }: Shell['session'], season: boolean) => {
  const { open, level, myLevel, share } = arenaAccess(me, status?.config.toparena);
  const seasonPill = season && toneChip('dim', words.arenaSeasonPill);
  if (open) {
    const line = season ? boards.line.toparenaSeason : boards.arena.open;
    return [toneChip('green', sign('crown'), words.arenaOpenPill), seasonPill, prose(line, 'grow small')];
  }
  const feature = boards.toparena;
  // The dialog gets a level of at least 1: with `myLevel` 0 it is told 1, while the line on the
  // door gets the 0 unchanged. `share` sets the bar as it comes from `arenaAccess`.
  return tappable(
    { class: 'bd-door', 'aria-label': kit.levelRequired.titleWith(feature, level) },
    () => levelRequired({ feature, need: level, have: Math.max(1, myLevel), ...kit.levelRequired.topArena }),
    toneChip('amber', sign('lock'), words.arenaLockedPill(level)),
    seasonPill,
    div(
      'col grow',
      prose(boards.arena.needsLevel(level, myLevel), 'small'),
      bar(share, { color: 'yellow' }).el,
    ),
  );
};

/**
 * Pairs the name of a competition with its three weights in one chip: weights of 5, 3 and 1 read
 * "5 / 3 / 1". The chips keep the order of `named`.
 */
const weightChips = ({ weights }: HallOfFameReply) => {
  const named: [string, number[]][] = [
    [boards.toparena, weights.toparena],
    [boards.rail.league, weights.league],
    [lobbyHome.figures.cup.name, weights.goalrush],
    [boards.wincoin, weights.wincoin],
  ];
  return div(
    'tr-chips grow',
    named.map(([name, three]) => toneChip('dim', name, bold(three.join(' / ')))),
  );
};

/** Makes the line for a board. The leagues' pages have none. */
export const heroLine = (
  session: Shell['session'],
  board: BoardId,
  scope: BoardScope,
  hall: HallOfFameReply | null,
): Child => {
  const line = prose(boardLine(board, scope), 'grow small');
  switch (board) {
    case 'toparena_week':
    case 'toparena_season':
      // While the connection is lost, nobody knows whether it is open to the player.
      return session.me ? arenaDoor(session, board === 'toparena_season') : line;
    case 'wincoin_week':
    case 'wincoin_season':
      return [toneChip('amber', sign('star'), words.winCoinBadge), line];
    case 'hall_of_fame':
      // `hall` is null until a hall reply is there, so the plain line stands in for the weights.
      // The badge shows in both cases.
      return [toneChip('gold', sign('crown'), words.hofWeightsBadge), hall ? weightChips(hall) : line];
    case 'past_seasons':
      return [toneChip('gold', sign('crown'), words.pastSeasonsBadge), line];
    default:
      return null;
  }
};
