// The state of a jersey that can be raised through the tiers, as its page shows it.

import { fullMastery } from '../../../rules/items/shirts.ts';
import { nextTier, tierToShirtLabel, type UpgradeTier } from '../../../rules/items/tiers.ts';
import { kitStatsAtTier } from '../../../rules/items/upgrades.ts';
import type { Wallet } from '../../../rules/money/money.ts';
import type { ShopItem } from '../../../rules/money/shop.ts';
import { textCatalogue } from '../../../text/index.ts';
import { type Child, h } from '../../../ui/element.ts';
import { dialog } from '../../../ui/layers/modals.ts';
import type { RoomController } from '../frame/controller.ts';
import { activeTierOf, copyOf, type Locker, masteryOf, runningAtTier, tierToRun } from '../model/copies.ts';
import { shirtPrintSpec } from '../model/shirts.ts';
import { withStats } from '../model/stats.ts';

const sampleNumber = 10;

/** The tier that the page opens on: the one at which the player's copy runs, or would run when renewed. */
export const firstTier = (item: ShopItem, locker: Locker) => {
  const copy = copyOf(locker, item.id);
  return copy ? tierToRun(copy, locker) : activeTierOf(item, locker);
};

export const jerseyState = (item: ShopItem, locker: Locker) => {
  const copy = copyOf(locker, item.id);
  const mastery = masteryOf(locker, item);
  const active = activeTierOf(item, locker);
  const highest = mastery?.highestTier ?? active;
  const next = mastery ? (mastery.nextTier ?? null) : nextTier(highest);
  const progress = mastery?.progressBps ?? 0;
  const opened = [
    ...(mastery?.numbers ?? []),
    ...(copy?.numbers ?? []),
    ...(copy?.mark ? [copy.mark.number] : []),
  ];
  return {
    copy,
    mastery,
    active,
    highest,
    next,
    progress,
    owned: copy !== undefined || item.owned > 0,
    /** A prize shirt may be a Captain's already, whatever tiers the player has opened. */
    takesArmband: copy !== undefined && active !== 'captain',
    canPromote: next !== null && (Boolean(mastery?.canPromote) || progress >= fullMastery),
    numbers: [...new Set(opened)].sort((a, b) => a - b),
    numberStyle: mastery?.numberStyle ?? copy?.numberStyle,
    runningAt: (tier: UpgradeTier) => runningAtTier(locker, item.id, tier),
  };
};

export type JerseyState = ReturnType<typeof jerseyState>;

/**
 * The copy that the page shows at a tier, and that a number or a text is put on there. A prize shirt and a bought
 * jersey of the same kind are two copies, each with its own tier.
 */
export const copyAtTier = ({ copy, runningAt }: JerseyState, tier: UpgradeTier) => runningAt(tier) ?? copy;

/** What the boxes on a jersey's page get from that page. */
export type JerseyPage = JerseyState & {
  room: RoomController;
  item: ShopItem;
  name: string;
  selected: UpgradeTier;
  /** Shows the jersey at this tier, on the page and on the figure. */
  select(tier: UpgradeTier): void;
  /** After a successful purchase: shows the new wallet, plays the sound and loads the new locker. */
  settle(answer: { wallet?: Wallet }, sound: 'buy' | 'levelUp'): Promise<void>;
};

/** What is printed on the shirt at a tier. At `normal` nothing is, even if the player's copy has a number. */
export const lookAtTier = (jersey: JerseyState, tier: UpgradeTier) => {
  const { mastery, numberStyle } = jersey;
  const copy = copyAtTier(jersey, tier);
  const label = tierToShirtLabel(tier) ?? undefined;
  const number = label && (copy?.mark?.number ?? mastery?.numbers[0] ?? sampleNumber);
  return shirtPrintSpec(copy, { tier: label, number, numberStyle });
};

export const itemAtTier = (item: ShopItem, { mastery }: JerseyState, tier: UpgradeTier): ShopItem => {
  const stats = mastery?.tierStats[tier] ?? kitStatsAtTier(item.id, tier);
  return stats ? withStats(item, stats) : item;
};

export const confirmed = async (title: string, text: Child, yes: string) =>
  (await dialog({
    title,
    text: h('div', { class: 'col' }, text),
    actions: [
      { label: textCatalogue.locker.no, value: false },
      { label: yes, value: true, kind: 'main' },
    ],
  })) === true;
