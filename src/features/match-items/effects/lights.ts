import { CanvasTexture, SRGBColorSpace, type Texture } from 'three';
import { type SpriteArrays, SpriteCloud, spriteArrays } from '../../../items/effects/sprite-cloud.ts';
import { h } from '../../../ui/element.ts';
import { itemFxAssets } from './assets.ts';

const pictures = ['fire', 'fire-big', 'spark', 'hitball', 'useitem', 'drinks', 'mooncake'] as const;
export type LightPicture = (typeof pictures)[number];

const cellsAcross = 3;
const cellPx = 128;

/** Sprites for `Lights` to draw. */
export const lightSprites = (picture: LightPicture, count: number) =>
  spriteArrays(count, pictures.indexOf(picture));

/** Draws all flames, sparks, flashes and auras in one go, which works because light adds up in any order. */
export class Lights {
  readonly sheet: Texture;
  readonly cloud: SpriteCloud;
  private readonly canvas = h('canvas', { width: cellsAcross * cellPx, height: cellsAcross * cellPx });
  private readonly painted = new Set<LightPicture>();

  constructor(sprites: readonly SpriteArrays[]) {
    this.sheet = Object.assign(new CanvasTexture(this.canvas), { colorSpace: SRGBColorSpace });
    this.cloud = new SpriteCloud(sprites, this.sheet, {
      name: 'lights',
      order: 5,
      groundFade: 0.12,
      cellsAcross,
    });
    this.cloud.mesh.visible = false;
  }

  /** Puts the pictures that are loaded by now on the sheet. Sprites whose picture is missing show nothing. */
  paint() {
    if (this.painted.size === pictures.length) return;
    pictures.forEach((name, cell) => {
      const picture = itemFxAssets.pictures.get(name)?.image as CanvasImageSource | undefined;
      if (!picture || this.painted.has(name)) return;
      const [column, row] = [cell % cellsAcross, cellsAcross - 1 - Math.floor(cell / cellsAcross)];
      this.canvas.getContext('2d')?.drawImage(picture, column * cellPx, row * cellPx, cellPx, cellPx);
      this.painted.add(name);
      this.sheet.needsUpdate = true;
    });
  }

  /** To be called after all sprites have moved. */
  update() {
    this.paint();
    this.cloud.mesh.visible = this.cloud.upload() > 0;
  }
}
