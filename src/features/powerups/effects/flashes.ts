/*
 * Plays short bursts of light from a fixed pool of four slots, where a slot's index is also its
 * place in the sprite cloud's arrays. play() claims a slot, and update() ages each flash, writes
 * its frame into the arrays and frees the slot when no frame is left. The mesh is visible only
 * while a slot is taken, so update() returns at once when idle.
 */
import { Vector3 } from 'three';
import { SpriteCloud, spriteArrays } from '../../../items/effects/sprite-cloud.ts';
import { itemFxAssets } from './assets.ts';
import type { Follow } from './pitch.ts';
import { flashFrameAt } from './tuning.ts';

type Flash = { at: Follow; big: boolean; key?: string; seconds: number };

const mostAtOnce = 4;
const place = new Vector3();

/** The burst of light where an item is used. */
export class FlashSprites {
  readonly cloud = new SpriteCloud(spriteArrays(mostAtOnce), null, {
    name: 'flashes',
    order: 6,
    groundFade: 0.1,
  });
  private readonly flashes: (Flash | null)[] = Array(mostAtOnce).fill(null);

  constructor() {
    this.cloud.arrays.colours.fill(1);
    this.clear();
  }

  /** One with the key of a running flash starts that again. */
  play(at: Follow, { big = false, key }: { big?: boolean; key?: string } = {}) {
    const texture = itemFxAssets.pictures.get('useitem');
    const running = key ? this.flashes.findIndex(flash => flash?.key === key) : -1;
    // A full pool gives -1, so a new flash is dropped and the four running ones play on.
    const slot = running >= 0 ? running : this.flashes.indexOf(null);
    if (!texture || slot < 0) return;
    this.flashes[slot] = { at, big, key, seconds: 0 };
    this.cloud.setTexture(texture);
    this.cloud.mesh.visible = true;
  }

  update(dt: number) {
    const { cloud, flashes } = this;
    if (!cloud.mesh.visible) return;
    const { positions, colours, sizes } = cloud.arrays;
    flashes.forEach((flash, slot) => {
      if (flash) flash.seconds += dt;
      const frame = flash && flashFrameAt(flash.seconds, flash.big);
      // Alpha is the last of a slot's four colour numbers, so slot 2 writes index 11. A finished
      // flash must get 0 here, or its last frame would stay in the arrays.
      colours[slot * 4 + 3] = frame?.alpha ?? 0;
      if (!frame) {
        flashes[slot] = null;
        return;
      }
      sizes[slot] = frame.size;
      flash.at(place).toArray(positions, slot * 3);
    });
    cloud.mesh.visible = flashes.some(Boolean);
    cloud.upload();
  }

  clear() {
    this.flashes.fill(null);
    this.cloud.mesh.visible = false;
  }
}
