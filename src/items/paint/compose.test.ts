/*
 * Runs drawBody to its end on a stub canvas that stands in for every picture, and checks what is
 * drawn and that no pixels are written back.
 */
import { afterEach, expect, it, vi } from 'vitest';
import { drawBody } from './compose.ts';

afterEach(() => {
  vi.unstubAllGlobals();
});

it('paints eyes as they are where the browser hides what a canvas shows, and never its noise', () => {
  const pen = {
    canvas: { width: 256, height: 256 },
    fillRect() {},
    drawImage: vi.fn(),
    putImageData: vi.fn(),
    // Bytes of 200 fail the test for near-black (below 16) in canReadPixels, so drawBody doesn't
    // fit the eyes to the tone.
    getImageData: (_x: number, _y: number, width: number, height: number) => ({
      data: new Uint8ClampedArray(width * height * 4).fill(200),
      width,
      height,
    }),
  };
  const size = { width: 256, height: 256 };
  const picture = () => ({ ...size, getContext: () => pen }) as unknown as HTMLCanvasElement;
  vi.stubGlobal('document', { createElement: picture });
  const [own, tone, eyes] = [picture(), picture(), picture()];
  // A generator paints nothing until its steps are taken.
  Array.from(drawBody(picture(), own, tone, [{ name: 'layer_eyes', id: 'eyes-001', img: eyes }]));
  const drawn = pen.drawImage.mock.calls.map(([image]) => image);
  expect([drawn[0] === tone, drawn[1] === eyes, drawn.length]).toEqual([true, true, 2]);
  expect(pen.putImageData).not.toHaveBeenCalled();
});
