import type { PairingView } from '../../../rules/match/pairing.ts';
import type { MatchedSeat, Queued } from '../../../rules/match/seats.ts';
import type { StadiumEntry } from '../../../rules/people/lobby.ts';
import { textCatalogue } from '../../../text/index.ts';
import { groups } from '../../../ui/values/numbers.ts';

/**
 * Whether a league match can be chosen here. An unknown number of tickets locks nothing, because the server checks
 * again.
 */
export const leagueChoice = (
  entry: Pick<StadiumEntry, 'id' | 'home'> | undefined,
  homeStadium: string | undefined,
  ticketsLeft: number | undefined,
) => {
  const home = entry ? entry.home || entry.id === homeStadium : !homeStadium;
  return { home, allowed: home && ticketsLeft !== 0 };
};

export const pairingClock = (
  { countFrom, runUntil, endsAt }: Pick<PairingView, 'countFrom' | 'runUntil' | 'endsAt'>,
  now: number,
) => {
  const left = Math.max(0, endsAt - now) / 1000;
  const secs = Math.max(0, Math.ceil(Math.min(left, (endsAt - countFrom) / 1000) - 1e-9));
  return { flying: now < countFrom, left, secs, canRun: now <= runUntil };
};

export const elapsedClock = (ms: number) => {
  const seconds = Math.floor(ms / 1000);
  return `${Math.floor(seconds / 60)}:${String(seconds % 60).padStart(2, '0')}`;
};

export const entryWords = ({ ticket, mode, fee }: Pick<Queued, 'ticket' | 'mode' | 'fee'>) => {
  const { online } = textCatalogue;
  if (ticket) return mode === 'cup' ? online.cupTicketMatch : online.ticketMatch;
  return fee > 0 ? online.entry(fee) : online.entryFree;
};

export const noTicketWords = ({ ticket, mode, fee }: MatchedSeat) =>
  !ticket && (mode === 'league' || mode === 'cup') ? textCatalogue.online.noTicket(mode, fee) : null;

export type TermsInput = Pick<PairingView, 'kind' | 'counts' | 'fee' | 'prize' | 'walkoverPaysNothing'> & {
  coach?: boolean;
  league?: boolean;
  ticketCost?: number;
  /** Missing when nothing is known of the stadium. */
  stadium?: { streak?: number };
};

export type TermsRow = {
  key: 'fee' | 'winPays' | 'walkover' | 'ticketCost' | 'streak';
  label: string;
  value: string;
  coin: boolean;
};

export type Terms = { title: string; tag: string; counts: boolean; rows: TermsRow[] };

/** What a match costs and brings. */
export const matchTerms = ({
  coach,
  kind,
  counts,
  fee,
  prize,
  walkoverPaysNothing,
  league,
  ticketCost,
  stadium,
}: TermsInput): Terms => {
  const { pairingVs: words, coach101, stadiums101 } = textCatalogue;
  const money = (key: 'fee' | 'winPays', gold: number) => ({
    key,
    label: words[key],
    value: groups(gold),
    coin: true,
  });
  if (coach) {
    return {
      title: coach101.name,
      tag: coach101.tag,
      counts: false,
      rows: prize > 0 ? [money('winPays', prize)] : [],
    };
  }
  // Two who have met often enough today play for nothing but what they put in.
  const winPays: TermsRow =
    counts && prize === 0
      ? { key: 'winPays', label: words.winPays, value: words.onlyEntryBack, coin: false }
      : money('winPays', prize);
  const rows: TermsRow[] = [...(fee > 0 ? [money('fee', fee)] : []), winPays];
  if (walkoverPaysNothing)
    rows.push({ key: 'walkover', label: words.ifTheyLeave, value: words.onlyEntryBack, coin: false });
  if (league || ticketCost) {
    const value = stadiums101.ticketsChip(ticketCost ?? 1);
    rows.push({ key: 'ticketCost', label: words.leagueTicket, value, coin: false });
  }
  if (counts && stadium)
    rows.push({ key: 'streak', label: words.streak, value: `${stadium.streak ?? 0}`, coin: false });
  const unranked = fee > 0 || prize > 0 ? words.openMatch : words.friendly;
  return {
    title: kind === 'challenge' ? words.termsChallenge : words.termsPlay,
    tag: league ? words.leagueMatch : counts ? words.counts : unranked,
    counts,
    rows,
  };
};
