/*
 * Checks where ResultPicture puts the two players once a closing shot has ended. For each pairing
 * of shot and aspect, the director first brings a real camera to the shot's end; the picture is
 * then built on that camera, and the figures are measured through it.
 */
import { Object3D, PerspectiveCamera, Vector3 } from 'three';
import { expect, it } from 'vitest';
import { ShotDirector } from './camera/camera-player.ts';
import { type CameraShot, cameraShots } from './camera/camera-shots.ts';
import type { KickRole } from './figures/kicker.ts';
import type { KickScene } from './kick-scene.ts';
import { ResultPicture } from './result-picture.ts';

/**
 * Stands in for a figure with just these members. The cast to KickScene hides gaps from the type
 * checker, so a further member that ResultPicture needs must be added here.
 */
const figure = () => ({ group: new Object3D(), react: () => true, clips: { setTime() {} } });

const ends: [role: KickRole, shot: CameraShot][] = [
  ['shooter', cameraShots.afterKick],
  ['keeper', cameraShots.keeperIntro],
  ['keeper', cameraShots.keeperTurnLeft],
  ['keeper', cameraShots.keeperTurnRight],
];
const aspects = [844 / 390, 640 / 320, 1180 / 664, 4 / 3];

it.each(ends.flatMap(end => aspects.map(aspect => [...end, aspect] as const)))(
  'the %s sees both players whole beside the result card, from the front (%#)',
  (role, shot, aspect) => {
    const camera = new PerspectiveCamera();
    const shots = new ShotDirector();
    shots.playV1(shot);
    shots.update(camera, shot.duration, aspect);
    const ball = { mesh: new Object3D(), place() {} };
    const scene = { role, kicker: figure(), keeper: figure(), ball };
    new ResultPicture(scene as unknown as KickScene, camera, 'won');

    for (const { group } of [scene.kicker, scene.keeper]) {
      // Feet and a point 1.9 above them must both be within the screen's height and in its left
      // half.
      for (const height of [0, 1.9]) {
        const { x, y } = group.localToWorld(new Vector3(0, height, 0)).project(camera);
        expect(Math.abs(y)).toBeLessThan(1);
        expect(x).toBeGreaterThan(-0.8);
        expect(x).toBeLessThan(-0.15);
      }
      const ahead = group.getWorldDirection(new Vector3());
      // Height is dropped so that only the heading counts; a dot product of 1 means both
      // directions agree.
      const toCamera = camera.position.clone().sub(group.position).setY(0).normalize();
      expect(ahead.dot(toCamera)).toBeCloseTo(1);
    }
  },
);
