/*
 * Builds the crowd of the performance test and the steps under it. One generator gives the seats
 * in a fixed order, and the fans take as many as are wanted from its start. The constructor sets
 * only the colours, so hop has to run before the first render to put the fans in their places. The
 * stands repeat the spacing of the seats, so the two have to be changed together.
 */
import {
  BoxGeometry,
  CapsuleGeometry,
  Color,
  Group,
  InstancedMesh,
  Matrix4,
  Mesh,
  MeshStandardMaterial,
} from 'three';

type Place = [x: number, y: number, z: number];

const tiers = 18;
const colours = [0xff3d3d, 0xffd23d, 0x3d8bff, 0xffffff, 0x2bd96b, 0xff8a3d];

/** Seats from the front row up: behind the goal, then on both sides. */
function* seats(): Generator<Place> {
  // A tier has 80 seats behind the goal and 40 on each side, so 18 tiers hold 2880, the most fans
  // there can be.
  for (let tier = 0; tier < tiers; tier++) {
    const y = 0.6 + 0.55 * tier;
    for (let seat = 0; seat < 80; seat++) yield [-24 + 0.6 * seat, y, -6 - 0.9 * tier];
    for (const side of [-1, 1]) {
      for (let seat = 0; seat < 40; seat++) yield [side * (17 + 0.9 * tier), y, -4 + 0.6 * seat];
    }
  }
}

export const fanPlaces = (wanted: number): Place[] => {
  const places: Place[] = [];
  for (const place of seats()) {
    // Written with a negation so that NaN, for which every comparison is false, gives no fans
    // instead of a full stand. For 2000, twelve tiers are filled (1920) and the last 80 fans sit
    // behind the goal in the thirteenth.
    if (!(places.length < wanted)) break;
    places.push(place);
  }
  return places;
};

/** Fans that hop, all drawn in one draw call. */
export class HoppingFans {
  readonly mesh: InstancedMesh;
  private readonly places: Place[];
  private readonly matrix = new Matrix4();

  constructor(wanted: number, shadows: boolean) {
    this.places = fanPlaces(wanted);
    const material = new MeshStandardMaterial({ roughness: 0.8 });
    this.mesh = new InstancedMesh(new CapsuleGeometry(0.2, 0.45), material, this.places.length);
    this.mesh.castShadow = shadows;
    // The crowd is drawn wherever the camera looks, so three.js needs no bounds that follow the
    // moving instances.
    this.mesh.frustumCulled = false;
    const colour = new Color();
    this.places.forEach((_, fan) => {
      // Setting the base colour first keeps the shifts from adding up. The lightness moves by
      // -0.08 to about 0.087; for fan 1 it is 4 / 60 - 0.08, about -0.013.
      colour.set(colours[fan % colours.length]).offsetHSL(0, 0, ((fan * 37) % 11) / 60 - 0.08);
      this.mesh.setColorAt(fan, colour);
    });
  }

  hop(seconds: number) {
    this.places.forEach(([x, y, z], fan) => {
      const phase = (fan * 2.399) % (2 * Math.PI);
      // The negative half of the sine is cut off, so a fan stands still for half of each cycle of
      // about 1.26 seconds. The phase keeps neighbours from hopping together.
      const hop = 0.25 * Math.max(0, Math.sin(5 * seconds + phase));
      // setMatrixAt copies the numbers into the instance buffer, so one matrix can serve all fans.
      this.mesh.setMatrixAt(fan, this.matrix.makeTranslation(x, y + 0.45 + hop, z));
    });
    // Without this mark three.js would not upload the changed matrices, and the fans would freeze.
    this.mesh.instanceMatrix.needsUpdate = true;
  }
}

/** The steps that the fans stand on. */
export const makeStands = (shadows: boolean) => {
  const stands = new Group();
  const material = new MeshStandardMaterial({ color: 0x9aa4b1, roughness: 1 });
  const behind = new BoxGeometry(50, 0.55, 0.9);
  const beside = new BoxGeometry(0.9, 0.55, 26);
  for (let tier = 0; tier < tiers; tier++) {
    const y = 0.55 * tier + 0.075;
    // The steps share one material and two shapes, but each is a mesh of its own: three per tier,
    // 54 in all.
    const step = (shape: BoxGeometry, x: number, z: number) => {
      const box = new Mesh(shape, material);
      box.position.set(x, y, z);
      box.receiveShadow = shadows;
      stands.add(box);
    };
    step(behind, 0, -6 - 0.9 * tier);
    step(beside, -17 - 0.9 * tier, 8);
    step(beside, 17 + 0.9 * tier, 8);
  }
  return stands;
};
