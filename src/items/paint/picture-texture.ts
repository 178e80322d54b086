import { Texture } from 'three';

export type Drawing = { width: number; height: number; draw(canvas: HTMLCanvasElement): void };

/** A texture that has pixels only on their way to the GPU: they are drawn when it asks, and again should it lose them. */
export class PictureTexture extends Texture<HTMLCanvasElement> {
  drawing: Drawing | null;

  constructor(drawing: Drawing | null = null) {
    super(document.createElement('canvas'));
    this.drawing = drawing;
    this.empty();
    // As a canvas holds its pixels, which spares the upload a pass over all of them. Being opaque, they look the same.
    this.premultiplyAlpha = true;
    this.needsUpdate = true;
    this.onUpdate = () => {
      if (!this.drawing) return;
      this.empty();
      this.userData.gpuUploaded = true;
    };
  }

  override get image(): HTMLCanvasElement {
    if (this.source.data.width === 0) this.redraw();
    return this.source.data;
  }
  override set image(canvas: HTMLCanvasElement) {
    this.drawing = null;
    this.source.data = canvas;
  }

  override get width() {
    return this.drawing?.width ?? this.source.data.width;
  }
  override get height() {
    return this.drawing?.height ?? this.source.data.height;
  }

  /** Drawing it and handing it to the GPU are a frame's work each. */
  drawAhead() {
    if (!this.userData.gpuUploaded && this.source.data.width === 0) this.redraw();
  }

  override copy(other: Texture<HTMLCanvasElement>) {
    this.drawing = other instanceof PictureTexture ? other.drawing : null;
    return super.copy(other);
  }

  override dispose() {
    this.drawing = null;
    this.empty();
    super.dispose();
  }

  private redraw() {
    if (!this.drawing) return;
    const { width, height } = this.drawing;
    this.drawing.draw(Object.assign(this.source.data, { width, height }));
  }

  private empty() {
    Object.assign(this.source.data, { width: 0, height: 0 });
  }
}
