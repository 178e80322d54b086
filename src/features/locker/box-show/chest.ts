import { Color, DirectionalLight, HemisphereLight, PerspectiveCamera, PointLight, Scene } from 'three';
import { clamp01 } from '../../../base/numbers.ts';
import { ownEntry } from '../../../base/own-entry.ts';
import { disposeScene } from '../../../world/models/dispose.ts';
import { makeBurst, makeChest, makeKey, makeStand } from './parts.ts';
import { easeInOutQuad, easeOutBack, easeOutCubic, moments, RARITY_LIGHT } from './tables.ts';

const lamp = (colour: string, intensity: number, x: number, y: number, z: number) => {
  const light = new DirectionalLight(colour, intensity);
  light.position.set(x, y, z);
  return light;
};

/**
 * The scene of a box being opened: a chest drops in, a key unlocks it, and light in the tier's colour bursts out.
 */
export const chestScene = (kind: string, tier: string, aspect: number) => {
  const colour = ownEntry(RARITY_LIGHT, tier) ?? RARITY_LIGHT.common;
  const tierColour = new Color(colour);
  const { chest, hinge, glow } = makeChest(kind);
  const { beam, beamLight, sparks, sparkLight } = makeBurst(chest, colour);
  const key = makeKey();
  const { stand, shadow } = makeStand();
  const inside = new PointLight(colour, 0, 7.5);
  const camera = new PerspectiveCamera(34, aspect, 0.1, 30);
  // Sends the same light from above and below. An ambient light would do, but the game's metals mirror only a
  // hemisphere light and would be black without one.
  const ambient = new HemisphereLight('#CBD5FF', '#CBD5FF', 0.95);
  const scene = new Scene();
  inside.position.set(0, 0.35, 0.15);
  camera.position.set(0.35, 1.15, 5.2);
  camera.lookAt(0, 0.08, 0);
  scene.add(
    ambient,
    lamp('#FFFFFF', 2, -2.6, 4.2, 4),
    lamp('#88CCFF', 1.15, 3.2, 2, -2.5),
    inside,
    stand,
    chest.add(key),
  );

  const flyIn = (t: number) => {
    const share = easeOutCubic(clamp01(t / moments.insert));
    key.position.set(0, 0.06 + (1 - share) * 0.25, 2.55 - 1.25 * share);
    key.rotation.set(0, (1 - share) * 0.55, 0);
    chest.rotation.y = -0.38 + 0.14 * share;
  };

  const insert = (since: number) => {
    key.position.set(0, 0.06, 1.3 - 0.54 * easeInOutQuad(clamp01(since / 0.26)));
    key.rotation.set(0, 0, 0);
    chest.rotation.y = -0.24;
  };

  const charge = (share: number) => {
    glow.color.copy(tierColour);
    glow.emissive.copy(tierColour);
    glow.emissiveIntensity = 1 + 4.5 * share;
    inside.intensity = 5 * share;
  };

  const turn = (t: number) => {
    const since = t - moments.turn;
    const shake = Math.sin(78 * t) * 0.032 * clamp01((t - 0.8) / 0.24);
    key.position.set(0, 0.06, 0.76);
    key.rotation.set(0, 0, (Math.PI / 2) * easeOutBack(clamp01(since / 0.22)));
    chest.position.x = shake;
    chest.rotation.set(0, -0.24, 0.7 * shake);
    charge(clamp01(since / 0.28));
  };

  const throwSparks = (since: number) => {
    const left = 1 - clamp01((since - 0.35) / 0.85);
    sparkLight.opacity = left;
    for (const { mesh, velocity, spin } of sparks) {
      mesh.visible = left > 0.02;
      mesh.position.set(
        velocity.x * since,
        0.25 + velocity.y * since - 1.45 * since ** 2,
        velocity.z * since,
      );
      mesh.rotation.set(since * spin, 0.7 * since * spin, 0);
      mesh.scale.setScalar(Math.max(0.01, (0.65 + 0.55 * (1 - since)) * left));
    }
  };

  const burst = (since: number) => {
    const open = clamp01(since / 0.42);
    const [gone, spread] = [clamp01(since / 0.35), easeOutCubic(open)];
    charge(1); // A slow phone may have skipped the key's turn.
    chest.position.x = 0;
    chest.rotation.set(0, -0.24 + 0.24 * easeOutCubic(clamp01(since / 1.1)), 0);
    hinge.rotation.x = -1.92 * easeOutBack(open);
    key.position.set(0, 0.06 + 0.55 * gone, 0.76 + 1.65 * gone);
    key.rotation.set(0, 0, Math.PI / 2 + 1.4 * gone);
    key.scale.setScalar(Math.max(0.001, 1 - gone));
    key.visible = gone < 0.96;
    beam.visible = true;
    beam.scale.set(0.6 + 0.55 * spread, 0.35 + 0.75 * spread, 0.6 + 0.55 * spread);
    beam.rotation.y = 1.8 * since;
    beamLight.opacity = (1 - clamp01((since - 0.45) / 0.85)) * 0.72;
    inside.intensity = 7.5 * Math.max(0.25, 1 - 0.65 * since);
    throwSparks(since);
  };

  return {
    scene,
    camera,
    /** Poses the scene at a moment, in seconds from the start. The moments may only go forwards. */
    pose(t: number) {
      chest.position.y = (1 - easeOutBack(clamp01(t / 0.48))) * 1.85;
      chest.scale.setScalar(0.74 + 0.26 * clamp01(t / 0.35));
      // The chest lands with such a weight that the stand gives way for a moment.
      stand.position.y = Math.min(-0.67, chest.position.y - 0.67 * chest.scale.y);
      shadow.opacity = 0.8 * clamp01(1 - chest.position.y);
      if (t < moments.insert) flyIn(t);
      else if (t < moments.turn) insert(t - moments.insert);
      else if (t < moments.burst) turn(t);
      else burst(t - moments.burst);
    },
    dispose: () => disposeScene(scene),
  };
};
