// The performance test: one fixed scene under load and a meter over it.
//   ?crowd=2000   how many fans   ?shadows=0   without shadows
//   ?dpr=2        highest pixel ratio   ?aa=0   without smooth edges
import './perf.css';
import {
  Color,
  DirectionalLight,
  Fog,
  HemisphereLight,
  Mesh,
  MeshStandardMaterial,
  PCFShadowMap,
  PerspectiveCamera,
  Scene,
  SphereGeometry,
  WebGLRenderer,
} from 'three';
import { antialiasWanted, deviceMemoryGb, ktx2MaxEdge } from '../device/tier.ts';
import { loadGoalNet } from '../match/kick/goal-net.ts';
import { FingerTrail } from '../match/kick/swipes/finger-trail.ts';
import { ballRadius, penaltyDistance } from '../sim/index.ts';
import { setupKtx2 } from '../world/models/decoders.ts';
import { loadPitchBundle } from '../world/stadium/stadium.ts';
import { HoppingFans, makeStands } from './fans.ts';
import { FpsMeter } from './meter.ts';
import { StickFigure } from './stick-figure.ts';

const query = new URLSearchParams(location.search);
/**
 * An empty value gives 0 and an unreadable one NaN; fanPlaces turns both into no fans.
 */
const fanCount = Number(query.get('crowd') ?? 2000);
const shadows = query.get('shadows') !== '0';
/**
 * Unlike the crowd, 0 falls back to the default here, as do an empty and an unreadable value,
 * because a pixel ratio of 0 would leave nothing to draw on.
 */
const mostPixels = Number(query.get('dpr')) || 2;
const memoryGb = deviceMemoryGb();

const renderer = new WebGLRenderer({
  antialias: query.get('aa') !== '0' && antialiasWanted('high', memoryGb),
  powerPreference: 'high-performance',
});
setupKtx2(renderer, ktx2MaxEdge('high', memoryGb));
// The limit only lowers the ratio: a screen with 3 is drawn at 2 by default, and a screen with 1
// stays at 1.
renderer.setPixelRatio(Math.min(devicePixelRatio, mostPixels));
renderer.setSize(innerWidth, innerHeight);
renderer.shadowMap.enabled = shadows;
renderer.shadowMap.type = PCFShadowMap;
document.body.append(renderer.domElement);

const sky = new Color(0x8fd3ff);
const scene = new Scene();
scene.background = sky;
// The fog has the colour of the background, so what lies far off fades into the sky, from 40 units
// on and completely at 90.
scene.fog = new Fog(sky, 40, 90);
const camera = new PerspectiveCamera(50, innerWidth / innerHeight, 0.1, 200);
const sun = new DirectionalLight(0xfff1d6, 2.6);
sun.position.set(-12, 25, 18);
sun.castShadow = shadows;
sun.shadow.mapSize.set(2048, 2048);
// The shadow map covers 60 by 60 units with 2048 texels a side, about 0.03 units each; a wider box
// would make shadows coarser. After the first render, a change here also needs
// updateProjectionMatrix on this camera.
Object.assign(sun.shadow.camera, { left: -30, right: 30, top: 30, bottom: -30, near: 1, far: 80 });
scene.add(new HemisphereLight(0xdff2ff, 0x3a6b35, 1.4), sun);

const ball = new Mesh(new SphereGeometry(ballRadius, 24, 16), new MeshStandardMaterial({ roughness: 0.5 }));
// The centre is one radius up, so the ball rests on the ground.
ball.position.set(0, ballRadius, penaltyDistance);
// This has no effect with ?shadows=0, because the renderer's shadow map is then off.
ball.castShadow = true;
const shooter = new StickFigure(0xff6b35);
shooter.root.position.set(-1.4, 0, penaltyDistance + 0.9);
shooter.root.rotation.y = -0.5;
const keeper = new StickFigure(0x7b2ff7);
keeper.root.position.z = 0.4;
keeper.root.rotation.y = Math.PI;
const fans = new HoppingFans(fanCount, shadows);
scene.add(ball, shooter.root, keeper.root, fans.mesh, makeStands(shadows));
// The loop below doesn't wait for the stadium and the net, so the first figures on the meter are
// measured without them.
void loadPitchBundle(loadGoalNet).then(({ stadium, net }) => scene.add(stadium, net));

const meter = new FpsMeter(renderer);
const trail = new FingerTrail();
const fullscreen = document.createElement('button');
fullscreen.className = 'fullscreen';
fullscreen.textContent = 'Fullscreen';
fullscreen.addEventListener('click', async () => {
  try {
    await document.documentElement.requestFullscreen();
    // This comes after full screen because browsers commonly allow the lock only there. If just
    // the lock fails, the page stays in full screen.
    await (screen.orientation as unknown as { lock(to: string): Promise<void> }).lock('landscape');
  } catch {
    // If the browser refuses full screen, the test goes on in the window.
  }
});
document.body.append(meter.el, fullscreen);

addEventListener('resize', () => {
  camera.aspect = innerWidth / innerHeight;
  // A new aspect has no effect on the picture until the projection matrix is computed again.
  camera.updateProjectionMatrix();
  renderer.setSize(innerWidth, innerHeight);
});

// Each pose is computed from the time alone, not from the previous frame, so a slow device shows
// the same movement with fewer pictures. The meter comes after the render because it reads that
// render's draw counts.
renderer.setAnimationLoop(timeMs => {
  const seconds = timeMs / 1000;
  camera.position.set(0.6 * Math.sin(0.4 * seconds), 1.7, penaltyDistance + 3.2);
  camera.lookAt(0, 1.1, 0);
  keeper.root.position.x = 1.2 * Math.sin(1.3 * seconds);
  keeper.walk(6 * seconds);
  shooter.walk(4 * seconds);
  fans.hop(seconds);
  renderer.render(scene, camera);
  trail.draw(timeMs);
  meter.tick(timeMs);
});
