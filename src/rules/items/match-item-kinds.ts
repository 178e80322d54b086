import { type MatchItemId, matchItemIds } from './match-items.ts';

/** Every match item that has a picture. */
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

/** Finds a match item by any name that it has had, such as `PU_Banana-Ball` or `mi_energy`. */
export const matchItemKind = (name: string): MatchItemKind | null =>
  kinds.get(
    name
      .toLowerCase()
      .replace(/^(pu|mi|item|match)[_-]/, '')
      .replace(/[^a-z]/g, ''),
  ) ?? null;
