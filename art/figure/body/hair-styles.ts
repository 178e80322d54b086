// The hair that each body has of its own.
import type { BodyKind } from './forms.ts';
import { type HairStyle, hairlines, onBothSides } from './hair.ts';

export const ownHair: Record<BodyKind, HairStyle> = {
  boy: {
    cap: { line: hairlines.short, top: 0.046, edge: 0.02 },
    locks: [
      // From a parting over his right eye across the forehead, the ends flicked up.
      { over: [[-52, 44, 0.01], [-24, 43, 0.044], [8, 35, 0.044], [34, 26, 0.036], [56, 21, 0.05]], wide: 0.078, thick: 0.04, fullest: 0.45 },
      { over: [[-72, 44, 0], [-36, 58, 0.058], [18, 55, 0.072], [52, 42, 0.066], [72, 35, 0.098]], wide: 0.1, thick: 0.05, fullest: 0.5 },
      { over: [[-116, 46, 0], [-108, 72, 0.052], [80, 82, 0.066], [96, 58, 0.062], [106, 44, 0.108]], wide: 0.135, thick: 0.046, fullest: 0.5 },
      { over: [[-34, 58, 0.01], [-54, 44, 0.046], [-68, 27, 0.044], [-76, 8, 0.05]], wide: 0.07, thick: 0.034, fullest: 0.5 },
      // From the crown down to the nape.
      { over: [[-110, 76, 0.01], [-110, 48, 0.044], [-115, 20, 0.04], [-124, -6, 0.03], [-128, -27, 0.048]], wide: 0.105, thick: 0.034, fullest: 0.52 },
      { over: [[130, 76, 0.01], [116, 48, 0.044], [116, 20, 0.04], [124, -6, 0.03], [128, -27, 0.048]], wide: 0.105, thick: 0.034, fullest: 0.52 },
      { over: [[-150, 78, 0.01], [-160, 44, 0.048], [-158, 10, 0.044], [-157, -22, 0.028], [-152, -46, 0.042]], wide: 0.108, thick: 0.034, fullest: 0.52 },
      { over: [[190, 80, 0.01], [168, 44, 0.052], [163, 10, 0.048], [167, -24, 0.032], [176, -53, 0.042]], wide: 0.112, thick: 0.036, fullest: 0.52 },
    ],
  },
  girl: {
    cap: { line: hairlines.swept, top: 0.052, edge: 0.024 },
    locks: [
      // The fringe, parted over her left eye.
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
      // Combed flat from the parting on his left.
      { over: [[44, 46, 0.01], [16, 48, 0.042], [-24, 44, 0.042], [-56, 30, 0.03], [-72, 20, 0.03]], wide: 0.07, thick: 0.036 },
      { over: [[70, 54, 0.01], [30, 72, 0.04], [-50, 66, 0.04], [-84, 44, 0.032], [-96, 24, 0.026]], wide: 0.09, thick: 0.034 },
      { over: [[115, 54, 0.01], [150, 72, 0.034], [-140, 62, 0.034], [-128, 38, 0.028], [-128, 14, 0.022]], wide: 0.09, thick: 0.03 },
      { over: [[40, 48, -0.01], [72, 34, 0.024], [102, 22, 0.03], [130, 6, 0.022]], wide: 0.06, thick: 0.028 },
      // The moustache.
      ...onBothSides({ over: [[-3, -27, 0.008], [9, -30, 0.014], [21, -31, 0.012], [31, -24, 0.018]], wide: 0.024, thick: 0.018 }),
    ],
  },
}; // biome-ignore format: a table
