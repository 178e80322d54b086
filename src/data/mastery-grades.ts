/** How far an item of the locker can be raised, from the lowest grade up. */
export const MASTERY_GRADES = ['normal', 'silver', 'legend', 'captain'] as const;
export type MasteryGrade = (typeof MASTERY_GRADES)[number];
