// Draws a kick as an SVG: from above, from the side and from the penalty spot, with the keeper at the ball.
//   node tools/draw-kick.ts                    a robot's kick against a robot
//   node tools/draw-kick.ts 12 57              the same with seed 12 and robots of level 57
//   node tools/draw-kick.ts replay.json        a recorded kick
import { mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import {
  type ContactEvent,
  defaultStats,
  goalMouthHeight,
  type KeeperShape,
  keeperInPlay,
  netProfile,
  pipeRadius,
  postCentreX,
  robotKeeperDive,
  robotLevels,
  robotShooterSwipe,
  type ShotReplay,
  seededRandom,
  shotFromSwipe,
  simTickSeconds,
  simulateShot,
  type Vec3,
} from '../src/sim/index.ts';

const aspect = 1.775;

/** A kick of one robot against another of the same level. */
const robotKick = (seed: number, level: number): ShotReplay => {
  const random = seededRandom(seed);
  const points = robotShooterSwipe(random, aspect, level, defaultStats);
  const shot = shotFromSwipe(points, defaultStats, { aspect }, random);
  if (!shot) throw new Error(`The robot's swipe of seed ${seed} is no shot`);
  const dive = robotKeeperDive(shot, level, defaultStats.defence, random);
  return {
    shot,
    contactClip: 0,
    dive,
    keeperPresent: true,
    keeperDefence: defaultStats.defence,
    woodwork3d: true,
  };
};

/** One view of the pitch: where its origin lies on the picture, and which of a place's values it shows. */
type View = { x: number; y: number; scale: number; place: (at: Vec3) => [across: number, up: number] };

const above: View = { x: 620, y: 200, scale: 40, place: ({ x, z }) => [-z, -x] };
const side: View = { x: 620, y: 560, scale: 40, place: ({ y, z }) => [-z, y] };
const fromSpot: View = { x: 1140, y: 430, scale: 78, place: ({ x, y }) => [x, y] };

const colours: Record<ContactEvent['kind'], string> = {
  'keeper-catch': '#d00',
  'keeper-parry': '#f60',
  'keeper-graze': '#fb0',
  post: '#80f',
  crossbar: '#80f',
  ground: '#693',
  net: '#999',
};

const pixels = (view: View, at: Vec3): string => {
  const [across, up] = view.place(at);
  return `${(view.x + across * view.scale).toFixed(1)},${(view.y - up * view.scale).toFixed(1)}`;
};

const line = (view: View, points: Vec3[], style: string): string =>
  `<polyline points="${points.map(point => pixels(view, point)).join(' ')}" ${style}/>`;

const dot = (view: View, at: Vec3, radius: number, style: string): string => {
  const [x, y] = pixels(view, at).split(',');
  return `<circle cx="${x}" cy="${y}" r="${radius}" ${style}/>`;
};

const text = (x: number, y: number, words: string): string => `<text x="${x}" y="${y}">${words}</text>`;

const goalFrame = (view: View): string => {
  const corner = (x: number, y: number, z = 0): Vec3 => ({ x, y, z });
  const top = goalMouthHeight + pipeRadius;
  const wood = `fill="none" stroke="#333" stroke-width="${2 * pipeRadius * view.scale}" stroke-linejoin="round"`;
  const mouth = [
    corner(-postCentreX, 0),
    corner(-postCentreX, top),
    corner(postCentreX, top),
    corner(postCentreX, 0),
  ];
  const net = [-postCentreX, postCentreX].map(x =>
    line(
      view,
      netProfile.map(([z, y]) => corner(x, y, z)),
      'fill="none" stroke="#aaa"',
    ),
  );
  return [...net, line(view, mouth, wood)].join('');
};

const keeperOutline = (view: View, { pts, z, holds }: KeeperShape): string => {
  const corners = [0, 2, 4, 6].map(at => ({ x: pts?.[at] ?? 0, y: pts?.[at + 1] ?? 0, z }));
  return line(
    view,
    [...corners, corners[0]],
    `fill="${holds ? '#2a6' : '#28c'}" fill-opacity=".3" stroke="#146"`,
  );
};

/** When to draw the keeper: as they first touch the ball, or else as it passes them. */
const keeperMoment = (path: Vec3[], events: ContactEvent[]): number => {
  const touched = events.find(({ kind }) => kind.startsWith('keeper'));
  const passing = path.findIndex(({ z }) => z < 0.5);
  return touched?.t ?? Math.max(0, passing) * simTickSeconds;
};

const drawKick = (replay: ShotReplay, title: string): string => {
  const keeper = replay.keeperPresent
    ? keeperInPlay(replay.dive, replay.keeperDefence, replay.keeperScale)
    : () => [];
  const { ball, path, events } = simulateShot(replay.shot, keeper, undefined, replay.woodwork3d === true);
  const moment = keeperMoment(path, events);
  const decided = Math.round((ball.decidedAt ?? 0) / simTickSeconds);
  const views = [above, side, fromSpot].map(view =>
    [
      goalFrame(view),
      ...keeper(moment).map(shape => keeperOutline(view, shape)),
      line(view, path.slice(decided), 'fill="none" stroke="#c33" stroke-opacity=".35"'),
      line(view, path.slice(0, decided + 1), 'fill="none" stroke="#c33" stroke-width="2"'),
      dot(view, path[Math.round(moment / simTickSeconds)], 0.163 * view.scale, 'fill="none" stroke="#c33"'),
      ...events.flatMap(({ at, kind }) => (at ? [dot(view, at, 3.5, `fill="${colours[kind]}"`)] : [])),
    ].join(''),
  );
  const { shot, dive } = replay;
  const told = events
    .filter(({ kind }) => kind !== 'ground' && kind !== 'net')
    .map(({ kind, shape, part, how, t }) => `${kind} ${shape ?? part} ${how} ${t.toFixed(2)} s`);
  const facts = [
    `${title}: ${ball.outcome ?? 'undecided'} at ${(ball.decidedAt ?? 0).toFixed(2)} s`,
    `${shot.chip ? 'chip' : 'shot'} ${shot.speed.toFixed(1)} m/s, ${shot.elevationDeg.toFixed(1)}° up, bend ${shot.bendDeg.toFixed(0)}°`,
    dive
      ? `dive ${dive.kind} to ${dive.target.s.toFixed(2)}, ${dive.target.h.toFixed(2)} from ${dive.start.toFixed(2)} s`
      : 'no dive',
    ...told,
    `keeper drawn at ${moment.toFixed(2)} s`,
  ];
  return [
    '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 1460 600" font-family="sans-serif" font-size="14">',
    '<rect width="1460" height="600" fill="#fff"/>',
    '<path d="M40 560H740M820 430H1450" stroke="#693"/>',
    text(40, 30, 'from above'),
    text(40, 410, 'from the side'),
    ...views,
    ...facts.map((fact, i) => text(840, 470 + 18 * i, fact)),
    '</svg>',
  ].join('\n');
};

if (import.meta.main) {
  const [first = '1', level = String(robotLevels.medium)] = process.argv.slice(2);
  const recorded = first.endsWith('.json');
  const replay: ShotReplay = recorded
    ? JSON.parse(readFileSync(first, 'utf8'))
    : robotKick(Number(first), Number(level));
  const name = recorded ? 'recorded' : `${first}-${level}`;
  mkdirSync('looks', { recursive: true });
  writeFileSync(`looks/kick-${name}.svg`, drawKick(replay, `kick ${name}`));
  console.log(`looks/kick-${name}.svg`);
}
