// An item has a mesh for each of its materials, which for a row of dressed people would be hundreds of draw calls.
// So meshes that are alike become one.
import {
  BufferAttribute,
  type Mesh,
  MeshStandardMaterial,
  SkinnedMesh,
  type Texture,
  type WebGLProgramParametersWithUniforms,
} from 'three';
import { mergeGeometries } from 'three/addons/utils/BufferGeometryUtils.js';
import { texturesIn } from '../../world/models/parts.ts';

type SolidMesh = SkinnedMesh & { material: MeshStandardMaterial };

/**
 * Reads from each vertex how rough and how metallic it is, and whether the picture lies on it. Its clones do so
 * too.
 */
class JoinedMaterial extends MeshStandardMaterial {
  override onBeforeCompile = (shader: WebGLProgramParametersWithUniforms) => {
    const shared = 'varying vec3 vFinish;\n';
    shader.vertexShader = `attribute vec3 finish;\n${shared}${shader.vertexShader}`.replace(
      '#include <begin_vertex>',
      '$&\nvFinish = finish;',
    );
    shader.fragmentShader = (shared + shader.fragmentShader)
      .replace(
        '#include <map_fragment>',
        'vec4 dyed = diffuseColor;\n$&\ndiffuseColor = mix(dyed, diffuseColor, vFinish.z);',
      )
      .replace(
        '#include <metalnessmap_fragment>',
        '$&\nroughnessFactor = vFinish.x;\nmetalnessFactor = vFinish.y;',
      );
  };
  override customProgramCacheKey = () => 'joined';
}

/**
 * Whether a mesh is opaque, without relief and without a light of its own. Such meshes differ only in finish and
 * picture.
 */
const isSolid = (mesh: Mesh): mesh is SolidMesh =>
  mesh instanceof SkinnedMesh &&
  mesh.material.constructor === MeshStandardMaterial &&
  !mesh.material.transparent &&
  mesh.material.alphaTest === 0 &&
  mesh.material.emissive.getHex() === 0 &&
  texturesIn(mesh.material).every(texture => texture === mesh.material.map);

const kindOf = ({ geometry, material, skeleton, parent, userData }: SolidMesh) =>
  [
    parent?.id,
    userData.body,
    skeleton.bones.map(({ id }) => id),
    material.side,
    material.color.getHex(),
    Object.entries(geometry.attributes)
      .filter(([name]) => name !== 'uv')
      .map(([name, { array, itemSize }]) => name + itemSize + array.constructor.name)
      .sort(),
  ].join();

const withFinish = ({ geometry, material: { roughness, metalness, map } }: SolidMesh) => {
  const { position, uv } = geometry.attributes;
  const finish = [roughness, metalness, map ? 1 : 0].map(share => Math.round(255 * share));
  // Four bytes for three values, since some phones read anything else slowly.
  const finishes = new Uint8Array(4 * position.count);
  const places = new BufferAttribute(new Float32Array(2 * position.count), 2);
  for (let vertex = 0; vertex < position.count; vertex++) {
    finishes.set(finish, 4 * vertex);
    if (map) places.setXY(vertex, uv.getX(vertex), uv.getY(vertex));
  }
  return geometry.setAttribute('finish', new BufferAttribute(finishes, 4, true)).setAttribute('uv', places);
};

const join = (meshes: SolidMesh[], map: Texture | null) => {
  const [first, ...others] = meshes;
  first.geometry = mergeGeometries(meshes.map(withFinish));
  // The vertices hold the finish now. With the same values in all such materials, the engine needn't send them
  // again.
  first.material = Object.assign(new JoinedMaterial().copy(first.material), {
    map,
    roughness: 1,
    metalness: 1,
  });
  for (const mesh of others) mesh.removeFromParent();
};

/** Joins meshes that differ only in their finish and need one picture at most. They look as before. */
export const joinSolidMeshes = (meshes: readonly Mesh[]) => {
  const kinds = new Map<string, SolidMesh[]>();
  for (const mesh of meshes.filter(isSolid)) {
    const kind = kindOf(mesh);
    kinds.set(kind, [...(kinds.get(kind) ?? []), mesh]);
  }
  for (const alike of kinds.values()) {
    const picture = alike.find(({ material }) => material.map)?.material.map ?? null;
    const joining = alike.filter(({ material: { map } }) => !map || map === picture);
    if (joining.length > 1) join(joining, picture);
  }
};
