/*
 * Checks the colour that `tintHand` gives a hand, and that the hand's first picture comes back
 * afterwards.
 */
import { Color, type DataTexture, MeshStandardMaterial, SRGBColorSpace, Texture } from 'three';
import { expect, it } from 'vitest';
import { brightSkins } from '../body/bright-skins.ts';
import { tintHand } from './bare-hands.ts';

it("gives hands the colour of each bright skin, and their own picture back under a person's", () => {
  const own = new Texture();
  const hand = new MeshStandardMaterial({ map: own });
  for (const [tone, skin] of Object.entries(brightSkins)) {
    tintHand(hand, Number(tone));
    const [red, green, blue] = (hand.map as DataTexture).image.data!;
    // The pixel is stored as sRGB, so it is made linear before the tint multiplies it. The
    // comparison below allows 0.05 for rounding to bytes.
    const shown = new Color().setRGB(red / 255, green / 255, blue / 255, SRGBColorSpace).multiply(hand.color);
    for (const [part, value] of new Color(skin).toArray().entries())
      expect(shown.toArray()[part]).toBeCloseTo(value, 1);
  }
  tintHand(hand, 3);
  expect(hand.map).toBe(own);
});
