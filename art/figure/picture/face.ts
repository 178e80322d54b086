// The default face, drawn in the 512 pixels of the face quarter.
import type { BodyKind } from '../body/shape.ts';

const eyes = [
  { x: 197, side: -1 },
  { x: 311, side: 1 },
];

const eye = (kind: BodyKind, x: number, side: number) => {
  const y = 131;
  const lashes =
    kind === 'girl'
      ? `<path d="M${x + side * 25} ${y - 26} q${side * 9} -3 ${side * 13} -10 M${x + side * 29} ${y - 16} q${side * 9} 0 ${side * 14} -5" stroke="#2b1a1c" stroke-width="5" stroke-linecap="round" fill="none"/>`
      : '';
  return `
    <ellipse cx="${x}" cy="${y}" rx="31" ry="39" fill="#ffffff"/>
    <path d="M${x - 31} ${y - 4} a31 39 0 0 1 62 0 a34 30 0 0 0 -62 0z" fill="#c9cfe0" opacity=".75"/>
    <ellipse cx="${x - side * 4}" cy="${y + 3}" rx="21.5" ry="27.5" fill="url(#iris)"/>
    <ellipse cx="${x - side * 4}" cy="${y + 3}" rx="13" ry="17.5" fill="#1b1216"/>
    <ellipse cx="${x - side * 4 + 7}" cy="${y - 9}" rx="7" ry="8.5" fill="#fff"/>
    <ellipse cx="${x - side * 4 - 7}" cy="${y + 15}" rx="3.6" ry="4.2" fill="#fff" opacity=".75"/>
    <path d="M${x - 32} ${y - 6} C${x - 28} ${y - 48} ${x + 28} ${y - 48} ${x + 32} ${y - 6}" fill="none" stroke="#2b1a1c" stroke-width="6.5" stroke-linecap="round"/>
    ${lashes}`;
};

const brow = (x: number, side: number, colour: string, thick: number) =>
  `<path d="M${x - side * 27} 86 Q${x + side * 4} 72 ${x + side * 33} 85" fill="none" stroke="${colour}" stroke-width="${thick}" stroke-linecap="round"/>`;

export const face = (kind: BodyKind) => {
  const hair = kind === 'boy' ? '#5a3019' : '#7a3d1c';
  return `
    <defs>
      <radialGradient id="iris" cx=".5" cy=".7" r=".7"><stop offset="0" stop-color="${kind === 'boy' ? '#7fc4ff' : '#8fe08a'}"/><stop offset="1" stop-color="${kind === 'boy' ? '#1c5fb8' : '#24803c'}"/></radialGradient>
      <radialGradient id="blush"><stop offset="0" stop-color="#f0604f" stop-opacity=".5"/><stop offset="1" stop-color="#f0604f" stop-opacity="0"/></radialGradient>
    </defs>
    <ellipse cx="136" cy="214" rx="44" ry="30" fill="url(#blush)"/>
    <ellipse cx="376" cy="214" rx="44" ry="30" fill="url(#blush)"/>
    ${eyes.map(({ x, side }) => eye(kind, x, side)).join('')}
    ${eyes.map(({ x, side }) => brow(x, side, hair, kind === 'boy' ? 12 : 8)).join('')}
    <path d="M212 207 Q255 216 300 205 Q292 243 254 243 Q219 242 212 207z" fill="#7c1f24"/>
    <path d="M217 208.500 Q255 217 295 206.500 Q293 219 290 220 Q255 227 221 220z" fill="#fff"/>
    <path d="M232 237 Q254 222 280 235 Q268 243 254 243 Q241 243 232 237z" fill="#f2716b"/>
    <path d="M209 206 Q255 217 303 204" fill="none" stroke="#7c2a22" stroke-width="4" stroke-linecap="round"/>`;
};
