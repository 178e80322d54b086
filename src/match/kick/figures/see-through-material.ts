/*
 * Switches a material between its ordinary drawing state and the see-through one, and adds the
 * shader code that thins it out. A `SeeBase` snapshot holds the ordinary settings, which
 * `drawSeeThrough` overwrites and `drawAsBefore` writes back, so it has to be taken before the
 * first switch. The shader patch stays on the material and is steered through uniforms: with
 * `seeBall.w` at 0 the colour is left alone.
 */
import {
  AdditiveBlending,
  type IUniform,
  LessEqualDepth,
  type Material,
  type MeshBasicMaterial,
  type Vector4,
} from 'three';
import { addShaderPatch } from '../../../world/models/shader-patches.ts';

/** How a material is drawn while the see-through effect is off. */
export type SeeBase = {
  transparent: boolean;
  depthWrite: boolean;
  depthFunc: Material['depthFunc'];
  singlePass: boolean;
  additive: boolean;
  paint: boolean;
  alphaTest: number;
};

/**
 * A snapshot kept in `userData` wins over the live fields, because those hold see-through values
 * while the effect is on. Reading them then would record a solid material as transparent.
 */
export const seeBaseOf = (material: Material): SeeBase =>
  material.userData.seeBase ?? {
    transparent: material.transparent,
    depthWrite: material.depthWrite,
    depthFunc: material.depthFunc,
    singlePass: material.forceSinglePass,
    additive: material.blending === AdditiveBlending || Boolean(material.userData.glow),
    paint: Boolean(material.userData.paintMaterial),
    alphaTest: material.alphaTest,
  };

/** Whether a material hides what is behind it. Solid parts do, even while they are see-through. */
export const writesDepth = ({ additive, paint, transparent, alphaTest }: SeeBase): boolean =>
  !additive && (paint || !transparent || alphaTest > 0);

export const drawSeeThrough = (material: Material, base: SeeBase) => {
  material.transparent = true;
  material.forceSinglePass = true;
  material.depthWrite = false;
  // Solid parts have their depth laid down by a twin beforehand, so the surface must pass at equal
  // depth too.
  material.depthFunc = writesDepth(base) ? LessEqualDepth : base.depthFunc;
};

export const drawAsBefore = (material: Material, base: SeeBase) => {
  material.transparent = base.transparent;
  material.forceSinglePass = base.singlePass;
  material.depthWrite = base.depthWrite;
  material.depthFunc = base.depthFunc;
};

export type SeeUniforms = { seeBall: IUniform<Vector4>; seeShape: IUniform<Vector4> };

type Shader = { vertexShader: string; fragmentShader: string; uniforms: Record<string, IUniform> };

const projected = '#include <project_vertex>';
const coloured = '#include <opaque_fragment>';

export const hasPatchPlaces = ({ vertexShader, fragmentShader }: Shader): boolean =>
  vertexShader.includes(projected) && fragmentShader.includes(coloured);

/** Adds shader code: one part after the vertex is projected, one after the fragment has its colour. */
export const patchShader = (
  shader: Shader,
  uniforms: Record<string, IUniform>,
  { shared, own, vertex, fragment }: { shared: string; own: string; vertex: string; fragment: string },
) => {
  // Checked before anything changes, so that a shader lacking one of the places isn't left half
  // patched.
  if (!hasPatchPlaces(shader)) return;
  Object.assign(shader.uniforms, uniforms);
  // The include goes back in front of the new code, so `gl_Position` and `transformed` are set
  // when that code reads them.
  shader.vertexShader = shared + shader.vertexShader.replace(projected, `${projected}\n${vertex}`);
  shader.fragmentShader = shared + own + shader.fragmentShader.replace(coloured, `${coloured}\n${fragment}`);
};

/**
 * Added light fades by its whole colour. A solid surface gets its alpha set outright, while `t`
 * multiplies, to keep the alpha the fragment already has.
 */
const strengthIn = {
  a: 'gl_FragColor *= see;',
  o: 'gl_FragColor.a = see;',
  t: 'gl_FragColor.a *= see;',
};

/**
 * With the ball at depth 16, a fragment at 15.6 or nearer is fully affected and one from 15.95 on
 * not at all. A target of 0.52 at half strength gives 1 + (0.52 - 1) * 0.5 = 0.76.
 */
export const patchSeeThroughShader = (shader: Shader, uniforms: SeeUniforms, kind: keyof typeof strengthIn) =>
  patchShader(shader, uniforms, {
    shared: 'varying float vSeeDepth;\nvarying float vSeeHeight;\n',
    own: 'uniform vec4 seeBall;\nuniform vec4 seeShape;\n',
    vertex: 'vSeeDepth = gl_Position.w;\nvSeeHeight = (modelMatrix * vec4(transformed, 1.0)).y;',
    fragment: `if (seeBall.w > 0.001) {
  float inFront = 1.0 - smoothstep(seeBall.z - 0.4, seeBall.z - 0.05, vSeeDepth);
  float seeTarget = mix(seeShape.x, seeShape.y, smoothstep(seeShape.z, seeShape.w, vSeeHeight));
  float see = 1.0 + (seeTarget - 1.0) * seeBall.w * inFront;
  ${strengthIn[kind]}
}`,
  });

export const makeSeeThrough = (
  material: Material,
  { additive, transparent, paint }: SeeBase,
  uniforms: SeeUniforms,
) => {
  // Additive is tested first. Paint counts as solid even when its material is transparent.
  const kind = additive ? 'a' : !transparent || paint ? 'o' : 't';
  addShaderPatch(material, 'see', {
    key: () => `see-${kind}`,
    patch: shader => patchSeeThroughShader(shader, uniforms, kind),
  });
};

export const colourMapOf = (material: Material) => (material as MeshBasicMaterial).map ?? null;
