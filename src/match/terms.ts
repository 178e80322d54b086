// What a match is played for, in words and in what leaving it costs.
import { variantName } from '../panels/fun-words.ts';
import { knockoutRoundName } from '../panels/knockout-words.ts';
import type { Marks, MatchWelcome } from '../rules/match/messages.ts';
import type { KnockoutPlace, MatchedSeat, MatchMode } from '../rules/match/seats.ts';
import { dotted, textCatalogue } from '../text/index.ts';

export const kicksTaken = ({ home, away }: Marks): number => home.length + away.length;

/** Before the first kick a match is left for nothing, except in the Top Arena. */
export const leaveHasCost = (kicks: number, stadium: string | undefined): boolean =>
  kicks >= 1 || stadium === 'top';

/** Whoever leaves one of these has lost it, also before the first kick. */
export const isAlwaysDecided = (mode: MatchMode | undefined): boolean =>
  mode === 'clash' || mode === 'knockout';

export const feeAtStake = (mode: MatchMode | undefined, ticket?: boolean, fee?: number): boolean =>
  mode !== 'coach' && mode !== 'fun' && !ticket && fee !== 0;

export const modeWord = (mode: string): string => {
  const modes: Record<string, string> = textCatalogue.online.mode;
  return Object.hasOwn(modes, mode) ? modes[mode] : mode;
};

/** The chip under the scoreboard, as far as a seat tells it. */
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
