import { type Camera, type Object3D, Vector3 } from 'three';

const cutMove = 0.75;
const cutTurn = 0.97;
const lookZ = 0.5;

const spot = new Vector3();

/** Tells whether a camera has moved on smoothly or was put somewhere else at once, which is a cut. */
export class CameraWatch {
  readonly position = new Vector3();
  readonly direction = new Vector3();
  private seen = false;

  /** Returns true for a cut. The first look always counts as one. */
  look(camera: Camera): boolean {
    camera.updateMatrixWorld();
    const { position, direction } = this;
    const moved = spot.setFromMatrixPosition(camera.matrixWorld).distanceTo(position);
    position.copy(spot);
    camera.getWorldDirection(spot);
    const turned = spot.dot(direction);
    direction.copy(spot);
    const cut = !this.seen || moved > cutMove || turned < cutTurn;
    this.seen = true;
    return cut;
  }

  forget() {
    this.seen = false;
  }

  /** Whether the camera looks down the pitch from behind this object. */
  cameraBehind(object: Object3D): boolean {
    return this.direction.z >= lookZ && this.position.z < spot.setFromMatrixPosition(object.matrixWorld).z;
  }
}

export const isShown = (object: Object3D | null): boolean => {
  for (let node = object; node; node = node.parent) if (!node.visible) return false;
  return object !== null;
};
