// What the collection page hands to its tabs and views.
import type { CollectionCopy, CollectionRecord } from '../../../rules/collection.ts';
import type { RoomController } from '../room/controller.ts';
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
  /** What a show lies over. */
  host(): HTMLElement;
  draw(): void;
  /** After a change: the collection and the locker anew. Never fails, and doesn't draw. */
  reload(): Promise<void>;
  push(view: CollectionView): void;
  back(): void;
  showTab(tab: CollectionTab): void;
};

/** A view as it stands in the page. */
export type Drawn = { el: HTMLElement; repaint?(): void; destroy?(): void };
