import { Texture } from 'three';

export type Drawing = { width: number; height: number; draw(canvas: HTMLCanvasElement): Iterator<void> };

/**
 * A texture that keeps no pixels in memory. It is drawn when the GPU asks for it, and again if the GPU loses it.
 */
export class PictureTexture extends Texture<HTMLCanvasElement> {
  private drawing: Drawing | null;
  /** The steps that are left of a drawing that has been begun. */
  private steps: Iterator<void> | null = null;

  constructor(drawing: Drawing | null = null) {
    super(document.createElement('canvas'));
    this.drawing = drawing;
    this.empty();
    // A canvas holds its pixels like this, so they needn't be converted for the GPU. The picture is opaque and
    // looks the same.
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

  /** Draws the same picture from other sources, in case the first ones have been freed. */
  drawFrom(drawing: Drawing) {
    this.drawing = drawing;
    if (this.steps) this.empty();
  }

  /**
   * Draws a part ahead, since drawing everything when the GPU asks would hold up that frame. Returns false once
   * nothing is left.
   */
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
