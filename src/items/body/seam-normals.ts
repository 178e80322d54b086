import { type BufferAttribute, type BufferGeometry, type Mesh, type Object3D, Vector3 } from 'three';

/** The parts of the body picture, by where a vertex reads it. */
const skin = 0;
const seamless = 1;
const cloth = 2;

const regionOf = (u: number, v: number) => {
  if (u < 0.5) return skin;
  return v > 0.86 && u < 0.755 ? seamless : cloth;
};

/** Hems of shorts and sleeves, and the skin just under the shorts. */
const liesAtHem = (region: number, x: number, y: number) =>
  region === skin ? y > 0.5 && y < 0.58 : y < 0.546 || (Math.abs(x) > 0.435 && y > 1.15);

const facesDown = -0.45;
const closesHem = -0.75;

/**
 * Works out the normals at the hems anew. There the underside shares its corners with the cloth, which shows as a
 * break in the light.
 */
const fixGeometry = (geometry: BufferGeometry) => {
  const { position, normal, uv } = geometry.attributes as Record<string, BufferAttribute | undefined>;
  const { index } = geometry;
  if (!position || !normal || !uv || !index) return;

  const regions = Uint8Array.from({ length: position.count }, (_, vertex) =>
    regionOf(uv.getX(vertex), uv.getY(vertex)),
  );
  const sums = new Float32Array(position.count * 3);
  const [a, b, c, face] = [new Vector3(), new Vector3(), new Vector3(), new Vector3()];
  for (let corner = 0; corner + 2 < index.count; corner += 3) {
    const triangle = [index.getX(corner), index.getX(corner + 1), index.getX(corner + 2)];
    const region = regions[triangle[0]];
    if (region === seamless || regions[triangle[1]] !== region || regions[triangle[2]] !== region) continue;
    a.fromBufferAttribute(position, triangle[0]);
    b.fromBufferAttribute(position, triangle[1]).sub(a);
    c.fromBufferAttribute(position, triangle[2]).sub(a);
    face.crossVectors(b, c);
    const length = face.length();
    if (length < 1e-9 || face.y / length < closesHem) continue;
    for (const vertex of triangle) {
      sums[vertex * 3] += face.x;
      sums[vertex * 3 + 1] += face.y;
      sums[vertex * 3 + 2] += face.z;
    }
  }

  let changed = false;
  for (let vertex = 0; vertex < position.count; vertex++) {
    const region = regions[vertex];
    if (region === seamless || normal.getY(vertex) > facesDown) continue;
    if (!liesAtHem(region, position.getX(vertex), position.getY(vertex))) continue;
    face.fromArray(sums, vertex * 3);
    if (face.length() <= 1e-8) continue;
    face.normalize();
    normal.setXYZ(vertex, face.x, face.y, face.z);
    changed = true;
  }
  if (changed) normal.needsUpdate = true;
};

/** Mends the light at a figure's hems. Clones share their geometry, so each is mended once. */
export const fixSeamNormals = (root: Object3D) => {
  root.traverse(node => {
    if (node.name !== 'mesh_main' || !(node as Mesh).isMesh) return;
    const { geometry } = node as Mesh;
    if (geometry.userData.seamNormalsFixed) return;
    geometry.userData.seamNormalsFixed = true;
    fixGeometry(geometry);
  });
};
