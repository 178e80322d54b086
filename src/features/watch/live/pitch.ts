/*
 * Puts a watched match on the shared pitch and keeps the HUD in step, with a method for each stage
 * of a kick. `greet` brings the match and `cast` the kick; from these two the current shooter and
 * keeper are worked out, and with them the outfits. A kick then goes from line-up through run-up
 * and launch to its outcome and reaction, with a review in between if there is one. `take` and
 * `release` enclose the time on the pitch, and `update` moves everything on.
 */
import { deviceMemoryGb, liteMaterialsWanted } from '../../../device/tier.ts';
import { keeperOfReplay } from '../../../match/in-goal.ts';
import { BonusHighlight } from '../../../match/online/bonus-highlight.ts';
import { CelebrationDirector } from '../../../match/online/celebrations.ts';
import { endClipsOf } from '../../../match/online/end-clips.ts';
import { type OnlinePlay, onlinePlay } from '../../../match/online/online-play.ts';
import { setWatchDress } from '../../../match/outfits/online.ts';
import type { VarCue } from '../../../match/review/director.ts';
import { playVerdictSound } from '../../../match/review/verdict-sound.ts';
import { outfitOf } from '../../../rules/items/outfit-art.ts';
import type { Celebration } from '../../../rules/match/messages.ts';
import type {
  WatchKick,
  WatchOpening,
  WatchOver,
  WatchRound,
  WatchSeat,
} from '../../../rules/match/recording.ts';
import { type Side, type Slot, sideOfSlot, sides, swapSide } from '../../../rules/match/seats.ts';
import type { AppContext } from '../../../shell/context.ts';
import { defaultStats } from '../../../sim/index.ts';
import { type LoopHandle, playSound, startLoop, stopSound } from '../../../sound/sounds.ts';
import { expectStadium } from '../../../world/stadium/choice/gate.ts';
import { lobbyStadium } from '../../../world/stadium/choice/rooms.ts';
import { type ItemFx, itemFxFor } from '../../match-items/effects/item-fx.ts';
import type { WatchHud } from '../hud/hud.ts';
import { WatchCamera } from './camera.ts';
import type { KickStart, Show } from './playback.ts';

/**
 * Without rosters a side is just its one seat. Empty places in a roster are left out, so positions
 * in the result needn't match the slots.
 */
export const everybodyIn = ({ seats, rosters }: WatchOpening, side: Side): WatchSeat[] =>
  (rosters?.[side] ?? [seats[side]]).filter(seat => seat !== null);

/**
 * A slot that ends in `:1` means the second place of its side, any other slot the first. Without a
 * slot or rosters there is no result, and the `shooter` and `keeper` getters fall back on the
 * side's seat.
 */
export const seatIn = (match: WatchOpening | null, slot: Slot | undefined) =>
  slot && match?.rosters?.[sideOfSlot(slot)][slot.endsWith(':1') ? 1 : 0];

/** Shows a watched match on the pitch and on the HUD. It doesn't decide when: `Playback` does. */
export class WatchPitch implements Show {
  readonly play: OnlinePlay;
  readonly fx: ItemFx;
  readonly camera: WatchCamera;
  private readonly game: AppContext;
  private readonly host: HTMLElement;
  private readonly hud: WatchHud;
  private readonly celebrations: CelebrationDirector;
  private readonly highlight: BonusHighlight;
  private welcome: WatchOpening | null = null;
  private start: KickStart = { kick: 0, shooter: 'home' };
  /**
   * Kept from the time its message arrives until `endShot` needs it.
   */
  private winCelebration: Celebration | null = null;
  /**
   * The kick whose suspense sound has already been started, so that it isn't started twice.
   */
  private suspenseFor: WatchKick | null = null;
  private crowd: LoopHandle | null = null;

  constructor(game: AppContext, host: HTMLElement, hud: WatchHud) {
    this.game = game;
    this.host = host;
    this.hud = hud;
    this.play = onlinePlay(game);
    this.fx = itemFxFor(this.play, game);
    this.camera = new WatchCamera(game, this.play);
    this.celebrations = new CelebrationDirector(game, this.play);
    this.highlight = new BonusHighlight(game);
  }

  get cameraMoving() {
    return this.play.cameraMoving;
  }

  // --- Coming and going ---------------------------------------------------------------------------------------

  /** Takes the pitch, which is shared with played matches: it is this screen's only while the screen is on top. */
  take() {
    const { game, play, fx } = this;
    game.show('match');
    play.takePitch();
    fx.mount(this.host);
    fx.screenSplats = false;
    fx.plainBall = () => game.prefs.plainBall;
    // Given as a function, so that whoever asks for the outfits gets those of the shooter and
    // keeper at that moment, not of the kick at which the pitch was taken.
    setWatchDress(() => ({ shooter: outfitOf(this.shooter), keeper: outfitOf(this.keeper) }));
    this.decorate();
    // Lines up the kick that was last cast, so a screen that comes back to the top goes on with
    // the right figures.
    this.beginKick(this.start, false);
    this.crowd = startLoop('stadium', { fadeMs: 1500 });
  }

  release() {
    this.crowd?.stop(1000);
    // Review and celebrations are stopped while the pitch is still this screen's, before it is
    // left to others.
    this.clear();
    this.highlight.hide();
    this.fx.unmount();
    setWatchDress(null);
    this.play.leavePitch();
  }

  greet(welcome: WatchOpening) {
    this.welcome = welcome;
    // The spread carries over the opening's own fields. If it names no shooter yet, the side that
    // goes first stands in.
    this.start = { ...welcome, shooter: welcome.shooter ?? welcome.first };
    this.winCelebration = null;
    this.decorate();
    this.cast(this.start);
  }

  private decorate() {
    const { fx, welcome } = this;
    if (!welcome) return;
    fx.matchId = welcome.matchId;
    fx.funVariant = welcome.fun?.variant ?? null;
    for (const side of sides) {
      const { look } = welcome.seats[side];
      // With rosters a side can have several keepers with different gloves, so no skin is fixed
      // for the side; `cast` sets the one of the current keeper instead.
      fx.setBigHandSkin(side, (!welcome.rosters && look?.bighandSkin) || null);
      // Goes through everybody, not just those of the current kick, and doesn't wait for the
      // preparation to finish.
      for (const { look } of everybodyIn(welcome, side))
        if (look?.bighandSkin) void fx.prepareBigHands(look.bighandSkin);
    }
    this.highlight.show(welcome.fun?.variant);
  }

  update(dt: number) {
    this.play.update(dt, performance.now());
    this.fx.update(dt);
    this.highlight.update(dt);
    this.celebrations.update(dt);
  }

  // --- Who stands where ---------------------------------------------------------------------------------------

  private get shooter() {
    return seatIn(this.welcome, this.start.shooterSlot) ?? this.welcome?.seats[this.start.shooter];
  }
  private get keeper() {
    return seatIn(this.welcome, this.start.keeperSlot) ?? this.welcome?.seats[swapSide(this.start.shooter)];
  }

  /** Says who takes a kick, before the figures line up for it. */
  cast(start: KickStart) {
    // Taken from the slots alone, without falling back on the seats. In a match without rosters
    // both are undefined, so the board gets no active names and the skin chosen by side isn't
    // overridden.
    const [shooter, keeper] = [
      seatIn(this.welcome, start.shooterSlot),
      seatIn(this.welcome, start.keeperSlot),
    ];
    this.start = start;
    this.fx.bighandSkin = keeper?.look?.bighandSkin ?? null;
    this.fx.begin(start.kick, start.shooter, swapSide(start.shooter));
    this.hud.board.setActivePlayers(shooter?.name, keeper?.name);
  }

  lineUp(flyIn: boolean) {
    this.play.begin(this.camera.role, { defence: defaultStats.defence, flyIn });
    this.play.quiet();
  }

  // --- One kick -----------------------------------------------------------------------------------------------

  round(round: WatchRound) {
    this.hud.board.round(round);
  }

  beginKick(start: KickStart, flyIn: boolean) {
    this.cast(start);
    this.lineUp(flyIn);
  }

  useItems({ kick, items = [] }: WatchKick) {
    items.forEach(({ side, item, robot }, index) => {
      // What the same side has used in this kick up to and including this item. If home uses A,
      // away B and home C, the third call gets A and C.
      const used = items.slice(0, index + 1).flatMap(use => (use.side === side ? use.item : []));
      this.fx.used({ kick, side, item, used, robot });
    });
  }

  runUp({ replay }: WatchKick) {
    this.hud.clearBand(); // When kicks are hurried through, it still has the last one's outcome.
    this.play.setKeeperScale(keeperOfReplay(replay).scale);
    this.play.startRunUp(replay.contactClip);
  }

  launch({ replay }: WatchKick) {
    this.play.launch(replay.shot, { ...keeperOfReplay(replay), woodwork3d: replay.woodwork3d === true });
  }

  playSuspense(kick: WatchKick) {
    // The sound can be asked for directly and again by the whistle of the review. Whichever comes
    // first plays it, and the other does nothing for the same kick.
    if (!kick.varCheck || this.suspenseFor === kick) return;
    this.suspenseFor = kick;
    playSound('varSuspense');
  }

  review(kick: WatchKick, onOver: () => void) {
    const { play, welcome, game, host } = this;
    const check = kick.varCheck!;
    const myId = game.session.me?.id;
    // Finds the watcher's own side, if they have a place in this match. Otherwise it stays
    // undefined, and the verdict is heard from the shooter's side.
    const mine = sides.find(side => welcome && everybodyIn(welcome, side).some(({ id }) => id === myId));
    const onCue = (cue: VarCue) => {
      if (cue === 'whistle') this.playSuspense(kick);
      // True when the verdict is good for that side: a goal for the shooter's, no goal for the
      // keeper's.
      if (cue === 'verdict') playVerdictSound(((mine ?? kick.shooter) === kick.shooter) === check.isGoal);
    };
    this.hud.clearBand();
    play.endWoodworkSlowMo();
    play.review.start({ check, replay: kick.replay, host, onCue, onOver });
  }

  outcome(kick: WatchKick, reviewed: boolean) {
    if (kick.funBadge === 'crossbar2x') this.highlight.flashCrossbar();
    // The kick that decides the match gets no celebration of its own here.
    if (kick.over) this.celebrations.skip(kick.kick);
    this.hud.showBand(kick, reviewed);
    this.count(kick);
  }

  /**
   * Stands apart from `outcome` so that a kick can also be counted on the board without its band.
   */
  count(kick: WatchKick) {
    this.hud.board.kicked(kick);
  }

  celebrate(message: Celebration) {
    // The first win is kept and later ones are ignored. Other celebrations go on to the director
    // as they arrive.
    if (message.kind === 'win') this.winCelebration ??= message;
    else this.celebrations.receive(message);
  }

  react({ kick, goal, shooter }: WatchKick) {
    const { session, prefs } = this.game;
    // The split picture needs the session's flag, and a device and settings that don't call for
    // the lite materials.
    const split = session.flag('matchSplit') && !liteMaterialsWanted(prefs.graphics, deviceMemoryGb());
    this.hud.clearBand();
    // `me` is the side that came off best: if home shoots and misses, it is away.
    this.celebrations.start({ kick, goal, shooter, me: goal ? shooter : swapSide(shooter), split });
    this.hud.split(split);
  }

  clear() {
    // Forgetting the kick as well lets its suspense be heard again if the match jumps back to it.
    if (this.suspenseFor) stopSound('varSuspense', 120);
    this.suspenseFor = null;
    this.play.review.stop();
    this.celebrations.stop();
    this.hud.split(false);
  }

  /** Clears the pitch for a jump to another place in the match. */
  rewind() {
    this.fx.reset();
    // Decorating comes after the reset, so the match's own settings are the ones that hold.
    this.decorate();
  }

  // --- The end ------------------------------------------------------------------------------------------------

  endShot(last: WatchKick) {
    this.clear();
    this.fx.reset();
    this.highlight.hide();
    const clips = endClipsOf(this.play, last, this.winCelebration);
    // Without clips there is no end shot. The caller learns it from the false, but review,
    // celebrations, effects and highlight have been cleared by then.
    if (!clips) return false;
    this.hud.clearBand();
    this.play.endShot({ ...clips, won: true });
    this.play.quiet();
    return true;
  }

  endCard(over: WatchOver, kicksShown: number) {
    if (this.welcome) this.hud.end(this.welcome, over, kicksShown);
    // Names the lobby's stadium as the next one expected, even if no match was ever greeted.
    expectStadium(lobbyStadium(this.game.prefs));
  }
}
