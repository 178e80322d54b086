/** How far one stat can be trained at a player's level. */
export const trainingCapOf = (level: number) => Math.min(50, 10 + level);
