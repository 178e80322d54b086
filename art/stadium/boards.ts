// The boards round the pitch, in two colours of the place. Every sponsor is made up.
import { block } from '../tools/coated/forms.ts';
import { all } from '../tools/coated/shape.ts';
import type { Picture } from '../tools/gltf.ts';
import { emptyMesh, type Mesh, merge, place } from '../tools/mesh.ts';
import { rect, times } from '../tools/pen/marks.ts';
import { letters, svg, webpOfSvg } from '../tools/picture.ts';
import { masonry } from './masonry.ts';
import type { Theme } from './theme.ts';

export type Boards = {
  ground: string;
  ink: string;
  /** the sign of the place: an SVG path within 100 by 100, whose inner outlines are holes */
  sign: string;
  sponsors: [string, string];
};

const [panelWidth, panelHeight, panelMetres] = [512, 128, 3.85];

/** Panels one below the other: a plain one, a faint row of signs, a sponsor, a bold row, the other sponsor. */
const panelCount = 5;

export const boardsPicture = async ({
  boards: { ground, ink, sign, sponsors },
  stands,
}: Theme): Promise<Picture> => {
  const signAt = (x: number, scale: number) =>
    `<path d="${sign}" fill-rule="evenodd" transform="translate(${x} 64) scale(${scale}) translate(-50 -50)"/>`;
  const signs =
    times(3, k => signAt((k + 0.5) * (panelWidth / 3), 0.84)) +
    times(4, k => signAt((k * panelWidth) / 3, 0.26));
  const named = (name: string) => signAt(66, 0.7) + letters(name, { x: 302, y: 86, size: 68, maxWidth: 360 });
  const panels = ['', signs, named(sponsors[0]), signs, named(sponsors[1])].map(
    (drawn, k) => `<svg y="${k * panelHeight}" width="${panelWidth}" height="${panelHeight}">
      ${rect(ground, 0, 0, panelWidth, panelHeight)}<g opacity="${k ? 0.5 : 0.25}">${masonry(stands.masonry, panelWidth)}</g>
      <g fill="${ink}" opacity="${k > 1 ? 0.88 : [0.3, 0.42][k]}">${drawn}${rect(ink, 0, 6, panelWidth, 3)}${rect(ink, 0, 119, panelWidth, 3)}</g></svg>`,
  );
  return {
    name: 'boards',
    bytes: await webpOfSvg(svg({ width: panelWidth, height: panelHeight * panelCount }, ...panels), 90),
  };
};

const [height, thick] = [1.09, 0.32];

/** The first is the block that the match's own rules bounce balls off: z -6.08 to -6.4, 1.09 high. */
export const boardRows = [
  { x: 0, z: -6.24, turn: 0, long: 43.4 },
  { x: 0, z: 79.65, turn: 180, long: 43.4 },
  { x: -21.56, z: 36.7, turn: 90, long: 85.4 },
  { x: 21.56, z: 36.7, turn: -90, long: 85.4 },
];

export const boardFrames = ({ stands }: Theme) =>
  all(
    ...boardRows.map(({ x, z, turn, long }) =>
      block(long, height + 0.1, thick, stands.trim, { bevel: 0.03 })
        .turn(turn)
        .at(x, -0.1, z),
    ),
  );

export const boardPanels = (): Mesh =>
  merge(
    ...boardRows.map(({ x, z, turn, long }, row) => {
      const count = Math.round(long / panelMetres);
      const mesh = emptyMesh();
      for (let k = 0; k < count; k++) {
        // Nothing straight behind the goal, and no letters beside it, so that ball and keeper stand out.
        const fromGoal = row === 0 ? Math.abs(k - (count - 1) / 2) : count;
        const panel = fromGoal < 2 ? 0 : fromGoal < 3 ? 1 : [2, 3, 4, 3][k % 4];
        for (const corner of [0, 1, 2, 3]) {
          const [u, v] = [corner % 2, corner >> 1];
          mesh.positions.push(((k + u) / count - 0.5) * long, v ? 0.02 : height - 0.08, thick / 2 + 0.012);
          mesh.normals.push(0, 0, 1);
          mesh.uvs.push(u, (panel + 0.01 + v * 0.98) / panelCount);
        }
        mesh.triangles.push(...[0, 2, 1, 1, 2, 3].map(corner => k * 4 + corner));
      }
      return place(mesh, { at: [x, 0, z], turnDeg: [0, turn, 0] });
    }),
  );
