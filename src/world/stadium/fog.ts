/*
 * Holds a fog for each stadium model and puts it into a three.js scene. The scene's fog object is
 * changed in place where possible, so one stadium's haze gives way to the next without a new
 * object.
 */
import { Fog, type Scene } from 'three';

type Haze = [colour: number, near: number, far: number];

/** The fog of each stadium: its colour, and in metres where it begins and where it hides everything. */
const STADIUM_FOG: Record<string, Haze> = {
  classic: [0x94c6f3, 86, 235],
  night: [0x2f4d88, 80, 205],
  day: [0xa8dafb, 88, 240],
  arena: [0x9c677d, 82, 210],
  toparena: [0x5c4f57, 80, 205],
  halloween: [0x833856, 76, 185],
  christmas: [0x2b5e92, 78, 195],
  candy: [0xc4dce6, 84, 225],
  candyland: [0xf2c8e2, 82, 215],
  magic: [0xd28d96, 78, 195],
  firn: [0x2e6a9c, 76, 190],
  spring: [0xd6dae6, 84, 225],
  pirate: [0x8edeee, 84, 225],
  moon: [0x0e0c22, 92, 245],
  samurai: [0xee9279, 80, 205],
  jurassic: [0xd9cc98, 78, 195],
  pharaoh: [0xe2d2ae, 78, 200],
  enamel: [0xc0d3e4, 86, 230],
  machinery: [0xdc9355, 78, 195],
  fairytale: [0xefa3a0, 82, 215],
  shrine: [0xeee8c6, 80, 210],
  laboratory: [0x504778, 80, 205],
  scrapyard: [0xf0b879, 78, 200],
  bigfinal: [0x566194, 84, 220],
  beach: [0xa8e5f9, 88, 240],
  fireworks: [0x321868, 80, 205],
  autumn: [0xf5d6ad, 80, 210],
  knockout: [0x593644, 78, 198],
};

/**
 * A model without an entry gets the haze of the classic stadium, so the result is never undefined.
 */
export const fogFor = (model: string): Haze => STADIUM_FOG[model] ?? STADIUM_FOG.classic;

/** Gives the scene the fog of a stadium; null removes it. */
export const applyStadiumFog = (scene: Scene, model: string | null): Fog | null => {
  if (model === null) {
    scene.fog = null;
    return null;
  }
  const [colour, near, far] = fogFor(model);
  // A new Fog is made when the scene has none or has another kind. Its distances don't matter yet,
  // as both are set below. For classic, fog starts at 86, is half strength at 160.5 and full at
  // 235.
  const fog = scene.fog instanceof Fog ? scene.fog : new Fog(colour);
  fog.color.set(colour);
  fog.near = near;
  fog.far = far;
  scene.fog = fog;
  return fog;
};
