import type { Material } from 'three';
import { addShaderPatch } from '../../../world/models/shader-patches.ts';

/**
 * What metal mirrors: a ceiling lamp, a window on either side and a warm floor. They are so close that even a flat
 * surface reflects a part of each. A cool light around the outline sets it off from the dark.
 */
const room = /* glsl */ `
{
  vec3 seen = reflect(-geometryViewDir, geometryNormal);
  seen = normalize(seen + vec3(-0.55 * vViewPosition.xy, 0.0));
  float ceiling = smoothstep(0.38, 0.62, seen.y);
  float windows = smoothstep(0.42, 0.52, abs(seen.x)) * smoothstep(-0.3, -0.18, seen.y) * (1.0 - smoothstep(0.2, 0.32, seen.y));
  float ground = smoothstep(0.05, -0.5, seen.y);
  float edge = pow(1.0 - saturate(dot(geometryNormal, geometryViewDir)), 3.0);
  reflectedLight.indirectDiffuse += edge * vec3(0.16, 0.24, 0.42);
  radiance += pow(metalnessFactor, 1.6) * (vec3(1.5, 1.42, 1.28) * ceiling + vec3(0.9, 1.05, 1.3) * windows + vec3(0.42, 0.3, 0.26) * ground);
}
`;

/** Makes a material's metal mirror the small room above, as the show has no surroundings of its own. */
export const addLightRoom = (material: Material) =>
  addShaderPatch(material, 'light-room', {
    key: () => 'light-room',
    patch(shader) {
      shader.fragmentShader = shader.fragmentShader.replace('#include <lights_fragment_end>', `${room}$&`);
    },
  });
