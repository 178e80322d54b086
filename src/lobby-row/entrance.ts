import { AnimationMixer, Box3, Group, Vector3 } from 'three';
import { shareSkeletons } from '../items/figure/skeletons.ts';
import { applyGlowMaterials } from '../items/models/glow.ts';
import type { ShownModel } from '../world/models/gltf.ts';
import { meshesOf } from '../world/models/parts.ts';
import type { EntranceId } from './entrance-files.ts';
import { type LobbyRowItem, putOnSlot } from './item.ts';
import { attachPompoms, type Pompom } from './pompom.ts';

/** A thing in the row that leads to one of the game's areas. */
export class Entrance implements LobbyRowItem {
  readonly kind = 'entrance';
  readonly id: EntranceId;
  readonly index: number;
  readonly root = new Group();
  private readonly mixer: AnimationMixer;
  private readonly pompoms: Pompom[];

  constructor({ scene, animations }: ShownModel, index: number, id: EntranceId) {
    this.id = id;
    this.index = index;
    for (const mesh of meshesOf(scene)) {
      mesh.castShadow = true;
      mesh.frustumCulled = false;
    }
    applyGlowMaterials(scene);
    shareSkeletons(scene);
    const box = new Box3().setFromObject(scene);
    scene.position.sub(box.getCenter(new Vector3()).setY(box.min.y));
    this.root.add(scene);
    putOnSlot(this.root, index);

    this.mixer = new AnimationMixer(scene);
    if (animations.length > 0) this.mixer.clipAction(animations[0]).play();
    this.mixer.update(0);
    this.pompoms = id === 'betting' ? attachPompoms(this.root) : [];
  }

  update(dt: number) {
    this.mixer.update(dt);
    for (const pompom of this.pompoms) pompom.update(dt);
  }
}
