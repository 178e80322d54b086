import { MathUtils, Vector3 } from 'three';
import type { Side } from '../../../rules/shootout.ts';
import type { AppContext } from '../../../shell/context.ts';
import { ballRadius } from '../../../sim/index.ts';
import { applyCameraPreset, type CameraPreset } from '../../../world/camera/presets.ts';
import type { PracticeMatch } from './stage.ts';

/** Low, and with the sun in the players' faces; the right half of the picture is the card's. */
const view: CameraPreset = {
  position: [2.6, 1.12, 4.6],
  yawDeg: 152,
  pitchDeg: 1,
  lensDeg: 46,
  near: 0.3,
  far: 400,
};
/** Across the picture from -1 to 1, and metres away: so both are beside the card on any screen. */
const places = {
  you: { across: -0.44, away: 5.9, turnDeg: 14 },
  robot: { across: -0.82, away: 6.8, turnDeg: 20 },
  ball: { across: -0.22, away: 5.5 },
};

const { degToRad } = MathUtils;
const upright = new Vector3(0, 1, 0);
const spot = new Vector3();

const clips = {
  home: { you: 'game_win_01', robot: 'game_lose_00' },
  away: { you: 'game_lose_00', robot: 'game_win_01' },
  draw: { you: 'idle', robot: 'idle' },
};

/** The two players after the last whistle: one of them dances. */
export class EndScene {
  private readonly game: AppContext;
  private readonly stage: PracticeMatch;

  constructor(game: AppContext, winner: Side | null) {
    this.game = game;
    this.stage = game.play as PracticeMatch;
    const { kicker, keeper, ball, __outfits } = this.stage;
    __outfits?.dress('you', game.prefs.difficulty);
    const clip = clips[winner ?? 'draw'];
    for (const [who, figure] of [
      ['you', kicker],
      ['robot', keeper],
    ] as const) {
      figure.group.rotation.set(0, degToRad(view.yawDeg + places[who].turnDeg), 0);
      figure.clips.play(clip[who], { loop: true, restart: true });
    }
    ball.mesh.visible = true;
  }

  update(dt: number) {
    const { kicker, keeper, ball } = this.stage;
    applyCameraPreset(this.game.camera, view, innerWidth / innerHeight);
    for (const [who, figure] of [
      ['you', kicker],
      ['robot', keeper],
    ] as const) {
      figure.clips.update(dt);
      figure.group.position.copy(this.spotOf(places[who]));
    }
    ball.place(this.spotOf(places.ball).setY(ballRadius));
  }

  private spotOf({ across, away }: { across: number; away: number }): Vector3 {
    const { position, fov, aspect } = this.game.camera;
    const aside = across * away * Math.tan(degToRad(fov / 2)) * aspect;
    return spot.set(aside, 0, -away).applyAxisAngle(upright, degToRad(view.yawDeg)).add(position).setY(0);
  }
}
