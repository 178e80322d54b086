// The ways to play in a fun room, with their settings.

/** Each variant with the server's flag that can switch it off. */
export const funVariantFlags = {
  classic: 'funVariantClassic',
  crossbar: 'funVariantCrossbar',
  chip: 'funVariantChip',
  topCorners: 'funVariantTopCorners',
  curve: 'funVariantCurve',
  windy: 'funVariantWindy',
  rugby: 'funVariantRugby',
  giantKeeper: 'funVariantGiantKeeper',
} as const;
export type FunVariant = keyof typeof funVariantFlags;

export const funVariants = Object.keys(funVariantFlags) as readonly FunVariant[];

export const funToggleFlags = { turbo: 'funVariantTurbo', swipeSpeed: 'funToggleSwipeSpeed' } as const;

export const kicksEachChoices = [1, 3, 5] as const;

const tuning = {
  crossbarPoints: 2,
  topCornerPoints: 3,
  /** In metres from the goal's centre, and from the ground. */
  topCornerMinX: 2.2,
  topCornerMinY: 1.8,
  curveMinDeg: 15,
  curveBoost: 1.5,
  turboShootSeconds: 4,
  turboHoldSeconds: 2.5,
  turboSpeedMult: 1.2,
  /** In m/s. */
  turboSpeedMax: 22,
  /** In m/s². */
  windMin: 2,
  windMax: 6.5,
  rugbyBounceMax: 5,
  giantKeeperScale: 2.2,
};
export type FunTuning = typeof tuning;

/** The default settings. Each value that the server sends as `variantParams` replaces one of them. */
export const funTuning: Readonly<FunTuning> = tuning;

/** The share of the wind that blows along the pitch. */
export const funShareConstant = 0.55;

const modeVariants = new Map<unknown, FunVariant>([
  ...funVariants.map(variant => [variant, variant] as const),
  ['turbo', 'classic'],
  ['chipOnly', 'chip'],
  ['curveOnly', 'curve'],
]);

export const parseFunMode = (
  mode: unknown,
  turbo = false,
): { variant: FunVariant; turbo: boolean } | null => {
  const variant = modeVariants.get(mode);
  return variant ? { variant, turbo: turbo || mode === 'turbo' } : null;
};

export const keeperScaleForVariant = (
  variant?: string | null,
  scale = 1,
  params?: Partial<FunTuning> | null,
): number =>
  variant === 'giantKeeper' ? Math.max(scale, params?.giantKeeperScale ?? funTuning.giantKeeperScale) : scale;
