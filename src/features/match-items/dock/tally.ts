import {
  countsTowardCap,
  isMatchItem,
  type MatchItemClass,
  type MatchItemId,
  type MatchItemRefusal,
  matchItemClass,
  matchItemRefusal,
} from '../../../rules/items/match-items.ts';
import type { ItemCaps, Role } from '../../../rules/match/messages.ts';

/**
 * Why an item can't be used now. `on` and `onePerKick` are for an item that this version of the game doesn't know:
 * one a kick, and none besides.
 */
export type DockRefusal = MatchItemRefusal | 'funExcluded' | 'on' | 'onePerKick';

export const itemClasses = ['power', 'disrupt'] as const;

type Counts = { inMatch: Partial<Record<MatchItemId, number>>; byClass: Record<MatchItemClass, number> };

/** Counts one more use on top of those of its kick. */
const count = ({ inMatch, byClass }: Counts, item: MatchItemId, inKick: readonly string[]) => {
  inMatch[item] = (inMatch[item] ?? 0) + 1;
  byClass[matchItemClass[item]] += countsTowardCap(item, inKick.filter(isMatchItem));
};

/**
 * What the player has used in this kick and this match, as far as their screen knows, and what they may still use.
 */
export class ItemTally {
  caps: ItemCaps | undefined;
  excluded: readonly string[] = [];
  /** What the server has confirmed for this kick. */
  armed: string[] = [];
  /** Asked for, and not answered yet; the oldest first. */
  pending: { item: string }[] = [];
  private readonly counts: Counts = { inMatch: {}, byClass: { power: 0, disrupt: 0 } };
  /** The uses that are counted already, by kick. A reconnection tells of them again. */
  private readonly counted = new Map<number, MatchItemId[]>();

  capLeft(kind: MatchItemClass): number {
    return Math.max(0, (this.caps?.[kind] ?? 0) - this.counts.byClass[kind]);
  }

  pendingOf(item: string): number {
    return this.pending.filter(use => use.item === item).length;
  }

  /** Takes all uses of a kick so far. If the server sends `capsLeft`, that goes before what is counted here. */
  take(kick: number, armed: readonly string[], capsLeft?: ItemCaps) {
    const known = this.counted.get(kick) ?? [];
    const unmatched = [...known];
    for (const item of armed.filter(isMatchItem)) {
      if (unmatched.includes(item)) {
        unmatched.splice(unmatched.indexOf(item), 1);
        continue;
      }
      count(this.counts, item, known);
      known.push(item);
    }
    this.counted.set(kick, known);
    this.armed = [...armed];
    for (const kind of itemClasses) {
      const [cap, left] = [this.caps?.[kind], capsLeft?.[kind]];
      if (cap !== undefined && left !== undefined) this.counts.byClass[kind] = Math.max(0, cap - left);
    }
  }

  /** Why an item can't be used now, or null. A use that the server hasn't answered yet counts as well. */
  refusal(item: string, role: Role): DockRefusal | null {
    if (this.excluded.includes(item)) return 'funExcluded';
    const inKick = [...this.armed];
    const counts = structuredClone(this.counts);
    for (const use of this.pending) {
      if (isMatchItem(use.item)) count(counts, use.item, inKick);
      inKick.push(use.item);
    }
    if (isMatchItem(item) && inKick.every(isMatchItem)) {
      return matchItemRefusal(item, role, inKick, counts.inMatch, {
        limits: this.caps,
        used: counts.byClass,
      });
    }
    if (inKick.length === 0) return null;
    return inKick.includes(item) ? 'on' : 'onePerKick';
  }
}
