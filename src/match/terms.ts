// What a match is played for, in words, and what leaving it costs.
import { variantName } from '../panels/fun-words.ts';
import { knockoutRoundName } from '../panels/knockout-words.ts';
import type { MatchWelcome } from '../rules/match/messages.ts';
import type { KnockoutPlace, MatchedSeat, MatchMode } from '../rules/match/seats.ts';
import { dotted, textCatalogue } from '../text/index.ts';

/** Whoever leaves such a match loses it, even before the first kick. */
export const leavingAlwaysLoses = (mode: MatchMode | undefined): boolean =>
  mode === 'clash' || mode === 'knockout';

type Situation = {
  mode?: MatchMode;
  stadium?: string;
  /** The first kick has been taken, or is on its way. */
  begun: boolean;
};

/**
 * Whether leaving loses the match. Before the first kick most matches end without a result, and the fees come
 * back.
 */
export const leavingLoses = ({ mode, stadium, begun }: Situation): boolean =>
  begun || stadium === 'top' || leavingAlwaysLoses(mode);

/** What leaving costs, for a player who is still on the way to the pitch. */
export const leaveWords = (stadium: string | undefined): string =>
  stadium === 'top' ? textCatalogue.pairingVs.leaveCosts : textCatalogue.pairingVs.leaveFree;

/** The warning before a player leaves a match that is still open; none where nothing is at stake. */
export const costOfLeaving = ({ mode, stadium, begun }: Situation): string | undefined => {
  const { coachLeaveText, leaveEarlyText, leaveText } = textCatalogue.online;
  if (mode === 'fun') return undefined;
  if (mode === 'coach') return coachLeaveText;
  if (begun || leavingAlwaysLoses(mode)) return leaveText;
  return stadium === 'top' ? leaveWords(stadium) : leaveEarlyText;
};

export const modeWord = (mode: string): string => {
  const modes: Record<string, string> = textCatalogue.online.mode;
  return Object.hasOwn(modes, mode) ? modes[mode] : mode;
};

/** The text of the chip under the scoreboard, as far as it follows from a seat. */
export const matchedModeChip = ({
  mode,
  knockout,
  ticket,
}: Pick<MatchedSeat, 'mode' | 'ticket'> & { knockout?: KnockoutPlace }): string => {
  if (mode === 'knockout' && knockout)
    return textCatalogue.knockout.hud.chip(knockoutRoundName(knockout.round, knockout.totalRounds));
  const wantsTicket = mode === 'league' || mode === 'cup';
  return wantsTicket && !ticket ? textCatalogue.online.noTicketChip(modeWord(mode)) : modeWord(mode);
};

/** The same text as soon as the match's welcome is there, which knows more. */
export const modeChipText = ({
  mode,
  knockout,
  fun,
  counter,
}: Pick<MatchWelcome, 'mode' | 'knockout' | 'fun' | 'counter'>): string => {
  if (mode === 'fun' && fun) return dotted(fun.format, variantName(fun.variant));
  if (counter && !(mode === 'knockout' && knockout)) {
    return textCatalogue.online.counter(counter.kind, counter.n, counter.of);
  }
  return matchedModeChip({ mode, knockout, ticket: false });
};
