import type { ShotFlight } from '../kick/ball/flight.ts';

/** How far apart the two balls may be, in metres. The tiny rest allows for rounding. */
const farthest = 0.02 + 1e-9;

const touchedWoodwork = ({ ball }: ShotFlight) =>
  ball.woodworkState?.hitWoodwork === true || ball.outcome === 'post' || ball.outcome === 'crossbar';

/** Whether one flight can go on in place of the other without anybody seeing it. */
export const flightsAgree = (shown: ShotFlight, actual: ShotFlight): boolean => {
  const [here, there] = [shown.position(), actual.position()];
  const [a, b] = [shown.ball, actual.ball];
  return (
    Math.hypot(here.x - there.x, here.y - there.y, here.z - there.z) <= farthest &&
    a.caught === b.caught &&
    a.outcome === b.outcome &&
    (a.woodwork3d === b.woodwork3d || !(touchedWoodwork(shown) || touchedWoodwork(actual))) &&
    Boolean(a.ownGoal) === Boolean(b.ownGoal) &&
    Boolean(a.keeperPinballOut) === Boolean(b.keeperPinballOut)
  );
};
