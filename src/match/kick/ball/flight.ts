import { clamp } from '../../../base/numbers.ts';
import {
  ballRadius,
  type ContactEvent,
  type KeeperShapesAt,
  newBallState,
  physicsTuning,
  type ShotParams,
  simTickSeconds,
  stepBall,
  type Vec3,
} from '../../../sim/index.ts';
import { contactSound, playSound } from '../../../sound/sounds.ts';
import { SettleBall } from './settle-ball.ts';

/** The longest time by which one frame moves the flight on. After a longer stall the flight runs late. */
const longestFrame = 0.25;
/** Allows for rounding, so that frames that add up to a whole tick never fall just short of it. */
const slack = 1e-9;

const loudest = 25;
export const contactVolume = (speed: number): number => clamp(speed / loudest, 0.15, 1);

/**
 * A shot as the player sees and hears it: the simulation's own ticks, with positions in between for smooth
 * drawing.
 */
export class ShotFlight {
  readonly shot: ShotParams;
  readonly ball;
  settle: SettleBall | null = null;
  muted = false;
  /** What the ball meets from the next tick on. */
  keeperShapes: KeeperShapesAt;
  private previous: Vec3;
  private owed = 0;
  private ticks = 0;

  constructor(shot: ShotParams, keeperShapes: KeeperShapesAt, { woodwork3d = false } = {}) {
    this.shot = shot;
    this.keeperShapes = keeperShapes;
    this.ball = newBallState(shot, physicsTuning.oldGameFrame, woodwork3d);
    this.previous = this.ball.pos;
  }

  advance(dt: number): ContactEvent[] {
    const contacts: ContactEvent[] = [];
    this.owed += Math.min(Math.max(0, dt), longestFrame);
    while (this.owed >= simTickSeconds - slack) {
      this.owed = Math.max(0, this.owed - simTickSeconds);
      this.ticks += 1;
      for (const contact of this.tick()) contacts.push(contact);
    }
    if (!this.muted) {
      for (const { kind, speed } of contacts) {
        const sound = contactSound(kind);
        if (sound) playSound(sound, { volume: contactVolume(speed) });
      }
    }
    return contacts;
  }

  private tick(): ContactEvent[] {
    const { ball } = this;
    if (this.settle) return this.settle.step();
    if (ball.caught) {
      this.previous = ball.pos; // A caught ball needs no positions between ticks.
      return [];
    }
    this.previous = ball.pos;
    const contacts = stepBall(ball, this.keeperShapes);
    if (ball.outcome && !ball.caught) this.handOver();
    return contacts;
  }

  /**
   * After the outcome the simpler `SettleBall` takes over. A ball off the woodwork stays with the simulation to
   * its end, because it may still be reviewed.
   */
  private handOver() {
    const { pos, vel, curveAccel, outcome, finished, woodwork3d, woodworkState } = this.ball;
    const t = this.ticks * simTickSeconds;
    if (!(woodwork3d && woodworkState?.hitWoodwork)) {
      this.settle = new SettleBall(pos, vel, curveAccel, outcome, t);
    } else if (finished && !woodworkState.atRest) {
      const inGoal = outcome === 'goal' && pos.z <= -ballRadius;
      this.settle = new SettleBall(pos, vel, 0, inGoal ? 'goal' : 'crossbar', t);
    }
  }

  /** The ball's centre at `time()`. */
  position(): Vec3 {
    const from = this.settle?.prev ?? this.previous;
    const to = this.settle?.pos ?? this.ball.pos;
    const share = this.owed / simTickSeconds;
    return {
      x: from.x + (to.x - from.x) * share,
      y: from.y + (to.y - from.y) * share,
      z: from.z + (to.z - from.z) * share,
    };
  }

  /** Seconds after the kick. Before the first tick it is a tick below zero. */
  time(): number {
    return (this.ticks - 1) * simTickSeconds + this.owed;
  }

  /** Seconds since the kick, with the time that doesn't fill a tick yet. */
  get elapsed(): number {
    return this.ticks * simTickSeconds + this.owed;
  }

  /** Whether the kick has an outcome, or none can come any more. */
  get over(): boolean {
    return this.ball.outcome !== null || this.ball.finished;
  }

  /** Whether the ball has come to a stop. */
  get finished(): boolean {
    if (this.ball.caught) return true;
    if (this.settle) return this.settle.atRest;
    return this.ball.finished || this.ball.woodworkState?.atRest === true;
  }
}

const forwardStep = 0.2;

/** Runs a flight through a span of time without a sound. Returns the time of a catch within it, or null. */
export const fastForwardFlight = (flight: ShotFlight, seconds: number): number | null => {
  let caughtAt: number | null = null;
  flight.muted = true;
  for (let left = seconds; left > slack; left -= forwardStep) {
    for (const { kind, t } of flight.advance(Math.min(left, forwardStep))) {
      if (kind === 'keeper-catch') caughtAt = t;
    }
  }
  flight.muted = false;
  return caughtAt;
};
