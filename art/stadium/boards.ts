// Advertising boards round the pitch. Every sponsor is made up.
import type { Picture } from '../tools/gltf.ts';
import { emptyMesh, type Mesh, merge, place, type Vec2, type Vec3 } from '../tools/mesh.ts';
import { letters, svg, webpOfSvg } from '../tools/picture.ts';
import { face, type Line, ribbon } from './ribbon.ts';

const [panelWidth, panelHeight, columns, rows] = [512, 128, 2, 4];
const panelMetres = 4;
const panelCount = columns * rows;

type Sponsor = { name: string; ground: string; ink: string; sign: (ink: string) => string };

const sponsors: Sponsor[] = [
  {
    name: 'FRUPPI',
    ground: '#FF5A3C',
    ink: '#FFFFFF',
    sign: ink =>
      `<circle cx="62" cy="70" r="34" fill="${ink}"/><circle cx="62" cy="70" r="25" fill="#FFB52E"/><path d="M62 45v50M37 70h50M44 52l36 36M80 52l-36 36" stroke="${ink}" stroke-width="5"/><path d="M62 38q4-20 26-18q-4 18-26 18" fill="#58C04E"/>`,
  },
  {
    name: 'Brummbus',
    ground: '#1F6FE0',
    ink: '#FFFFFF',
    sign: ink =>
      `<rect x="20" y="36" width="86" height="48" rx="15" fill="${ink}"/><rect x="30" y="45" width="18" height="18" rx="4" fill="#1F6FE0"/><rect x="53" y="45" width="18" height="18" rx="4" fill="#1F6FE0"/><rect x="76" y="45" width="22" height="18" rx="4" fill="#1F6FE0"/><circle cx="42" cy="86" r="11" fill="#FFC53A"/><circle cx="85" cy="86" r="11" fill="#FFC53A"/>`,
  },
  {
    name: 'KNORPS',
    ground: '#FFC93C',
    ink: '#3B2454',
    sign: ink =>
      `<path d="M24 92q-6-40 26-58q14-8 26 2q36 18 30 56z" fill="${ink}"/><circle cx="52" cy="66" r="10" fill="#fff"/><circle cx="80" cy="66" r="10" fill="#fff"/><circle cx="55" cy="67" r="5" fill="${ink}"/><circle cx="77" cy="67" r="5" fill="${ink}"/>`,
  },
  {
    name: 'Nimbelo Air',
    ground: '#F4F8FF',
    ink: '#1C4FB8',
    sign: () =>
      `<path d="M16 78q0-20 20-20q6-24 32-22q22 2 24 24q20 0 20 19q0 14-16 14H34q-18 0-18-15" fill="#55B4F5"/><path d="M36 84l60-34l-18 42z" fill="#FF5A7A"/>`,
  },
  {
    name: 'TUKTANO',
    ground: '#7A3FD1',
    ink: '#FFFFFF',
    sign: ink =>
      `<path d="M62 26l12 24l27 4l-20 18l5 27l-24-13l-24 13l5-27l-20-18l27-4z" fill="#FFD64A" stroke="${ink}" stroke-width="5" stroke-linejoin="round"/>`,
  },
  {
    name: 'Wuppa Wafers',
    ground: '#16966B',
    ink: '#FFFFFF',
    sign: () =>
      `<rect x="24" y="32" width="68" height="68" rx="14" fill="#FFC77A" transform="rotate(-9 58 66)"/><path d="M34 44l50 44M30 64l36 32M52 36l36 32M84 40L38 92M92 62L62 96M62 34L30 70" stroke="#C9793A" stroke-width="6"/>`,
  },
  {
    name: 'snorri soup',
    ground: '#E02B53',
    ink: '#FFF3D6',
    sign: ink =>
      `<path d="M18 62h92q-4 38-46 38t-46-38" fill="${ink}"/><path d="M42 52q-8-10 0-18M64 52q-8-10 0-20M86 52q-8-10 0-18" stroke="${ink}" stroke-width="7" fill="none" stroke-linecap="round"/>`,
  },
  {
    name: 'POLAPOP',
    ground: '#12B5C9',
    ink: '#FFFFFF',
    sign: ink =>
      `<path d="M44 30q20-14 38 0v42q0 10-10 10H54q-10 0-10-10z" fill="#FF7BB0"/><path d="M44 42h38" stroke="${ink}" stroke-width="7"/><rect x="58" y="82" width="10" height="22" rx="4" fill="#E8B66A"/>`,
  },
];

export const boardsPicture = async (): Promise<Picture> => {
  const panels = sponsors.map(({ name, ground, ink, sign }, k) => {
    const [x, y] = [(k % columns) * panelWidth, Math.floor(k / columns) * panelHeight];
    return `<svg x="${x}" y="${y}" width="${panelWidth}" height="${panelHeight}">
      <rect width="${panelWidth}" height="${panelHeight}" fill="${ground}"/>
      <rect width="${panelWidth}" height="10" fill="#fff" opacity=".22"/>
      <rect y="${panelHeight - 12}" width="${panelWidth}" height="12" fill="#000" opacity=".16"/>
      ${sign(ink)}
      ${letters(name, { x: 314, y: 92, size: 84, maxWidth: 372, style: `fill="${ink}"` })}</svg>`;
  });
  const size = { width: columns * panelWidth, height: rows * panelHeight };
  return { name: 'boards', bytes: await webpOfSvg(svg(size, ...panels), 90) };
};

type Boards = { panels: Mesh; frames: Mesh };

/** A row of boards from one point to another, seen from its right; a whole number of panels, a little squeezed. */
export const boardRow = (from: Vec2, to: Vec2, first: number, height = 1.06, thick = 0.3): Boards => {
  const [dx, dz] = [to[0] - from[0], to[1] - from[1]];
  const long = Math.hypot(dx, dz);
  const count = Math.max(1, Math.round(long / panelMetres));
  const each = long / count;
  const turn = (Math.atan2(-dz, dx) * 180) / Math.PI;
  const panels: Mesh[] = [];
  const frames: Mesh[] = [];
  for (let k = 0; k < count; k++) {
    const sponsor = (first + k * 3) % panelCount;
    const [u, v] = [(sponsor % columns) / columns, Math.floor(sponsor / columns) / rows];
    const [x0, x1, low, high, z] = [
      k * each + 0.05,
      (k + 1) * each - 0.05,
      0.08,
      height - 0.03,
      thick / 2 + 0.012,
    ];
    const sheet = face(
      [
        [x0, low, z],
        [x1, low, z],
        [x1, high, z],
        [x0, high, z],
      ] as Vec3[],
      'white',
    );
    const rim = 0.004;
    sheet.uvs = [
      [u + rim, v + 1 / rows - rim],
      [u + 1 / columns - rim, v + 1 / rows - rim],
      [u + 1 / columns - rim, v + rim],
      [u + rim, v + rim],
    ].flat();
    panels.push(sheet);
  }
  const [half, edge] = [thick / 2, 0.05];
  const profile = [
    [0, half],
    [height - edge, half],
    [height, half - edge],
    [height, edge - half],
    [height - edge, -half],
    [0, -half],
  ];
  const bars = profile.map(
    ([y, z]): Line => [
      [0, y, z],
      [long, y, z],
    ],
  );
  for (let k = 1; k < bars.length; k++) frames.push(ribbon(bars[k], bars[k - 1], 'steel'));
  const put = (mesh: Mesh) => place(mesh, { turnDeg: [0, turn, 0], at: [from[0], 0, from[1]] });
  return { panels: put(merge(...panels)), frames: put(merge(...frames)) };
};

export const allBoards = (): Boards => {
  const rowsOfBoards = [
    // The match's own rules bounce balls off the block behind the goal: z -6.08 to -6.4, 1.09 high.
    boardRow([-21.2, -6.24], [21.2, -6.24], 0, 1.09, 0.32),
    boardRow([21.2, 79.65], [-21.2, 79.65], 1, 1.09, 0.32),
    boardRow([-21.6, 76.2], [-21.6, -2.6], 2),
    boardRow([21.6, -2.6], [21.6, 76.2], 5),
  ];
  return {
    panels: merge(emptyMesh(), ...rowsOfBoards.map(row => row.panels)),
    frames: merge(emptyMesh(), ...rowsOfBoards.map(row => row.frames)),
  };
};
