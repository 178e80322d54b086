/*
 * Waits for the ball's first touch of the grass and plays a short burst there. `launch` has to
 * come before each flight, then `watch` compares each height with the last one and calls `trigger`
 * on the bounce. `update` works out rings and sparks from the time elapsed alone, not from their
 * previous state, so the frame rate doesn't change their paths. The group's visibility doubles as
 * the flag that a burst is running.
 */
import { DataTexture, LinearFilter, Mesh, RingGeometry, type Vector3 } from 'three';
import { itemFxGroup } from '../../../items/effects/item-effect.ts';
import { SpriteCloud, spriteArrays } from '../../../items/effects/sprite-cloud.ts';
import { lightMaterial } from './light-material.ts';

const seconds = 0.45;
const gravity = 9.8;
/**
 * In radians, about 137.5°. Turning by it from spark to spark spreads them all round without
 * lining them up in spokes.
 */
const goldenAngle = 2.399963229728653;
/** The share of a spark's speed over the ground that is left after a second. */
const drag = 0.18;
/** Heights of the ball's middle: in the air, and on the grass. */
const [aloft, grounded] = [0.25, 0.23];

const ringKinds = [
  { name: 'outer', radii: [0.72, 1], sides: 28, colour: 0xfff099, y: 0.03, size: 0.18, grows: 1, opacity: 0.95, fades: 1.25, seconds },
  { name: 'inner', radii: [0.24, 0.72], sides: 24, colour: 0xbaff5c, y: 0.034, size: 0.14, grows: 0.64, opacity: 0.85, fades: 1.7, seconds: 0.36 },
]; // biome-ignore format: a table

const sparkKinds = Array.from({ length: 28 }, (_, spark) => ({
  angle: spark * goldenAngle + (spark % 5) * 0.17,
  outwards: 1.45 + ((spark % 7) / 6) * 2.85,
  upwards: 1.55 + ((3 * spark) % 8) * 0.3,
  life: seconds * (0.62 + (0.38 * ((5 * spark) % 9)) / 8),
  colour: spark % 3 === 0 ? [0.52, 1, 0.32] : [1, 0.91, 0.52],
}));

/**
 * A white dot that fades towards its edge, with the same value in all four channels. The texels
 * next to the middle get 218, and the corners, which lie farther out than the radius, are held at
 * 0.
 */
export const softDotTexture = () => {
  const texels = Uint8Array.from({ length: 16 * 16 * 4 }, (_, channel) => {
    const texel = Math.floor(channel / 4);
    const distance = Math.hypot((texel % 16) - 7.5, Math.floor(texel / 16) - 7.5) / 7.5;
    return Math.round(255 * Math.max(0, 1 - distance) ** 1.6);
  });
  const filters = { magFilter: LinearFilter, minFilter: LinearFilter };
  return Object.assign(new DataTexture(texels, 16, 16), filters, { needsUpdate: true });
};

/** Rings and sparks where the oval ball first bounces in front of the goal. */
export class RugbyGround {
  readonly group = itemFxGroup('rugby-ground');
  readonly rings = ringKinds.map(({ name, radii: [inner, outer], sides, colour, y }) => {
    const ring = new Mesh(new RingGeometry(inner, outer, sides), lightMaterial({ color: colour }));
    // A ring is built upright in the XY plane, so it is laid flat on the grass.
    ring.rotation.x = -Math.PI / 2;
    ring.position.y = y;
    ring.userData.itemFx = true;
    return Object.assign(ring, { name: `itemfx-rugby-ring-${name}`, renderOrder: 4 });
  });
  private readonly arrays = spriteArrays(sparkKinds.length);
  private readonly sparks = new SpriteCloud([this.arrays], softDotTexture(), {
    name: 'rugby-sparks',
    order: 5,
  });
  private elapsed = 0;
  private bounced = false;
  private wasAloft = false;
  private lastHeight = 0;

  constructor() {
    this.arrays.sizes.fill(0.24);
    // Sets red, green and blue only. The fourth value is the brightness, which `update` writes.
    for (const [spark, { colour }] of sparkKinds.entries()) this.arrays.colours.set(colour, spark * 4);
    this.group.add(...this.rings, this.sparks.mesh);
    this.clear();
  }

  launch(ball: Vector3) {
    this.bounced = false;
    this.wasAloft = ball.y > aloft;
    this.lastHeight = ball.y;
  }

  /** To be called on every frame of the flight. */
  watch({ x, y, z }: Vector3) {
    // The ball must have been above 0.25 before it counts as landing at 0.23 or lower, so one that
    // rolls along the grass sets nothing off. Heights of 0.4, 0.24 and 0.22 trigger at the last.
    // `lastHeight` still holds the previous frame here and may be renewed only afterwards.
    if (!this.bounced && this.wasAloft && y < this.lastHeight && y <= grounded && z > 0.1) {
      this.bounced = true;
      this.trigger(x, z);
    }
    this.wasAloft ||= y > aloft;
    this.lastHeight = y;
  }

  trigger(x: number, z: number) {
    this.elapsed = 0;
    this.group.position.set(x, 0, z);
    this.group.visible = true;
  }

  update(dt: number) {
    if (!this.group.visible) return;
    this.elapsed += dt;
    const t = this.elapsed;
    this.group.visible = t < seconds;
    ringKinds.forEach(({ size, grows, opacity, fades, seconds: lasts }, ring) => {
      const left = Math.max(0, 1 - t / lasts);
      // Growth is fast at first and then slows. Halfway through its time the outer ring has a
      // scale of 0.18 + 0.75 = 0.93 and an opacity of about 0.4.
      this.rings[ring].scale.setScalar(size + grows * (1 - left ** 2));
      this.rings[ring].material.opacity = opacity * left ** fades;
    });
    const { positions, colours } = this.arrays;
    // The way covered for each m/s of starting speed, which is the integral of `drag ** t`. At
    // 0.45 s it is about 0.31, so the fastest spark, at 4.3 m/s, gets some 1.4 m from the middle.
    const coasted = (drag ** t - 1) / Math.log(drag);
    sparkKinds.forEach(({ angle, outwards, upwards, life }, spark) => {
      const reach = 0.08 + outwards * coasted;
      positions[spark * 3] = reach * Math.cos(angle);
      // The floor lets a spark that has come down slide on just above the grass. One thrown up at
      // 1.55 m/s is back there after about 0.33 s.
      positions[spark * 3 + 1] = Math.max(0.02, 0.05 + upwards * t - (gravity * t * t) / 2);
      positions[spark * 3 + 2] = reach * Math.sin(angle);
      colours[spark * 4 + 3] = Math.max(0, 1 - t / life) ** 2;
    });
    this.sparks.upload();
  }

  clear() {
    // Hiding the group is enough to stop a burst, as `update` returns at once and `trigger` starts
    // the time again from zero.
    this.group.visible = false;
  }
}
