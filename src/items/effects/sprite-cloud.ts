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

/** The values of some sprites. One without alpha isn't drawn. Sizes are diameters in metres. */
export const spriteArrays = (count: number, cell = 0) => ({
  /** Which picture of a sheet they show, counted from its lower left corner. */
  cell,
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
attribute vec3 shape;
uniform float cellsAcross;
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
  float size = shape.x;
  float rotation = shape.y;
  float row = floor((shape.z + 0.5) / cellsAcross);
  vUv = (position.xy + 0.5 + vec2(shape.z - row * cellsAcross, row)) / cellsAcross;
  vec2 corner = mat2(cos(rotation), sin(rotation), -sin(rotation), cos(rotation)) * position.xy * size * scale;
  float height = (modelMatrix * vec4(place, 1.0)).y + dot(viewMatrix[1].xy, corner);
  vAboveGround = groundFade > 0.0 ? height / (groundFade * size) : 1.0;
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
/** What the GPU is sent for each sprite, in this order, and how many numbers each value has. */
const fields = { place: 3, colour: 4, shape: 3 };
const floatsEach = 10;
const everywhere = new Sphere(new Vector3(), 10_000);

export type CloudLook = {
  name: string;
  order: number;
  additive?: boolean;
  /**
   * In which share of its size a sprite fades out above the grass, so that the ground doesn't cut it off at an
   * edge.
   */
  groundFade?: number;
  /** How many pictures stand side by side in a texture that is a square sheet of them. */
  cellsAcross?: number;
};

/**
 * Draws many pictures that face the camera in one draw call. They are squares because a GPU's points have a
 * largest size, and vanish when their middle leaves the screen.
 */
export class SpriteCloud {
  readonly mesh: Mesh<InstancedBufferGeometry, ShaderMaterial>;
  private readonly sources: readonly SpriteArrays[];
  private readonly changed = { start: 0, count: 0 };
  private readonly packed: InstancedInterleavedBuffer;
  private readonly uniforms;

  constructor(sources: readonly SpriteArrays[], texture: Texture | null, look: CloudLook) {
    const { name, order, additive = true, groundFade = 0, cellsAcross = 1 } = look;
    const capacity = sources.reduce((sum, { sizes }) => sum + sizes.length, 0);
    const geometry = new InstancedBufferGeometry();
    geometry.setIndex([0, 1, 2, 0, 2, 3]);
    geometry.setAttribute('position', new BufferAttribute(new Float32Array(corners), 3));
    geometry.instanceCount = 1;
    geometry.boundingSphere = everywhere;
    this.packed = new InstancedInterleavedBuffer(new Float32Array(capacity * floatsEach), floatsEach);
    this.packed.setUsage(DynamicDrawUsage);
    let offset = 0;
    for (const [field, floats] of Object.entries(fields)) {
      geometry.setAttribute(field, new InterleavedBufferAttribute(this.packed, floats, offset));
      offset += floats;
    }
    this.sources = sources;
    this.uniforms = {
      picture: { value: texture },
      scale: { value: 1 },
      tint: { value: new Vector4(1, 1, 1, 0) },
      groundFade: { value: groundFade },
      cellsAcross: { value: cellsAcross },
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

  /** Gives all sprites this colour and keeps their light and dark; null gives them their own colours back. */
  setTint(tint: number | null) {
    const { r, g, b } = new Color(tint ?? 0xffffff);
    this.uniforms.tint.value.set(r, g, b, tint === null ? 0 : 1);
  }

  /**
   * Sends the visible sprites to the GPU and returns how many there are. Call it after the arrays have changed.
   */
  upload(scale = 1): number {
    const { packed, changed } = this;
    const { array } = packed;
    let next = 0;
    for (const { positions, colours, sizes, rotations, cell } of this.sources) {
      for (let sprite = 0; sprite < sizes.length; sprite++) {
        if (colours[sprite * 4 + 3] <= 0) continue;
        for (let axis = 0; axis < 3; axis++) array[next++] = positions[sprite * 3 + axis];
        for (let channel = 0; channel < 4; channel++) array[next++] = colours[sprite * 4 + channel];
        array[next++] = sizes[sprite];
        array[next++] = rotations[sprite];
        array[next++] = cell;
      }
    }
    this.uniforms.scale.value = scale;
    this.mesh.geometry.instanceCount = next / floatsEach;
    if (next === 0) return 0;
    changed.count = next;
    packed.updateRanges[0] = changed;
    packed.needsUpdate = true;
    return next / floatsEach;
  }

  /** Frees everything but the texture, which belongs to whoever handed it in. */
  dispose() {
    this.mesh.removeFromParent();
    this.mesh.geometry.dispose();
    this.mesh.material.dispose();
  }
}
