/*
 * Keeps a draft history for each role, one selection for both, and the measured screen of the role
 * on show. An edit has new slots worked out from the current draft and field, then goes through
 * change, which records a step and tells the listeners. The view must belong to the role, so show
 * sets both together. Nothing is saved here: `stored` only builds what is to be saved.
 */
import { createSignal } from '../../../base/signal.ts';
import type { Role } from '../../../rules/match/messages.ts';
import type { ByRole, ItemHudLayout } from '../../../shell/prefs.ts';
import { clampHudOpacity, type SlotFault, type SlotField, slotIndices } from '../slots/geometry.ts';
import { LOADOUT_ROLES } from '../slots/loadout.ts';
import { placeSlots, replaceSlots } from '../slots/placement.ts';
import {
  buildHudLayout,
  DraftHistory,
  draftOf,
  type HudLayoutDraft,
  type RoleView,
  storeHudLayout,
} from './drafts.ts';
import { SlotSelection } from './selection.ts';
import {
  alignSlots,
  distributeSlots,
  type Edge,
  nudgeSlots,
  type PresetName,
  presetSlots,
  resetSlots,
} from './tools.ts';

/** Both roles' layouts while they are edited, and all that can be done to them. It draws nothing. */
export class LayoutEditor {
  readonly selection = new SlotSelection();
  snaps = true;
  role: Role;
  private readonly measure: (role: Role) => RoleView;
  private readonly histories: Record<Role, DraftHistory>;
  private view: RoleView;

  private readonly changes = createSignal();
  readonly onChange = this.changes.on;

  /** `measure` shows the screen as a role has it, and returns what it has found there. */
  constructor(stored: ByRole<ItemHudLayout> | undefined, role: Role, measure: (role: Role) => RoleView) {
    // Relies on LOADOUT_ROLES naming the shooter first and the keeper second.
    const [shooter, keeper] = LOADOUT_ROLES.map(
      one => new DraftHistory(draftOf(stored?.[one], one, measure(one))),
    );
    this.histories = { shooter, keeper };
    this.measure = measure;
    this.role = role;
    // Measures once more, because measuring both roles above has left the screen as the last of
    // them has it.
    this.view = measure(role);
  }

  get history() {
    // Each role has its own steps, so undoing never touches the other role's layout.
    return this.histories[this.role];
  }
  get draft() {
    return this.history.now;
  }
  get field(): SlotField {
    // Takes compact from the draft, so that an undo changes the field as well.
    return { ...this.view, compact: this.draft.compact };
  }
  get scale() {
    return this.draft.slots[this.selection.primary].scale;
  }
  get unsaved() {
    return LOADOUT_ROLES.some(role => this.histories[role].changed);
  }
  get stored() {
    const { shooter, keeper } = this.histories;
    return storeHudLayout(storeHudLayout(undefined, 'shooter', shooter.now), 'keeper', keeper.now);
  }

  /** Does something to the selection or the history, and has the result drawn. */
  act(action: () => void) {
    action();
    this.changes.tell();
  }

  /** Shows a role's layout. To be called again when the window has changed its size. */
  show(role = this.role) {
    this.role = role;
    this.view = this.measure(role);
    this.changes.tell();
  }

  change(change: Partial<HudLayoutDraft>, goesOn = false) {
    this.act(() => this.history.change(change, goesOn));
  }

  resize(scale: number, { all = false, goesOn = false } = {}) {
    const indices = all ? slotIndices : this.selection.indices;
    this.change({ slots: replaceSlots(this.draft.slots, indices, scale, this.field) }, goesOn);
  }

  setOpacity(opacity: number, goesOn: boolean) {
    this.change({ opacity: clampHudOpacity(opacity) }, goesOn);
  }

  toggleCompact() {
    const compact = !this.draft.compact;
    // this.field still has the old compact here, so the new one is passed by hand. Both go into
    // one change and are undone together.
    this.change({ compact, slots: placeSlots(this.draft.slots, { ...this.view, compact }) });
  }

  /** Moves the selected buttons a little. Returns what is in the way, or null. */
  nudge(dx: number, dy: number): SlotFault | null {
    const slots = nudgeSlots(this.draft.slots, this.selection.indices, dx, dy, this.field);
    // A string is the fault that stopped the move. Nothing is changed then, and no step is
    // recorded.
    if (typeof slots === 'string') return slots;
    this.change({ slots });
    return null;
  }

  align(edge: Edge) {
    this.change({ slots: alignSlots(this.draft.slots, this.selection.indices, edge, this.field) });
  }

  stack(direction: 'vertical' | 'horizontal') {
    this.change({ slots: distributeSlots(this.draft.slots, this.selection.indices, direction, this.field) });
  }

  applyPreset(name: PresetName) {
    const { opacity, compact } = this.draft;
    this.change({
      slots: presetSlots(name, this.role, this.field),
      custom: name !== 'classic' || opacity < 1 || compact,
    });
  }

  copyOtherRole() {
    const { now } = this.histories[this.role === 'shooter' ? 'keeper' : 'shooter'];
    // Fits the other role's slots to this role's screen. The result has no `custom`, so it becomes
    // true even if the other role has the usual dock.
    this.change(buildHudLayout(now, this.role, this.view));
  }

  resetSelected() {
    this.change({ slots: resetSlots(this.draft.slots, this.selection.indices, this.role, this.field) });
  }

  resetRole() {
    // Sets custom to false, so nothing is stored for the role, yet it is a step that can be
    // undone.
    this.change(draftOf(undefined, this.role, this.view));
  }
}
