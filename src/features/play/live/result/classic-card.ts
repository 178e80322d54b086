/*
 * Builds the card that closes an online match and returns the functions through which later news
 * reaches it: extra rewards, a prize, the state of the rematch and a lost connection. The main
 * button and the bubble above it change only through `showMain`, which is also handed to the
 * rematch as `show`. A main button of the card's own rules a rematch out. The rewards, the rematch
 * and the level-up layer share one list of cleanups, which `destroy` runs.
 */
import './classic-card.css';
import { createCleanups } from '../../../../base/cleanups.ts';
import type { SideSeat } from '../../../../match/face-off/card.ts';
import { resultFrame } from '../../../../match/result/frame.ts';
import type { CollectReward } from '../../../../match/result/result-parts.ts';
import { endReasonText, knockoutOutcome } from '../../../../match/result/result-words.ts';
import type { MatchExtra, MatchVerdict, RematchState } from '../../../../rules/match/results.ts';
import { type KnockoutPlace, type SeatPlayer, type Side, swapSide } from '../../../../rules/match/seats.ts';
import { spaced, textCatalogue } from '../../../../text/index.ts';
import { button, h, type IconName, icon, namesTogether } from '../../../../ui/index.ts';
import { friendToggle, powerUpOffer, showLevelUp } from './extras.ts';
import { lossLeaveHook } from './hooks.ts';
import { type RematchTerms, rematchButton } from './rematch.ts';
import { cardRow, RewardRows } from './rewards.ts';

export type CardOptions = {
  verdict: MatchVerdict;
  you: Side;
  me: SideSeat;
  them: SideSeat;
  /** Who can be asked to be a friend: the first, if there are two rivals. */
  rival: SeatPlayer;
  knockout?: KnockoutPlace | null;
  collect?: CollectReward | null;
  funRoom?: { onReturn(): void };
  leave: { word: string; icon: IconName; onTap(): void };
  /** Plays the Coach again, after a lost match. */
  again(): void;
  rematch: RematchTerms;
};

const namesOf = ({ name, names }: SideSeat) => (names ? namesTogether(names) : h('span', null, name));

/**
 * How long the card stands uncovered before the level-up layer is laid over it.
 */
const levelUpDelayMs = 2650;

/**
 * Joins up to two remarks, why the match ended and what it was worth. A lost Coach match gets its
 * own text instead of both.
 */
const footNote = ({ verdict, you }: CardOptions): string => {
  const { mode, endReason, counts, perPlayer } = verdict;
  const { result } = perPlayer[you];
  if (mode === 'coach' && result === 'loss') return textCatalogue.result101.coachLost;
  // Leaves out the end reason where `leadingRows` deals with it: a win by 'tooLate' has the row
  // about the rival who did not come back, and a knockout match has its cup row.
  const saidInARow =
    (endReason === 'tooLate' && result === 'win') ||
    (mode === 'knockout' && ['afk', 'noShow', 'quit', 'tooLate'].includes(endReason));
  const counted = counts && perPlayer[you].counts;
  // A fun match gets the line about zero stakes whether it counted or not; other modes get a
  // remark only if the match or the player's part in it did not count.
  const worth =
    mode === 'fun' ? textCatalogue.fun.result.zeroStakes : !counted && textCatalogue.online.result.notCounted;
  return spaced(!saidInARow && endReasonText(verdict, you), worth);
};

/** What the player should know before they look at what they have won. */
const leadingRows = ({ verdict, you, me, them, knockout }: CardOptions) => {
  const { mode, endReason, score } = verdict;
  const won = verdict.perPlayer[you].result === 'win';
  const cup = knockoutOutcome(verdict, you, knockout);
  return [
    cup && cardRow(icon(won ? 'cup' : 'clock'), cup.label, cup.note, '', `cr-knockout-ctx ${cup.tone}`).el,
    won &&
      endReason === 'tooLate' &&
      cardRow(icon('signal'), textCatalogue.result101.notBack(them.name), '', '', 'cr-notback').el,
    mode === 'fun' &&
      h(
        'div',
        { class: 'cr-fun-score' },
        namesOf(me),
        h('b', { dir: 'ltr' }, `${score[you]} : ${score[swapSide(you)]}`),
        namesOf(them),
      ),
  ];
};

/**
 * How an online match ended, what it brought, and the way to the next one. Only a match in a team clash ends with
 * another card, `onlineResultView`.
 */
export const classicResultCard = (options: CardOptions) => {
  const { verdict, you, me, them, knockout, collect = null, funRoom, leave, again } = options;
  const words = textCatalogue.result101;
  const { mode } = verdict;
  const mine = verdict.perPlayer[you];
  const lost = mine.result === 'loss';
  const fun = mode === 'fun';
  const cleanups = createCleanups();
  // Stays null for a fun match, so `addExtra` and `prize` do nothing there.
  const rewards = fun
    ? null
    : new RewardRows({ verdict, mine, streakBefore: me.streak ?? 0, collect, cleanups });

  const leaveButton = button(leave.word, {
    icon: leave.icon,
    // After a lost normal match, a hook that is set receives the way out as a callback and is
    // called in its place.
    onTap: () => (lost && mode === 'normal' && lossLeaveHook ? lossLeaveHook(leave.onTap) : leave.onTap()),
  });
  leaveButton.classList.add('cr-leave');
  const ask = h('div', { class: 'cr-ask' });
  const actions = h('div', { class: 'cr-actions' }, leaveButton);
  // With null, the leave button becomes the main one and stands alone; with a button, it steps
  // back and the new one goes beside it.
  const showMain = (main: HTMLElement | null, bubble: HTMLElement | null = null) => {
    for (const name of ['main', 'cr-solo']) leaveButton.classList.toggle(name, main === null);
    // The only possible neighbour is the previous main button. It has to go before the next is
    // appended, or the two would stand side by side.
    leaveButton.nextSibling?.remove();
    if (main) actions.append(main);
    ask.replaceChildren(bubble ?? '');
  };

  // A fun match without a room to return to ends up with null here, as does a Coach match that was
  // not lost.
  const ownMain = () => {
    if (fun && funRoom) {
      const back = button(textCatalogue.fun.result.returnRoom, {
        kind: 'main',
        icon: 'again',
        onTap: funRoom.onReturn,
      });
      back.dataset.funAct = 'return-room';
      return back;
    }
    return mode === 'coach' && lost
      ? button(words.coachAgain, { kind: 'main', icon: 'again', onTap: again })
      : null;
  };
  const main = ownMain();
  // For example, a lost Coach match already has its button to play again and gets no rematch,
  // while a won one does.
  const rematch =
    main || fun || mode === 'knockout'
      ? null
      : rematchButton({ ...options.rematch, you, lost, opponent: them.name, show: showMain });
  // Needed for null as well, because this call is what gives a lone leave button its look.
  showMain(main);
  if (rematch) cleanups.add(rematch.destroy);

  const note = footNote(options);
  const el = resultFrame({
    tone: mine.result === 'win' ? 'win' : lost ? 'lose' : 'draw',
    title:
      knockoutOutcome(verdict, you, knockout)?.title ?? words[mine.result === 'loss' ? 'lose' : mine.result],
    dim: !['fun', 'knockout', 'cup'].includes(mode),
    body: [
      h(
        'div',
        { class: 'cr-rows' },
        h(
          'div',
          { class: 'cr-brought fades-below' },
          leadingRows(options),
          rewards?.el,
          !lost && friendToggle(options.rival),
          rewards?.also,
        ),
        lost && !['coach', 'knockout', 'fun'].includes(mode) && powerUpOffer(),
      ),
      note && h('p', { class: 'cr-foot-note es-prose' }, note),
      ask,
      actions,
    ],
  });
  el.classList.add('cr-online');
  el.classList.toggle('cr-fun', fun);

  const { levelUp } = mine;
  // `showLevelUp` returns the function that closes the layer. It joins the list only once the
  // layer is up, so `destroy` can also take away a layer that is still open.
  if (levelUp) cleanups.after(levelUpDelayMs, () => cleanups.add(showLevelUp(el, levelUp)));

  return {
    el,
    addExtra: (extra: MatchExtra) => rewards?.addExtra(extra),
    prize: (gold: number, why: string) => rewards?.prize(gold, why),
    // Without a rematch, as in fun and knockout matches, this and `connectionLost` do nothing.
    rematch: (state: RematchState) => rematch?.take(state),
    connectionLost: () => rematch?.connectionLost(),
    destroy: cleanups.run,
  };
};
