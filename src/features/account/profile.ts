import type { MeRecord } from '../../rules/people/me.ts';
import type { StatusRecord } from '../../rules/status.ts';
import { textCatalogue, timeUntilWords } from '../../text/index.ts';
import { type Price, priceOf, priceWords } from '../../ui/widgets/prices.ts';

export type ProfileChanges = { name?: string; nation?: string };

/** What of the form differs from the player's record; null when nothing does. */
export const profileChanges = (
  me: Pick<MeRecord, 'name' | 'nation'> | null,
  typedName: string,
  nation: string | null,
): ProfileChanges | null => {
  const name = typedName.trim();
  const changes: ProfileChanges = {
    ...(name && name !== me?.name && { name }),
    ...(nation && nation !== me?.nation && { nation }),
  };
  return Object.keys(changes).length > 0 ? changes : null;
};

export const nameChangeNote = (me: Pick<MeRecord, 'nameFree' | 'nameChangeAt'> | null, now: number) => {
  const words = textCatalogue.account;
  if (!me) return words.offline;
  if (me.nameFree) return words.firstFree;
  return me.nameChangeAt !== undefined && me.nameChangeAt > now
    ? words.nextChange(timeUntilWords(me.nameChangeAt, now))
    : words.costs;
};

type Status = Pick<StatusRecord, 'config'> | null;
type Payer = Pick<MeRecord, 'nameFree' | 'nation'>;

const inGoldAndCash = ({ cost = 0, currency }: { cost?: number; currency?: string } = {}) =>
  currency === 'cash' ? { gold: 0, cash: cost } : { gold: cost, cash: 0 };

const changePrices = (status: Status, me: Payer) => ({
  name: inGoldAndCash(me.nameFree ? {} : status?.config?.nameChange),
  nation: inGoldAndCash(me.nation ? status?.config?.nationChange : {}),
});

/** What the next change of name and of country costs, in words. */
export const changeCosts = (status: Status, me: Payer) => {
  const words = (price: Price) => (priceOf(price) ? priceWords(price) : textCatalogue.settings101.free);
  const { name, nation } = changePrices(status, me);
  return { name: words(name), country: words(nation) };
};

/** What it costs to save these changes. */
export const priceOfChanges = (status: Status, me: Payer, changes: ProfileChanges | null): Price => {
  const { name, nation } = changePrices(status, me);
  const due = [...(changes?.name ? [name] : []), ...(changes?.nation ? [nation] : [])];
  return {
    gold: due.reduce((sum, { gold }) => sum + gold, 0),
    cash: due.reduce((sum, { cash }) => sum + cash, 0),
  };
};
