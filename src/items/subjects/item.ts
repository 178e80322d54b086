/*
 * Makes a stage subject of a single item in one of two ways. Icon powerups become a pair of posed
 * hands, and other items are looked up in the catalogue, downloaded, leased and wrapped in a
 * `WornItem`. Both end in `groundNormalise`, and both carry a `dispose` that the stage must call
 * to give the model back.
 */
import { Box3, type BufferAttribute, Group, Mesh, type Object3D, Vector3 } from 'three';
import { radians } from '../../base/numbers.ts';
import { ensurePacks } from '../../net/content/assets.ts';
import { isIconPowerup, itemPackId } from '../../rules/items/ids.ts';
import { meshesOf } from '../../world/models/parts.ts';
import type { StageSubject } from '../../world/stage/view.ts';
import { ballEffects } from '../effects/choice.ts';
import { ballEffectsFor } from '../effects/figure-effects.ts';
import { WornItem } from '../figure/worn-item.ts';
import { leaseItemModel } from '../models/cache.ts';
import { itemModelEntry, loadItemModelCatalogue } from '../models/catalogue.ts';
import { holdPowerupModel, loadPowerupModel } from '../models/powerups.ts';
import { groundNormalise, pullPairTogether, raiseGloves } from './grounding.ts';

/**
 * How the two hands stand on the stage: fingers up, side by side and slightly turned. Turns are in degrees about
 * x, y and z.
 */
const handPoses = {
  right: { raise: 90, turn: [8, 72, -10], place: [0.32, 0.03, 0.1] },
  left: { raise: -90, turn: [6, 108, 12], place: [-0.32, -0.02, -0.1] },
} as const;

/**
 * Builds a new mesh on the same geometry and material, so the loaded model isn't changed. The side
 * is told by the middle of the geometry: x of 0 or more is the right hand.
 */
const posedHand = ({ geometry, material, name }: Mesh): Object3D => {
  const middle = new Box3()
    .setFromBufferAttribute(geometry.attributes.position as BufferAttribute)
    .getCenter(new Vector3());
  const { raise, turn, place } = handPoses[middle.x >= 0 ? 'right' : 'left'];
  const hand = Object.assign(new Mesh(geometry, material), { name });
  // Brings the hand's middle to the origin, so that the groups around it turn it on the spot.
  hand.position.sub(middle);
  const raised = new Group().add(hand);
  raised.rotation.z = radians(raise);
  const holder = new Group().add(raised);
  // With 'ZYX' the turn about x is applied first, then y, then z, all after the raise.
  holder.rotation.set(radians(turn[0]), radians(turn[1]), radians(turn[2]), 'ZYX');
  holder.position.fromArray(place);
  return holder;
};

const grounded = (node: Object3D): StageSubject => {
  const { root, ...size } = groundNormalise(node);
  return { object: root, size };
};

const bigHandsSubject = async (id: string): Promise<StageSubject | null> => {
  const model = await loadPowerupModel(id);
  if (!model) return null;
  const hands = Object.assign(new Group(), { name: `item:${id}` });
  for (const mesh of meshesOf(model)) if (mesh.geometry.attributes.position) hands.add(posedHand(mesh));
  // The hold starts now, not on disposal; what it returns serves as `dispose`.
  return { ...grounded(hands), dispose: holdPowerupModel(model) };
};

/**
 * The catalogue has to be loaded before its entry is looked up. An unknown id or a pack that isn't
 * ready gives null before any lease is taken.
 */
const wornSubject = async (id: string): Promise<StageSubject | null> => {
  await loadItemModelCatalogue();
  const entry = itemModelEntry(id);
  if (!entry || (await ensurePacks([itemPackId(id)], { priority: 'screen' })) !== 'ready') return null;
  const lease = leaseItemModel(id);
  try {
    // The item is given the lease's release, so from here `item.remove()` is the way to end it.
    const item = new WornItem(entry, await lease.model, { releaseModel: lease.release });
    if (!meshesOf(item.object).some(({ visible }) => visible)) {
      item.remove();
      return null;
    }
    // Raising comes before pulling together: afterwards the gap is only 0.08, below the 0.3 that
    // `pairIn` asks for, and the fingers would stay out.
    if (entry.slot === 'gloves') raiseGloves(item.object);
    pullPairTogether(item.object);
    const effects = ballEffectsFor(id, ballEffects[id]?.held ? 'held' : 'flight', item.object);
    return {
      ...grounded(item.object),
      update(dt) {
        item.update(dt);
        for (const effect of effects) effect.update(dt);
      },
      dispose() {
        // Effects go before the item whose object they were made for.
        for (const effect of effects) effect.dispose();
        item.remove();
      },
    };
  } catch (error) {
    // The caller gets no `dispose` when this throws, so the lease is given back here.
    lease.release();
    throw error;
  }
};

/**
 * An item alone on the stage. null when it can't be loaded, or when it is only painted onto figures and has no
 * shape.
 */
export const itemSubject = async (
  id: string,
  { at }: Pick<StageSubject, 'at'> = {},
): Promise<StageSubject | null> => {
  const subject = await (isIconPowerup(id) ? bigHandsSubject(id) : wornSubject(id));
  return subject && { ...subject, at };
};
