import {
  nearGoalFrame,
  nextSidelineCamera,
  placeWatchCamera,
  type SidelineMode,
  sidelineCamera,
  watchCameras,
} from '../../../../match/online/watch-cameras.ts';
import { setMatchDress } from '../../../../match/outfits/online.ts';
import { outfitOf } from '../../../../rules/items/outfit-art.ts';
import type { ActiveSlots } from '../../../../rules/match/messages.ts';
import { type Slot, sideOfSlot } from '../../../../rules/match/seats.ts';
import { textCatalogue } from '../../../../text/index.ts';
import type { MatchDesk } from '../state.ts';

/** Two against two: who plays this kick, and the camera of the two who look on. */
export class TeamPlay {
  private readonly live: MatchDesk;
  private cameraMode: SidelineMode = 'auto';

  constructor(live: MatchDesk) {
    this.live = live;
    live.cleanups.add(() => setMatchDress(null));
  }

  setActiveSlots({ activeShooter, activeKeeper }: ActiveSlots) {
    const { state } = this.live;
    const slots = state.rosters &&
      activeShooter &&
      activeKeeper && { shooter: activeShooter, keeper: activeKeeper };
    state.slots = slots ?? null;
    const shooter = slots ? state.rosterEntry(slots.shooter) : undefined;
    const keeper = slots ? state.rosterEntry(slots.keeper) : undefined;
    setMatchDress(
      slots
        ? () => ({ shooter: outfitOf(shooter ?? state.me), keeper: outfitOf(keeper ?? state.them) })
        : null,
    );
    state.team = { solo: state.team.solo, shooter: shooter?.name, keeper: keeper?.name };
    this.nameCamera();
  }

  markGone(slot: Slot) {
    const { state } = this.live;
    if (slot === state.welcome?.mySlot) return; // The player was put out for idling, and only looks on.
    const { soloCarry, opponentLeftSolo } = textCatalogue.fun.hud;
    const { name } = state.rosterEntry(slot) ?? state.them;
    const solo = sideOfSlot(slot) === state.you ? soloCarry : opponentLeftSolo(name);
    state.team = { ...state.team, solo };
  }

  /** To be called after the play has posed the camera. */
  placeCamera() {
    const { state, play, game } = this.live;
    if (!state.sitsOut || state.ended || play.review.running) return;
    const held = sidelineCamera(this.cameraMode, play.playStep, state.kick?.kick ?? 0);
    if (held) placeWatchCamera(game.camera, watchCameras[held], play.aspect);
    if (nearGoalFrame(game.camera.position)) placeWatchCamera(game.camera, watchCameras.goal, play.aspect);
  }

  /** Shows a player who looks on which camera they have. */
  private nameCamera() {
    const { state } = this.live;
    const { slots } = state;
    if (!slots || !state.sitsOut) return;
    const { teammateShoots, teammateKeeps, autoReplay } = textCatalogue.fun.hud;
    const weShoot = sideOfSlot(slots.shooter) === state.you;
    const name = state.rosterEntry(weShoot ? slots.shooter : slots.keeper)?.name ?? '';
    const camera = this.cameraMode === 'auto' ? autoReplay : textCatalogue.spectate.cams[this.cameraMode];
    const text = weShoot ? teammateShoots(name) : teammateKeeps(name);
    const onCamera = () => {
      this.cameraMode = nextSidelineCamera(this.cameraMode);
      this.nameCamera();
    };
    state.team = { ...state.team, sideline: { text, camera, onCamera } };
  }
}
