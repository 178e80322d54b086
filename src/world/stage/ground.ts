/*
 * Builds the shadows and the glass turntable under the subjects as meshes that are made once and
 * start hidden. Afterwards `place` only moves and fades the shadows, and `room` does the same for
 * the turntable and the ring behind the subject, so neither touches the other's parts. The shader
 * materials share their colour uniforms, so one write reaches them all, while opacity belongs to
 * each material.
 */
import {
  AdditiveBlending,
  type BufferGeometry,
  CylinderGeometry,
  DoubleSide,
  Group,
  type Material,
  Mesh,
  MeshBasicMaterial,
  PlaneGeometry,
  ShaderMaterial,
  type ShaderMaterialParameters,
  ShadowMaterial,
  TorusGeometry,
  type Vector3,
} from 'three';
import { disposeScene } from '../models/dispose.ts';
import { type GroundPart, groundFragment, groundPartNumber, groundVertex } from './ground-shaders.ts';
import { stageLayer } from './layer.ts';
import type { StageLook } from './looks.ts';
import { colourInput, setColour } from './paints.ts';

type Standing = { place: Vector3; radius: number };
type Framed = { foot: Vector3; height: number; radius: number };

/**
 * Turns the vertices themselves, so a plane faces upwards while its mesh needs no rotation.
 */
const lying = (geometry: BufferGeometry) => geometry.rotateX(-Math.PI / 2);
const additive = { blending: AdditiveBlending };

/**
 * A subject of radius 0.3 gets 0.645 + 0.34 = 0.985; the least value counts only for radii below
 * about 0.01.
 */
export const turntableRadius = (subjectRadius: number) => Math.max(0.36, 2.15 * subjectRadius + 0.34);

/** What the subjects stand on: their shadows, and in the studio a turntable of glass. */
export class StageGround {
  readonly group = Object.assign(new Group(), { name: 'stage-ground' });
  /**
   * Must stand before the parts: fields are set in order, and `shaded` reads these while the parts
   * are made.
   */
  private readonly inputs = {
    fill: colourInput(),
    pool: colourInput(),
    rim: colourInput(),
    ringRight: colourInput(),
    ringLeft: colourInput(),
    turn: { value: 0 },
  };
  private readonly square = lying(new PlaneGeometry());
  /**
   * Nothing that the ground shader draws writes depth, so the last argument, the render order,
   * decides what covers what, from the halo at the bottom to the blots on top.
   */
  private readonly halo = this.part(this.square, this.shaded('halo', additive), -45);
  private readonly ring = this.part(new PlaneGeometry(), this.shaded('ring', additive), -40);
  private readonly pedestal = this.part(
    new CylinderGeometry(1, 1.032, 0.044, 64),
    this.shaded('pedestal'),
    -35,
  );
  private readonly floor = this.part(this.square, this.shaded('floor'), -30);
  private readonly rim = this.part(
    lying(new TorusGeometry(1, 0.011, 12, 72)),
    new MeshBasicMaterial({ transparent: true, depthWrite: false, fog: false }),
    -25,
  );
  private readonly sheet = this.part(
    this.square,
    new ShadowMaterial({ color: 0x0b1a10, opacity: 0.38 }),
    -20,
  );
  private readonly blotMaterial = this.shaded('blot');
  private readonly blots = [0, 1, 2].map(() => this.part(this.square, this.blotMaterial, -10));
  private readonly turntable = [this.halo, this.pedestal, this.floor, this.rim];

  constructor() {
    this.sheet.receiveShadow = true;
    this.sheet.scale.setScalar(9);
  }

  /** Places the shadows. Without real ones, each subject gets a soft dark spot. */
  place(foot: Vector3, subjects: readonly Standing[], shadows: boolean, amount: number) {
    this.sheet.visible = shadows;
    this.sheet.position.copy(foot).y += 0.012;
    // An amount of 1 gives 0.5, and anything up to 0.7 gives 0.35, so the spots never fade out
    // entirely.
    this.blotMaterial.uniforms.opacity.value = 0.5 * Math.max(0.7, amount);
    for (let index = 0; index < this.blots.length; index++) {
      const blot = this.blots[index];
      blot.visible = !shadows && index < subjects.length;
      if (!blot.visible) continue;
      blot.position.copy(subjects[index].place).y = foot.y + 0.016;
      // The square has sides of 1, so a radius of 0.5 gives a width of 1.2 and a spot that ends
      // 0.6 from its middle.
      blot.scale.setScalar(2.4 * subjects[index].radius);
    }
  }

  room(
    mix: number,
    look: StageLook['floor'],
    { foot, height, radius }: Framed,
    toCamera: Vector3,
    yaw: number,
  ) {
    const { inputs, floor, pedestal, rim, halo, ring } = this;
    for (const part of this.turntable) part.visible = mix > 0;
    ring.visible = mix > 0 && look.ring !== null;
    if (mix === 0) return;

    const size = look.radius || turntableRadius(radius);
    setColour(inputs.fill, look.fill);
    setColour(inputs.pool, look.pool);
    setColour(inputs.rim, look.rim);
    inputs.turn.value = yaw;
    floor.position.copy(foot).y += 0.005;
    floor.scale.setScalar(2 * size);
    floor.material.uniforms.opacity.value = mix;
    // The cylinder is 0.044 high, so its top ends 0.001 above the foot, just under the floor at
    // 0.005.
    pedestal.position.copy(foot).y -= 0.021;
    pedestal.scale.set(size, 1, size);
    pedestal.material.uniforms.opacity.value = mix;
    rim.position.copy(foot).y += 0.002;
    rim.scale.setScalar(size);
    // The rim has a basic material instead of the ground shader, so `inputs.rim` does not reach
    // it.
    rim.material.color.set(look.rim);
    rim.material.opacity = 0.82 * mix;
    halo.position.copy(foot).y -= 0.044;
    halo.scale.setScalar(2.95 * size);
    halo.material.uniforms.opacity.value = 0.85 * mix;
    if (!look.ring) return;

    setColour(inputs.ringRight, look.ring[0]);
    setColour(inputs.ringLeft, look.ring[1]);
    ring.position.copy(foot).addScaledVector(toCamera, -0.55).y += 0.62 * height;
    // Turns the plane's front, which looks along z, towards the camera: a direction of (1, 0, 0)
    // gives a quarter turn.
    ring.rotation.y = Math.atan2(toCamera.x, toCamera.z);
    ring.scale.setScalar(1.36 * height);
    ring.material.uniforms.opacity.value = 0.65 * mix;
  }

  dispose() {
    disposeScene(this.group);
  }

  private shaded(part: GroundPart, more: ShaderMaterialParameters = {}) {
    return new ShaderMaterial({
      uniforms: { ...this.inputs, opacity: { value: 0 }, part: { value: groundPartNumber(part) } },
      vertexShader: groundVertex,
      fragmentShader: groundFragment,
      side: DoubleSide, // Only the pedestal needs it, but so they share a program.
      transparent: true,
      depthWrite: false,
      ...more,
    });
  }

  private part<Surface extends Material>(geometry: BufferGeometry, material: Surface, renderOrder: number) {
    const mesh = Object.assign(new Mesh(geometry, material), { renderOrder, visible: false });
    // This also takes the mesh off layer 0, so a camera sees it only with the stage's layer
    // switched on.
    mesh.layers.set(stageLayer);
    this.group.add(mesh);
    return mesh;
  }
}
