export type Progress = { level: number; xp: number; levelStartXp: number; nextLevelXp: number };

/** The XP at which a level begins. Each level takes 100 XP more than the one before. */
export const levelStartXp = (level: number) => 50 * level * (level - 1);

export const levelOf = (xp: number) => {
  let level = Math.floor((1 + Math.sqrt(1 + xp / 12.5)) / 2);
  while (levelStartXp(level + 1) <= xp) level++;
  while (level > 1 && levelStartXp(level) > xp) level--;
  return level;
};

export const progressOf = (xp: number): Progress => {
  const level = levelOf(xp);
  return { level, xp, levelStartXp: levelStartXp(level), nextLevelXp: levelStartXp(level + 1) };
};

/** The gold for reaching a level. */
export const levelGold = (level: number) => 10 * level;
