/*
 * Assigns each asset path to a pack by a table of patterns. packOfPath first drops excluded paths,
 * then walks the rules from top to bottom and takes the first pattern that fits, putting the
 * matched `{id}` into the pack's name. Patterns are turned into regular expressions on first use
 * and kept in a map. The order of the table is part of its meaning, since many paths fit several
 * patterns.
 */
import { itemCategories } from '../../../rules/items/ids.ts';
import { inAppLookItems, starterGearItems } from './item-tables.ts';
import type { PackKind } from './pack-manifest.ts';

export const classicStadiumId = 'classic';

/**
 * Split at any white space, line breaks included. The text must not begin or end with a space,
 * which would add an empty name.
 */
export const matchSounds =
  `bar bong catch chant-1 chant-2 cheer-1 cheer-2 click groan-1 groan-2 groan-3 ground item-curve item-fire
  keeper-jump kick level-up lose menu-music net pairing-tune refuse shop-music stadium sticker-pop touch wheel whistle
  win buy coin xp-gain item-fireball item-hit-fire item-tomato item-use item-firecracker var-whistle var-suspense
  var-scan var-goal var-nogoal`.split(/\s+/);

/**
 * `pack` may contain `{id}`, which is filled with what the pattern caught.
 */
export type PackRule = { patterns: string[]; pack: string; kind: PackKind };

const inAppIcons =
  'achievements boxes cups emoji folders goods itemfx leagues marks matchitems numbers stadiums stickers celebrations';

const rules: PackRule[] = [
  {
    patterns: [
      'draco/*',
      'basis/*',
      'models/player/remaster/player.glb',
      'models/player/remaster/player-lod.glb',
      'models/player/market/player.glb',
      'models/player/girl/player.glb',
      'models/player/girl/player-lod.glb',
      'models/player/skins/*.webp',
      'models/ball/ball.glb',
      'models/goal/net.glb',
      'models/crowd/*.webp',
      'models/menu/*.glb',
      'models/standins/**',
      'flags/*.webp',
      'brand/*.webp',
      'ui/*.webp',
      'tutorial/*.webp',
    ],
    pack: 'base',
    kind: 'base',
  },
  {
    patterns: ['models/stadium/points.json', `models/stadium/${classicStadiumId}/**`],
    pack: `stadium.${classicStadiumId}`,
    kind: 'stadium',
  },
  { patterns: matchSounds.map(name => `sounds/${name}.opus`), pack: 'sounds.match', kind: 'sounds' },
  { patterns: ['models/stadium/{id}/**'], pack: 'stadium.{id}', kind: 'stadium' },
  { patterns: ['models/items/manifest.json'], pack: 'base', kind: 'base' },
  ...itemCategories.flatMap((category): PackRule[] => [
    { patterns: [`models/items/${category}/{id}-girl.glb`], pack: 'item.{id}', kind: 'item' },
    { patterns: [`models/items/${category}/{id}.glb`], pack: 'item.{id}', kind: 'item' },
    {
      patterns: [`models/items/${category}/${category}-9{id}.webp`],
      pack: `item.${category}-9{id}`,
      kind: 'item',
    },
    { patterns: [`models/items/${category}/*.webp`], pack: `itemicons.${category}`, kind: 'item' },
  ]),
  { patterns: ['models/items/{id}/**'], pack: 'item.{id}', kind: 'item' },
  { patterns: ['models/cups/{id}/**'], pack: 'cup.{id}', kind: 'cup' },
  { patterns: ['models/celebrations/{id}/**'], pack: 'celebration.{id}', kind: 'celebration' },
  { patterns: ['icons/{id}/**'], pack: 'icons.{id}', kind: 'other' },
  { patterns: ['pass/badge-{id}.webp'], pack: 'passbadge.{id}', kind: 'other' },
  { patterns: ['sounds/**'], pack: 'sounds.extra', kind: 'sounds' },
];

/** Which pack contains a file, for when no manifest has been loaded. The first pattern that fits counts. */
export const assetPackRules = {
  rules,
  exclude: ['**/README.md', 'models/player/original/**'],
  inApp: [
    'base',
    `stadium.${classicStadiumId}`,
    'stadium.christmas',
    'sounds.match',
    ...[...starterGearItems, ...inAppLookItems].map(item => `item.${item}`),
    ...inAppIcons.split(' ').map(set => `icons.${set}`),
  ],
  /** The largest size of the app before its first download. */
  inAppMaxBytes: 40 * 1024 * 1024,
  defaultMinClient: '2.0.0',
};

export type PackRules = Pick<typeof assetPackRules, 'rules' | 'exclude'>;

const patternParts: Record<string, string> = {
  '**/': '(?:.*/)?',
  '**': '.*',
  '{id}': '([A-Za-z0-9_-]+)',
  '*': '[^/]*',
};

/** Makes a function that checks whether a path fits a pattern. For "{id}" it returns what stands in its place. */
export const compileGlob = (pattern: string) => {
  const source = pattern.replace(/\*\*\/|\*\*|\*|\{id\}|[^\w/]/g, part => patternParts[part] ?? `\\${part}`);
  const whole = new RegExp(`^${source}$`, 's');
  return (path: string): { id?: string } | null => {
    // Just the first `{id}` of a pattern is returned. Without one, `id` is undefined but the
    // result is still an object, so a fit can be told from null.
    const match = whole.exec(path);
    return match && { id: match[1] };
  };
};

/**
 * Keyed by the pattern's text, so tables that share a pattern share its matcher.
 */
const compiled = new Map<string, ReturnType<typeof compileGlob>>();

const fits = (pattern: string, path: string) => {
  const matcher = compiled.get(pattern) ?? compileGlob(pattern);
  compiled.set(pattern, matcher);
  return matcher(path);
};

export const packOfPath = (
  path: string,
  table: PackRules = assetPackRules,
): { pack: string; kind: PackKind } | null => {
  if (table.exclude.some(pattern => fits(pattern, path))) return null;
  for (const { patterns, pack, kind } of table.rules) {
    for (const pattern of patterns) {
      const match = fits(pattern, path);
      // `models/items/kit/kit-901.webp` catches `01` behind the 9, and `item.kit-9{id}` becomes
      // `item.kit-901`.
      if (match) return { pack: pack.replace('{id}', match.id ?? ''), kind };
    }
  }
  return null;
};
