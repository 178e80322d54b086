/*
 * Draws the betting tab: a list of matches with their books, and beside it the selected book with
 * its outcomes and either the bet slip or how the player stands. `betTab` pairs books with
 * matches, settles which one is selected and hands it to `bookDetail`, which draws an
 * `outcomeCard` for each outcome. The selection lives in `desk.chosen`, which they share: drawing
 * corrects it where it no longer fits, and a tap changes it and asks the desk to redraw.
 * `lockedView` is a page of its own for a level that is too low.
 */
import type { BetBook, BetMatch, BetView } from '../../../rules/competitions/bets.ts';
import type { Shell } from '../../../shell/context.ts';
import { dotted, errorText, textCatalogue } from '../../../text/index.ts';
import { bar, button, groups, h, spacer, stateNote, toast } from '../../../ui/index.ts';
import { ticking } from '../frame/clock.ts';
import {
  bold,
  classes,
  div,
  prose,
  scroller,
  sign,
  small,
  span,
  tappable,
  toneChip,
} from '../frame/parts.ts';
import { type BetDesk, competitionChip, matchCard, tabHead } from './desk.ts';
import { isFull, optionCapacity } from './rules.ts';
import { dayChip, payoutCard, stakeCard } from './stake-card.ts';
import {
  betMatchTitle,
  bookHostLine,
  closingClock,
  hostName,
  matchStateLine,
  matchTimeLine,
  noMatchesLine,
  oddsText,
  optionLabel,
  outcomeWords,
} from './words.ts';

type Offer = { book: BetBook; match: BetMatch };

const words = textCatalogue.bet;

const sum = (amounts: readonly number[]) => amounts.reduce((total, amount) => total + amount, 0);

const outcomeCard = (
  desk: BetDesk,
  { book, match }: Offer,
  option: number,
  minStake: number,
  canBet: boolean,
) => {
  const full = canBet && isFull(book, option, minStake);
  // While a bet is possible, the mark follows the player's choice, though never onto a full
  // outcome. Otherwise it shows what they have bet on, and without a bet no card is marked.
  const selected = canBet ? option === desk.chosen.option && !full : option === book.mine?.option;
  const capacity = optionCapacity(book, option, minStake);
  // An outcome without a capacity gets no meter. `pct` is a percentage but the bar takes a share,
  // so 40 becomes 0.4.
  const meter = capacity && bar(capacity.pct / 100, { color: capacity.tone }).el;
  meter?.setAttribute('aria-label', full ? words.full : words.capacityLeft(groups(capacity?.remaining ?? 0)));
  const choose = () => {
    // A full outcome can still be tapped, so that the tap can say why; it leaves the choice as it
    // was.
    if (full) return toast(errorText({ error: 'bankFull' }), 'info');
    desk.chosen.option = option;
    desk.redraw();
  };
  const cls = classes('tr-choice bt-outcome', selected && 'on', full && 'dim');
  const content = [
    selected && span('bt-check', sign('check')),
    h('bdi', { class: 'live-ellipsis small' }, optionLabel(match, option, book.odds.length)),
    span('tr-figure', oddsText(book.odds[option])),
    small(full ? words.full : words.bets(book.counts[option] ?? 0)),
    meter,
  ];
  return canBet
    ? tappable({ class: cls, 'aria-pressed': String(selected) }, choose, content)
    : div(cls, content);
};

const capacityChip = (book: BetBook, option: number, minStake: number) => {
  const capacity = optionCapacity(book, option, minStake);
  if (!capacity) return toneChip('green', words.capacityOpen);
  return capacity.tone === 'full'
    ? toneChip('magenta', words.full)
    : toneChip('cyan', words.capacityLeft(groups(capacity.remaining)));
};

/**
 * A bet of the player's own goes before a book of their own. With neither, there is no card.
 */
const standing = ({ book, match }: Offer) => {
  const { mine, counts, stakes } = book;
  if (mine) {
    return div(
      'tr-card accent',
      bold(words.yourBet(outcomeWords(match, mine.option), groups(mine.stake))),
      small(dotted(oddsText(book.odds[mine.option]), hostName(book))),
      payoutCard(bold(words.cash(groups(mine.wins)))),
    );
  }
  return (
    book.yours &&
    div(
      'tr-card accent',
      div('row', sign('crown'), bold(dotted(words.yourBook, words.bookOpen(groups(book.pool))))),
      small(words.totalBets(sum(counts), groups(sum(stakes)))),
    )
  );
};

const bookDetail = (shell: Shell, desk: BetDesk, view: BetView, offer: Offer) => {
  const { book, match } = offer;
  const { chosen } = desk;
  const { minStake } = view.limits;
  const open = match.state === 'open';
  const canBet = open && !book.mine && !book.yours;
  const options = [...book.odds.keys()];
  const taking = options.filter(option => !isFull(book, option, minStake));
  // Must come before the chip, cards and slip below, which all read the choice. While a bet is
  // possible, only outcomes with room count: with 0 full and 1 free, a choice of 0 moves to 1. If
  // all are full it falls back to 0, and `slip` shows a locked card instead of the stake.
  if (!(canBet ? taking : options).includes(chosen.option)) chosen.option = taking[0] ?? 0;

  // The text is given as a function, so that each call reads the server's clock again and measures
  // how far it has moved since `view.now`.
  const time = open
    ? toneChip(
        'cyan',
        sign('clock'),
        ticking(() => words.closesIn(closingClock(match, shell.session.serverNow() - view.now))),
      )
    : toneChip(match.state === 'cancelled' ? 'amber' : 'dim', matchStateLine(match));
  const slip = () =>
    taking.length > 0
      ? stakeCard(shell, desk, view, book, match)
      : div('tr-card across magenta', sign('lock'), bold(words.full));
  return [
    div('tr-chips', bold(betMatchTitle(match)), competitionChip(match)),
    h(
      'div',
      { class: 'tr-chips', title: bookHostLine(book, match) },
      book.house
        ? toneChip('dim', sign('shield'), words.house)
        : toneChip('dim', sign('user'), words.hostTag(hostName(book))),
      !book.house && toneChip('dim', words.bankPool(groups(book.pool))),
      canBet && capacityChip(book, chosen.option, minStake),
      spacer(),
      time,
    ),
    div(
      'bt-outcomes',
      options.map(option => outcomeCard(desk, offer, option, minStake, canBet)),
    ),
    canBet ? slip() : [standing(offer), dayChip(view)],
  ];
};

export const betTab = (shell: Shell, desk: BetDesk, view: BetView) => {
  const { chosen } = desk;
  // A book whose match isn't in the view is left out. Once a match is no longer open, its book
  // stays only if the player has a bet in it.
  const offers = view.books.flatMap(book => {
    const match = view.matches.find(({ id }) => id === book.match);
    return match && (match.state === 'open' || book.mine) ? { book, match } : [];
  });
  const selected = offers.find(({ book }) => book.id === chosen.book) ?? offers.at(0);
  const top = tabHead(desk, words.rail.bet, {
    mark: 'ticket',
    tone: 'gold',
    line: view.real ? words.lineReal : words.line,
  });
  if (!selected) return [top, stateNote('ticket', words.noBooks, small(noMatchesLine(view)))];
  // Written back, so that the next drawing keeps this book when the earlier choice was missing or
  // has gone from the list.
  chosen.book = selected.book.id;

  const card = ({ book, match }: Offer) => {
    // The badge for a bet goes before the one for an own book; the competition is shown only when
    // neither applies.
    const own = (book.mine && words.yourBetBadge) || (book.yours && words.yourBook);
    const badges = [
      book.house
        ? toneChip('cyan', sign('shield'), words.houseBadge)
        : toneChip('dim', sign('user'), hostName(book)),
      own ? toneChip('gold', own) : competitionChip(match),
    ];
    const cls = classes(book === selected.book && 'on', book.mine && 'has-bet', book.yours && 'is-yours');
    return matchCard(cls, match, badges, matchTimeLine(match, view.now), () => {
      // An option is an index into one book's odds, so it starts again at 0 with each book.
      // `bookDetail` moves it on if that outcome is full.
      Object.assign(chosen, { book: book.id, option: 0 });
      desk.redraw();
    });
  };
  return [
    top,
    div(
      'bt-split',
      scroller('', offers.map(card), small(words.maxBooks(view.limits.booksPerMatch))),
      scroller('tight', bookDetail(shell, desk, view, selected)),
    ),
  ];
};

export const lockedView = ({ session, nav }: Shell, desk: BetDesk, { limits: { level: need } }: BetView) => {
  const level = session.me?.level ?? 1;
  // The bar shows the level as a share of the one needed: 3 of 10 fills 0.3. At 1 of 50 the share
  // would be 0.02 and is raised to 0.04, so that a little always shows. The inner maximum prevents
  // a division by zero.
  return [
    tabHead(desk, words.name, { mark: 'lock', tone: 'amber' }),
    stateNote(
      'lock',
      words.lockedTitle(need),
      toneChip('amber', words.lockedYou(level, need)),
      bar(Math.max(0.04, level / Math.max(1, need)), { color: 'yellow', tall: true }).el,
      prose(words.lockedText, 'soft small'),
      button(textCatalogue.kit.levelRequired.playNow, {
        kind: 'main',
        icon: 'play',
        onTap: () => nav.open('play'),
      }),
    ),
  ];
};
