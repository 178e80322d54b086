import { DirectionalLight, Light, type Scene, Vector3 } from 'three';
import { stageLayer } from './layer.ts';
import type { OpenStageView } from './open-view.ts';

const edgeName = 'stage-edge';
const sunDistance = 20;

/**
 * Adds a light that is dark until a view opens. It is there from the start, because one more light means compiling
 * every material anew.
 */
export const addStageEdgeLight = (scene: Scene): DirectionalLight => {
  const known = scene.getObjectByName(edgeName);
  if (known instanceof DirectionalLight) return known;
  const light = Object.assign(new DirectionalLight(0xffffff, 0), { name: edgeName });
  scene.add(light, light.target);
  return light;
};

const middle = new Vector3();
const rays = new Vector3();
const studioRays = new Vector3();

/** The scene's lights, set round the subjects for the length of each render. */
export class StageLights {
  private readonly scene: Scene;
  private readonly edge: DirectionalLight;
  private sun: DirectionalLight | undefined;
  private readonly saved = {
    position: new Vector3(),
    target: new Vector3(),
    left: 0,
    right: 0,
    top: 0,
    bottom: 0,
  };

  constructor(scene: Scene) {
    this.scene = scene;
    this.edge = addStageEdgeLight(scene);
  }

  get castShadows() {
    return this.sun?.castShadow ?? false;
  }

  /** Lets every light of the scene shine on the stage too. */
  gather() {
    const suns: DirectionalLight[] = [];
    this.scene.traverse(node => {
      if (node instanceof Light) node.layers.enable(stageLayer);
      if (node instanceof DirectionalLight && node !== this.edge) suns.push(node);
    });
    this.sun = suns.find(({ castShadow }) => castShadow) ?? suns[0];
  }

  /** `strength` and `room` from 0 to 1: how far the view has opened, and how far the studio has come. */
  shine({ group, stand, look }: OpenStageView, strength: number, room: number) {
    const { edge, sun, saved } = this;
    const { toCamera, right } = stand;
    middle.copy(group.foot).y += group.height / 2;
    edge.color.set(look.edge.colour);
    edge.intensity = look.edge.strength * strength;
    edge.target.position.copy(middle);
    edge.position.copy(middle).addScaledVector(toCamera, -1.5).addScaledVector(right, -2.1).y += 1.2;
    if (!sun) return;

    const { camera: box } = sun.shadow;
    saved.position.copy(sun.position);
    saved.target.copy(sun.target.position);
    saved.left = box.left;
    saved.right = box.right;
    saved.top = box.top;
    saved.bottom = box.bottom;
    studioRays.copy(toCamera).multiplyScalar(-1.1).sub(right).setY(-1.9).normalize();
    rays.subVectors(saved.target, saved.position).normalize().lerp(studioRays, room).normalize();
    sun.target.position.copy(middle);
    sun.position.copy(middle).addScaledVector(rays, -sunDistance);
    // Only the subjects need shadows now, so the whole shadow map is theirs.
    const half = 1.2 * Math.hypot(group.height / 2, group.radius) + 0.2;
    this.boundShadow(-half, half, half, -half);
  }

  restore() {
    const { sun, saved } = this;
    this.edge.intensity = 0;
    sun?.position.copy(saved.position);
    sun?.target.position.copy(saved.target);
    this.boundShadow(saved.left, saved.right, saved.top, saved.bottom);
  }

  private boundShadow(left: number, right: number, top: number, bottom: number) {
    const box = this.sun?.shadow.camera;
    if (!box) return;
    box.left = left;
    box.right = right;
    box.top = top;
    box.bottom = bottom;
    box.updateProjectionMatrix();
  }
}
