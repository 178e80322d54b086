// What the locker room hands to each of its pages.
import type { LockerCopy } from '../../../rules/locker.ts';
import type { LooseLook } from '../../../rules/look.ts';
import type { Price, Wallet } from '../../../rules/money.ts';
import type { ShopItem, ShopKit, ShopList } from '../../../rules/shop.ts';
import type { AppContext } from '../../../shell/context.ts';
import type { StageHandle } from '../../../world/stage/view.ts';
import type { Locker } from '../model/copies.ts';
import type { RailTab } from '../model/folders.ts';
import type { OwnFigure } from '../own-figure.ts';
import type { ViewedItem } from '../viewer/viewed-item.ts';
import type { RoomStage } from './stage/stage.ts';

/** An entry of the room's stack. Filters and scroll belong to the record, and last as long as it does. */
export type LockerPage =
  | { kind: 'tab'; tab: RailTab; subTab?: string }
  | { kind: 'folder'; folder: string; subTab?: string }
  | { kind: 'item'; item: ShopItem }
  | { kind: 'kit'; kit: ShopKit }
  | { kind: 'text'; copy: string }
  | { kind: 'redeem'; to: 'legend' | 'captain'; mode: 'tokens' | 'shirts' }
  | { kind: 'armband' }
  | { kind: 'lucky' };

/** A page as it stands in the panel. */
export type PageView = {
  el: HTMLElement;
  destroy?(): void;
  /** The locker has changed, or what is tried on. */
  repaint?(): void;
  /** Answers true when it has gone back inside itself. */
  back?(): boolean;
};

export type TrialOptions = { isSkin?: boolean; isFullSkin?: boolean };

export type Unlocked = { art: Element; name: string; title?: string; renewed?: boolean; line?: string };

export type RoomController = {
  readonly game: AppContext;
  readonly locker: Locker;
  /** The key of what is tried on. */
  readonly trying: string | null;

  /** Loads the locker anew, then dresses the figure and repaints the page. Never fails. */
  refresh(force?: boolean): Promise<void>;
  open(page: LockerPage): void;
  back(): void;
  /** The list of one of the server's folders. */
  folder(id: string): Promise<ShopList>;

  tryOn(
    ids: readonly string[],
    name: string,
    key: string,
    look?: LooseLook | null,
    options?: TrialOptions,
  ): void;
  tryBigHand(id: string, name: string, key: string): void;
  tryOff(): void;
  setShowSkins(show: boolean): void;
  /** Takes what stops a clip that a page plays on the figure; it is called when anything else wants the figure. */
  setClip(stop: (() => void) | null): void;
  cheer(): void;
  /** Without an item it shows the whole player. */
  viewer(item?: ViewedItem | null): void;
  player(): OwnFigure | null;
  view(): StageHandle | null;

  pic(id: string): HTMLElement;
  stock(id: string): number;
  tokenCount(id: string): number;

  /** Runs a paid call with the request id kept for its key; null when it failed, which the player has been told. */
  act<Answer>(
    button: Element,
    key: string,
    call: (requestId: string) => Promise<Answer>,
  ): Promise<Answer | null>;
  /** After the server has said yes: shows the new wallet, plays the sound and drops the shop's lists, or only some. */
  paid(answer: { wallet?: Wallet }, sound?: 'buy' | 'levelUp', outdated?: string[]): void;
  /** Says what is missing, if anything is. */
  canPay(price: Price, thing: string): Promise<boolean>;
  buy(item: ShopItem, button: Element): Promise<boolean>;
  wear(copy: LockerCopy, button: Element): Promise<boolean>;
  /** Settles when the card has gone. */
  unlocked(card: Unlocked): Promise<void>;
  bunches(item: ShopItem, after: () => void): HTMLElement[];
  action(item: ShopItem, after: () => void): HTMLElement;
  lockWords(item: ShopItem): string;
};

/** What the room's own lists know of it besides. */
export type Room = RoomController & {
  readonly stage: RoomStage;
  /** The items that a list or a set has shown to be from the early days. */
  readonly ogIds: Set<string>;
  setHotBadge(count: number): void;
  /** Builds the page on top anew if it is a folder. */
  rebuildFolder(): void;
  /** The server asks another price than the page shows. */
  showNewPrices(): void;
};
