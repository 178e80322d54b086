/** The flatter elevation (radians) that takes a ball at speed v to distance x and height y; out of reach, the farthest try. */
export const lowLaunchAngle = (v: number, x: number, y: number, g: number): number => {
  const root = Math.sqrt(Math.max(0, x * x * v ** 4 - g * x * x * (g * x * x + 2 * y * v * v)));
  return Math.atan((x * v * v - root) / (g * x * x));
};

/** The slowest launch that reaches distance x at height y. */
export const minSpeedLaunch = (x: number, y: number, g: number): { v: number; theta: number } => {
  const r = g * (y + Math.sqrt(y * y + x * x));
  return { v: Math.sqrt(r), theta: Math.atan(r / (g * x)) };
};
