// Draws a body's pictures from their layers.
import { eraseFeature, fitFeature, restoreFeatures, smallestFace } from './face-features.ts';
import { faceQuarter, type PaintEntry, type Picture, paintLayers, pixelsOf, type Share } from './layers.ts';

const whole: Share = [0, 0, 1, 1];
const flatNormal = 'rgb(128, 128, 255)';

/** Keeps the canvas off the GPU, because reading pixels back from there holds up the frame. */
const penOf = (canvas: HTMLCanvasElement) => canvas.getContext('2d', { willReadFrequently: true })!;

let readable: boolean | null = null;

/** Browsers that guard against tracking may give random pixels in place of those that were drawn. */
const canReadPixels = () => {
  if (readable === null) {
    const pen = penOf(Object.assign(document.createElement('canvas'), { width: 4, height: 4 }));
    pen.fillRect(0, 0, 4, 4);
    // Some only add a little noise, which nobody sees.
    readable = pen.getImageData(0, 0, 4, 4).data.every((value, at) => at % 4 === 3 || value < 16);
  }
  return readable;
};

const draw = (pen: CanvasRenderingContext2D, picture: Picture, share: Share) => {
  // A picture that was freed since has no size, and drawing it would throw.
  if (picture.width > 0) pen.drawImage(picture, ...pixelsOf(share, pen.canvas));
};

/** Reads pictures at the size of the face. */
const faceReader = (width: number, height: number) => {
  const scratch = Object.assign(document.createElement('canvas'), { width, height });
  const pen = penOf(scratch);
  return {
    read(picture: Picture, share: Share) {
      pen.clearRect(0, 0, width, height);
      if (picture.width > 0) pen.drawImage(picture, ...pixelsOf(share, picture), 0, 0, width, height);
      return pen.getImageData(0, 0, width, height);
    },
    free: () => Object.assign(scratch, { width: 0, height: 0 }),
  };
};

/** The face of each body without eyes and mouth, by its width in pixels. It is the same for every figure. */
const plainFaces = new WeakMap<Picture, Map<number, ImageData>>();

const plainFaceOf = (body: Picture, width: number, reader: ReturnType<typeof faceReader>) => {
  const sizes = plainFaces.get(body) ?? new Map<number, ImageData>();
  plainFaces.set(body, sizes);
  if (!sizes.has(width)) {
    const plain = reader.read(body, faceQuarter);
    eraseFeature(plain, 'eyes');
    eraseFeature(plain, 'mouth');
    sizes.set(width, plain);
  }
  return sizes.get(width)!;
};

const featureOf = ({ name }: PaintEntry) =>
  name === 'layer_eyes' ? 'eyes' : name === 'layer_mouth' ? 'mouth' : null;

/**
 * Makes a canvas do its work now. It only notes what is drawn on it until somebody reads a pixel, and would then
 * do it all at once.
 */
const settle = (pen: CanvasRenderingContext2D) => void pen.getImageData(0, 0, 1, 1);

/**
 * Paints a body's picture and pauses after each layer. `entries` stand in the order of painting; `tone` takes the
 * place of the body's own picture.
 */
export function* drawBody(
  canvas: HTMLCanvasElement,
  own: Picture,
  tone: Picture | null,
  entries: readonly PaintEntry[],
) {
  const pen = penOf(canvas);
  const [x, y, width, height] = pixelsOf(faceQuarter, canvas).map(Math.round);
  const detailed = Math.min(width, height) >= smallestFace && canReadPixels();
  const face = () => pen.getImageData(x, y, width, height);
  draw(pen, tone ?? own, whole);
  yield settle(pen);

  const fitted = tone && detailed ? entries.filter(featureOf) : [];
  if (fitted.length > 0) {
    const reader = faceReader(width, height);
    const [toned, plain] = [face(), plainFaceOf(own, width, reader)];
    for (const entry of fitted) fitFeature(toned, plain, reader.read(entry.img, whole), featureOf(entry)!);
    pen.putImageData(toned, x, y);
    reader.free();
    yield;
  }

  for (const entry of entries.filter(entry => !fitted.includes(entry))) {
    const bare = entry.name === 'layer_face' && detailed ? face() : null;
    draw(pen, entry.img, paintLayers[entry.name]);
    yield settle(pen);
    if (!bare) continue;
    const painted = face();
    restoreFeatures(painted, bare);
    pen.putImageData(painted, x, y);
    yield;
  }
}

export function* drawRelief(canvas: HTMLCanvasElement, entries: readonly PaintEntry[]) {
  const pen = penOf(canvas);
  pen.fillStyle = flatNormal;
  pen.fillRect(0, 0, canvas.width, canvas.height);
  for (const { name, normalImg } of entries) if (normalImg) draw(pen, normalImg, paintLayers[name]);
  yield settle(pen);
}
