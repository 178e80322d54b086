import { Mesh, type Object3D, PlaneGeometry, ShadowMaterial } from 'three';

export const SHADOW_PLANE_NAME = 'shadows';

/**
 * A sheet just above the pitch on which the figures' shadows show. The pitch itself has baked light and shows
 * none.
 */
export const makeShadowPlane = () => {
  const plane = new Mesh(
    new PlaneGeometry(70, 90).rotateX(-Math.PI / 2),
    new ShadowMaterial({ color: 0x0b1a10, opacity: 0.38 }),
  );
  plane.name = SHADOW_PLANE_NAME;
  plane.position.set(0, 0.004, 12);
  plane.receiveShadow = true;
  plane.renderOrder = 5;
  return plane;
};

export const setShadowsNodeVisible = (scene: Object3D, on: boolean) => {
  const plane = scene.getObjectByName(SHADOW_PLANE_NAME);
  if (plane) plane.visible = on;
};
