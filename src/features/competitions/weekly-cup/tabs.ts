// The weekly cup's board, prizes and rules.
import { cupIconPic } from '../../../items/cups/pictures.ts';
import { boardPrizeTiles } from '../../../panels/boards/prize-tiles.ts';
import type { BoardResult, RankingRow } from '../../../panels/boards/rows.ts';
import type { BoardPlayer } from '../../../rules/contests/boards.ts';
import type { CupRow, CupView } from '../../../rules/contests/cup.ts';
import type { PrizePart } from '../../../rules/money/rewards.ts';
import { textCatalogue } from '../../../text/index.ts';
import { groupedNumber, signedText } from '../../../ui/index.ts';
import { capsLabel, div, head, prose, ruleRows, scroller, small } from '../frame/parts.ts';
import { placeCard, prizeAmountText, tilesLine } from '../frame/tiles.ts';
import { placeTrophyPic } from './cup-tab.ts';
import { cupHasTeams, topThreePrizes } from './rules.ts';

const { tour } = textCatalogue;

const placeTiles = ({ place, prize }: CupRow, cupModel: number | null) => {
  const tiles = boardPrizeTiles(prize, place === 2 || place === 3 ? place : null);
  return place === 1
    ? [{ key: 'cup', pic: cupIconPic(cupModel), amount: null, alt: tour.cup.theCup }, ...tiles]
    : tiles;
};

export const cupBoardRows = (
  { rows, me }: { rows: CupRow[]; me: CupRow | null },
  cupModel: number | null,
  viewer: BoardPlayer | null,
): BoardResult => {
  const unplaced = { rank: 0, rankText: '–', me: true, zone: null, held: null, prize: [] };
  const rowOf = (row: CupRow): RankingRow => ({
    ...unplaced,
    me: row.player.id === me?.player.id,
    player: row.player,
    score: groupedNumber(row.points),
    gd: signedText(row.goalDiff),
    note: row.place > 0 ? null : tour.board.notPlayed,
    ...(row.place > 0 && { rank: row.place, rankText: String(row.place), prize: placeTiles(row, cupModel) }),
  });
  return {
    rows: rows.filter(({ place, player }) => place > 0 && player.id !== null).map(rowOf),
    pinned: me
      ? rowOf(me)
      : viewer && { ...unplaced, player: viewer, score: '–', note: tour.board.notJoined },
  };
};

export const prizesTab = (cup: CupView) => {
  const words = tour.prizes;
  const others = cup.prizes.filter(({ to }) => to > 3);
  const gold: PrizePart[] =
    cup.playedGold > 0 ? [{ kind: 'currency', currency: 'gold', amount: cup.playedGold }] : [];
  const forAll = [
    { label: words.played, parts: gold },
    { label: words.treat, parts: cup.treat ?? [] },
    { label: words.teamBonus, parts: cup.bestTeamBonus ?? [] },
  ].filter(({ parts }) => parts.length > 0);
  return [
    head(words.title, small(words.sub)),
    scroller(
      '',
      div(
        'tr-three',
        topThreePrizes(cup).map(({ place, parts }) => placeCard(place, placeTrophyPic(place, cup), parts)),
      ),
      others.length > 0 && capsLabel(words.others),
      others.map(({ from, to, parts }) => tilesLine(tour.places(Math.max(4, from), to), parts)),
      forAll.length > 0 && capsLabel(words.everyone),
      forAll.map(({ label, parts }) => tilesLine(label, parts)),
      prose(words.trophies, 'soft small'),
    ),
  ];
};

export const rulesTab = (cup: CupView) => {
  const words = tour.rules;
  const { rules, stadium } = cup;
  const lines = ruleRows([
    words.week,
    words.join(prizeAmountText(rules.joinPrice)),
    words.start(rules.start),
    words.winLoss(rules.win, rules.loss),
    rules.robotHalf && words.robot,
    words.match(stadium.fee, stadium.prize),
    rules.tickets !== undefined && words.tickets(rules.tickets),
    words.order,
    cupHasTeams(cup) && words.teams,
    rules.minLevel > 1 && words.level(rules.minLevel),
  ]);
  return [head(words.title), scroller('', div('tr-card', lines))];
};
