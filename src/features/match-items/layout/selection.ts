import { itemColumnLength } from '../../../shell/prefs.ts';
import { slotIndices } from '../slots/geometry.ts';

export const selectModes = ['single', 'multi', 'all'] as const;
export type SelectMode = (typeof selectModes)[number];

/**
 * The buttons that the tools work on; there is always at least one. The size tools start from the size of the
 * primary one.
 */
export class SlotSelection {
  mode: SelectMode = 'single';
  primary = itemColumnLength;
  private chosen = new Set([this.primary]);

  get indices(): number[] {
    return slotIndices.filter(index => this.chosen.has(index));
  }

  setMode(mode: SelectMode) {
    this.mode = mode;
    if (mode !== 'multi') this.chosen = new Set(mode === 'all' ? slotIndices : [this.primary]);
  }

  tap(index: number) {
    const { chosen, mode } = this;
    if (mode === 'multi' && chosen.has(index)) {
      if (chosen.size > 1) chosen.delete(index);
      if (!chosen.has(this.primary)) [this.primary] = chosen;
      return;
    }
    if (mode === 'single') chosen.clear();
    chosen.add(index);
    this.primary = index;
  }

  /** The buttons that move along when this one is dragged. */
  draggedWith(index: number): number[] {
    return this.chosen.has(index) ? this.indices : [index];
  }
}
