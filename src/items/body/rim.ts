// How something glows at its edges. Which items and shirts do is in `items/marks/item-rims.ts`.
import { Color, LinearSRGBColorSpace, type Material, type WebGLProgramParametersWithUniforms } from 'three';
import { addShaderPatch } from '../../world/models/shader-patches.ts';

/** Whether the glow is worked out for each pixel or, which is cheaper, for each vertex. */
export type RimMode = 'pixel' | 'vertex';

/**
 * Each material gets its own set. The uniform objects are handed to the shader as they are, so a
 * later change of `value` shows without a new compile.
 */
const makeRim = () => ({
  rimColour: { value: new Color(0) },
  rimThreshold: { value: 0.3 },
  rimNormalFactor: { value: 0.95 },
});

/**
 * An entry here means that the material is already patched. It outlives `dispose`, so a material
 * that is used again isn't patched twice.
 */
const rims = new WeakMap<Material, ReturnType<typeof makeRim>>();
/**
 * Held strongly, because a WeakMap can't be walked through when the mode changes. `forget` takes a
 * material out when it is disposed of.
 */
const rimMaterials = new Set<Material>();
let mode: RimMode = 'pixel';

/**
 * With the starting values, a surface seen head-on (`facing` 1) gives max(0.05, 0.3) - 0.3 = 0,
 * and one seen edge-on (0) gives the full colour. At 0.5 it is 0.225 / 0.7, about a third.
 */
const rimLight = `uniform vec3 rimColour;
uniform float rimThreshold;
uniform float rimNormalFactor;
vec3 rimLight(float facing) {
  return rimColour * (max(1.0 - rimNormalFactor * abs(facing), rimThreshold) - rimThreshold) / (1.0 - rimThreshold);
}
`;

/**
 * `$&` puts the found text back, so the code follows it. A place that isn't in the source leaves
 * the source unchanged.
 */
const after = (source: string, place: string, code: string) => source.replace(place, `$&\n${code}`);

const patchShader = (shader: WebGLProgramParametersWithUniforms) => {
  if (mode === 'vertex') {
    // Both shaders must declare the same varying. The normal's z in view space stands in for the
    // angle to the eye, which spares the work for each pixel.
    const shared = 'varying vec3 vRim;\n';
    const lit = after(
      shader.vertexShader,
      '#include <fog_vertex>',
      'vRim = rimLight(normalize(transformedNormal).z);',
    );
    shader.vertexShader = shared + rimLight + lit;
    shader.fragmentShader =
      shared + after(shader.fragmentShader, '#include <colorspace_fragment>', 'gl_FragColor.rgb += vRim;');
    return;
  }
  // Added after the conversion to the output's colour space, which is why the colour must reach
  // the uniform unconverted.
  const light = 'gl_FragColor.rgb += rimLight(dot(normal, normalize(vViewPosition)));';
  shader.fragmentShader = rimLight + after(shader.fragmentShader, '#include <colorspace_fragment>', light);
};

const forget = ({ target }: { target: Material }) => rimMaterials.delete(target);

/** Makes a material glow at its edges; null ends the glow. The colour is used as it stands, without conversion. */
export const applyRim = (material: Material, colour: number | null, threshold?: number) => {
  if (!rims.has(material)) {
    // Null and black alike leave an unpatched material alone. On a patched one they only turn the
    // colour black: the patch stays and adds nothing.
    if (!colour) return;
    const uniforms = makeRim();
    rims.set(material, uniforms);
    material.addEventListener('dispose', forget);
    addShaderPatch(material, 'rim', {
      // The key differs between the modes, so that a program built for one isn't taken for the
      // other.
      key: () => `rim-${mode}`,
      patch(shader) {
        Object.assign(shader.uniforms, uniforms);
        patchShader(shader);
      },
    });
  }
  const { rimColour, rimThreshold } = rims.get(material)!;
  rimMaterials.add(material);
  rimColour.value.setHex(colour ?? 0, LinearSRGBColorSpace);
  // Without a threshold, the one set earlier stays.
  rimThreshold.value = threshold ?? rimThreshold.value;
};

export const rimColourOf = (material: Material): number | null =>
  rims.get(material)?.rimColour.value.getHex(LinearSRGBColorSpace) ?? null;

export const setRimMode = (next: RimMode) => {
  if (next === mode) return;
  mode = next;
  // The mode is built into the shader's source, so the materials have to be compiled again.
  for (const material of rimMaterials) material.needsUpdate = true;
};
