/*
 * Recolours the seats of a stadium in the fragment shader, where a mask picture says how strongly
 * each spot of the texture is tinted. A CSS colour becomes a hue and a saturation factor, which go
 * into one set of uniforms that the patched materials share. Materials are patched once, and later
 * changes of colour only write uniforms.
 */
import {
  Color,
  type Material,
  type MeshBasicMaterial,
  type Object3D,
  RedFormat,
  RepeatWrapping,
  SRGBColorSpace,
  Texture,
} from 'three';
import { assetUrl } from '../../net/content/assets.ts';
import { meshMaterials } from '../models/parts.ts';
import { addShaderPatch } from '../models/shader-patches.ts';

/** Loads the picture that marks the seats in the classic stadium's texture. */
const loadSeatMask = async (): Promise<Texture> => {
  const image = new Image();
  // Must be set before src: WebGL refuses pictures from another origin that were fetched without
  // CORS.
  image.crossOrigin = 'anonymous';
  image.src = await assetUrl('models/stadium/classic/seat-mask.png');
  await image.decode();
  const mask = new Texture(image, Texture.DEFAULT_MAPPING, RepeatWrapping, RepeatWrapping);
  mask.name = 'seat-mask';
  mask.format = RedFormat;
  mask.flipY = false;
  // three uploads a texture made by hand only once this is set.
  mask.needsUpdate = true;
  return mask;
};

const atlas = 'main2';
const atlasMaterials = [
  'mat_main2',
  'main2_alpah',
  'mat_alpha_main2',
  'mat_goalcage',
  'mat_entrance1',
  'mat_skybox',
];

const isSeatMaterial = (material: Material) => {
  const { map, name } = material as MeshBasicMaterial;
  const image = map?.image as { name?: string } | undefined;
  // The map is required because the tint reads vMapUv, which the shader has only with a map.
  return Boolean(map) && (map?.name === atlas || image?.name === atlas || atlasMaterials.includes(name));
};

/**
 * The hue for a colour of seats. They are painted red, and null leaves them so. The two usual colours are set by
 * eye.
 */
export const seatHueFor = (colour: string | null): { hue: number; sat: number } | null => {
  const css = colour?.trim().toLowerCase();
  if (!css || css === '#d63a3a') return null;
  if (css === '#3fa34d') return { hue: 125, sat: 0.85 };
  if (css === '#f08a24') return { hue: 27, sat: 1 };
  // getHSL gives the hue as a share of a turn: #00ffff has 0.5, so 0.5 * 3600 = 1800 and the hue
  // is 180, kept to a tenth of a degree.
  const { h } = new Color(css).getHSL({ h: 0, s: 0, l: 0 }, SRGBColorSpace);
  return { hue: Math.round(h * 3600) / 10, sat: 1 };
};

/**
 * In hsvOf, fract brings a negative hue back into range: (1, 0, 0.5) gives part.r = -0.5, a turn
 * of -0.083 and so 0.917, or 330 degrees.
 */
const declarations = `
uniform sampler2D seatMask;
uniform float seatHue;
uniform float seatSat;
uniform bool seatOn;

vec3 hsvOf(vec3 colour) {
  float high = max(colour.r, max(colour.g, colour.b));
  float span = high - min(colour.r, min(colour.g, colour.b));
  if (span < 1e-5) return vec3(0.0, 0.0, high);
  vec3 part = (colour.gbr - colour.brg) / span;
  float turn = high == colour.r ? part.r : high == colour.g ? part.g + 2.0 : part.b + 4.0;
  return vec3(fract(turn / 6.0), span / high, high);
}

vec3 rgbOf(vec3 hsv) {
  vec3 part = clamp(abs(fract(hsv.x + vec3(0.0, 2.0, 1.0) / 3.0) * 6.0 - 3.0) - 1.0, 0.0, 1.0);
  return hsv.z * mix(vec3(1.0), part, hsv.y);
}
`;

/**
 * The hue is changed on sRGB values, which are then turned back into the linear ones that the
 * shader goes on with. The HSV value stays, and a weight of 0.5 mixes old and new half and half.
 */
const tint = `
if (seatOn) {
  float seatWeight = texture2D(seatMask, vMapUv).r;
  if (seatWeight > 0.002) {
    vec3 seatColour = clamp(sRGBTransferOETF(diffuseColor).rgb, 0.0, 1.0);
    vec3 seatHsv = hsvOf(seatColour);
    vec3 seatTinted = rgbOf(vec3(seatHue, clamp(seatHsv.y * seatSat, 0.0, 1.0), seatHsv.z));
    diffuseColor.rgb = sRGBTransferEOTF(vec4(mix(seatColour, seatTinted, seatWeight), 1.0)).rgb;
  }
}
`;

export type SeatPaint = {
  /** A colour as in CSS; null for the seats' own. */
  set(colour: string | null): void;
  dispose(): void;
};

/** Makes the seats of a stadium paintable: they keep their light and shade and change their hue. */
export const seatPaint = (stadium: Object3D, mask: Texture): SeatPaint => {
  const uniforms = {
    seatMask: { value: mask },
    seatHue: { value: 0 },
    seatSat: { value: 1 },
    seatOn: { value: false },
  };
  for (const material of meshMaterials(stadium)) {
    if (!isSeatMaterial(material)) continue;
    addShaderPatch(material, 'seat-paint', {
      key: () => 'seat-paint',
      patch: shader => {
        // The same value objects go into each shader, so one write in set reaches them all without
        // a new compile.
        Object.assign(shader.uniforms, uniforms);
        shader.fragmentShader = shader.fragmentShader
          .replace('#include <common>', `#include <common>\n${declarations}`)
          .replace('#include <map_fragment>', `#include <map_fragment>\n${tint}`);
      },
    });
  }
  return {
    set(colour) {
      const paint = seatHueFor(colour);
      // For null only the switch changes; the old hue stays but isn't read.
      uniforms.seatOn.value = paint !== null;
      if (!paint) return;
      uniforms.seatHue.value = paint.hue / 360;
      uniforms.seatSat.value = paint.sat;
    },
    dispose: () => mask.dispose(),
  };
};

/** Makes the classic stadium's seats paintable; null when they can only keep their own colour. */
export const paintClassicSeats = async (stadium: Object3D): Promise<SeatPaint | null> => {
  const mask = await loadSeatMask().catch(() => null);
  return mask && seatPaint(stadium, mask);
};
