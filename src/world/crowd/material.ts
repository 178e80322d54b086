/*
 * Draws the merged crowd cards with a shader that moves them, thins them out and recolours shirts.
 * The vertex stage lifts each card by its peak and sways the upper part of the picture. The
 * fragment stage gives each fan a fixed random number from card and place in the picture, then
 * compares it with `uShare`. Pixels are either discarded or written opaque, so the cards need no
 * sorting by depth. The values that change come in through the uniforms.
 */
import { DataTexture, DoubleSide, ShaderMaterial, type Texture, Vector3 } from 'three';
import { crowdCardRules } from './cards.ts';
import { usualAlphaTest } from './sources.ts';

/** The colours, in linear light, that take the place of the painted shirts. */
const shirtPalette = [
  [0.62, 0.04, 0.05],
  [0.86, 0.86, 0.84],
  [0.04, 0.12, 0.52],
  [0.9, 0.62, 0.03],
  [0.05, 0.36, 0.08],
  [0.2, 0.5, 0.85],
].map(colour => new Vector3(...colour));

/**
 * One white pixel stands in where there is no light: multiplying by 1 changes nothing. three.js
 * uploads a data texture only once `needsUpdate` is set.
 */
const white = new DataTexture(new Uint8Array([255, 255, 255, 255]), 1, 1);
white.needsUpdate = true;
export const whiteTexture: Texture = white;

// Each card bobs at its own moment, and the upper half of the people on it sways along the row.
const vertexShader = /* glsl */ `
  uniform float uBob;
  uniform float uPhase;
  uniform float uSway;
  attribute vec2 crowdPicture;
  attribute vec2 crowdLight;
  attribute vec2 crowdCard;
  varying vec2 vPicture;
  varying vec2 vLight;
  varying float vCard;

  float wave(float phase) {
    return 1.0 - abs(1.0 - 2.0 * fract(phase));
  }

  void main() {
    float peak = crowdCard.x;
    float card = floor(crowdCard.y + 0.5);
    vec3 place = position;
    place.y += peak * (0.15 * uBob + 0.85 * wave(uPhase + 0.137 * card));

    vec2 fromCentre = place.xz - vec2(0.0, 36.7173);
    vec2 alongRow = vec2(-fromCentre.y, fromCentre.x) / max(1.0, length(fromCentre));
    float upper = clamp(1.0 - crowdPicture.y, 0.0, 1.0);
    place.xz += alongRow * sin(uSway + 1.17 * card) * 0.045 * upper * (peak < 0.0 ? -1.0 : 1.0);

    vPicture = crowdPicture;
    vLight = crowdLight;
    vCard = card;
    gl_Position = projectionMatrix * modelViewMatrix * vec4(place, 1.0);
  }
`;

// Each fan has a number of their own and is drawn when `uShare` is above it, so a fuller stadium only adds people.
const fragmentShader = /* glsl */ `
  uniform sampler2D uPicture;
  uniform sampler2D uLight;
  uniform float uAlphaTest;
  uniform float uShare;
  uniform float uShirts;
  uniform vec3 uShirt[6];
  varying vec2 vPicture;
  varying vec2 vLight;
  varying float vCard;

  float chance(vec2 p) {
    vec3 a = fract(p.xyx * 0.1031);
    a += dot(a, a.yzx + 33.33);
    return fract((a.x + a.y) * a.z);
  }

  void main() {
    vec4 painted = texture2D(uPicture, vPicture);
    float card = floor(vCard + 0.5);
    float fan = floor(vPicture.x * ${crowdCardRules.fansPerPicture.toFixed(1)});
    if (painted.a < uAlphaTest || chance(vec2(card, fan) + 0.5) >= uShare) discard;

    vec3 colour = painted.rgb;
    float bright = max(colour.r, colour.b);
    bool isShirt = min(colour.r, colour.b) > 4.0 * colour.g + 0.04 && abs(colour.r - colour.b) < 0.3 * bright;
    if (uShirts > 0.5 && isShirt) colour = uShirt[int(chance(vec2(fan, card) + 7.5) * 5.999)] * bright;

    gl_FragColor = vec4(colour * texture2D(uLight, vLight).rgb, 1.0);
    #include <tonemapping_fragment>
    #include <colorspace_fragment>
  }
`;

/**
 * The names must match those declared in the shaders, since three.js pairs them by name.
 */
export type CrowdUniforms = {
  uPicture: { value: Texture | null };
  uLight: { value: Texture };
  uAlphaTest: { value: number };
  /**
   * The lots lie from 0 up to but not including 1, so a share of 1 keeps every fan and 0 keeps
   * none.
   */
  uShare: { value: number };
  /**
   * At 1, pixels with strong red and blue but little green count as shirt. Red 0.6, green 0.05 and
   * blue 0.5 pass, as 0.5 > 0.24 and 0.1 < 0.18; the new colour is then scaled by 0.6.
   */
  uShirts: { value: 0 | 1 };
  /**
   * Must hold six colours, the length of the shader's array. A lot times 5.999 is cut down to an
   * index from 0 to 5.
   */
  uShirt: { value: Vector3[] };
  uBob: { value: number };
  /**
   * Card 2 at phase 0.25 is at 0.25 + 0.274 = 0.524 of its own wave, which gives 0.952. With
   * `uBob` at 0.5 it rises 0.15 * 0.5 + 0.85 * 0.952 = 0.88 of its peak.
   */
  uPhase: { value: number };
  /**
   * An angle in radians, shifted by 1.17 for each card number, so that neighbouring numbers don't
   * lean together.
   */
  uSway: { value: number };
};

export type CrowdMaterial = ShaderMaterial & { uniforms: CrowdUniforms };

/**
 * Each call makes its own set of uniforms, so groups can differ in picture and light, while the
 * palette and the white texture are shared. The share starts at 0, so nothing is drawn until it is
 * raised.
 */
export const crowdMaterial = (): CrowdMaterial => {
  const uniforms: CrowdUniforms = {
    uPicture: { value: null },
    uLight: { value: whiteTexture },
    uAlphaTest: { value: usualAlphaTest },
    uShare: { value: 0 },
    uShirts: { value: 0 },
    uShirt: { value: shirtPalette },
    uBob: { value: 0 },
    uPhase: { value: 0 },
    uSway: { value: 0 },
  };
  return new ShaderMaterial({
    name: 'flat-crowd',
    uniforms,
    vertexShader,
    fragmentShader,
    side: DoubleSide,
  }) as CrowdMaterial;
};
