// The names of a kit's tiers, of a skin's condition and of a tournament's level bands. Doesn't need the catalogue.

export const upgradeTiers = ['normal', 'silver', 'legend', 'captain'] as const;
export type UpgradeTier = (typeof upgradeTiers)[number];

/** The names that shirt numbers and prize shirts use for the tiers above `normal`. */
export type ShirtLabel = 'plain' | 'legend' | 'captain';

const labels = { normal: null, silver: 'plain', legend: 'legend', captain: 'captain' } as const;

export const tierIndex = (tier: UpgradeTier): number => upgradeTiers.indexOf(tier);

export const nextTier = (tier: UpgradeTier): UpgradeTier | null => upgradeTiers[tierIndex(tier) + 1] ?? null;

export const tierToShirtLabel = (tier: UpgradeTier): ShirtLabel | null => labels[tier];

export const shirtLabelToTier = (label?: string | null): UpgradeTier =>
  upgradeTiers.find(tier => labels[tier] === label) ?? 'normal';

export type ConditionGrade = 'mint' | 'clean' | 'vintage';

export const conditionGrade = (value: number, unit: 'percent' | 'permille' = 'percent'): ConditionGrade => {
  const percent = unit === 'permille' ? value / 10 : value;
  if (percent >= 90) return 'mint';
  return percent >= 50 ? 'clean' : 'vintage';
};

/** A range of player levels. `max` is null for the highest one. */
export type TierBand = { id: number; min: number; max: number | null };

export const defaultTierBands: readonly TierBand[] = [
  { id: 1, min: 20, max: 26 },
  { id: 2, min: 27, max: 33 },
  { id: 3, min: 34, max: null },
];

export const tierForValue = (value: number, bands = defaultTierBands): TierBand | null => {
  if (!Number.isFinite(value)) return null;
  const whole = Math.floor(value);
  return bands.find(({ min, max }) => min <= whole && whole <= (max ?? whole)) ?? null;
};
