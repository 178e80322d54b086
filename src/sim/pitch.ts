/** A position, velocity or acceleration: metres and seconds, x to the shooter's right, y up, z from the goal line to the spot. */
export type Vec3 = { x: number; y: number; z: number };

/** A point of the goal plane z = 0: s along x, h above the ground. */
export type GoalPoint = { s: number; h: number };

/** A point of the screen: origin at its centre, y up, one unit = the screen height. */
export type ScreenPoint = { x: number; y: number };

export const vec3 = (x = 0, y = 0, z = 0): Vec3 => ({ x, y, z });

export const copyVec3 = ({ x, y, z }: Readonly<Vec3>): Vec3 => ({ x, y, z });

/** Between the inner faces of the posts. */
export const goalWidth = 6.865;
/** Up to the underside of the crossbar. */
export const goalMouthHeight = 2.832;
export const pipeRadius = 0.0935;
export const penaltyDistance = 13.972;
export const ballRadius = 0.163;

export const postCentreX = goalWidth / 2 + pipeRadius;
export const crossbarCentreY = goalMouthHeight + pipeRadius;
/** Half the inside width of the net. */
export const netHalfWidth = postCentreX - pipeRadius;

/** The ball's centre before the kick. */
export const penaltySpot: Readonly<Vec3> = Object.freeze(vec3(0, ballRadius, penaltyDistance));
