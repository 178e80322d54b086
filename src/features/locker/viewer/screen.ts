// The whole screen for a close look at the player, or at one item.
import './viewer.css';
import { itemEffectsOn, setItemEffectsOn } from '../../../items/effects/item-effect.ts';
import { loadItemModelCatalogue } from '../../../items/models/catalogue.ts';
import { isIconPowerup } from '../../../rules/items/ids.ts';
import { splitLook } from '../../../rules/look.ts';
import type { OutfitArt } from '../../../rules/outfit-art.ts';
import type { AppContext } from '../../../shell/context.ts';
import type { Screen } from '../../../shell/router.ts';
import { textCatalogue } from '../../../text/index.ts';
import { localItemName } from '../../../text/item-names.ts';
import { button } from '../../../ui/button.ts';
import { h } from '../../../ui/element.ts';
import { toast } from '../../../ui/notices.ts';
import { pill } from '../../../ui/pills.ts';
import { stageBox, stageControls } from '../../../ui/stage-page.ts';
import { tabs } from '../../../ui/tabs.ts';
import { on } from '../../../ui/taps.ts';
import { stage } from '../../../world/stage/current.ts';
import type { StageHandle, StageView } from '../../../world/stage/view.ts';
import { createBigGloves } from '../big-gloves.ts';
import { type OwnFigure, ownFigure } from '../own-figure.ts';
import { chipRow } from '../room/chips.ts';
import { setLabel, setPressed } from '../room/parts.ts';
import { aloneSubject } from './alone.ts';
import { itemCard, slotChips } from './lead.ts';
import {
  artSlotOf,
  focusKeyOfSlot,
  keptSelection,
  type Skins,
  type SlotItem,
  viewerSlotItems,
} from './slot-items.ts';
import { type FocusKey, focusFor, focusPresets, type ViewedItem } from './viewed-item.ts';

export type ViewerOptions = {
  /** None for the whole outfit. */
  item?: ViewedItem | null;
  resolveOutfit(shown: {
    showSkins: boolean;
    showBigHand: boolean;
  }): Pick<OutfitArt, 'dressed' | 'bigHandId'>;
  skins: Skins;
  bighandSkin?: string | null;
  showSkins: boolean;
  onToggleSkins(shown: boolean): void;
};

const figureTilt = { start: 6, min: -10, max: 60 };
const objectView = { yaw: -32, tilt: { ...figureTilt, start: 16 }, margin: 0.18 };
const bodyView = { yaw: -18, tilt: figureTilt, focusHeight: 0.56 };
const headView = { ...bodyView, focusHeight: focusPresets.head.height };

const mountViewer = (game: AppContext, options: ViewerOptions, host: HTMLElement) => {
  const words = textCatalogue.locker;
  const { item, skins } = options;
  const bigHands = [item?.id, options.bighandSkin, skins.bighand?.art].find(isIconPowerup);
  const anchor = stageBox(item ? localItemName(item) : words.here);
  const controls = stageControls({ zoom: true });
  const gloves = createBigGloves();
  const lead = h('div', { class: 'lk-viewer-lead' }, item && itemCard(item));
  let showSkins = options.showSkins;
  let showBigHand = isIconPowerup(item?.id);
  let selected = item ?? null;
  let view: StageHandle | null = null;
  let figure: OwnFigure | null = null;
  /** Raised whenever something else is to be shown: what comes late finds it moved on. */
  let turn = 0;

  const outfit = () => options.resolveOutfit({ showSkins, showBigHand });
  const isAlone = () => modes.value === 1;
  const selectedSlot = () => selected && artSlotOf(selected.id);

  const focusOn = (key: FocusKey) => {
    const { height, zoom, tilt } = focusPresets[key];
    focus.press(key);
    view?.setFocus(height, zoom, tilt);
  };

  const putOnStage = (request: Omit<StageView, 'anchor'>) => {
    const common = {
      set: 'room',
      anchor,
      zoomMin: 0.8,
      zoomMax: 4.5,
      pan: true,
      onChange: controls.update,
    } as const;
    view = stage()?.open({ ...common, ...request }) ?? null;
    controls.bind(view);
  };

  const attachBigHands = () => {
    if (!figure) return gloves.takeOff();
    const picked = showSkins && (showBigHand || !item) ? selected?.id : null;
    void gloves.putOn(figure.object, selectedSlot() === 'bighand' ? (picked ?? null) : outfit().bigHandId);
  };

  const pickSlot = (picked: SlotItem) => {
    selected = picked;
    refreshSlots();
    if (isAlone()) return void showAlone();
    attachBigHands();
    focusOn(focusKeyOfSlot(picked.artSlot));
  };

  const refreshSlots = () => {
    if (item) return;
    const worn = viewerSlotItems(outfit().dressed, { ...options, showSkins });
    selected = keptSelection(worn, selectedSlot());
    modes.el.hidden = !selected;
    lead.replaceChildren(slotChips(worn, selectedSlot(), pickSlot));
  };

  const dress = async () => {
    const mine = ++turn;
    gloves.takeOff();
    // Without the table the figure stays as it is, and has no chips.
    await loadItemModelCatalogue().catch(() => {});
    if (mine !== turn) return;
    refreshSlots();
    await figure?.wear(outfit().dressed);
    if (mine === turn) attachBigHands();
  };

  const forgetFigure = () => {
    gloves.takeOff();
    figure = null;
  };

  const showPlayer = () => {
    if (!stage()) return;
    focus.el.hidden = false;
    focus.press(selectedSlot() === 'bighand' ? 'gloves' : 'full');
    const player = ownFigure(game, outfit().dressed, anchor);
    const onClosed = () => {
      if (figure === player) forgetFigure();
      player.release();
    };
    putOnStage({ actors: [player], focusHeight: focusFor(selected), tilt: figureTilt, onClosed });
    figure = player;
    void dress();
  };

  const loadAlone = async () => {
    await loadItemModelCatalogue();
    if (!selected) refreshSlots();
    return selected && aloneSubject(game, selected.id, outfit().dressed);
  };

  const showAlone = async () => {
    if (!stage()) return;
    const mine = ++turn;
    forgetFigure();
    const alone = await loadAlone().catch(error =>
      console.warn('viewer: the item alone could not be shown', error),
    );
    if (mine !== turn) return alone?.subject.dispose?.();
    if (!alone) {
      toast(words.failed, 'bad');
      return modes.set(0);
    }
    const { subject, on: part } = alone;
    focus.el.hidden = !part;
    focus.press(part === 'head' ? 'head' : 'full');
    putOnStage({ actors: [subject], ...(part ? { head: headView, body: bodyView }[part] : objectView) });
    if (part === 'head') view?.setZoom(focusPresets.head.zoom);
  };

  const toggle = (
    icon: 'eye' | 'glove' | 'star',
    label: (on: boolean) => string,
    isOn: () => boolean,
    flip: () => void,
  ) => {
    const el = pill('', {
      icon,
      onTap() {
        flip();
        paintToggles();
      },
    });
    const paint = () => {
      setLabel(el, label(isOn()));
      setPressed(el, isOn());
    };
    return { el, paint };
  };
  const flipSkins = () => {
    showSkins = !showSkins;
    options.onToggleSkins(showSkins);
    refreshSlots();
    void (isAlone() ? showAlone() : dress());
  };
  const flipBigHand = () => {
    showBigHand = !showBigHand;
    attachBigHands();
  };
  const skinsToggle = toggle('eye', words.skinsToggle, () => showSkins, flipSkins);
  const handsToggle = toggle('glove', words.bighandToggle, () => showBigHand, flipBigHand);
  const effectsToggle = toggle('star', words.effects, itemEffectsOn, () =>
    setItemEffectsOn(!itemEffectsOn()),
  );
  const toggles = [skinsToggle, handsToggle, effectsToggle];
  const paintToggles = () => {
    for (const { paint } of toggles) paint();
    skinsToggle.el.hidden = !Object.values(skins).some(Boolean);
    handsToggle.el.hidden = !(bigHands && showSkins);
  };

  const focus = chipRow({
    keys: Object.keys(focusPresets) as FocusKey[],
    name: words.focusLabel,
    cls: 'lk-viewer-focus',
    label: key => words.focusPills[key],
    onTap: focusOn,
  });
  const modes = tabs([words.onMyPlayer, words.itemAlone], mode =>
    mode === 1 ? void showAlone() : showPlayer(),
  );
  const close = button(words.close, { kind: 'main', icon: 'cross', onTap: () => game.router.back() });
  on(controls.reset, 'tap', () => focus.press('full'));
  modes.el.hidden = !selected && splitLook(outfit().dressed).ids.length === 0 && !(bigHands && showSkins);
  paintToggles();
  host.classList.add('lk-viewer');
  host.append(
    anchor,
    h(
      'div',
      { class: 'lk-viewer-top' },
      lead,
      toggles.map(({ el }) => el),
      close,
    ),
    focus.el,
    controls.zoom,
    h('div', { class: 'lk-viewer-bottom' }, modes.el, controls.sides, controls.reset),
  );
  showPlayer();

  return () => {
    turn += 1;
    forgetFigure();
    controls.bind(null);
    view?.close();
    setItemEffectsOn(true);
  };
};

export const viewerScreen = (game: AppContext, options: ViewerOptions): Screen => ({
  id: 'item',
  backdrop: 'clear',
  chat: false,
  mount: host => mountViewer(game, options, host),
});
