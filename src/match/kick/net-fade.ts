/*
 * Makes a goal net see-through while the camera is behind the keeper. The constructor patches the
 * net's materials so that they read one shared set of uniforms. Each update then moves a strength
 * between 0 and 1, finds the ball on the screen and writes both into those uniforms, where the
 * fragment code scales the alpha by them. The strength also helps decide which render order the
 * meshes get.
 */
import {
  type IUniform,
  type Mesh,
  type Object3D,
  type PerspectiveCamera,
  Vector2,
  Vector3,
  Vector4,
} from 'three';
import { clamp } from '../../base/numbers.ts';
import { meshesOf, meshMaterials } from '../../world/models/parts.ts';
import { addShaderPatch } from '../../world/models/shader-patches.ts';
import { CameraWatch } from './camera/camera-watch.ts';
import { patchShader } from './figures/see-through-material.ts';

/** How opaque the net is near the ball and at the goal line, for a keeper who looks through it. */
export const keeperNetFadeTuning = { centerAlpha: 0.16, edgeAlpha: 0.5, fade: 0.15, renderOrder: 12 };

const tuning = keeperNetFadeTuning;

type Uniforms = { keeperNetBall: IUniform<Vector4>; keeperNetAlpha: IUniform<Vector2> };

/**
 * World z decides how far a fragment counts as the back of the net: fully from -0.55 on, not at
 * all at the goal line. At full strength and with the default alphas, the back gets 0.16 at the
 * ball and 0.5 - 0.34 * 0.55 = 0.313 far from it, while the goal line keeps 0.5.
 */
export const patchKeeperNetShader = (
  shader: { vertexShader: string; fragmentShader: string; uniforms: Record<string, IUniform> },
  uniforms: Uniforms,
) =>
  patchShader(shader, uniforms, {
    shared: 'varying float vNetDepth;\nvarying vec4 vNetClip;\n',
    own: 'uniform vec4 keeperNetBall;\nuniform vec2 keeperNetAlpha;\n',
    vertex: 'vNetDepth = (modelMatrix * vec4(transformed, 1.0)).z;\nvNetClip = gl_Position;',
    fragment: `if (keeperNetBall.w > 0.001) {
  float netBack = 1.0 - smoothstep(-0.55, -0.06, vNetDepth);
  vec2 toBall = vNetClip.xy / vNetClip.w - keeperNetBall.xy;
  toBall.x *= keeperNetBall.z;
  float netWindow = 1.0 - smoothstep(0.22, 0.68, length(toBall));
  float netAlpha = keeperNetAlpha.y + (keeperNetAlpha.x - keeperNetAlpha.y) * netBack * (0.55 + 0.45 * netWindow);
  gl_FragColor.a *= 1.0 + (netAlpha - 1.0) * keeperNetBall.w;
}`,
  });

const ballSpot = new Vector3();

/** Makes the net fainter, most of all round the ball, while the camera looks through it past the keeper. */
export class KeeperNetFade {
  /**
   * Each mesh's own render order, kept so that it can be put back.
   */
  private readonly meshes = new Map<Mesh, number>();
  private readonly watch = new CameraWatch();
  private readonly uniforms: Uniforms = {
    keeperNetBall: { value: new Vector4(0, 0, 1.6, 0) },
    keeperNetAlpha: { value: new Vector2(tuning.centerAlpha, tuning.edgeAlpha) },
  };
  private strength = 0;

  constructor(net: Object3D) {
    for (const mesh of meshesOf(net)) this.meshes.set(mesh, mesh.renderOrder);
    for (const material of meshMaterials(net)) {
      addShaderPatch(material, 'keeper-net-vis', {
        key: () => 'keeper-net-vis',
        patch: shader => patchKeeperNetShader(shader, this.uniforms),
      });
    }
  }

  get amount() {
    return this.strength;
  }

  update(
    enabled: boolean,
    camera: PerspectiveCamera,
    keeper: Object3D,
    ball: Object3D | null,
    dt: number,
    goalHit: boolean,
  ) {
    const cut = this.watch.look(camera);
    const behind = this.watch.cameraBehind(keeper);
    const goal = enabled && behind && !goalHit ? 1 : 0;
    // After a cut the strength jumps straight to its goal. Otherwise a dt of 0.03 moves it by 0.03
    // / 0.15 = 0.2 at most.
    const step = cut ? 1 : dt / tuning.fade;
    this.strength += clamp(goal - this.strength, -step, step);

    this.findBall(camera, ball);
    // The raised order lasts until the fade has run out, and stays after a goal while the camera
    // is still behind.
    const inFront = this.strength > 0.001 || (behind && enabled);
    for (const [mesh, own] of this.meshes) mesh.renderOrder = inFront ? tuning.renderOrder : own;
  }

  reset() {
    this.strength = 0;
    this.uniforms.keeperNetBall.value.w = 0;
    this.watch.forget();
    for (const [mesh, own] of this.meshes) mesh.renderOrder = own;
  }

  private findBall(camera: PerspectiveCamera, ball: Object3D | null) {
    const { elements } = camera.projectionMatrix;
    const aspect = elements[5] / Math.max(0.00001, elements[0]);
    let x = 0;
    let y = 0;
    if (ball?.visible) {
      ball.getWorldPosition(ballSpot).applyMatrix4(camera.matrixWorldInverse);
      // View space looks along negative z. A ball behind the near plane has no usable screen
      // position, so the window then stays at the centre.
      if (-ballSpot.z > camera.near) {
        ballSpot.applyMatrix4(camera.projectionMatrix);
        x = ballSpot.x;
        y = ballSpot.y;
      }
    }
    this.uniforms.keeperNetBall.value.set(x, y, aspect, this.strength);
  }
}
