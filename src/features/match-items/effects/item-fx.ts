import { Vector3 } from 'three';
import { isLowGraphicsPage } from '../../../device/tier.ts';
import { loadItemEffects } from '../../../items/effects/definitions.ts';
import { itemFxGroup } from '../../../items/effects/item-effect.ts';
import { dresserOf } from '../../../items/figure/dresser.ts';
import type { OutfitView } from '../../../items/figure/uploads.ts';
import { loadPowerupModel } from '../../../items/models/powerups.ts';
import type { FunVariant } from '../../../rules/items/fun-variants.ts';
import { isMatchItem, type MatchItemRole } from '../../../rules/items/match-items.ts';
import type { KickItem } from '../../../rules/match/messages.ts';
import { type Side, swapSide } from '../../../rules/match/seats.ts';
import { type LoopHandle, playSound, startLoop } from '../../../sound/sounds.ts';
import { meshesOf } from '../../../world/models/parts.ts';
import { itemFxAssetsMissing, loadItemFxAssets } from './assets.ts';
import { BallLooks } from './ball-looks.ts';
import { BananaTrack } from './banana-track.ts';
import { Decoys } from './decoys.ts';
import { FigureLooks } from './figure-looks.ts';
import { Fire } from './fire.ts';
import { FlashSprites } from './flashes.ts';
import { Lights } from './lights.ts';
import { boneFollower, figureOf, handBones, headBone, type Pitch } from './pitch.ts';
import {
  itemUseSoundOn,
  type MatchItemRecipe,
  matchItemRecipe,
  matchItemRole,
  otherRole,
} from './recipes.ts';
import { RugbyGround } from './rugby-ground.ts';
import { SplatCanvas } from './splats/canvas.ts';
import { splatPlacement, splatStyles } from './splats/placement.ts';
import { Throws } from './throws.ts';
import { matchItemTuning } from './tuning.ts';
import { WarmUp } from './warm-up.ts';

export type ItemUseEvent = {
  kick: number;
  side: Side;
  item: string;
  /** All of that side's items in this kick, with this one last. */
  used?: readonly string[];
  robot?: boolean;
  pumpkinPhase?: number;
};

const noKick = -1;
/** A flight whose time goes back by more than this is being shown again. */
const rewoundSeconds = 0.05;
const humFadeMs = { start: 300, launch: 250, reset: 300 };

/** What is known and shown of one kick. */
const freshKick = (number = noKick, shooter: Side = 'home', you: Side = 'home') => ({
  number,
  shooter,
  /** The side whose view the screen shows. */
  you,
  /** The items used in it, in their order. */
  recipes: [] as MatchItemRecipe[],
  flightTime: null as number | null,
  outcomeSeen: false,
  /** Whether the ball burns whoever touches it. */
  scorches: false,
  figuresWarm: false,
});

/**
 * Shows the match items of a kick, to a player or a spectator. It decides nothing. A screen mounts it, tells it of
 * each kick (before the pitch begins that) and each use, and updates it after the pitch in every frame.
 */
export class ItemFx {
  readonly group = itemFxGroup('all');
  readonly splats = new SplatCanvas();
  readonly figures: Record<MatchItemRole, FigureLooks>;
  readonly ball: BallLooks;

  // What its screen tells it
  matchId = '';
  funVariant: FunVariant | null = null;
  /** Two against two: the big hands of the player who keeps now. They go before those of the side. */
  bighandSkin: string | null = null;
  plainBall = () => false;
  onLaunch = () => {};

  private readonly pitch: Pitch;
  private readonly view: OutfitView;
  private readonly warmUp: WarmUp;
  private readonly lights: Lights;
  private readonly flashes = new FlashSprites();
  private readonly fire = new Fire();
  private readonly banana = new BananaTrack();
  private readonly rugby = new RugbyGround();
  private readonly decoys = new Decoys();
  private readonly throws = new Throws();
  private readonly ballAt = new Vector3();
  private bighandSkins: Partial<Record<Side, string | null>> = {};
  private splatsOn = true;
  private mounted = false;

  private kick = freshKick();
  /** Uses in a kick that this screen hasn't come to yet. */
  private early: ItemUseEvent[] = [];
  /** Hums while the opponent's ball is changed by an item. */
  private hum: LoopHandle | null = null;

  constructor(pitch: Pitch, view: OutfitView) {
    const [shooter, keeper] = (['shooter', 'keeper'] as const).map(
      role => new FigureLooks(figureOf(pitch, role)),
    );
    this.pitch = pitch;
    this.view = view;
    this.figures = { shooter, keeper };
    this.ball = new BallLooks(pitch.ball.mesh);
    this.warmUp = new WarmUp(view, () => pitch.highAction);
    const shining = [this.flashes, this.fire, this.decoys, shooter.aura, keeper.aura];
    this.lights = new Lights(shining.flatMap(({ sprites }) => sprites));
    const parts = [this.warmUp, this.rugby, this.decoys, this.throws];
    this.group.name = 'item-fx';
    this.group.add(this.lights.cloud.mesh, this.banana.mesh, ...parts.map(({ group }) => group));
  }

  /** Whether things that are thrown at the player stick to the screen. Off for those who only look on. */
  get screenSplats() {
    return this.splatsOn;
  }
  set screenSplats(on: boolean) {
    this.splatsOn = on;
    if (!on) this.splats.clear();
  }

  setBigHandSkin(side: Side, id: string | null) {
    this.bighandSkins[side] = id;
    if (id) void this.prepareBigHands(id);
  }

  async prepareBigHands(id: string) {
    const model = await loadPowerupModel(id);
    if (!model || !this.mounted) return;
    this.warmUp.model(model);
    this.warmUp.rims(model); // A giant keeper has them without an item, and so may drink as well.
  }

  // --- Its life on a screen -----------------------------------------------------------------------------------

  mount(screen: HTMLElement) {
    this.reset();
    this.mounted = true;
    screen.prepend(this.splats.el);
    this.view.scene.add(this.group);
    void this.loadAndWarm();
    loadItemEffects().catch(() => {}); // Without them, the shooter's ball has no effects.
  }

  unmount() {
    this.reset();
    this.mounted = false;
    this.splats.el.remove();
    this.group.removeFromParent();
    this.warmUp.stop();
    this.matchId = '';
    this.funVariant = this.bighandSkin = null;
    this.bighandSkins = {};
    this.splatsOn = true;
    this.plainBall = () => false;
    this.onLaunch = () => {};
  }

  private async loadAndWarm() {
    await loadItemFxAssets();
    if (!this.mounted) return;
    if (!isLowGraphicsPage()) this.splats.warm();
    this.decoys.prepare();
    this.lights.paint();
    this.warmUp.files(this.lights.sheet, [
      this.banana.mesh,
      ...this.rugby.rings,
      ...meshesOf(this.decoys.group),
    ]);
  }

  // --- One kick -----------------------------------------------------------------------------------------------

  /** `you` is the side whose view the screen shows. */
  begin(kick: number, shooter: Side, you: Side) {
    if (kick === this.kick.number && shooter === this.kick.shooter) return;
    const waiting = this.early.filter(use => use.kick >= kick);
    this.reset();
    this.kick = freshKick(kick, shooter, you);
    if (!this.mounted) return;
    this.ball.oval = this.funVariant === 'rugby';
    if (this.funVariant === 'giantKeeper') this.growHands(true);
    this.early = waiting.filter(use => use.kick > kick);
    for (const use of waiting) this.use(use, true);
    if (itemFxAssetsMissing()) void this.loadAndWarm();
  }

  used(event: ItemUseEvent) {
    const { number } = this.kick;
    if (this.mounted && number !== noKick && event.kick > number) this.early.push(event);
    else this.use(event, false);
  }

  /** Restores a kick as it stood, without a sound, a flash or a throw. */
  resume(kick: number, shooter: Side | null, you: Side, kickItems: readonly KickItem[] = []) {
    if (!this.mounted || !shooter) return;
    if (kickItems.length > 0 || this.funVariant) this.reset();
    this.begin(kick, shooter, you);
    for (const use of kickItems) this.use({ ...use, kick }, true);
  }

  reset() {
    const { figures } = this;
    for (const part of [figures.shooter, figures.keeper, this.ball, this.splats]) part.clear();
    for (const part of [this.flashes, this.fire, this.banana, this.rugby, this.decoys, this.throws])
      part.clear();
    this.lights.cloud.mesh.visible = false;
    this.stopHum(humFadeMs.reset);
    this.kick = freshKick();
    this.early = [];
  }

  private use(event: ItemUseEvent, restored: boolean) {
    const { side, item, used } = event;
    const { number: kick, shooter, you, recipes } = this.kick;
    if (!this.mounted || event.kick !== kick || !isMatchItem(item)) return;
    const role = matchItemRole(side, shooter);
    const recipe = matchItemRecipe(item, role);
    recipes.push(recipe);
    const soFar = used ?? recipes.filter(other => other.role === role).map(other => other.item);
    const nth = Math.max(0, soFar.filter(other => other === item).length - 1);

    this.ball.take(recipe);
    this.kick.scorches ||= recipe.scorch === true;
    if (recipe.bigHands) this.growHands(restored);
    if (recipe.aura) this.figures[role].glow(recipe.aura);
    if (!restored) this.announce(recipe, event);

    const { splat, thrown } = recipe;
    if (!splat) return;
    const target = this.figures[otherRole(role)];
    const spot = splatStyles[splat].spot
      ? splatPlacement({ match: this.matchId, kick, side, item, nth })
      : null;
    const land = () => {
      if (thrown && !restored) playSound('itemTomato');
      target.face = splat;
      if (this.splatsOn && side !== you)
        this.splats.play(splat, { spot, held: restored, phase: event.pumpkinPhase });
    };
    if (thrown && !restored) this.throws.add(thrown, this.figures[role].figure, target.figure, land);
    else land();
  }

  private announce({ item, role, ball, flash }: MatchItemRecipe, { side, robot }: ItemUseEvent) {
    const { you } = this.kick;
    if (itemUseSoundOn(side, you, robot)) playSound('itemUse');
    if (side !== you && (ball === 'fire' || ball === 'bananaball')) {
      this.hum ??= startLoop('item', { item, fadeMs: humFadeMs.start });
    }
    if (flash === 'hands') this.flashHands();
    if (flash === 'ball') {
      const spot = this.pitch.ball.mesh.getWorldPosition(new Vector3());
      this.flashes.play(out => out.copy(spot), { key: 'ball' });
    }
    if (flash === 'head') {
      const { figure } = this.figures[otherRole(role)];
      this.flashes.play(boneFollower(figure, headBone, matchItemTuning.flash.headUp), { big: true });
    }
  }

  private growHands(atOnce: boolean) {
    this.figures.keeper.growHands({ atOnce, onGrown: () => this.flashHands() });
  }

  private flashHands() {
    for (const bone of handBones) {
      const hand = boneFollower(this.figures.keeper.figure, bone)(new Vector3());
      this.flashes.play(out => out.copy(hand));
    }
  }

  private stopHum(fadeMs: number) {
    this.hum?.stop(fadeMs);
    this.hum = null;
  }

  // --- Frame by frame -----------------------------------------------------------------------------------------

  update(dt: number) {
    if (!this.mounted) return;
    const { pitch, ball, figures } = this;
    pitch.ball.mesh.getWorldPosition(this.ballAt);
    this.group.visible = !pitch.review.inIsolatedVar; // A review shows the ball and the line, and nothing else.
    this.warmFigures();
    this.warmUp.update();
    this.followFlight(dt);
    this.throws.update(dt);
    this.decoys.update(dt);
    this.splats.update(dt);
    figures.shooter.update(dt, null);
    figures.keeper.update(dt, this.bighandSkin ?? this.bighandSkins[swapSide(this.kick.shooter)] ?? null);
    ball.update(dt);
    this.flashes.update(dt);
    this.lights.update();
    const phase = pitch.flightTime === null ? 'held' : 'flight';
    ball.updateOwnEffects(
      dt,
      figures.shooter.figure,
      this.kick.number === noKick || this.plainBall() ? null : phase,
    );
  }

  /** Prepares the figures' shaders once a kick, as soon as both wear what they will play it in. */
  private warmFigures() {
    const { kick } = this;
    if (kick.figuresWarm || kick.number === noKick) return;
    const { shooter, keeper } = this.figures;
    kick.figuresWarm = [shooter, keeper].every(({ figure }) => dresserOf(figure)?.readyNow ?? true);
    if (!kick.figuresWarm) return;
    for (const root of [shooter.figure, this.pitch.ball.mesh]) this.warmUp.rims(root);
    this.warmUp.keeper(keeper.figure);
  }

  private followFlight(dt: number) {
    const { pitch, ballAt, fire, kick } = this;
    const { look, oval } = this.ball;
    const time = pitch.flightTime;
    const flying = time !== null;
    const outcome = pitch.flightOutcome;
    if (flying && time < (kick.flightTime ?? Infinity) - rewoundSeconds) this.launched();
    kick.flightTime = time;

    if (look === 'fire' && outcome && !kick.outcomeSeen && outcome !== 'wide' && outcome !== 'over') {
      playSound('itemHitFire');
      fire.burst(ballAt);
    }
    kick.outcomeSeen = outcome !== null || (flying && kick.outcomeSeen);
    if (kick.scorches && pitch.flightKeeperTouched) this.figures.keeper.face = 'fireball';

    if (look === 'fire') fire.burn(dt, ballAt, flying, outcome !== null);
    fire.update(dt, look === 'fire' && pitch.ball.mesh.visible ? ballAt : null);
    if (look === 'bananaball' && flying && !outcome) this.banana.record(ballAt);
    this.banana.update(dt, this.view.camera.position);
    if (oval && flying) this.rugby.watch(ballAt);
    this.rugby.update(dt);
  }

  private launched() {
    const { ballAt } = this;
    this.stopHum(humFadeMs.launch);
    this.onLaunch();
    this.banana.clear();
    this.rugby.launch(ballAt);
    if (this.ball.look === 'fire') this.fire.launch(ballAt);
    const { recipes, number } = this.kick;
    const decoys = recipes.flatMap(({ decoy }) => decoy ?? []);
    this.decoys.launch(decoys, ballAt, this.pitch.flightShot, number);
  }
}

const effects = new WeakMap<Pitch, ItemFx>();

/** The one `ItemFx` of a pitch, made when it is first asked for. */
export const itemFxFor = (pitch: Pitch, view: OutfitView): ItemFx => {
  const fx = effects.get(pitch) ?? new ItemFx(pitch, view);
  effects.set(pitch, fx);
  return fx;
};
