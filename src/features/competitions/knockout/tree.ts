// A drawn bracket: the first round at both edges, the final in the middle.
import { cupPicture } from '../../../panels/boards/pictures.ts';
import { knockoutRoundName } from '../../../panels/knockout-words.ts';
import { picture } from '../../../panels/picture.ts';
import type { KnockoutBracket, KnockoutMatch } from '../../../rules/competitions/knockout.ts';
import { textCatalogue } from '../../../text/index.ts';
import { type Child, flag, h, raw } from '../../../ui/index.ts';
import { bold, classes, div, fittedName, sign, span, tappable, toneChip } from '../frame/parts.ts';
import {
  type BracketColumn,
  bracketBadge,
  bracketLayout,
  entryOf,
  playsIn,
  type WireState,
  wireState,
} from './rules.ts';

export type Watch = (player: { id: string; name: string }, button: HTMLElement) => void;
type Side = 'left' | 'right';

const words = textCatalogue.knockout.bracket;
const wireClasses = { pending: '', won: 'is-won', mine: 'is-my-path' };

const seatRow = (bracket: KnockoutBracket, match: KnockoutMatch | null, side: 'A' | 'B') => {
  const seat = match?.[`seat${side}`] ?? null;
  const entry = entryOf(bracket, seat);
  const winner = match?.state === 'done' && match.winnerSeat;
  const scored = match?.state === 'playing' || (match?.state === 'done' && match.endReason !== 'bye');
  return div(
    classes(
      'ko-m-row',
      seat && seat === bracket.mySeatId && 'me',
      winner && (winner === seat ? 'win' : 'lost'),
    ),
    flag(entry?.nation),
    fittedName(entry?.name ?? words.tbd),
    scored && bold(match[`score${side}`]),
  );
};

const matchCard = (bracket: KnockoutBracket, match: KnockoutMatch | null, watch: Watch, final = false) => {
  const badge = bracketBadge(match);
  const mine = playsIn(match, bracket.mySeatId);
  const watched = badge === 'live' && !mine && match?.watchable && match.watchPlayer;
  const watchButton = (id: string) => {
    const entry =
      bracket.entries.find(({ player }) => player === id) ?? entryOf(bracket, match?.seatA ?? null);
    return tappable(
      { class: 'ko-watch' },
      pressed => watch({ id, name: entry?.name ?? '' }, pressed),
      sign('eye'),
      words.watch,
    );
  };
  return h(
    'div',
    {
      class: classes(
        'ko-match',
        final && 'final',
        mine && 'mine',
        (badge === 'live' || badge === 'calling') && badge,
      ),
      'data-match': match?.id,
      'data-round': match?.round,
      'data-slot': match?.slot,
    },
    div('ko-m-head', span(`ko-badge ${badge}`, words.badges[badge]), watched && watchButton(watched)),
    seatRow(bracket, match, 'A'),
    seatRow(bracket, match, 'B'),
  );
};

const lane = (cls: string, wires: [state: WireState, path: string][]) => {
  // The player's own path is drawn last, so that it lies on top.
  const paths = Object.entries(wireClasses).flatMap(([layer, look]) =>
    wires
      .filter(([state]) => state === layer)
      .map(([, path]) => `<path class="ko-wire ${look}" d="${path}"/>`),
  );
  return h(
    'div',
    { class: `ko-wire-lane ${cls}`, 'aria-hidden': 'true' },
    div('ko-col-title', '\u00a0'),
    div('ko-col-body', raw(`<svg viewBox="0 0 16 100" preserveAspectRatio="none">${paths.join('')}</svg>`)),
  );
};

const wiresOf = (
  side: Side,
  outer: BracketColumn,
  inner: BracketColumn,
  final: KnockoutMatch | null,
  mySeat: string | null,
) => {
  const [semi] = inner.matches;
  const feeders = outer.matches.map(match => wireState(match, semi, mySeat));
  const decided = feeders.includes('won') ? 'won' : 'pending';
  const stem = feeders.includes('mine') || playsIn(semi, mySeat) ? 'mine' : decided;
  const [from, to] = side === 'left' ? [0, 16] : [16, 0];
  return {
    fork: lane(side, [
      [feeders[0], `M${from} 25H8V50`],
      [feeders[1], `M${from} 75H8V50`],
      [stem, `M8 50H${to}`],
    ]),
    bridge: lane(`bridge ${side}`, [[wireState(semi, final, mySeat), 'M0 50H16']]),
  };
};

export const bracketTree = (bracket: KnockoutBracket, watch: Watch) => {
  const { size, totalRounds, championName, mySeatId } = bracket;
  const { left, right, final } = bracketLayout(bracket);
  const column = (cls: string, round: number, ...cards: Child[]) =>
    div(
      `ko-col ${cls}`,
      div('ko-col-title', knockoutRoundName(round, totalRounds)),
      div('ko-col-body', cards),
    );

  /** The columns of one half, from the edge to the middle. */
  const half = (side: Side, columns: BracketColumn[]) => {
    const drawn = columns.map(({ round, matches }) =>
      column(
        `ko-col-${side}`,
        round,
        matches.map(match => matchCard(bracket, match, watch)),
      ),
    );
    if (size > 8 || columns.length !== 2) return drawn;
    const { fork, bridge } = wiresOf(side, columns[0], columns[1], final, mySeatId);
    return [drawn[0], fork, drawn[1], bridge];
  };

  const centre = column(
    'ko-center-col',
    totalRounds,
    picture(cupPicture('knockout'), textCatalogue.knockout.cupName, 'ko-final-cup'),
    championName &&
      toneChip('gold', sign('crown'), span('live-ellipsis', words.championBanner(championName))),
    matchCard(bracket, final, watch, true),
  );
  const sized = size >= 16 ? 'size-16' : 'size-8';
  const tree = div(
    `ko-bracket ${sized}`,
    half('left', left),
    centre,
    half('right', right.toReversed()).reverse(),
  );
  return h('div', { class: `ko-bracket-scroll ${sized}`, dir: 'ltr', 'data-keep-scroll': true }, tree);
};
