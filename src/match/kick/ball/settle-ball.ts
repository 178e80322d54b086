/*
 * Moves a ball on from the moment its kick is decided, with simple rules in place of the full
 * simulation. Each `step` first changes the velocity by rolling or flying, then moves the ball,
 * then corrects it against the net and last against the ground. The outcome picks the side of the
 * net: a goal is held inside over flat ground, while other balls are kept out and meet the boards
 * and the crowd stand. `grounded` carries over between steps and decides between `roll` and `fly`.
 * Touches are collected along the way and returned by the same step.
 */
import {
  ballRadius,
  type ContactEvent,
  copyVec3,
  type KickOutcome,
  simTickSeconds,
  type Vec3,
} from '../../../sim/index.ts';
import {
  crowdStand,
  groundHeight,
  type NetPoint,
  nearestNetPoint,
  netEndZ,
  netRoofHeight,
  netSideX,
} from './surroundings.ts';

/** How a ball comes to rest once its kick has an outcome. Rates are per second. */
export const settleTuning = {
  gravity: 9.81,
  /**
   * Share of its falling speed with which the ball bounces back up, and of its speed along the ground that it
   * keeps.
   */
  bounce: 0.6,
  bounceGrip: 0.9,
  /** Slower landings (m/s) don't bounce. */
  stopBounce: 0.8,
  rollDecel: 0.75,
  rollDamp: 0.55,
  restSpeed: 0.06,
  airDamp: 0.12,
  netBounce: 0.12,
  netKeep: 0.65,
  wallBounce: 0.35,
  crowdKeep: 0.15,
  parryBoost: 1.3,
  lineBounce: 0.08,
};

const tuning = settleTuning;
/** A ball rolls on over steps lower than this. */
const step = 0.02;
const softestHeard = 0.3;
const crowdBrake = 6;

/**
 * Tests the ball's centre, without its radius.
 */
const isInNetVolume = ({ x, y, z }: Vec3): boolean =>
  z < 0 && z > netEndZ && Math.abs(x) <= netSideX && y < netRoofHeight(z);

/** The ball after its outcome: drops, bounces, rolls and comes to rest. Nothing it does changes the outcome. */
export class SettleBall {
  pos: Vec3;
  vel: Vec3;
  /** Where the last step began. */
  prev: Vec3;
  t: number;
  grounded = false;
  atRest = false;
  private curve: number;
  /**
   * Stays set once the crowd has the ball, so the stronger brake lasts until it rests.
   */
  private inCrowd = false;
  private readonly inGoal: boolean;
  private contacts: ContactEvent[] = [];

  constructor(pos: Vec3, vel: Vec3, curve: number, outcome: KickOutcome | null, t: number) {
    const boost = outcome === 'saved' ? tuning.parryBoost : 1;
    // Copies, because `step` writes into these objects and the caller's vectors must not move with
    // them.
    this.pos = copyVec3(pos);
    this.prev = copyVec3(pos);
    this.vel = { x: vel.x * boost, y: vel.y * boost, z: vel.z * boost };
    this.curve = curve;
    this.inGoal = outcome === 'goal';
    this.t = t;
  }

  step(dt = simTickSeconds): ContactEvent[] {
    const { pos, vel, prev } = this;
    this.contacts = [];
    // Done before the check for rest, so that a resting ball has `prev` equal to `pos` and drawing
    // between the two stands still.
    prev.x = pos.x;
    prev.y = pos.y;
    prev.z = pos.z;
    this.t += dt;
    if (this.atRest) return this.contacts;

    if (this.grounded) this.roll(dt);
    else this.fly(dt);
    pos.x += vel.x * dt;
    pos.y += vel.y * dt;
    pos.z += vel.z * dt;
    if (this.inGoal) this.stayInGoal();
    else this.stayOutOfGoal();
    // The ground comes last, since the net may have pushed the ball below the surface.
    this.meetGround();

    // A slow ball in the air doesn't count as resting; it still has to fall.
    if (this.grounded && Math.hypot(vel.x, vel.z) < tuning.restSpeed) {
      vel.x = vel.y = vel.z = 0;
      this.atRest = true;
    }
    return this.contacts;
  }

  private roll(dt: number) {
    const { vel } = this;
    const speed = Math.hypot(vel.x, vel.z);
    // At 2 m/s the brake is 0.75 + 0.55 × 2 = 1.85 m/s², and six times that in the crowd.
    const brake = (tuning.rollDecel + tuning.rollDamp * speed) * dt * (this.inCrowd ? crowdBrake : 1);
    // A brake stronger than the speed stops the ball rather than reversing it. This also avoids
    // dividing by a speed of zero.
    const kept = speed > brake ? (speed - brake) / speed : 0;
    vel.x *= kept;
    vel.z *= kept;
    vel.y = 0;
  }

  private fly(dt: number) {
    const { vel } = this;
    const kept = 1 - tuning.airDamp * dt;
    vel.x = (vel.x + this.curve * dt) * kept;
    vel.z *= kept;
    vel.y = (vel.y - tuning.gravity * dt) * kept;
  }

  private touch(kind: 'net' | 'ground', speed: number) {
    // Even a touch too soft to report ends the curve.
    this.curve = 0;
    if (speed > softestHeard) this.contacts.push({ kind, t: this.t, speed });
  }

  // --- The net ------------------------------------------------------------------------------------------------

  private stayInGoal() {
    const { pos, vel } = this;
    if (pos.z < 0) {
      const net = nearestNetPoint(pos.z, pos.y);
      // Distance alone would miss a ball that has gone right through the netting in one step, so
      // being above the roof or behind the end counts too.
      if (pos.y > netRoofHeight(pos.z) || pos.z < netEndZ || net.distance < ballRadius) {
        this.meetNet(net, 1);
        // Being pushed off the net must not bring the ball's centre back over the goal line.
        pos.z = Math.min(pos.z, -0.001);
      }
    }
    const farthest = netSideX - ballRadius;
    if (Math.abs(pos.x) > farthest) {
      const side = Math.sign(pos.x);
      pos.x = side * farthest;
      this.touch('net', Math.abs(vel.x));
      // Built from the absolute speed, so the ball leaves the side net inward whatever its
      // direction was: 10 m/s becomes 1.2.
      vel.x = -side * Math.abs(vel.x) * tuning.netBounce;
      vel.z *= tuning.netKeep;
    }
    // Acts only on a ball heading back to the pitch, so one that has just crossed the line can
    // still fly in.
    if (pos.z > -ballRadius && vel.z > 0) {
      pos.z = -ballRadius;
      vel.z *= -tuning.lineBounce;
    }
  }

  private stayOutOfGoal() {
    const { pos, vel, prev } = this;
    // A ball whose last step began inside the net is left alone; otherwise it would be thrown out
    // through the netting.
    if (!(pos.z < 0 && pos.z >= netEndZ - ballRadius) || isInNetVolume(prev)) return;
    const aside = Math.abs(pos.x);
    if (aside <= netSideX) {
      const net = nearestNetPoint(pos.z, pos.y);
      const below = pos.z > netEndZ && pos.y < netRoofHeight(pos.z);
      if (below || net.distance < ballRadius) this.meetNet(net, -1);
      return;
    }
    const nearest = netSideX + ballRadius;
    // The side net pushes away just those balls that were fully beside it a step ago, not one
    // coming down from above the goal.
    if (aside >= nearest || pos.y >= netRoofHeight(pos.z) || Math.abs(prev.x) < nearest) return;
    const side = Math.sign(pos.x);
    pos.x = side * nearest;
    this.touch('net', Math.abs(vel.x));
    vel.x = side * Math.abs(vel.x) * tuning.netBounce;
    vel.z *= tuning.netKeep;
  }

  /** `side` is 1 for a ball inside the goal and -1 for one outside. */
  private meetNet({ z, y, normalZ, normalY }: NetPoint, side: 1 | -1) {
    const { pos, vel } = this;
    const nz = normalZ * side;
    const ny = normalY * side;
    pos.z = z + nz * ballRadius;
    pos.y = y + ny * ballRadius;
    const into = vel.z * nz + vel.y * ny;
    // The ball already moves away or along the net, so correcting its place is enough.
    if (into >= 0) return;
    this.touch('net', -into);
    // Splits the speed in two: the part along the net keeps 65%, the part into it turns back with
    // 12%. A ball going straight in at 10 m/s leaves at 1.2.
    vel.z = (vel.z - into * nz) * tuning.netKeep - into * nz * tuning.netBounce;
    vel.y = (vel.y - into * ny) * tuning.netKeep - into * ny * tuning.netBounce;
    vel.x *= tuning.netKeep;
    // Otherwise `meetGround` would set a rolling ball back to ground height and undo the lift that
    // the net gave it.
    this.grounded = false;
  }

  // --- The ground ---------------------------------------------------------------------------------------------

  private surfaceAt(z: number) {
    return this.inGoal ? 0 : groundHeight(z);
  }

  private meetGround() {
    const { pos, vel, prev } = this;
    const surface = this.surfaceAt(pos.z);
    const before = this.surfaceAt(prev.z);
    // Running into boards 1.09 high takes an underside below 1.07 at the start of the step; from
    // 1.08 the ball gets onto the top.
    const ranIntoFace = surface > before && prev.y - ballRadius < surface - step;
    if (this.grounded) {
      if (surface < before - step) {
        // The surface drops away by more than a small step, so the ball falls from here on.
        this.grounded = false;
      } else if (!ranIntoFace) {
        // Follows gentle rises and small steps without a landing, so no touch is reported.
        pos.y = surface + ballRadius;
        return;
      }
    }
    if (pos.y - ballRadius >= surface) return;
    if (ranIntoFace) {
      // Returns to the last z, in front of the face. The height isn't changed here, so a ball in
      // the air goes on falling.
      pos.z = prev.z;
      this.touch('ground', Math.abs(vel.z));
      vel.z *= -tuning.wallBounce;
      vel.x *= tuning.wallBounce;
      return;
    }
    this.land(surface);
  }

  private land(surface: number) {
    const { pos, vel } = this;
    const fall = Math.max(0, -vel.y);
    pos.y = surface + ballRadius;
    this.touch('ground', fall);
    // The crowd swallows the bounce at any falling speed and leaves 15% of the speed along the
    // ground.
    if (!this.inGoal && pos.z <= crowdStand.front) {
      vel.x *= tuning.crowdKeep;
      vel.z *= tuning.crowdKeep;
      vel.y = 0;
      this.grounded = true;
      this.inCrowd = true;
    } else if (fall > tuning.stopBounce) {
      // Landing at 5 m/s sends the ball up at 3 and keeps 90% of its speed along the ground.
      vel.y = fall * tuning.bounce;
      vel.x *= tuning.bounceGrip;
      vel.z *= tuning.bounceGrip;
    } else {
      // Slow landings turn into rolling, which ends the series of ever smaller bounces.
      vel.y = 0;
      this.grounded = true;
    }
  }
}
