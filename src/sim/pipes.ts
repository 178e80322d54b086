/*
 * Handles the ball's contact with the posts and the crossbar. `pipesWithinReach` finds the nearest
 * point on each pipe, then `pipeContacts` moves the ball out and, if it flies inward, gets a new
 * velocity from `bounceOff` or `knockDown`. Position and velocity are returned as new vectors,
 * while `ball`, `state` and `events` are changed in place.
 */
import { clamp } from '../base/numbers.ts';
import type { BallState, ContactEvent, ContactHow, WoodworkState } from './ball-types.ts';
import { speedOf } from './contacts.ts';
import type { Motion } from './flight.ts';
import { ballRadius, crossbarCentreY, pipeRadius, postCentreX, type Vec3, vec3 } from './pitch.ts';
import { pipeCooldownSeconds, pipeReach, pipeSegments, woodworkTuning } from './woodwork-tuning.ts';

const { pipeRestitution, pipeTangentKeep, postHitGravity } = woodworkTuning;

type PipeNearBall = { id: (typeof pipeSegments)[number]['id']; nearest: Vec3; away: number };

/** Pushes the ball out of the pipes it has run into and bounces it off those it flies toward. */
export const pipeContacts = (
  ball: BallState,
  state: WoodworkState,
  position: Vec3,
  velocity: Vec3,
  time: number,
  events: ContactEvent[],
): Motion & { hitAny: boolean } => {
  // Each normal and push is worked out from the incoming `position`, so in a corner the pushes of
  // two pipes add up. `vel` carries over: the second pipe meets the ball as the first one left it.
  let pos = position;
  let vel = velocity;
  let hitAny = false;
  for (const { id, nearest, away } of pipesWithinReach(position)) {
    if (time - state.pipeCooldown[id] < pipeCooldownSeconds) continue;
    // With the ball's centre exactly on the axis the normal becomes zero instead of NaN; `into` is
    // then 0 and no bounce follows.
    const gap = Math.max(1e-6, away);
    const normal = vec3(
      (position.x - nearest.x) / gap,
      (position.y - nearest.y) / gap,
      (position.z - nearest.z) / gap,
    );
    const push = pipeReach - away + 0.002;
    pos = vec3(pos.x + normal.x * push, pos.y + normal.y * push, pos.z + normal.z * push);
    const into = vel.x * normal.x + vel.y * normal.y + vel.z * normal.z;
    // `into` is negative for a ball flying at the pipe. One that leaves or barely drifts is only
    // pushed out, with no event and no cooldown.
    if (into >= -0.05) continue;

    const speed = speedOf(vel);
    const kind = id === 'crossbar' ? 'crossbar' : 'post';
    state.pipeCooldown[id] = time;
    // Must run before `hitWoodwork` is set and `curveAccel` is cleared below. `bounceOff` replaces
    // this spin; `knockDown` keeps half of its y.
    if (!state.hitWoodwork) {
      state.omega = ball.curveAccel === 0 ? vec3(-14) : vec3(-4, -6 * ball.curveAccel);
      state.firstWoodworkT = time;
      state.firstWoodworkKind = kind;
    }
    // Only for a ball flying into the goal, toward negative z, that meets the bar from below or
    // nearly level.
    const forgiven = ball.crossbarForgiving && kind === 'crossbar' && normal.y <= 0.12 && vel.z < -0.5;
    vel = forgiven ? knockDown(state, vel, speed) : bounceOff(state, vel, normal, into);

    state.hitWoodwork = true;
    ball.curveAccel = 0;
    ball.windZ = 0;
    ball.gravity = postHitGravity;
    ball.firstHit ??= kind;
    hitAny = true;
    events.push({
      kind,
      t: time,
      speed,
      at: vec3(
        nearest.x + normal.x * pipeRadius,
        nearest.y + normal.y * pipeRadius,
        nearest.z + normal.z * pipeRadius,
      ),
      part: id,
      how: forgiven ? 'edge' : howHard(Math.abs(into) / Math.max(0.1, speed)),
    });
  }
  return { pos, vel, hitAny };
};

/**
 * Shared between calls, so it must stay empty: finds go into a new array, and only arrays of two
 * or more are sorted in place.
 */
const noPipes: PipeNearBall[] = [];

/** A quick first test: most balls are nowhere near a pipe, and need no exact one. */
export const mayTouchPipe = ({ x, y, z }: Vec3): boolean =>
  Math.abs(z) < pipeReach && (postCentreX - Math.abs(x) < pipeReach || crossbarCentreY - y < pipeReach);

/** Nearest first. */
const pipesWithinReach = (ball: Vec3): PipeNearBall[] => {
  if (!mayTouchPipe(ball)) return noPipes;
  let pipes = noPipes;
  for (const { id, from, to } of pipeSegments) {
    const x = to.x - from.x;
    const y = to.y - from.y;
    // How far along the pipe the nearest point lies, held to its ends: 4.5 m along a 6 m pipe
    // gives 0.75.
    const share = clamp(((ball.x - from.x) * x + (ball.y - from.y) * y) / (x * x + y * y), 0, 1);
    const nearX = from.x + x * share;
    const nearY = from.y + y * share;
    const dx = ball.x - nearX;
    const dy = ball.y - nearY;
    const away = Math.sqrt(dx * dx + dy * dy + ball.z * ball.z);
    if (away < pipeReach) pipes = [...pipes, { id, nearest: vec3(nearX, nearY), away }];
  }
  return pipes.length > 1 ? pipes.sort((a, b) => a.away - b.away) : pipes;
};

const bounceOff = (state: WoodworkState, v: Vec3, n: Vec3, into: number): Vec3 => {
  const along = vec3(v.x - into * n.x, v.y - into * n.y, v.z - into * n.z);
  const grip = 0.55 / ballRadius;
  // The spin axis is the normal crossed with the sliding direction, so a head-on hit leaves no
  // spin.
  state.omega = vec3(
    (n.y * along.z - n.z * along.y) * grip,
    (n.z * along.x - n.x * along.z) * grip,
    (n.x * along.y - n.y * along.x) * grip,
  );
  return vec3(
    pipeTangentKeep * along.x - pipeRestitution * into * n.x,
    pipeTangentKeep * along.y - pipeRestitution * into * n.y,
    pipeTangentKeep * along.z - pipeRestitution * into * n.z,
  );
};

/** The forgiving crossbar sends the ball down into the goal. */
const knockDown = (state: WoodworkState, v: Vec3, speed: number): Vec3 => {
  // At 20 m/s the ball leaves with 14.4; the heading sets only the direction and is scaled to that
  // speed.
  const newSpeed = Math.max(6.5, 0.72 * speed);
  const heading = vec3(0.78 * v.x, -Math.max(4.6, 0.64 * newSpeed), -Math.max(2.6, 0.56 * Math.abs(v.z)));
  const scale = newSpeed / speedOf(heading);
  state.omega = vec3(-18, 0.5 * state.omega.y, 0);
  return vec3(heading.x * scale, heading.y * scale, heading.z * scale);
};

const howHard = (directness: number): ContactHow => {
  if (directness > 0.65) return 'full';
  return directness > 0.3 ? 'edge' : 'graze';
};
