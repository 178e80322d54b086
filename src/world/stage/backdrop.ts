/*
 * Paints the background of a stage as one sheet that mixes a captured, partly blurred scene with a
 * drawn studio glow. A capture stores three versions of the scene under a key, while the camera,
 * the sharp zone and the glow are set apart from it. All of them end up in one set of uniforms,
 * which the shader reads when the mesh is drawn. Camera values are copies, so a camera that moves
 * needs a new focus call.
 */
import {
  type Camera,
  Matrix4,
  Mesh,
  type Scene,
  ShaderMaterial,
  type Texture,
  Vector2,
  Vector3,
  type WebGLRenderer,
} from 'three';
import { SceneBlur, screenTriangle, screenVertex } from './blur.ts';
import { stageLayer } from './layer.ts';
import type { StageLook } from './looks.ts';
import { colourInput, setColour } from './paints.ts';

/**
 * outOfFocus follows the ray through a pixel down to the floor at the foot's height; rays that
 * don't go down count as fully blurred. On the camera's side of the foot only the distance
 * sideways counts, since max drops negative depth. In scene a weight of 0.25 mixes sharp and mid
 * half and half, 0.5 is all mid and 1 all blur.
 */
const composite = /* glsl */ `
uniform sampler2D sharp, mid, blur;
uniform mat4 unproject, eye;
uniform vec3 foot, roomEdge, roomGlow;
uniform vec2 away, glowCentre;
uniform float aspect, near, far, dim, amount, roomMix, tight;
varying vec2 vUv;

// How blurred a place is. Only the floor round the subject's feet stays sharp.
float outOfFocus() {
  vec4 ahead = unproject * vec4(vUv * 2.0 - 1.0, 0.0, 1.0);
  vec3 ray = normalize(mat3(eye) * (ahead.xyz / ahead.w));
  if (ray.y > -0.0001) return 1.0;
  vec3 from = eye[3].xyz - foot;
  vec2 hit = from.xz - ray.xz * from.y / ray.y;
  float beside = hit.x * away.y - hit.y * away.x;
  return smoothstep(near, far, length(vec2(max(0.0, dot(hit, away)), 1.6 * beside)));
}

vec3 scene() {
  float weight = outOfFocus() * amount;
  vec3 middle = texture2D(mid, vUv).rgb;
  vec3 colour = weight < 0.5
    ? mix(texture2D(sharp, vUv).rgb, middle, 2.0 * weight)
    : mix(middle, texture2D(blur, vUv).rgb, 2.0 * weight - 1.0);
  return colour * mix(1.0, dim, weight);
}

vec3 room() {
  vec2 wide = vec2(aspect, 1.0);
  vec2 p = (vUv - glowCentre) * wide;
  vec3 colour = mix(roomEdge, roomGlow, exp(-dot(p, p) * tight));
  colour *= 1.0 - 0.3 * smoothstep(0.35, 1.25, length((vUv - 0.5) * wide));
  // A little noise hides the steps of colour, which show as bands in so wide a glow.
  float grain = fract(52.9829189 * fract(dot(gl_FragCoord.xy, vec2(0.06711056, 0.00583715))));
  return colour + (grain - 0.5) / 255.0;
}

void main() {
  vec3 colour = vec3(0.0);
  if (roomMix < 1.0) colour = scene();
  if (roomMix > 0.0) colour = mix(colour, room(), roomMix);
  gl_FragColor = vec4(colour, 1.0);
}`;

const picture = () => ({ value: null as Texture | null });
const number = () => ({ value: 0 });

/** Draws what is behind the subjects, the blurred scene or the studio, as one sheet over the whole screen. */
export class StageBackdrop {
  private readonly inputs = {
    sharp: picture(),
    mid: picture(),
    blur: picture(),
    unproject: { value: new Matrix4() },
    eye: { value: new Matrix4() },
    foot: { value: new Vector3() },
    away: { value: new Vector2() },
    glowCentre: { value: new Vector2() },
    roomEdge: colourInput(),
    roomGlow: colourInput(),
    aspect: number(),
    near: number(),
    far: number(),
    dim: number(),
    amount: number(),
    roomMix: number(),
    tight: number(),
  };
  readonly mesh = new Mesh(
    screenTriangle(),
    new ShaderMaterial({
      uniforms: this.inputs,
      vertexShader: screenVertex,
      fragmentShader: composite,
      depthTest: false,
      depthWrite: false,
    }),
  );
  private readonly blur = new SceneBlur();
  private readonly screen = new Vector2();
  private key: string | null = null;

  constructor() {
    // The lowest render order and no depth let what is drawn later in the same pass cover the
    // sheet. Culling is off so that it shows wherever the camera looks.
    Object.assign(this.mesh, {
      name: 'stage-backdrop',
      frustumCulled: false,
      renderOrder: -1e6,
      matrixAutoUpdate: false,
    });
    this.mesh.layers.set(stageLayer);
  }

  hasCapture(key: string) {
    return this.key === key;
  }

  /**
   * Only the key goes; the textures stay in the uniforms until the next capture or free.
   */
  invalidate() {
    this.key = null;
  }

  size(renderer: WebGLRenderer): Vector2 {
    const { x, y } = renderer.getDrawingBufferSize(this.screen);
    // The max keeps a buffer without height from dividing by zero. The vector returned is shared,
    // and the next call overwrites it.
    this.inputs.aspect.value = x / Math.max(1, y);
    return this.screen;
  }

  capture(renderer: WebGLRenderer, scene: Scene, camera: Camera, key: string) {
    const { sharp, mid, blur } = this.blur.capture(renderer, scene, camera, this.size(renderer));
    this.inputs.sharp.value = sharp;
    this.inputs.mid.value = mid;
    this.inputs.blur.value = blur;
    // Set last, so a capture that throws isn't taken for a finished one.
    this.key = key;
  }

  focus(
    camera: Camera,
    foot: Vector3,
    toCamera: Vector3,
    amount: number,
    { near, far, dim }: StageLook['focus'],
  ) {
    const { inputs } = this;
    inputs.unproject.value.copy(camera.projectionMatrixInverse);
    inputs.eye.value.copy(camera.matrixWorld);
    inputs.foot.value.copy(foot);
    // Points from the camera past the subject, along the floor. It isn't normalised, so the length
    // of toCamera scales the distances held against near and far.
    inputs.away.value.set(-toCamera.x, -toCamera.z);
    inputs.amount.value = amount;
    inputs.near.value = near;
    inputs.far.value = far;
    inputs.dim.value = dim;
  }

  /** The middle of the glow in shares of the screen, from its left and bottom. */
  room(mix: number, { edge, glow, tight }: StageLook['room'], x: number, y: number) {
    const { inputs } = this;
    // At 1 the shader skips the scene and needs no capture; at 0 it skips the studio.
    inputs.roomMix.value = mix;
    inputs.tight.value = tight;
    inputs.glowCentre.value.set(x, y);
    setColour(inputs.roomEdge, edge);
    setColour(inputs.roomGlow, glow);
  }

  free() {
    this.blur.free();
    // The uniforms must not hold on to textures that the blur has just given up.
    this.inputs.sharp.value = this.inputs.mid.value = this.inputs.blur.value = null;
    this.key = null;
  }

  dispose() {
    this.free();
    for (const part of [this.blur, this.mesh.geometry, this.mesh.material]) part.dispose();
  }
}
