/*
 * Builds the tab on which the player opens a book of their own: a list of the open matches and,
 * beside it, a form with odds for three outcomes and a pool. The choices live in the desk's
 * `chosen`, so they outlast the elements, which a redraw builds anew. Steppers and presets write
 * to `chosen` and then call one refresh that rewrites the figures in place, while tapping another
 * match redraws the tab. The request is handed to the desk as a function of the request id, and
 * the desk carries out the payment.
 */
import { type BetMatch, type BetView, maxBetForOdds } from '../../../rules/competitions/bets.ts';
import type { Shell } from '../../../shell/context.ts';
import { dotted, textCatalogue } from '../../../text/index.ts';
import { button, groups, h, priceTag, spacer, stateNote } from '../../../ui/index.ts';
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
import { poolPresets, stepOdds, stepPool } from './rules.ts';
import { stepperButton } from './stepper.ts';
import { betMatchTitle, hostingState, kickoffWords, noMatchesLine, oddsText, optionLabel } from './words.ts';

const words = textCatalogue.bet;

const bookForm = ({ api }: Shell, desk: BetDesk, { limits, now }: BetView, match: BetMatch) => {
  const { chosen } = desk;
  // The desk starts with an empty list, so the first form fills in the start odds for home, draw
  // and away. After that the player's odds are kept, even when another match is chosen.
  if (chosen.odds.length !== 3) chosen.odds = [0, 1, 2].map(() => limits.startOdds);
  // A step of 0 only clamps: the desk's initial pool of 0 becomes `minPool`, and a kept pool is
  // brought back into the current limits.
  chosen.pool = stepPool(chosen.pool, 0, limits);

  const steppers = (change: (way: number) => void) =>
    ['−', '+'].map((label, index) => {
      // `refresh` is declared further down. This works because a step runs only on a tap or a
      // hold, when the whole form has been built.
      const step = () => {
        change(index === 0 ? -1 : 1);
        refresh();
      };
      return stepperButton(label, step, held => {
        desk.holding = held;
      });
    });

  // The two text elements are kept beside each card, so that a refresh can rewrite them without
  // replacing a stepper the player is pressing.
  const oddsCards = chosen.odds.map((_, option) => {
    const [odds, cap] = [span('tr-figure'), small()];
    const step = steppers(way => {
      chosen.odds[option] = stepOdds(chosen.odds[option], way, limits);
    });
    return {
      odds,
      cap,
      el: div(
        'tr-card bt-outcome',
        h('bdi', { class: 'live-ellipsis small' }, optionLabel(match, option)),
        odds,
        cap,
        div('row', step),
      ),
    };
  });

  const [bank, risk] = [span('tr-figure'), prose('', 'small')];
  const [less, more] = steppers(way => {
    chosen.pool = stepPool(chosen.pool, way, limits);
  });
  // `values` and `presets` share their order; the refresh finds the value of a preset by its
  // index.
  const values = poolPresets(limits);
  const presets = values.map(value => {
    const choose = () => {
      chosen.pool = value;
      refresh();
    };
    return tappable({ class: 'bt-preset' }, choose, groups(value));
  });
  const create = (pressed: HTMLElement) => {
    // The odds are copied because the steppers change `chosen.odds` in place. The same match, odds
    // and pool give the same key, by which the desk recognises a repeated attempt.
    const body = { match: match.id, odds: [...chosen.odds], pool: chosen.pool };
    const ask = (requestId: string) => api.call('POST /bet/book', { body: { ...body, requestId } });
    desk.pay({ key: JSON.stringify(body), cash: body.pool, done: words.created, ask }, pressed);
  };
  const go = button(words.create, { kind: 'main', size: 'wide', icon: 'plus', price: {}, onTap: create });

  const refresh = (): void => {
    const { pool } = chosen;
    // The largest bet depends on both the pool and the odds, so a change of the pool has to
    // rewrite the cap of each outcome.
    for (const [option, { odds, cap }] of oddsCards.entries()) {
      odds.textContent = oddsText(chosen.odds[option]);
      cap.textContent = words.maxBetShort(groups(maxBetForOdds(pool, chosen.odds[option])));
    }
    for (const [index, preset] of presets.entries()) preset.classList.toggle('on', values[index] === pool);
    bank.textContent = groups(pool);
    risk.textContent = dotted(words.liabilityTitle, words.liabilityLine(groups(pool)));
    // The next refresh looks for `.kit-price` again, so the new tag has to carry that class too.
    go.querySelector('.kit-price')!.replaceWith(priceTag({ cash: pool }, { box: true }));
  };
  refresh();

  return [
    div(
      'tr-chips',
      bold(betMatchTitle(match)),
      spacer(),
      toneChip('cyan', sign('clock'), kickoffWords(match.kickoff, now)),
    ),
    prose(words.setOdds(limits.minOdds, limits.maxOdds), 'soft small'),
    div(
      'bt-outcomes',
      oddsCards.map(({ el }) => el),
    ),
    div(
      'tr-card',
      div(
        'row',
        div('col grow', bold(words.bank), small(words.bankMin(groups(limits.minPool)))),
        less,
        bank,
        more,
      ),
      presets.length > 1 && div('bt-presets', presets),
    ),
    div(
      'tr-card',
      div('row yellow', sign('shield'), risk),
      prose(words.createNote(limits.taxPct), 'soft small'),
    ),
    go,
  ];
};

export const createTab = (shell: Shell, desk: BetDesk, view: BetView) => {
  const { chosen } = desk;
  const listed = view.matches.filter(({ state }) => state === 'open');
  // Matches that can't be hosted stay in the list, dimmed, but are never selected for the form.
  const hostable = listed.filter(match => hostingState(match, view.now).free);
  // Keeps the earlier choice only while it can still be hosted. If `b` was chosen and only `a` and
  // `c` are free, the form moves to `a`; if none is free, there is no form beside the list.
  const selected = hostable.find(({ id }) => id === chosen.match) ?? hostable.at(0);
  const top = tabHead(desk, words.createTitle, { mark: 'plus', tone: 'green', line: words.createLine });
  if (listed.length === 0) return [top, stateNote('plus', words.noMatches, small(noMatchesLine(view)))];
  chosen.match = selected?.id ?? '';

  const card = (match: BetMatch) => {
    const { text, free } = hostingState(match, view.now);
    const freeTone = match.books === 0 ? 'green' : 'cyan';
    const badge = match.yourBook
      ? toneChip('gold', words.yourBook)
      : toneChip(free ? freeTone : 'magenta', `${match.books}/${match.booksMax}`);
    return matchCard(
      classes(match === selected && 'on', !free && 'dim'),
      match,
      [badge, competitionChip(match)],
      text,
      () => {
        // Dimmed cards are tappable like the others, so a tap on one has to be dropped here.
        if (!free) return;
        chosen.match = match.id;
        desk.redraw();
      },
    );
  };
  return [
    top,
    div(
      'bt-split',
      scroller('', listed.map(card)),
      scroller('tight', selected && bookForm(shell, desk, view, selected)),
    ),
  ];
};
