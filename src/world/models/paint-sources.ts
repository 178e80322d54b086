import type { Texture } from 'three';
import type { GLTF } from 'three/addons/loaders/GLTFLoader.js';
import { currentKtx2MaxEdge, isTrimmedModelPath } from './decoders.ts';

/**
 * Plain pictures of compressed textures. Figures are painted on, and the pixels of a compressed texture can't be
 * read, so its file holds a plain picture too. All textures that are cut from one image share its picture.
 */
const paintSources = new WeakMap<Texture['source'], ImageBitmap>();

const asStored: ImageBitmapOptions = { colorSpaceConversion: 'none' };

/** Decodes a picture, made smaller where its longer edge is above `edge`. */
export const decodeImageCapped = async (
  blob: Blob,
  edge: number = currentKtx2MaxEdge() ?? Infinity,
): Promise<ImageBitmap> => {
  const picture = await createImageBitmap(blob, asStored);
  const { width, height } = picture;
  const longest = Math.max(width, height);
  if (longest <= edge) return picture;
  const fitted = (size: number) => Math.max(1, Math.round((size * edge) / longest));
  const smaller = await createImageBitmap(picture, {
    ...asStored,
    resizeWidth: fitted(width),
    resizeHeight: fitted(height),
    resizeQuality: 'high',
  });
  picture.close();
  return smaller;
};

export const keepPaintSources = async ({ parser }: Pick<GLTF, 'parser'>, path: string) => {
  const views: Record<string, number> | undefined = parser.json.extras?.ktx2PaintSources;
  if (!views) return;
  const edge = isTrimmedModelPath(path) ? currentKtx2MaxEdge() : Infinity;
  const decoded = new Map<number, Promise<ImageBitmap>>();
  const pictureIn = (view: number) => {
    const known = decoded.get(view);
    if (known) return known;
    const picture = parser
      .getDependency('bufferView', view)
      .then((bytes: ArrayBuffer) => decodeImageCapped(new Blob([bytes], { type: 'image/webp' }), edge));
    decoded.set(view, picture);
    return picture;
  };
  await Promise.all(
    Object.entries(views).map(async ([texture, view]) => {
      const [painted, picture]: [Texture | null, ImageBitmap] = await Promise.all([
        parser.getDependency('texture', Number(texture)),
        pictureIn(view),
      ]);
      if (painted && picture) paintSources.set(painted.source, picture);
    }),
  );
};

/** The pixels to paint on: the picture that the texture brought along, else its own image. */
export const paintSourceOf = (texture: Texture) => paintSources.get(texture.source) ?? texture.image;

export const takePaintSource = (texture: Texture): ImageBitmap | null => {
  const picture = paintSources.get(texture.source) ?? null;
  paintSources.delete(texture.source);
  return picture;
};
