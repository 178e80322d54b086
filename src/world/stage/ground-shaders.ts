// Draws the turntable and what lies round it without pictures: each part is one shape, shaded by its distance from
// the middle.

export const groundVertex = /* glsl */ `
varying vec2 vUv;
varying vec3 vNormal, vView;
varying float vUpward;
void main() {
  vec4 seen = modelViewMatrix * vec4(position, 1.0);
  vUv = uv;
  vNormal = normalMatrix * normal;
  vView = -seen.xyz;
  vUpward = abs(normal.y);
  gl_Position = projectionMatrix * seen;
}`;

/** Each sets `colour` and `alpha`; `p` runs from −1 to 1 over the shape, and `r` is 1 at its edge. */
const groundParts = {
  floor: /* glsl */ `
  vec2 fromSheen = (p - vec2(-0.24, -0.32)) / vec2(1.0, 1.55);
  float sheen = exp(-3.8 * dot(fromSheen, fromSheen)) * 0.22 * (1.0 - smoothstep(0.75, 0.98, r));
  float etched = 0.24 * band(r, 0.705, 0.715, 0.715, 0.725) + 0.28 * band(r, 0.875, 0.8835, 0.8835, 0.892);
  float angle = atan(-p.y, p.x) + turn;
  float ticks = band(r, 0.89, 0.905, 0.945, 0.96)
    * (0.24 * smoothstep(0.86, 0.98, cos(36.0 * angle)) + 0.35 * smoothstep(0.95, 0.995, cos(4.0 * angle)));
  float line = band(r, 0.955, 0.982, 0.992, 1.0);
  float glow = 0.28 * smoothstep(0.62, 1.0, r);
  colour = mix(fill, pool, 0.82 * squared(1.0 - smoothstep(0.0, 0.85, r)));
  colour = mix(colour, vec3(0.78, 0.94, 1.0), sheen);
  colour = mix(colour, rim, min(1.0, line + 0.52 * glow + etched + ticks));
  alpha = (1.0 - smoothstep(0.988, 1.0, r)) * mix(0.66, 0.96, min(1.0, line + 0.8 * sheen + 0.45 * glow));`,

  pedestal: /* glsl */ `
  float fresnel = pow(max(0.0, 1.0 - abs(dot(normalize(vNormal), normalize(vView)))), 2.2);
  float lip = smoothstep(0.72, 1.0, vUv.y) * step(vUpward, 0.9);
  colour = mix(1.15 * fill, rim, min(1.0, 0.68 * fresnel + 0.42 * lip));
  alpha = mix(0.32, 0.78, min(1.0, 0.75 * fresnel + 0.35 * lip));`,

  // It ends with the circle. Any light beyond it would show the corners of the square that it is drawn on.
  halo: /* glsl */ `
  colour = mix(pool, rim, smoothstep(0.42, 0.78, r));
  alpha = 0.38 * exp(-squared(max(0.0, r - 0.58) * 3.4)) + 0.22 * (1.0 - smoothstep(0.25, 1.0, r));
  alpha *= 1.0 - smoothstep(0.85, 1.0, r);`,

  ring: /* glsl */ `
  colour = mix(ringLeft, ringRight, smoothstep(-0.35, 0.35, p.x));
  alpha = band(r, 0.93, 0.955, 0.975, 1.0) + 0.35 * exp(-squared((r - 0.96) * 9.0)) * (1.0 - smoothstep(0.975, 1.0, r));`,

  blot: /* glsl */ `
  colour = vec3(4.0, 7.0, 10.0) / 255.0;
  alpha = squared(1.0 - smoothstep(0.0, 1.0, r));`,
};

export type GroundPart = keyof typeof groundParts;

const names = Object.keys(groundParts) as GroundPart[];

/** The number by which the shader knows a part. */
export const groundPartNumber = (part: GroundPart) => names.indexOf(part);

const shadings = names
  .map((name, number) => `if (part == ${number}) {${groundParts[name]}\n  }`)
  .join(' else ');

/** One shader for all parts: a browser takes longer to link five small ones. */
export const groundFragment = /* glsl */ `
uniform vec3 fill, pool, rim, ringRight, ringLeft;
uniform float opacity, turn;
uniform int part;
varying vec2 vUv;
varying vec3 vNormal, vView;
varying float vUpward;
float squared(float value) { return value * value; }
float band(float r, float from, float full, float fullTo, float to) {
  return smoothstep(from, full, r) * (1.0 - smoothstep(fullTo, to, r));
}
void main() {
  vec2 p = vUv * 2.0 - 1.0;
  float r = length(p);
  vec3 colour;
  float alpha;
  ${shadings}
  gl_FragColor = vec4(colour, alpha * opacity);
}`;
