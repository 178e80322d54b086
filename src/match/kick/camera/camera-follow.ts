import { MathUtils, type PerspectiveCamera, Vector3 } from 'three';

/** The ball may come this near to the picture's edge, as a share of the way there, before the camera turns. */
const calm = 0.72;
/** Degrees that the camera turns at most. */
const most = { up: 9, down: 7, aside: 6 };
const catchUpSeconds = 0.16;

const { clamp, degToRad } = MathUtils;
const ball = new Vector3();
const upright = new Vector3(0, 1, 0);

const beyond = (angle: number, halfView: number): number =>
  Math.sign(angle) * Math.max(0, Math.abs(angle) - halfView * calm);

/** Turns the camera after a ball that is about to leave the picture, on top of whatever shot poses it. */
export class BallFollow {
  private up = 0;
  private aside = 0;

  reset() {
    this.up = 0;
    this.aside = 0;
  }

  /** After the camera is posed. `down` lets it look down after the ball too. */
  apply(camera: PerspectiveCamera, target: Readonly<Vector3>, dt: number, down: boolean) {
    camera.updateMatrixWorld();
    ball.copy(target).applyMatrix4(camera.matrixWorldInverse);
    const halfHeight = degToRad(camera.fov) / 2;
    const halfWidth = Math.atan(Math.tan(halfHeight) * camera.aspect);
    const inFront = ball.z < 0;
    const wantedUp = inFront ? beyond(Math.atan2(ball.y, -ball.z), halfHeight) : this.up;
    const wantedAside = inFront ? beyond(Math.atan2(ball.x, -ball.z), halfWidth) : this.aside;
    const step = 1 - Math.exp(-dt / catchUpSeconds);
    const lowest = down ? degToRad(-most.down) : 0;
    this.up += (clamp(wantedUp, lowest, degToRad(most.up)) - this.up) * step;
    this.aside += (clamp(wantedAside, degToRad(-most.aside), degToRad(most.aside)) - this.aside) * step;
    camera.rotateOnWorldAxis(upright, -this.aside);
    camera.rotateX(this.up);
  }
}
