import type { StageHandle } from '../../../world/stage/view.ts';
import type { OwnFigure } from '../frame/own-figure.ts';
import type { FocusKey, ViewedItem } from '../frame/viewed-item.ts';
import { artSlotOf, type SlotItem } from './slot-items.ts';

export type ViewerState = {
  showSkins: boolean;
  showBigHand: boolean;
  /** What the player wears, a chip each: null before the table of items has come, or when one item is looked at. */
  worn: readonly SlotItem[] | null;
  selected: ViewedItem | null;
  /** Whether anything is there to be shown without the player. */
  canBeAlone: boolean;
  /** Whether the selected item is shown by itself, without the player. */
  isAlone: boolean;
  /** The part of the figure that was chosen last. */
  focus: FocusKey;
  /** False for an item by itself that needs no figure. */
  hasParts: boolean;
  view: StageHandle | null;
  /** The player on the stage. */
  figure: OwnFigure | null;
};

export const selectedSlot = ({ selected }: ViewerState) => selected && artSlotOf(selected.id);
