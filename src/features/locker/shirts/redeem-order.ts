import type { LockerCopy } from '../../../rules/items/locker.ts';
import { bestCopyPerMark } from '../model/shirts.ts';

const endOf = ({ expiresAt }: LockerCopy) => expiresAt ?? Number.MAX_SAFE_INTEGER;

/**
 * Sorts numbered shirts of one tier by how much the player would miss them: spare copies first, then the best copy
 * of each shirt, worn ones last.
 */
export const inRedeemOrder = (copies: readonly LockerCopy[]) => {
  const best = new Set(bestCopyPerMark(copies));
  const rankOf = (copy: LockerCopy) => {
    if (copy.worn) return 3;
    if (!best.has(copy)) return 0;
    return copy.expired ? 1 : 2;
  };
  return copies.toSorted(
    (a, b) =>
      rankOf(a) - rankOf(b) ||
      Number(b.expired) - Number(a.expired) ||
      endOf(a) - endOf(b) ||
      a.name.localeCompare(b.name) ||
      (a.mark?.number ?? 0) - (b.mark?.number ?? 0),
  );
};
