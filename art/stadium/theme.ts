import type { Daylight } from './light.ts';
import type { PlanName } from './plan.ts';

/** Everything that makes one stadium look unlike the next. The building itself is the same for all. */
export type Theme = {
  id: string;
  plan: PlanName;
  /** snow lies on roofs, rails, trees and hills */
  snow: boolean;
  /** sRGB hex colours of the paint box */
  colours: Record<Paint, string>;
  day: Daylight;
  grass: { light: string; dark: string };
  sky: { top: string; middle: string; horizon: string; cloud: string; cloudShade: string; clouds: number };
  /** what stands in the corner beside the match goal */
  corner: 'fir' | 'ball';
  /** lamps on strings: their colours in turn */
  lamps: string[];
  /** stems of the roof posts */
  posts: 'candy' | 'plain';
};

export type Paint =
  | 'accent'
  | 'accentDark'
  | 'second'
  | 'concrete'
  | 'concreteDark'
  | 'wall'
  | 'wallDark'
  | 'roof'
  | 'roofEdge'
  | 'steel'
  | 'white'
  | 'dark'
  | 'wood'
  | 'seat'
  | 'gold'
  | 'leaf'
  | 'leafDark'
  | 'trunk'
  | 'ground'
  | 'hill'
  | 'hillFar'
  | 'peak'
  | 'peakShade'
  | 'peakTop'
  | 'peakTopShade'
  | 'window'
  | 'red'
  | 'blue';

const shared = {
  white: '#FFFFFF',
  dark: '#2A3140',
  gold: '#FFC53A',
  red: '#E5383B',
  blue: '#2F6FE4',
  window: '#FFD98A',
  trunk: '#7A5236',
};

export const themes = {
  christmas: {
    id: 'christmas',
    plan: 'shell',
    snow: true,
    colours: {
      ...shared,
      accent: '#D9303E',
      accentDark: '#A61F31',
      second: '#1F7A5C',
      concrete: '#C3CBDA',
      concreteDark: '#8A95AC',
      wall: '#F4E9D8',
      wallDark: '#D9C7AE',
      roof: '#B5443C',
      roofEdge: '#FFF6E6',
      steel: '#E9EEF6',
      wood: '#A86F43',
      seat: '#D5333F',
      leaf: '#1F7F55',
      leafDark: '#155F43',
      ground: '#EEF4FC',
      hill: '#DCE8F7',
      hillFar: '#C9DDF2',
      peak: '#A3C3E8',
      peakShade: '#8AAEDC',
      peakTop: '#FFFFFF',
      peakTopShade: '#CFE1F6',
    },
    day: { shade: [0.82, 0.89, 1], sun: [1, 0.98, 0.93], skyStrength: 0.56 },
    grass: { light: '#50BF49', dark: '#2FA248' },
    sky: {
      top: '#2E7FD8',
      middle: '#63B2F0',
      horizon: '#CFEBFB',
      cloud: '#FFFFFF',
      cloudShade: '#B9D4F0',
      clouds: 30,
    },
    corner: 'fir',
    lamps: ['#FFD35C', '#FF6B5E', '#FFD35C', '#62D98B', '#FFD35C', '#5FB8FF'],
    posts: 'candy',
  },
  classic: {
    id: 'classic',
    plan: 'classic',
    snow: false,
    colours: {
      ...shared,
      accent: '#2F6FE4',
      accentDark: '#1F4FB4',
      second: '#FFB52E',
      concrete: '#D8D3C8',
      concreteDark: '#A29C92',
      wall: '#FBF3E2',
      wallDark: '#E3D3B6',
      roof: '#F7F9FC',
      roofEdge: '#2F6FE4',
      steel: '#F2F5F9',
      wood: '#B57B4A',
      seat: '#D63A3A',
      leaf: '#5DB545',
      leafDark: '#3E9440',
      ground: '#8CCB58',
      hill: '#8FC96A',
      hillFar: '#9CCFA0',
      peak: '#8FC7B4',
      peakShade: '#76B2A6',
      peakTop: '#B5DCC4',
      peakTopShade: '#9BCBB6',
    },
    day: { shade: [0.84, 0.9, 1], sun: [1, 0.98, 0.91], skyStrength: 0.55 },
    grass: { light: '#74CE4B', dark: '#4DB344' },
    sky: {
      top: '#2F8BEA',
      middle: '#6FC0F7',
      horizon: '#D9F1FC',
      cloud: '#FFFFFF',
      cloudShade: '#C4DDF3',
      clouds: 34,
    },
    corner: 'ball',
    lamps: ['#FFE08A', '#FFFFFF'],
    posts: 'plain',
  },
} satisfies Record<string, Theme>;
