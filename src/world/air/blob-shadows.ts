import { DataTexture, Group, LinearFilter, Mesh, MeshBasicMaterial, PlaneGeometry, RGBAFormat } from 'three';

/** A soft dark disc on the ground under someone or something. */
export type BlobShadowEntry = {
  x: number;
  z: number;
  /** Half its width, and half its depth where that differs. */
  radius: number;
  radiusZ?: number;
  /** How far its owner is above the place where it rests. */
  height?: number;
  fade?: number;
};

const textureSize = 64;
const groundGap = 0.006;
/** The light comes from the side, which moves the shadow a little. */
const shift = { x: -0.08, z: 0.06 };
const mostShadows = 24;
const faintest = 0.08;
const highest = 5.5;
const smallest = 0.02;

// --- Looks ----------------------------------------------------------------------------------------------------

const smooth = (share: number) => share * share * (3 - 2 * share);

/** How dark the disc is: most where the feet stand, with a wide soft edge. `distance` is 1 at the rim. */
const discAlpha = (distance: number) => {
  if (distance > 1) return 0;
  const core = distance < 0.48 ? (1 - smooth(distance / 0.48)) ** 1.5 : 0;
  return Math.round(255 * (0.52 * (1 - smooth(distance)) ** 1.85 + 0.48 * core));
};

const discTexture = () => {
  const pixels = new Uint8Array(textureSize * textureSize * 4).fill(255);
  const along = (place: number) => ((place + 0.5) / textureSize - 0.5) * 2;
  for (let row = 0; row < textureSize; row++) {
    for (let column = 0; column < textureSize; column++) {
      pixels[(row * textureSize + column) * 4 + 3] = discAlpha(Math.hypot(along(column), along(row)));
    }
  }
  const texture = new DataTexture(pixels, textureSize, textureSize, RGBAFormat);
  texture.minFilter = LinearFilter;
  texture.magFilter = LinearFilter;
  texture.needsUpdate = true;
  return texture;
};

const makeAssets = () => {
  const texture = discTexture();
  return {
    texture,
    plane: new PlaneGeometry(1, 1).rotateX(-Math.PI / 2),
    material: new MeshBasicMaterial({
      color: 0x0b1a10,
      map: texture,
      transparent: true,
      opacity: 0.48,
      depthWrite: false,
    }),
  };
};

type Assets = ReturnType<typeof makeAssets>;
let shared: { assets: Assets; holders: number } | null = null;

const holdAssets = (): Assets => {
  shared ??= { assets: makeAssets(), holders: 0 };
  shared.holders += 1;
  return shared.assets;
};

const releaseAssets = () => {
  if (!shared || --shared.holders > 0) return;
  for (const asset of Object.values(shared.assets)) asset.dispose();
  shared = null;
};

// --- The discs ------------------------------------------------------------------------------------------------

/** Draws soft discs in place of real shadows, for devices that can't afford those. */
export class BlobShadows {
  readonly group = new Group();
  readonly maxShadows: number;
  private readonly assets = holdAssets();
  private readonly pool: Mesh[] = [];
  private disposed = false;

  constructor(maxShadows = mostShadows) {
    this.maxShadows = Math.max(1, maxShadows);
    this.group.name = 'blob-shadows';
    this.group.visible = false;
  }

  setEnabled(on: boolean) {
    if (this.disposed) return;
    this.group.visible = on;
    if (!on) this.clear();
  }

  clear() {
    this.hideFrom(0);
  }

  /** Puts the discs under these entries. The caller may use the same records again for the next frame. */
  sync(entries: readonly BlobShadowEntry[], count: number = entries.length) {
    if (this.disposed || !this.group.visible) return;
    let used = 0;
    for (let place = 0; place < Math.min(count, entries.length, this.maxShadows); place++) {
      if (this.put(used, entries[place])) used += 1;
    }
    this.hideFrom(used);
  }

  private put(place: number, { x, z, radius, radiusZ = radius, height = 0, fade = 1 }: BlobShadowEntry) {
    if (fade < faintest || height > highest) return false;
    const scale = Math.max(0.4, 1 - 0.14 * Math.max(0, height)) * (fade < 1 ? Math.sqrt(fade) : 1);
    const halfX = radius * scale;
    const halfZ = radiusZ * scale;
    if (halfX <= smallest || halfZ <= smallest) return false;
    const disc = this.discAt(place);
    disc.visible = true;
    disc.position.set(x + shift.x, groundGap, z + shift.z);
    disc.scale.set(2 * halfX, 1, 2 * halfZ);
    return true;
  }

  private discAt(place: number) {
    const known = this.pool[place];
    if (known) return known;
    const disc = new Mesh(this.assets.plane, this.assets.material);
    disc.frustumCulled = false;
    disc.renderOrder = 5;
    this.pool.push(disc);
    this.group.add(disc);
    return disc;
  }

  private hideFrom(place: number) {
    for (let at = place; at < this.pool.length; at++) this.pool[at].visible = false;
  }

  dispose() {
    if (this.disposed) return;
    this.disposed = true;
    this.group.removeFromParent();
    this.group.clear();
    this.pool.length = 0;
    releaseAssets();
  }
}
