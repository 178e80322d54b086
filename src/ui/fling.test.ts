import { expect, it, vi } from 'vitest';
import { dragFling } from './fling.ts';

vi.stubGlobal('cancelAnimationFrame', () => {});

it('lets go of a list when the mouse button was released beside it', () => {
  const list = Object.assign(new EventTarget(), { scrollTop: 100, hasPointerCapture: () => false });
  dragFling(list as unknown as HTMLElement);
  const mouse = (kind: string, clientY: number, buttons: number) =>
    list.dispatchEvent(
      Object.assign(new Event(kind), { pointerId: 1, pointerType: 'mouse', button: 0, buttons, clientY }),
    );
  mouse('pointerdown', 50, 1);
  mouse('pointermove', 48, 1);
  expect(list.scrollTop).toBe(102);
  mouse('pointermove', 10, 0);
  mouse('pointermove', 30, 0);
  expect(list.scrollTop).toBe(102);
});
