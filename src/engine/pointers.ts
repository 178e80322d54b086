/** Whether a finger or mouse button is down, or was since the last frame. */
export const trackPointers = () => {
  const down = new Set<number>();
  let touched = false;
  const release = ({ pointerId }: PointerEvent) => down.delete(pointerId);
  const reset = () => {
    down.clear();
    touched = true;
  };

  addEventListener(
    'pointerdown',
    ({ pointerId }) => {
      down.add(pointerId);
      touched = true;
    },
    true,
  );
  addEventListener('pointerup', release, true);
  addEventListener('pointercancel', release, true);
  addEventListener('blur', reset);

  return {
    reset,
    takeBusy() {
      const busy = touched || down.size > 0;
      touched = false;
      return busy;
    },
  };
};
