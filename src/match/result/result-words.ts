/*
 * Turns a finished match into the words shown to one player. One function sums up score and
 * payment for somebody who missed the ending, another names the reason for an unusual ending, and
 * a third tells what the match means in a knockout cup. They share no state: each takes plain
 * match data, picks phrases from the text catalogue and returns strings or small objects. The last
 * two look at the verdict from one side, so the caller must pass the right one.
 */
import type { FinishedMatch, MatchVerdict } from '../../rules/match/results.ts';
import type { KnockoutPlace } from '../../rules/match/seats.ts';
import { type Side, swapSide } from '../../rules/match/shootout.ts';
import { textCatalogue } from '../../text/index.ts';

/** A number with its sign: +5, −5 and 0. */
export const signed = (n: number): string => (n > 0 ? `+${n}` : n < 0 ? `−${-n}` : '0');

/**
 * A reward of zero still reads as a gain, "+0", where signed would give a bare "0".
 */
const signedSum = (n: number) => (n === 0 ? '+0' : signed(n));

/** The summary for a player who comes back after the match has ended without them. */
export const tooLateSummary = ({ result, score, fee, feeBack, rewards }: FinishedMatch) => {
  const { online } = textCatalogue;
  const words = online.result;
  // A loss without being behind can't come from the goals, so a 3–2 "loss" is told as a forfeit,
  // with its reason as the first detail.
  const forfeit = result === 'loss' && score.me >= score.them;
  const outcome = result === 'loss' ? words.lose : words[result];
  const line = forfeit
    ? online.outForfeit(score.me, score.them)
    : online.outResult(outcome, score.me, score.them);
  const details: string[] = forfeit ? [online.outForfeitWhy] : [];

  // A void match returns early, so it lists neither rewards nor a fee, only a fee that was given
  // back.
  if (result === 'void') {
    details.push(words.notCounted);
    if (feeBack) details.push(words.feeBack(feeBack));
    return { result: line, details, void: true };
  }
  // Null and undefined amounts are filtered out below, while 0 stays and is shown.
  const paid: [label: string, amount: number | null | undefined][] = [
    [words.gold, rewards.gold],
    [words.xp, rewards.xp],
    [words.trophies, rewards.trophies],
    [words.cupPoints, rewards.cupPoints],
  ];
  details.push(
    online.outPaid(
      paid
        .filter(([, amount]) => typeof amount === 'number')
        .map(([label, amount]) => online.outPart(label, signedSum(amount!))),
    ),
  );
  // A returned fee takes precedence: the fee itself is mentioned only when nothing came back.
  if (feeBack) details.push(words.feeBack(feeBack));
  else if (fee) details.push(words.fee(fee));
  return { result: line, details, void: false };
};

const sidesOf = ({ perPlayer }: MatchVerdict, you: Side) => ({
  mine: perPlayer[you],
  theirs: perPlayer[swapSide(you)],
});

/** Why the match ended as it did; null when it was simply played to its end. */
export const endReasonText = (verdict: MatchVerdict, you: Side): string | null => {
  const { reason } = textCatalogue.online.result;
  const { mine, theirs } = sidesOf(verdict, you);
  const myFault = mine.quit || mine.result === 'loss';
  const reasons: Record<string, () => string> = {
    quit: () => (mine.quit ? reason.quitYou : reason.quitOpponent),
    tooLate: () => (myFault ? reason.tooLateYou : reason.tooLateOpponent),
    noShow: () => (theirs.result === 'win' ? reason.noShowYou : reason.noShowOpponent),
    bothGone: () => reason.bothGone,
    kicked: () => reason.kicked,
    admin: () => reason.admin,
    afk: () => (myFault ? reason.afkYou : reason.afkOpponent),
  };
  // The own-property check keeps inherited names such as "toString" from matching; a reason
  // outside the table gives null.
  return Object.hasOwn(reasons, verdict.endReason) ? reasons[verdict.endReason]!() : null;
};

export type KnockoutOutcome = {
  title: string;
  label: string;
  note?: string;
  tone: 'green' | 'yellow' | 'magenta';
};

/** What a match means for the player's run through the cup; null for a match of another kind. */
export const knockoutOutcome = (
  verdict: MatchVerdict,
  you: Side,
  knockout?: KnockoutPlace | null,
): KnockoutOutcome | null => {
  if (verdict.mode !== 'knockout') return null;
  const words = textCatalogue.knockout.result;
  const { endReason } = verdict;
  const { result } = verdict.perPlayer[you];
  // Without a knockout place the match never counts as the final.
  const final = Boolean(knockout && knockout.round >= knockout.totalRounds);

  if (result === 'win') {
    const title = final ? words.champion : words.advanced;
    // A win by absence keeps the title, champion included, but its label tells how it came about.
    if (endReason === 'afk') return { title, label: words.opponentAfkWin, tone: 'green' };
    if (endReason === 'noShow') return { title, label: words.opponentWalkoverWin, tone: 'green' };
    return final
      ? { title, label: words.championNote, tone: 'yellow' }
      : { title, label: words.advancedNote, tone: 'green' };
  }
  if (result === 'loss') {
    const lost = { title: words.eliminated, tone: 'magenta' } as const;
    if (endReason === 'afk') return { ...lost, label: words.autoForfeitAfk, note: words.forfeitNoPrize };
    // Other reasons for a loss, such as "kicked", get the ordinary elimination note.
    const forfeited = ['noShow', 'tooLate', 'quit'].includes(endReason);
    return { ...lost, label: forfeited ? words.forfeitNoPrize : words.eliminatedNote };
  }
  return { title: textCatalogue.result101.void, label: words.eliminatedNote, tone: 'yellow' };
};
