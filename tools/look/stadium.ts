// Draws a stadium as a match shows it, from the game's own camera places.
//   ?model=classic   which stadium     ?share=0.05   how full the stands are
// The page then draws any view by name: await window.draw('keeper').
import * as THREE from 'three';
import { GLTFLoader } from 'three/addons/loaders/GLTFLoader.js';
import { views } from './stadium-views.ts';

const asked = new URLSearchParams(location.search);
const model = asked.get('model') ?? 'christmas';
const share = Number(asked.get('share') ?? 1);
const [width, height] = [innerWidth, innerHeight];
const fogs: Record<string, [number, number, number]> = {
  christmas: [0x2b5e92, 78, 195],
  classic: [0x94c6f3, 86, 235],
};

const renderer = new THREE.WebGLRenderer({ antialias: true, preserveDrawingBuffer: true });
renderer.setSize(width, height);
renderer.shadowMap.enabled = true;
renderer.shadowMap.type = THREE.PCFShadowMap;
document.body.append(renderer.domElement);

const scene = new THREE.Scene();
const [fogColour, fogNear, fogFar] = fogs[model] ?? fogs.classic;
scene.background = new THREE.Color(0x8fd3ff);
scene.fog = new THREE.Fog(fogColour, fogNear, fogFar);
scene.add(new THREE.HemisphereLight(0xffffff, 0x6a8a50, 1.6));
const sun = new THREE.DirectionalLight(0xffffff, 2);
sun.position.set(9.8, 14, 0.5);
sun.target.position.set(0, 0, 8.5);
sun.castShadow = true;
sun.shadow.mapSize.set(1024, 1024);
Object.assign(sun.shadow.camera, { left: -10, right: 10.5, top: 14.5, bottom: -7.5, near: 5, far: 38 });
scene.add(sun, sun.target);
const shadows = new THREE.Mesh(
  new THREE.PlaneGeometry(70, 90).rotateX(-Math.PI / 2),
  new THREE.ShadowMaterial({ color: 0x0b1a10, opacity: 0.38 }),
);
shadows.position.set(0, 0.004, 12);
shadows.receiveShadow = true;
shadows.renderOrder = 5;
scene.add(shadows);

const loader = new GLTFLoader();
const load = async (path: string) => {
  const gltf = await loader.loadAsync(path);
  const jobs: Promise<unknown>[] = [];
  gltf.scene.traverse(node => {
    if (!(node instanceof THREE.Mesh)) return;
    const material = node.material as THREE.MeshBasicMaterial;
    if (material.map) material.map.anisotropy = 4;
    const index = gltf.parser.associations.get(material)?.materials;
    const light = index === undefined ? null : gltf.parser.json.materials[index].occlusionTexture;
    if (!material.userData.lightmap || !light) return;
    jobs.push(
      gltf.parser.assignTexture(material, 'aoMap', light).then(() => {
        const picture = (material as unknown as THREE.MeshStandardMaterial).aoMap!;
        picture.colorSpace = THREE.SRGBColorSpace;
        picture.channel = 1;
        node.material = new THREE.MeshBasicMaterial({
          name: material.name,
          map: material.map,
          transparent: material.transparent,
          alphaTest: material.alphaTest,
          side: material.side,
          depthWrite: material.depthWrite,
          lightMap: picture,
          lightMapIntensity: Math.PI,
        });
      }),
    );
  });
  await Promise.all(jobs);
  return gltf.scene;
};

const stadium = await load(`/models/stadium/${model}/stadium.glb`);
const net = await load('/models/goal/net.glb');
scene.add(stadium, net);
for (const root of [stadium, net]) {
  root.traverse(node => {
    if (!(node instanceof THREE.Mesh)) return;
    const material = node.material as THREE.MeshBasicMaterial;
    if (/sky/i.test(material.name)) material.fog = false;
    if (material.name !== 'mat_net') return;
    Object.assign(material, { transparent: true, depthWrite: false, alphaTest: 0, side: THREE.DoubleSide });
    material.map!.anisotropy = 8;
  });
}

const fans = await new THREE.TextureLoader().loadAsync('/models/crowd/shared-fans.webp');
Object.assign(fans, {
  flipY: false,
  wrapS: THREE.RepeatWrapping,
  colorSpace: THREE.SRGBColorSpace,
  anisotropy: 4,
});
stadium.traverse(node => {
  if (!(node instanceof THREE.Mesh) || !/^mat_crowd/.test(node.material.name)) return;
  const { lightMap, alphaTest } = node.material as THREE.MeshBasicMaterial;
  // Cards are told apart by their place here; the game numbers them.
  node.material = new THREE.ShaderMaterial({
    side: THREE.DoubleSide,
    uniforms: {
      picture: { value: fans },
      light: { value: lightMap },
      cut: { value: alphaTest },
      share: { value: share },
    },
    vertexShader: `attribute vec2 uv1; varying vec2 vPicture; varying vec2 vLight; varying float vCard;
      void main() { vPicture = uv; vLight = uv1; vCard = floor(position.y * 7.0 + 0.5 - 1.0 * floor(1.0 - uv.y) * 10.584);
        gl_Position = projectionMatrix * modelViewMatrix * vec4(position, 1.0); }`,
    fragmentShader: `uniform sampler2D picture; uniform sampler2D light; uniform float cut; uniform float share;
      varying vec2 vPicture; varying vec2 vLight; varying float vCard;
      float chance(vec2 p) { vec3 a = fract(vec3(p.xyx) * .1031); a += dot(a, a.yzx + 33.33); return fract((a.x + a.y) * a.z); }
      vec3 shirt(int k) { return k == 0 ? vec3(.62,.04,.05) : k == 1 ? vec3(.86,.86,.84) : k == 2 ? vec3(.04,.12,.52) : k == 3 ? vec3(.9,.62,.03) : k == 4 ? vec3(.05,.36,.08) : vec3(.2,.5,.85); }
      void main() { vec4 c = texture2D(picture, vPicture); float fan = floor(vPicture.x * 16.0); float card = floor(vCard + .5);
        if (c.a < cut || chance(vec2(card + .5, fan + .5)) >= share) discard;
        float hi = max(c.r, c.b);
        if (min(c.r, c.b) > 4.0 * c.g + .04 && abs(c.r - c.b) < .3 * hi) c.rgb = shirt(int(chance(vec2(fan + 7.5, card + 7.5)) * 5.999)) * hi;
        gl_FragColor = vec4(c.rgb * texture2D(light, vLight).rgb, 1.0);
        #include <colorspace_fragment>
      }`,
  });
});

const ball = await load('/models/ball/ball.glb').catch(() => new THREE.Group());
ball.position.set(0, 0.163, 13.972);
ball.traverse(node => (node.castShadow = true));
scene.add(ball);

const camera = new THREE.PerspectiveCamera();
const draw = (name: string) => {
  const { at, to, yaw = 0, pitch = 0, lens, near = 0.5, far = 400 } = views[name];
  const degrees = Math.PI / 180;
  const aspect = width / height;
  camera.position.set(...at);
  camera.rotation.set(pitch * degrees, yaw * degrees, 0, 'YXZ');
  if (to) camera.lookAt(...to);
  camera.fov = (2 * Math.atan(Math.tan((lens / 2) * degrees) / Math.min(aspect, 1.775))) / degrees;
  Object.assign(camera, { aspect, near, far });
  camera.updateProjectionMatrix();
  renderer.render(scene, camera);
  return { triangles: renderer.info.render.triangles, calls: renderer.info.render.calls };
};
Object.assign(window, { draw, done: true });
