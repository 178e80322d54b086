import type { OnlinePlay } from '../../../match/online/online-play.ts';
import {
  nearGoalFrame,
  nextWatchCamera,
  placeWatchCamera,
  poseShooterEnd,
  type WatchView,
  watchCameraMode,
  watchCameras,
} from '../../../match/online/watch-cameras.ts';
import type { AppContext } from '../../../shell/context.ts';
import { FreeOrbitCamera } from '../replay/free-camera.ts';

/** The chosen view, which also holds for the next match. */
let chosen: WatchView = 'goal';

/** The camera of somebody who watches: one of four views, or wherever they drag it. */
export class WatchCamera {
  readonly free: FreeOrbitCamera;
  private readonly game: Pick<AppContext, 'camera' | 'canvas'>;
  private readonly play: OnlinePlay;
  private wasFree = false;

  constructor(game: Pick<AppContext, 'camera' | 'canvas'>, play: OnlinePlay) {
    this.game = game;
    this.play = play;
    this.free = new FreeOrbitCamera(game.canvas);
  }

  get view() {
    return chosen;
  }
  get role() {
    return chosen === 'shooter' ? 'shooter' : 'keeper';
  }

  next() {
    this.setFree(false);
    chosen = nextWatchCamera(chosen);
  }

  setFree(free: boolean) {
    if (free === this.free.active) return;
    if (free) return this.free.enable(this.game.camera);
    this.free.disable();
    this.play.resize();
  }

  /** Called when another screen covers the match. */
  rest() {
    this.wasFree = this.free.active;
    this.free.disable();
  }

  goOn() {
    if (this.wasFree) this.free.goOn();
  }

  /** To be called after the pitch has placed the camera for its own part. */
  place(dt: number) {
    const { play } = this;
    const { camera } = this.game;
    if (this.free.active) return this.free.apply(camera, play.aspect, dt);
    if (play.review.running) return;
    const mode = watchCameraMode(chosen, play);
    if (mode === 'shooter') poseShooterEnd(camera, play.aspect);
    else if (mode !== 'play') placeWatchCamera(camera, watchCameras[mode], play.aspect);
    if (nearGoalFrame(camera.position)) placeWatchCamera(camera, watchCameras.goal, play.aspect);
  }
}
