// The whole screen for a close look at the player, or at one item.
import { createLatest } from '../../../base/latest.ts';
import './viewer.css';
import { itemEffectsOn, setItemEffectsOn } from '../../../items/effects/item-effect.ts';
import { loadItemModelCatalogue } from '../../../items/models/catalogue.ts';
import { isIconPowerup } from '../../../rules/items/ids.ts';
import { splitLook } from '../../../rules/items/look.ts';
import type { OutfitArt } from '../../../rules/items/outfit-art.ts';
import type { AppContext } from '../../../shell/context.ts';
import type { Screen } from '../../../shell/router.ts';
import { textCatalogue } from '../../../text/index.ts';
import { toast } from '../../../ui/notices/notices.ts';
import { stage } from '../../../world/stage/current.ts';
import type { StageView } from '../../../world/stage/view.ts';
import { createBigGloves } from '../frame/big-gloves.ts';
import { ownFigure } from '../frame/own-figure.ts';
import { type FocusKey, focusFor, focusPresets, type ViewedItem } from '../frame/viewed-item.ts';
import { aloneSubject } from './alone.ts';
import { viewerPage } from './page.ts';
import { focusKeyOfSlot, keptSelection, type Skins, viewerSlotItems } from './slot-items.ts';
import { selectedSlot, type ViewerState } from './state.ts';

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
  const { item, skins } = options;
  const hasBigHands = [item?.id, options.bighandSkin, skins.bighand?.art].some(isIconPowerup);
  const gloves = createBigGloves();
  const views = createLatest();
  const state: ViewerState = {
    showSkins: options.showSkins,
    showBigHand: isIconPowerup(item?.id),
    worn: null,
    selected: item ?? null,
    canBeAlone: true,
    isAlone: false,
    focus: 'full',
    hasParts: true,
    view: null,
    figure: null,
  };
  const draw = () => page.draw(state);

  const outfit = () => {
    const { showSkins, showBigHand } = state;
    return options.resolveOutfit({ showSkins, showBigHand });
  };

  const focusOn = (part: FocusKey) => {
    const { height, zoom, tilt } = focusPresets[part];
    state.focus = part;
    draw();
    state.view?.setFocus(height, zoom, tilt);
  };

  const putOnStage = (request: Omit<StageView, 'anchor'>) => {
    const common = {
      set: 'room',
      anchor: page.anchor,
      zoomMin: 0.8,
      zoomMax: 4.5,
      pan: true,
      onChange: page.controls.update,
    } as const;
    state.view = stage()?.open({ ...common, ...request }) ?? null;
    page.controls.bind(state.view);
  };

  const attachBigHands = () => {
    const { figure, selected, showSkins, showBigHand } = state;
    if (!figure) return gloves.takeOff();
    const picked = showSkins && (showBigHand || !item) ? selected?.id : null;
    const isPicked = selectedSlot(state) === 'bighand';
    void gloves.putOn(figure.object, isPicked ? (picked ?? null) : outfit().bigHandId);
  };

  const refreshSlots = () => {
    if (!item) {
      state.worn = viewerSlotItems(outfit().dressed, { ...options, showSkins: state.showSkins });
      state.selected = keptSelection(state.worn, selectedSlot(state));
      state.canBeAlone = state.selected !== null;
    }
    draw();
  };

  const dress = async () => {
    const mine = views.begin();
    gloves.takeOff();
    // Without the table the figure stays as it is, and has no chips.
    await loadItemModelCatalogue().catch(() => {});
    if (!mine.isLatest) return;
    refreshSlots();
    await state.figure?.wear(outfit().dressed);
    if (mine.isLatest) attachBigHands();
  };

  const forgetFigure = () => {
    gloves.takeOff();
    state.figure = null;
  };

  const showPlayer = () => {
    state.isAlone = false;
    state.hasParts = true;
    state.focus = selectedSlot(state) === 'bighand' ? 'gloves' : 'full';
    draw();
    if (!stage()) return;
    const player = ownFigure(game, outfit().dressed, page.anchor);
    const onClosed = () => {
      if (state.figure === player) forgetFigure();
      player.release();
    };
    putOnStage({ actors: [player], focusHeight: focusFor(state.selected), tilt: figureTilt, onClosed });
    state.figure = player;
    void dress();
  };

  const loadAlone = async () => {
    await loadItemModelCatalogue();
    if (!state.selected) refreshSlots();
    return state.selected && aloneSubject(game, state.selected.id, outfit().dressed);
  };

  const showAlone = async () => {
    state.isAlone = true;
    if (!stage()) return;
    const mine = views.begin();
    forgetFigure();
    const alone = await loadAlone().catch(error =>
      console.warn('viewer: the item alone could not be shown', error),
    );
    if (!mine.isLatest) return alone?.subject.dispose?.();
    if (!alone) {
      toast(textCatalogue.locker.failed, 'bad');
      return showPlayer();
    }
    const { subject, on: part } = alone;
    state.hasParts = part !== null;
    state.focus = part === 'head' ? 'head' : 'full';
    draw();
    putOnStage({ actors: [subject], ...(part ? { head: headView, body: bodyView }[part] : objectView) });
    if (part === 'head') state.view?.setZoom(focusPresets.head.zoom);
  };

  const page = viewerPage(
    { item, skins: Object.values(skins).some(Boolean), bigHands: hasBigHands },
    {
      focusOn,
      showPlayer,
      showAlone,
      pickSlot(picked) {
        state.selected = picked;
        refreshSlots();
        if (state.isAlone) return void showAlone();
        attachBigHands();
        focusOn(focusKeyOfSlot(picked.artSlot));
      },
      flipSkins() {
        state.showSkins = !state.showSkins;
        options.onToggleSkins(state.showSkins);
        refreshSlots();
        void (state.isAlone ? showAlone() : dress());
      },
      flipBigHand() {
        state.showBigHand = !state.showBigHand;
        attachBigHands();
        draw();
      },
      flipEffects() {
        setItemEffectsOn(!itemEffectsOn());
        draw();
      },
      viewWasReset() {
        state.focus = 'full';
        draw();
      },
      close: () => game.router.back(),
    },
  );
  const wearsItems = splitLook(outfit().dressed).ids.length > 0;
  state.canBeAlone = Boolean(item) || wearsItems || (hasBigHands && state.showSkins);
  host.classList.add('lk-viewer');
  host.append(...page.parts);
  showPlayer();

  return () => {
    views.drop();
    forgetFigure();
    page.controls.bind(null);
    state.view?.close();
    setItemEffectsOn(true);
  };
};

export const viewerScreen = (game: AppContext, options: ViewerOptions): Screen => ({
  id: 'item',
  backdrop: 'clear',
  chat: false,
  mount: host => mountViewer(game, options, host),
});
