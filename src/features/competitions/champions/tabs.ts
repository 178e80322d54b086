// The Champions Tournament's bets, board, prizes and rules.
import { cupPicture, rankPicture } from '../../../panels/boards/pictures.ts';
import { openCard } from '../../../panels/player-card.ts';
import { translateTeamName } from '../../../panels/team-emblem.ts';
import type {
  ChampionsBoardRow,
  ChampionsRow,
  ChampionsView,
} from '../../../rules/competitions/champions.ts';
import { textCatalogue } from '../../../text/index.ts';
import { button, flag, groupedNumber, spacer, stateNote } from '../../../ui/index.ts';
import {
  bold,
  classes,
  div,
  fittedName,
  head,
  laterNote,
  prose,
  rankBadge,
  ruleRows,
  scroller,
  sign,
  small,
  span,
  tappable,
  toneChip,
} from '../frame/parts.ts';
import { placeCard, prizeAmountText, tilesLine } from '../frame/tiles.ts';
import { emptyEmblem, teamEmblem } from './emblem.ts';

const { tour } = textCatalogue;
const words = tour.champs;

type Slip = {
  picked: ChampionsRow | undefined;
  amount: number;
  pick(team: string): void;
  step(way: 1 | -1): void;
  place(button: HTMLElement): void;
};

export const bettingPanel = ({ finalists, rules }: ChampionsView, clock: HTMLElement, slip: Slip) => {
  const { picked, amount } = slip;
  const odds = picked?.odds ?? rules.betOdds;
  const choice = (row: ChampionsRow) =>
    tappable(
      {
        class: classes('tr-choice across', row === picked && 'on'),
        role: 'radio',
        'aria-checked': String(row === picked),
      },
      () => slip.pick(row.team.id),
      teamEmblem(row.team),
      div(
        'ch-team grow',
        fittedName(translateTeamName(row.team.name)),
        small(tour.points(groupedNumber(row.pool))),
        row.totalBet > 0 && small(words.totalBet(groupedNumber(row.totalBet))),
      ),
      row.odds !== undefined && toneChip('gold', `× ${row.odds}`),
    );
  const choices = Object.assign(scroller('tr-two ch-bets', finalists.map(choice)), {
    role: 'radiogroup',
    ariaLabel: words.betTitle,
  });
  const stepper = (label: string, way: 1 | -1) =>
    tappable({ class: 'tr-stepper', 'data-tap-free': true }, () => slip.step(way), label);
  const locked = picked ? null : words.betPick;
  return [
    head(words.betTitle, spacer(), clock),
    prose(words.betNote(odds), 'soft small'),
    choices,
    div(
      'tr-foot',
      stepper('−', -1),
      span('tr-figure', groupedNumber(amount)),
      stepper('+', 1),
      span('grow green', words.betPays(groupedNumber(Math.floor(amount * odds)))),
      button(words.betGo, { kind: 'main', icon: 'cup', price: { gold: amount }, locked, onTap: slip.place }),
    ),
  ];
};

/** The picture and the name of whoever stands in a row. */
const whoIn = ({ team, player }: ChampionsBoardRow) => {
  if (team) return { mark: teamEmblem(team), name: translateTeamName(team.name) };
  if (player) return { mark: flag(player.nation), name: player.name };
  return { mark: emptyEmblem(), name: '' };
};

const boardRow = (row: ChampionsBoardRow) => {
  const { rank, player, members, me, score } = row;
  const { mark, name } = whoIn(row);
  const cls = classes('tr-row', me && 'me');
  const cells = [
    rankBadge(rank),
    mark,
    fittedName(name),
    spacer(),
    members !== undefined && toneChip('dim', sign('friends'), members),
    bold(tour.points(groupedNumber(score))),
  ];
  return player
    ? tappable({ class: cls }, tapped => openCard(tapped, { seed: player }), cells)
    : div(cls, cells);
};

export const boardList = ({ on, rows }: { on: boolean; rows: ChampionsBoardRow[] }) => {
  if (!on) return laterNote();
  return rows.length > 0 ? scroller('tight', rows.map(boardRow)) : stateNote('podium', words.boardEmpty);
};

export const prizesTab = ({ prizes }: ChampionsView) => [
  head(tour.prizes.title, small(words.prizesTitle)),
  scroller(
    'tr-fill',
    div(
      'tr-three',
      prizes
        .slice(0, 3)
        .map((parts, index) =>
          placeCard(index + 1, index === 0 ? cupPicture('champions') : rankPicture(index + 1), parts),
        ),
    ),
    prizes.slice(3).map((parts, index) => tilesLine(tour.place(index + 4), parts)),
    prose(words.prizesNote, 'soft small'),
  ),
];

export const rulesTab = ({ rules }: ChampionsView) => {
  const { dayNames, rules: lines } = words;
  const [firstDay, lastDay] = rules.poolDays.map(day => dayNames[day]);
  const [least, most] = [rules.minBet, rules.maxBet].map(amount =>
    prizeAmountText({ currency: 'gold', amount }),
  );
  const rows = ruleRows([
    lines.week,
    lines.signup,
    lines.pool(firstDay, lastDay, rules.pointsPerson, rules.pointsRobot),
    words.leagueTicketNote(rules.pointsPerson, rules.pointsRobot),
    words.topFiveCount(rules.best),
    rules.betsOn ? lines.bets(dayNames[rules.betDay], least, most, rules.betOdds) : words.betsClosedNote,
    lines.final(dayNames[rules.finalDay]),
    lines.over,
    lines.roster,
  ]);
  return [head(words.rulesTitle), scroller('', div('tr-card', rows))];
};
