/*
 * Puts the opponent's figure on the pitch and moves it from act to act. `reveal` gives it its
 * outfit and its performance, `runAway` ends that, and `update` advances the camera, changes the
 * act when its time is up and then moves the figure. `begin` sets `seconds` back to 0, so the time
 * limits count from the start of an act. The root's place and the clip's own movement have to
 * agree, or the figure would jump between acts.
 */
import { Color, type Material, type Mesh, type Object3D } from 'three';
import { createLatest } from '../../../base/latest.ts';
import { type FigureSubject, figureSubject } from '../../../items/subjects/figure.ts';
import { Banter } from '../../../match/face-off/banter.ts';
import {
  banterBlendSeconds,
  opponentStand,
  pairingClips,
  pairingRandom,
  rotateFlat,
} from '../../../match/face-off/choreography.ts';
import { type FaceOffWorld, screenAspect } from '../../../match/face-off/scene.ts';
import { CameraShotPlayer } from '../../../match/kick/camera/camera-player.ts';
import { cameraShots } from '../../../match/kick/camera/camera-shots.ts';
import { splitLook } from '../../../rules/items/look.ts';
import { meshesOf } from '../../../world/models/parts.ts';

const { walkIn, runAway, rest } = pairingClips;
const silhouetteColour = new Color(0.02, 0.025, 0.05);

/**
 * Clones, because the model's own material has to come back unchanged. All copies share one colour
 * object, so changing it through one would change them all.
 */
const darkCopyOf = (material: Material) =>
  Object.assign(material.clone(), { color: silhouetteColour, emissive: new Color(0) });

export type Reveal = { outfit: readonly string[]; seed: string; walk?: boolean; plain?: boolean };

/**
 * The opponent on the pitch: a dark shape until it is known who they are, then a figure that shows off, and that
 * may run away.
 */
export class PairingOpponent {
  private readonly world: FaceOffWorld;
  private readonly onCrash: () => void;
  private readonly stand = opponentStand();
  /** How far the walk takes the figure. */
  private readonly reach = rotateFlat({ x: walkIn.end.x - rest.x, z: walkIn.end.z - rest.z }, this.stand.yaw);
  private readonly subject: FigureSubject;
  private readonly shot = new CameraShotPlayer();
  private readonly ownMaterials = new Map<Mesh, Mesh['material']>();
  /** In `settle` the figure shows off already, while its root catches up with the body that has walked. */
  private act: 'stand' | 'walk' | 'settle' | 'banter' | 'run' | 'down' | 'gone' = 'stand';
  private seconds = 0;
  private banter: Banter | null = null;
  private readonly reveals = createLatest();
  private onDown = () => {};

  constructor(world: FaceOffWorld, onCrash: () => void) {
    this.world = world;
    this.onCrash = onCrash;
    this.subject = figureSubject(world.playerModel, { clip: 'idle' });
    this.figure.name = 'pairing-opponent';
    this.figure.rotation.set(0, this.stand.yaw, 0);
    this.place(0);
    world.scene.add(this.figure);
  }

  get figure(): Object3D {
    return this.subject.object;
  }

  get pelvis(): Object3D {
    return this.subject.figure.bone('Bip01_Pelvis') ?? this.figure;
  }

  /** Flies the camera from wherever it is to a view of the opponent, where it stays. */
  flyIn() {
    this.shot.play(cameraShots.walkIn, { at: this.stand });
  }

  /**
   * 0 also when there is no shot. With a shot of 2 seconds that is 1.4 seconds in, 0.6 are left.
   */
  get flightLeft() {
    const { current, time } = this.shot;
    return current ? Math.max(0, current.duration - time) : 0;
  }

  silhouette() {
    // A second round would store the dark copies as the figure's own materials.
    if (this.ownMaterials.size > 0) return;
    for (const mesh of meshesOf(this.figure)) {
      const { material } = mesh;
      this.ownMaterials.set(mesh, material);
      mesh.material = Array.isArray(material) ? material.map(darkCopyOf) : darkCopyOf(material);
    }
  }

  async reveal({ outfit, seed, walk, plain }: Reveal) {
    this.endSilhouette();
    const mine = this.reveals.begin();
    if (outfit.length > 0) {
      const dressed = this.subject.wear(outfit).catch(() => {}); // The figure comes in whatever has arrived.
      if (!this.figure.visible) await dressed;
    }
    // During the wait a newer reveal may have begun, or the figure may have run away or been
    // disposed of.
    if (!mine.isLatest || this.isDone) return;
    const girl = splitLook(outfit).look?.girl === true;
    this.banter = new Banter(this.subject.figure, pairingRandom(seed), { plain, girl });
    if (!walk) return this.startBanter('banter');
    this.begin('walk');
    // The clip itself carries the body forward, so the root starts a whole walk short of the stand
    // and stays there until the clip's time is up.
    this.place(1);
    this.subject.figure.play(walkIn.clip, false, 0);
  }

  runAway(onDown: () => void) {
    if (this.isDone) return;
    this.onDown = onDown;
    this.place(0);
    this.begin('run');
    this.subject.figure.play(runAway.clip, false, 0.2);
  }

  update(dt: number) {
    const before = this.seconds;
    this.seconds += Math.max(0, dt);
    this.shot.update(this.world.camera, dt, screenAspect());
    if (this.act === 'walk' && this.seconds >= walkIn.seconds) this.startBanter('settle');
    if (this.act === 'settle') {
      // Halfway through the blend the share is 0.5, so the root has made up half of the walk; at
      // the end it is 0.
      this.place(Math.max(0, 1 - this.seconds / banterBlendSeconds));
      if (this.seconds >= banterBlendSeconds) this.act = 'banter';
    } else if (this.act === 'banter') {
      this.banter!.update();
    } else if (this.act === 'run') {
      // True only in the frame that crosses the moment. If that were 1 second, a step from 0.98 to
      // 1.03 would call `onCrash`, and the next step from 1.03 would not.
      if (before < runAway.crashAt && this.seconds >= runAway.crashAt) this.onCrash();
      if (this.seconds >= runAway.seconds) {
        // The act changes before the call, so the next frame can't report the fall again.
        this.begin('down');
        this.onDown();
      }
    }
    this.subject.update(dt);
  }

  dispose() {
    if (this.act === 'gone') return;
    // A reveal that still waits for its outfit sees this and stops.
    this.act = 'gone';
    this.figure.removeFromParent();
    this.endSilhouette();
    this.subject.dispose();
  }

  private get isDone() {
    return this.act === 'run' || this.act === 'down' || this.act === 'gone';
  }

  private begin(act: typeof this.act) {
    this.act = act;
    this.seconds = 0;
  }

  private startBanter(act: 'banter' | 'settle') {
    this.begin(act);
    this.place(act === 'settle' ? 1 : 0);
    this.banter!.next();
  }

  /** `short` is how far the root still is from its stand, as a share of the walk. */
  private place(short: number) {
    const { stand, reach } = this;
    this.figure.position.set(stand.x - short * reach.x, 0, stand.z - short * reach.z);
  }

  private endSilhouette() {
    for (const [mesh, own] of this.ownMaterials) {
      // A mesh has one material or a list, and flattening handles both. The copies are disposed of
      // here, not the originals.
      for (const copy of [mesh.material].flat()) copy.dispose();
      mesh.material = own;
    }
    this.ownMaterials.clear();
  }
}
