// An item comes as a mesh for each stuff it is made of. A row of dressed people would be hundreds of draws that way.
import {
  BufferAttribute,
  DataTexture,
  LinearFilter,
  MeshStandardMaterial,
  type Object3D,
  SkinnedMesh,
} from 'three';
import { mergeGeometries } from 'three/addons/utils/BufferGeometryUtils.js';
import { meshesOf, texturesIn } from '../../world/models/parts.ts';

type DyedMesh = SkinnedMesh & { material: MeshStandardMaterial };

/** Solid, without a picture and without a light of its own: only its finish sets it apart. */
const isDyed = (mesh: Object3D): mesh is DyedMesh =>
  mesh instanceof SkinnedMesh &&
  mesh.material instanceof MeshStandardMaterial &&
  !mesh.material.transparent &&
  mesh.material.emissive.getHex() === 0 &&
  texturesIn(mesh.material).length === 0;

const kindOf = ({ geometry, material, skeleton, parent }: DyedMesh) =>
  [
    parent?.id,
    skeleton.bones.map(({ id }) => id),
    material.side,
    material.color.getHex(),
    Object.entries(geometry.attributes).map(([name, { array }]) => name + array.constructor.name),
  ].join();

/** Roughness (green) grows across it and metalness (blue) up it, from the middle of one texel to that of the next. */
const finishChart = () => {
  const texels = Uint8Array.of(0, 0, 0, 255, 0, 255, 0, 255, 0, 0, 255, 255, 0, 255, 255, 255);
  const filters = { minFilter: LinearFilter, magFilter: LinearFilter };
  return Object.assign(new DataTexture(texels, 2, 2), filters, { needsUpdate: true });
};

const withFinish = ({ geometry, material: { roughness, metalness } }: DyedMesh) => {
  const place = [0.25 + roughness / 2, 0.25 + metalness / 2];
  const places = Float32Array.from(
    { length: 2 * geometry.attributes.position.count },
    (_, k) => place[k % 2],
  );
  return geometry.setAttribute('uv', new BufferAttribute(places, 2));
};

const join = (meshes: DyedMesh[]) => {
  const [first, ...others] = meshes;
  const chart = finishChart();
  first.geometry = mergeGeometries(meshes.map(withFinish));
  first.material = first.material.clone();
  Object.assign(first.material, { roughness: 1, metalness: 1, roughnessMap: chart, metalnessMap: chart });
  for (const mesh of others) mesh.removeFromParent();
};

/** Makes one mesh of those that differ only in how rough and how metallic they are. It looks as they did. */
export const joinDyedMeshes = (scene: Object3D) => {
  const kinds = new Map<string, DyedMesh[]>();
  for (const mesh of meshesOf(scene).filter(isDyed)) {
    const kind = kindOf(mesh);
    kinds.set(kind, [...(kinds.get(kind) ?? []), mesh]);
  }
  for (const meshes of kinds.values()) if (meshes.length > 1) join(meshes);
};
