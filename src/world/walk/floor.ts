import { BufferGeometry, Float32BufferAttribute, Mesh, MeshBasicMaterial } from 'three';
import type { Rectangle, WalkLimits } from './limits.ts';

const floorPatchMesh = (rectangles: readonly Rectangle[], y: number, name: string) => {
  const corners = rectangles.flatMap(({ xMin, xMax, zMin, zMax }) => [
    ...[xMin, y, zMin, xMin, y, zMax, xMax, y, zMax],
    ...[xMin, y, zMin, xMax, y, zMax, xMax, y, zMin],
  ]);
  const mesh = new Mesh(
    new BufferGeometry().setAttribute('position', new Float32BufferAttribute(corners, 3)),
    new MeshBasicMaterial({ color: '#22402A' }),
  );
  mesh.name = name;
  mesh.matrixAutoUpdate = false;
  return mesh;
};

const beyondArea = 25;

/** Dark ground below the stadium's own, so that a walker never sees the sky through a crack in it. */
export const groundUnderFloor = ({ area, patches }: WalkLimits) => {
  const around = {
    xMin: area.xMin - beyondArea,
    xMax: area.xMax + beyondArea,
    zMin: area.zMin - beyondArea,
    zMax: area.zMax + beyondArea,
  };
  const underFloor = floorPatchMesh([around], -1.3, 'walk-under-floor');
  return patches.length > 0
    ? [underFloor, floorPatchMesh(patches, -0.1, 'stadium-crack-patches')]
    : [underFloor];
};
