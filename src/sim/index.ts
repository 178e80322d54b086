export * from './ball-types.ts';
export * from './keeper-types.ts';
export * from './pitch.ts';
export * from './random.ts';
export * from './shot-types.ts';
export * from './stat-curves.ts';
export * from './tuning.ts';
