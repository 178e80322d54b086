// What the layout editor can do to the eight slots. Nothing here changes what it is given.
import { roundHalfUp as whole } from '../../../base/numbers.ts';
import type { Role } from '../../../rules/match/messages.ts';
import type { HudSlot } from '../../../shell/prefs.ts';
import {
  centreOf,
  checkSlot,
  gapOf,
  hudSafeRect,
  leastGap,
  normalizeSlot,
  type SlotFault,
  type SlotField,
  shiftSlot,
  slotRect,
  slotSize,
} from '../slots/geometry.ts';
import { arrangeSlots, classicSlots, moveSlots, topUnder } from '../slots/placement.ts';

export type Guide = { axis: 'x' | 'y'; pos: number };
export type Edge = 'left' | 'right' | 'top' | 'bottom';
export const presetNames = ['classic', 'thumbBottom', 'rightStack', 'leftStack'] as const;
export type PresetName = (typeof presetNames)[number];

type Slots = readonly HudSlot[];

const snapWithinPx = 9;
const gridPx = 8;
const extents = { x: 'w', y: 'h' } as const;

/**
 * Lines a dragged button up with another, or puts it right beside one. Where there is none, the button follows a
 * grid.
 */
export const snapSlot = (index: number, cx: number, cy: number, slots: Slots, field: SlotField) => {
  const size = slotSize(slots[index].scale, field);
  const others = slots.filter((_, place) => place !== index).map(slot => slotRect(slot, field));
  const guides: Guide[] = [];
  const snap = (axis: Guide['axis'], at: number) => {
    const half = size[extents[axis]] / 2;
    const targets = others.flatMap(rect => {
      const [start, end] = [rect[axis], rect[axis] + rect[extents[axis]]];
      return [
        { line: start, offset: half },
        { line: (start + end) / 2, offset: 0 },
        { line: end, offset: -half },
        { line: end + leastGap, offset: half },
        { line: start - leastGap, offset: -half },
      ].map(({ line, offset }) => ({ line, centre: line + offset, distance: Math.abs(line + offset - at) }));
    });
    const [nearest] = targets.sort((a, b) => a.distance - b.distance);
    if (!nearest || nearest.distance >= snapWithinPx) return whole(at / gridPx) * gridPx;
    guides.push({ axis, pos: whole(nearest.line) });
    return nearest.centre;
  };
  return { cx: snap('x', cx), cy: snap('y', cy), guides };
};

/** What is wrong with each of the moved slots. */
export const faultsOf = (slots: Slots, moved: readonly number[], field: SlotField): Map<number, SlotFault> =>
  new Map(
    moved.flatMap(index => {
      const fault = checkSlot(index, slots[index], slots, field);
      return fault ? [[index, fault] as const] : [];
    }),
  );

export const shiftSlots = (
  slots: Slots,
  indices: readonly number[],
  dx: number,
  dy: number,
  field: SlotField,
) => slots.map((slot, index) => (indices.includes(index) ? shiftSlot(slot, dx, dy, field) : slot));

/** Moves all of these slots, or returns why it can't. */
export const nudgeSlots = (
  slots: Slots,
  indices: readonly number[],
  dx: number,
  dy: number,
  field: SlotField,
): HudSlot[] | SlotFault => {
  const moved = shiftSlots(slots, indices, dx, dy, field);
  const axis = dx === 0 ? 'y' : 'x';
  const stuck = indices.some(
    index => slotRect(moved[index], field)[axis] === slotRect(slots[index], field)[axis],
  );
  const [fault] = stuck ? (['bounds'] as const) : faultsOf(moved, indices, field).values();
  return fault ?? moved;
};

const inOrderOf = (axis: Guide['axis'], slots: Slots, indices: readonly number[], field: SlotField) =>
  indices.toSorted((a, b) => slotRect(slots[a], field)[axis] - slotRect(slots[b], field)[axis]);

export const alignSlots = (
  slots: Slots,
  indices: readonly number[],
  edge: Edge,
  field: SlotField,
): HudSlot[] => {
  if (indices.length < 2) return [...slots];
  const axis = edge === 'left' || edge === 'right' ? 'x' : 'y';
  const far = edge === 'right' || edge === 'bottom';
  const edgeOf = (slot: HudSlot) => {
    const rect = slotRect(slot, field);
    return rect[axis] + (far ? rect[extents[axis]] : 0);
  };
  const line = (far ? Math.max : Math.min)(...indices.map(index => edgeOf(slots[index])));
  return moveSlots(slots, inOrderOf(axis === 'x' ? 'y' : 'x', slots, indices, field), field, slot => {
    const by = line - edgeOf(slot);
    return axis === 'x' ? shiftSlot(slot, by, 0, field) : shiftSlot(slot, 0, by, field);
  });
};

/** Places these slots one below or beside the other, starting from the first of them. */
export const distributeSlots = (
  slots: Slots,
  indices: readonly number[],
  direction: 'vertical' | 'horizontal',
  field: SlotField,
): HudSlot[] => {
  if (indices.length < 2) return [...slots];
  const order = inOrderOf(direction === 'vertical' ? 'y' : 'x', slots, indices, field);
  const { cx, cy } = centreOf(slotRect(slots[order[0]], field));
  const gap = gapOf(field.metrics);
  return moveSlots(slots, order, field, (slot, last) => {
    if (!last) return slot;
    const before = slotRect(last, field);
    const { w, h } = slotSize(slot.scale, field);
    return direction === 'vertical'
      ? normalizeSlot(cx, before.y + before.h + gap + h / 2, slot.scale, field)
      : normalizeSlot(before.x + before.w + gap + w / 2, cy, slot.scale, field);
  });
};

/** Puts some slots back where the usual dock has them. */
export const resetSlots = (
  slots: Slots,
  indices: readonly number[],
  role: Role,
  field: SlotField,
): HudSlot[] => {
  const classic = classicSlots(role, field);
  const waiting = [...indices];
  return moveSlots(slots, indices, field, () => classic[waiting.shift()!]);
};

export const presetSlots = (name: PresetName, role: Role, field: SlotField): HudSlot[] => {
  if (name === 'classic') return classicSlots(role, field);
  const scale = name === 'thumbBottom' ? 0.92 : 0.9;
  const { w, h } = slotSize(scale, field);
  const gap = gapOf(field.metrics, 0.4);
  const [across, down] = [w + gap, h + gap];
  const safe = hudSafeRect(field.metrics);
  const [left, right, bottom] = [safe.x + w / 2, safe.x + safe.w - w / 2, safe.y + safe.h - h / 2];
  return arrangeSlots(scale, field, (second, place) => {
    if (name === 'thumbBottom') {
      return [(second ? right - across : left) + (place % 2) * across, place < 2 ? bottom - down : bottom];
    }
    const inwards = second ? 0 : across;
    const top = topUnder(name === 'leftStack' ? 'hudBoard' : 'hudTurn', field);
    return [name === 'leftStack' ? left + inwards : right - inwards, top + h / 2 + place * down];
  });
};
