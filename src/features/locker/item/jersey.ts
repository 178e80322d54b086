// A jersey that can be raised through the tiers, as its page sees it at one moment.
import { nextTier, tierToShirtLabel, type UpgradeTier } from '../../../rules/items/tiers.ts';
import { kitStatsAtTier } from '../../../rules/items/upgrades.ts';
import type { Wallet } from '../../../rules/money.ts';
import { fullMastery } from '../../../rules/shirts.ts';
import type { ShopItem } from '../../../rules/shop.ts';
import { textCatalogue } from '../../../text/index.ts';
import { type Child, h } from '../../../ui/element.ts';
import { dialog } from '../../../ui/modals.ts';
import { activeTierOf, copyOf, type Locker, masteryOf } from '../model/copies.ts';
import { shirtPrintSpec } from '../model/shirts.ts';
import { STAT_KEYS } from '../model/stats.ts';
import type { RoomController } from '../room/controller.ts';

const sampleNumber = 10;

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
    canPromote: next !== null && (Boolean(mastery?.canPromote) || progress >= fullMastery),
    numbers: [...new Set(opened)].sort((a, b) => a - b),
    numberStyle: mastery?.numberStyle ?? copy?.numberStyle,
  };
};

export type JerseyState = ReturnType<typeof jerseyState>;

/** What the jersey's boxes get of the page they stand on. */
export type JerseyPage = JerseyState & {
  room: RoomController;
  item: ShopItem;
  name: string;
  selected: UpgradeTier;
  /** Shows the jersey at this tier, on the page and on the figure. */
  select(tier: UpgradeTier): void;
  /** After the server has said yes: the wallet, the sound, the new locker. */
  settle(answer: { wallet?: Wallet }, sound: 'buy' | 'levelUp'): Promise<void>;
};

/** How it is printed at a tier; at `normal` it is plain, whatever the copy's mark. */
export const lookAtTier = ({ copy, mastery, numberStyle }: JerseyState, tier: UpgradeTier) => {
  const label = tierToShirtLabel(tier) ?? undefined;
  const number = label && (copy?.mark?.number ?? mastery?.numbers[0] ?? sampleNumber);
  return shirtPrintSpec(copy, { tier: label, number, numberStyle });
};

export const itemAtTier = (item: ShopItem, { mastery }: JerseyState, tier: UpgradeTier): ShopItem => {
  const stats = mastery?.tierStats[tier] ?? kitStatsAtTier(item.id, tier);
  if (!stats) return item;
  return {
    ...item,
    range: Object.fromEntries(STAT_KEYS.map(key => [key, { min: stats[key], max: stats[key] }])),
  };
};

export const confirmed = async (title: string, text: Child, yes: string) =>
  (await dialog({
    title,
    text: h('div', { class: 'col es-prose' }, text),
    actions: [
      { label: textCatalogue.locker.no, value: false },
      { label: yes, value: true, kind: 'main' },
    ],
  })) === true;
