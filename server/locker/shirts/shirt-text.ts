/*
 * Lets a player print a text on a shirt, change it or remove it, for a price. The call trims and
 * checks the words, works out the amount, compares it with what the client was shown, and only
 * then changes the copy and charges. A paid text opens a short time in which further changes cost
 * nothing; its end is kept on the copy.
 */
import { minuteMs } from '../../../src/rules/calendar.ts';
import { shirtTextColours } from '../../../src/rules/items/look.ts';
import { shirtTextTerms } from '../../../src/rules/items/shirts.ts';
import { moneyOf } from '../../../src/rules/money/money.ts';
import { hasNameSigns } from '../../../src/rules/people/names.ts';
import { holdsForbiddenWord } from '../../../src/rules/words.ts';
import { now } from '../../frame/clock.ts';
import type { Family } from '../../frame/family.ts';
import { optional, read, text, whole } from '../../frame/fields.ts';
import { refuse } from '../../frame/refusals.ts';
import { charge, walletOf } from '../../players/ledger.ts';
import { changeCopy, copyOf } from '../copies.ts';
import { mustBeAsShown } from '../customer.ts';
import { slotOf } from '../things.ts';

/** After a paid text there is time to mend a slip. */
const freeForMs = 5 * minuteMs;

/** Everybody reads it in matches. An empty text is always fine, as it removes the old one. */
const mustBePrintable = (text: string) => {
  if (!text) return;
  // Spreading counts code points, so a sign that takes two units in `length` counts as one letter.
  if ([...text].length > shirtTextTerms.maxLetters || !hasNameSigns(text)) refuse('badName');
  if (holdsForbiddenWord(text)) refuse('wordFilter');
};

export const shirtText: Family = {
  name: 'shirtText',
  status: () => ({ config: { locker: { shirtText: shirtTextTerms } } }),
  calls: {
    'POST /locker/shirt-text': ({ player, body }) => {
      const asked = read(body, {
        copy: whole(),
        text: text({ min: 0 }),
        colour: whole(0, shirtTextColours.length - 1),
        shown: optional(whole()),
      });
      const copy = copyOf(player.id, asked.copy);
      // Trimmed before all checks, so a text of spaces alone counts as removal.
      const words = asked.text.trim();
      if (slotOf(copy.item) !== 'shirt') refuse('badRequest', { field: 'copy' });
      mustBePrintable(words);
      // Nothing would change, so nothing is charged. With no text before or after, a different
      // colour does not matter.
      if (words === copy.text && (!words || asked.colour === copy.textColour))
        return { wallet: walletOf(player.id) };

      const { currency, price, deletePrice } = shirtTextTerms;
      const free = now() < copy.textFreeUntil;
      const amount = free ? 0 : words ? price : deletePrice;
      mustBeAsShown({ amount }, asked.shown);
      // Only a paid text sets a new end. Paid at 12:00, it is free to change until 12:05; a change
      // at 12:04 costs 0 and leaves the end at 12:05. A removal after that costs `deletePrice` and
      // opens no free time.
      const textFreeUntil = words && !free ? now() + freeForMs : copy.textFreeUntil;
      changeCopy(player.id, { ...copy, text: words, textColour: asked.colour, textFreeUntil });
      return { wallet: charge(player.id, moneyOf({ currency, amount }), 'shirtText') };
    },
  },
};
