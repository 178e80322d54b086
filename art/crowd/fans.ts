// Sixteen big-headed fans in a row. Shirts are magenta: the game gives each fan a colour of its own there.
import sharp from 'sharp';
import { pixelsOfSvg, svg } from '../tools/picture.ts';
import { type Hat, hats } from './hats.ts';

export const fanCount = 16;
const fanSize = { width: 128, height: 352 };
/** metres that a fan takes in the stands */
export const fanWidth = 0.55;
export const fanHeight = (fanWidth / fanSize.width) * fanSize.height;

type Pose = 'up' | 'wave' | 'clap' | 'scarf' | 'fists' | 'call' | 'cheer';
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
  { skin: '#F2BE95', hair: '#6B4226', top: 'beanie', pose: 'up', hat: '#E8452F', stripe: '#FFFFFF' },
  { skin: '#8E5A3A', hair: '#1E1715', top: 'curls', pose: 'cheer' },
  { skin: '#F7CFA9', hair: '#E2A33C', top: 'tails', pose: 'wave' },
  { skin: '#E0A477', hair: '#2A1D18', top: 'bobble', pose: 'scarf', hat: '#2F7BE8', stripe: '#FFFFFF' },
  { skin: '#F5C7A0', hair: '#C24E24', top: 'short', pose: 'fists', beard: true },
  { skin: '#6E4430', hair: '#17110F', top: 'cap', pose: 'up', hat: '#35B6E6', stripe: '#FFFFFF' },
  { skin: '#EDB68C', hair: '#3A2A22', top: 'cap', pose: 'call', hat: '#FFC02E', stripe: '#E5831B' },
  { skin: '#F6CCA8', hair: '#F0C75A', top: 'long', pose: 'up' },
  { skin: '#C98B5E', hair: '#221815', top: 'spikes', pose: 'cheer' },
  {
    skin: '#F3C39B',
    hair: '#E4E4E8',
    top: 'beanie',
    pose: 'clap',
    hat: '#28A866',
    stripe: '#FFE27A',
    glasses: true,
  },
  { skin: '#A96D48', hair: '#1D1512', top: 'bobble', pose: 'up', hat: '#E23B3B', stripe: '#FFFFFF' },
  { skin: '#F4C49C', hair: '#7A4A2A', top: 'long', pose: 'scarf', glasses: true },
  { skin: '#7C4E36', hair: '#15100E', top: 'short', pose: 'up' },
  { skin: '#EEB98F', hair: '#4A2E1E', top: 'beanie', pose: 'fists', hat: '#FFFFFF', stripe: '#E8452F' },
  { skin: '#F8D2AE', hair: '#A8552A', top: 'curls', pose: 'up' },
  {
    skin: '#DDA071',
    hair: '#2B1C16',
    top: 'cap',
    pose: 'cheer',
    hat: '#8A4FE0',
    stripe: '#FFFFFF',
    beard: true,
  },
];

const head = { x: 64, y: 118, wide: 42, high: 45 };

const dark = (hex: string, by: number) =>
  `#${[1, 3, 5]
    .map(at => Math.round(Number.parseInt(hex.slice(at, at + 2), 16) * (1 - by)))
    .map(value => value.toString(16).padStart(2, '0'))
    .join('')}`;

const shirt = '#F008F0';
const shirtDark = '#B806B8';

/** An arm in a long sleeve; the hand is where its path ends. */
const limb = (path: string, skin: string) => {
  const [x, y] = path.split(/[ ML]+/).slice(-2);
  return `<circle cx="${x}" cy="${y}" r="14" fill="${dark(skin, 0.3)}"/><circle cx="${x}" cy="${y}" r="11.5" fill="${skin}"/>
   <path d="${path}" stroke="${shirtDark}" stroke-width="25" stroke-linejoin="round" fill="none"/>
   <path d="${path}" stroke="${shirt}" stroke-width="19" stroke-linejoin="round" fill="none"/>`;
};

/** Arms behind the head, and those before it. */
const arms = (pose: Pose, skin: string): [string, string] => {
  const raised = (x: number, inward: number) =>
    limb(`M${x < 64 ? 32 : 96} 200 L${x} 172 L${x + inward * 0.3} 118 L${x + inward} 52`, skin);
  const folded = (sign: number, ...path: [number, number][]) =>
    limb(`M${64 + sign * 36} 196 ${path.map(([x, y]) => `L${64 + sign * x} ${y}`).join(' ')}`, skin);
  const both = (...path: [number, number][]) => folded(-1, ...path) + folded(1, ...path);
  switch (pose) {
    case 'up':
      return [raised(15, 4) + raised(113, -4), ''];
    case 'cheer':
      return [raised(15, 8), folded(1, [48, 232], [30, 214])];
    case 'wave':
      return [raised(113, -8), folded(-1, [47, 236], [26, 250])];
    case 'fists':
      return ['', both([48, 230], [44, 186])];
    case 'clap':
      return ['', both([46, 236], [9, 210])];
    case 'call':
      return ['', both([51, 206], [36, 158])];
    case 'scarf':
      return [
        raised(15, 0) + raised(113, 0),
        `<path d="M2 40 Q64 66 126 40 V70 Q64 94 2 70z" fill="${shirtDark}"/><path d="M2 42 Q64 68 126 42 V67 Q64 91 2 67z" fill="${shirt}"/>
         <path d="M18 48 l14 5 v24 l-14 -4z M57 59 h14 v25 h-14z M96 53 l14 -5 v25 l-14 4z" fill="#fff"/>`,
      ];
  }
};

const hairBack = ({ top, hair }: Fan) => {
  const { x, y } = head;
  if (top === 'long')
    return `<path d="M${x - 44} ${y + 56} Q${x - 54} ${y - 46} ${x} ${y - 46} Q${x + 54} ${y - 46} ${x + 44} ${y + 56} Q${x + 32} ${y + 64} ${x + 27} ${y + 30} H${x - 27} Q${x - 32} ${y + 64} ${x - 44} ${y + 56}z" fill="${dark(hair, 0.14)}"/>`;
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

const trouserColours = ['#2C3E66', '#4A4F5E', '#26303F', '#6A4D3C'];

const body = (k: number) => {
  const trousers = trouserColours[k % 4];
  return `<path d="M38 268 H90 L94 352 H68 L64 300 L60 352 H34z" fill="${trousers}"/>
    <path d="M26 200 Q28 166 64 164 Q100 166 102 200 L98 280 Q64 290 30 280z" fill="${shirtDark}"/>
    <path d="M30 200 Q32 169 64 167 Q96 169 98 200 L94 276 Q64 285 34 276z" fill="${shirt}"/>
    <path d="M38 262 Q64 272 90 262 L91 275 Q64 284 37 275z" fill="${shirtDark}" opacity=".7"/>
    <path d="M48 168 Q64 186 80 168 L76 164 H52z" fill="#fff"/>`;
};

const drawFan = (fan: Fan, k: number, hat = '') => {
  const [behind, before] = arms(fan.pose, fan.skin);
  const turn = [0, -4, 3, 0, 5, -3, 2, 0, -5, 3, 0, -2, 4, 0, -4, 2][k];
  return `<svg x="${k * fanSize.width}" width="${fanSize.width}" height="${fanSize.height}" viewBox="0 0 ${fanSize.width} ${fanSize.height}">
    ${behind}${body(k)}<g transform="rotate(${turn} 64 170) translate(6.4 17) scale(.9)">${hairBack(fan)}${face(fan, k)}${hairFront(fan)}<g transform="translate(${head.x} ${head.y})">${hat}</g></g>${before}</svg>`;
};

/** The home crowd wears its own few colours, and most of it the same hat: from afar it is one crowd, not confetti. */
export type Club = { shirts: string[]; hat?: Hat };

const inClubColours = (fan: Fan, k: number, { shirts, hat }: Club) => {
  const colour = shirts[[0, 1, 0, 0, 2, 0, 1][k % 7] % shirts.length];
  const wearsHat = hat && k % 4 !== 2;
  const dressed: Fan = {
    ...fan,
    hat: shirts[k % shirts.length],
    stripe: '#E8E4DC',
    top: wearsHat ? 'short' : fan.top,
  };
  return drawFan(dressed, k, wearsHat ? hats[hat] : '')
    .replaceAll(shirtDark, dark(colour, 0.2))
    .replaceAll(trouserColours[k % 4], dark(shirts[0], 0.3))
    .replaceAll(shirt, colour);
};

/** With a club's colours it is half the size. */
export const fansPicture = async (club?: Club): Promise<Uint8Array> => {
  const scale = club ? 0.5 : 1;
  const [width, height] = [fanSize.width * fanCount * scale, fanSize.height * scale];
  const drawn = fans.map((fan, k) => (club ? inClubColours(fan, k, club) : drawFan(fan, k)));
  // A colour lies under the transparent part too, so that no black rim shows when the picture is drawn small.
  const under = club ? dark(club.shirts[0], 0.25) : '#6B5548';
  const pixelsOver = (ground: string) =>
    pixelsOfSvg(svg({ width, height }, ground, `<g transform="scale(${scale})">${drawn.join('')}</g>`));
  const cut = await pixelsOver('');
  const pixels = await pixelsOver(`<rect width="${width}" height="${height}" fill="${under}"/>`);
  for (let alpha = 3; alpha < pixels.length; alpha += 4) pixels[alpha] = cut[alpha];
  const picture = sharp(Buffer.from(pixels), { raw: { width, height, channels: 4 } });
  return picture.webp({ quality: 86, alphaQuality: 80, exact: true }).toBuffer();
};
