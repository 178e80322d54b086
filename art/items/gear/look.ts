// How boots, gloves, big hands and balls are described in their rows. Steps are written as a kit's are.
import { readSteps, type Step } from '../prints/steps.ts';
import type { Palette } from '../row.ts';

export type Finish = 'matt' | 'gloss' | 'metal' | 'glow' | 'glass';

export type GearLook<Form extends string = string> = {
  colours: Palette;
  form: Form;
  finish?: Finish;
  /** Steps of paint on the first colour, the later over the earlier: `scales:3,2 toeCap:gold`. */
  paint?: string;
  /** Pieces in 3D: one of the category's own, or a charm and its place, as in `heel_wing:white`. */
  wear?: string;
};

/**
 * The pieces that every thing of a form has, and those of the row. A row can name one of the form's to change its
 * colours.
 */
export const wearOf = (usual: string, { wear = '', colours }: GearLook): Step[] => [
  ...new Map(readSteps(`${usual} ${wear}`, colours).map(step => [step.name, step])).values(),
];

export const named = <Thing>(things: Record<string, Thing>, name: string): Thing => {
  if (!(name in things)) throw new Error(`"${name}" is none of ${Object.keys(things).join(', ')}`);
  return things[name];
};
