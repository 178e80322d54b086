import type { BossView } from '../rules/competitions/boss.ts';
import type { Stats } from '../rules/people/people.ts';
import { statKeys } from '../sim/player-stats.ts';
import { textCatalogue } from '../text/index.ts';

/** What a boss says to a player who challenges them. */
export const bossLine = (id: string): string => {
  const { lines, lineFallback } = textCatalogue.boss101;
  return new Map(Object.entries(lines)).get(id) ?? lineFallback;
};

export const bossStatBars = (stats: Partial<Stats>) =>
  statKeys.map(key => {
    const value = Math.max(0, Math.round(stats[key] ?? 0));
    return { key, label: textCatalogue.boss101.stat[key], value, fill: Math.min(1, value / 100) };
  });

/** The texts over the boss's place in the lobby: who stands there, and the tag under the crown. */
export const bossPlateText = (
  view: BossView,
): { name: string; line: string; tag: string; level: number | null } => {
  const words = textCatalogue.boss101;
  if (view.kind === 'boss') {
    const { step, figure } = view.boss;
    const { name, level } = figure;
    return { name, line: words.plate(step, view.of, level), tag: words.tag(step, view.of), level };
  }
  if (view.kind === 'done')
    return { name: words.slayer, line: words.plateDone, tag: words.slayer, level: null };
  return { name: view.coach.name, line: words.coachLine, tag: words.coach, level: view.coach.level };
};
