/** The most that one stat can be trained to. */
export const trainingCapOf = (level: number) => Math.min(50, 10 + level);
