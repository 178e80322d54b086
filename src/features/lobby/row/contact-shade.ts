import {
  CircleGeometry,
  Float32BufferAttribute,
  InstancedMesh,
  Matrix4,
  MeshBasicMaterial,
  type Object3D,
  Vector3,
} from 'three';
import { clamp01 } from '../../../base/numbers.ts';
import type { AppContext } from '../../../shell/context.ts';
import { StandingFigure } from './standing.ts';

/** Just above the sheet that the sun's shadows fall on, and below every sole. */
const groundGap = 0.007;
const mostShades = 64;
const shadeRadius = 0.28;
/** A sole that is raised this far, in metres from toe to turf, throws none. */
const raised = 0.2;

/** Darkest in the middle and gone at the rim, without a picture. */
const softDisc = () => {
  const disc = new CircleGeometry(1, 20).rotateX(-Math.PI / 2);
  const { count } = disc.attributes.position;
  const colours = Array.from({ length: count }, (_, corner) => [1, 1, 1, corner === 0 ? 1 : 0]);
  return disc.setAttribute('color', new Float32BufferAttribute(colours.flat(), 4));
};

const place = new Vector3();
const matrix = new Matrix4();

/** The sun's shadows fall behind the row: where soles and balls touch the turf, a little shade ties them to it. */
export const shadeContacts = ({
  row,
  renderer,
  onFrame,
}: Pick<AppContext, 'row' | 'renderer' | 'onFrame'>) => {
  const material = new MeshBasicMaterial({
    color: 0x0b1a10,
    opacity: 0.8,
    vertexColors: true,
    transparent: true,
    depthWrite: false,
  });
  const shades = new InstancedMesh(softDisc(), material, mostShades);
  shades.frustumCulled = false;
  shades.renderOrder = 6;
  row.group.add(shades);

  const toes = new Map(
    row.items.map(({ root }) => [
      root,
      ['Bip01_L_Toe0', 'Bip01_R_Toe0'].flatMap(name => root.getObjectByName(name) ?? []),
    ]),
  );
  const put = (object: Object3D, radius: number, strength: number) => {
    const size = radius * Math.sqrt(strength);
    place.setFromMatrixPosition(object.matrixWorld);
    matrix.makeScale(size, 1, size).setPosition(place.x, groundGap, place.z);
    shades.setMatrixAt(shades.count++, matrix);
  };

  onFrame(() => {
    // Without them soft discs lie under everybody.
    shades.visible = renderer.shadowMap.enabled;
    if (!shades.visible || !row.group.visible) return;
    shades.count = 0;
    for (const item of row.items) {
      if (!item.root.visible) continue;
      const { fade = 1 } = item;
      for (const toe of toes.get(item.root)!) {
        const height = place.setFromMatrixPosition(toe.matrixWorld).y;
        put(toe, shadeRadius, fade * clamp01(1 - height / raised));
      }
      const ball = item instanceof StandingFigure ? item.ball.object : null;
      if (ball) put(ball, shadeRadius, fade);
    }
    shades.instanceMatrix.needsUpdate = true;
  });
};
