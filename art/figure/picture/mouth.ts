// The mouth, drawn in the 512 pixels of the face picture. It stays inside the rows that get erased.
import { oval, path } from '../../tools/pen/marks.ts';
import { gaspColumn, openMouthRow } from '../body/layout.ts';
import { openOutline } from '../body/open-mouth.ts';

export type Mouth = {
  /** half its width, at most 52 */
  wide?: number;
  /** pixels by which the middle hangs below the corners; below 0 it frowns */
  smile?: number;
  /** pixels by which the corner on the right of the picture is higher */
  skew?: number;
  /** pixels between the lips, at most 28 */
  open?: number;
  teeth?: 'upper' | 'both';
  tongue?: boolean;
  /** a lip colour */
  lips?: string;
};

const line = '#431312';

export const mouth = ({ wide = 36, smile = 13, skew = 5, open = 0, teeth, tongue, lips }: Mouth = {}) => {
  const [left, right] = [`${-wide} ${skew / 2}`, `${wide} ${-skew / 2}`];
  const sag = open ? smile * 0.45 : smile;
  const upper = `M${left} Q2 ${sag * 2} ${right}`;
  const lower = (gap: number) => {
    const low = (sag + gap) * 1.33;
    return `C${wide * (open ? 0.75 : 0.42)} ${low} ${-wide * (open ? 0.75 : 0.4)} ${low} ${left}z`;
  };
  const outline = upper + lower(open || 3.5);
  const inside = `
    <clipPath id="mouth"><path d="${outline}"/></clipPath>
    <g clip-path="url(#mouth)">
      ${tongue ? oval('#f2646a', 0, sag + open + 2, wide * 0.55, open * 0.5) : ''}
      ${teeth ? `<path d="${upper}" fill="none" stroke="#fff" stroke-width="${teeth === 'both' ? 80 : 17}"/>` : ''}
      ${teeth === 'both' ? `<path d="M${left} Q2 ${sag * 2 + open} ${right}" fill="none" stroke="#b9a9b4" stroke-width="1.500"/>` : ''}
    </g>`;
  const under = sag + open + 11;
  // A light lower lip under the dark line: one of the two reads on every skin.
  const lowerLip = lips
    ? path(
        lips,
        `M${left} Q${-wide * 0.4} ${sag - 4} -7 ${sag - 7} L0 ${sag - 5} L7 ${sag - 7} Q${wide * 0.4} ${sag - 5} ${right}${lower(open + 13)}`,
      )
    : '';
  const shine = `<path d="M-10 ${under - 1} Q1 ${under + 3} 12 ${under - 2}" fill="none" stroke="#ffc9b4" stroke-opacity=".5" stroke-width="4" stroke-linecap="round"/>`;
  const dimple = `<path d="M${wide - 3} ${-skew / 2 - 5} q6 2 7 8" fill="none" stroke="${line}" stroke-opacity=".75" stroke-width="2.600" stroke-linecap="round"/>`;
  return `<g transform="translate(256 ${218 - (sag + open) / 2 - (open ? 0 : 1)})">
    ${lowerLip}${open < 20 ? shine : ''}
    <path d="${outline}" fill="${open ? '#6d1620' : line}"/>${open ? inside : ''}
    <path d="${outline}" fill="none" stroke="${line}" stroke-width="2.600" stroke-linejoin="round"/>
    ${skew > 0 && smile > 0 ? dimple : ''}</g>`;
};

/** The upper teeth in a colour, and the tongue. */
export const openInside = (teeth = '#fff') =>
  `<ellipse cy="33" rx="27" ry="17" fill="#f2646a"/><path d="M-60 -40H60V-18Q0 22 -60 -18z" fill="${teeth}"/>`;

const openLips = `M${Array.from({ length: 60 }, (_, k) =>
  openOutline(k * 6)
    .map(Math.round)
    .join(' '),
).join('L')}z`;

/** What is seen when the mouth opens wide, and when it gasps; `content` takes the place of teeth and tongue. */
export const openedMouth = (lips = line, content = openInside()) =>
  `<g transform="translate(256 ${openMouthRow})"><rect x="-60" y="-36" width="120" height="84" fill="#6d1620"/>
    ${content}<path d="${openLips}" fill="none" stroke="${lips}" stroke-width="9"/></g>
   <g transform="translate(${gaspColumn} ${openMouthRow + 7})"><rect x="-40" y="-40" width="80" height="80" fill="${lips}"/>
    <ellipse rx="15" ry="19" fill="#5a101a"/><ellipse cy="13" rx="10" ry="6" fill="#e0525c"/></g>`;
