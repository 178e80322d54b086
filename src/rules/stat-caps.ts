const statCaps = [40, 52, 62, 72, 82, 90, 150];

/** The most that one stat counts for in the league of this step, 1 to 7. */
export const statCapOf = (step: number) => statCaps[step - 1];

/** The most that one stat can be trained to. */
export const trainingCapOf = (level: number) => Math.min(50, 10 + level);
