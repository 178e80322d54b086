// The names of tasks and achievements.

import { ownEntry } from '../base/own-entry.ts';
import type { AchievementTrack } from '../rules/progress/achievements.ts';
import type { Task } from '../rules/progress/tasks.ts';
import { textCatalogue } from '../text/index.ts';

export const taskText = ({ textKey, params, target }: Pick<Task, 'textKey' | 'params' | 'target'>) => {
  const { task, taskUnknown } = textCatalogue.progress;
  const n = typeof params?.n === 'number' ? params.n : Number(params?.n) || target;
  return (ownEntry(task, textKey) ?? taskUnknown)(n);
};

export const achievementText = ({ textKey }: Pick<AchievementTrack, 'textKey'>) => {
  const { progress, progress101 } = textCatalogue;
  return ownEntry(progress101.ach, textKey) ?? ownEntry(progress.ach, textKey) ?? progress.achUnknown;
};
