import { DirectionalLight, Frustum, Matrix4, type Object3D, Sphere, Vector3 } from 'three';
import { lerp } from '../../../base/numbers.ts';
import { applyFade } from '../../../items/figure/fade.ts';
import { wallSteps } from '../../../match/face-off/run.ts';
import type { AppContext } from '../../../shell/context.ts';
import { playSound } from '../../../sound/sounds.ts';
import { PairingOpponent } from './opponent.ts';

/** The longest step of the camera's flight, so that a slow frame doesn't make it jump. */
const longestFlightStep = 0.045;
const lensBlendSeconds = 0.4;
/**
 * The lobby's figures that are still in the picture fade for `seconds`, starting `beforeLanding` seconds before
 * the flight ends.
 */
const rowFade = { seconds: 0.4, beforeLanding: 0.6 };
const labelHeight = 0.55;

const view = new Frustum();
const viewProjection = new Matrix4();
const figureSphere = new Sphere(new Vector3(), 1.2);

/** Makes the sun's shadows reach from the lobby to the goal. The next change of place undoes it. */
const widenShadows = ({ scene }: AppContext) => {
  const sun = scene.children.find((child): child is DirectionalLight => child instanceof DirectionalLight);
  if (!sun) return;
  for (const end of [sun, sun.target]) end.position.z -= 10;
  sun.target.updateMatrixWorld();
  Object.assign(sun.shadow.camera, { left: -26, right: 26, top: 26, bottom: -26 }).updateProjectionMatrix();
};

/** What shows behind a pairing: the flight from the lobby to the pitch, and the opponent who stands there. */
export class PairingPitch {
  /** null once the face-off has taken over. */
  opponent: PairingOpponent | null;
  private readonly game: AppContext;
  private readonly stepOf = wallSteps();
  private readonly lobbyFov: number;
  /** How much can still be seen of each figure in the lobby's row, from 1 to 0. */
  private readonly fades = new Map<Object3D, number>();
  private readonly labelPoint = new Vector3();
  private flownSeconds = 0;
  private onPitch = false;

  constructor(game: AppContext, { flies }: { flies: boolean }) {
    this.game = game;
    this.lobbyFov = game.camera.fov;
    this.opponent = new PairingOpponent(game, () => playSound('post'));
    game.row.enabled = false;
    game.row.setHideMask(({ root }) => this.fades.get(root) === 0);
    widenShadows(game);
    if (flies) this.opponent.flyIn();
  }

  update(dt: number) {
    const { opponent } = this;
    if (!opponent) return;
    const flying = opponent.flightLeft > 0;
    const step = this.stepOf(dt, flying ? longestFlightStep : undefined);
    opponent.update(step);
    if (flying) this.blendLens(step);
    if (!this.onPitch) this.fadeRow(opponent.flightLeft <= rowFade.beforeLanding ? step : 0);
  }

  /** Where the opponent's label belongs, from −1 to 1 across the picture; null when they are out of it. */
  labelAt() {
    if (!this.opponent) return null;
    const { camera } = this.game;
    camera.updateMatrixWorld();
    const point = this.opponent.pelvis.getWorldPosition(this.labelPoint).setY(labelHeight).project(camera);
    return point.z < 1 && Math.abs(point.x) <= 1.1 ? point : null;
  }

  clearForFaceOff() {
    this.opponent?.dispose();
    this.opponent = null;
    this.enterPitch();
  }

  /** With `toLobby` the scene is put back as it was found. */
  dispose({ toLobby }: { toLobby: boolean }) {
    const { row, router } = this.game;
    this.opponent?.dispose();
    this.opponent = null;
    row.setHideMask(null);
    for (const { root, fade = 1 } of row.items) if (this.fades.has(root)) applyFade(root, fade);
    if (!toLobby) return;
    this.game.show('lobby');
    row.enabled = router.current === 'lobby';
  }

  /**
   * The camera's shot blends its place and direction by itself, but changes its lens at once. So the lens is
   * blended here.
   */
  private blendLens(step: number) {
    const { camera } = this.game;
    this.flownSeconds += step;
    if (this.flownSeconds >= lensBlendSeconds || Math.abs(camera.fov - this.lobbyFov) <= 0.5) return;
    camera.fov = lerp(this.lobbyFov, camera.fov, this.flownSeconds / lensBlendSeconds);
    camera.updateProjectionMatrix();
  }

  private fadeRow(step: number) {
    const { row, camera } = this.game;
    row.showWhatIsInView();
    view.setFromProjectionMatrix(
      viewProjection.multiplyMatrices(camera.projectionMatrix, camera.matrixWorldInverse),
    );
    let anyLeft = false;
    for (const { root, fade = 1 } of row.items) {
      figureSphere.center.copy(root.position).setY(1);
      const inPicture = row.group.visible && root.visible && view.intersectsSphere(figureSphere);
      const left = inPicture ? Math.max(0, (this.fades.get(root) ?? fade) - step / rowFade.seconds) : 0;
      this.fades.set(root, left);
      if (left > 0 && step > 0) applyFade(root, left);
      root.visible = left > 0;
      anyLeft ||= root.visible;
    }
    if (!anyLeft) this.enterPitch();
  }

  private enterPitch() {
    if (this.onPitch) return;
    this.onPitch = true;
    this.game.show('match');
  }
}
