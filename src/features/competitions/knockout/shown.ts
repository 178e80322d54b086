import type { KnockoutBracket } from '../../../rules/competitions/knockout.ts';
import type { FeatureArgs } from '../../../shell/feature-names.ts';
import { isBracketPhase, isOver } from './rules.ts';

export const tabIcons = { overview: 'cup', bracket: 'podium', prizes: 'gift', history: 'clock' } as const;
export type Tab = keyof typeof tabIcons;

/** What the knockout's screen knows. It decides which tab and which bracket show. */
export type Shown = {
  tab: Tab;
  /** The player's own, as the overview or the hub last told it. */
  own: KnockoutBracket | null;
  /** One that was asked for by its id, and shows as soon as it has come. */
  requested: { id: string; bracket?: KnockoutBracket } | null;
  /** The player's own bracket, once it is over for them and they have left its page. */
  dismissedId: string | null;
  /** The bracket for which this screen has checked the player in by itself. */
  checkedInId: string | null;
  /** Whether no other screen covers this one. */
  onTop: boolean;
  /** Whether the cup has been put on its stage since the screen last came to the top. */
  hasTrophy: boolean;
};

export const firstShown = ({ tab, bracketId }: NonNullable<FeatureArgs['knockout']>): Shown => ({
  tab: tab ?? (bracketId ? 'bracket' : 'overview'),
  own: null,
  requested: bracketId ? { id: bracketId } : null,
  dismissedId: null,
  checkedInId: null,
  onTop: false,
  hasTrophy: false,
});

const ownOf = ({ own, dismissedId }: Shown) =>
  own?.id === dismissedId && own && isOver(own.state) ? null : own;

export const bracketOf = (shown: Shown) => shown.requested?.bracket ?? ownOf(shown);

/**
 * Whether the player only looks at the bracket. They play in their own one, even if a call's "Open Bracket" asked
 * for it by its id.
 */
export const isInspecting = ({ requested, own }: Shown) => requested !== null && requested.id !== own?.id;

/** The bracket whose tree takes the whole page. */
export const treeOf = (shown: Shown) => {
  const bracket = bracketOf(shown);
  return shown.tab === 'bracket' && bracket && isBracketPhase(bracket.state) ? bracket : null;
};

/** The bracket for which the player has to be checked in now. They are here, so it happens without a tap. */
export const bracketToCheckIn = (shown: Shown) => {
  const bracket = bracketOf(shown);
  const isWaiting = bracket?.state === 'checkin' && bracket.mySeatId && !bracket.myReady;
  return shown.onTop && isWaiting && bracket.id !== shown.checkedInId ? bracket : null;
};

/** Keeps the player's own bracket, and shows it unless they have just left its page. */
export const takeOwn = (shown: Shown, bracket: KnockoutBracket | null) => {
  shown.own = bracket;
  if (shown.tab === 'overview' && bracket && bracket.id !== shown.dismissedId) shown.tab = 'bracket';
};

export const openTab = (shown: Shown, tab: Tab) => {
  shown.tab = tab;
  if (tab !== 'bracket') shown.requested = null;
};
