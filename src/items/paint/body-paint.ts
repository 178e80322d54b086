/*
 * Keeps one figure's body materials in step with a list of paint entries and an optional tone. The
 * first `paint` that has something to show picks the base picture and gives the matching meshes
 * materials to paint on. Each `paint` then derives a key for the colours and one for the relief,
 * and a texture is taken from the shared pool only when its key has changed. `reset` hands the
 * textures back and restores the materials, so it must run before the figure gets another body.
 */
import { type Mesh, type MeshStandardMaterial, NoColorSpace, type Object3D, type Texture } from 'three';
import { clamp } from '../../base/numbers.ts';
import { isLowGraphicsPage } from '../../device/tier.ts';
import { paintSourceOf } from '../../world/models/paint-sources.ts';
import { copyMaterial } from '../body/materials.ts';
import { bodyMeshesOf, isMainMesh } from '../body/meshes.ts';
import { drawBody, drawRelief } from './compose.ts';
import { entriesKey, layerOrder, type PaintEntry, type Picture } from './layers.ts';
import { type Drawing, PictureTexture } from './picture-texture.ts';
import { paintTexturePool } from './texture-pool.ts';

export type PaintOptions = {
  /** The width in pixels to paint at. Left out, that of the body's own picture. */
  paint?: number;
  /** Free the textures with the figure, instead of keeping them for another. */
  releaseOnClose?: boolean;
  /** Paint the items' normal pictures too; by default only from a width above 512. */
  normalRelief?: boolean;
  /**
   * The width of the normal picture. Left out, half the colour width, but from 256 to 512; never
   * wider than the picture painted on.
   */
  normalPaint?: number;
};

/**
 * The key stands for the picture when textures are looked up, so another picture needs another
 * key.
 */
export type Tone = { key: string; img: Picture };

/**
 * What `reset` needs to undo the painting. `own` is the same material as `before` if the mesh was
 * already marked as having one to paint on.
 */
type Painted = {
  mesh: Mesh;
  before: MeshStandardMaterial;
  own: MeshStandardMaterial;
  map: Texture | null;
  normalMap: Texture | null;
};

const materialOf = ({ material }: Mesh) => material as MeshStandardMaterial;

/**
 * The main mesh decides; without a picture there, the widest one does.
 */
const basePictureOf = (meshes: Mesh[]): Texture => {
  const pictured = meshes.filter(mesh => materialOf(mesh).map);
  const mesh =
    pictured.find(isMainMesh) ??
    pictured.sort((a, b) => materialOf(b).map!.width - materialOf(a).map!.width)[0];
  if (!mesh) throw new Error('wear: the player has no body picture');
  return materialOf(mesh).map!;
};

/** Paints kit, number, name and face into the one picture of a figure's body. None of them has a mesh. */
export class BodyPaint {
  private readonly player: Object3D;
  private readonly options: PaintOptions;
  private base: Texture | null = null;
  private meshes: Painted[] = [];
  private tone: Tone | null = null;
  /**
   * The keys of the textures now held from the pool, null where none is held. Each is owed back to
   * the pool once.
   */
  private readonly keys: Record<'map' | 'normalMap', string | null> = { map: null, normalMap: null };

  constructor(player: Object3D, options: PaintOptions = {}) {
    this.player = player;
    this.options = options;
  }

  /** Takes effect with the next `paint`. */
  setTone(tone: Tone | null) {
    this.tone = tone;
  }

  paint(unordered: readonly PaintEntry[]) {
    // An untouched body stays as it is while there is nothing to paint. Once begun, an empty list
    // must go on, since it takes the earlier paint off.
    if (!this.base && unordered.length === 0 && !this.tone) return;
    const base = this.base ?? this.start();
    const { tone } = this;
    const { paint = Infinity, normalRelief = paint > 512, normalPaint } = this.options;
    const own = paintSourceOf(base) as Picture;
    const picture = tone?.img ?? own;
    const sized = (width: number) => ({
      width,
      height: Math.round((width * picture.height) / picture.width),
    });
    // A sorted copy, so the caller's list keeps its order. A name that `layerOrder` lacks gets -1
    // and comes first.
    const entries = unordered.toSorted((a, b) => layerOrder.indexOf(a.name) - layerOrder.indexOf(b.name));

    const width = Math.min(paint, picture.width);
    // Whatever changes the drawing must be in this key, or the old texture stays. null shows the
    // body's own picture again.
    const key =
      tone || entries.length > 0 ? [base.uuid, tone?.key, width, entriesKey(entries)].join('|') : null;
    this.show('map', key, {
      ...sized(width),
      draw: canvas => drawBody(canvas, own, tone?.img ?? null, entries),
    });

    const raised = normalRelief && !isLowGraphicsPage() ? entries.filter(({ normalImg }) => normalImg) : [];
    // A colour width of 2048 gives 1024, held to 512; one of 300 gives 150, raised to 256.
    const normalWidth = Math.min(normalPaint ?? clamp(width >> 1, 256, 512), picture.width);
    const normalKey = raised.length > 0 ? `nrm|${normalWidth}|${entriesKey(raised)}` : null;
    this.show('normalMap', normalKey, { ...sized(normalWidth), draw: canvas => drawRelief(canvas, raised) });
    // A material has a single scale for its whole normal picture, so the last raised layer decides
    // for all.
    const { x, y } = raised.at(-1)?.normalScale ?? { x: 1, y: 1 };
    for (const { own } of this.meshes) own.normalScale.set(x, y);
  }

  /** Gives the body its own materials back. The next `paint` starts anew, on whichever body is there then. */
  reset() {
    for (const slot of ['map', 'normalMap'] as const) this.giveBack(slot, null);
    for (const { mesh, before, own, map, normalMap } of this.meshes) {
      Object.assign(own, { map, normalMap, needsUpdate: true });
      // Such a material was on the mesh before, so it gets its textures back but is neither
      // replaced nor freed.
      if (own === before) continue;
      mesh.material = before;
      delete mesh.userData.paintMaterial;
      own.dispose();
    }
    this.meshes = [];
    this.base = null;
  }

  private start(): Texture {
    const candidates = bodyMeshesOf(this.player);
    const base = basePictureOf(candidates);
    for (const mesh of candidates) {
      const before = materialOf(mesh);
      const { map, normalMap } = before;
      // Only meshes whose picture is as large as the base take part; the others keep their
      // materials.
      if (map?.width !== base.width || map.height !== base.height) continue;
      // A copy keeps the paint off other meshes that use the same material.
      const own = mesh.userData.paintMaterial ? before : copyMaterial(before);
      own.userData.paintMaterial = mesh.userData.paintMaterial = true;
      mesh.material = own;
      this.meshes.push({ mesh, before, own, map, normalMap });
    }
    this.base = base;
    return base;
  }

  private show(slot: 'map' | 'normalMap', key: string | null, drawing: Drawing) {
    if (key === this.keys[slot]) return;
    const base = this.base!;
    const make = () => {
      const { flipY, anisotropy, wrapS, wrapT } = base;
      const colorSpace = slot === 'map' ? base.colorSpace : NoColorSpace;
      return Object.assign(new PictureTexture(drawing), { flipY, anisotropy, wrapS, wrapT, colorSpace });
    };
    const texture = key === null ? null : paintTexturePool.take(key, make);
    // The pictures that an idle texture was drawn from may have been freed since.
    texture?.drawFrom(drawing);
    for (const { own } of this.meshes) {
      const next = texture ?? (slot === 'map' ? base : null);
      // The shader depends on whether there is a texture at all, so it is rebuilt when a slot is
      // filled or emptied, not when one picture replaces another.
      if (Boolean(next) !== Boolean(own[slot])) own.needsUpdate = true;
      own[slot] = next;
    }
    // Last, so that the old texture is held until no material here shows it.
    this.giveBack(slot, key);
  }

  private giveBack(slot: 'map' | 'normalMap', next: string | null) {
    const key = this.keys[slot];
    this.keys[slot] = next;
    if (key !== null) paintTexturePool.give(key, !this.options.releaseOnClose);
  }
}
