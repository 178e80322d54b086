import {
  ClampToEdgeWrapping,
  LinearFilter,
  LinearMipmapLinearFilter,
  RepeatWrapping,
  SRGBColorSpace,
  Texture,
} from 'three';
import { assetUrl } from '../../net/content/assets.ts';

let loaded: Texture | null = null;
let waiting: ((texture: Texture) => void)[] | null = null;

const loadImage = async () => {
  const image = new Image();
  image.crossOrigin = 'anonymous';
  image.decoding = 'async';
  image.src = await assetUrl('models/crowd/shared-fans.webp');
  await image.decode();
  return image;
};

const textureOf = (image: HTMLImageElement) => {
  const texture = new Texture(
    image,
    Texture.DEFAULT_MAPPING,
    RepeatWrapping,
    ClampToEdgeWrapping,
    LinearFilter,
    LinearMipmapLinearFilter,
  );
  texture.name = 'shared-fans';
  texture.flipY = false;
  texture.colorSpace = SRGBColorSpace;
  texture.anisotropy = 4;
  texture.needsUpdate = true;
  return texture;
};

/**
 * Returns the picture of fans that all stadiums share. While it is loading that is null, and `onReady` gets it
 * later.
 */
export const sharedFansTexture = (onReady: (texture: Texture) => void): Texture | null => {
  if (loaded || typeof Image === 'undefined') return loaded;
  if (waiting) {
    waiting.push(onReady);
    return null;
  }
  waiting = [onReady];
  loadImage().then(
    image => {
      loaded = textureOf(image);
      for (const tell of waiting ?? []) tell(loaded);
      waiting = null;
    },
    () => {
      waiting = null; // The stadium's own picture goes on showing; the next stadium tries again.
    },
  );
  return null;
};
