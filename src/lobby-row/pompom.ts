import {
  Box3,
  BufferGeometry,
  Color,
  CylinderGeometry,
  DoubleSide,
  Float32BufferAttribute,
  Group,
  InstancedMesh,
  Matrix4,
  MeshStandardMaterial,
  type Object3D,
  Quaternion,
  Vector3,
} from 'three';
import { meshesOf } from '../world/models/parts.ts';

const strandCount = 340;
const palette = ['#D8212F', '#D8212F', '#F4F4F6', '#F4F4F6', '#1F43A6', '#1F43A6', '#FF8DB4'];
const longestLag = 0.06;

const up = new Vector3(0, 1, 0);
const place = new Vector3();
const sway = new Vector3();
const turn = new Quaternion();

const strandShape = () =>
  new BufferGeometry()
    .setAttribute(
      'position',
      new Float32BufferAttribute([-0.004, 0, 0, 0.004, 0, 0, -0.016, 1, 0, 0.016, 1, 0], 3),
    )
    .setAttribute('normal', new Float32BufferAttribute([0, 0, 1, 0, 0, 1, 0, 0, 1, 0, 0, 1], 3))
    .setIndex([0, 1, 2, 2, 1, 3]);

/** A spray of foil strands that trails behind the hand which shakes it. */
export class Pompom {
  readonly group = new Group();
  private readonly strands: InstancedMesh;
  private readonly last = new Vector3();
  private readonly lag = new Vector3();
  private readonly lagVelocity = new Vector3();
  private first = true;

  constructor(strandLength = 0.17, seed = 1) {
    let state = seed * 9301 + 49297;
    const draw = () => {
      state = (state * 9301 + 49297) % 233280;
      return state / 233280;
    };
    const foil = new MeshStandardMaterial({ metalness: 0.55, roughness: 0.3, side: DoubleSide });
    const grip = new MeshStandardMaterial({ roughness: 0.5, side: DoubleSide });
    this.strands = new InstancedMesh(strandShape(), foil, strandCount);
    this.strands.matrixAutoUpdate = false;
    for (let strand = 0; strand < strandCount; strand++) {
      const y = 2 * draw() - 1;
      const [azimuth, ring] = [draw() * 2 * Math.PI, Math.sqrt(1 - y * y)];
      const direction = new Vector3(ring * Math.cos(azimuth), 0.85 * y, ring * Math.sin(azimuth)).normalize();
      const twist = new Quaternion().setFromAxisAngle(direction, draw() * Math.PI);
      const rotation = twist.multiply(new Quaternion().setFromUnitVectors(up, direction));
      const scale = new Vector3(1, strandLength * (0.75 + 0.35 * draw()), 1);
      this.strands.setMatrixAt(strand, new Matrix4().compose(new Vector3(), rotation, scale));
      this.strands.setColorAt(strand, new Color(palette[Math.floor(draw() * palette.length)]));
    }
    // Drawn like the strands, though there is only one of it: so it needs no shader of its own.
    const handle = new InstancedMesh(new CylinderGeometry(0.018, 0.018, 0.09, 12), grip, 1);
    handle.setMatrixAt(0, new Matrix4());
    handle.setColorAt(0, new Color('#1A1A1F'));
    this.group.add(this.strands, handle);
  }

  update(dt: number) {
    if (dt <= 0) return;
    const { group, last, lag, lagVelocity, strands } = this;
    group.getWorldPosition(place);
    if (this.first) last.copy(place);
    this.first = false;
    const velocity = sway.subVectors(place, last).divideScalar(dt);
    last.copy(place);
    lagVelocity
      .addScaledVector(velocity, -0.06)
      .addScaledVector(lag, -140 * dt)
      .multiplyScalar(Math.exp(-9 * dt));
    lag.addScaledVector(lagVelocity, dt).clampLength(0, longestLag);

    // Every strand leans by the same shear. So it is part of the whole spray's matrix, and nothing is uploaded.
    sway.copy(lag).applyQuaternion(group.getWorldQuaternion(turn).invert());
    strands.matrix.makeShear(0, 0, 4 * sway.x, 4 * sway.z, 0, 0);
    strands.matrixWorldNeedsUpdate = true;
  }
}

/** Hangs a pompom on each placeholder of the betting entrance. */
export const attachPompoms = (entrance: Object3D): Pompom[] => {
  entrance.updateMatrixWorld(true);
  const pompoms: Pompom[] = [];
  for (const name of ['Plane001', 'Plane002']) {
    const placeholder = meshesOf(entrance).findLast(mesh => mesh.name.startsWith(name));
    const hand = entrance.getObjectByName(name)?.parent;
    if (!placeholder || !hand) continue;
    placeholder.visible = false;
    const box = new Box3().setFromObject(placeholder);
    const pompom = new Pompom(0.36 * Math.max(...box.getSize(new Vector3())), 3 + pompoms.length);
    pompom.group.position.copy(hand.worldToLocal(box.getCenter(new Vector3()))).clampLength(0, 0.05);
    hand.add(pompom.group);
    pompoms.push(pompom);
  }
  return pompoms;
};
