// Sixteen big-headed fans in a row. Shirts are magenta: the game gives each fan a colour of its own there.
import { pixelsOfSvg, svg } from '../tools/picture.ts';

export const fanCount = 16;
export const fanSize = { width: 128, height: 352 };
/** metres that a fan takes in the stands */
export const fanWidth = 0.55;
export const fanHeight = (fanWidth / fanSize.width) * fanSize.height;

type Pose = 'up' | 'wave' | 'clap' | 'scarf' | 'fists' | 'call' | 'hips' | 'cheer';
type Top =
  'short' | 'curls' | 'long' | 'bun' | 'beanie' | 'cap' | 'bald' | 'tails' | 'spikes' | 'bobble' | 'grey';
type Fan = {
  skin: string;
  hair: string;
  top: Top;
  pose: Pose;
  hat?: string;
  stripe?: string;
  beard?: boolean;
  glasses?: boolean;
};

const fans: Fan[] = [
  { skin: '#F2BE95', hair: '#6B4226', top: 'short', pose: 'up' },
  { skin: '#8E5A3A', hair: '#1E1715', top: 'curls', pose: 'cheer' },
  { skin: '#F7CFA9', hair: '#E2A33C', top: 'tails', pose: 'wave' },
  { skin: '#E0A477', hair: '#2A1D18', top: 'bobble', pose: 'scarf', hat: '#2563C9', stripe: '#FFFFFF' },
  { skin: '#F5C7A0', hair: '#C24E24', top: 'short', pose: 'fists', beard: true },
  { skin: '#6E4430', hair: '#17110F', top: 'bun', pose: 'clap' },
  { skin: '#EDB68C', hair: '#3A2A22', top: 'cap', pose: 'call', hat: '#F2B52B', stripe: '#D5781A' },
  { skin: '#F6CCA8', hair: '#F0C75A', top: 'long', pose: 'up' },
  { skin: '#C98B5E', hair: '#221815', top: 'spikes', pose: 'cheer' },
  { skin: '#F3C39B', hair: '#D8D8DC', top: 'grey', pose: 'clap', glasses: true, beard: true },
  { skin: '#A96D48', hair: '#1D1512', top: 'bobble', pose: 'up', hat: '#D8332F', stripe: '#FFFFFF' },
  { skin: '#F4C49C', hair: '#7A4A2A', top: 'long', pose: 'scarf', glasses: true },
  { skin: '#7C4E36', hair: '#15100E', top: 'short', pose: 'wave' },
  { skin: '#EEB98F', hair: '#4A2E1E', top: 'beanie', pose: 'fists', hat: '#1E8A5E', stripe: '#F4D35E' },
  { skin: '#F8D2AE', hair: '#A8552A', top: 'curls', pose: 'hips' },
  { skin: '#DDA071', hair: '#2B1C16', top: 'bald', pose: 'cheer', beard: true },
];

const head = { x: 64, y: 118, wide: 42, high: 45 };

const dark = (hex: string, by: number) =>
  `#${[1, 3, 5]
    .map(at => Math.round(Number.parseInt(hex.slice(at, at + 2), 16) * (1 - by)))
    .map(value => value.toString(16).padStart(2, '0'))
    .join('')}`;

const shirt = '#E006E0';
const shirtDark = '#A404A4';

const limb = (path: string, sleeve: string, skin: string) =>
  `<path d="${path}" stroke="${dark(skin, 0.22)}" stroke-width="23" stroke-linecap="round" stroke-linejoin="round" fill="none"/>
   <path d="${path}" stroke="${skin}" stroke-width="18" stroke-linecap="round" stroke-linejoin="round" fill="none"/>
   <path d="${sleeve}" stroke="${shirtDark}" stroke-width="27" stroke-linecap="round" fill="none"/>
   <path d="${sleeve}" stroke="${shirt}" stroke-width="21" stroke-linecap="round" fill="none"/>`;

/** Arms behind the head, and those before it. */
const arms = (pose: Pose, skin: string): [string, string] => {
  const raised = (x: number, inward: number) =>
    limb(
      `M${x} 190 L${x + inward * 0.2} 120 L${x + inward} 44`,
      `M${x + (x < 64 ? 8 : -8)} 196 L${x} 166`,
      skin,
    );
  const low = (sign: number) =>
    limb(
      `M${64 + sign * 42} 196 L${64 + sign * 50} 232 L${64 + sign * 26} 250`,
      `M${64 + sign * 38} 190 L${64 + sign * 47} 214`,
      skin,
    );
  switch (pose) {
    case 'up':
      return [raised(18, 4) + raised(110, -4), ''];
    case 'cheer':
      return [raised(18, 8), limb('M106 196 L112 226 L96 206', 'M102 190 L111 216', skin)];
    case 'wave':
      return [raised(110, -8), low(-1)];
    case 'fists':
      return [
        '',
        [-1, 1]
          .map(s =>
            limb(
              `M${64 + s * 42} 198 L${64 + s * 49} 226 L${64 + s * 44} 180`,
              `M${64 + s * 38} 192 L${64 + s * 47} 218`,
              skin,
            ),
          )
          .join(''),
      ];
    case 'clap':
      return [
        '',
        [-1, 1]
          .map(s =>
            limb(
              `M${64 + s * 42} 198 L${64 + s * 44} 232 L${64 + s * 7} 204`,
              `M${64 + s * 38} 190 L${64 + s * 45} 222`,
              skin,
            ),
          )
          .join(''),
      ];
    case 'call':
      return [
        '',
        [-1, 1]
          .map(s =>
            limb(
              `M${64 + s * 42} 198 L${64 + s * 50} 206 L${64 + s * 38} 150`,
              `M${64 + s * 38} 192 L${64 + s * 48} 206`,
              skin,
            ),
          )
          .join(''),
      ];
    case 'hips':
      return ['', low(-1) + low(1)];
    case 'scarf':
      return [
        raised(18, -2) + raised(110, 2),
        `<path d="M8 40 Q64 62 120 40 V66 Q64 88 8 66z" fill="#FFFFFF"/><path d="M22 45 l14 4 v26 l-14 -4z M50 53 l14 1 v26 l-14 -1z M78 53 l14 -4 v26 l-14 4z M106 45 l12 -4 v25 l-12 5z" fill="#2563C9"/>`,
      ];
  }
};

const hairBack = ({ top, hair }: Fan) => {
  const { x, y } = head;
  if (top === 'long')
    return `<path d="M${x - 45} ${y + 62} Q${x - 54} ${y - 50} ${x} ${y - 50} Q${x + 54} ${y - 50} ${x + 45} ${y + 62} Q${x} ${y + 76} ${x - 45} ${y + 62}z" fill="${dark(hair, 0.18)}"/>`;
  if (top === 'tails')
    return [-1, 1]
      .map(
        s =>
          `<ellipse cx="${x + s * 47}" cy="${y + 10}" rx="14" ry="27" fill="${dark(hair, 0.1)}" transform="rotate(${s * -18} ${x + s * 47} ${y + 10})"/>`,
      )
      .join('');
  if (top === 'bun') return `<circle cx="${x}" cy="${y - 54}" r="19" fill="${hair}"/>`;
  if (top === 'curls')
    return [-48, -38, -20, 0, 20, 38, 48]
      .map(
        (dx, k) =>
          `<circle cx="${x + dx}" cy="${y - [8, 30, 44, 49, 44, 30, 8][k]}" r="19" fill="${dark(hair, 0.06)}"/>`,
      )
      .join('');
  return '';
};

const hairFront = ({ top, hair, hat = '#fff', stripe = '#fff' }: Fan) => {
  const { x, y } = head;
  const fringe = `<path d="M${x - 44} ${y + 2} Q${x - 48} ${y - 50} ${x} ${y - 50} Q${x + 48} ${y - 50} ${x + 44} ${y + 2} Q${x + 34} ${y - 24} ${x + 8} ${y - 25} Q${x - 26} ${y - 24} ${x - 44} ${y + 2}z" fill="${hair}"/><path d="M${x - 24} ${y - 40} Q${x} ${y - 50} ${x + 22} ${y - 41}" stroke="#fff" stroke-opacity=".28" stroke-width="6" fill="none" stroke-linecap="round"/>`;
  const knit = `<path d="M${x - 46} ${y - 8} Q${x - 46} ${y - 56} ${x} ${y - 57} Q${x + 46} ${y - 56} ${x + 46} ${y - 8}z" fill="${hat}"/><path d="M${x - 42} ${y - 34} Q${x} ${y - 48} ${x + 42} ${y - 34}" stroke="${stripe}" stroke-width="9" fill="none"/><rect x="${x - 49}" y="${y - 22}" width="98" height="19" rx="9" fill="${dark(hat, 0.16)}"/>`;
  switch (top) {
    case 'bald':
      return `<path d="M${x - 20} ${y - 36} Q${x} ${y - 44} ${x + 18} ${y - 37}" stroke="#fff" stroke-opacity=".4" stroke-width="7" fill="none" stroke-linecap="round"/>`;
    case 'beanie':
      return knit;
    case 'bobble':
      return `${knit}<circle cx="${x}" cy="${y - 62}" r="14" fill="${stripe}"/>`;
    case 'cap':
      return `<path d="M${x - 45} ${y - 14} Q${x - 44} ${y - 55} ${x} ${y - 55} Q${x + 44} ${y - 55} ${x + 45} ${y - 14}z" fill="${hat}"/><path d="M${x - 46} ${y - 16} Q${x} ${y - 38} ${x + 46} ${y - 16} Q${x + 30} ${y - 2} ${x} ${y - 4} Q${x - 30} ${y - 2} ${x - 46} ${y - 16}z" fill="${stripe}"/>`;
    case 'spikes':
      return `<path d="M${x - 44} ${y - 4} L${x - 50} ${y - 34} L${x - 30} ${y - 36} L${x - 26} ${y - 60} L${x - 8} ${y - 46} L${x + 4} ${y - 66} L${x + 16} ${y - 46} L${x + 34} ${y - 56} L${x + 34} ${y - 34} L${x + 52} ${y - 28} L${x + 44} ${y - 4} Q${x + 20} ${y - 28} ${x} ${y - 24} Q${x - 24} ${y - 28} ${x - 44} ${y - 4}z" fill="${hair}" stroke="${hair}" stroke-width="5" stroke-linejoin="round"/>`;
    default:
      return fringe;
  }
};

const face = ({ skin, hair, beard, glasses }: Fan, k: number) => {
  const { x, y, wide, high } = head;
  const shout = k % 3 !== 2;
  return `<ellipse cx="${x - wide}" cy="${y + 6}" rx="8" ry="11" fill="${dark(skin, 0.14)}"/><ellipse cx="${x + wide}" cy="${y + 6}" rx="8" ry="11" fill="${dark(skin, 0.14)}"/>
    <ellipse cx="${x}" cy="${y}" rx="${wide + 2}" ry="${high + 2}" fill="${dark(skin, 0.3)}"/>
    <ellipse cx="${x}" cy="${y}" rx="${wide}" ry="${high}" fill="${skin}"/>
    <ellipse cx="${x}" cy="${y + 26}" rx="${wide - 9}" ry="${high - 26}" fill="#000" opacity=".06"/>
    ${beard ? `<path d="M${x - 41} ${y + 4} Q${x - 40} ${y + 50} ${x} ${y + 50} Q${x + 40} ${y + 50} ${x + 41} ${y + 4} Q${x + 30} ${y + 16} ${x} ${y + 14} Q${x - 30} ${y + 16} ${x - 41} ${y + 4}z" fill="${hair}"/>` : ''}
    ${[-1, 1].map(s => `<ellipse cx="${x + s * 17}" cy="${y + 1}" rx="8" ry="10" fill="#fff"/><circle cx="${x + s * 16}" cy="${y + 2}" r="6" fill="#231a1c"/><path d="M${x + s * 9} ${y - 16} Q${x + s * 18} ${y - 22} ${x + s * 26} ${y - 15}" stroke="${dark(hair, 0.2)}" stroke-width="5" fill="none" stroke-linecap="round"/><ellipse cx="${x + s * 28}" cy="${y + 17}" rx="8" ry="5" fill="#F2705A" opacity=".38"/>`).join('')}
    ${glasses ? `<g fill="none" stroke="#2B3550" stroke-width="5"><circle cx="${x - 17}" cy="${y + 1}" r="14"/><circle cx="${x + 17}" cy="${y + 1}" r="14"/></g>` : ''}
    ${shout ? `<path d="M${x - 14} ${y + 19} Q${x} ${y + 14} ${x + 14} ${y + 19} Q${x + 13} ${y + 39} ${x} ${y + 40} Q${x - 13} ${y + 39} ${x - 14} ${y + 19}z" fill="#7A1F2B"/><path d="M${x - 11} ${y + 19} Q${x} ${y + 15} ${x + 11} ${y + 19} L${x + 9} ${y + 24} H${x - 9}z" fill="#fff"/>` : `<path d="M${x - 13} ${y + 21} Q${x} ${y + 35} ${x + 13} ${y + 21}" stroke="#7A1F2B" stroke-width="6" fill="none" stroke-linecap="round"/>`}`;
};

const body = (k: number) => {
  const trousers = ['#2C3E66', '#4A4F5E', '#26303F', '#6A4D3C'][k % 4];
  return `<path d="M38 268 H90 L94 352 H68 L64 300 L60 352 H34z" fill="${trousers}"/>
    <path d="M26 200 Q28 166 64 164 Q100 166 102 200 L98 280 Q64 290 30 280z" fill="${shirtDark}"/>
    <path d="M30 200 Q32 169 64 167 Q96 169 98 200 L94 276 Q64 285 34 276z" fill="${shirt}"/>
    <path d="M38 262 Q64 272 90 262 L91 275 Q64 284 37 275z" fill="${shirtDark}" opacity=".7"/>
    <path d="M48 168 Q64 186 80 168 L76 164 H52z" fill="#fff"/>`;
};

const drawFan = (fan: Fan, k: number) => {
  const [behind, before] = arms(fan.pose, fan.skin);
  const turn = [0, -4, 3, 0, 5, -3, 2, 0, -5, 3, 0, -2, 4, 0, -4, 2][k];
  return `<svg x="${k * fanSize.width}" width="${fanSize.width}" height="${fanSize.height}" viewBox="0 0 ${fanSize.width} ${fanSize.height}">
    ${behind}${body(k)}<g transform="rotate(${turn} 64 170)">${hairBack(fan)}${face(fan, k)}${hairFront(fan)}</g>${before}</svg>`;
};

export const fansSvg = () =>
  svg({ width: fanSize.width * fanCount, height: fanSize.height }, ...fans.map(drawFan));

/** Colours run on under the transparent part, so that no dark rim shows when the picture is drawn small. */
export const fansPixels = async (): Promise<Uint8Array> => {
  const [width, height] = [fanSize.width * fanCount, fanSize.height];
  const pixels = await pixelsOfSvg(fansSvg());
  for (let pass = 0; pass < 6; pass++) {
    const before = pixels.slice();
    for (let y = 0; y < height; y++) {
      for (let x = 0; x < width; x++) {
        const at = (y * width + x) * 4;
        if (before[at + 3] > 0 || before[at] + before[at + 1] + before[at + 2] > 0) continue;
        const sum = [0, 0, 0, 0];
        for (const [dx, dy] of [
          [1, 0],
          [-1, 0],
          [0, 1],
          [0, -1],
        ]) {
          const [nx, ny] = [(x + dx + width) % width, y + dy];
          const near = (ny * width + nx) * 4;
          if (ny < 0 || ny >= height || before[near] + before[near + 1] + before[near + 2] === 0) continue;
          for (let k = 0; k < 3; k++) sum[k] += before[near + k];
          sum[3]++;
        }
        if (sum[3]) for (let k = 0; k < 3; k++) pixels[at + k] = sum[k] / sum[3];
      }
    }
  }
  return pixels;
};
