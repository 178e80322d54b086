/*
 * Runs up to four bursts of light at once, each in its own slot of the sprite arrays. `play` fills
 * a slot, and `update` ages it, asks its follower for the place and writes place, size and alpha,
 * until its frames run out and the slot is free again.
 */
import { Vector3 } from 'three';
import { lightSprites } from './lights.ts';
import type { Follow } from './pitch.ts';
import { flashFrameAt } from './tuning.ts';

type Flash = { at: Follow; big: boolean; key?: string; seconds: number };

const mostAtOnce = 4;
const place = new Vector3();

/** The burst of light where an item is used. */
export class FlashSprites {
  private readonly arrays = lightSprites('useitem', mostAtOnce);
  readonly sprites = [this.arrays];
  private readonly flashes: (Flash | null)[] = Array(mostAtOnce).fill(null);

  constructor() {
    this.arrays.colours.fill(1);
    this.clear();
  }

  /** Plays a flash. If one with this key is running, that one starts again. */
  play(at: Follow, { big = false, key }: { big?: boolean; key?: string } = {}) {
    const running = key ? this.flashes.findIndex(flash => flash?.key === key) : -1;
    const slot = running >= 0 ? running : this.flashes.indexOf(null);
    // With all four slots taken, a new flash is dropped.
    if (slot >= 0) this.flashes[slot] = { at, big, key, seconds: 0 };
  }

  update(dt: number) {
    const { positions, colours, sizes } = this.arrays;
    for (let slot = 0; slot < mostAtOnce; slot++) {
      const flash = this.flashes[slot];
      if (flash) flash.seconds += dt;
      const frame = flash && flashFrameAt(flash.seconds, flash.big);
      // A slot has four colour numbers, so slot 2 has its alpha at 11.
      colours[slot * 4 + 3] = frame?.alpha ?? 0;
      if (!frame) {
        this.flashes[slot] = null;
        continue;
      }
      sizes[slot] = frame.size;
      flash.at(place).toArray(positions, slot * 3);
    }
  }

  clear() {
    this.flashes.fill(null);
    // Emptying the slots alone would leave the last alphas showing.
    this.update(0);
  }
}
