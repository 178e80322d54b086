import clubSets from '../../data/club-sets.json' with { type: 'json' };
import { outfitCatalogueText } from '../../data/outfits.ts';
import { readRecords } from './table-text.ts';

export type OutfitHome = { model: string } | { stadium: string } | { mode: string };

export type OutfitRecord = {
  id: string;
  name: string;
  /** Item ids, some with a marker such as `@girl` behind them. Read them with `outfitItems`. */
  parts: string[][];
  set?: string;
  home?: OutfitHome;
  /** Art keys of parts that the set had in the earlier version of the game. */
  dropped?: string[];
  v1: string;
  official?: { club: string; league: string };
};

export const outfitCatalogue = readRecords<OutfitRecord>(outfitCatalogueText);

export const officialClubSets: readonly OutfitRecord[] = clubSets;

export const outfitItems = ({ parts }: Pick<OutfitRecord, 'parts'>): string[] =>
  parts.flat().filter(entry => !entry.startsWith('@'));
