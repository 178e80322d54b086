// Colours as numbers, and colours between two others.
/** Shares from 0 to 1, as a screen takes them. */
export type Colour = [red: number, green: number, blue: number];

export const hex = (text: string): Colour =>
  [1, 3, 5].map(at => Number.parseInt(text.slice(at, at + 2), 16) / 255) as Colour;

export const between = (from: Colour, to: Colour, share: number): Colour => {
  const part = Math.min(1, Math.max(0, share));
  return from.map((value, k) => value + (to[k] - value) * part) as Colour;
};

/** Linear light of each byte of a picture. */
export const toLinear = Array.from({ length: 256 }, (_, byte) => {
  const value = byte / 255;
  return value <= 0.04045 ? value / 12.92 : ((value + 0.055) / 1.055) ** 2.4;
});
export const toByte = (value: number) => {
  const v = Math.min(1, Math.max(0, value));
  return Math.round(255 * (v <= 0.0031308 ? v * 12.92 : 1.055 * v ** (1 / 2.4) - 0.055));
};

const spelled = (colour: Colour) =>
  `#${colour
    .map(part =>
      Math.round(part * 255)
        .toString(16)
        .padStart(2, '0'),
    )
    .join('')}`;

/** A colour between two others, all written like `#ffc933`. */
export const mixed = (from: string, to: string, share: number) => spelled(between(hex(from), hex(to), share));
export const lighter = (colour: string, share = 0.3) => mixed(colour, '#ffffff', share);
