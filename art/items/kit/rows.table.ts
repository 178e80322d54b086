/*
 * Joins the kit tables into one flat list, keeping each table's own row order.
 */
import { clubKits } from './rows/club.table.ts';
import { collectionKits } from './rows/collection.table.ts';
import { costumeKits } from './rows/costume.table.ts';
import { nationalKits } from './rows/national.table.ts';
import { plainKits } from './rows/plain.table.ts';

/**
 * Plain kits come first, club kits last; repeated rows are not merged.
 */
export const rows = [...plainKits, ...nationalKits, ...costumeKits, ...collectionKits, ...clubKits];
