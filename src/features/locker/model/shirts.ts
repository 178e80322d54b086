// Numbered shirts, and what is printed on the back.
import { highestShirtNumber, type LockerCopy } from '../../../rules/items/locker.ts';
import type { LooseLook } from '../../../rules/items/look.ts';
import { shirtTextTerms } from '../../../rules/items/shirts.ts';
import type { Price } from '../../../rules/money/money.ts';
import type { ShirtMark } from '../../../rules/people/people.ts';
import type { StatusRecord } from '../../../rules/status.ts';
import type { Locker } from './copies.ts';

export const SHIRT_NUMBERS = Array.from({ length: highestShirtNumber }, (_, index) => index + 1);

/**
 * Without a tier, every copy with a mark is returned; without a locker, none.
 */
export const markedCopies = (locker: Locker, tier?: ShirtMark['tier']) =>
  (locker?.copies ?? []).filter(({ mark }) => mark && (!tier || mark.tier === tier));

/**
 * Worn gives 2 even after the copy ran out, running gives 1, and run out gives 0.
 */
const rankOf = ({ worn, expired }: LockerCopy) => (worn ? 2 : Number(!expired));

/**
 * At equal rank the later end wins, and a copy without an end outlasts any date. A full tie is no
 * win, so the earlier copy in the list stays.
 */
const beats = (one: LockerCopy, other: LockerCopy) =>
  rankOf(one) === rankOf(other)
    ? (one.expiresAt ?? Infinity) > (other.expiresAt ?? Infinity)
    : rankOf(one) > rankOf(other);

/** The best copy of each shirt at each tier of number. */
export const bestCopyPerMark = (copies: readonly LockerCopy[]) => {
  const best = new Map<string, LockerCopy>();
  for (const copy of copies) {
    // The number isn't part of the key, so two copies of one shirt at the same tier compete even
    // if their numbers differ.
    const key = `${copy.item} ${copy.mark?.tier}`;
    const held = best.get(key);
    if (!held || beats(copy, held)) best.set(key, copy);
  }
  // Filtering the given list keeps its order; the map's order follows when each key was first met.
  const kept = new Set(best.values());
  return copies.filter(copy => kept.has(copy));
};

/** The tier of the ten shirts that make one of this tier. */
export const otherMarkTier = (tier: ShirtMark['tier']) => (tier === 'legend' ? 'plain' : 'legend');

/** What is printed on a figure's shirt. */
export const shirtPrintSpec = (copy?: LockerCopy | null, overrides?: LooseLook): LooseLook => ({
  number: copy?.mark?.number,
  tier: copy?.mark?.tier,
  numberStyle: copy?.numberStyle ?? copy?.mastery?.numberStyle,
  text: copy?.shirtText?.text,
  colour: copy?.shirtText?.colour,
  ...overrides,
});

/**
 * Missing or broken terms are replaced one by one, so a bad price doesn't discard a good limit.
 */
export const shirtTextPrices = (status: Pick<StatusRecord, 'config'> | null) => {
  const terms = status?.config.locker?.shirtText;
  const figure = (name: 'price' | 'deletePrice' | 'maxLetters') => {
    // -1 marks a missing figure and fails the next test, while 0 passes as a real price.
    const told = terms?.[name] ?? -1;
    return Number.isFinite(told) && told >= 0 ? told : shirtTextTerms[name];
  };
  const priced = (amount: number): Price => ({
    currency: terms?.currency === 'gold' ? 'gold' : 'cash',
    amount,
  });
  // A limit of 0 would allow no text at all, so here 0 also falls back.
  return {
    save: priced(figure('price')),
    del: priced(figure('deletePrice')),
    max: figure('maxLetters') || shirtTextTerms.maxLetters,
  };
};

export const shirtTextAction = (current: LockerCopy['shirtText'], typed: string, colour: number) => {
  const text = typed.trim();
  // The colour counts only when there is a text, and a missing colour equals 0.
  if (text === (current?.text ?? '') && (!text || colour === (current?.colour ?? 0))) return 'same';
  return text ? 'save' : 'delete';
};

/**
 * At the very moment of `freeUntil` it is no longer free.
 */
export const isFreeNow = (current: LockerCopy['shirtText'], now: number) => (current?.freeUntil ?? 0) > now;
