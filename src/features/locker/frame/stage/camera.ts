// Where the stage's camera looks for each page.
import { subTabsOf } from '../../model/folders.ts';
import type { LockerPage } from '../controller.ts';
import { focusFor } from '../viewed-item.ts';

/** `height` is a share of the figure's height. */
export type CameraFocus = { height: number; zoom: number; yaw?: number };
export type Subject = 'full' | 'head' | 'gloves' | 'boots' | 'ball';
export type Shot = CameraFocus & { subject: Subject };

export const wholeFigure: Shot = { height: 0.55, zoom: 1, subject: 'full' };

/** Width by height. On a narrower stage a close-up would be cut off at the sides. */
export const narrowAspect = 0.85;

/**
 * Without a sub-tab the folder's first one counts. It matters only for `gear-looks`, where `pins`
 * shows the whole figure and the other sub-tabs show the head.
 */
export const folderShot = (folder: string, subTab = subTabsOf(folder)[0]): Shot => {
  if (folder === 'shoes') return { height: 0.14, zoom: 1.9, subject: 'boots' };
  if (folder === 'ball') return { height: 0.14, zoom: 1.9, subject: 'ball' };
  if (folder === 'gloves') return { height: 0.56, zoom: 1.5, subject: 'gloves' };
  const onHead = folder === 'face' || folder === 'hair' || (folder === 'gear-looks' && subTab !== 'pins');
  return onHead ? { height: 0.88, zoom: 2.15, subject: 'head' } : wholeFigure;
};

/** Feet and head are small, and so are seen from nearest. */
const zoomAt = (height: number) => {
  // Both bounds are strict: 0.3 gives 1.45, while 0.5 and 0.7 give 1.
  if (height > 0.7 || height < 0.3) return 1.85;
  return height < 0.5 ? 1.45 : 1;
};

export const pageShot = (page: LockerPage): Shot => {
  if (page.kind === 'folder') return folderShot(page.folder, page.subTab);
  if (page.kind !== 'item') return wholeFigure;
  const { slot } = page.item;
  const height = focusFor(page.item);
  const part = height > 0.7 ? 'head' : 'full';
  // An item's own slot names the subject, except for a shirt. A shirt, or an item without a slot,
  // is framed by height: above 0.7 it counts as the head, otherwise as the full figure.
  return { height, zoom: zoomAt(height), subject: slot && slot !== 'shirt' ? slot : part };
};

const { min, max } = Math;
/**
 * Limits for a narrow stage. They only ever lower the zoom, and they move the height towards the
 * figure's middle, since less zoom shows more around the subject. Only the ball also gets a yaw.
 */
const narrowed: Record<Subject, (height: number, zoom: number) => CameraFocus> = {
  ball: (height, zoom) => ({ height: max(height, 0.18), zoom: min(zoom, 1.24), yaw: 24 }),
  boots: (height, zoom) => ({ height: max(height, 0.16), zoom: min(zoom, 1.32) }),
  gloves: (height, zoom) => ({ height: min(height, 0.54), zoom: min(zoom, 1.15) }),
  head: (height, zoom) => ({ height: min(height, 0.87), zoom: min(zoom, 1.65) }),
  full: (height, zoom) => ({ height, zoom: min(zoom, 1.35) }),
};

/**
 * The `shoes` shot of height 0.14 and zoom 1.9 becomes 0.16 and 1.32 at an aspect of 0.6. An
 * aspect of 0 or less and a zoom of 1 or less pass through unchanged.
 */
export const narrowFocusClamp = ({ height, zoom, subject }: Shot, aspect: number): CameraFocus =>
  aspect > 0 && aspect < narrowAspect && zoom > 1 ? narrowed[subject](height, zoom) : { height, zoom };
