import type { Material, WebGLProgramParametersWithUniforms, WebGLRenderer } from 'three';

export type ShaderPatch = {
  /** Materials whose keys differ get programs of their own. */
  key(): string;
  patch(shader: WebGLProgramParametersWithUniforms, renderer: WebGLRenderer): void;
};

const patchTables = new WeakMap<Material, Map<string, ShaderPatch>>();

/** The change that the material itself made to its shader before any patch was added. */
const ownHook = (material: Material): ShaderPatch | null => {
  if (!Object.hasOwn(material, 'onBeforeCompile')) return null;
  const hook = material.onBeforeCompile;
  const ownKey = Object.hasOwn(material, 'customProgramCacheKey') ? material.customProgramCacheKey : null;
  return {
    key: () => ownKey?.call(material) ?? hook.toString(),
    patch: (shader, renderer) => hook.call(material, shader, renderer),
  };
};

const tableOf = (material: Material) => {
  const known = patchTables.get(material);
  if (known) return known;
  const table = new Map<string, ShaderPatch>();
  const first = ownHook(material);
  if (first) table.set('', first);
  patchTables.set(material, table);

  const inOrder = () => [...table].sort(([a], [b]) => (a < b ? -1 : 1)).map(([, patch]) => patch);
  material.onBeforeCompile = (shader, renderer) => {
    for (const { patch } of inOrder()) patch(shader, renderer);
  };
  material.customProgramCacheKey = () =>
    inOrder()
      .map(({ key }) => key())
      .join('|');
  return table;
};

/** Changes a material's shader and keeps the changes that others make. Patches run in the order of their names. */
export const addShaderPatch = (material: Material, name: string, patch: ShaderPatch) => {
  tableOf(material).set(name, patch);
  material.needsUpdate = true;
};
