/*
 * Turns matches, books, bets and mails into the texts of the betting screens. The wording comes
 * from the catalogue; the functions here choose the phrase and fill in names, amounts and times.
 * Options are numbered from 0, and with three of them the order is home, draw, away. Functions
 * that depend on the current time are given it by the caller and don't read the clock themselves.
 * `hostingState` and `ticketState` also return the decision behind the text, so that the tabs
 * don't have to work it out again.
 */
import type { MailTexts } from '../../../panels/mail-words.ts';
import { dayMs } from '../../../rules/calendar.ts';
import type { BetBook, BetMatch, BetView, MyBets } from '../../../rules/competitions/bets.ts';
import { twoDigits } from '../../../text/digits.ts';
import { hmsText } from '../../../text/durations.ts';
import { currentLanguage, oneLine, textCatalogue, translateName } from '../../../text/index.ts';
import type { Fields } from '../../../text/twin.ts';
import { groups } from '../../../ui/values/numbers.ts';

type Teams = Pick<BetMatch, 'home' | 'away'>;

const words = textCatalogue.bet;

/**
 * A missing entry in a list of odds is shown as 0.0 and doesn't throw.
 */
export const oddsText = (odds = 0) => `${odds.toFixed(1)} ×`;

/**
 * With three options, 1 is the draw and 2 the away team. With two there is no draw, so 1 is the
 * away team. With five, 0 and 4 are the teams and those between read "#2" to "#4".
 */
export const optionLabel = ({ home, away }: Teams, option: number, count = 3) => {
  if (option === 0) return translateName(home);
  if (count === 3 && option === 1) return words.draw;
  return count === 3 || option === count - 1 ? translateName(away) : `#${option + 1}`;
};

/**
 * Takes the option as one of three, so 1 is the draw here whatever the book offers.
 */
export const outcomeWords = (match: Teams, option: number) =>
  option === 1 ? words.draw : words.win(optionLabel(match, option));

export const betOnLabel = (match: Teams, option: number, count: number) =>
  count === 3 && option === 1 ? words.betOnDraw : words.betOn(optionLabel(match, option, count));

export const betMatchTitle = ({ home, away }: Teams) => oneLine([home, away].map(translateName), ' - ');

const clockHM = (date: Date) => `${twoDigits(date.getHours())}:${twoDigits(date.getMinutes())}`;

/** The time left for bets, `passedMs` after the server's answer. */
export const closingClock = ({ secondsLeft }: BetMatch, passedMs = 0) =>
  hmsText(Math.floor(secondsLeft - passedMs / 1000) * 1000);

export const kickoffWords = (kickoff: number, now: number) => {
  const midnightOf = (moment: number) => new Date(moment).setHours(0, 0, 0, 0);
  // Counts calendar days, not spans of 24 hours: at 23:00 a kick-off at 01:00 is "tomorrow".
  // Rounding evens out the days of 23 or 25 hours when the clocks change, as 23 / 24 still gives
  // 1.
  const days = Math.round((midnightOf(kickoff) - midnightOf(now)) / dayMs);
  const date = new Date(kickoff);
  if (days === 0) return words.today(clockHM(date));
  if (days === 1) return words.tomorrow(clockHM(date));
  return `${date.toLocaleDateString(currentLanguage() === 'fa' ? 'fa-IR' : 'en', { weekday: 'short' })} ${clockHM(date)}`;
};

/** The day's kick-offs by the player's own clock. */
export const kickoffHoursWords = ({ limits, now }: BetView) => {
  // The hours in the limits are UTC, while `clockHM` reads the local clock: for a player two hours
  // ahead, 18 becomes 20:00.
  const times = limits.kickoffHours.map(hour => clockHM(new Date(new Date(now).setUTCHours(hour, 0, 0, 0))));
  // The last time is joined with "and", the ones before it with the list separator. With a single
  // time the first part is an empty string, which the filter drops so that no connecting word is
  // left over.
  return [times.slice(0, -1).join(words.listSep), times.at(-1)].filter(Boolean).join(words.listAnd);
};

export const noMatchesLine = (view: BetView) =>
  view.real ? words.noBooksReal : words.noBooksSub(kickoffHoursWords(view));

/**
 * Meant for matches that no longer take bets. One that is over but has no result yet falls through
 * to the held or closed line.
 */
export const matchStateLine = (match: BetMatch) => {
  if (match.state === 'over' && match.result !== null) return words.result(outcomeWords(match, match.result));
  if (match.state === 'cancelled') return words.state.refunded;
  return match.held ? words.heldLine : words.closedLine;
};

export const matchTimeLine = (match: BetMatch, now: number) =>
  match.state === 'open' ? words.ends(kickoffWords(match.kickoff, now)) : matchStateLine(match);

export const hostName = ({ house, host }: Pick<BetBook, 'house' | 'host'>) =>
  house || !host ? words.house : host.name;

/**
 * The clock in this line shows the time left when the server answered, since no passed time is
 * given.
 */
export const bookHostLine = ({ house, host, pool }: BetBook, match: BetMatch) => {
  if (match.state !== 'open') return matchStateLine(match);
  return house || !host
    ? words.houseLine(closingClock(match))
    : words.hostLine(host.name, groups(pool), closingClock(match));
};

export const hostingState = ({ kickoff, yourBook, books, booksMax }: BetMatch, now: number) => {
  const when = kickoffWords(kickoff, now);
  // Comes before the check for a full match, so that a player who hosts one of its books reads
  // that it's theirs and not that it's full.
  if (yourBook) return { text: words.matchYours(when), free: false };
  if (books >= booksMax) return { text: words.matchFull(books), free: false };
  return { text: words.matchBooks(when, books, booksMax), free: true };
};

/** Says how a bet stands. `out` is what it has paid, or would pay. */
export const ticketState = ({ ticket: { refunded, win, wins, stake }, match }: MyBets['tickets'][number]) => {
  const { state } = words;
  if (refunded) return { kind: 'refunded', text: state.refunded, out: stake };
  // Null means not settled, whereas 0 is a settled loss. After the match has closed, only the text
  // changes; the kind stays open and the amount is still the possible win.
  if (win === null)
    return { kind: 'open', text: match.state === 'closed' ? state.closed : state.open, out: wins };
  return win > 0
    ? { kind: 'won', text: state.won(groups(win)), out: win }
    : { kind: 'lost', text: state.lost, out: 0 };
};

export const betHelpText = (view: BetView) => {
  const { minStake, maxStake, minPool, taxPct, minOdds, maxOdds, booksPerMatch, perDay } = view.limits;
  const [min, max, pool] = [minStake, maxStake, minPool].map(groups);
  const lines = words.help
    .text({
      min,
      max,
      pool,
      tax: taxPct,
      minOdds,
      maxOdds,
      books: booksPerMatch,
      times: kickoffHoursWords(view),
    })
    .split('\n');
  // The line is replaced by its position, so the catalogue's text has to keep this point as its
  // fifth line in every language.
  if (view.real) lines[4] = `5. ${words.help.real}`;
  // The number is fixed, so it continues the list only if the text has six points.
  if (perDay !== null) lines.push(`7. ${words.help.day(groups(perDay))}`);
  return lines.join('\n');
};

/**
 * The fields of a mail may be missing or of another type, so names are turned into strings and
 * numbers that can't be read become 0.
 */
const teamsOf = ({ home = '', away = '' }: Fields) => ({ home: String(home), away: String(away) });
const titleOf = (mail: Fields) => betMatchTitle(teamsOf(mail));
const resultOf = (mail: Fields) => outcomeWords(teamsOf(mail), Number(mail.result) || 0);
const amount = (value: unknown) => groups(Number(value) || 0);

export const betMailTitles: MailTexts = {
  'bet.win': mail => words.mail.win(titleOf(mail), resultOf(mail)),
  'bet.book': mail => words.mail.book(titleOf(mail), resultOf(mail)),
  'bet.refund': mail => words.mail.refund(titleOf(mail)),
  'bet.pool': mail => words.mail.pool(titleOf(mail)),
  'bet.prize': ({ place }) => words.mail.prize(Number(place) || 0),
};

/**
 * Refunds and pools have a title but no body here.
 */
export const betMailBodies: MailTexts = {
  'bet.win': ({ stake, win }) => words.mail.winBody(amount(stake), amount(win)),
  'bet.book': ({ pool, back }) => words.mail.bookBody(amount(pool), amount(back)),
  'bet.prize': ({ winnings }) => words.mail.prizeBody(amount(winnings)),
};
