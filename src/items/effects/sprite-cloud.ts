import {
  AdditiveBlending,
  BufferAttribute,
  Color,
  DynamicDrawUsage,
  InstancedBufferGeometry,
  InstancedInterleavedBuffer,
  InterleavedBufferAttribute,
  Mesh,
  NormalBlending,
  ShaderMaterial,
  Sphere,
  SRGBColorSpace,
  Texture,
  Vector3,
  Vector4,
} from 'three';

/** A sprite without alpha isn't drawn. Sizes are diameters in metres. */
export const spriteArrays = (count: number) => ({
  positions: new Float32Array(count * 3),
  colours: new Float32Array(count * 4),
  sizes: new Float32Array(count),
  rotations: new Float32Array(count),
});
export type SpriteArrays = ReturnType<typeof spriteArrays>;

export const textureOfPicture = (picture: HTMLImageElement): Texture =>
  Object.assign(new Texture(picture), { colorSpace: SRGBColorSpace, needsUpdate: true });

const vertexShader = `
attribute vec3 place;
attribute vec4 colour;
attribute float size;
attribute float rotation;
uniform float scale;
uniform vec4 tint;
uniform float groundFade;
varying vec2 vUv;
varying vec4 vColour;
varying float vAboveGround;
void main() {
  float high = max(colour.r, max(colour.g, colour.b));
  float low = min(colour.r, min(colour.g, colour.b));
  vColour = vec4(mix(colour.rgb, tint.rgb * high + (1.0 - tint.rgb) * low * 0.5, tint.a), colour.a);
  vUv = position.xy + 0.5;
  vec2 corner = mat2(cos(rotation), sin(rotation), -sin(rotation), cos(rotation)) * position.xy * size * scale;
  float height = (modelMatrix * vec4(place, 1.0)).y + dot(viewMatrix[1].xy, corner);
  vAboveGround = groundFade > 0.0 ? height / groundFade : 1.0;
  gl_Position = projectionMatrix * (modelViewMatrix * vec4(place, 1.0) + vec4(corner, 0.0, 0.0));
}`;

const fragmentShader = `
uniform sampler2D picture;
varying vec2 vUv;
varying vec4 vColour;
varying float vAboveGround;
void main() {
  gl_FragColor = vColour * texture2D(picture, vUv);
  gl_FragColor.a *= clamp(vAboveGround, 0.0, 1.0);
  if (gl_FragColor.a < 0.004) discard;
  #include <colorspace_fragment>
}`;

const corners = [-0.5, -0.5, 0, 0.5, -0.5, 0, 0.5, 0.5, 0, -0.5, 0.5, 0];
/** What the GPU is told of a sprite, in this order. */
const fields = { place: 3, colour: 4, size: 1, rotation: 1 };
const floatsEach = 9;
const everywhere = new Sphere(new Vector3(), 10_000);

export type CloudLook = {
  name: string;
  order: number;
  additive?: boolean;
  /** Metres over the grass in which it fades out, so that the ground cuts no edge into a big sprite. */
  groundFade?: number;
};

/**
 * Many pictures that face the camera, in one draw. They are squares and not points: a GPU draws points only up to a
 * size of its own, and drops one whose middle has left the screen.
 */
export class SpriteCloud {
  readonly mesh: Mesh<InstancedBufferGeometry, ShaderMaterial>;
  readonly arrays: SpriteArrays;
  private readonly packed: InstancedInterleavedBuffer;
  private readonly uniforms;

  constructor(arrays: SpriteArrays, texture: Texture | null, look: CloudLook) {
    const { name, order, additive = true, groundFade = 0 } = look;
    const geometry = new InstancedBufferGeometry();
    geometry.setIndex([0, 1, 2, 0, 2, 3]);
    geometry.setAttribute('position', new BufferAttribute(new Float32Array(corners), 3));
    geometry.instanceCount = 1;
    geometry.boundingSphere = everywhere;
    this.packed = new InstancedInterleavedBuffer(
      new Float32Array(arrays.sizes.length * floatsEach),
      floatsEach,
    );
    this.packed.setUsage(DynamicDrawUsage);
    let offset = 0;
    for (const [field, floats] of Object.entries(fields)) {
      geometry.setAttribute(field, new InterleavedBufferAttribute(this.packed, floats, offset));
      offset += floats;
    }
    this.arrays = arrays;
    this.uniforms = {
      picture: { value: texture },
      scale: { value: 1 },
      tint: { value: new Vector4(1, 1, 1, 0) },
      groundFade: { value: groundFade },
    };
    const material = new ShaderMaterial({
      vertexShader,
      fragmentShader,
      uniforms: this.uniforms,
      transparent: true,
      depthWrite: false,
      blending: additive ? AdditiveBlending : NormalBlending,
    });
    this.mesh = new Mesh(geometry, material);
    Object.assign(this.mesh, { name: `itemfx-${name}`, renderOrder: order, frustumCulled: false });
    this.mesh.userData.itemFx = true;
  }

  setTexture(texture: Texture) {
    this.uniforms.picture.value = texture;
  }

  /** Turns whatever colour the sprites have into this one, and keeps their light and dark. */
  setTint(tint: number | null) {
    const { r, g, b } = new Color(tint ?? 0xffffff);
    this.uniforms.tint.value.set(r, g, b, tint === null ? 0 : 1);
  }

  /** After the arrays have changed. The sprites that can be seen go to the GPU side by side, in one call. */
  upload(scale = 1) {
    this.uniforms.scale.value = scale;
    const { positions, colours, sizes, rotations } = this.arrays;
    const { array } = this.packed;
    let next = 0;
    for (let sprite = 0; sprite < sizes.length; sprite++) {
      if (colours[sprite * 4 + 3] <= 0) continue;
      for (let axis = 0; axis < 3; axis++) array[next++] = positions[sprite * 3 + axis];
      for (let channel = 0; channel < 4; channel++) array[next++] = colours[sprite * 4 + channel];
      array[next++] = sizes[sprite];
      array[next++] = rotations[sprite];
    }
    this.mesh.geometry.instanceCount = next / floatsEach;
    this.packed.needsUpdate = true;
  }

  /** The texture is its owner's. */
  dispose() {
    this.mesh.removeFromParent();
    this.mesh.geometry.dispose();
    this.mesh.material.dispose();
  }
}
