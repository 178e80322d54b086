// Where the dock's eight buttons can stand, in pixels of the HUD.
import { clamp, clamp01, roundHalfUp as whole } from '../../../base/numbers.ts';
import {
  type HudSlot,
  itemPlaces,
  MAX_HUD_SCALE,
  MIN_HUD_OPACITY,
  MIN_HUD_SCALE,
} from '../../../shell/prefs.ts';

export type Rect = { x: number; y: number; w: number; h: number };

export type HudMetrics = {
  w: number;
  h: number;
  safe: { l: number; r: number; t: number; b: number };
  hudEm: number;
  /** No button is smaller than this. */
  tapFloor: number;
};

export const PITCH_ZONES = ['goal', 'ball', 'keeperBox'] as const;
export type ZoneKind =
  (typeof PITCH_ZONES)[number] | `hud${'Board' | 'Turn' | 'Center' | 'Chat' | 'Timer' | 'Hint'}`;

type Circle = { cx: number; cy: number; r: number };
export type SlotObstacle = { kind: ZoneKind; rect: Rect; circle?: Circle };

/** A screen as one role sees it, with buttons of one kind. */
export type SlotField = { metrics: HudMetrics; obstacles: readonly SlotObstacle[]; compact: boolean };
type Sizing = Omit<SlotField, 'obstacles'>;

export type Slots = readonly (HudSlot | null)[];
export type SlotFault = 'bounds' | 'overlap' | ZoneKind;

export const slotIndices: readonly number[] = [...Array(itemPlaces).keys()];
/** The least distance between two buttons. */
export const leastGap = 4;
const insideTolerance = 0.5;

const toFourDecimals = (value: number) => whole(value * 10_000) / 10_000;
const held = (value: number, low: number, high: number) =>
  Number.isFinite(value) ? toFourDecimals(clamp(value, low, high)) : 1;

export const clampHudScale = (scale: number) => held(scale, MIN_HUD_SCALE, MAX_HUD_SCALE);
export const clampHudOpacity = (opacity: number) => held(opacity, MIN_HUD_OPACITY, 1);

export const isTall = ({ h }: HudMetrics) => h >= 620;

/** A small distance that grows with the HUD. */
export const gapOf = ({ hudEm }: HudMetrics, ems = 0.45) => Math.max(6, whole(ems * hudEm));

/** The outer edges of the two columns in which the usual dock has its buttons. */
export const usualColumns = ({ w, safe, hudEm }: HudMetrics) => ({
  left: safe.l + 0.75 * hudEm,
  right: w - safe.r - 1.2 * hudEm,
});

export const hudSafeRect = (metrics: HudMetrics): Rect => {
  const { w, h, safe, tapFloor } = metrics;
  const margin = gapOf(metrics);
  return {
    x: safe.l + margin,
    y: safe.t + margin,
    w: Math.max(tapFloor, w - safe.l - safe.r - 2 * margin),
    h: Math.max(tapFloor, h - safe.t - safe.b - 2 * margin),
  };
};

export const slotSize = (scale: number, { metrics, compact }: Sizing) => {
  const [across, down] = compact ? [4.15, 4.15] : isTall(metrics) ? [5.85, 5.05] : [5.25, 4.4];
  const side = (ems: number) => whole(Math.max(metrics.tapFloor, ems * metrics.hudEm * clampHudScale(scale)));
  return { w: side(across), h: side(down) };
};

export const slotRect = ({ x, y, scale }: HudSlot, field: Sizing): Rect => {
  const safe = hudSafeRect(field.metrics);
  const { w, h } = slotSize(scale, field);
  return {
    x: whole(safe.x + clamp01(x) * safe.w - w / 2),
    y: whole(safe.y + clamp01(y) * safe.h - h / 2),
    w,
    h,
  };
};

export const centreOf = ({ x, y, w, h }: Rect) => ({ cx: x + w / 2, cy: y + h / 2 });

/**
 * A slot with its middle as near to a point as it can be, while all of it stays on the safe part of the screen.
 */
export const normalizeSlot = (cx: number, cy: number, scale: number, field: Sizing): HudSlot => {
  const safe = hudSafeRect(field.metrics);
  const { w, h } = slotSize(scale, field);
  const share = (offset: number, size: number, room: number) =>
    toFourDecimals(clamp01(clamp(offset, size / 2, Math.max(size / 2, room - size / 2)) / room));
  return { x: share(cx - safe.x, w, safe.w), y: share(cy - safe.y, h, safe.h), scale: clampHudScale(scale) };
};

export const shiftSlot = (slot: HudSlot, dx: number, dy: number, field: Sizing): HudSlot => {
  const { cx, cy } = centreOf(slotRect(slot, field));
  return normalizeSlot(cx + dx, cy + dy, slot.scale, field);
};

export const inflateRect = ({ x, y, w, h }: Rect, by: number): Rect => ({
  x: x - by,
  y: y - by,
  w: w + 2 * by,
  h: h + 2 * by,
});

export const rectsOverlap = (a: Rect, b: Rect, gap = 0) =>
  a.x < b.x + b.w + gap && a.x + a.w + gap > b.x && a.y < b.y + b.h + gap && a.y + a.h + gap > b.y;

const rectInside = (a: Rect, b: Rect) =>
  a.x >= b.x && a.y >= b.y && a.x + a.w <= b.x + b.w && a.y + a.h <= b.y + b.h;

const rectHitsCircle = ({ x, y, w, h }: Rect, { cx, cy, r }: Circle) =>
  Math.hypot(clamp(cx, x, x + w) - cx, clamp(cy, y, y + h) - cy) < r;

const hitsObstacle = (box: Rect, { rect, circle }: SlotObstacle) =>
  circle ? rectHitsCircle(box, circle) : rectsOverlap(box, rect);

/** Why a slot can't stand where it is; null when it can. */
export const checkSlot = (index: number, slot: HudSlot, slots: Slots, field: SlotField): SlotFault | null => {
  const rect = slotRect(slot, field);
  if (!rectInside(rect, inflateRect(hudSafeRect(field.metrics), insideTolerance))) return 'bounds';
  const zone = field.obstacles.find(obstacle => hitsObstacle(rect, obstacle));
  if (zone) return zone.kind;
  const crowded = slots.some(
    (other, place) => other && place !== index && rectsOverlap(rect, slotRect(other, field), leastGap),
  );
  return crowded ? 'overlap' : null;
};
