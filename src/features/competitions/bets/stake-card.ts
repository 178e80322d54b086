/*
 * Builds the card on which the player sets the stake for the chosen option of a book and places
 * the bet. The presets, the typed field and the first draw all go through `setStake`, which clamps
 * the amount, stores it in the desk's `chosen` and rewrites payout, gain and price. The option and
 * the highest stake are read once while the card is built, so a change in either needs a new card.
 * The payment itself is left to the desk.
 */
import { clamp } from '../../../base/numbers.ts';
import { type BetBook, type BetMatch, type BetView, betWinAmount } from '../../../rules/competitions/bets.ts';
import type { Shell } from '../../../shell/context.ts';
import { currentLanguage, isolateLtr, textCatalogue } from '../../../text/index.ts';
import { button, type Child, groups, input, priceTag } from '../../../ui/index.ts';
import { bold, capsLabel, div, prose, small, span, tappable, toneChip } from '../frame/parts.ts';
import type { BetDesk } from './desk.ts';
import { parseStake, stakePresets, topStake } from './rules.ts';
import { betOnLabel } from './words.ts';

const words = textCatalogue.bet;

export const dayChip = ({ dayLeft }: BetView) =>
  dayLeft !== null && toneChip('amber', words.dayLeft(groups(dayLeft)));

export const payoutCard = (...amounts: Child[]) => div('es-run bt-payout', small(words.ifRight), amounts);

const gainText = (gain: number) => {
  const text = words.profitGain(groups(gain));
  // Persian runs from right to left, where the plus sign could end up on the wrong side of the
  // digits; isolating the signed number keeps them together.
  return currentLanguage() === 'fa' ? text.replace(/\+[\d,]+/, signed => isolateLtr(signed)) : text;
};

export const stakeCard = (
  { api }: Pick<Shell, 'api'>,
  desk: BetDesk,
  view: BetView,
  book: BetBook,
  match: BetMatch,
) => {
  const { chosen } = desk;
  const { option } = chosen;
  const { limits } = view;
  const { minStake, maxStake, taxPct } = limits;
  const top = topStake(view, book.canTake[option] ?? null);
  const values = stakePresets(limits);
  const [payout, gain] = [bold(), span('green small')];

  const place = (pressed: HTMLElement) => {
    const body = { book: book.id, option, stake: chosen.stake };
    const ask = (requestId: string) => api.call('POST /bet/place', { body: { ...body, requestId } });
    desk.pay({ key: JSON.stringify(body), cash: body.stake, done: words.placed, ask }, pressed);
  };
  const go = button(betOnLabel(match, option, book.odds.length), {
    kind: 'buy main',
    size: 'wide',
    price: {},
    onTap: place,
  });
  // Presets above the highest stake stay visible but disabled, and the handler checks again, so a
  // tap that still gets through changes nothing.
  const presets = values.map(value =>
    tappable(
      { class: 'bt-preset', disabled: value > top },
      () => value <= top && setStake(value),
      groups(value),
    ),
  );
  const custom = input({
    kind: 'number',
    placeholder: words.customStake,
    // While the player types, the stake follows but the field is left alone. With a minimum of 50,
    // a typed "5" sets the stake to 50 and the field still reads "5", so that "500" can be
    // finished. An empty field keeps the last stake.
    onInput: typed => setStake(parseStake(typed, minStake, top) ?? chosen.stake, { typing: true }),
  });
  custom.field.ariaLabel = words.more;

  const setStake = (wanted: number, { typing = false } = {}): void => {
    const stake = clamp(wanted, minStake, top);
    const pays = betWinAmount(stake, book.odds[option] ?? limits.startOdds, taxPct);
    const isCustom = !values.includes(stake);
    chosen.stake = stake;
    for (const [index, preset] of presets.entries()) preset.classList.toggle('on', values[index] === stake);
    custom.el.classList.toggle('on', isCustom);
    // A preset empties the field, and any other stake is written into it.
    if (!typing) custom.set(isCustom ? String(stake) : '');
    payout.textContent = words.cash(groups(pays));
    gain.textContent = gainText(Math.max(0, pays - stake));
    go.querySelector('.kit-price')!.replaceWith(priceTag({ cash: stake }, { box: true }));
  };
  // On leaving the field the text is matched to the clamped stake. The "5" from above disappears,
  // because the minimum is itself a preset.
  custom.field.addEventListener('blur', () => setStake(chosen.stake));
  // Besides the first draw, this brings a stake kept from another book under the highest one
  // allowed here.
  setStake(chosen.stake);

  return div(
    'tr-card',
    div('row', capsLabel(words.stakeLabel), div('bt-presets grow', presets, custom.el)),
    payoutCard(payout, gain),
    go,
    dayChip(view),
    prose(words.rules(groups(minStake), groups(maxStake), taxPct), 'soft small'),
  );
};
