import { deviceMemoryGb, isLowGraphicsPage, textureSizeCap } from '../../device/tier.ts';
import type { BodyKind } from '../../rules/items/ids.ts';
import { currentKtx2MaxEdge } from '../../world/models/decoders.ts';
import { loadedOnce, loadPaintPicture } from './pictures.ts';

/** The width in pixels at which figures are painted that are seen from close by. */
export const heroPaintSize = () => textureSizeCap(isLowGraphicsPage() ? 'low' : 'high', deviceMemoryGb());

export const skinKey = (body: BodyKind, tone: number) => `${body}-skin${String(tone).padStart(2, '0')}`;

const tones = loadedOnce((key: string) =>
  loadPaintPicture(
    `models/player/skins/${key}.webp`,
    Math.min(currentKtx2MaxEdge() ?? Infinity, heroPaintSize()),
  ),
);

export const skinTonePicture = (body: BodyKind, tone: number) => tones.ready.get(skinKey(body, tone)) ?? null;

export const loadSkinTone = (body: BodyKind, tone: number) => tones.load(skinKey(body, tone));

/** Frees every tone but these; answers how many. */
export const dropSkinTones = (keep: ReadonlySet<string>): number => {
  const unused = [...tones.ready].filter(([key]) => !keep.has(key));
  for (const [key, picture] of unused) {
    picture.close();
    tones.ready.delete(key);
  }
  return unused.length;
};
