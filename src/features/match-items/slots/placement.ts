// Finds a free spot for every button, near the one that it wants.
import { clamp, roundHalfUp as whole } from '../../../base/numbers.ts';
import type { Role } from '../../../rules/match/messages.ts';
import { type HudSlot, itemColumnLength, MIN_HUD_SCALE } from '../../../shell/prefs.ts';
import {
  centreOf,
  checkSlot,
  clampHudScale,
  gapOf,
  hudSafeRect,
  isTall,
  normalizeSlot,
  type SlotField,
  type Slots,
  shiftSlot,
  slotIndices,
  slotRect,
  slotSize,
  usualColumns,
} from './geometry.ts';

const smallEnough = 0.76;
const belowPanel = 6;

/**
 * Searches for a free spot in growing rings, and then once more at the smallest size. If nothing is free, the slot
 * stays as it is.
 */
export const placeSlotNear = (index: number, wanted: HudSlot, slots: Slots, field: SlotField): HudSlot => {
  const spot = shiftSlot(wanted, 0, 0, field);
  if (!checkSlot(index, spot, slots, field)) return spot;
  const { cx, cy } = centreOf(slotRect(spot, field));
  const { w, h } = hudSafeRect(field.metrics);
  const step = gapOf(field.metrics, 0.55);
  for (let radius = step; radius <= Math.hypot(w, h); radius += step) {
    const samples = clamp(whole((2 * Math.PI * radius) / step), 12, 48);
    let best: { slot: HudSlot; distance: number } | null = null;
    for (let sample = 0; sample < samples; sample++) {
      const angle = (sample / samples) * 2 * Math.PI;
      const slot = normalizeSlot(
        cx + radius * Math.cos(angle),
        cy + radius * Math.sin(angle),
        spot.scale,
        field,
      );
      if (checkSlot(index, slot, slots, field)) continue;
      const centre = centreOf(slotRect(slot, field));
      const distance = Math.hypot(centre.cx - cx, centre.cy - cy);
      if (!best || distance < best.distance) best = { slot, distance };
    }
    if (best) return best.slot;
  }
  return spot.scale > smallEnough
    ? placeSlotNear(index, { ...spot, scale: MIN_HUD_SCALE }, slots, field)
    : spot;
};

/** Places all slots. An earlier one gets the spot that it wants, and a later one makes way. */
export const placeSlots = (slots: Slots, field: SlotField): HudSlot[] => {
  const placed: (HudSlot | null)[] = [];
  for (const index of slotIndices) {
    const wanted = slots[index];
    placed.push(wanted ? placeSlotNear(index, wanted, placed, field) : null);
  }
  const { x, y } = hudSafeRect(field.metrics);
  return placed.map((slot, index) => slot ?? normalizeSlot(x + 20 * index, y, 1, field));
};

/**
 * Takes some slots up and puts them down in this order, each near the spot that it wants. The others never move.
 */
export const moveSlots = (
  slots: readonly HudSlot[],
  indices: readonly number[],
  field: SlotField,
  wishOf: (slot: HudSlot, lastPlaced: HudSlot | null) => HudSlot,
): HudSlot[] => {
  const placed = slots.map((slot, index) => (indices.includes(index) ? null : slot));
  let last: HudSlot | null = null;
  for (const index of indices) {
    last = placeSlotNear(index, wishOf(slots[index], last), placed, field);
    placed[index] = last;
  }
  return placed.map((slot, index) => slot ?? slots[index]);
};

export const replaceSlots = (
  slots: readonly HudSlot[],
  indices: readonly number[],
  scale: number,
  field: SlotField,
) => moveSlots(slots, indices, field, slot => ({ ...slot, scale: clampHudScale(scale) }));

/** The first free line under the score or the turn's panel. */
export const topUnder = (panel: 'hudBoard' | 'hudTurn', { metrics, obstacles }: SlotField): number => {
  const rect = obstacles.find(({ kind }) => kind === panel)?.rect;
  const bottom = rect ? rect.y + rect.h : (panel === 'hudBoard' ? 5.6 : 5.2) * metrics.hudEm;
  return Math.max(hudSafeRect(metrics).y, bottom + belowPanel);
};

/**
 * All slots at one size, placed by their middles. The left column's are one group, and the right one's the other.
 */
export const arrangeSlots = (
  scale: number,
  field: SlotField,
  middleOf: (second: boolean, place: number) => [cx: number, cy: number],
) =>
  placeSlots(
    slotIndices.map(index =>
      normalizeSlot(...middleOf(index >= itemColumnLength, index % itemColumnLength), scale, field),
    ),
    field,
  );

/** Where the usual dock has its buttons. */
export const classicSlots = (role: Role, field: SlotField): HudSlot[] => {
  const { metrics } = field;
  const { w, h } = slotSize(1, field);
  const gap = gapOf(metrics);
  const columns = usualColumns(metrics);
  const left = columns.left + w / 2;
  // A squarish tablet has no room beside the keeper's goal, but some above it.
  if (role === 'keeper' && isTall(metrics) && metrics.w / metrics.h <= 1.61) {
    const right = metrics.w - 0.75 * metrics.hudEm - metrics.safe.r - w / 2;
    return arrangeSlots(1, field, (second, place) => [
      second ? right - (itemColumnLength - 1 - place) * (w + gap) : left + place * (w + gap),
      topUnder('hudBoard', field) + h / 2,
    ]);
  }
  return arrangeSlots(1, field, (second, place) => [
    second ? columns.right - w / 2 : left,
    topUnder(second ? 'hudTurn' : 'hudBoard', field) + h / 2 + place * (h + gap),
  ]);
};

/**
 * Fits a layout to this screen. Places that it leaves open get the usual slot, and slots that are in the way of
 * something make way.
 */
export const fitSlots = (slots: Slots, role: Role, field: SlotField): HudSlot[] => {
  const classic = slotIndices.every(index => slots[index]) ? [] : classicSlots(role, field);
  return placeSlots(
    slotIndices.map(index => slots[index] ?? classic[index]),
    field,
  );
};
