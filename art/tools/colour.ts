/** Shares from 0 to 1, as a screen takes them. */
export type Colour = [red: number, green: number, blue: number];

export const hex = (text: string): Colour =>
  [1, 3, 5].map(at => Number.parseInt(text.slice(at, at + 2), 16) / 255) as Colour;

export const between = (from: Colour, to: Colour, share: number): Colour => {
  const part = Math.min(1, Math.max(0, share));
  return from.map((value, k) => value + (to[k] - value) * part) as Colour;
};
