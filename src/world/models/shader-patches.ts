import type { Material, WebGLProgramParametersWithUniforms, WebGLRenderer } from 'three';

export type ShaderPatch = {
  /** Tells apart programs that this patch makes different. */
  key(): string;
  patch(shader: WebGLProgramParametersWithUniforms, renderer: WebGLRenderer): void;
};

const patchTables = new WeakMap<Material, Map<string, ShaderPatch>>();

/** What the material did to its shader before anybody added a patch. */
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

/** Changes a material's shader beside the changes that others make to it. Patches run in the order of their names. */
export const addShaderPatch = (material: Material, name: string, patch: ShaderPatch) => {
  tableOf(material).set(name, patch);
  material.needsUpdate = true;
};
