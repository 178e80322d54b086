import { HemisphereLight, type Scene } from 'three';
import { softenLight } from './soft-light.ts';

/** The light of the sky above and the turf below. */
export const addSkyLight = (scene: Scene) => {
  softenLight();
  scene.add(new HemisphereLight(0xffffff, 0x6a8a50, 1.6));
};
