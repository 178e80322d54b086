// The whole screen for a close look at the player, or at one item.
import { createLatest } from '../../../base/latest.ts';
import './viewer.css';
import { itemEffectsOn, setItemEffectsOn } from '../../../items/effects/item-effect.ts';
import { isIconPowerup } from '../../../rules/items/ids.ts';
import { splitLook } from '../../../rules/items/look.ts';
import type { AppContext } from '../../../shell/context.ts';
import type { Screen } from '../../../shell/router.ts';
import { createBigGloves } from '../frame/big-gloves.ts';
import {
  attachBigHands,
  dress,
  focusOn,
  forgetFigure,
  outfitOf,
  refreshSlots,
  showAlone,
  showPlayer,
} from './on-stage.ts';
import { viewerPage } from './page.ts';
import { focusKeyOfSlot } from './slot-items.ts';
import type { Viewer, ViewerOptions, ViewerState } from './state.ts';

/**
 * State, page and viewer are made in that order, and the stage comes last. The actions refer to
 * `viewer` before it is assigned, so none of them may run while the page is being built. One state
 * object is shared by the page and all the functions of the stage, which change it in place.
 */
const mountViewer = (game: AppContext, options: ViewerOptions, host: HTMLElement) => {
  const { item, skins } = options;
  // The big hand can come from the item looked at, from the option for it, or from the skins. One
  // of the three is enough for the toggle to be offered.
  const hasBigHands = [item?.id, options.bighandSkin, skins.bighand?.art].some(isIconPowerup);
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
  const page = viewerPage(
    { item, skins: Object.values(skins).some(Boolean), bigHands: hasBigHands },
    {
      focusOn: part => focusOn(viewer, part),
      showPlayer: () => showPlayer(viewer),
      showAlone: () => showAlone(viewer),
      // The pick has to be in the state first, as refreshSlots keeps the slot that it finds there.
      // An item alone is then loaded anew; on the player it is enough to change the gloves and
      // move the camera.
      pickSlot(picked) {
        state.selected = picked;
        refreshSlots(viewer);
        if (state.isAlone) return void showAlone(viewer);
        attachBigHands(viewer);
        focusOn(viewer, focusKeyOfSlot(picked.artSlot));
      },
      flipSkins() {
        state.showSkins = !state.showSkins;
        // The opener is told of the new value, already flipped, so it can keep the choice.
        options.onToggleSkins(state.showSkins);
        refreshSlots(viewer);
        void (state.isAlone ? showAlone(viewer) : dress(viewer));
      },
      // Only the gloves change, and the clothes aren't put on again. With an item alone there is
      // no figure, so the call just takes the gloves off.
      flipBigHand() {
        state.showBigHand = !state.showBigHand;
        attachBigHands(viewer);
        page.draw(state);
      },
      flipEffects() {
        setItemEffectsOn(!itemEffectsOn());
        page.draw(state);
      },
      // This sets the chip alone and moves no camera.
      viewWasReset() {
        state.focus = 'full';
        page.draw(state);
      },
      close: () => game.router.back(),
    },
  );
  const viewer: Viewer = { game, options, state, page, gloves: createBigGloves(), views: createLatest() };
  const wearsItems = splitLook(outfitOf(viewer).dressed).ids.length > 0;
  // A first answer, before the table of items is there: an outfit counts as soon as it has an item
  // id. For a whole outfit refreshSlots later replaces it by whether something could really be
  // selected.
  state.canBeAlone = Boolean(item) || wearsItems || (hasBigHands && state.showSkins);
  host.classList.add('lk-viewer');
  host.append(...page.parts);
  showPlayer(viewer);

  return {
    /** Another screen may have used the stage meanwhile. */
    shown() {
      // Without a view there is nothing to bring back. One that was closed is opened again in the
      // mode that was last chosen.
      if (!state.view?.closed) return;
      if (state.isAlone) void showAlone(viewer);
      else showPlayer(viewer);
    },
    // The turns are dropped first, so that a load still running can't open something after the
    // end. The figure is forgotten before its view closes, and the view's onClosed then only has
    // to release it. Effects go back on, since switching them off holds for this screen only.
    close() {
      viewer.views.drop();
      forgetFigure(viewer);
      page.controls.bind(null);
      state.view?.close();
      setItemEffectsOn(true);
    },
  };
};

export const viewerScreen = (game: AppContext, options: ViewerOptions): Screen => {
  // Assigned by mount, so shown may only be called after it.
  let viewer: ReturnType<typeof mountViewer>;
  return {
    id: 'item',
    backdrop: 'clear',
    chat: false,
    mount(host) {
      viewer = mountViewer(game, options, host);
      return viewer.close;
    },
    shown: () => viewer.shown(),
  };
};
