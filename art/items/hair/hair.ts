import { headParts } from '../head/wear.ts';
import type { Palette } from '../row.ts';
import { caps } from './caps.ts';
import type { Design } from './design.ts';
import { longCuts } from './long.ts';
import { shortCuts } from './short.ts';

const designs = { ...shortCuts, ...longCuts, ...caps } satisfies Record<string, Design>;

export type HairLook = { design: keyof typeof designs; hair?: string; colours?: Palette };

export const hairItem = async ({
  design,
  hair = '#55290f',
  colours = ['#e5333f', '#fbfbff', '#ffc533'],
}: HairLook) => {
  const [main, second, accent] = colours;
  return { parts: await headParts('headwear', designs[design]({ hair, main, second, accent })) };
};
