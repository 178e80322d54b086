import type { Object3D } from 'three';
import { type DresserOptions, dresserOf, FigureDresser } from '../../../items/figure/dresser.ts';
import { heroPaintSize } from '../../../items/paint/skin-tones.ts';
import { defaultLookItems } from '../../../rules/items/basics.ts';
import { outfitOf } from '../../../rules/outfit-art.ts';
import type { AppContext } from '../../../shell/context.ts';
import { bossStore } from '../../../stores/boss.ts';
import { myOutfit } from '../../../stores/my-outfit.ts';
import { skipWhileOutOfPicture } from './out-of-picture.ts';

/** Keeps one figure in the outfit that it is given, and takes it back from a screen that has dressed it otherwise. */
const valetOf = (root: Object3D, options: () => DresserOptions) => {
  let own: FigureDresser | null = null;
  let worn: string | null = null;
  return {
    wear(outfit: readonly string[]) {
      if (!dresserOf(root)) [own, worn] = [new FigureDresser(root, options()), null];
      if (!own || own.disposed || worn === outfit.join()) return;
      worn = outfit.join();
      void own.set(outfit);
    },
    /** A screen has taken its own dresser off the figure again. */
    get needed() {
      return !dresserOf(root);
    },
    forget() {
      worn = null;
    },
    update(dt: number) {
      if (root.visible && own && !own.disposed) own.update(dt);
    },
  };
};

const bossOutfit = () => {
  const { view } = bossStore;
  const outfit = view?.kind === 'boss' ? outfitOf(view.boss.figure) : [];
  return outfit.length > 0 ? outfit : defaultLookItems;
};

/** Dresses the player, the boss and the other people of the row, for the whole run. */
export const dressLobby = ({ row, renderer, scene, camera, onFrame }: AppContext) => {
  const view = () => ({ renderer, scene, camera });
  const hero = (): DresserOptions => ({ priority: 'screen', paint: heroPaintSize(), view });
  const you = valetOf(row.you.root, hero);
  const boss = valetOf(row.boss.root, () => ({
    ...hero(),
    oneShadow: true,
    onChange: ({ root }) => skipWhileOutOfPicture(root),
  }));
  const people = row.places.map(place =>
    valetOf(place.root, () => ({
      priority: 'background',
      paint: 512,
      lod: true,
      ownMaterials: true,
      view,
      oneShadow: true,
      onChange({ root }) {
        place.applyFade();
        skipWhileOutOfPicture(root);
      },
    })),
  );
  const valets = [you, boss, ...people];
  let seen = { stamp: -1, mine: myOutfit(), borrowed: false };

  const dress = () => {
    seen = { stamp: row.peopleStamp, mine: myOutfit(), borrowed: row.youBorrowed };
    // Whoever borrows the player may try other things on him.
    if (row.youBorrowed) you.forget();
    else you.wear(myOutfit());
    boss.wear(bossOutfit());
    for (const [at, { person }] of row.places.entries()) people[at].wear(outfitOf(person));
  };

  bossStore.onChange(() => {
    row.peopleStamp += 1;
  });
  onFrame(dt => {
    const changed =
      seen.stamp !== row.peopleStamp || seen.mine !== myOutfit() || seen.borrowed !== row.youBorrowed;
    if (changed || valets.some(({ needed }) => needed)) dress();
    if (row.group.visible) for (const valet of valets) valet.update(dt);
  });
  dress();
};
