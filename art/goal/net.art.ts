// The match goal's net: white cords in one mesh that the game reshapes, ripples and fades.
import { netSideFalloff } from '../../src/match/kick/net-motion.ts';
import { writeGlb } from '../tools/gltf.ts';
import { oneFile, type Recipe } from '../tools/recipe.ts';
import { netMesh, netPicture } from './net.ts';

const frames = 38;
const rowFollows = [0, 0.25, 0.45, 0.6, 0.85, 1, 0.9, 0.6, 0.3, 0];

/** The net's movement after a shot of full strength into its middle. */
const ripple = (positions: number[]) => {
  const back = Array.from({ length: frames }, (_, k) => {
    const t = k / 30;
    return 0.42 * Math.exp(-2.6 * t) * Math.sin(Math.PI * 3.2 * t) * (1 - k / (frames - 1));
  });
  const weights = Array.from({ length: positions.length / 3 }, (_, vertex) =>
    vertex < 130 ? rowFollows[Math.floor(vertex / 13)] * netSideFalloff(positions[vertex * 3]) : 0,
  );
  return { fps: 30, back, up: back.map(value => value * 0.25), weights };
};

const net = async () => {
  const mesh = netMesh('classic');
  const surface = {
    name: 'mat_net',
    picture: await netPicture(),
    alpha: 'BLEND' as const,
    doubleSided: true,
    unlit: true,
  };
  const parts = [{ name: 'goal_net', mesh, surface, extras: { goalClip: ripple(mesh.positions) } }];
  return writeGlb({ parts });
};

export default [oneFile('models/goal/net.glb', net)] satisfies Recipe;
