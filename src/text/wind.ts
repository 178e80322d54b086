/** How many triangles show the wind: one to three. */
export const windStrength = (strength: number): number => Math.min(3, Math.max(1, Math.trunc(strength) || 1));

/** The wind on a scale of one to ten. */
export const windLevel = (level: number): number => Math.min(10, Math.max(1, Math.round(level) || 1));
