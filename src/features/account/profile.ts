import type { MeRecord } from '../../rules/people/me.ts';
import type { StatusRecord } from '../../rules/status.ts';
import { textCatalogue, timeUntilWords } from '../../text/index.ts';
import { priceWords } from '../../ui/widgets/prices.ts';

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

type ChangePrice = { cost?: number; currency?: string } | undefined;

const costWords = (isFree: boolean, { cost, currency }: NonNullable<ChangePrice> = {}) => {
  if (isFree || typeof cost !== 'number' || !(cost > 0)) return textCatalogue.settings101.free;
  return priceWords(currency === 'cash' ? { cash: cost } : { gold: cost });
};

/** What the next change of name and of country costs, in words. */
export const changeCosts = (
  status: Pick<StatusRecord, 'config'> | null,
  me: Pick<MeRecord, 'nameFree' | 'nation'>,
) => ({
  name: costWords(me.nameFree === true, status?.config?.nameChange),
  country: costWords(!me.nation, status?.config?.nationChange),
});
