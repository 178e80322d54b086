import type { createLatest } from '../../../base/latest.ts';
import type { OutfitArt } from '../../../rules/items/outfit-art.ts';
import type { AppContext } from '../../../shell/context.ts';
import type { StageHandle } from '../../../world/stage/view.ts';
import type { createBigGloves } from '../frame/big-gloves.ts';
import type { OwnFigure } from '../frame/own-figure.ts';
import type { FocusKey, ViewedItem } from '../frame/viewed-item.ts';
import type { viewerPage } from './page.ts';
import { artSlotOf, type Skins, type SlotItem } from './slot-items.ts';

export type ViewerOptions = {
  /** None for the whole outfit. */
  item?: ViewedItem | null;
  resolveOutfit(shown: {
    showSkins: boolean;
    showBigHand: boolean;
  }): Pick<OutfitArt, 'dressed' | 'bigHandId'>;
  skins: Skins;
  bighandSkin?: string | null;
  showSkins: boolean;
  onToggleSkins(shown: boolean): void;
};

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

/** What every part of the viewer works with. */
export type Viewer = {
  game: AppContext;
  options: ViewerOptions;
  state: ViewerState;
  page: ReturnType<typeof viewerPage>;
  gloves: ReturnType<typeof createBigGloves>;
  /** One turn for each figure or item that is loaded for the stage. */
  views: ReturnType<typeof createLatest>;
};

export const selectedSlot = ({ selected }: ViewerState) => selected && artSlotOf(selected.id);
