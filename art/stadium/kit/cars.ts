import { block, board, disc, drum, pane } from '../../tools/coated/forms.ts';
import { all, type Coat } from '../../tools/coated/shape.ts';

/** A round little car, four metres long, seen from its side. */
export const car = (paint: Coat, glass = '#BFE2F4') => {
  const wheel = all(
    drum(0.45, 1.9, '#22252E', { sides: 8 }).tip(90).at(0, 0, -0.95),
    disc(0.22, '#C9D0DC', { sides: 8 }).at(0, 0, 0.97),
  );
  return all(
    board([-2, 0.35, 2, 0.35, 2, 0.9, 1.8, 1.15, 1.05, 1.25, 0.6, 2, -1, 2, -1.5, 1.25, -2, 1.1], 1.7, paint),
    board([-1.25, 1.3, 0.85, 1.3, 0.5, 1.87, -0.92, 1.87], 1.76, glass),
    pane(0.12, 0.6, paint).at(-0.2, 1.28, 0.9),
    wheel.at(1.2, 0.45).paired(),
    block(4.2, 0.16, 1.5, '#C9D0DC').up(0.4),
  );
};
