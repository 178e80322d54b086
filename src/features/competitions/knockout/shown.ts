import type { KnockoutBracket } from '../../../rules/contests/knockout.ts';
import { isOver } from './rules.ts';

export const tabIcons = { overview: 'cup', bracket: 'podium', prizes: 'gift', history: 'clock' } as const;
export type Tab = keyof typeof tabIcons;

/** What decides which tab and which bracket the knockout's page shows. */
export type Shown = {
  tab: Tab;
  /** The player's own, as the overview or the hub last told it. */
  own: KnockoutBracket | null;
  /** One that was asked for by its id, and shows as soon as it has come. */
  requested: { id: string; bracket?: KnockoutBracket } | null;
  /** The player's own bracket, once it is over for them and they have left its page. */
  dismissedId: string | null;
};

const ownOf = ({ own, dismissedId }: Shown) =>
  own?.id === dismissedId && own && isOver(own.state) ? null : own;

export const bracketOf = (shown: Shown) => shown.requested?.bracket ?? ownOf(shown);

/**
 * Whether the player only looks at the bracket. They play in their own one, even if a call's "Open Bracket" asked
 * for it by its id.
 */
export const isInspecting = ({ requested, own }: Shown) => requested !== null && requested.id !== own?.id;

/** Keeps the player's own bracket, and shows it unless they have just left its page. */
export const takeOwn = (shown: Shown, bracket: KnockoutBracket | null) => {
  shown.own = bracket;
  if (shown.tab === 'overview' && bracket && bracket.id !== shown.dismissedId) shown.tab = 'bracket';
};

export const openTab = (shown: Shown, tab: Tab) => {
  shown.tab = tab;
  if (tab !== 'bracket') shown.requested = null;
};
