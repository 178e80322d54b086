// The pen that every flat picture is drawn with. Each function returns a piece of SVG, and pieces are joined with `+`.
// A mark takes its colour first, then x, y and its size; whatever else it can have stands in a record at the end:
//   disc('#fff', 10, 5, 3) + star('#ffd84a', 10, 5, 2, { points: 6, turn: 30 })
// x runs to the right and y down. Turns are in degrees, with the clock.

export type Point = readonly [x: number, y: number];

export const rect = (
  colour: string,
  x: number,
  y: number,
  width: number,
  height: number,
  { round = 0 } = {},
) =>
  `<rect x="${x}" y="${y}" width="${width}" height="${height}"${round ? ` rx="${round}"` : ''} fill="${colour}"/>`;

export const disc = (colour: string, x: number, y: number, radius: number) =>
  `<circle cx="${x}" cy="${y}" r="${radius}" fill="${colour}"/>`;

/** `across` and `down` are radii. */
export const oval = (
  colour: string,
  x: number,
  y: number,
  across: number,
  down: number,
  { turn = 0 } = {},
): string =>
  turn
    ? placed({ x, y, turn }, oval(colour, 0, 0, across, down))
    : `<ellipse cx="${x}" cy="${y}" rx="${across}" ry="${down}" fill="${colour}"/>`;

export const ring = (colour: string, x: number, y: number, radius: number, { width }: { width: number }) =>
  `<circle cx="${x}" cy="${y}" r="${radius}" fill="none" stroke="${colour}" stroke-width="${width}"/>`;

/** Fills an outline that is written as SVG writes it. */
export const path = (colour: string, d: string) => `<path d="${d}" fill="${colour}"/>`;

/** A line with round ends and corners. */
export const line = (colour: string, width: number, d: string) =>
  `<path d="${d}" fill="none" stroke="${colour}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round"/>`;

/** A line that ends as if it were cut off. */
export const bluntLine = (colour: string, width: number, d: string) =>
  `<path d="${d}" fill="none" stroke="${colour}" stroke-width="${width}" stroke-linejoin="round"/>`;

/** A filled outline with a line along it. */
export const outlined = (colour: string, edge: string, width: number, d: string) =>
  path(colour, d) + line(edge, width, d);

export const polygonPath = (points: readonly Point[]) => `M${points.map(([x, y]) => `${x} ${y}`).join('L')}Z`;

export const polygon = (colour: string, ...points: Point[]) => path(colour, polygonPath(points));

/** `inner` is how far the corners between the points lie from the middle, as a share of the radius. */
export type StarForm = { points?: number; inner?: number; turn?: number };

export const starPath = (
  x: number,
  y: number,
  radius: number,
  { points = 5, inner = 0.382, turn = 0 }: StarForm = {},
) =>
  polygonPath(
    Array.from({ length: points * 2 }, (_, corner): Point => {
      const angle = (Math.PI * corner) / points + (turn * Math.PI) / 180;
      const far = corner % 2 ? radius * inner : radius;
      return [x + Math.sin(angle) * far, y - Math.cos(angle) * far];
    }),
  );

export const star = (colour: string, x: number, y: number, radius: number, form?: StarForm) =>
  path(colour, starPath(x, y, radius, form));

// --- Whole drawings -------------------------------------------------------------------------------------------------

type Place = { x?: number; y?: number; scale?: number | Point; turn?: number };

/** Scales a drawing, then turns it, then moves it. */
export const placed = ({ x = 0, y = 0, scale = 1, turn = 0 }: Place, ...drawing: string[]) =>
  `<g transform="translate(${x} ${y}) rotate(${turn}) scale(${[scale].flat().join(' ')})">${drawing.join('')}</g>`;

/** With its mirror image on the other side of x = 0. */
export const twice = (...drawing: string[]) =>
  `${drawing.join('')}<g transform="scale(-1 1)">${drawing.join('')}</g>`;

export const times = (count: number, draw: (index: number) => string) =>
  Array.from({ length: count }, (_, index) => draw(index)).join('');

/** Repeats a drawing evenly round 0 0. */
export const around = (count: number, drawing: string) =>
  times(count, index => placed({ turn: (360 * index) / count }, drawing));

export const faint = (opacity: number, ...drawing: string[]) =>
  `<g opacity="${opacity}">${drawing.join('')}</g>`;

/** Draws a line along the edge of each mark. */
export const lined = (colour: string, width: number, ...drawing: string[]) =>
  `<g stroke="${colour}" stroke-width="${width}" stroke-linejoin="round">${drawing.join('')}</g>`;

/** Like `lined`, but with sharp corners. */
export const sharplyLined = (colour: string, width: number, ...drawing: string[]) =>
  `<g stroke="${colour}" stroke-width="${width}">${drawing.join('')}</g>`;

/** Like `lined`, but the mark hides the inner half of its line. */
export const edged = (colour: string, width: number, ...drawing: string[]) =>
  `<g stroke="${colour}" stroke-width="${width}" stroke-linejoin="round" paint-order="stroke">${drawing.join('')}</g>`;

/** Breaks up lines: `4 2` is 4 long and 2 apart. */
export const dashed = (lengths: string, ...drawing: string[]) =>
  `<g stroke-dasharray="${lengths}">${drawing.join('')}</g>`;

/** Shows only what lies inside an outline. */
export const inside = (id: string, d: string, ...drawing: string[]) =>
  `<clipPath id="${id}"><path d="${d}"/></clipPath><g clip-path="url(#${id})">${drawing.join('')}</g>`;

/** Sends a drawing through a filter that stands beside it. */
export const filtered = (id: string, ...drawing: string[]) =>
  `<g filter="url(#${id})">${drawing.join('')}</g>`;
