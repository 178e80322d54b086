/** Colours are 0xRRGGBB. */
export type StageLook = {
  /** The light from behind that draws the subject's outline. */
  edge: { colour: number; strength: number };
  /** Metres from the subject between which the floor turns from sharp to blurred, and how bright it is then. */
  focus: { near: number; far: number; dim: number };
  room: { edge: number; glow: number; tight: number };
  /** With a radius of 0, the floor is as large as the subjects need. */
  floor: { fill: number; pool: number; rim: number; radius: number; ring: readonly [number, number] | null };
};

const focus = { near: 0.8, far: 4.2, dim: 0.56 };

export const stageLooks: Record<'scene' | 'room', StageLook> = {
  scene: {
    edge: { colour: 0xffdcae, strength: 10 },
    focus,
    room: { edge: 0x120d48, glow: 0x4722c4, tight: 2.6 },
    floor: { fill: 0x0c0a36, pool: 0x2c1f96, rim: 0x25d7ff, radius: 0, ring: null },
  },
  room: {
    edge: { colour: 0x63d5ff, strength: 13 },
    focus,
    room: { edge: 0x0a0d26, glow: 0x263284, tight: 2.3 },
    floor: { fill: 0x0e163b, pool: 0x294498, rim: 0x31d4ff, radius: 0, ring: null },
  },
};
