// How the player's bets and books have gone, and who has won most this week.
import type { BetRanking, MyBets } from '../../../rules/competitions/bets.ts';
import { textCatalogue } from '../../../text/index.ts';
import { button, type Child, clockWords, flag, groups, stateNote, tabs } from '../../../ui/index.ts';
import { ticking } from '../frame/clock.ts';
import {
  bold,
  capsLabel,
  classes,
  div,
  fittedName,
  prose,
  rankBadge,
  scroller,
  showPlayerMenu,
  sign,
  small,
  span,
  tappable,
  toneChip,
} from '../frame/parts.ts';
import { type BetDesk, cashAmount, tabHead } from './desk.ts';
import { weeklyTopCashPrize } from './rules.ts';
import { betMatchTitle, hostName, kickoffWords, oddsText, outcomeWords, ticketState } from './words.ts';

const words = textCatalogue.bet;

const sum = (label: string, cash: number) => span('bt-sum', small(label), cashAmount(cash));

/**
 * The common layout of bets and books. `kind` becomes a class name of the row, so it has to be one
 * of the words the styles know.
 */
const recordRow = (kind: string, title: Child, pills: string[], sums: Child, state: string) =>
  div(
    `tr-card across bt-record ${kind}`,
    div(
      'col grow',
      div('row', title),
      div(
        'tr-chips',
        pills.map(pill => toneChip('dim', pill)),
      ),
    ),
    div('col', div('row', sums), span('bt-state', state)),
  );

/**
 * Shows a bet as its stake, an arrow and an amount. That amount comes from `ticketState`: the
 * possible win while the bet is open, the stake after a refund and 0 after a loss.
 */
const ticketRow = (entry: MyBets['tickets'][number]) => {
  const { ticket, match, book } = entry;
  const { kind, text, out } = ticketState(entry);
  const pills = [outcomeWords(match, ticket.option), oddsText(book.odds[ticket.option]), hostName(book)];
  const sums = [
    sum(words.stakeWord, ticket.stake),
    '→',
    sum(ticket.refunded ? words.returnWord : words.payoutWord, out),
  ];
  // Compared with null because 0 is a real result, the win of the home team; a plain truth test
  // would hide it.
  const ended = match.result !== null && small(words.result(outcomeWords(match, match.result)));
  return recordRow(kind, [bold(betMatchTitle(match)), ended], pills, sums, text);
};

/**
 * The state of a book follows from `back` alone: null means that it hasn't been settled, and a
 * number is what came back out of the pool.
 */
const bookRow = ({ book: { pool, back }, match }: MyBets['books'][number], now: number) => {
  const when =
    match.result === null
      ? kickoffWords(match.kickoff, now)
      : words.result(outcomeWords(match, match.result));
  const sums = [sum(words.bankWord, pool), back !== null && ['→', sum(words.returnWord, back)]];
  const row = (kind: string, state: string) =>
    recordRow(kind, bold(betMatchTitle(match)), [words.yourBook, when], sums, state);
  if (back === null) return row('open', words.state.open);
  // A pool of 1000 with 800 back is shown as lost, with the difference of 200. With 1000 or 1150
  // back it counts as won, and the text gives the whole amount returned, not the gain.
  return back < pool
    ? row('lost', words.bookLost(groups(pool - back)))
    : row('won', words.bookBack(groups(back)));
};

export const mineTab = (desk: BetDesk, mine: MyBets, now: number, openBets: () => void) => {
  const { open, tickets, books } = mine;
  // The caption over the books is needed only to part them from the bets above; with just one kind
  // of row it's left out.
  const both = tickets.length > 0 && books.length > 0;
  return [
    tabHead(desk, words.mineTitle, {
      mark: 'tasks',
      tone: 'cyan',
      end: open > 0 && toneChip('cyan', words.activeCount(open)),
    }),
    tickets.length + books.length > 0
      ? scroller(
          '',
          tickets.map(ticketRow),
          both && capsLabel(words.hostedBooks),
          books.map(book => bookRow(book, now)),
        )
      : stateNote(
          'ticket',
          words.mineEmpty,
          button(words.rail.bet, { kind: 'buy', icon: 'ticket', onTap: openBets }),
        ),
  ];
};

/**
 * The player's own row and rows without a player id are plain elements, and the others open the
 * player menu when tapped.
 */
const rankRow = ({ rank, player, betsWon, winnings }: BetRanking['rows'][number], own: boolean) => {
  const cls = classes('tr-row bt-rank', own && 'me');
  const cells = [
    rankBadge(rank),
    span('row', flag(player.nation), fittedName(own ? words.you : player.name)),
    bold(groups(betsWon)),
    cashAmount(winnings),
  ];
  return own || player.id === null
    ? div(cls, cells)
    : tappable({ class: cls }, row => showPlayerMenu(player, row), cells);
};

/**
 * `endsAt` is in milliseconds on the same clock as the `now` given to `rankTab`, since the
 * countdown is their difference.
 */
export type DatedRanking = BetRanking & { endsAt: number };

/**
 * `now` is a function and not a number because the countdown asks for the time again while it
 * runs.
 */
export const rankTab = (desk: BetDesk, ranking: DatedRanking, now: () => number, reload: () => void) => {
  const { chosen } = desk;
  const { rows, me } = ranking;
  const chooseScope = (index: number) => {
    // The index follows the order of the tabs below: 0 is everyone, 1 is friends. The scope has to
    // be stored before `reload`, which fetches the ranking for the stored scope.
    chosen.scope = index === 1 ? 'friends' : 'all';
    reload();
  };
  const scopes = tabs([words.scope.all, words.scope.friends], chooseScope, chosen.scope === 'all' ? 0 : 1);
  // In the friends' list the first row's prize is for that player's place among all, so not the top prize.
  const topPrize = chosen.scope === 'all' ? weeklyTopCashPrize(rows) : null;
  // `me` is an index into `rows`, not a rank, so 0 is valid and means the first row.
  const own = me === null ? null : rows[me];
  // A row whose rank doesn't fit its position stands outside the run of top places. Rank 57 at
  // index 20 isn't 21, so that row is pinned below the list; rank 3 at index 2 stays where it is.
  // Friends are ranked among all players, so there the comparison would say nothing.
  const pinned = chosen.scope === 'all' && own && own.rank !== rows.indexOf(own) + 1 ? own : null;
  // Rows are compared by identity, which works because `own` and `pinned` are taken from `rows`
  // itself. The pinned row is left out here so that it doesn't appear twice.
  const listed = rows.filter(row => row !== pinned).map(row => rankRow(row, row === own));
  return [
    tabHead(desk, words.rankTitle, { mark: 'podium', tone: 'amber', end: scopes.el }),
    div(
      'tr-card accent across',
      sign('cup'),
      prose(topPrize ? words.weeklyPrizeTop(groups(topPrize)) : words.weeklyPrize, 'grow small'),
      toneChip(
        'cyan',
        sign('clock'),
        ticking(() => words.endsIn(clockWords(ranking.endsAt - now()))),
      ),
    ),
    div(
      'bt-rank cols',
      Object.values(words.cols).map(title => capsLabel(title)),
    ),
    rows.length > 0 ? scroller('tight', listed) : stateNote('podium', words.rankEmpty),
    pinned && [div('tr-gap', '• • •'), rankRow(pinned, true)],
  ];
};
