// What lies round the stage in the viewer. It draws a state, and decides nothing.
import { whenChanged } from '../../../base/when-changed.ts';
import { itemEffectsOn } from '../../../items/effects/item-effect.ts';
import { textCatalogue } from '../../../text/index.ts';
import { localItemName } from '../../../text/item-names.ts';
import { h } from '../../../ui/element.ts';
import { stageBox, stageControls } from '../../../ui/layers/stage-page.ts';
import { on } from '../../../ui/taps.ts';
import { button } from '../../../ui/widgets/button.ts';
import { pill } from '../../../ui/widgets/pills.ts';
import { tabs } from '../../../ui/widgets/tabs.ts';
import { chipRow } from '../frame/chips.ts';
import { setLabel, setPressed } from '../frame/parts.ts';
import { type FocusKey, focusPresets, type ViewedItem } from '../frame/viewed-item.ts';
import { itemCard, slotChips } from './lead.ts';
import type { SlotItem } from './slot-items.ts';
import { selectedSlot, type ViewerState } from './state.ts';

export type ViewerActions = {
  pickSlot(item: SlotItem): void;
  focusOn(part: FocusKey): void;
  flipSkins(): void;
  flipBigHand(): void;
  flipEffects(): void;
  showPlayer(): void;
  showAlone(): void;
  viewWasReset(): void;
  close(): void;
};

/**
 * What this viewer has to offer at all, fixed when it is built. Whether a toggle is seen at a
 * given moment also depends on the state.
 */
type Has = { item?: ViewedItem | null; skins: boolean; bigHands: boolean };

/**
 * The elements are made once, and draw only changes them, so it can be called after any change of
 * the state. Taps go out through the actions, which change the state and then call draw again.
 */
export const viewerPage = (has: Has, actions: ViewerActions) => {
  const words = textCatalogue.locker;
  const anchor = stageBox(has.item ? localItemName(has.item) : words.here);
  const controls = stageControls({ zoom: true });
  // With a single item the card stays for good, because `worn` remains null and drawSlots then
  // leaves the corner alone. Otherwise the corner is empty until the table of items has come.
  const lead = h('div', { class: 'lk-viewer-lead' }, has.item && itemCard(has.item));
  // The three toggles start without words; the first draw gives each its label and its pressed
  // state.
  const skins = pill('', { icon: 'eye', onTap: actions.flipSkins });
  const bigHands = pill('', { icon: 'glove', onTap: actions.flipBigHand });
  const effects = pill('', { icon: 'star', onTap: actions.flipEffects });
  const close = button(words.close, { kind: 'main', icon: 'cross', onTap: actions.close });
  // The chips stand in the order in which focusPresets lists its keys.
  const focus = chipRow({
    keys: Object.keys(focusPresets) as FocusKey[],
    name: words.focusLabel,
    cls: 'lk-viewer-focus',
    label: key => words.focusPills[key],
    onTap: actions.focusOn,
  });
  // The order of the two tabs matters: 1 is the item alone here, and draw sets the same numbers.
  const modes = tabs([words.onMyPlayer, words.itemAlone], mode =>
    mode === 1 ? actions.showAlone() : actions.showPlayer(),
  );
  on(controls.reset, 'tap', actions.viewWasReset);

  // The label is a function of the toggle's state, so the words change together with the pressed
  // look.
  const drawToggle = (toggle: HTMLElement, label: (isOn: boolean) => string, isOn: boolean) => {
    setLabel(toggle, label(isOn));
    setPressed(toggle, isOn);
  };

  // The chips are built again only when the list or the selection is another one. A draw for the
  // focus or for a toggle leaves them standing.
  const drawSlots = whenChanged(
    ({ worn, selected }: ViewerState) => [worn, selected],
    state => state.worn && lead.replaceChildren(slotChips(state.worn, selectedSlot(state), actions.pickSlot)),
  );

  return {
    anchor,
    controls,
    parts: [
      anchor,
      h('div', { class: 'lk-viewer-top' }, lead, skins, bigHands, effects, close),
      focus.el,
      controls.zoom,
      h('div', { class: 'lk-viewer-bottom' }, modes.el, controls.sides, controls.reset),
    ],
    draw(state: ViewerState) {
      drawSlots(state);
      drawToggle(skins, words.skinsToggle, state.showSkins);
      drawToggle(bigHands, words.bighandToggle, state.showBigHand);
      // The effects setting isn't part of the state. It is read afresh at each draw, so whoever
      // changes it has to draw as well.
      drawToggle(effects, words.effects, itemEffectsOn());
      skins.hidden = !has.skins;
      // attachBigHands puts no selected hand on while skins are off, so its toggle goes away with
      // them.
      bigHands.hidden = !(has.bigHands && state.showSkins);
      // An item shown as its own model has no body parts to look at, so the chips for them are
      // hidden.
      focus.el.hidden = !state.hasParts;
      focus.press(state.focus);
      modes.el.hidden = !state.canBeAlone;
      modes.set(state.isAlone ? 1 : 0, true);
    },
  };
};
