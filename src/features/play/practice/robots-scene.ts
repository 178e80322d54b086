import { Group, type Object3D, Plane, Raycaster, Vector2, Vector3 } from 'three';
import { type FigureSubject, figureSubject } from '../../../items/subjects/figure.ts';
import { type RobotId, robotPresets } from '../../../match/practice/robots.ts';
import type { AppContext } from '../../../shell/context.ts';
import { applyCameraPreset, type CameraPreset } from '../../../world/camera/presets.ts';

const robotsView: CameraPreset = {
  position: [0, 2.3, 19],
  yawDeg: 0,
  pitchDeg: -9.5,
  lensDeg: 52,
  near: 0.5,
  far: 200,
};
const idleClips: Record<RobotId, string> = { easy: 'idle', medium: 'gk_ready', hard: 'boss_challenge' };
/** How far the robots' idle clips are apart, so that they don't breathe in time with each other. */
const phaseSeconds = 0.37;
/** The width in pixels at which the robots are painted, on every phone: they stand near. */
const paint = 1024;
/** How far above its card a robot stands, in window heights. */
const aboveCard = 0.025;

const ground = new Plane(new Vector3(0, 1, 0), 0);
const screenPoint = new Vector2();
const spot = new Vector3();

/** Hides the crowd, because practice is played before empty stands. */
export const hideCrowd = (scene: Object3D) => {
  const crowd = scene.children.find(({ name }) => name === 'crowd');
  if (crowd) crowd.visible = false;
};

/** The three robots on the pitch, each standing on its card. */
export class RobotsScene {
  readonly group = new Group();
  private readonly game: AppContext;
  private readonly figures: FigureSubject[];
  private readonly ray = new Raycaster();

  constructor(game: AppContext) {
    this.game = game;
    this.group.name = 'practice-robots';
    this.figures = robotPresets.map(({ id, outfit }, place) => {
      const robot = figureSubject(game.playerModel, { outfit, clip: idleClips[id], paint });
      robot.update(phaseSeconds * place);
      this.group.add(robot.object);
      return robot;
    });
  }

  show() {
    this.game.scene.add(this.group);
  }

  /**
   * Takes the robots out of the scene. Merely hidden, their bones would still be placed on every frame of the
   * match.
   */
  hide() {
    this.group.removeFromParent();
  }

  update(dt: number) {
    for (const figure of this.figures) figure.update(dt);
  }

  /**
   * Puts each robot on its card, wherever the page lays that out. A card without a place leaves its robot where it
   * stood.
   */
  place(cards: readonly HTMLElement[]) {
    const { camera } = this.game;
    applyCameraPreset(camera, robotsView, innerWidth / innerHeight);
    camera.updateMatrixWorld();
    for (const [index, { object: root }] of this.figures.entries()) {
      const box = cards[index]?.getBoundingClientRect();
      if (!box || box.width <= 0) continue;
      screenPoint.set(
        ((box.left + box.width / 2) / innerWidth) * 2 - 1,
        1 - (box.top / innerHeight - aboveCard) * 2,
      );
      this.ray.setFromCamera(screenPoint, camera);
      if (this.ray.ray.direction.y >= -0.0001 || !this.ray.ray.intersectPlane(ground, spot)) continue;
      root.position.copy(spot);
      root.rotation.y = Math.atan2(camera.position.x - spot.x, camera.position.z - spot.z);
    }
  }

  dispose() {
    this.group.removeFromParent();
    for (const figure of this.figures) figure.dispose();
  }
}
