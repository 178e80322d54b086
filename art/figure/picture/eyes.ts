// Eyes, lids and brows, drawn in the 512 pixels of the face picture. They stay inside the rows that get erased.
import { line, oval, path } from '../../tools/pen/marks.ts';
export type Eye = {
  /** the iris, dark above and light below */
  iris: [deep: string, light: string];
  /** 1 is the usual size; more than 1.1 leaves the erased area */
  size?: number;
  irisSize?: number;
  /** how far the upper lid has come down, 0 to 0.7 */
  lid?: number;
  /** degrees by which the lid slopes: above 0 down toward the nose (fierce), below 0 away from it (sad) */
  slant?: number;
  /** how far the cheek pushes the lower lid up, 0 to 0.5 */
  squint?: number;
  lashes?: boolean;
  /** a line in place of the eye */
  shut?: 'happy' | 'asleep';
  /** drawn in place of the pupil, round the origin; the iris is about 25 in radius */
  pupil?: string;
  /** pixels to the picture's right and down */
  look?: [number, number];
  brow: { colour: string; thick?: number; lift?: number; slant?: number; arch?: number };
};

export const ink = '#25110f';

const middle = { aside: 55, row: 141 };

/** x runs away from the nose in both eyes. */
const brow = ({ colour, thick = 11, lift = 0, slant = 0, arch = 8 }: Eye['brow']) =>
  `<path transform="translate(2 ${-51 - lift}) rotate(${-slant})" fill="${colour}" stroke="${colour}" stroke-width="3" stroke-linejoin="round"
     d="M-27 ${thick * 0.45} Q${-29 - thick * 0.3} 0 -26 ${-thick * 0.45} Q4 ${-arch - thick * 0.9} 31 5 Q2 ${-arch + thick * 0.45} -27 ${thick * 0.45}z"/>`;

const shutEye = ({ shut, lashes }: Eye) => {
  const bow = shut === 'happy' ? -30 : 24;
  return line(ink, 8, `M-29 8 Q0 ${8 + bow} 30 8${lashes ? ' l8 -7' : ''}`);
};

const openEye = (eye: Eye, side: number) => {
  const { iris, irisSize = 1, lid = 0.19, slant = 0, squint = 0.08, lashes, pupil, look = [0, 0] } = eye;
  const id = (name: string) => `${name}${side > 0 ? 'Left' : 'Right'}`;
  const top = -38 + lid * 68;
  const lean = Math.tan((slant * Math.PI) / 180) * 32;
  const corner = Math.max(4, top + 10);
  const bottom = 35 - squint * 50;
  const upperLid = `M-32 ${corner + 3} C-33 ${top - 8 + lean} 30 ${top - 12 - lean} 34 ${corner}`;
  const outline = `${upperLid} C34 ${bottom + 9} -29 ${bottom + 10} -32 ${corner + 3}z`;
  const [rx, ry] = [24.5 * irisSize, 29 * irisSize];
  return `
    <clipPath id="${id('white')}"><path d="${outline}"/></clipPath>
    <linearGradient id="${id('iris')}" x1="0" y1="0" x2="0" y2="1"><stop offset=".25" stop-color="${iris[0]}"/><stop offset="1" stop-color="${iris[1]}"/></linearGradient>
    <g clip-path="url(#${id('white')})">
      <rect x="-40" y="-50" width="80" height="100" fill="#fffdfa"/>
      <g transform="translate(${-3 + look[0] * side} ${look[1]}) scale(${side} 1)">
        <ellipse rx="${rx}" ry="${ry}" fill="url(#${id('iris')})" stroke="${ink}" stroke-opacity=".8" stroke-width="2.500"/>
        ${pupil ?? oval('#140a0c', 0, -1, rx * 0.58, ry * 0.6)}
        <ellipse cx="${-rx * 0.36}" cy="${Math.max(-ry * 0.36, top + 15)}" rx="7" ry="7.500" fill="#fff"/>
        <circle cx="${rx * 0.42}" cy="${ry * 0.42}" r="3.200" fill="#fff" opacity=".85"/>
      </g>
      <path d="${upperLid}" fill="none" stroke="#3b2a55" stroke-opacity=".2" stroke-width="17"/>
    </g>
    <path d="${outline}" fill="none" stroke="${ink}" stroke-opacity=".4" stroke-width="1.600"/>
    <path d="${upperLid} l${lashes ? '4 -4' : '2 -1'} C35 ${top - 21 - lean} -36 ${top - 15 + lean} -32 ${corner + 3}z" fill="${ink}" stroke="${ink}" stroke-width="2" stroke-linejoin="round"/>
    ${lashes ? path(ink, `M28 ${corner - 16} q9 1 14 -7 q-1 13 -9 17z M21 ${top + 7 - lean * 0.6} q8 -1 12 -9 q1 11 -5 16z`) : ''}`;
};

/** `other` is the one on the right of the picture, where it differs: a wink. */
export const eyes = (eye: Eye, other: Eye = eye) =>
  [eye, other]
    .map((one, index) => {
      const side = index ? 1 : -1;
      return `<g transform="translate(${256 + side * middle.aside} ${middle.row}) scale(${side} 1)">
        <g transform="scale(${one.size ?? 1})">${one.shut ? shutEye(one) : openEye(one, side)}</g>${brow(one.brow)}</g>`;
    })
    .join('');
