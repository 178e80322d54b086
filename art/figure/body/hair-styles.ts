// The hair that each body has of its own.
import type { BodyKind } from './forms.ts';
import { type HairStyle, hairlines, onBothSides } from './hair.ts';

export const ownHair: Record<BodyKind, HairStyle> = {
  boy: {
    cap: { line: hairlines.short, top: 0.046, edge: 0.02 },
    locks: [
      // Swept from a parting over the right eye to the other side and back, so that it also has a shape in profile.
      { over: [[-50, 44, -0.006], [-24, 43, 0.034], [12, 36, 0.05], [44, 27, 0.044], [72, 21, 0.042], [90, 24, 0.088]], wide: 0.08, thick: 0.042, fullest: 0.46 },
      { over: [[-64, 46, -0.012], [-40, 62, 0.038], [24, 62, 0.074], [70, 48, 0.064], [96, 34, 0.054], [114, 31, 0.102]], wide: 0.114, thick: 0.05, fullest: 0.5 },
      { over: [[-92, 46, -0.014], [-112, 70, 0.03], [118, 78, 0.062], [122, 50, 0.056], [134, 22, 0.046], [144, 4, 0.078]], wide: 0.12, thick: 0.044, fullest: 0.54 },
      { over: [[-50, 50, 0], [-74, 42, 0.04], [-97, 24, 0.044], [-115, 4, 0.034], [-126, -10, 0.056]], wide: 0.084, thick: 0.036, fullest: 0.45 },
      { over: [[-92, 62, 0], [-124, 48, 0.046], [-144, 20, 0.05], [-160, -8, 0.036], [-172, -32, 0.06]], wide: 0.114, thick: 0.04, fullest: 0.5 },
      { over: [[-176, 70, 0], [166, 42, 0.044], [162, 10, 0.044], [168, -20, 0.034], [-178, -49, 0.052]], wide: 0.108, thick: 0.036, fullest: 0.5 },
    ],
  },
  girl: {
    cap: { line: hairlines.swept, top: 0.052, edge: 0.024 },
    locks: [
      // The fringe, parted over the left eye.
      { over: [[60, 70, 0.02], [16, 56, 0.058], [-8, 38, 0.044], [-26, 20, 0.016]], wide: 0.095, thick: 0.034, fullest: 0.58 },
      { over: [[50, 80, 0.02], [-28, 62, 0.062], [-50, 36, 0.048], [-61, 5, 0.02]], wide: 0.09, thick: 0.036, fullest: 0.55 },
      { over: [[6, 72, 0.02], [34, 53, 0.058], [48, 32, 0.046], [58, 7, 0.02]], wide: 0.088, thick: 0.034, fullest: 0.55 },
      ...onBothSides({ over: [[70, 46, 0.015], [73, 17, 0.04], [74, -14, 0.022], [68, -44, 0.03]], wide: 0.046, thick: 0.028, fullest: 0.45 }),
      // The tail, a drop that hangs from its tie: to one side, so that it shows from the front.
      { over: [[-172, 36, -0.03], [-169, 44, 0.085], [-162, 41, 0.185], [-152, 25, 0.215], [-145, 5, 0.2], [-139, -12, 0.2], [-130, -21, 0.28]], wide: 0.125, thick: 0.105, fullest: 0.56, swings: true },
    ],
    ties: [{ at: [-170, 42, 0.064], radius: 0.062 }],
  },
  market: {
    cap: { line: hairlines.short, top: 0.026 },
    locks: [
      // Combed flat from a parting on the left.
      { over: [[44, 46, 0.01], [16, 48, 0.042], [-24, 44, 0.042], [-56, 30, 0.03], [-72, 20, 0.03]], wide: 0.07, thick: 0.036 },
      { over: [[70, 54, 0.01], [30, 72, 0.04], [-50, 66, 0.04], [-84, 44, 0.032], [-96, 24, 0.026]], wide: 0.09, thick: 0.034 },
      { over: [[115, 54, 0.01], [150, 72, 0.034], [-140, 62, 0.034], [-128, 38, 0.028], [-128, 14, 0.022]], wide: 0.09, thick: 0.03 },
      { over: [[40, 48, -0.01], [72, 34, 0.024], [102, 22, 0.03], [130, 6, 0.022]], wide: 0.06, thick: 0.028 },
      // The moustache.
      ...onBothSides({ over: [[-3, -27, 0.008], [9, -30, 0.014], [21, -31, 0.012], [31, -24, 0.018]], wide: 0.024, thick: 0.018 }),
    ],
  },
}; // biome-ignore format: a table
