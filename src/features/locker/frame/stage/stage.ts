import { createLatest } from '../../../../base/latest.ts';
import './stage.css';
import { loadItemModelCatalogue } from '../../../../items/models/catalogue.ts';
import type { LooseLook } from '../../../../rules/items/look.ts';
import { itemIdOf } from '../../../../rules/items/models.ts';
import { composeOutfitArt } from '../../../../rules/items/outfit-art.ts';
import type { ShopItem } from '../../../../rules/money/shop.ts';
import type { AppContext } from '../../../../shell/context.ts';
import { myOutfit } from '../../../../stores/my-outfit.ts';
import { textCatalogue } from '../../../../text/index.ts';
import { h } from '../../../../ui/element.ts';
import { stageBox, type stagePage } from '../../../../ui/layers/stage-page.ts';
import { toast } from '../../../../ui/notices/notices.ts';
import { button } from '../../../../ui/widgets/button.ts';
import { pill } from '../../../../ui/widgets/pills.ts';
import { stage } from '../../../../world/stage/current.ts';
import { stageLooks } from '../../../../world/stage/looks.ts';
import type { StageHandle } from '../../../../world/stage/view.ts';
import type { Locker } from '../../model/copies.ts';
import { asOwned } from '../../model/stats.ts';
import { createBigGloves } from '../big-gloves.ts';
import type { LockerPage, TrialOptions } from '../controller.ts';
import { type OwnFigure, ownFigure } from '../own-figure.ts';
import { setLabel, setPressed } from '../parts.ts';
import type { ViewedItem } from '../viewed-item.ts';
import { folderShot, narrowAspect, narrowFocusClamp, pageShot, wholeFigure } from './camera.ts';
import { wearCheer } from './cheer.ts';
import { downloadPill } from './downloads.ts';
import { contextSlot, loadoutLine } from './loadout-line.ts';
import { pauseWhileTurning } from './pause-while-turning.ts';
import { itemInView, type Trial } from './trial.ts';

type Surroundings = {
  game: AppContext;
  frame: ReturnType<typeof stagePage>;
  locker(): Locker;
  top(): LockerPage;
  repaintPage(): void;
  /** Loads the 3D viewer's script. Handed in, because the viewer's folder stands above this one. */
  loadViewer(): Promise<typeof import('../../viewer/screen.ts')>;
};

const roomView = {
  set: 'room',
  margin: 0.03,
  zoomMin: 0.85,
  zoomMax: 3.5,
  tilt: { start: 5, min: -8, max: 45 },
  look: { floor: { ...stageLooks.room.floor, ring: [0x31d4ff, 0xff3f85] } },
} as const;

/** The left half of the room: the player's figure, what it tries on, and the camera. */
export class RoomStage {
  trial: Trial | null = null;
  /** The item whose tile was tapped last, if it can be seen in 3D. */
  pickedItem: ShopItem | null = null;
  pickedTile: string | null = null;
  figure: OwnFigure | null = null;
  view: StageHandle | null = null;
  private readonly box = stageBox(textCatalogue.locker.here);
  readonly downloads = downloadPill(this.box);
  private readonly room: Surroundings;
  private readonly gloves = createBigGloves();
  private readonly line = loadoutLine(() => this.setShowSkins(!this.showSkins));
  private readonly fullBodyPill = pill('', { icon: 'user', onTap: () => this.flipFullBody() });
  private readonly fullSkinNote: HTMLElement;
  private readonly turning: ReturnType<typeof pauseWhileTurning>;
  private showSkins = true;
  private fullBody = false;
  /** Whether the camera has been turned to the side for this page. */
  private turned = false;
  private stopClip: (() => void) | null = null;
  private readonly dressings = createLatest();
  private closed = false;

  constructor(room: Surroundings) {
    const { seeIn3d, mastery } = textCatalogue.locker;
    const { frame } = room;
    this.room = room;
    this.turning = pauseWhileTurning(this.box, frame.el);
    this.fullSkinNote = h(
      'div',
      { class: 'lk-skin-note', role: 'status', hidden: true },
      mastery.stageLoadout.fullSkinHiddenHint,
      button(mastery.stageLoadout.resetPreview, { size: 'small', onTap: () => this.tryOff() }),
    );
    this.box.classList.add('lk-stage-box');
    this.fullBodyPill.classList.add('lk-fullbody');
    const see = () => this.openViewer(itemInView(room.top(), this.pickedItem, this.trial));
    frame.stage.prepend(this.box);
    frame.hints.append(this.fullSkinNote, this.downloads.el);
    frame.foot.append(this.line.el, pill(seeIn3d, { icon: 'search', onTap: see }), this.fullBodyPill);
  }

  /** The key of what is tried on, or null. */
  get trying() {
    return this.trial?.key ?? null;
  }

  /** Puts the figure on the stage, unless it is there already. */
  open() {
    const theStage = stage();
    if (!theStage || this.closed || (this.view && !this.view.closed)) return;
    const figure = ownFigure(this.room.game, this.compose().dressed, this.box);
    this.view = theStage.open({
      ...roomView,
      anchor: this.box,
      actors: [figure],
      onChange: ({ moving }) => this.turning.viewMoves(moving),
      onClosed: () => {
        if (this.figure === figure) this.forgetFigure();
        figure.release();
      },
    });
    this.figure = figure;
    this.turned = false;
    this.aim();
    // Aims again once the page has its size, as a narrow stage needs another view.
    requestAnimationFrame(() => this.aspect < narrowAspect && this.aim());
    void this.dress();
  }

  close() {
    this.closed = true;
    this.setClip(null);
    this.downloads.dispose();
    this.turning.dispose();
    this.forgetFigure();
    this.view?.close();
  }

  tryOn(
    ids: readonly string[],
    name: string,
    key: string,
    look?: LooseLook | null,
    options: TrialOptions = {},
  ) {
    const kind = options.isFullSkin ? 'fullskin' : options.isSkin ? 'skin' : 'gear';
    this.change({ key, name, ids, look, kind }, ids.filter(itemIdOf));
  }

  tryBigHand(id: string, name: string, key: string) {
    this.change({ key, name, ids: [], kind: 'gear', bigHandId: id }, [id]);
    const { height, zoom } = narrowFocusClamp(folderShot('gloves'), this.aspect);
    this.view?.setFocus(height, zoom);
  }

  tryOff() {
    this.pick(null, null);
    this.setClip(null);
    this.endTrial();
  }

  /** Takes off what is tried on. The picked item stays picked. */
  endTrial() {
    this.change(null, []);
  }

  /**
   * Ends the trial after a purchase or a change of clothes. Big hands come off at once. All else stays on until the new
   * locker is there, which dresses the figure in what is then worn.
   */
  forgetTrial() {
    this.gloves.takeOff();
    this.trial = null;
  }

  pick(tile: string | null, item: ShopItem | null) {
    this.pickedTile = tile;
    this.pickedItem = item;
  }

  setShowSkins(show: boolean) {
    if (show === this.showSkins) return;
    this.showSkins = show;
    void this.dress();
    this.repaint();
  }

  /** Remembers how to stop the clip that now plays, and stops the one before. */
  setClip(stop: (() => void) | null) {
    const running = this.stopClip;
    this.stopClip = stop;
    if (running !== stop) running?.();
  }

  cheer() {
    if (!this.closed) wearCheer(this.figure, this.view, this.box);
  }

  lockerChanged() {
    this.paintLine();
    if (!this.trial?.ids.length && !this.trial?.bigHandId) void this.dress();
  }

  pageChanged() {
    this.fullBody = false;
    this.paintLine();
    this.aim();
  }

  openViewer(item?: ViewedItem | null) {
    const { game, locker } = this.room;
    const skins = locker()?.skins ?? {};
    const show = ({ viewerScreen }: typeof import('../../viewer/screen.ts')) => {
      if (this.closed) return;
      const screen = viewerScreen(game, {
        item: item && asOwned(item, locker()),
        skins,
        bighandSkin: this.trial?.bigHandId ?? skins.bighand?.art,
        showSkins: this.showSkins,
        resolveOutfit: shown => this.compose({ ...shown, strictViewerBase: !shown.showSkins }),
        onToggleSkins: shown => this.setShowSkins(shown),
      });
      game.router.go(screen);
    };
    this.room.loadViewer().then(show, () => toast(textCatalogue.locker.failed, 'bad'));
  }

  private get aspect() {
    const { clientWidth: width, clientHeight: height } = this.box;
    return width > 2 && height > 2 ? width / height : 1;
  }

  private compose(shown?: { showSkins: boolean; showBigHand: boolean; strictViewerBase: boolean }) {
    const { showSkins, trial: tryOn } = this;
    return composeOutfitArt({ locker: this.room.locker(), fallback: myOutfit(), showSkins, tryOn, ...shown });
  }

  private change(trial: Trial | null, needed: readonly string[]) {
    const hadBigHands = this.trial?.bigHandId;
    this.trial = trial;
    this.downloads.waitFor(needed);
    // Hides the download bar when everything has come, also if a purchase has ended the trial meanwhile.
    // A newer trial keeps the bar.
    void this.dress().then(() => (this.trial ?? trial) === trial && this.downloads.waitFor([]));
    if (hadBigHands) this.aim();
    this.repaint();
  }

  private async dress() {
    const mine = this.dressings.begin();
    const { dressed, bigHandId, fullSkinTempHidden } = this.compose();
    this.fullSkinNote.hidden = !fullSkinTempHidden;
    this.gloves.takeOff();
    // Without the table of models the figure stays as it is; the next change asks for the table again.
    if (!(await loadItemModelCatalogue().catch(() => null))) return;
    const { figure } = this;
    if (!figure || !mine.isLatest) return;
    await figure.wear(dressed);
    if (mine.isLatest && figure === this.figure) await this.gloves.putOn(figure.object, bigHandId);
  }

  private forgetFigure() {
    this.turning.clear();
    this.gloves.takeOff();
    this.figure = null;
  }

  private repaint() {
    this.paintLine();
    this.room.repaintPage();
  }

  private paintLine() {
    const context = this.trial?.bigHandId ? 'bighand' : contextSlot(this.room.top(), this.pickedItem);
    this.line.paint(this.room.locker(), context, this.showSkins);
  }

  private flipFullBody() {
    this.fullBody = !this.fullBody;
    this.aim();
  }

  private aim() {
    const { fullBodyView, slotView } = textCatalogue.locker;
    const closeUp = narrowFocusClamp(pageShot(this.room.top()), this.aspect);
    const { height, zoom, yaw } = closeUp.zoom > 1 && !this.fullBody ? closeUp : wholeFigure;
    this.fullBodyPill.hidden = closeUp.zoom <= 1;
    setLabel(this.fullBodyPill, this.fullBody ? slotView : fullBodyView);
    setPressed(this.fullBodyPill, this.fullBody);
    this.view?.setFocus(height, zoom);
    if (yaw !== undefined || this.turned) this.view?.turnTo(yaw ?? 'front');
    this.turned = yaw !== undefined;
  }
}
