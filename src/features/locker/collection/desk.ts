// What the collection page hands to its tabs and views.
import type { CollectionCopy, CollectionRecord } from '../../../rules/items/collection.ts';
import type { RoomController } from '../frame/controller.ts';
import type { WornSkins } from './copies.ts';

export const COLLECTION_TABS = ['skins', 'cases', 'trade', 'market'] as const;
export type CollectionTab = (typeof COLLECTION_TABS)[number];

export type CollectionView =
  | { kind: 'tab'; tab: CollectionTab }
  | { kind: 'item'; item: string }
  | { kind: 'reveal'; copy: CollectionCopy; from?: 'trade' };

export type Desk = {
  readonly room: RoomController;
  readonly record: CollectionRecord;
  readonly skins: WornSkins;
  /** The element that a show is drawn over. */
  host(): HTMLElement;
  draw(): void;
  /** Loads the collection and the locker anew after a change. Never fails, and draws nothing by itself. */
  reload(): Promise<void>;
  push(view: CollectionView): void;
  back(): void;
  showTab(tab: CollectionTab): void;
};

/** A view that has been drawn into the page. */
export type Drawn = { el: HTMLElement; repaint?(): void; destroy?(): void };
