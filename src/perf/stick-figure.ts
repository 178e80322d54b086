/*
 * Builds a simple figure from capsules and a sphere, and swings its limbs. Each limb hangs in a
 * group whose origin is its upper end, so walk only has to turn the groups. It doesn't move the
 * root; the caller places the figure.
 */
import { CapsuleGeometry, Group, Mesh, MeshStandardMaterial, type Object3D, SphereGeometry } from 'three';

/**
 * Both materials are shared by all figures, so a change to one shows on each of them; only the
 * shirt belongs to a single figure.
 */
const skin = new MeshStandardMaterial({ color: 0xf2c79b, roughness: 0.7 });
const trousers = new MeshStandardMaterial({ color: 0x222244, roughness: 0.7 });

const solid = (mesh: Mesh, y: number) => {
  mesh.position.y = y;
  mesh.castShadow = true;
  return mesh;
};

/** A leg or an arm, swinging from its upper end. */
const limb = (
  radius: number,
  length: number,
  material: MeshStandardMaterial,
  x: number,
  y: number,
  drop: number,
) => {
  const pivot = new Group();
  pivot.position.set(x, y, 0);
  // The mesh hangs below the pivot by drop. Without that shift the limb would turn around its
  // middle.
  pivot.add(solid(new Mesh(new CapsuleGeometry(radius, length), material), -drop));
  return pivot;
};

/** A plain figure that walks on the spot. */
export class StickFigure {
  readonly root = new Group();
  private readonly forward: Object3D[];
  private readonly back: Object3D[];

  constructor(colour: number) {
    const shirt = new MeshStandardMaterial({ color: colour, roughness: 0.6 });
    const leg = (x: number) => limb(0.1, 0.55, trousers, x, 0.78, 0.35);
    const arm = (x: number) => limb(0.08, 0.45, skin, x, 1.4, 0.25);
    const [leftLeg, rightLeg, leftArm, rightArm] = [leg(-0.14), leg(0.14), arm(-0.38), arm(0.38)];
    // A leg swings together with the arm of the other side, as in a real walk.
    this.forward = [leftLeg, rightArm];
    this.back = [rightLeg, leftArm];
    this.root.add(
      solid(new Mesh(new CapsuleGeometry(0.28, 0.5), shirt), 1.15),
      solid(new Mesh(new SphereGeometry(0.24), skin), 1.78),
      ...this.forward,
      ...this.back,
    );
  }

  walk(phase: number) {
    // The phase is in radians, with a full cycle every 2π, and the limbs turn by 0.6 at most,
    // about 34 degrees.
    const swing = 0.6 * Math.sin(phase);
    for (const limb of this.forward) limb.rotation.x = swing;
    for (const limb of this.back) limb.rotation.x = -swing;
  }
}
