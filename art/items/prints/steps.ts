// Reads what a row wants painted or sewn on a thing: steps such as `stripes+ lapels:3,black`, with spaces between them.
import type { Palette } from '../row.ts';

const namedColours: Record<string, string> = {
  white: '#fbfbf8',
  black: '#1d1c24',
  gold: '#ffc933',
  silver: '#c4ccd8',
  steel: '#6c7686',
  brown: '#6b4024',
  tan: '#d9a86a',
  red: '#e0262f',
  pink: '#ff9fb8',
  green: '#3fa845',
  blue: '#2466d9',
  navy: '#1a2657',
  /** for pieces: the cloth's own print in place of a colour */
  print: 'print',
};

export type Step = { name: string; reach: number; colours: Palette };

/**
 * After the colon a digit is a place in the palette. A step that names fewer than three colours goes on with 2, 3, 1.
 */
export const readSteps = (text: string, palette: Palette): Step[] =>
  text
    .split(' ')
    .filter(Boolean)
    .map(step => {
      const [, name, pluses, list] = /^(\w+)(\+*)(?::(.+))?$/.exec(step) ?? [];
      const words = list?.split(',') ?? [];
      const colours = ['2', '3', '1'].map((usual, k) => {
        const word = words[k] ?? usual;
        const colour = word.startsWith('#') ? word : (namedColours[word] ?? palette[Number(word) - 1]);
        if (!name || !colour) throw new Error(`The step "${step}" of a kit can't be read`);
        return colour;
      });
      return { name, reach: pluses.length, colours: colours as Palette };
    });
