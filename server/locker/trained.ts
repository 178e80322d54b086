import { itemStats } from '../../src/rules/items/stats.ts';
import type { Stats } from '../../src/rules/people/people.ts';
import { sql } from '../frame/database.ts';

export const trainedOf = (player: string): Stats => ({
  ...itemStats(0, 0, 0),
  ...sql.one<Stats>('SELECT attack, curve, defence FROM trained WHERE player = ?', player),
});
