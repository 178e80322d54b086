/*
 * Builds the weekly cup's main tab and its team choice from a `CupView`. `cupTab` puts the clock,
 * the player's standing and either the prizes or the outcome above one main button, whose kind
 * `cupActionKind` decides. Nothing here calls the server or keeps state between draws: taps go out
 * through `CupActions` or the callbacks passed in, and the caller draws again. The clock belongs
 * to the caller as well and is only given a new target here.
 */
import './weekly-cup.css';
import { cupIconPic } from '../../../items/cups/pictures.ts';
import { rankPicture } from '../../../panels/boards/pictures.ts';
import { picture } from '../../../panels/picture.ts';
import type { CupView } from '../../../rules/competitions/cup.ts';
import { errorText, textCatalogue, translateName } from '../../../text/index.ts';
import { button, groupedNumber, setLocked, spacer, tag } from '../../../ui/index.ts';
import { type TourClock, tourClockText } from '../frame/clock.ts';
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
  ruleRows,
  scroller,
  sign,
  small,
  span,
  tappable,
  toneChip,
} from '../frame/parts.ts';
import { prizeAmountText, prizeSummary, prizeTilesView } from '../frame/tiles.ts';
import { cupActionKind, cupTeamsByPlayers, myLeagueNumber, topThreePrizes } from './rules.ts';

/**
 * What the tab needs from the screen around it. `now` is here too, because the waiting buttons
 * work out the time left at the moment of a tap.
 */
export type CupActions = {
  now(): number;
  openTab(tab: TourTab): void;
  openTeams(): void;
  join(button: HTMLElement): void;
  goIn(): void;
  openMail(): void;
  showLevelLock(level?: number): void;
};

const { tour } = textCatalogue;
const words = tour.cup;
/**
 * The last resort for the total in the tickets line, after the player's own total and the one in
 * the cup's rules.
 */
const usualTickets = 15;

/**
 * Turns the rule into the shape that buttons take: a currency of gold with an amount of 50 becomes
 * `{ gold: 50 }`.
 */
const joinPrice = ({ rules: { joinPrice } }: CupView) => ({ [joinPrice.currency]: joinPrice.amount });

/**
 * Points the clock at the start, the end or the next cup's start, depending on the state, and
 * returns its one element. That element can be in only one place, so a second use within the same
 * page would take it away from the first.
 */
export const setCupClock = (clock: TourClock, { state, startsAt, endsAt, next }: CupView) => {
  if (state === 'announced') clock.set(words.opensIn, startsAt);
  else if (state === 'running') clock.set(words.endsIn, endsAt);
  else clock.set(words.nextIn(translateName(next.name)), next.startsAt);
  return clock.el;
};

/**
 * A first place without a cup model falls through to the rank picture. With `trophies.places` at
 * 3, places 2 and 3 get a picture and place 4 gets null.
 */
export const placeTrophyPic = (place: number, { cupModel, trophies }: CupView) => {
  if (place === 1 && cupModel !== null) return cupIconPic(cupModel);
  return place <= trophies.places ? rankPicture(place) : null;
};

const mainAction = (cup: CupView, actions: CupActions) => {
  const price = joinPrice(cup);
  /** A locked button that says why. The reason names the time left, so it is written anew at each tap. */
  const waiting = (
    element: HTMLElement,
    why: (name: string, time: string) => string,
    until: CupView['next'],
  ) => {
    // `until` needs just a name and a start, so the announced cup can be passed itself, while a
    // finished one passes the cup after it.
    const lock = () =>
      setLocked(element, why(translateName(until.name), tourClockText(until.startsAt - actions.now())));
    // `pointerdown` comes before the click, so the reason is up to date by the time the tap is
    // answered. The call below locks the button from the beginning.
    element.addEventListener('pointerdown', lock);
    lock();
    return element;
  };
  switch (cupActionKind(cup)) {
    case 'announced':
      return waiting(button(words.joinOpens, { icon: 'lock', price }), words.startsIn, cup);
    case 'over':
      return waiting(
        button(words.next(translateName(cup.next.name)), { kind: 'waits', icon: 'clock' }),
        words.overSoon,
        cup.next,
      );
    case 'goIn':
      return button(words.goIn, { kind: 'main', icon: 'play', onTap: actions.goIn });
    case 'inbox':
      return button(words.inbox, { kind: 'main', icon: 'mail', onTap: actions.openMail });
    case 'pickTeam':
      return button(words.pickTeam, { kind: 'main', icon: 'shield', price, onTap: actions.openTeams });
    case 'join':
      return button(words.join, { kind: 'main', icon: 'cup', price, onTap: actions.join });
    case 'refused': {
      // Counts on `cupActionKind` answering with refused only when `locked` is set. Otherwise
      // reading `error` would throw.
      const refusal = cup.locked!;
      // Only a level that is too low opens the dialog. Other refusals have just their text as the
      // reason.
      const onLocked = refusal.error === 'level' ? () => actions.showLevelLock(refusal.level) : undefined;
      return button(words.join, { kind: 'main', icon: 'lock', price, locked: errorText(refusal), onLocked });
    }
  }
};

/**
 * Before joining, the rules with the price and the points take the place of the player's own
 * figures.
 */
const standing = ({ me, rules, stadium }: CupView) => {
  if (!me) {
    const { joinPrice, start, win, loss } = rules;
    const lines = [
      words.rule1(prizeAmountText(joinPrice)),
      words.rule2(start),
      words.rule3(win, loss),
      words.rule4,
    ];
    return div('tr-card tr-two es-run', ruleRows(lines));
  }
  // An id that isn't among the cup's teams is shown itself in place of a name.
  const team = me.team && translateName(rules.teams.find(({ id }) => id === me.team)?.name ?? me.team);
  const tickets =
    me.ticketsLeft !== undefined &&
    toneChip(
      'cyan',
      sign('ticket'),
      words.ticketsLeft(me.ticketsLeft, me.ticketsTotal ?? rules.tickets ?? usualTickets),
    );
  return div(
    'tr-two cup-mine',
    div(
      'tr-card',
      capsLabel(words.myPoints),
      span('tr-figure', groupedNumber(me.points)),
      small(words.record(me.wins, me.losses)),
    ),
    div(
      'tr-card',
      div('row', capsLabel(words.myPlace), spacer(), tickets),
      me.place ? span('tr-figure', tour.place(me.place)) : bold(words.noPlace),
      small(
        team
          ? words.teamPoints(translateName(team), groupedNumber(me.teamPoints ?? 0))
          : words.online(stadium.online),
      ),
    ),
  );
};

/**
 * The champion and the player's prize are independent of each other: either may be missing, and
 * each then has its own line saying so.
 */
const outcome = ({ cupModel, champion, myPrize }: CupView) =>
  div(
    'tr-card accent across',
    picture(cupIconPic(cupModel), '', 'tr-img trophy'),
    div(
      'col grow',
      bold(champion ? words.champion(champion.player.name) : words.noChampion),
      myPrize?.length ? [small(words.myPrize), prizeTilesView(myPrize, 'line')] : small(words.noPrize),
    ),
  );

const prizesStrip = (cup: CupView, open: () => void) =>
  tappable(
    { class: 'tr-card accent', 'aria-label': tour.prizes.all },
    open,
    div('row', capsLabel(words.prizes), spacer(), span('tr-more', tour.prizes.all, sign('right'))),
    topThreePrizes(cup).map(({ place, parts }) => {
      const trophy = placeTrophyPic(place, cup);
      const line = div(
        'tr-podium-line',
        trophy && picture(trophy, '', 'tr-img'),
        bold(tour.place(place)),
        prizeTilesView(parts, 'mini'),
      );
      // Gives the line one label with both the place and the prize, since its trophy picture is
      // passed an empty text.
      line.setAttribute('aria-label', `${tour.place(place)}: ${prizeSummary(parts, place)}`);
      return line;
    }),
  );

export const cupTab = (cup: CupView, clock: TourClock, actions: CupActions) => {
  // A cup counts as finished before and after its prizes are paid. The outcome then replaces the
  // prizes, and the button speaks of the last board.
  const over = cup.state === 'over' || cup.state === 'paid';
  const league = myLeagueNumber(cup);
  return [
    head(
      translateName(cup.name),
      tag(words.tag, 'gold'),
      league !== null && tag(words.groupLeague(league), 'dim'),
      spacer(),
      helpButton(tour.help, () => actions.openTab('rules')),
    ),
    scroller(
      'tr-fill',
      div('row', setCupClock(clock, cup), prose(`${words.where} ${words.how}`, 'grow soft small')),
      standing(cup),
      over ? outcome(cup) : prizesStrip(cup, () => actions.openTab('prizes')),
    ),
    div(
      'tr-foot',
      button(over ? words.lastBoard : words.board, { icon: 'podium', onTap: () => actions.openTab('board') }),
      mainAction(cup, actions),
    ),
  ];
};

/**
 * The caller keeps the picked id and draws again after `pick`.
 */
export const teamPick = (
  cup: CupView,
  pickedId: string | null,
  pick: (id: string) => void,
  join: CupActions['join'],
) => {
  const teams = cupTeamsByPlayers(cup);
  // Stays undefined when nothing is picked or the id is no longer among the teams. Joining is then
  // locked, with the request to pick a team as the reason.
  const picked = teams.find(({ id }) => id === pickedId);
  const choices = scroller(
    'tr-two cup-teams',
    teams.map(({ id, name, kit, players }) =>
      tappable(
        {
          class: classes('tr-choice', id === pickedId && 'on'),
          role: 'radio',
          'aria-checked': String(id === pickedId),
        },
        () => pick(id),
        picture({ item: kit }, '', 'tr-img'),
        fittedName(translateName(name)),
        small(tour.teams.players(players)),
      ),
    ),
  );
  // The cards are radio buttons to a screen reader, so the list around them has to be their group
  // and carry its name.
  Object.assign(choices, { role: 'radiogroup', ariaLabel: tour.teams.title });
  const question = picked
    ? tour.teams.ask(translateName(cup.name), translateName(picked.name))
    : tour.teams.pick;
  return [
    head(tour.teams.title, small(tour.teams.note)),
    choices,
    div(
      'tr-foot',
      div('col grow', bold(question), small(tour.teams.askNote)),
      button(words.join, {
        kind: 'main',
        price: joinPrice(cup),
        locked: picked ? null : tour.teams.pick,
        onTap: join,
      }),
    ),
  ];
};
