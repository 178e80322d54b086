// What is painted on the chest: planks with an inlaid frame outside, and a quilted lining under the lid.
import { CanvasTexture, SRGBColorSpace } from 'three';

const [width, height] = [256, 128];

const paint = (draw: (pen: CanvasRenderingContext2D) => void) => {
  const canvas = document.createElement('canvas');
  canvas.width = width;
  canvas.height = height;
  const pen = canvas.getContext('2d');
  if (pen) draw(pen);
  const texture = new CanvasTexture(canvas);
  texture.colorSpace = SRGBColorSpace;
  texture.anisotropy = 4;
  return texture;
};

const line = (pen: CanvasRenderingContext2D, colour: string, thick: number, ...points: number[]) => {
  pen.strokeStyle = colour;
  pen.lineWidth = thick;
  pen.beginPath();
  for (let i = 0; i < points.length; i += 2) pen.lineTo(points[i], points[i + 1]);
  pen.stroke();
};

/** Planks that are lighter at the top, with a thin frame in the lighter colour. */
export const paintPlanks = (colour: string, lighter: string, planks: number) =>
  paint(pen => {
    pen.fillStyle = colour;
    pen.fillRect(0, 0, width, height);
    const light = pen.createLinearGradient(0, 0, 0, height);
    light.addColorStop(0, lighter);
    light.addColorStop(1, colour);
    pen.fillStyle = light;
    pen.globalAlpha = 0.5;
    pen.fillRect(0, 0, width, height);
    pen.globalAlpha = 1;
    for (let plank = 1; plank < planks; plank++) {
      const y = (plank * height) / planks;
      line(pen, 'rgb(0 0 0 / 0.5)', 5, 0, y, width, y);
      line(pen, 'rgb(255 255 255 / 0.25)', 3, 0, y + 4, width, y + 4);
    }
    pen.strokeStyle = lighter;
    pen.lineWidth = 5;
    pen.lineJoin = 'round';
    pen.strokeRect(14, 16, width - 28, height - 32);
  });

/** Velvet that is stitched in diamonds, with a button at each crossing. */
export const paintLining = (colour: string) =>
  paint(pen => {
    pen.fillStyle = colour;
    pen.fillRect(0, 0, width, height);
    const step = 32;
    for (let x = -height; x < width + height; x += step) {
      line(pen, 'rgb(0 0 0 / 0.32)', 4, x, 0, x + height, height);
      line(pen, 'rgb(0 0 0 / 0.32)', 4, x, height, x + height, 0);
    }
    pen.fillStyle = 'rgb(255 255 255 / 0.75)';
    for (let y = 0; y <= height; y += step / 2)
      for (let x = y % step; x <= width; x += step) {
        pen.beginPath();
        pen.arc(x, y, 3, 0, 7);
        pen.fill();
      }
  });
