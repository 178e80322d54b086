// What the locker room hands to each of its pages.
import type { ShopItem, ShopKit, ShopList } from '../../../rules/money/shop.ts';
import type { AppContext } from '../../../shell/context.ts';
import type { Locker } from '../model/copies.ts';
import type { RailTab } from '../model/folders.ts';
import type { Till } from './buying/till.ts';
import type { RoomStage } from './stage/stage.ts';

/** A page on the room's stack. Its filters and scroll position last as long as this record is on the stack. */
export type LockerPage =
  | { kind: 'tab'; tab: RailTab; subTab?: string }
  | { kind: 'folder'; folder: string; subTab?: string }
  | { kind: 'item'; item: ShopItem }
  | { kind: 'kit'; kit: ShopKit }
  | { kind: 'text'; copy: string }
  | { kind: 'redeem'; to: 'legend' | 'captain'; mode: 'tokens' | 'shirts' }
  | { kind: 'armband' }
  | { kind: 'lucky' };

/** A page that has been drawn into the panel. */
export type PageView = {
  el: HTMLElement;
  destroy?(): void;
  /** Called when the locker, or what is tried on, has changed. */
  repaint?(): void;
  /** Goes back within the page. Returns true when it did; otherwise the room leaves the page. */
  back?(): boolean;
};

export type TrialOptions = { isSkin?: boolean; isFullSkin?: boolean };

export type RoomController = {
  readonly game: AppContext;
  readonly locker: Locker;
  /** The player's figure, what it tries on, and the camera. */
  readonly stage: RoomStage;
  /** Buys and puts on single items, and helps pages that sell something else to pay. */
  readonly till: Till;
  /** Items from the game's early days, as far as an OG list or set has named them. */
  readonly ogIds: Set<string>;

  /** Loads the locker anew, then dresses the figure and repaints the page. Never fails. */
  refresh(force?: boolean): Promise<void>;
  open(page: LockerPage): void;
  back(): void;
  /** Loads the prices again after the server has refused one that was out of date. */
  showNewPrices(): void;
  setHotBadge(count: number): void;
  /** Loads the list of one of the server's folders. */
  folder(id: string): Promise<ShopList>;

  pic(id: string): HTMLElement;
  stock(id: string): number;
  tokenCount(id: string): number;
};
