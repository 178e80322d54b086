import { type MatchItemId, matchItemIds } from './match-items.ts';

/** What has a picture among the match items. */
export type MatchItemKind = MatchItemId | 'candy';

const kinds = new Map<string, MatchItemKind>([
  ...[...matchItemIds, 'candy' as const].map(kind => [kind, kind] as const),
  ['banana', 'bananaball'], ['curve', 'bananaball'],
  ['distraction', 'fakeball'], ['shoe', 'fakeball'], ['shoes', 'fakeball'],
  ['rugby', 'rugbyball'], ['aim', 'rugbyball'],
  ['powersave', 'bighand'], ['gloves', 'bighand'], ['glove', 'bighand'], ['wall', 'bighand'],
  ['energy', 'dope'], ['energydrink', 'dope'], ['drink', 'dope'], ['focus', 'dope'],
  ['tomatoface', 'tomato'], ['pumpkinface', 'pumpkin'], ['halloweencandy', 'candy'], ['power', 'fireball'],
]); // biome-ignore format: a table

/** Knows an item by any of the names that it has gone by: `PU_Banana-Ball`, `mi_energy`. */
export const matchItemKind = (name: string): MatchItemKind | null =>
  kinds.get(
    name
      .toLowerCase()
      .replace(/^(pu|mi|item|match)[_-]/, '')
      .replace(/[^a-z]/g, ''),
  ) ?? null;
