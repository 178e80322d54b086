// The match items as small pictures, each within 50 units of the origin.
import { downwards, litFromLeft, rightwards } from '../../tools/pen/blends.ts';
import {
  dashed,
  disc,
  faint,
  line,
  outlined,
  path,
  placed,
  polygonPath,
  star,
  starPath,
} from '../../tools/pen/marks.ts';
import { onCircle } from '../../tools/pen/signs.ts';
import { several } from '../../tools/several.ts';
import { boltPath, heartPath, rounded, splash } from '../shapes.ts';

const ink = '#0a1433';

export const paints = [
  litFromLeft('leather', '#fff', '#eef4ff', '#8ea6d8'),
  litFromLeft('hotLeather', '#fffbe0', '#ffd98a', '#f0701a'),
  litFromLeft('ghost', '#f2fdff', '#b4e9ff', '#6fa8f0'),
  litFromLeft('hide', '#e89452', '#b4561e', '#6a2a0e'),
  litFromLeft('tomato', '#ff9a7a', '#f0281e', '#a00c14'),
  litFromLeft('pumpkin', '#ffc04d', '#ff8412', '#c94a05'),
  litFromLeft('snow', '#fff', '#f0f9ff', '#8fbdf0'),
  litFromLeft('crust', '#ffe08a', '#f0a530', '#c06a14'),
  litFromLeft('glove', '#ffd08a', '#ff9226', '#e0600c'),
  litFromLeft('sweet', '#ffb3dc', '#ff4f9f', '#c01a6c'),
  downwards('flame', '#ff2d1a', '#ff8a12'),
  downwards('heart', '#ffb01f', '#fff07a'),
  downwards('banana', '#fff27a', '#ffc81f', '#f09a0a'),
  rightwards('can', { 0: '#c40f22', 0.3: '#ff6a5a', 0.55: '#f01e2c', 1: '#9a0a22' }),
].join('');

/** With the dark line that all of these pictures have. */
export const inked = (colour: string, d: string, width = 3.4) => outlined(colour, ink, width, d);

export const ovalPath = (x: number, y: number, across: number, down = across) =>
  `M${x - across} ${y}a${across} ${down} 0 1 0 ${2 * across} 0a${across} ${down} 0 1 0 ${-2 * across} 0z`;

export const glint = (x: number, y: number, size: number, colour = '#fff') =>
  star(colour, x, y, size, { points: 4, inner: 0.26 });
const shine = (path: string, width = 4) => faint(0.7, line('#fff', width, path));
const band = (path: string, colour: string, width: number) =>
  line(ink, width + 5, path) + line(colour, width, path);

const ball = (x: number, y: number, radius: number, paint = 'leather', patch = '#1c2f66') => {
  const corner = (turns: number, far: number) => onCircle(turns, far).join(' ');
  const rim = (at: number) =>
    `M${corner(at, 20)}L${corner(at + 0.055, 25)}L${corner(at + 0.045, 30)}A30 30 0 0 0 ${corner(at - 0.045, 30)}L${corner(at - 0.055, 25)}z`;
  const seam = (at: number) =>
    `M${corner(at, 11)}L${corner(at, 20)}M${corner(at + 0.055, 25)}L${corner(at + 0.145, 25)}`;
  return placed(
    { x, y, scale: radius / 30 },
    path(`url(#${paint})`, ovalPath(0, 0, 30)),
    placed(
      { turn: 14 },
      path(patch, polygonPath(several(5, tip => onCircle(tip / 5, 11.5)))),
      ...several(5, tip => path(patch, rim(tip / 5)) + line(patch, 1.6, seam(tip / 5))),
    ),
    inked('none', ovalPath(0, 0, 30), (3.4 * 30) / radius),
  );
};

const flames =
  'M-32 4C-34-14-26-22-28-38C-20-34-16-28-14-22C-12-38-4-46 2-66C8-52 14-44 14-28C20-32 23-38 25-46C34-30 35-12 32 4A32 32 0 0 1-32 4z';

const cracker = (x: number, y: number, turn: number) =>
  placed(
    { x, y, turn },
    band('M0-24Q-2-34 6-39', '#f2dfb0', 2.4),
    inked('url(#can)', 'M-11-24h22v52q-11 6-22 0z'),
    path('#ffd84a', 'M-9.3-18h18.600v6h-18.600zM-9.3 16h18.600v6h-18.600z'),
    star('#ffd84a', 0, 2, 7, { points: 4, inner: 0.43 }),
  );

const finger = (path: string) => line('#ffa540', 13, path);
const fingers = ['M-16-2L-24-30', 'M-4-6L-7-39', 'M8-6L11-37', 'M18 0L27-25', 'M-16 18L-37 4'];

export const things = {
  fireball: placed(
    { x: -10, y: 12, turn: 42 },
    inked('url(#flame)', flames),
    placed({ scale: [0.86, 0.72] }, path('url(#heart)', flames)),
    placed({ turn: -42 }, ball(-2, 3, 24, 'hotLeather', '#6e1a0c')),
  ),

  bananaball:
    inked('url(#banana)', 'M-14 42C-52 30-56-22-18-42L-14-47L-7-43L-10-36C-26-16-22 10 6 16z') +
    line('#d98a0a', 2.2, 'M-15-35C-38-12-36 18-12 30') +
    shine('M-33-19Q-41-6-39 7', 3) +
    inked('#6a4014', 'M-18-42L-14-47L-7-43L-10-37z', 2.6) +
    band('M2-24Q-6-14-1-6', '#ffe23c', 3) +
    band('M16-27Q10-20 12-14', '#ffe23c', 3) +
    ball(17, 18, 27),

  fakeball:
    ball(-31, -27, 17, 'ghost', '#5a8fe0') +
    ball(-10, -10, 23, 'ghost', '#5a8fe0') +
    ball(19, 17, 29) +
    glint(-32, 26, 11, '#ffe23c') +
    glint(30, -30, 10, '#ffe23c'),

  rugbyball: placed(
    { turn: -36 },
    inked('url(#hide)', 'M-53 0C-38-40 38-40 53 0C38 40-38 40-53 0z'),
    path(
      '#fff4e0',
      'M-35-19.500Q-39 0-35 19.500L-27 24Q-31 0-27-24zM35-19.500Q39 0 35 19.500L27 24Q31 0 27-24z',
    ),
    line('#fff', 3.6, `M-18-6H18${several(4, lace => `M${-12 + lace * 8}-12v12`).join('')}`),
    faint(0.6, line('#5a220a', 1.6, 'M-50 3Q0 24 50 3')),
    shine('M-16-22Q0-25 14-22', 3),
  ),

  firecracker:
    cracker(-20, 16, -22) +
    cracker(8, 14, 16) +
    inked('#ff8a12', starPath(25, -26, 23, { points: 8, inner: 0.48 }), 3) +
    star('#fff27a', 25, -26, 14, { points: 8, inner: 0.5 }) +
    glint(-30, -26, 13, '#ffe23c') +
    glint(40, 12, 7, '#ffe23c'),

  bighand:
    fingers.map(path => line(ink, 19.5, path)).join('') +
    inked(ink, ovalPath(0, 10, 26, 25)) +
    fingers.map(finger).join('') +
    path('url(#glove)', ovalPath(0, 10, 24.5, 23.5)) +
    fingers.map(path => dashed('0 16 30', line('#f4ffe6', 5, path))).join('') +
    inked('#fff', starPath(1, 9, 13, { inner: 0.46 }), 2) +
    inked('#2a4fb0', 'M-20 29h40l2 17h-44z') +
    shine('M-14 35h16', 3),

  dope:
    placed(
      { turn: 12 },
      inked('#cfdcf0', 'M-18-44h36l6 10v70l-5 9h-38l-5-9v-70z'),
      inked('url(#can)', 'M-24-33h48v68h-48z', 2.6),
      placed({ scale: 0.68 }, inked('#ffe23c', boltPath, 4)),
      line('#6a7ea8', 3, 'M-8-39h14'),
    ) +
    glint(-37, -22, 11, '#ffe23c') +
    glint(38, 22, 9, '#ffe23c'),

  tomato:
    placed(
      { y: 30, scale: [1, 0.42] },
      inked('#ff6a4d', splash({ seed: 4, arms: 8, outer: 56, inner: 36 }), 5),
    ) +
    band('M-40-4L-45-11M40 0L46-6M-33-27L-35-31', '#ff6a4d', 4.5) +
    inked('url(#tomato)', 'M0-22C22-34 36-14 34 4C32 26 16 34 0 34S-32 26-34 4C-36-14-22-34 0-22z') +
    placed({ y: -22, scale: [1, 0.6] }, inked('#4fd04a', starPath(0, 0, 22, { inner: 0.36 }), 3.4)) +
    band('M0-24Q0-33 6-36', '#3aa83a', 3.5) +
    shine('M-24-6Q-27 2-24 10', 5),

  pumpkin:
    inked('#4fb03a', 'M-7-26Q-7-40 0-46L11-41Q5-36 7-26z') +
    inked('url(#pumpkin)', 'M0-27C30-40 47-14 46 8S26 46 0 41C-26 46-45 30-46 8S-30-40 0-27z') +
    faint(
      0.55,
      line(
        '#c24a05',
        2,
        'M-8-26C-20-10-20 26-9 40M8-26C20-10 20 26 9 40M-22-26C-38-8-37 24-24 38M22-26C38-8 37 24 24 38',
      ),
    ) +
    inked(
      '#fff07a',
      'M-29 3L-19-14L-7 3zM29 3L19-14L7 3zM-30 13L-16 18L-11 13L-5 19H5L11 13L16 18L30 13Q22 34 6 33L3 28H-3L-6 33Q-22 34-30 13z',
      3,
    ),

  snowball:
    band('M-44 8L-30-4M-40 30L-26 18M-18 44L-6 34', '#bfe6ff', 4) +
    inked('url(#snow)', rounded(several(22, lump => onCircle(lump / 22, lump % 2 ? 35 : 39, [8, -7])))) +
    placed(
      { x: 9, y: -6 },
      ...several(6, arm => placed({ turn: arm * 60 }, line('#58a8f0', 3.2, 'M0 0V-21M-6-18L0-12L6-18'))),
    ) +
    glint(38, 34, 9),

  mooncake:
    [14, 8, 2]
      .map(y =>
        placed(
          { y: y + 2, scale: [1, 0.72] },
          inked(
            y === 14 ? '#a8560f' : '#c97418',
            rounded(several(28, edge => onCircle(edge / 28, edge % 2 ? 40 : 50))),
            y === 14 ? 4 : 0,
          ),
        ),
      )
      .join('') +
    line(ink, 3.4, 'M-45-6V16M45-6V16') +
    placed(
      { y: -8, scale: [1, 0.72] },
      inked('url(#crust)', rounded(several(28, edge => onCircle(edge / 28, edge % 2 ? 40 : 50))), 4),
      line('#a8560f', 3, ovalPath(0, 0, 32)),
      ...several(6, petal =>
        placed(
          { turn: petal * 60 },
          outlined('#ffefb0', '#a8560f', 2.4, 'M0-5C-12-14-8-25 0-27C8-25 12-14 0-5z'),
        ),
      ),
      disc('#e02a2a', 0, 0, 5),
    ) +
    glint(36, -36, 11, '#fff27a'),

  candy: placed(
    { turn: -32 },
    ...[1, -1].map(side =>
      placed(
        { scale: [side, 1] },
        inked('#ffd84a', 'M20 0L44-20Q52-12 47-6Q54 0 47 6Q52 12 44 20z'),
        line('#d98a0a', 2, 'M28-3L42-8M28 3L42 8'),
      ),
    ),
    inked('url(#sweet)', ovalPath(0, 0, 28, 24)),
    line('#fff', 5.5, 'M-17-14Q-8 0-14 16M-2-20Q8 0 1 20M13-16Q21-2 16 13'),
  ),

  endurance:
    placed({ y: 3, scale: 1.15 }, inked('url(#tomato)', heartPath, 3)) +
    band('M-32 0H-16L-8-14L2 18L11-6L16 0H32', '#fff', 4.5) +
    shine('M-33-20Q-30-29-22-30'),

  fallingball:
    inked('#5fe0ff', 'M-46 6C-46-40 0-54 22-18L33-24L29 8L0-4L11-11C-4-36-36-28-46 6z') +
    faint(0.4, path(ink, ovalPath(14, 45, 24, 4))) +
    ball(10, 22, 22) +
    glint(-28, 28, 9),
};
