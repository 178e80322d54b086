/**
 * Draws a part of a page only when something that it shows has changed, because a redraw during a tap would
 * replace the button under the finger. `const drawPrice = whenChanged(({ price }: State) => [price], ({ price })
 * => …); drawPrice(state);`
 */
export const whenChanged = <State>(shows: (state: State) => unknown[], draw: (state: State) => void) => {
  let drawn: unknown[] = [];
  return (state: State) => {
    const next = shows(state);
    if (next.length === drawn.length && next.every((one, index) => one === drawn[index])) return;
    drawn = next;
    draw(state);
  };
};
