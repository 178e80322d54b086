import { Texture } from 'three';

export type Drawing = { width: number; height: number; draw(canvas: HTMLCanvasElement): Iterator<void> };

/** A texture that has pixels only on their way to the GPU: they are drawn when it asks, and again should it lose them. */
export class PictureTexture extends Texture<HTMLCanvasElement> {
  private drawing: Drawing | null;
  /** What is left of a drawing that has been begun. */
  private steps: Iterator<void> | null = null;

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
    while (this.drawStep());
    return this.source.data;
  }
  override set image(canvas: HTMLCanvasElement) {
    this.drawing = this.steps = null;
    this.source.data = canvas;
  }

  override get width() {
    return this.drawing?.width ?? this.source.data.width;
  }
  override get height() {
    return this.drawing?.height ?? this.source.data.height;
  }

  /** The same picture, from sources that are still there. */
  drawFrom(drawing: Drawing) {
    this.drawing = drawing;
    if (this.steps) this.empty();
  }

  /** Drawn whole when the GPU asks, it would hold up that frame. Does a part; false once nothing is left. */
  drawAhead(): boolean {
    return !this.userData.gpuUploaded && this.drawStep();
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

  private drawStep(): boolean {
    const { drawing, source } = this;
    if (drawing && source.data.width === 0) {
      this.steps = drawing.draw(Object.assign(source.data, { width: drawing.width, height: drawing.height }));
    }
    if (this.steps?.next().done) this.steps = null;
    return this.steps !== null;
  }

  private empty() {
    this.steps = null;
    Object.assign(this.source.data, { width: 0, height: 0 });
  }
}
