import { HemisphereLight, type Scene, Vector3 } from 'three';

/** How far the light leans from straight above towards the viewer. */
const lean = 1.4;
const ahead = new Vector3();

/** The light of the sky. It comes from the viewer's side, so that faces and shirts read well against the sun. */
export const addSkyLight = (scene: Scene) => {
  const sky = new HemisphereLight(0xffffff, 0x6a8a50, 2.4);
  scene.add(sky);
  scene.onBeforeRender = (_renderer, _scene, camera) => {
    sky.position.set(0, 1, 0).addScaledVector(camera.getWorldDirection(ahead), -lean);
    sky.updateMatrixWorld();
  };
};
