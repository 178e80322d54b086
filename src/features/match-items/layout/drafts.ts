import type { Role } from '../../../rules/match/messages.ts';
import type { ByRole, HudSlot, ItemHudLayout } from '../../../shell/prefs.ts';
import { clampHudOpacity, type SlotField, type Slots } from '../slots/geometry.ts';
import { withRole } from '../slots/loadout.ts';
import { fitSlots } from '../slots/placement.ts';

export type HudLayoutDraft = Readonly<{
  slots: readonly HudSlot[];
  /** false stands for the usual dock. Then nothing is stored. */
  custom: boolean;
  opacity: number;
  compact: boolean;
}>;

/** A screen as one role sees it. */
export type RoleView = Omit<SlotField, 'compact'>;

export const LAYOUT_UNDO_DEPTH = 40;

/** A layout fitted to what a role has on the screen. */
export const buildHudLayout = (
  { slots, opacity = 1, compact = false }: { slots: Slots; opacity?: number; compact?: boolean },
  role: Role,
  view: RoleView,
) => ({
  slots: fitSlots(slots, role, { ...view, compact }),
  opacity: clampHudOpacity(opacity),
  compact,
});

export const draftOf = (stored: ItemHudLayout | undefined, role: Role, view: RoleView): HudLayoutDraft => ({
  ...buildHudLayout(stored ?? { slots: [] }, role, view),
  custom: stored !== undefined,
});

export const storeHudLayout = (
  saved: ByRole<ItemHudLayout> | undefined,
  role: Role,
  { slots, custom, opacity, compact }: HudLayoutDraft,
) => {
  const layout: ItemHudLayout = {
    v: 1,
    slots: [...slots],
    ...(opacity < 1 && { opacity }),
    ...(compact && { compact }),
  };
  return withRole(saved, role, custom ? layout : null);
};

export const sameHudLayout = (a: HudLayoutDraft, b: HudLayoutDraft): boolean => {
  const near = (one: number, other: number, within: number) => Math.abs(one - other) <= within;
  const sameSlot = ({ x, y, scale }: HudSlot, index: number) =>
    near(x, b.slots[index].x, 0.0001) &&
    near(y, b.slots[index].y, 0.0001) &&
    near(scale, b.slots[index].scale, 0.001);
  return (
    a.custom === b.custom &&
    a.compact === b.compact &&
    near(a.opacity, b.opacity, 0.001) &&
    a.slots.every(sameSlot)
  );
};

/** One role's layout while it is edited, with the steps that led to it. */
export class DraftHistory {
  now: HudLayoutDraft;
  private readonly baseline: HudLayoutDraft;
  private readonly before: HudLayoutDraft[] = [];
  private after: HudLayoutDraft[] = [];

  constructor(baseline: HudLayoutDraft) {
    this.baseline = baseline;
    this.now = baseline;
  }

  get changed() {
    return !sameHudLayout(this.now, this.baseline);
  }
  get canUndo() {
    return this.before.length > 0;
  }
  get canRedo() {
    return this.after.length > 0;
  }

  /**
   * Changes the draft. With `goesOn` this belongs to the last step to undo, as each move of a slider after its
   * first does.
   */
  change(change: Partial<HudLayoutDraft>, goesOn = false) {
    if (!goesOn) this.before.push(this.now);
    if (this.before.length > LAYOUT_UNDO_DEPTH) this.before.shift();
    this.after = [];
    this.now = { ...this.now, custom: true, ...change };
  }

  undo() {
    this.step(this.before, this.after);
  }

  redo() {
    this.step(this.after, this.before);
  }

  private step(from: HudLayoutDraft[], to: HudLayoutDraft[]) {
    const next = from.pop();
    if (!next) return;
    to.push(this.now);
    this.now = next;
  }
}
