/*
 * Takes a reduced picture of the scene and blurs it on the GPU. A capture draws the scene into a
 * corner of the drawing buffer, copies that corner to a texture, and sends it through two
 * shrinking passes and one growing pass, all drawn with one triangle whose material is swapped.
 * The textures are kept while the size stays the same, so what a caller receives is overwritten by
 * the following capture.
 */
import {
  BufferAttribute,
  BufferGeometry,
  type Camera,
  FramebufferTexture,
  LinearFilter,
  Mesh,
  type Object3D,
  OrthographicCamera,
  type Scene,
  ShaderMaterial,
  ShadowMaterial,
  type Texture,
  Vector2,
  Vector4,
  type WebGLRenderer,
  WebGLRenderTarget,
} from 'three';
import { clamp } from '../../base/numbers.ts';

/**
 * Reaching out to 3, one triangle covers the whole square from −1 to 1, without the diagonal seam
 * of two.
 */
export const screenTriangle = () =>
  new BufferGeometry().setAttribute(
    'position',
    new BufferAttribute(new Float32Array([-1, -1, 0, 3, -1, 0, -1, 3, 0]), 3),
  );

export const screenVertex = /* glsl */ `
varying vec2 vUv;
void main() {
  vUv = position.xy * 0.5 + 0.5;
  gl_Position = vec4(position.xy, 1.0, 1.0);
}`;

const blurPass = (sum: string) =>
  new ShaderMaterial({
    uniforms: { picture: { value: null }, texel: { value: new Vector2() } },
    vertexShader: screenVertex,
    fragmentShader: /* glsl */ `
uniform sampler2D picture;
uniform vec2 texel;
varying vec2 vUv;
vec3 at(float x, float y) { return texture2D(picture, vUv + vec2(x, y) * texel).rgb; }
vec3 corners(float far) { return at(far, far) + at(-far, far) + at(far, -far) + at(-far, -far); }
void main() { gl_FragColor = vec4(${sum}, 1.0); }`,
    depthTest: false,
    depthWrite: false,
  });

/** 420 pixels are plenty for a picture that is mostly blurred. */
export const captureSize = (width: number, height: number): [width: number, height: number] => {
  // A height of 1080 gives 0.389, which is raised to 0.4, so 1920 × 1080 becomes 768 × 432. A
  // height of 300 keeps its full size, as the scale never exceeds 1.
  const scale = clamp(420 / Math.max(1, height), 0.4, 1);
  return [Math.max(8, Math.round(width * scale)), Math.max(8, Math.round(height * scale))];
};

const makePictures = (width: number, height: number) => {
  const level = (halvings: number) =>
    new WebGLRenderTarget(Math.max(2, width >> halvings), Math.max(2, height >> halvings), {
      depthBuffer: false,
    });
  // The passes sample between texels, and only with linear filtering does such a read average the
  // neighbours.
  const sharp = Object.assign(new FramebufferTexture(width, height), {
    minFilter: LinearFilter,
    magFilter: LinearFilter,
  });
  // `blurred` has a target of its own though it is as large as `half`, because `half` is handed
  // out too and must keep its contents.
  return { sharp, half: level(1), quarter: level(2), blurred: level(1) };
};

const viewport = new Vector4();

/**
 * Draws the scene without shadows, because the stage uses the shadow map now. The sheets that show shadows are
 * left out.
 */
const renderWithoutShadows = (renderer: WebGLRenderer, scene: Scene, camera: Camera) => {
  const { shadowMap } = renderer;
  const { autoUpdate, needsUpdate } = shadowMap;
  const sheets: Object3D[] = [];
  scene.traverseVisible(node => {
    // Only sheets that are visible now are collected, so those that were already hidden stay
    // hidden afterwards.
    if (node instanceof Mesh && node.material instanceof ShadowMaterial) sheets.push(node);
  });
  for (const sheet of sheets) sheet.visible = false;
  shadowMap.autoUpdate = shadowMap.needsUpdate = false;
  try {
    renderer.render(scene, camera);
  } finally {
    for (const sheet of sheets) sheet.visible = true;
    Object.assign(shadowMap, { autoUpdate, needsUpdate });
  }
};

/** A small picture of the scene, sharp and at two strengths of blur. */
export class SceneBlur {
  private pictures: ReturnType<typeof makePictures> | null = null;
  /**
   * The weights of each sum add up to 1, here (4 + 4) / 8 and below (4 + 2 × 4) / 12, so the
   * brightness does not change.
   */
  private readonly down = blurPass('(4.0 * at(0.0, 0.0) + corners(1.0)) / 8.0');
  private readonly up = blurPass(
    '(at(1.0, 0.0) + at(-1.0, 0.0) + at(0.0, 1.0) + at(0.0, -1.0) + 2.0 * corners(0.5)) / 12.0',
  );
  private readonly sheet = Object.assign(new Mesh(screenTriangle(), this.down), { frustumCulled: false });
  private readonly camera = new OrthographicCamera();

  capture(renderer: WebGLRenderer, scene: Scene, camera: Camera, screen: Vector2) {
    const [width, height] = captureSize(screen.x, screen.y);
    if (this.pictures?.sharp.width !== width || this.pictures.sharp.height !== height) this.free();
    this.pictures ??= makePictures(width, height);
    const { sharp, half, quarter, blurred } = this.pictures;

    // Drawn into a corner of the canvas: for a render target, every material would be compiled a second time.
    const ratio = renderer.getPixelRatio();
    renderer.getViewport(viewport);
    // The renderer multiplies the viewport by the pixel ratio, so dividing first yields the pixels
    // that `sharp` holds.
    renderer.setViewport(0, 0, width / ratio, height / ratio);
    try {
      renderWithoutShadows(renderer, scene, camera);
      renderer.copyFramebufferToTexture(sharp);
    } finally {
      renderer.setViewport(viewport);
    }

    const target = renderer.getRenderTarget();
    this.pass(renderer, this.down, sharp, half);
    this.pass(renderer, this.down, half.texture, quarter);
    this.pass(renderer, this.up, quarter.texture, blurred);
    renderer.setRenderTarget(target);
    return { sharp, mid: half.texture, blur: blurred.texture };
  }

  free() {
    for (const picture of Object.values(this.pictures ?? {})) picture.dispose();
    this.pictures = null;
  }

  dispose() {
    this.free();
    for (const part of [this.down, this.up, this.sheet.geometry]) part.dispose();
  }

  private pass(renderer: WebGLRenderer, material: ShaderMaterial, from: Texture, into: WebGLRenderTarget) {
    material.uniforms.picture.value = from;
    // Offsets in the shader count texels of the picture that is read, not of the one that is
    // written.
    material.uniforms.texel.value.set(1 / from.width, 1 / from.height);
    this.sheet.material = material;
    renderer.setRenderTarget(into);
    renderer.render(this.sheet, this.camera);
  }
}
