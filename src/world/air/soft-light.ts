// Gives figures, items and cups a soft bright light, whichever way the sun stands. It is written into the engine's
// own shader text, so it holds for every lit material, also for one that is cloned or loaded later. Stadiums have
// their light in their pictures and are left as they are.
import { ShaderChunk } from 'three';

/** All of it is a share of the sky's light, so it gets darker with the sky. */
const softLight = /* glsl */ `
#if NUM_HEMI_LIGHTS > 0
  #define SOFT_LIGHT
  {
    vec3 sky = hemisphereLights[0].skyColor;
    vec3 up = hemisphereLights[0].direction;
    float height = dot(geometryNormal, up);

    // Light from below is turned warm, since the turf's green would make chins look ill.
    irradiance += (sky * vec3(0.5, 0.36, 0.3) - hemisphereLights[0].groundColor) * (0.5 - 0.5 * height);

    // A wide lamp over the viewer's left shoulder lights what the sun doesn't reach, redder where it fades.
    float sunny = 0.0;
    #if NUM_DIR_LIGHTS > 0
      sunny = saturate(dot(geometryNormal, directionalLights[0].direction));
    #endif
    const vec3 lamp = vec3(-0.47, 0.5, 0.727);
    vec3 lit = saturate((dot(geometryNormal, lamp) + vec3(0.42, 0.27, 0.25)) / vec3(1.42, 1.27, 1.25));
    irradiance += sky * lit * (1.5 - 1.25 * sunny);

    // The scene of the pitch, which alone has two such lamps, has another over the goal: it lights the keeper.
    float inGoal = 0.0;
    #if NUM_DIR_LIGHTS > 1
      vec3 place = (geometryPosition - viewMatrix[3].xyz) * mat3(viewMatrix);
      inGoal = 1.0 - smoothstep(2.5, 5.0, length(place.xz));
      irradiance += sky * vec3(1.0, 0.97, 0.9) * inGoal * (0.5 + 0.5 * height);
    #endif

    // A thin cool edge sets the shape off from what is behind it.
    float edge = pow4(1.0 - saturate(dot(geometryNormal, geometryViewDir))) * (0.55 + 0.45 * height);
    edge *= 1.0 + inGoal;
    #ifdef USE_COLOR
      // There is less of it in dark places, such as the partings of dark hair.
      edge *= mix(0.25, 1.0, smoothstep(0.35, 0.85, max3(vColor.rgb)));
    #endif
    irradiance += sky * vec3(0.8, 0.95, 1.15) * edge;

    #ifdef STANDARD
      // Gives surfaces something to mirror: without it metal is black and patent leather dull.
      vec3 mirrored = reflect(-geometryViewDir, geometryNormal);
      float blur = material.roughness * material.roughness;
      float above = smoothstep(-0.1 - blur, 0.25 + blur, dot(mirrored, up));
      float glint = smoothstep(0.86 - blur * 1.4, 0.98, dot(mirrored, lamp)) * pow3(1.0 - material.roughness);
      radiance += sky * (mix(vec3(0.13, 0.11, 0.09), vec3(0.4, 0.43, 0.47), above) * (0.04 + 1.2 * metalnessFactor) + glint * 2.6);
    #endif
  }
#endif
`;

/** Lets bright colours get close to white gradually instead of cutting them off, which would change their hue. */
const shoulder = /* glsl */ `
#ifdef SOFT_LIGHT
  float peak = max(max3(outgoingLight), 0.7);
  outgoingLight *= (1.0 - 0.09 / (peak - 0.4)) / peak;
#endif
`;

/**
 * In so warm a light the darkest skin would look brick red, so dark warm reds are moved toward brown. Pure reds
 * stay.
 */
const deepBrowns = /* glsl */ `
#if defined(STANDARD) || defined(LAMBERT)
  {
    float lack = min(2.0 * (diffuseColor.g - diffuseColor.b), 0.25 * diffuseColor.r - diffuseColor.g);
    diffuseColor.rgb += vec3(-2.0, 1.0, 0.5) * max(lack, 0.0) * (1.0 - smoothstep(0.3, 0.5, diffuseColor.r));
  }
#endif
`;

/** Every surface mirrors when it is seen from the side. This weakens that, or dark hair would get grey lines. */
const mattEdges = /* glsl */ `
material.specularF90 *= 0.25 + 0.75 * metalnessFactor;
`;

/** Adds this light to the engine's shaders. Called before the first lit thing is drawn. */
export const softenLight = () => {
  if (ShaderChunk.lights_fragment_end.startsWith(softLight)) return;
  ShaderChunk.lights_fragment_end = softLight + ShaderChunk.lights_fragment_end;
  ShaderChunk.color_fragment = deepBrowns + ShaderChunk.color_fragment;
  ShaderChunk.lights_physical_fragment += mattEdges;
  ShaderChunk.opaque_fragment = shoulder + ShaderChunk.opaque_fragment;
};
