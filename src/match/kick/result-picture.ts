import { type Object3D, type PerspectiveCamera, Plane, Raycaster, Vector2, Vector3 } from 'three';
import { ballRadius } from '../../sim/index.ts';
import { pelvisBone } from './figures/clip-set.ts';
import type { KickScene } from './kick-scene.ts';

export type MatchOutcome = 'won' | 'lost' | 'drawn';

/** The moment of a clip in which a figure stands there. In a scene that still moves, the clip goes on from it. */
type Held = { clip: string; at: number };
const cheering: Held = { clip: 'game_win_01', at: 0.3 };
const beaten: Held = { clip: 'player_round_lose_00', at: 1.12 };
const sad: Held = { clip: 'player_round_lose_02', at: 3 };
const content: Held = { clip: 'player_streak', at: 0.8 };
const lookingOver: Held = { clip: 'idle', at: 1.9 };

const poses: Record<MatchOutcome, { player: Held; rival: Held }> = {
  won: { player: cheering, rival: beaten },
  lost: { player: sad, rival: cheering },
  drawn: { player: content, rival: lookingOver },
};

/** Shares of the window, from its left and upper edge: beside the result card, which lies at the right. */
const places = { player: [0.23, 0.93], rival: [0.385, 0.78] } as const;
/** Metres from the player's feet: to the right in the picture, and toward the camera. */
const ballBeside = { aside: 0.5, ahead: 0.2 };

const ground = new Plane(new Vector3(0, 1, 0), 0);
const ray = new Raycaster();
const screenPoint = new Vector2();
const spot = new Vector3();

/** Puts a figure on the turf where this point of the window shows it, turned to the camera. */
const standAt = (root: Object3D, [across, down]: readonly [number, number], camera: PerspectiveCamera) => {
  ray.setFromCamera(screenPoint.set(across * 2 - 1, 1 - down * 2), camera);
  if (!ray.ray.intersectPlane(ground, spot)) return;
  root.position.copy(spot);
  root.rotation.set(0, Math.atan2(camera.position.x - spot.x, camera.position.z - spot.z), 0);
};

/** The pitch behind a result: the player stands in front with the ball, the rival some way behind. */
export class ResultPicture {
  private readonly scene: KickScene;
  private readonly camera: PerspectiveCamera;

  constructor(scene: KickScene, camera: PerspectiveCamera, outcome: MatchOutcome) {
    this.scene = scene;
    this.camera = camera;
    for (const [who, figure] of this.figures) {
      const { clip, at } = poses[outcome][who];
      figure.react(clip, pelvisBone);
      figure.clips.setTime(at);
    }
    this.place();
  }

  /** To be called again when the camera has changed. */
  place() {
    const { scene, camera } = this;
    camera.updateMatrixWorld();
    for (const [who, { group }] of this.figures) standAt(group, places[who], camera);
    const [[, player]] = this.figures;
    const { aside, ahead } = ballBeside;
    const spot = player.group.localToWorld(new Vector3(aside, 0, ahead));
    scene.ball.place({ x: spot.x, y: ballRadius, z: spot.z });
    scene.ball.mesh.visible = true;
  }

  private get figures() {
    const { role, kicker, keeper } = this.scene;
    const [player, rival] = role === 'shooter' ? [kicker, keeper] : [keeper, kicker];
    return [
      ['player', player],
      ['rival', rival],
    ] as const;
  }
}
