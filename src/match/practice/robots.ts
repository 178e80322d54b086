import { defaultLookItems } from '../../rules/items/basics.ts';
import type { PlayerStats } from '../../sim/index.ts';

export type RobotId = 'easy' | 'medium' | 'hard';

export type RobotPreset = {
  id: RobotId;
  level: number;
  stats: PlayerStats;
  outfit: readonly string[];
};

const medium: RobotPreset = {
  id: 'medium',
  level: 22,
  stats: { attack: 72, defence: 73, curve: 74 },
  outfit: ['beard-006', 'kit-023', 'boot-019', 'glove-018', 'eyes-007', 'mouth-003'],
};

export const robotPresets: readonly RobotPreset[] = [
  { id: 'easy', level: 1, stats: { attack: 35, defence: 34, curve: 35 }, outfit: defaultLookItems },
  medium,
  {
    id: 'hard',
    level: 38,
    stats: { attack: 95, defence: 96, curve: 97 },
    outfit: ['hair-073', 'kit-026', 'boot-019', 'glove-018', 'eyes-002', 'mouth-004'],
  },
];

export const robotPreset = (id?: string | null): RobotPreset =>
  robotPresets.find(preset => preset.id === id) ?? medium;

/** As a keeper a robot plays one level below its own. */
export const robotDiveLevel = ({ level }: RobotPreset): number => Math.max(0, level - 1);

/** Seconds from the start of the robot's turn to its run-up. */
export const robotWaitSeconds = 1.1;
/** How many seconds an outcome stands before the next kick. */
export const outcomeSeconds = 2.4;
