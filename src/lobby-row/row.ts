import { Frustum, Group, Matrix4, type Object3D, PerspectiveCamera, Sphere, Vector3 } from 'three';
import { figuresDressed, figuresDressing } from '../items/figure/dresser.ts';
import { feetBallItem } from '../items/figure/feet-ball.ts';
import type { LobbyPerson } from '../rules/people/lobby.ts';
import { isBossLadderDone } from '../stores/boss.ts';
import { isTutorialLocked, onTutorialLock } from '../stores/coach-lock.ts';
import { myOutfit } from '../stores/my-outfit.ts';
import { menuCameraMode } from '../world/camera/menu-camera.ts';
import { applyCameraPreset, lineupSpots, lineupView } from '../world/camera/presets.ts';
import type { Point } from '../world/gestures.ts';
import { type LobbyRowItem, type RowKind, slotAt, slotStep } from './item.ts';
import type { LineUp } from './line-up.ts';
import { assignLobbyPlaces } from './people/assign-places.ts';
import type { LobbyPlace } from './place.ts';
import { attachRailGestures, ScrollRail } from './rail.ts';
import { StandingFigure } from './standing.ts';

const coachAndPupil: readonly RowKind[] = ['you', 'boss'];
/** These are hidden until their first outfit is on, because they would stand there bare. */
const dressedKinds: readonly RowKind[] = ['you', 'boss', 'person'];
/** A drag across this share of the window moves the row on by one slot. */
const dragPerSlot = 0.32;
/** How far the row can be pulled from its middle while it shows only a few items, in slots. */
const leeway = 0.4;
const tapHeight = 0.9;
const plateHeight = 0.45;

const cameraStart = new Vector3(...lineupView.position);
const point = new Vector3();
const viewProjection = new Matrix4();
const surroundings = new Sphere(new Vector3(), 2);

/** Leaves out what is hidden. The engine would place every bone of every figure on each frame, seen or not. */
class SeenOnlyGroup extends Group {
  override updateMatrixWorld() {
    if (!this.visible) return;
    for (const child of this.children) if (child.visible) child.updateMatrixWorld();
  }
}

/** The 3D lobby: figures and entrances side by side, and the camera on its rail before them. */
export class LobbyRow {
  readonly group: Object3D = new SeenOnlyGroup();
  readonly items: readonly LobbyRowItem[];
  readonly you: StandingFigure;
  readonly boss: StandingFigure;
  readonly places: readonly LobbyPlace[];
  readonly motion = new ScrollRail(lineupSpots.focusSpeed / slotStep.length(), {
    factor: 1.5,
    perPlace: 1.1,
  });
  /** Whether the row takes drags and taps. */
  enabled = false;
  /** The slot that was last tapped. */
  focus: number | null = null;
  /** A counter that moves on whenever the people, their fades or what is shown have changed. */
  peopleStamp = 0;
  /** Called when a glide ends. Settles once the item's screen is open, or when none has opened. */
  onArrive: (item: LobbyRowItem) => Promise<void> = async () => {};
  /** Called first on a tap, to say which slot it means. */
  pickHook: ((x: number, y: number) => number | null) | null = null;
  private onlyKinds: readonly RowKind[] | null = null;
  private hideMask: ((item: LobbyRowItem) => boolean) | null = null;
  private profileDraw: { anchor: HTMLElement; subject: Object3D } | null = null;
  private mineSeen: readonly string[] | null = null;
  /**
   * The size at the last `resize`. Reading it anew while the plates move would make the browser lay out the page
   * each time.
   */
  private readonly window = { width: 1, height: 1 };
  private readonly frustum = new Frustum();
  private readonly camera: PerspectiveCamera;
  /** Where the player had the row before a screen, or a tap outside the row, brought it to an item. */
  private detour: { from: number; to: number } | null = null;

  constructor({ items, you, boss, places }: LineUp, camera: PerspectiveCamera) {
    this.items = items;
    this.you = you;
    this.boss = boss;
    this.places = places;
    this.camera = camera;
    this.group.name = 'lobby-row';
    this.group.add(...items.map(({ root }) => root));
    this.motion.min = Math.min(...items.map(({ index }) => index));
    this.motion.max = Math.max(...items.map(({ index }) => index));
    if (isTutorialLocked()) this.only(coachAndPupil);
    onTutorialLock(locked => {
      this.only(locked ? coachAndPupil : null);
      if (!locked) this.goToPlay(); // From where the Coach stands, Play is out of the picture.
    });
  }

  /** Takes drags and taps from this element. */
  listen(element: HTMLElement) {
    attachRailGestures(element, this.motion, {
      perPixel: () => 1 / (dragPerSlot * this.window.width),
      active: () => this.enabled && this.motion.glideTo === null,
      tap: ({ x, y }) => {
        const index = this.pickHook?.(x, y) ?? this.pick(x, y);
        if (index !== null) this.glide(index);
      },
    });
  }

  itemAt(index: number) {
    return this.items.find(item => item.index === index) ?? null;
  }

  entrance(id: string) {
    return this.items.find(item => item.kind === 'entrance' && item.id === id) ?? null;
  }

  figureOf(item: LobbyRowItem) {
    return item instanceof StandingFigure ? item.figure : null;
  }

  setPeople(people: readonly LobbyPerson[]) {
    const due = this.places.map(place => place.due);
    const { places, swapped, updated } = assignLobbyPlaces(due, people, due.length);
    for (const place of updated) this.places[place].revise(places[place]);
    for (const place of swapped) this.places[place].handOver(places[place]);
    this.peopleStamp += 1;
  }

  get youBorrowed() {
    return this.you.borrows > 0;
  }

  /** Lends the player's own figure to a screen, until the returned function is called; null outside the lobby. */
  borrowYou(): (() => void) | null {
    if (!this.group.visible) return null;
    const { you } = this;
    let lent = true;
    you.borrows += 1;
    you.root.visible = !figuresDressing.has(you.root);
    return () => {
      if (!lent) return;
      lent = false;
      you.borrows -= 1;
      if (you.borrows > 0) return;
      this.mineSeen = null;
      this.followMine();
      you.stand();
    };
  }

  jumpTo(position: number) {
    this.focus = null;
    this.motion.jumpTo(position);
    this.placeCamera();
  }

  /** Puts the camera where it stands at the start: before the player and Play. */
  goToPlay() {
    this.detour = null;
    this.jumpTo(0);
  }

  /**
   * Puts the camera back to where the player had left it, once the screen is closed that took it to an item.
   * Otherwise Play would be out of the picture after a look at one's friends. After a tap on an item the row stays there.
   */
  comeBack() {
    const { detour } = this;
    this.detour = null;
    if (detour?.to === this.motion.along) this.jumpTo(detour.from);
  }

  /** Puts the camera before an item that a screen is about to show, unless a tap has just brought it there. */
  goTo(item: LobbyRowItem) {
    // After the tap, the player may have dragged the row on.
    if (this.focus === item.index && this.inView(item)) return;
    const { along } = this.motion;
    this.detour = { from: this.detour?.to === along ? this.detour.from : along, to: item.index };
    this.jumpTo(item.index);
  }

  glide(index: number) {
    if (!this.shows(this.itemAt(index))) return;
    this.motion.glide(index);
    this.focus = index;
  }

  /** Glides to an item for a tap outside the row. Once the screen that opens there is closed, the row comes back. */
  visit({ index }: LobbyRowItem) {
    const { along, glideTo } = this.motion;
    if (glideTo === index) return; // After an impatient second tap, the row would come back only half the way.
    this.glide(index);
    this.focus = null;
    this.detour = { from: along, to: index };
  }

  /**
   * The rail position from which a slot is in the middle of the window. It isn't the slot's own, because the
   * camera looks along the row.
   */
  centreOn(index: number) {
    const probe = new PerspectiveCamera();
    applyCameraPreset(probe, lineupView, innerWidth / innerHeight);
    const target = slotAt(index).setY(tapHeight);
    let best = { position: index, offset: Infinity };
    for (let step = -150; step <= 150; step++) {
      const position = index + step * 0.02;
      probe.position.copy(cameraStart).addScaledVector(slotStep, position);
      probe.updateMatrixWorld();
      const offset = Math.abs(point.copy(target).project(probe).x);
      if (offset < best.offset) best = { position, offset };
    }
    return Math.round(best.position * 100) / 100;
  }

  /** Shows only these kinds and holds the camera before them; null or an empty list shows all. */
  only(kinds: readonly RowKind[] | null) {
    this.onlyKinds = kinds?.length ? kinds : null;
    const shown = this.items.filter(item => this.shows(item)).map(({ index }) => index);
    const narrowed = this.onlyKinds !== null && shown.length > 0;
    const position = narrowed
      ? this.centreOn((Math.min(...shown) + Math.max(...shown)) / 2)
      : this.motion.along;
    this.motion.limit(narrowed ? [position - leeway, position + leeway] : null);
    this.peopleStamp += 1;
    this.jumpTo(position);
  }

  resize(aspect: number) {
    Object.assign(this.window, { width: innerWidth, height: innerHeight });
    applyCameraPreset(this.camera, lineupView, aspect);
    if (this.onlyKinds) this.only(this.onlyKinds);
    this.placeCamera();
  }

  placeCamera() {
    this.camera.position.copy(cameraStart).addScaledVector(slotStep, this.motion.along);
  }

  /** The slot nearest to a point of the window; null when none is close. */
  pick(x: number, y: number): number | null {
    let nearest: number | null = null;
    let distance = innerHeight / 4;
    for (const item of this.items) {
      if (!this.shows(item) || (item.kind === 'person' && !(item.person && item.fade! >= 0.5))) continue;
      const at = this.project(item, tapHeight);
      // Figures are tall, so a distance above or below counts half.
      const away = Math.hypot(((at.x + 1) / 2) * innerWidth - x, (((1 - at.y) / 2) * innerHeight - y) / 2);
      if (at.z >= 1 || away >= distance) continue;
      nearest = item.index;
      distance = away;
    }
    return nearest;
  }

  /** Where in the window an item's plate hangs; null when that is well outside the window. */
  labelAt(item: LobbyRowItem, into: Point): Point | null {
    const { x, y, z } = this.project(item, plateHeight);
    if (z >= 1 || Math.abs(x) > 1.2) return null;
    into.x = ((x + 1) / 2) * this.window.width;
    into.y = ((1 - y) / 2) * this.window.height;
    return into;
  }

  /** Whether the item belongs to the row at the moment. */
  shows(item: LobbyRowItem | null): boolean {
    if (!item || (item.kind === 'boss' && isBossLadderDone())) return false;
    const kinds = this.onlyKinds ?? (isTutorialLocked() ? coachAndPupil : null);
    return !kinds || kinds.includes(item.kind);
  }

  /** Whether the item may be seen now: it isn't hidden, faded out or still without its outfit. */
  mayShow(item: LobbyRowItem): boolean {
    if (this.hideMask?.(item) || !this.shows(item) || item.fade === 0) return false;
    if (figuresDressing.has(item.root)) return false;
    return !dressedKinds.includes(item.kind) || figuresDressed.has(item.root);
  }

  inView({ root }: LobbyRowItem) {
    surroundings.center.copy(root.position).setY(1);
    return this.frustum.intersectsSphere(surroundings);
  }

  setHideMask(mask: ((item: LobbyRowItem) => boolean) | null) {
    this.hideMask = mask;
    for (const item of this.items) if (mask?.(item)) item.root.visible = false;
  }

  /**
   * While this element is on the screen, only the subject is drawn of the whole row. Returns the function that
   * ends this.
   */
  drawForProfile(anchor: HTMLElement, subject: Object3D) {
    const own = { anchor, subject };
    this.profileDraw = own;
    return () => {
      if (this.profileDraw === own) this.profileDraw = null;
    };
  }

  get activeProfileDraw() {
    const draw = this.profileDraw;
    return draw?.anchor.isConnected && !draw.anchor.closest('[hidden]') ? draw : null;
  }

  /** Whether nothing moves but the figures' idle clips. */
  get still() {
    if (!this.motion.still) return false;
    const subject = this.activeProfileDraw?.subject;
    for (const place of this.places) {
      if (place.settled || this.stays(place) || (subject && subject !== place.root)) continue;
      if (this.shows(place) && this.inView(place)) return false;
    }
    return true;
  }

  update(dt: number) {
    this.group.visible = menuCameraMode() !== 'loop';
    for (const place of this.places) if (!this.stays(place) && place.stepFade(dt)) this.peopleStamp += 1;
    this.followMine();
    const arrivedAt = this.motion.step(dt);
    this.placeCamera();
    this.showWhatIsInView();
    if (this.group.visible) {
      for (const item of this.items) if (item.root.visible && !this.isBorrowed(item)) item.update(dt);
    }
    // This comes last, because a screen that opens here may take the camera or a figure for itself.
    const arrived = arrivedAt !== null && this.itemAt(arrivedAt);
    if (arrived) void this.arrive(arrived);
  }

  private async arrive(item: LobbyRowItem) {
    const { detour } = this;
    await this.onArrive(item);
    // If no screen has gone to the item, there is nothing to come back from.
    if (this.detour === detour) this.detour = null;
  }

  /** Shows the items that the camera sees from where it is now, and hides the others. */
  showWhatIsInView() {
    const { camera } = this;
    camera.updateMatrixWorld();
    viewProjection.multiplyMatrices(camera.projectionMatrix, camera.matrixWorldInverse);
    this.frustum.setFromProjectionMatrix(viewProjection);
    const subject = this.activeProfileDraw?.subject;
    for (const item of this.items) {
      item.root.visible = this.isBorrowed(item)
        ? !figuresDressing.has(item.root)
        : (!subject || subject === item.root) && this.mayShow(item) && this.inView(item);
    }
  }

  /**
   * A person who is shown on a card leaves the row only once the card is closed. Otherwise somebody else would
   * stand there under their name.
   */
  private stays(place: LobbyPlace) {
    return place.isLeaving && place.root === this.profileDraw?.subject;
  }

  private isBorrowed(item: LobbyRowItem) {
    return item === this.you && this.youBorrowed;
  }

  private followMine() {
    if (this.youBorrowed || this.mineSeen === myOutfit()) return;
    this.mineSeen = myOutfit();
    this.you.ball.set(feetBallItem(this.mineSeen));
  }

  private project({ root }: LobbyRowItem, height: number) {
    return point.copy(root.position).setY(height).project(this.camera);
  }
}
