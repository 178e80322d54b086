import { Mesh, type MeshStandardMaterial, type Object3D } from 'three';
import { isBodyPart } from '../../../items/body/meshes.ts';
import { applyRim } from '../../../items/body/rim.ts';
import { attachBoneMeshes, isGloveMesh, SceneChanges } from '../../../items/figure/bone-items.ts';
import { dresserOf } from '../../../items/figure/dresser.ts';
import { itemFxAssets } from './assets.ts';
import { Aura } from './aura.ts';
import { BigHands, type HandsOptions } from './big-hands.ts';
import { MaterialSwaps } from './material-swaps.ts';
import type { FaceName, MatchItemRecipe } from './recipes.ts';

/** What the items of a kick do to one of its two figures: its face, its hands and its glow. */
export class FigureLooks {
  readonly figure: Object3D;
  readonly aura = new Aura();
  face: FaceName | null = null;
  private readonly changes = new MaterialSwaps();
  /** Kept apart from the other changes, because a scorched face can take the pumpkin's place. */
  private readonly pumpkin = new SceneChanges();
  private pumpkinOn = false;
  private handsWanted: HandsOptions | null = null;
  private hands: BigHands | null = null;
  private handsOn = false;
  private rim: number | null = null;
  private begun = false;

  constructor(figure: Object3D) {
    this.figure = figure;
  }

  growHands(options: HandsOptions) {
    this.handsWanted ??= options;
  }

  glow({ name, rim }: NonNullable<MatchItemRecipe['aura']>) {
    this.rim ??= rim;
    this.aura.start(name, this.figure);
  }

  /**
   * Called on every frame. All changes are applied again, so that they also hold for what the figure has put on
   * since.
   */
  update(dt: number, handsSkin: string | null) {
    this.aura.update(dt);
    if (!this.face && !this.handsWanted && this.rim === null) return;
    this.begun ||= !this.isChanging();
    if (!this.begun) return;
    if (this.handsWanted) this.hands ??= new BigHands(this.figure, this.changes, this.handsWanted);
    this.handsOn = this.hands?.update(dt, handsSkin) ?? false;
    this.putPumpkin();
    this.changes.takeOverPictures();
    this.figure.traverseVisible(this.dressPart);
  }

  clear() {
    this.aura.clear();
    this.pumpkin.undo();
    this.changes.undo();
    if (this.begun) dresserOf(this.figure)?.syncVisibility();
    this.face = this.handsWanted = this.hands = this.rim = null;
    this.begun = this.pumpkinOn = this.handsOn = false;
  }

  /** Whether the figure is still changing clothes, as both do when a kick begins. Downloads aren't waited for. */
  private isChanging() {
    const dresser = dresserOf(this.figure);
    return dresser !== null && !dresser.readyNow && dresser.pending === 0;
  }

  private putPumpkin() {
    if (this.pumpkinOn === (this.face === 'pumpkin')) return;
    this.pumpkin.undo();
    const model = this.face === 'pumpkin' ? itemFxAssets.models.get('head-pumpkin') : undefined;
    this.pumpkinOn =
      model !== undefined && attachBoneMeshes(this.figure, model.scene, this.pumpkin).length > 0;
  }

  private readonly dressPart = (mesh: Object3D) => {
    if (!(mesh instanceof Mesh)) return;
    const isHead = isBodyPart(mesh, 'head');
    if (isHead && this.pumpkinOn) return this.pumpkin.hide(mesh);
    if (this.handsOn && isGloveMesh(mesh)) return this.changes.hide(mesh);
    if (isHead && this.face) this.changes.material(mesh, this.paintFace);
    if (this.rim !== null) this.changes.material(mesh, this.lightEdges);
  };

  private readonly paintFace = (material: MeshStandardMaterial) => {
    const { face } = this;
    if (face && face !== 'pumpkin') material.map = itemFxAssets.pictures.get(`head-${face}`) ?? material.map;
  };

  private readonly lightEdges = (material: MeshStandardMaterial) => applyRim(material, this.rim);
}
