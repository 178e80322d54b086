// What the wheels' screen knows, and what follows from it.
import type { Cleanups } from '../../../base/cleanups.ts';
import type { createLatest } from '../../../base/latest.ts';
import { chanceLockReason } from '../../../panels/wheel-words.ts';
import type { Wallet } from '../../../rules/money/money.ts';
import type { ChanceKind, ChanceList, ChanceView } from '../../../rules/money/wheels.ts';
import type { Shell } from '../../../shell/context.ts';
import type { RequestIds } from '../../../ui/index.ts';
import type { wheelPage } from './page.ts';

export type WheelsState = {
  wheel: ChanceKind;
  /** Every wheel's price and the chips on sale: null when that couldn't be had. */
  list?: ChanceList | null;
  /** What each wheel holds: null for one that couldn't be had. */
  views: { [_ in ChanceKind]?: ChanceView | null };
  /** Lies over the page, or over the wheel alone, until all its pictures are there. */
  cover: 'page' | 'wheel' | null;
  /** Wheels that have been seen with all their pictures, and need no cover again. */
  seen: Set<ChanceKind>;
  /** The place that the light is on, -1 for none. */
  lit: number;
  /** From the tap until the light rests. */
  spin: Spin | null;
  /** Whether the table of items has come, which the places' pictures and names are read from. */
  hasCatalogue: boolean;
  /** How often names have come that had to be asked of the shop. */
  namesCame: number;
};

export type Spin = { releaseBack(): void; chipsBought: boolean };

/** With what the player has, and the server's time. */
export type WheelsNow = WheelsState & {
  wallet: Wallet | undefined;
  now: number;
  /** The last spin may have been paid without an answer. The next tap asks for that, and isn't paid again. */
  isUnanswered: boolean;
};

/** What every part of the wheels' screen works with. */
export type Wheels = {
  game: Pick<Shell, 'api' | 'session' | 'router' | 'nav'>;
  state: WheelsState;
  page: ReturnType<typeof wheelPage>;
  ids: RequestIds;
  reveals: ReturnType<typeof createLatest>;
  cleanups: Cleanups;
  now(): WheelsNow;
  draw(): void;
  /** If the server says that the player's level is too low after all, shows that instead and returns true. */
  lockedByLevel(failure: unknown): boolean;
};

export const firstState = (wheel: ChanceKind): WheelsState => ({
  wheel,
  views: {},
  cover: 'page',
  seen: new Set(),
  lit: -1,
  spin: null,
  hasCatalogue: false,
  namesCame: 0,
});

export const viewOf = ({ views, wheel }: WheelsState) => views[wheel] ?? undefined;

export const entryOf = ({ list }: WheelsState, wheel: ChanceKind) =>
  list?.wheels.find(entry => entry.wheel === wheel);

/** null when a spin may start. */
export const lockOf = (state: WheelsNow) =>
  chanceLockReason({
    spinning: state.spin !== null,
    on: entryOf(state, state.wheel)?.on,
    view: viewOf(state),
    wallet: state.isUnanswered ? undefined : state.wallet,
    now: state.now,
  });
