/*
 * Dresses the kicker and the keeper by swapping the pictures and colours on their materials. Each
 * line-up looks up the robot's look and yours, and `wear` fetches the kit, then paints it on.
 * Pictures and textures are cached for the whole module, while materials are copied per mesh so
 * that one figure's kit doesn't show on another. Loading takes time, so the kit asked for last
 * decides what a figure ends up in.
 */
import { type Material, type MeshStandardMaterial, type Object3D, Source, type Texture } from 'three';
import { decodeImageCapped } from '../../../world/models/paint-sources.ts';
import { materialsOf, meshesOf } from '../../../world/models/parts.ts';
import type { RobotId } from './robots.ts';
import type { PracticeMatch } from './stage.ts';

type Kit = 'home' | 'away' | 'keeper' | 'keeper-away';
type Colour = readonly [red: number, green: number, blue: number];
type Look = { kit: Kit; hair: Colour };

/**
 * As a material's colour, white leaves the picture untinted; hair values above 1 brighten it.
 */
const white = [1, 1, 1] as const;
const you = { shooting: 'home', hair: white } as const;

/** How each robot turns out, and what you wear in goal, so that the two are told apart at a glance. */
const looks: Record<RobotId, Look & { yoursInGoal: Kit }> = {
  easy: { kit: 'keeper-away', hair: [2.1, 2.3, 2.6], yoursInGoal: 'keeper' },
  medium: { kit: 'away', hair: [2.2, 0.95, 0.45], yoursInGoal: 'keeper' },
  hard: { kit: 'keeper', hair: [0.28, 0.26, 0.34], yoursInGoal: 'keeper-away' },
};

/**
 * Holds promises rather than finished pictures, so that requests made during a download share it.
 */
const pictures = new Map<Kit, Promise<Source<ImageBitmap> | null>>();

const loadPicture = async (kit: Kit) => {
  const answer = await fetch(`./models/player/kits/${kit}.webp`);
  // `fetch` also resolves on a 404, so a bad status has to be turned into a failure here.
  if (!answer.ok) throw new Error(`HTTP ${answer.status}`);
  return new Source(await decodeImageCapped(await answer.blob()));
};

/** null when it can't be had: the figure keeps what it wears. */
const pictureOf = (kit: Kit) => {
  let picture = pictures.get(kit);
  if (!picture) {
    picture = loadPicture(kit).catch(() => {
      pictures.delete(kit); // The next kick tries again.
      return null;
    });
    pictures.set(kit, picture);
  }
  return picture;
};

/** So that nobody is seen changing. */
export const loadKits = () =>
  Promise.all((['home', 'away', 'keeper', 'keeper-away'] as const).map(kit => pictureOf(kit)));

const textures = new Map<Source<unknown>, Texture>();

/**
 * The clone keeps the settings of the first map that asks; later calls with the same source share
 * that texture.
 */
const textureLike = (model: Texture, source: Source<ImageBitmap>): Texture => {
  let texture = textures.get(source);
  if (!texture) {
    texture = model.clone();
    texture.source = source;
    texture.needsUpdate = true;
    textures.set(source, texture);
  }
  return texture;
};

/** The figure's materials, its own from the first call on. */
const ownMaterials = (root: Object3D): Material[] =>
  meshesOf(root).flatMap(mesh => {
    if (!mesh.userData.ownMaterial) {
      const own = materialsOf(mesh).map(material => material.clone());
      // A mesh with a single material gets it back bare, not in an array.
      mesh.material = own.length === 1 ? own[0]! : own;
      mesh.userData.ownMaterial = true;
    }
    return materialsOf(mesh);
  });

const worn = new WeakMap<Object3D, Kit>();

const wear = async (root: Object3D, { kit, hair }: Look) => {
  worn.set(root, kit);
  const source = await pictureOf(kit);
  // If 'keeper' is asked for while 'home' still loads, 'home' arrives to find another kit noted
  // and is dropped.
  if (!source || worn.get(root) !== kit) return;
  for (const material of ownMaterials(root) as MeshStandardMaterial[]) {
    const { name, map, color } = material;
    if ((name === 'body' || name === 'face') && map) material.map = textureLike(map, source);
    color.setRGB(...(name === 'hair' ? hair : white));
  }
};

export const wearRobotKit = (root: Object3D, id: RobotId) => wear(root, looks[id]);

/** Dresses both figures before every kick. */
export const dressStage = (stage: PracticeMatch) =>
  stage.onLineUp(role => {
    // Read at each line-up, so a change of robot shows from the next one.
    const robot = looks[stage.robot.id];
    const shooting = role === 'shooter';
    void wear(stage.kicker.figure.root, shooting ? { kit: you.shooting, hair: you.hair } : robot);
    void wear(stage.keeper.figure.root, shooting ? robot : { kit: robot.yoursInGoal, hair: you.hair });
  });
