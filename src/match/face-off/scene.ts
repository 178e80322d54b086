import { Group, PerspectiveCamera } from 'three';
import { dresserOf } from '../../items/figure/dresser.ts';
import { comeWithoutLateThings } from '../../items/figure/late-things.ts';
import { type FigureSubject, figureSubject } from '../../items/subjects/figure.ts';
import type { AppContext } from '../../shell/context.ts';
import { ballRadius } from '../../sim/pitch.ts';
import { loadPlainBall } from '../../world/models/plain-ball.ts';
import { applyPose, CameraShotPlayer } from '../kick/camera/camera-player.ts';
import {
  type CameraShot,
  cameraShots,
  faceOffRightCamera,
  pickOpening,
  shotMarks,
} from '../kick/camera/camera-shots.ts';
import { Banter } from './banter.ts';
import {
  faceOffCameraStart,
  pairingRandom,
  rotateFlat,
  type Spot,
  spotOfMark,
  yawToward,
} from './choreography.ts';
import { SplitView } from './split-view.ts';

export type FaceOffWorld = Pick<AppContext, 'renderer' | 'scene' | 'camera' | 'playerModel'>;

export type FaceOffFigure = { outfit: readonly string[]; plain?: boolean };

export type FaceOffSides = {
  me: FaceOffFigure;
  opponent: FaceOffFigure;
  mePartner?: FaceOffFigure;
  opponentPartner?: FaceOffFigure;
};

/** Where the two players of a side stand, relative to the side's spot, with z toward the camera. */
const pairPlaces = { first: { x: -0.46, z: 0 }, partner: { x: 0.48, z: -0.22 } };
const ballPlace = { x: 0, z: 0.42 };

type SidePlace = { spot: Spot; facing: Spot };

const mySide: SidePlace = { spot: spotOfMark(shotMarks.faceOffLeft), facing: faceOffCameraStart };
const theirSide: SidePlace = {
  spot: spotOfMark(shotMarks.faceOffRight),
  facing: spotOfMark(faceOffRightCamera.position),
};

const beside = ({ spot, facing }: SidePlace, offset: Spot): Spot => {
  const { x, z } = rotateFlat(offset, yawToward(spot, facing));
  return { x: spot.x + x, z: spot.z + z };
};

export const screenAspect = () => innerWidth / Math.max(1, innerHeight);

/** Before the first kick: a look round the stadium, then the two sides next to each other. */
export class FaceOffScene {
  private readonly world: FaceOffWorld;
  private readonly opening: CameraShot;
  private readonly subjects = new Map<FigureSubject, readonly string[]>();
  private readonly banters: Banter[] = [];
  private readonly ball = new Group();
  private readonly mainShot = new CameraShotPlayer();
  private split: SplitView | null = null;

  constructor(world: FaceOffWorld, { me, mePartner, opponent, opponentPartner }: FaceOffSides, seed: string) {
    this.world = world;
    const random = pairingRandom(seed);
    this.opening = pickOpening(random);
    this.stand('me', me, mySide, mePartner && pairPlaces.first);
    if (mePartner) this.stand('me-partner', mePartner, mySide, pairPlaces.partner);

    const first = this.stand('opponent', opponent, theirSide, opponentPartner && pairPlaces.first).figure;
    this.banter(new Banter(first, random, opponent), null);
    if (opponentPartner) {
      const { figure } = this.stand('opponent-partner', opponentPartner, theirSide, pairPlaces.partner);
      this.banter(new Banter(figure, random, opponentPartner), first.playing);
    }
    this.layBall();
  }

  startOpening() {
    this.mainShot.play(this.opening);
  }

  startSplit() {
    if (this.split) return;
    for (const [{ object }, outfit] of this.subjects) void comeWithoutLateThings(dresserOf(object)!, outfit);
    const [left, right] = [new PerspectiveCamera(), new PerspectiveCamera()];
    const leftShot = new CameraShotPlayer();
    leftShot.play(cameraShots.faceOff);
    const leftPose = leftShot.pose()!;
    applyPose(left, leftPose, 1);
    applyPose(right, { ...faceOffRightCamera, position: [...faceOffRightCamera.position], rollDeg: 0 }, 1);
    this.split = new SplitView(
      this.world.scene,
      { camera: left, lensDeg: leftPose.lensDeg },
      { camera: right, lensDeg: faceOffRightCamera.lensDeg },
    );
  }

  update(dt: number) {
    this.mainShot.update(this.world.camera, dt, screenAspect());
    if (this.split) this.split.seconds += dt;
    for (const banter of this.banters) banter.update();
    for (const subject of this.subjects.keys()) subject.update(dt);
  }

  dispose() {
    this.split?.dispose();
    this.split = null;
    this.ball.removeFromParent();
    this.banters.length = 0;
    for (const subject of this.subjects.keys()) {
      subject.object.removeFromParent();
      subject.dispose();
    }
    this.subjects.clear();
  }

  private stand(name: string, { outfit }: FaceOffFigure, side: SidePlace, offset: Spot = { x: 0, z: 0 }) {
    const subject = figureSubject(this.world.playerModel, { clip: 'idle', outfit });
    const at = beside(side, offset);
    subject.object.name = `face-off-${name}`;
    subject.object.position.set(at.x, 0, at.z);
    subject.object.rotation.set(0, yawToward(at, side.facing), 0);
    this.world.scene.add(subject.object);
    this.subjects.set(subject, outfit);
    return subject;
  }

  private banter(banter: Banter, unlike: string | null) {
    banter.next(0, unlike);
    this.banters.push(banter);
  }

  private layBall() {
    const { x, z } = beside(mySide, ballPlace);
    this.ball.name = 'face-off-ball';
    this.ball.position.set(x, ballRadius, z);
    this.world.scene.add(this.ball);
    loadPlainBall().then(
      ball => this.ball.add(ball),
      () => {}, // The face-off goes on without a ball.
    );
  }
}
