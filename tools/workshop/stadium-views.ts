/**
 * The game's own camera places: where the camera stands, what it looks at (or how it is turned), and its lens in
 * degrees.
 */
export type View = {
  at: [number, number, number];
  to?: [number, number, number];
  yaw?: number;
  pitch?: number;
  lens: number;
  near?: number;
  far?: number;
};

export const views: Record<string, View> = {
  shooter: { at: [0, 2.87, 29.68], yaw: 0, pitch: -6, lens: 25, near: 2, far: 110 },
  keeper: { at: [0, 2.93, -6.47], yaw: 180, pitch: -4.8, lens: 67, near: 1, far: 243 },
  lobby: { at: [6.54, 1.15, 20.423], yaw: 73.3, pitch: -2.6, lens: 65.5, near: 1, far: 184 },
  flyover: { at: [16.9, 13.83, 15.2], yaw: 128, pitch: -24, lens: 65.5, near: 1, far: 320 },
  goal: { at: [0, 6.4, -11], to: [0, 0.8, 6], lens: 67 },
  stands: { at: [-22, 11, 9], to: [0, 0.6, 6.5], lens: 50 },
  tv: { at: [17, 2.4, 7.6], to: [0, 0.9, 6.4], lens: 64 },
  replay0: { at: [-19.66, 1.99, 13.7], yaw: -99, pitch: -2.2, lens: 26.7, near: 2, far: 824 },
  replay1: { at: [8.95, 1.99, -4.44], yaw: 158, pitch: -2.2, lens: 54.4, near: 2, far: 824 },
  replay2: { at: [10.98, 2.08, 18.42], yaw: 50, pitch: 0.4, lens: 54.4, near: 2, far: 824 },
  opening1: { at: [-17.16, 2.93, 0.79], yaw: -120, pitch: 8, lens: 62, near: 2, far: 824 },
  lost: { at: [-10.54, 0.48, 27.32], yaw: -41.8, pitch: 10.9, lens: 54.4, near: 2, far: 824 },
  walk: { at: [8, 11, 60], yaw: 30, pitch: -6, lens: 65.5, near: 1, far: 420 },
  outside: { at: [70, 40, -60], to: [0, 0, 30], lens: 50, far: 600 },
};
