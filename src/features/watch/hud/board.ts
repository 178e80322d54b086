/*
 * Draws the top of the page for someone watching a match: names, score, kick marks, wind and the
 * players taking part. setup stores the welcome message as the state; round and kicked then pass
 * their news to set, which merges it in and builds the board again from the whole state. Until
 * setup has run, set does nothing. Listeners of onRound hear of a round once the board shows it.
 */
import '../../../match/hud/board.css';
import '../../../match/hud/fun-tags.css';
import './board.css';
import { createSignal } from '../../../base/signal.ts';
import { kickMarks } from '../../../match/hud/kick-marks.ts';
import { renderWindChip, windInfo } from '../../../match/hud/wind.ts';
import type { Wind } from '../../../rules/match/messages.ts';
import type { WatchKick, WatchRound } from '../../../rules/match/recording.ts';
import { type Side, sides } from '../../../rules/match/seats.ts';
import type { WatchWelcome } from '../../../rules/match/watch.ts';
import { textCatalogue } from '../../../text/index.ts';
import { fitName, flag, h, icon, raw } from '../../../ui/index.ts';
import { leagueWords } from '../tv/words.ts';

const shownMarks = 5;

/**
 * The part of the state that changes from kick to kick; the seats and the number of kicks each
 * stay as the welcome gave them.
 */
type Standing = Pick<WatchWelcome, 'score' | 'marks' | 'shooter' | 'suddenDeath'>;

const kickLine = ({ shooter, marks, suddenDeath, kicksEach }: WatchWelcome) => {
  const { waiting, sudden, kickOf } = textCatalogue.spectate;
  if (!shooter) return waiting;
  // The coming kick is one more than those the shooter has taken. With 2 marks and 5 kicks each,
  // it is kick 3 of 5; with 5 marks it is number 6, which counts as sudden death even if the flag
  // isn't set.
  const n = marks[shooter].length + 1;
  return suddenDeath || n > kicksEach ? sudden(n) : kickOf(n, kicksEach);
};

const sideBox = ({ seats, shooter, marks, kicksEach }: WatchWelcome, side: Side) => {
  const { shoots, keeps } = textCatalogue.spectate;
  const { name, nation } = seats[side];
  const shooting = shooter === side;
  const role = shooting ? 'shooting' : 'keeping';
  // Both sides get the same number of columns, so their marks line up. The kick about to be taken
  // counts for the shooter: with 3 marks on each side and home shooting, that makes max(4, 3) = 4.
  const columns = Math.max(...sides.map(one => marks[one].length + Number(one === shooter)));
  // Between kicks there is no shooter, so neither side has a role, in the class or in the label
  // below.
  return h(
    'div',
    { class: `wh-side ${side} ${shooter ? role : ''}` },
    h(
      'div',
      { class: 'wh-who' },
      flag(nation),
      fitName(h('bdi', { class: 'wh-name live-ellipsis' }, name), name),
    ),
    h(
      'div',
      { class: 'wh-under' },
      kickMarks(marks[side], kicksEach, shooting, columns, shownMarks),
      shooter &&
        h(
          'span',
          { class: 'wh-role' },
          raw(icon(shooting ? 'ball' : 'glove')),
          h('span', null, shooting ? shoots : keeps),
        ),
    ),
  );
};

/** Who plays, how it stands, and what is special about this kick. */
export class WatchBoard {
  private readonly league = h('div', { class: 'wh-league', hidden: true });
  private readonly board = h('div', { class: 'wh-board', hidden: true });
  private readonly players = h('div', { class: 'fh-active-pair', hidden: true });
  private readonly wind = h('div', { class: 'fh-wind', hidden: true });
  readonly el = h('div', { class: 'wh-top-center' }, this.board);
  readonly chips = h('div', { class: 'wh-chips' }, this.league, this.players, this.wind);
  private readonly rounds = createSignal<[WatchRound]>();
  readonly onRound = this.rounds.on;
  private state: WatchWelcome | null = null;
  private over = false;

  /**
   * Gives undefined before setup has run.
   */
  seatName(side: Side) {
    return this.state?.seats[side].name;
  }

  setup(welcome: WatchWelcome) {
    // Must come before set, which returns at once while there is no state.
    this.state = welcome;
    this.league.textContent = leagueWords(welcome.leagueName ?? '');
    this.league.hidden = !welcome.leagueName;
    this.setWind(welcome);
    // Nothing to merge, but this draws the board for the first time and marks the match as not
    // over, also when a new welcome follows a finished match.
    this.set({}, false);
  }

  round(round: WatchRound) {
    const { shooter, suddenDeath, score } = round;
    this.setWind(round);
    this.set({ shooter, suddenDeath, score });
    // Told last, so that a listener finds the new wind and standing already in place.
    this.rounds.tell(round);
  }

  kicked({ score, marks }: WatchKick) {
    // Without a shooter, the roles disappear and the line under the score says that the next kick
    // is awaited.
    this.set({ score, marks, shooter: null });
  }

  /**
   * Takes only what has changed; fields left out keep their value. The same holds for over: once
   * true, it stays so through later calls until one passes false, and meanwhile the line about the
   * kick is left out.
   */
  set(standing: Partial<Standing>, over = this.over) {
    if (!this.state) return;
    const state = { ...this.state, ...standing };
    this.state = state;
    this.over = over;
    this.board.hidden = false;
    // Everything inside is built anew each time, so no reference to an element of the board should
    // be kept between calls.
    this.board.replaceChildren(
      sideBox(state, 'home'),
      h(
        'div',
        { class: 'wh-middle' },
        h('b', { class: 'wh-score' }, `${state.score.home} : ${state.score.away}`),
        !over && h('span', { class: 'wh-kick' }, kickLine(state)),
      ),
      sideBox(state, 'away'),
    );
  }

  setWind(wind: Wind) {
    renderWindChip(this.wind, windInfo(wind));
  }

  /**
   * Doesn't need the state, so it also works before setup. A missing or empty name gives an empty
   * array, which flat removes; with no names at all the row is hidden.
   */
  setActivePlayers(shooter?: string, keeper?: string) {
    const { activeShooter, activeKeeper } = textCatalogue.fun.hud;
    const chips = [
      shooter ? h('span', { class: 'fh-active-chip shoot' }, activeShooter(shooter)) : [],
      keeper ? h('span', { class: 'fh-active-chip keep' }, activeKeeper(keeper)) : [],
    ].flat();
    this.players.replaceChildren(...chips);
    this.players.hidden = chips.length === 0;
  }
}
