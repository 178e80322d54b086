/*
 * Shows a role's item buttons in the layout editor and turns pointer events into taps, drags and
 * test presses. A drag works on a trial copy of the slots, which pull recomputes from the
 * untouched draft at every move; release hands it to the editor or refuses it. The board relies on
 * draw being called after each change in the editor, because that is what ends a finished drag and
 * shows the new draft.
 */
import { forAWhile, restart } from '../../../match/hud/for-a-while.ts';
import type { MatchItemId } from '../../../rules/items/match-items.ts';
import type { Role } from '../../../rules/match/messages.ts';
import type { HudSlot } from '../../../shell/prefs.ts';
import { playSound } from '../../../sound/sounds.ts';
import { bagItemCount } from '../../../stores/locker.ts';
import { textCatalogue } from '../../../text/index.ts';
import { capturePointer } from '../../../ui/capture-pointer.ts';
import { h, icon, raw } from '../../../ui/index.ts';
import { itemButton, standAtSlot } from '../slots/button.ts';
import {
  centreOf,
  normalizeSlot,
  PITCH_ZONES,
  type SlotFault,
  type SlotObstacle,
  slotRect,
} from '../slots/geometry.ts';
import type { Loadout } from '../slots/loadout.ts';
import type { LayoutEditor } from './editor.ts';
import { faultsOf, type Guide, shiftSlots, snapSlot } from './tools.ts';

const DRAG_THRESHOLD_PX = 5;
const warningMs = 1800;
const sampleCount = 5;

/**
 * The one drag under way, with x and y where the pointer went down. The slots in `move` are the
 * whole trial layout, and `indices` says which of them move along.
 */
type Drag = {
  pointerId: number;
  index: number;
  x: number;
  y: number;
  /** null until the finger has moved too far for a tap. */
  move: { indices: number[]; slots: HudSlot[]; faults: Map<number, SlotFault> } | null;
};

/**
 * Draws a zone at its place in pixels. The data-kind must stay the obstacle's own kind, because
 * warn finds the zone to highlight by comparing it with the fault.
 */
const zoneBox = ({ kind, rect: { x, y, w, h: height }, circle }: SlotObstacle) => {
  const onPitch = PITCH_ZONES.some(zone => zone === kind);
  const style = { left: `${x}px`, top: `${y}px`, width: `${w}px`, height: `${height}px` };
  const cls = ['hle-nogo', circle && 'circle', !onPitch && 'hud-zone'].filter(Boolean).join(' ');
  return h(
    'div',
    { class: cls, 'data-kind': kind, style },
    h('span', null, textCatalogue.hudLayout.zoneLabels[kind]),
  );
};

/**
 * An item of which the bag holds 0 shows 0. The sample of 5 stands in only when there is no count
 * at all.
 */
const slotItemCount = (item: MatchItemId) => bagItemCount(item) ?? sampleCount;

const slotButton = (item: MatchItemId | null, index: number): HTMLElement => {
  const number = h('i', { class: 'hle-slot-num' }, index + 1);
  if (!item) {
    const label = textCatalogue.hudLayout.slotEmpty(index + 1);
    const attributes = { class: 'fh-item hle-slot-empty', type: 'button', 'aria-label': label };
    return h('button', attributes, number, raw(icon('plus')), h('span', { class: 'fh-item-name' }, label));
  }
  const { el, count } = itemButton(item, textCatalogue.itemFx.items[item]);
  count.textContent = String(slotItemCount(item));
  el.prepend(number);
  return el;
};

/** The eight buttons over the pitch, to be tapped and dragged, and the zones that they must keep out of. */
export class SlotBoard {
  readonly zones = h('div', { class: 'hle-nogo-layer' });
  private readonly guides = h('div', { class: 'hle-guides' });
  private readonly layer = h('div', { class: 'hle-slots fh-slots custom-layout' });
  private readonly warning = h('div', { class: 'hle-warn', role: 'alert', hidden: true });
  private readonly warningTime = forAWhile(this.warning);
  readonly layers = [this.zones, this.guides, this.layer, this.warning];
  private readonly editor: LayoutEditor;
  private readonly root: HTMLElement;
  private readonly loadoutOf: (role: Role) => Loadout;
  private buttons: HTMLElement[] = [];
  /**
   * null until the first draw, which therefore builds the buttons whatever the role is.
   */
  private builtFor: Role | null = null;
  private drag: Drag | null = null;
  private testing = false;

  constructor(editor: LayoutEditor, root: HTMLElement, loadoutOf: (role: Role) => Loadout) {
    this.editor = editor;
    this.root = root;
    this.loadoutOf = loadoutOf;
  }

  /** Draws everything anew. This ends a drag, and takes a warning away. */
  draw() {
    const { role, draft, field } = this.editor;
    // The buttons are kept from one draw to the next and made anew only for another role, so the
    // loadout is read only then.
    if (role !== this.builtFor) this.build(role);
    this.zones.replaceChildren(...field.obstacles.map(zoneBox));
    this.layer.classList.toggle('compact', draft.compact);
    this.layer.style.setProperty('--fh-item-opacity', String(draft.opacity));
    // Comes after the build, because it also places the buttons and marks the selected ones.
    this.endDrag();
    this.warn(null);
  }

  /** During a test the buttons react as in a match. */
  setTesting(on: boolean) {
    this.testing = on;
    // Takes away what presses during a test have added, so that no button is still armed when the
    // mode changes.
    for (const button of this.buttons) button.classList.remove('armed', 'fh-pop');
    this.draw();
  }

  refuse(fault: SlotFault) {
    playSound('refuse');
    this.warn(fault, warningMs);
  }

  destroy() {
    this.warningTime.hide();
  }

  private build(role: Role) {
    this.builtFor = role;
    this.buttons = this.loadoutOf(role).map(slotButton);
    this.buttons.forEach((button, index) => {
      button.classList.add('hle-slot');
      button.dataset.slot = String(index);
      button.addEventListener('pointerdown', event => this.press(index, event));
      button.addEventListener('pointermove', event => this.pull(event));
      button.addEventListener('pointerup', event => this.release(event, false));
      button.addEventListener('pointercancel', event => this.release(event, true));
    });
    this.layer.replaceChildren(...this.buttons);
  }

  private drawSlots() {
    const { draft, field, selection } = this.editor;
    const move = this.drag?.move;
    this.root.classList.toggle('is-dragging', Boolean(move));
    this.buttons.forEach((button, index) => {
      const selected = selection.indices.includes(index);
      // While a drag moves, the buttons stand at the trial slots. Otherwise they stand where the
      // draft has them.
      standAtSlot(button, (move ?? draft).slots[index], field);
      button.ariaPressed = String(selected);
      button.classList.toggle('sel', selected);
      button.classList.toggle('primary', index === selection.primary);
      button.classList.toggle('dragging', move?.indices.includes(index) ?? false);
      button.classList.toggle('invalid', move?.faults.has(index) ?? false);
      // Each redraw ends the snap-back, so release may add the class only after endDrag has drawn.
      button.classList.remove('snap-back');
    });
  }

  private drawGuides(guides: Guide[]) {
    this.guides.replaceChildren(
      ...guides.map(({ axis, pos }) =>
        h('i', { class: axis, style: { [axis === 'x' ? 'left' : 'top']: `${pos}px` } }),
      ),
    );
  }

  /** Shows what is wrong with a button's place. Without a time the warning stays. */
  private warn(fault: SlotFault | null, ms = 0) {
    // With null, no zone matches and all highlights go. A fault that is not the kind of a zone
    // shows only its text.
    for (const zone of this.zones.children)
      zone.classList.toggle('hit', zone.getAttribute('data-kind') === fault);
    if (!fault) return this.warningTime.hide();
    this.warning.textContent = textCatalogue.hudLayout.blocked[fault];
    this.warningTime.show(ms);
  }

  // --- Dragging -----------------------------------------------------------------------------------------------

  private press(index: number, { button: mouseButton, pointerId, clientX: x, clientY: y }: PointerEvent) {
    const button = this.buttons[index];
    // A second finger is ignored while the first holds a button, and so are the mouse's other
    // buttons, whose numbers are above 0.
    if (this.drag || mouseButton > 0) return;
    if (!this.testing) {
      capturePointer(button, pointerId);
      this.drag = { pointerId, index, x, y, move: null };
    } else if (button.dataset.item) {
      button.classList.toggle('armed');
      restart(button, 'fh-pop');
    }
  }

  private pull({ pointerId, clientX, clientY }: PointerEvent) {
    const { drag } = this;
    // Covers two cases at once: another finger's events, and no drag at all, when the left side is
    // undefined and equals no pointer's id.
    if (drag?.pointerId !== pointerId) return;
    const { draft, field, selection, snaps } = this.editor;
    const { index } = drag;
    const [dx, dy] = [clientX - drag.x, clientY - drag.y];
    // The threshold counts only until the drag has begun. A move of 3 px across and 4 px down is
    // exactly 5 px and starts it; after that the finger may come back close to its start and it is
    // still a drag.
    if (!drag.move && Math.hypot(dx, dy) < DRAG_THRESHOLD_PX) return;

    const indices = selection.draggedWith(index);
    // dx and dy run from where the pointer went down, and are applied to the draft rather than to
    // the last trial, so small moves don't add up to an error.
    const slots = shiftSlots(draft.slots, indices, dx, dy, field);
    if (snaps && indices.length === 1) {
      // Snapping starts from where the finger would put the centre, not from the last snapped
      // place, so that a button can leave a guide again. A group isn't snapped.
      const from = centreOf(slotRect(draft.slots[index], field));
      const { cx, cy, guides } = snapSlot(index, from.cx + dx, from.cy + dy, draft.slots, field);
      slots[index] = normalizeSlot(cx, cy, slots[index].scale, field);
      this.drawGuides(guides);
    }
    drag.move = { indices, slots, faults: faultsOf(slots, indices, field) };
    // Only the first fault is told in words, while drawSlots marks every button that has one.
    const [fault = null] = drag.move.faults.values();
    this.warn(fault);
    this.drawSlots();
  }

  private release({ pointerId }: PointerEvent, cancelled: boolean) {
    const { drag, editor } = this;
    if (drag?.pointerId !== pointerId) return;
    const { move, index } = drag;
    const { selection } = editor;
    // The drag stays set here, and after a good drop too. The draw that follows the editor's
    // change clears it; until then press would ignore every pointer.
    if (!move) return editor.act(() => selection.tap(index));
    const [fault] = move.faults.values();
    if (fault || cancelled) {
      // Puts the buttons back at the draft's slots. `move` was read before this, since endDrag
      // drops the drag that holds it.
      this.endDrag();
      for (const moved of move.indices) this.buttons[moved].classList.add('snap-back');
      // A drag that was cancelled without a fault is reported as out of bounds.
      this.refuse(fault ?? 'bounds');
      return;
    }
    // Must come before the change, which has the board drawn, so that the new selection shows at
    // once. In other modes a drag leaves the selection as it is.
    if (selection.mode === 'single') selection.tap(index);
    // The draft changes only here, so a whole drag is a single step to undo.
    editor.change({ slots: move.slots });
  }

  private endDrag() {
    // Must be cleared before drawSlots, which would otherwise draw the trial slots again.
    this.drag = null;
    this.drawGuides([]);
    this.drawSlots();
  }
}
