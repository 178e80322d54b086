// The match items as small pictures, each within 50 units of the origin.
import {
  boltPath,
  dot,
  downwards,
  fill,
  heartPath,
  line,
  lit,
  moved,
  onCircle,
  polygon,
  rounded,
  splash,
  star,
  times,
} from '../shapes.ts';

const ink = '#0a1433';

/**
 * The things below refer to these gradients by id, so an SVG that shows one of them needs this
 * string in it as well. The ids are not tied to one item: `heart` fills the inner flame, while the
 * heart of `endurance` is filled with `tomato`.
 */
export const paints = [
  lit('leather', '#fff', '#eef4ff', '#8ea6d8'),
  lit('hotLeather', '#fffbe0', '#ffd98a', '#f0701a'),
  lit('ghost', '#f2fdff', '#b4e9ff', '#6fa8f0'),
  lit('hide', '#e89452', '#b4561e', '#6a2a0e'),
  lit('tomato', '#ff9a7a', '#f0281e', '#a00c14'),
  lit('pumpkin', '#ffc04d', '#ff8412', '#c94a05'),
  lit('snow', '#fff', '#f0f9ff', '#8fbdf0'),
  lit('crust', '#ffe08a', '#f0a530', '#c06a14'),
  lit('glove', '#ffd08a', '#ff9226', '#e0600c'),
  lit('sweet', '#ffb3dc', '#ff4f9f', '#c01a6c'),
  downwards('flame', '#ff2d1a', '#ff8a12'),
  downwards('heart', '#ffb01f', '#fff07a'),
  downwards('banana', '#fff27a', '#ffc81f', '#f09a0a'),
  '<linearGradient id="can"><stop stop-color="#c40f22"/><stop offset=".3" stop-color="#ff6a5a"/><stop offset=".55" stop-color="#f01e2c"/><stop offset="1" stop-color="#9a0a22"/></linearGradient>',
].join('');

/**
 * The stroke is centred on the path, so half its width lies outside the shape. It also scales with
 * a group around it: the bolt on the can asks for 4 and, at a scale of 0.68, comes out 2.72 wide.
 */
export const outlined = (path: string, paint: string, width = 3.4) =>
  fill(path, paint, `stroke="${ink}" stroke-width="${width}" stroke-linejoin="round"`);

/**
 * Starts at the leftmost point and goes round in two half arcs, which bring it back there. Without
 * `down` it is a circle. As it gives a path and not a finished shape, it can be filled, outlined
 * or stroked.
 */
export const oval = (x: number, y: number, across: number, down = across) =>
  `M${x - across} ${y}a${across} ${down} 0 1 0 ${2 * across} 0a${across} ${down} 0 1 0 ${-2 * across} 0z`;

/**
 * The inner radius is 26% of the outer one, which keeps the points thin: a size of 11 has an inner
 * radius of 2.86.
 */
export const glint = (x: number, y: number, size: number, colour = '#fff') =>
  fill(star(4, size, size * 0.26, [x, y]), colour);
const shine = (path: string, width = 4) => line(path, '#fff', width, 'opacity=".7"');
/**
 * The ink is 5 wider, so 2.5 shows on either side. With several strokes in one path, all the ink
 * lies below all the colour, and no dark edge cuts through where they cross.
 */
const band = (path: string, colour: string, width: number) =>
  line(path, ink, width + 5) + line(path, colour, width);

/**
 * The ball is built at radius 30 and then scaled to `radius`. The outline's width is divided by
 * that scale to stay even: at radius 24 it is 4.25, and 4.25 * 0.8 gives 3.4 again. The seams have
 * no such correction and get thinner on small balls.
 */
const ball = (x: number, y: number, radius: number, paint = 'leather', patch = '#1c2f66') => {
  // `turns` is a share of the full circle and `far` the distance from the middle.
  const corner = (turns: number, far: number) => onCircle(turns, far).join(' ');
  // A dark patch cut off by the ball's edge: it points inwards at 20, widens at 25 and closes with
  // an arc along the edge. The arc's radius has to remain that of the ball, 30.
  const rim = (at: number) =>
    `M${corner(at, 20)}L${corner(at + 0.055, 25)}L${corner(at + 0.045, 30)}A30 30 0 0 0 ${corner(at - 0.045, 30)}L${corner(at - 0.055, 25)}z`;
  // The first stroke starts at 11, just inside the middle patch, which reaches 11.5, so no gap
  // shows. The second joins this rim patch to the next one, whose near corner lies at 0.2 - 0.055
  // = 0.145 of a turn.
  const seam = (at: number) =>
    `M${corner(at, 11)}L${corner(at, 20)}M${corner(at + 0.055, 25)}L${corner(at + 0.145, 25)}`;
  // Just the pattern is turned by 14 degrees; the shading lies outside that group and stays as it
  // is. The outline comes last and covers the ends of the patches along the edge.
  return moved(
    `translate(${x} ${y}) scale(${radius / 30})`,
    fill(oval(0, 0, 30), `url(#${paint})`),
    moved(
      'rotate(14)',
      fill(polygon(times(5, tip => onCircle(tip / 5, 11.5))), patch),
      ...times(5, tip => fill(rim(tip / 5), patch) + line(seam(tip / 5), patch, 1.6)),
    ),
    outlined(oval(0, 0, 30), 'none', (3.4 * 30) / radius),
  );
};

/**
 * The foot is a half circle, since the arc of radius 32 spans exactly 64. The tip at (2, -66) is
 * beyond the limit of 50, but the fireball's turn by 42 degrees and its shift bring it to about
 * (36, -36).
 */
const flames =
  'M-32 4C-34-14-26-22-28-38C-20-34-16-28-14-22C-12-38-4-46 2-66C8-52 14-44 14-28C20-32 23-38 25-46C34-30 35-12 32 4A32 32 0 0 1-32 4z';

/**
 * Turns about a point near the middle of the can. The fuse is drawn first, so the can covers its
 * lower end. The yellow bands stop at 9.3 because the outline reaches 1.7 inwards from 11.
 */
const cracker = (x: number, y: number, turn: number) =>
  moved(
    `translate(${x} ${y}) rotate(${turn})`,
    band('M0-24Q-2-34 6-39', '#f2dfb0', 2.4),
    outlined('M-11-24h22v52q-11 6-22 0z', 'url(#can)'),
    fill('M-9.3-18h18.600v6h-18.600zM-9.3 16h18.600v6h-18.600z', '#ffd84a'),
    fill(star(4, 7, 3, [0, 2]), '#ffd84a'),
  );

const finger = (path: string) => line(path, '#ffa540', 13);
/**
 * Lines that begin inside the palm. The big hand strokes them in ink at 19.5 before the palm and
 * in orange at 13 after the palm's ink, which leaves a rim of 3.25 and no dark line where finger
 * and palm meet.
 */
const fingers = ['M-16-2L-24-30', 'M-4-6L-7-39', 'M8-6L11-37', 'M18 0L27-25', 'M-16 18L-37 4'];

/**
 * Each entry is plain SVG markup in which later pieces cover earlier ones. In the fireball, the
 * ball is turned back by 42 degrees so that its shading stays upright while the flames lean. The
 * wavy edges of snowball and mooncake switch between two radii, so their number of points has to
 * be even, or two equal ones would meet where the ring closes.
 */
export const things = {
  fireball: moved(
    'translate(-10 12) rotate(42)',
    outlined(flames, 'url(#flame)'),
    moved('scale(.86 .72)', fill(flames, 'url(#heart)')),
    moved('rotate(-42)', ball(-2, 3, 24, 'hotLeather', '#6e1a0c')),
  ),

  bananaball:
    outlined('M-14 42C-52 30-56-22-18-42L-14-47L-7-43L-10-36C-26-16-22 10 6 16z', 'url(#banana)') +
    line('M-15-35C-38-12-36 18-12 30', '#d98a0a', 2.2) +
    shine('M-33-19Q-41-6-39 7', 3) +
    outlined('M-18-42L-14-47L-7-43L-10-37z', '#6a4014', 2.6) +
    band('M2-24Q-6-14-1-6', '#ffe23c', 3) +
    band('M16-27Q10-20 12-14', '#ffe23c', 3) +
    ball(17, 18, 27),

  fakeball:
    ball(-31, -27, 17, 'ghost', '#5a8fe0') +
    ball(-10, -10, 23, 'ghost', '#5a8fe0') +
    ball(19, 17, 29) +
    glint(-32, 26, 11, '#ffe23c') +
    glint(30, -30, 10, '#ffe23c'),

  rugbyball: moved(
    'rotate(-36)',
    outlined('M-53 0C-38-40 38-40 53 0C38 40-38 40-53 0z', 'url(#hide)'),
    fill(
      'M-35-19.500Q-39 0-35 19.500L-27 24Q-31 0-27-24zM35-19.500Q39 0 35 19.500L27 24Q31 0 27-24z',
      '#fff4e0',
    ),
    line(`M-18-6H18${times(4, lace => `M${-12 + lace * 8}-12v12`).join('')}`, '#fff', 3.6),
    line('M-50 3Q0 24 50 3', '#5a220a', 1.6, 'opacity=".6"'),
    shine('M-16-22Q0-25 14-22', 3),
  ),

  firecracker:
    cracker(-20, 16, -22) +
    cracker(8, 14, 16) +
    outlined(star(8, 23, 11, [25, -26]), '#ff8a12', 3) +
    fill(star(8, 14, 7, [25, -26]), '#fff27a') +
    glint(-30, -26, 13, '#ffe23c') +
    glint(40, 12, 7, '#ffe23c'),

  bighand:
    fingers.map(path => line(path, ink, 19.5)).join('') +
    outlined(oval(0, 10, 26, 25), ink) +
    fingers.map(finger).join('') +
    fill(oval(0, 10, 24.5, 23.5), 'url(#glove)') +
    fingers.map(path => line(path, '#f4ffe6', 5, 'stroke-dasharray="0 16 30"')).join('') +
    outlined(star(5, 13, 6, [1, 9]), '#fff', 2) +
    outlined('M-20 29h40l2 17h-44z', '#2a4fb0') +
    shine('M-14 35h16', 3),

  dope:
    moved(
      'rotate(12)',
      outlined('M-18-44h36l6 10v70l-5 9h-38l-5-9v-70z', '#cfdcf0'),
      outlined('M-24-33h48v68h-48z', 'url(#can)', 2.6),
      moved('scale(.68)', outlined(boltPath, '#ffe23c', 4)),
      line('M-8-39h14', '#6a7ea8', 3),
    ) +
    glint(-37, -22, 11, '#ffe23c') +
    glint(38, 22, 9, '#ffe23c'),

  tomato:
    moved('translate(0 30) scale(1 .42)', outlined(splash(4, 8, 56, 36), '#ff6a4d', 5)) +
    band('M-40-4L-45-11M40 0L46-6M-33-27L-35-31', '#ff6a4d', 4.5) +
    outlined('M0-22C22-34 36-14 34 4C32 26 16 34 0 34S-32 26-34 4C-36-14-22-34 0-22z', 'url(#tomato)') +
    moved('translate(0 -22) scale(1 .6)', outlined(star(5, 22, 8), '#4fd04a', 3.4)) +
    band('M0-24Q0-33 6-36', '#3aa83a', 3.5) +
    shine('M-24-6Q-27 2-24 10', 5),

  pumpkin:
    outlined('M-7-26Q-7-40 0-46L11-41Q5-36 7-26z', '#4fb03a') +
    outlined('M0-27C30-40 47-14 46 8S26 46 0 41C-26 46-45 30-46 8S-30-40 0-27z', 'url(#pumpkin)') +
    line(
      'M-8-26C-20-10-20 26-9 40M8-26C20-10 20 26 9 40M-22-26C-38-8-37 24-24 38M22-26C38-8 37 24 24 38',
      '#c24a05',
      2,
      'opacity=".55"',
    ) +
    outlined(
      'M-29 3L-19-14L-7 3zM29 3L19-14L7 3zM-30 13L-16 18L-11 13L-5 19H5L11 13L16 18L30 13Q22 34 6 33L3 28H-3L-6 33Q-22 34-30 13z',
      '#fff07a',
      3,
    ),

  snowball:
    band('M-44 8L-30-4M-40 30L-26 18M-18 44L-6 34', '#bfe6ff', 4) +
    outlined(rounded(times(22, lump => onCircle(lump / 22, lump % 2 ? 35 : 39, [8, -7]))), 'url(#snow)') +
    moved(
      'translate(9 -6)',
      ...times(6, arm => moved(`rotate(${arm * 60})`, line('M0 0V-21M-6-18L0-12L6-18', '#58a8f0', 3.2))),
    ) +
    glint(38, 34, 9),

  mooncake:
    [14, 8, 2]
      .map(y =>
        moved(
          `translate(0 ${y + 2}) scale(1 .72)`,
          outlined(
            rounded(times(28, edge => onCircle(edge / 28, edge % 2 ? 40 : 50))),
            y === 14 ? '#a8560f' : '#c97418',
            y === 14 ? 4 : 0,
          ),
        ),
      )
      .join('') +
    line('M-45-6V16M45-6V16', ink, 3.4) +
    moved(
      'translate(0 -8) scale(1 .72)',
      outlined(rounded(times(28, edge => onCircle(edge / 28, edge % 2 ? 40 : 50))), 'url(#crust)', 4),
      line(oval(0, 0, 32), '#a8560f', 3),
      ...times(6, petal =>
        moved(
          `rotate(${petal * 60})`,
          fill('M0-5C-12-14-8-25 0-27C8-25 12-14 0-5z', '#ffefb0', 'stroke="#a8560f" stroke-width="2.4"'),
        ),
      ),
      dot([0, 0], 5, '#e02a2a'),
    ) +
    glint(36, -36, 11, '#fff27a'),

  candy: moved(
    'rotate(-32)',
    ...[1, -1].map(side =>
      moved(
        `scale(${side} 1)`,
        outlined('M20 0L44-20Q52-12 47-6Q54 0 47 6Q52 12 44 20z', '#ffd84a'),
        line('M28-3L42-8M28 3L42 8', '#d98a0a', 2),
      ),
    ),
    outlined(oval(0, 0, 28, 24), 'url(#sweet)'),
    line('M-17-14Q-8 0-14 16M-2-20Q8 0 1 20M13-16Q21-2 16 13', '#fff', 5.5),
  ),

  endurance:
    moved('translate(0 3) scale(1.15)', outlined(heartPath, 'url(#tomato)', 3)) +
    band('M-32 0H-16L-8-14L2 18L11-6L16 0H32', '#fff', 4.5) +
    shine('M-33-20Q-30-29-22-30'),

  fallingball:
    outlined('M-46 6C-46-40 0-54 22-18L33-24L29 8L0-4L11-11C-4-36-36-28-46 6z', '#5fe0ff') +
    fill(oval(14, 45, 24, 4), ink, 'opacity=".4"') +
    ball(10, 22, 22) +
    glint(-28, 28, 9),
};
