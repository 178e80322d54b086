// The weekly cup's prizes and rules.
import type { CupView } from '../../../rules/competitions/cup.ts';
import type { PrizePart } from '../../../rules/money/rewards.ts';
import { textCatalogue } from '../../../text/index.ts';
import { capsLabel, div, head, prose, ruleRows, scroller, small } from '../frame/parts.ts';
import { placeCard, prizeAmountText, tilesLine } from '../frame/tiles.ts';
import { placeTrophyPic } from './cup-tab.ts';
import { cupHasTeams, topThreePrizes } from './rules.ts';

const { tour } = textCatalogue;

/**
 * Puts the first three places on cards, the lower bands on lines, and last what doesn't hang on a
 * place. A heading is left out when its list is empty.
 */
export const prizesTab = (cup: CupView) => {
  const words = tour.prizes;
  // A band that reaches past the podium counts here too: one from 3 to 5 gives third place its
  // card through topThreePrizes, and the Math.max below makes its line read 4 to 5.
  const others = cup.prizes.filter(({ to }) => to > 3);
  // Without gold the list stays empty, and the filter below drops the row with its label.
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
  // Rows that don't apply are passed as false. Tickets are tested against undefined, so 0 still
  // gets its row, while a lowest level of 1 gets none.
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
