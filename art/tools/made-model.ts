import { readFileSync } from 'node:fs';
import { Texture } from 'three';
import { type GLTF, GLTFLoader } from 'three/addons/loaders/GLTFLoader.js';
import { madeFile } from '../make.ts';

/**
 * For tests: a model of `public/models/` as the game's loader reads it, with empty pictures, since nothing decodes them
 * here.
 */
export const loadMade = async (path: string): Promise<GLTF> => {
  const loader = new GLTFLoader();
  loader.register(parser => ({
    name: 'plain-pictures',
    loadTexture: async index => {
      const { name, source } = parser.json.textures[index];
      const texture = new Texture();
      texture.name = name ?? parser.json.images[source]?.name;
      parser.associations.set(texture, { textures: index });
      return texture;
    },
  }));
  const { buffer, byteOffset, byteLength } = readFileSync(await madeFile(`models/${path}`));
  return loader.parseAsync(buffer.slice(byteOffset, byteOffset + byteLength) as ArrayBuffer, '');
};

/** The files of a model's pictures, by name. */
export const picturesOf = async ({ parser }: GLTF): Promise<Record<string, Uint8Array>> => {
  const images: { name: string; bufferView: number }[] = parser.json.images;
  const files = images.map(async ({ name, bufferView }) => {
    const bytes: ArrayBuffer = await parser.getDependency('bufferView', bufferView);
    return [name, new Uint8Array(bytes)];
  });
  return Object.fromEntries(await Promise.all(files));
};
