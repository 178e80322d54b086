// The bracket, with a bar under it that says what to do now.
import { clockText, knockoutRoundName } from '../../../panels/knockout-words.ts';
import type { KnockoutBracket, KnockoutMatch } from '../../../rules/competitions/knockout.ts';
import { dotted, textCatalogue } from '../../../text/index.ts';
import { button, type Child, setText, spacer } from '../../../ui/index.ts';
import { bold, div, span, toneChip } from '../frame/parts.ts';
import {
  callIsOpen,
  isOutOfKnockout,
  isOver,
  isWalkoverReason,
  myKnockoutMatch,
  myKnockoutOpponent,
} from './rules.ts';
import { bracketTree, type Watch } from './tree.ts';
import { type TickingView, tierChip } from './views.ts';

/**
 * What the view needs from its screen: `hasJoined` and `autoJoinSeconds` are asked again on each
 * tick while the player has a match, and the others answer taps.
 */
export type BracketActions = {
  /** The player only looks at this bracket: it is an old one, or somebody else's. */
  inspecting: boolean;
  hasJoined(match: KnockoutMatch): boolean;
  /** How long until the screen joins the match by itself. */
  autoJoinSeconds(): number | null;
  joinMatch(match: KnockoutMatch, button: HTMLElement): void;
  watch: Watch;
  claimMail(): void;
  newKnockout(): void;
  backToOverview(): void;
};

/**
 * Both names are bound once, when the module loads, so later texts reach them only if these same
 * objects are rewritten in place.
 */
const { knockout } = textCatalogue;
const words = knockout.bracket;

/**
 * The whole table is built on each call, whatever the state, so every entry must cope with every
 * bracket. That is why a missing `nextAt` counts as `now`, which gives the break a time left of 0.
 */
const bracketPhaseText = ({ state, round, totalRounds, nextAt }: KnockoutBracket, now: number) =>
  ({
    searching: words.phaseSearching,
    checkin: words.phaseCheckin,
    playing: words.phasePlaying(knockoutRoundName(round, totalRounds)),
    break: words.phaseBreak(clockText((nextAt ?? now) - now)),
    finished: words.phaseFinished,
    paid: words.phaseFinished,
    cancelled: words.phaseCancelled,
  })[state];

/**
 * Draws the bracket once from the given snapshot; `tick` then only rewrites texts in nodes made
 * here. A changed state or match therefore needs a new view.
 */
export const bracketView = (bracket: KnockoutBracket, actions: BracketActions): TickingView => {
  const { state, myState, myPlace, myPrize, championName, nextAt } = bracket;
  const { inspecting } = actions;
  // Null while inspecting, which also leaves out the join button and the countdown of the call.
  const mine = inspecting ? null : myKnockoutMatch(bracket);
  const [phase, callClock, subLine] = [bold(), span('tr-figure'), span('soft small')];
  const joinButton =
    mine &&
    button(words.joinMatch, {
      kind: 'main',
      icon: 'play',
      onTap: pressed => actions.joinMatch(mine, pressed),
    });

  // `subLine` is a single node that `tick` goes on writing to, so only one bar may be built per
  // view: a second would pull the line out of the first.
  const bar = (tone: string, title: string, ...end: Child[]) =>
    div(`ko-actionbar ${tone}`, div('col grow', bold(title), subLine), end);
  const overview = (kind?: string) =>
    button(words.backOverview, { kind, size: 'small', onTap: actions.backToOverview });

  const finishedBar = () => {
    const claim =
      myPrize &&
      !inspecting &&
      button(words.claimMail, { kind: 'main', icon: 'mail', onTap: actions.claimMail });
    // Only one button is the main one: the claim if there is a prize to claim, otherwise the
    // button beside it.
    const kind = claim ? undefined : 'main';
    const { place, prizeCash } = knockout.history;
    setText(
      subLine,
      dotted(myPlace && words.yourPlace(place(myPlace)), myPrize?.cash && prizeCash(myPrize.cash)),
    );
    const title = championName ? words.championBanner(championName) : words.noChampion;
    return bar(
      'yellow',
      title,
      claim,
      inspecting ? overview(kind) : button(words.newKnockout, { kind, onTap: actions.newKnockout }),
    );
  };

  // The first case that fits wins, so the order matters: an ended bracket comes before the
  // player's match, and the match before what `myState` says. The last line is left for a player
  // who is still in and has no match now.
  const actionBar = () => {
    if (state === 'cancelled') return bar('', words.phaseCancelled, overview('main'));
    if (isOver(state)) return finishedBar();
    if (mine) {
      const opponent = myKnockoutOpponent(bracket, mine)?.name ?? words.tbd;
      return bar(
        'urgent',
        words.yourMatch(knockoutRoundName(mine.round, bracket.totalRounds), opponent),
        callClock,
        joinButton,
      );
    }
    // The player only watches this bracket, so nothing is said about their next round.
    if (myState === null) return bar('', words.sizeBadge(bracket.size), overview());
    if (isOutOfKnockout(myState))
      return bar('', isWalkoverReason(myState) ? words.eliminatedFault : words.eliminated, overview());
    return bar(state === 'break' ? 'green' : 'cyan', words.advancedWait);
  };

  return {
    content: [
      div(
        'tr-head ko-bracket-top',
        tierChip(bracket),
        toneChip('cyan', words.sizeBadge(bracket.size)),
        spacer(),
        phase,
      ),
      bracketTree(bracket, actions.watch),
      actionBar(),
    ],
    tick(now) {
      setText(phase, bracketPhaseText(bracket, now));
      if (mine && joinButton) {
        // The countdown runs only while the call is open and the player hasn't joined. With
        // `callUntil` 30,000 ms after `now`, clockText gets 30,000; once joined, the clock and the
        // line below the title are emptied.
        const open = !actions.hasJoined(mine) && callIsOpen(mine, now);
        // False, null and 0 all end as an empty line, so no automatic join is announced at zero
        // seconds.
        const seconds = open && actions.autoJoinSeconds();
        setText(callClock, open ? clockText(mine.callUntil - now) : '');
        setText(subLine, seconds ? words.autoJoin(seconds) : '');
        // Replaces the text of the button's first span, not of the whole button, which would wipe
        // its icon too. The `!` relies on button() making such a span.
        setText(
          joinButton.querySelector('span')!,
          !open && mine.state === 'playing' ? words.rejoinMatch : words.joinMatch,
        );
      } else if (state === 'break' && nextAt && !isOutOfKnockout(myState)) {
        // Written on every tick of a break, since the bar itself was built with this line empty.
        setText(subLine, words.breakNext(clockText(nextAt - now)));
      }
    },
  };
};
