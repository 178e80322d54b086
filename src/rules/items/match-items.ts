// The power-ups of a match: who may use each one and when, and what they do to a kick.
import { clamp } from '../../base/numbers.ts';

export const matchItemIds = [
  'fireball',
  'bananaball',
  'fakeball',
  'rugbyball',
  'firecracker',
  'bighand',
  'dope',
  'tomato',
  'pumpkin',
  'snowball',
  'mooncake',
] as const;
export type MatchItemId = (typeof matchItemIds)[number];

export type MatchItemRole = 'shooter' | 'keeper';
export type MatchItemClass = 'power' | 'disrupt';

export type ShotModifiers = {
  fireball?: true;
  /** In m/s. */
  speed?: number;
  noCurve?: true;
  curveFactor?: number;
  sideBoost?: number;
  gravityMult?: number;
  bouncePush?: number;
  hitScale?: number;
};

/** Three factors that make a robot worse as a goalkeeper. */
export type RobotKeeperFactors = [number, number, number];

export type MatchItemRule = {
  role: MatchItemRole | 'both';
  perKick: number;
  perMatch?: number;
  /** Only one power item can be used in a kick. */
  power?: true;
  shot?: ShotModifiers;
  keeperScale?: number;
  tiredOnShooter?: true;
  snowOnShooter?: true;
  robotKeeper?: RobotKeeperFactors;
};

export const matchItems: Readonly<Record<MatchItemId, Readonly<MatchItemRule>>> = {
  fireball: { role: 'shooter', perKick: 1, power: true, shot: { fireball: true, speed: 21, noCurve: true }, robotKeeper: [1.02, 1.1, 1.12] },
  bananaball: { role: 'shooter', perKick: 1, power: true, shot: { speed: 12, curveFactor: 0.65, sideBoost: 1 }, robotKeeper: [1.14, 1.24, 1.24] },
  fakeball: { role: 'shooter', perKick: 1, robotKeeper: [1.1, 1.2, 1.16] },
  rugbyball: { role: 'shooter', perKick: 1, power: true, shot: { speed: 10.5, gravityMult: 1.55, bouncePush: 4.5 }, robotKeeper: [1.05, 1.12, 1.14] },
  firecracker: { role: 'shooter', perKick: 10 },
  bighand: { role: 'keeper', perKick: 1, power: true, keeperScale: 4 },
  dope: { role: 'both', perKick: 1, power: true, shot: { speed: 18, hitScale: 0.5 }, keeperScale: 2, robotKeeper: [1.05, 1.1, 1.12] },
  mooncake: { role: 'both', perKick: 1, power: true, shot: { speed: 21, hitScale: 0.25 }, keeperScale: 3, robotKeeper: [1.08, 1.16, 1.18] },
  tomato: { role: 'both', perKick: 1, tiredOnShooter: true, robotKeeper: [1.06, 1.18, 1.12] },
  pumpkin: { role: 'both', perKick: 1, robotKeeper: [1.08, 1.2, 1.16] },
  snowball: { role: 'both', perKick: 1, perMatch: 3, snowOnShooter: true, robotKeeper: [1.08, 1.16, 1.14] },
}; // biome-ignore format: a table

/** Which of a match's two limits an item counts against. */
export const matchItemClass = Object.fromEntries(
  matchItemIds.map(item => [item, matchItems[item].power ? 'power' : 'disrupt']),
) as Readonly<Record<MatchItemId, MatchItemClass>>;

export const isMatchItem = (value: unknown): value is MatchItemId =>
  matchItemIds.some(item => item === value);

const families: Partial<Record<MatchItemId, 'decoy' | 'face'>> = {
  fakeball: 'decoy',
  firecracker: 'decoy',
  tomato: 'face',
  snowball: 'face',
  pumpkin: 'face',
};

/** The pumpkin covers the face, so it doesn't go together with items that are thrown at a face. */
const clash = (one: MatchItemId, other: MatchItemId) =>
  families[one] === 'face' && families[other] === 'face' && (one === 'pumpkin' || other === 'pumpkin');

/** Whether using an item counts against the limit. Several items of one family count once in a kick. */
export const countsTowardCap = (item: MatchItemId, inKick: readonly MatchItemId[]): 0 | 1 =>
  families[item] && inKick.some(other => families[other] === families[item]) ? 0 : 1;

export type MatchItemCounts = Partial<Record<MatchItemClass, number>>;
export type MatchItemCaps = { limits?: MatchItemCounts | null; used?: MatchItemCounts | null };
export type MatchItemRefusal =
  'itemRole' | 'itemMatchLimit' | 'itemTwice' | 'matchCap' | 'itemGroup' | 'itemClash';

/** Why an item can't be added to the kick; null when it can. */
export const matchItemRefusal = (
  item: MatchItemId,
  role: MatchItemRole,
  inKick: readonly MatchItemId[],
  usedInMatch: Partial<Record<MatchItemId, number>> = {},
  caps?: MatchItemCaps | null,
): MatchItemRefusal | null => {
  const rule = matchItems[item];
  if (rule.role !== 'both' && rule.role !== role) return 'itemRole';
  if ((usedInMatch[item] ?? 0) >= (rule.perMatch ?? Infinity)) return 'itemMatchLimit';
  if (inKick.filter(other => other === item).length >= rule.perKick) return 'itemTwice';
  if (caps?.limits && caps.used && countsTowardCap(item, inKick)) {
    const kind = matchItemClass[item];
    if ((caps.used[kind] ?? 0) >= (caps.limits[kind] ?? Infinity)) return 'matchCap';
  }
  for (const other of inKick) {
    if (other === item) continue;
    if (rule.power && matchItems[other].power) return 'itemGroup';
    if (clash(item, other)) return 'itemClash';
  }
  return null;
};

export type MatchItemEffects = {
  shot: ShotModifiers & { tired?: true };
  /** The goalkeeper lets it snow on the shooter. */
  snow: boolean;
  /** The goalkeeper has put a pumpkin on the shooter. */
  pumpkin: boolean;
  keeperScale: number;
  robotKeeper: RobotKeeperFactors;
};

const firecrackerFactors: RobotKeeperFactors = [1.12, 1.24, 1.2];
const mostFactors: RobotKeeperFactors = [1.45, 2, 1.9];

/** The effect of several firecrackers, from 0 to 1. Each further one adds less; ten have the full effect. */
const firecrackerShare = (count: number) =>
  (1 - Math.exp(-Math.min(count, 10) / 2.6)) / (1 - Math.exp(-10 / 2.6));

export const matchItemEffects = (
  shooterItems: readonly MatchItemId[],
  keeperItems: readonly MatchItemId[],
  { pumpkinEyeOffset = 0.35 }: { pumpkinEyeOffset?: number } = {},
): MatchItemEffects => {
  const shot: MatchItemEffects['shot'] = {};
  const robotKeeper: RobotKeeperFactors = [1, 1, 1];
  const hinder = (factors: RobotKeeperFactors, share: number) => {
    for (const [k, factor] of factors.entries()) robotKeeper[k] *= 1 + (factor - 1) * share;
  };
  const pumpkinShare = 0.88 + 0.26 * clamp(pumpkinEyeOffset || 0, 0, 1);
  for (const item of shooterItems) {
    const rule = matchItems[item];
    Object.assign(shot, rule.shot);
    if (rule.robotKeeper) hinder(rule.robotKeeper, item === 'pumpkin' ? pumpkinShare : 1);
  }
  hinder(firecrackerFactors, firecrackerShare(shooterItems.filter(item => item === 'firecracker').length));
  for (const [k, most] of mostFactors.entries()) robotKeeper[k] = Math.min(robotKeeper[k], most);

  const keeperRules = keeperItems.map(item => matchItems[item]);
  if (keeperRules.some(rule => rule.tiredOnShooter)) shot.tired = true;
  return {
    shot,
    snow: keeperRules.some(rule => rule.snowOnShooter),
    pumpkin: keeperItems.includes('pumpkin'),
    keeperScale: Math.max(1, ...keeperRules.map(rule => rule.keeperScale ?? 1)),
    robotKeeper,
  };
};
