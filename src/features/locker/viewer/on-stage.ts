// What stands on the viewer's stage: the player in their outfit, or one item alone.
import { loadItemModelCatalogue } from '../../../items/models/catalogue.ts';
import { textCatalogue } from '../../../text/index.ts';
import { toast } from '../../../ui/notices/notices.ts';
import { stage } from '../../../world/stage/current.ts';
import type { StageView } from '../../../world/stage/view.ts';
import { ownFigure } from '../frame/own-figure.ts';
import { type FocusKey, focusFor, focusPresets } from '../frame/viewed-item.ts';
import { aloneSubject } from './alone.ts';
import { keptSelection, viewerSlotItems } from './slot-items.ts';
import { selectedSlot, type Viewer } from './state.ts';

const figureTilt = { start: 6, min: -10, max: 60 };
/**
 * The tilt keeps the figure's limits of -10 and 60 and changes only where it starts, from 6 to 16.
 */
const objectView = { yaw: -32, tilt: { ...figureTilt, start: 16 }, margin: 0.18 };
const bodyView = { yaw: -18, tilt: figureTilt, focusHeight: 0.56 };
const headView = { ...bodyView, focusHeight: focusPresets.head.height };

export const outfitOf = ({ options, state: { showSkins, showBigHand } }: Viewer) =>
  options.resolveOutfit({ showSkins, showBigHand });

/**
 * The choice is remembered and drawn even when no view is open; only the camera's move is left out
 * then.
 */
export const focusOn = ({ state, page }: Viewer, part: FocusKey) => {
  const { height, zoom, tilt } = focusPresets[part];
  state.focus = part;
  page.draw(state);
  state.view?.setFocus(height, zoom, tilt);
};

/**
 * The request is spread last, so it may replace any of the common settings. Without a stage the
 * view becomes null, and the controls are bound to that null, so they don't hold on to an earlier
 * view.
 */
const putOnStage = ({ state, page }: Viewer, request: Omit<StageView, 'anchor'>) => {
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

/**
 * When a big hand is the selected thing, that one goes on, or none if skins are off. With any
 * other selection the hand comes from the outfit. A viewer opened for one item also needs the big
 * hand toggle to be on, while in a whole outfit the selected chip is enough.
 */
export const attachBigHands = (viewer: Viewer) => {
  const { options, state, gloves } = viewer;
  const { figure, selected, showSkins, showBigHand } = state;
  if (!figure) return gloves.takeOff();
  const picked = showSkins && (showBigHand || !options.item) ? selected?.id : null;
  const isPicked = selectedSlot(state) === 'bighand';
  void gloves.putOn(figure.object, isPicked ? (picked ?? null) : outfitOf(viewer).bigHandId);
};

/**
 * Only the whole outfit has chips to work out. The old selection gives its slot, and the item
 * found in the new list replaces it, so a changed outfit never leaves an item selected that is no
 * longer worn. With a single item this is just a redraw.
 */
export const refreshSlots = (viewer: Viewer) => {
  const { options, state, page } = viewer;
  if (!options.item) {
    state.worn = viewerSlotItems(outfitOf(viewer).dressed, { ...options, showSkins: state.showSkins });
    state.selected = keptSelection(state.worn, selectedSlot(state));
    state.canBeAlone = state.selected !== null;
  }
  page.draw(state);
};

/**
 * Both waits can be overtaken by a later turn, so the turn is checked after each. The gloves come
 * off first and go back on last, when the figure has its new clothes.
 */
export const dress = async (viewer: Viewer) => {
  const { state, gloves, views } = viewer;
  const mine = views.begin();
  gloves.takeOff();
  // Without the table the figure stays as it is, and has no chips.
  await loadItemModelCatalogue().catch(() => {});
  if (!mine.isLatest) return;
  refreshSlots(viewer);
  await state.figure?.wear(outfitOf(viewer).dressed);
  if (mine.isLatest) attachBigHands(viewer);
};

/**
 * The figure is only let go of here. Its release happens in the onClosed that showPlayer gives to
 * the view.
 */
export const forgetFigure = ({ state, gloves }: Viewer) => {
  gloves.takeOff();
  state.figure = null;
};

/**
 * The state is set and drawn before the stage is asked for, so the page is right even where there
 * is no stage.
 */
export const showPlayer = (viewer: Viewer) => {
  const { game, state, page } = viewer;
  state.isAlone = false;
  state.hasParts = true;
  state.focus = selectedSlot(state) === 'bighand' ? 'gloves' : 'full';
  page.draw(state);
  if (!stage()) return;
  const player = ownFigure(game, outfitOf(viewer).dressed, page.anchor);
  // A view may close after another figure has taken its place. The check keeps that late call from
  // taking the newer figure's gloves off, while its own player is released either way.
  const onClosed = () => {
    if (state.figure === player) forgetFigure(viewer);
    player.release();
  };
  const focusHeight = focusFor(state.selected);
  putOnStage(viewer, { actors: [player], focusHeight, tilt: figureTilt, onClosed });
  // Set after the view is opened: should an older view close during that, its onClosed still finds
  // its own player here. It has to come before dress, which puts the clothes on whatever figure
  // the state holds.
  state.figure = player;
  void dress(viewer);
};

const loadAlone = async (viewer: Viewer) => {
  const { game, state } = viewer;
  await loadItemModelCatalogue();
  // In a whole outfit nothing is selected until the table has come, so the selection is made here.
  // If it is still null, nothing is loaded and showAlone goes back to the player.
  if (!state.selected) refreshSlots(viewer);
  return state.selected && aloneSubject(game, state.selected.id, outfitOf(viewer).dressed);
};

export const showAlone = async (viewer: Viewer) => {
  const { state, page, views } = viewer;
  state.isAlone = true;
  if (!stage()) return;
  // Taking a turn also stops a dress that is under way at its next check, so it can't put gloves
  // on after the figure is gone.
  const mine = views.begin();
  forgetFigure(viewer);
  // After a failure the catch gives undefined, which is treated below just like an item that can't
  // be had.
  const alone = await loadAlone(viewer).catch(error =>
    console.warn('viewer: the item alone could not be shown', error),
  );
  // Overtaken while loading: this subject will never reach the stage, so nobody else would dispose
  // of it.
  if (!mine.isLatest) return alone?.subject.dispose?.();
  if (!alone) {
    toast(textCatalogue.locker.failed, 'bad');
    return showPlayer(viewer);
  }
  const { subject, on: part } = alone;
  state.hasParts = part !== null;
  state.focus = part === 'head' ? 'head' : 'full';
  page.draw(state);
  const view = part ? { head: headView, body: bodyView }[part] : objectView;
  putOnStage(viewer, { actors: [subject], ...view });
  // The head view sets only the height to look at, so the zoom has to follow once the view is
  // open.
  if (part === 'head') state.view?.setZoom(focusPresets.head.zoom);
};
