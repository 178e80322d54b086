type ArrowPlace = { x: number; y: number; side: boolean };
type Span = { head: { x: number; y: number }; chest: { x: number; y: number } };

/** Places the arrow above the Coach's head when there is room below the task card, otherwise beside the Coach. */
export const placeArrow = ({ head, chest }: Span, arrowHeight: number, cardBottom: number): ArrowPlace => {
  const height = Math.max(chest.y - head.y, 1);
  const fits = head.y - cardBottom >= arrowHeight + 6;
  return fits
    ? { x: head.x, y: head.y - 4, side: false }
    : { x: head.x - 0.55 * height, y: (head.y + chest.y) / 2, side: true };
};
