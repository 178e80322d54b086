// The default face, drawn in the 512 pixels of the face quarter.
import type { BodyKind } from '../body/shape.ts';

const eyes = [
  { x: 197, side: -1 },
  { x: 311, side: 1 },
];

const ink = '#2c1713';

const eye = (kind: BodyKind, x: number, side: number) => {
  const y = 136;
  const look = x - side * 5;
  const lashes =
    kind === 'girl'
      ? `<path d="M${x + side * 33} ${y - 24} q${side * 7} -4 ${side * 10} -11 M${x + side * 36} ${y - 12} q${side * 6} -1 ${side * 9} -6" stroke="${ink}" stroke-width="5" stroke-linecap="round" fill="none"/>`
      : '';
  return `
    <g>
      <clipPath id="white${side}"><path d="M${x - 37} ${y + 2} C${x - 36} ${y - 46} ${x + 36} ${y - 46} ${x + 37} ${y + 2} C${x + 34} ${y + 47} ${x - 34} ${y + 47} ${x - 37} ${y + 2}z"/></clipPath>
      <g clip-path="url(#white${side})">
        <rect x="${x - 40}" y="${y - 44}" width="80" height="90" fill="#ffffff"/>
        <ellipse cx="${look}" cy="${y}" rx="26" ry="32" fill="url(#iris)"/>
        <ellipse cx="${look}" cy="${y}" rx="26" ry="32" fill="none" stroke="${{ boy: '#123f86', girl: '#17552b', market: '#3f220c' }[kind]}" stroke-width="4"/>
        <ellipse cx="${look}" cy="${y}" rx="15" ry="19" fill="#160d10"/>
        <rect x="${x - 40}" y="${y - 44}" width="80" height="24" fill="url(#lid)"/>
        <ellipse cx="${look + 9}" cy="${y - 13}" rx="8.5" ry="10" fill="#fff"/>
        <ellipse cx="${look - 9}" cy="${y + 15}" rx="4.5" ry="5" fill="#fff" opacity=".8"/>
      </g>
      <path d="M${x - 38} ${y} C${x - 35} ${y - 47} ${x + 35} ${y - 47} ${x + 38} ${y}" fill="none" stroke="${ink}" stroke-width="7" stroke-linecap="round"/>
      ${lashes}
    </g>`;
};

const brow = (x: number, side: number, colour: string, thick: number) =>
  `<path d="M${x - side * 30} 90 Q${x + side * 2} 77 ${x + side * 35} 89" fill="none" stroke="${colour}" stroke-width="${thick}" stroke-linecap="round"/>`;

export const face = (kind: BodyKind) => {
  const hair = { boy: '#5a2d14', girl: '#a9541a', market: '#3b3430' }[kind];
  const [light, deep] = {
    boy: ['#6fc3ff', '#1f62c4'],
    girl: ['#8be58a', '#1f8a45'],
    market: ['#c58a4a', '#5f3716'],
  }[kind];
  return `
    <defs>
      <linearGradient id="iris" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="${deep}"/><stop offset="1" stop-color="${light}"/></linearGradient>
      <linearGradient id="lid" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="#56618c" stop-opacity=".6"/><stop offset="1" stop-color="#56618c" stop-opacity="0"/></linearGradient>
      <radialGradient id="blush"><stop offset="0" stop-color="#ff5a4a" stop-opacity=".42"/><stop offset="1" stop-color="#ff5a4a" stop-opacity="0"/></radialGradient>
    </defs>
    <ellipse cx="138" cy="212" rx="42" ry="27" fill="url(#blush)"/>
    <ellipse cx="374" cy="212" rx="42" ry="27" fill="url(#blush)"/>
    ${eyes.map(({ x, side }) => eye(kind, x, side)).join('')}
    ${eyes.map(({ x, side }) => brow(x, side, hair, kind === 'girl' ? 8 : 12)).join('')}
    <clipPath id="mouth"><path d="M216 207 Q256 217 297 205 Q291 241 255 242 Q222 241 216 207z"/></clipPath>
    <g clip-path="url(#mouth)">
      <rect x="200" y="196" width="110" height="50" fill="#8c1f2a"/>
      <ellipse cx="257" cy="245" rx="27" ry="14" fill="#ff7d78"/>
      <path d="M205 200 H305 V216 Q255 229 205 217z" fill="#fff"/>
    </g>
    <path d="M211 204 Q256 219 302 202" fill="none" stroke="#8a3428" stroke-width="4.500" stroke-linecap="round"/>`;
};
