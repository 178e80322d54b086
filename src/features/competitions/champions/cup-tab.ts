/*
 * Builds the first tab of the teams' champions from one server view: the steps of the tournament,
 * the table, the player's team and the main button. The phase decides nearly everything, from the
 * marked step to which teams and points are listed. Nothing is kept here between draws, and taps
 * go out through the `actions` of the screen.
 */
import { translateTeamName } from '../../../panels/team-emblem.ts';
import type { ChampionsPhase, ChampionsRow, ChampionsView } from '../../../rules/competitions/champions.ts';
import { dotted, oneLine, textCatalogue } from '../../../text/index.ts';
import { button, groupedNumber, spacer } from '../../../ui/index.ts';
import type { TourTab } from '../frame/page.ts';
import {
  bold,
  capsLabel,
  classes,
  div,
  fittedName,
  head,
  helpButton,
  prose,
  rankBadge,
  scroller,
  sign,
  small,
  span,
  tappable,
} from '../frame/parts.ts';
import { prizeTilesView } from '../frame/tiles.ts';
import { emptyEmblem, teamEmblem } from './emblem.ts';
import { finalistsFixed, mayBet, phasesPast } from './rules.ts';

type Actions = { openTab(tab: TourTab): void; openBets(): void; open(feature: 'team' | 'teamFind'): void };

const words = textCatalogue.tour.champs;
const listedTeams = 4;

const timeline = ({ phase, rules }: ChampionsView) => {
  const step = (key: ChampionsPhase & keyof typeof words.stepNames, days: string, about: string) => {
    // In the phase `final`, `pool` is 2 steps past and `bets` 1, so both are done, and `final` is
    // 0, so it is now. A negative result means the step is still to come and gets neither class.
    const past = phasesPast(phase, key);
    return div(
      classes('ch-step', past === 0 && 'now', past > 0 && 'done'),
      div(
        'ch-step-name',
        past > 0 && sign('check'),
        bold(words.stepNames[key]),
        span('small', past === 0 ? oneLine([days, words.now], '') : days),
      ),
      prose(about, 'small'),
    );
  };
  const poolDays = oneLine(
    rules.poolDays.map(day => words.days[day]),
    ' – ',
  );
  // The betting step is shown only when the rules have bets at all.
  return div(
    'ch-steps',
    step('pool', poolDays, words.steps.pool(rules.pointsPerson)),
    rules.betsOn && step('bets', words.dayNames[rules.betDay], words.steps.bets),
    step('final', words.dayNames[rules.finalDay], words.steps.final(rules.finalists)),
  );
};

const tableCard = (view: ChampionsView) => {
  const { phase, champion, lastChampion: last } = view;
  // Until the finalists are fixed, and also when the list came back empty, the leaders are shown
  // instead. The heading and the points follow the same choice.
  const final = finalistsFixed(view) && view.finalists.length > 0;
  const rows = (final ? view.finalists : view.leaders).slice(0, listedTeams);
  // During the bets a finalist still shows pool points, along with the gold bet on the team if
  // there is any. Points of the final are shown from the next phase on.
  const teamRow = (row: ChampionsRow) =>
    div(
      classes('tr-row', row.me && 'me'),
      rankBadge(row.rank),
      teamEmblem(row.team),
      div(
        'ch-team grow',
        fittedName(translateTeamName(row.team.name)),
        phase === 'bets' && row.totalBet > 0 && small(words.totalBet(groupedNumber(row.totalBet))),
      ),
      bold(groupedNumber(final && phase !== 'bets' ? row.final : row.pool)),
    );
  // There are no standings during the sign-up, so this takes the table's place and recalls the
  // last champion if there was one.
  const signUp = () => [
    prose(words.signup, 'soft'),
    last &&
      div(
        'row',
        teamEmblem(last.team),
        prose(words.lastChampion(translateTeamName(last.team.name), last.season, last.week), 'small'),
      ),
  ];
  const standings = () => (rows.length > 0 ? rows.map(teamRow) : prose(words.noLeaders, 'soft'));
  return div(
    'tr-card',
    div(
      'row',
      capsLabel(final ? words.finalists : words.leaders),
      spacer(),
      phase !== 'signup' && capsLabel(words.pointsCol),
    ),
    champion &&
      div(
        'ch-champion',
        sign('crown'),
        teamEmblem(champion),
        bold(words.champion(translateTeamName(champion.name))),
      ),
    phase === 'signup' ? signUp() : standings(),
  );
};

/**
 * The checks go from the widest case to the narrowest: no team, finalists not fixed yet, team not
 * in the final, and last whether the player is in the roster. Each one relies on those before it,
 * as `myTeam` may be missing.
 */
export const champStatusLine = (view: ChampionsView) => {
  const { myTeam } = view;
  if (!myTeam) return words.onlyTeams;
  if (!finalistsFixed(view)) return words.rank(myTeam.rank ?? words.rankNone, myTeam.pool, myTeam.myPoints);
  if (!myTeam.finalist) return words.notFinal;
  return myTeam.inRoster ? words.inFinal(myTeam.final) : words.notRoster;
};

/**
 * A bet already placed comes first, whether or not betting is still open. After that come the
 * invitation to bet and the note that bets are closed, and without bets in the rules there is no
 * line.
 */
const betLine = (view: ChampionsView) => {
  const { myBet, finalists, rules } = view;
  if (myBet) {
    // The bet holds only the team's id. The name is looked up among the finalists, and the id is
    // shown if the team isn't there.
    const team = finalists.find(row => row.team.id === myBet.team)?.team.name ?? myBet.team;
    return div(
      'row cyan',
      sign('ticket'),
      prose(
        words.myBet(groupedNumber(myBet.amount), translateTeamName(team), groupedNumber(myBet.pays)),
        'small',
      ),
    );
  }
  if (mayBet(view)) return prose(words.betOpen, 'yellow small');
  return !rules.betsOn && prose(words.betsClosedNote, 'soft small');
};

const teamCard = (view: ChampionsView) => {
  const { myTeam, rules } = view;
  return div(
    'tr-card',
    div(
      'row',
      myTeam ? teamEmblem(myTeam.team) : emptyEmblem(),
      div(
        'ch-team',
        capsLabel(words.yourTeamCaps),
        fittedName(myTeam ? translateTeamName(myTeam.team.name) : words.noneYet),
      ),
    ),
    prose(champStatusLine(view), 'small'),
    prose(
      dotted(words.leagueTicketNote(rules.pointsPerson, rules.pointsRobot), words.topFiveCount(rules.best)),
      'soft small',
    ),
    betLine(view),
  );
};

/**
 * Betting takes the main button whenever it is allowed, even for a player without a team.
 * Otherwise the button leads to the player's team, or to the search for one.
 */
const mainAction = (view: ChampionsView, actions: Actions) => {
  if (mayBet(view)) return button(words.bet, { kind: 'main', icon: 'cup', onTap: actions.openBets });
  const onTap = () => actions.open(view.myTeam ? 'team' : 'teamFind');
  return button(view.myTeam ? words.myTeam : words.findTeam, { kind: 'main', icon: 'shield', onTap });
};

/**
 * The clock element belongs to the screen, which passes the same one in at every draw so that it
 * isn't built anew.
 */
export const cupTab = (view: ChampionsView, clock: HTMLElement, actions: Actions) => {
  // A view without prizes gives an empty list, and the prize card is then left out.
  const [firstPrize = []] = view.prizes;
  const prizeCard = tappable(
    { class: 'tr-card accent' },
    () => actions.openTab('prizes'),
    div('row', capsLabel(words.firstPrize), spacer(), sign('right')),
    prizeTilesView(firstPrize, 'mini'),
  );
  return [
    head(
      [words.title, small(words.line(view.season, view.week, view.day))],
      spacer(),
      clock,
      helpButton(words.rulesTitle, () => actions.openTab('rules')),
    ),
    scroller(
      'tr-fill',
      timeline(view),
      div('tr-two', tableCard(view), div('col', teamCard(view), firstPrize.length > 0 && prizeCard)),
    ),
    div(
      'tr-foot',
      button(words.board, { icon: 'podium', onTap: () => actions.openTab('board') }),
      mainAction(view, actions),
    ),
  ];
};
