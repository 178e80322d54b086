/*
 * Shares one texture among all effects that lease the same picture, and counts its users. A lease
 * joins the entry of that name or starts loading one.
 */
import type { Texture } from 'three';
import { packPicture } from '../../net/content/pack-files.ts';
import { once } from '../models/lease-pool.ts';
import { effectsFolder } from './definitions.ts';
import { textureOfPicture } from './sprite-cloud.ts';

type Entry = { texture: Promise<Texture>; users: number };

const entries = new Map<string, Entry>();

/**
 * Deletes the name only while it still leads to this entry, since a later lease may have put a new
 * one there.
 */
const forget = (name: string, entry: Entry) => entries.get(name) === entry && entries.delete(name);

const load = (name: string): Entry => {
  const texture = packPicture(`${effectsFolder}/${name}.webp`).then(textureOfPicture, () => {
    // The next lease then tries again instead of getting the same failure.
    forget(name, entry);
    throw new Error(`no picture ${name}`);
  });
  const entry: Entry = { texture, users: 0 };
  entries.set(name, entry);
  return entry;
};

/** Takes a texture that effects share. It is freed when the last of them has released it. */
export const leaseFxTexture = (name: string) => {
  const entry = entries.get(name) ?? load(name);
  entry.users += 1;
  const release = once(() => {
    if (--entry.users > 0) return;
    forget(name, entry);
    // The last user may leave before the picture has arrived.
    entry.texture.then(
      texture => texture.dispose(),
      () => {}, // Nothing to free.
    );
  });
  return { texture: entry.texture, release };
};
