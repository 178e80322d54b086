// Gives bare hands the colour of their figure's skin.
import { Color, DataTexture, type MeshStandardMaterial, SRGBColorSpace, type Texture } from 'three';
import { brightSkins } from '../body/bright-skins.ts';
import { skinTints } from '../body/skin-tints.ts';

const ownPictures = new WeakMap<MeshStandardMaterial, Texture | null>();
const brightPictures = new Map<number, Texture>();

/** One pixel in the colour that the tone's tint turns into the skin's. */
const brightPicture = (tone: number, skin: string) => {
  const known = brightPictures.get(tone);
  if (known) return known;
  const { r, g, b } = new Color(skin);
  const [red, green, blue] = skinTints[tone];
  const paint = new Color(r / red, g / green, b / blue).getHex();
  const picture = new DataTexture(new Uint8Array([paint >> 16, paint >> 8, paint, 255]), 1, 1);
  picture.colorSpace = SRGBColorSpace;
  picture.needsUpdate = true;
  brightPictures.set(tone, picture);
  return picture;
};

/** A tint alone makes the hands' own picture darker, but never green or blue. So bright skins bring another picture. */
export const tintHand = (material: MeshStandardMaterial, tone: number) => {
  if (!ownPictures.has(material)) ownPictures.set(material, material.map);
  const bright = brightSkins[tone];
  material.map = bright ? brightPicture(tone, bright) : ownPictures.get(material)!;
  material.color.setRGB(...skinTints[tone]);
};
