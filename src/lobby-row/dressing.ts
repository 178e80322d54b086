import type { Object3D } from 'three';
import { type DresserOptions, dresserOf, FigureDresser } from '../items/figure/dresser.ts';
import type { OutfitView } from '../items/figure/uploads.ts';
import { heroPaintSize } from '../items/paint/skin-tones.ts';
import { defaultLookItems } from '../rules/items/basics.ts';
import { outfitOf } from '../rules/items/outfit-art.ts';
import type { AppContext } from '../shell/context.ts';
import { bossStore } from '../stores/boss.ts';
import { myOutfit } from '../stores/my-outfit.ts';
import { stage } from '../world/stage/current.ts';
import { skipWhileOutOfPicture } from './out-of-picture.ts';
import { personKey } from './people/person.ts';
import type { LobbyRow } from './row.ts';
import { dressUnknownOpponent } from './unknown-opponent.ts';

/**
 * Keeps one figure in the outfit that it is given. If a screen has dressed the figure otherwise, its own outfit
 * comes back afterwards.
 */
const keepDressed = (root: Object3D, options: () => DresserOptions) => {
  let own: FigureDresser | null = null;
  let worn: string | null = null;
  let wearer = '';
  return {
    /** `who` is for a figure that can become somebody else. */
    wear(outfit: readonly string[], who = '') {
      if (!dresserOf(root)) [own, worn] = [new FigureDresser(root, options()), null];
      const isNew = who !== wearer;
      wearer = who;
      if (!own || own.disposed || worn === outfit.join()) return;
      worn = outfit.join();
      if (isNew) own.beginAnew();
      void own.set(outfit);
    },
    /** Whether a screen has dressed the figure, and has taken its own dresser off again. */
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

type Valet = ReturnType<typeof keepDressed>;

const bossOutfit = () => {
  const { view } = bossStore;
  const outfit = view?.kind === 'boss' ? outfitOf(view.boss.figure) : [];
  return outfit.length > 0 ? outfit : defaultLookItems;
};

/** Dresses the player, the boss and the other people of the row. */
export class LobbyDresser {
  private readonly row: LobbyRow;
  private readonly you: Valet;
  private readonly boss: Valet;
  private readonly people: Valet[];
  private readonly all: Valet[];
  private seen = { stamp: -1, mine: myOutfit(), borrowed: false };

  constructor(row: LobbyRow, view: () => OutfitView) {
    const hero = (): DresserOptions => ({ priority: 'screen', paint: heroPaintSize(), view });
    this.row = row;
    this.you = keepDressed(row.you.root, hero);
    this.boss = keepDressed(row.boss.root, () => ({
      ...hero(),
      oneShadow: true,
      onChange: ({ root }) => skipWhileOutOfPicture(root),
    }));
    this.people = row.places.map(place =>
      keepDressed(place.root, () => ({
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
    this.all = [this.you, this.boss, ...this.people];
    this.dress();
  }

  /** While a screen has borrowed the player's figure, it may try other things on, so nothing is changed here. */
  setMine(outfit: readonly string[]) {
    if (this.row.youBorrowed) this.you.forget();
    else this.you.wear(outfit);
  }

  update(dt: number) {
    const { row, seen } = this;
    const changed =
      seen.stamp !== row.peopleStamp || seen.mine !== myOutfit() || seen.borrowed !== row.youBorrowed;
    if (changed || this.all.some(({ needed }) => needed)) this.dress();
    if (!row.group.visible) return;
    // The studio shows nobody of the row but the player.
    if (stage()?.coversScene) this.you.update(dt);
    else for (const valet of this.all) valet.update(dt);
  }

  private dress() {
    const { row } = this;
    this.seen = { stamp: row.peopleStamp, mine: myOutfit(), borrowed: row.youBorrowed };
    this.setMine(myOutfit());
    this.boss.wear(bossOutfit());
    for (const [at, { person }] of row.places.entries()) {
      this.people[at].wear(outfitOf(person), person ? personKey(person) : '');
    }
  }
}

/** Dresses the row's figures for the whole run. */
export const dressLobby = ({ row, renderer, scene, camera, onFrame }: AppContext) => {
  const dresser = new LobbyDresser(row, () => ({ renderer, scene, camera }));
  bossStore.onChange(() => {
    row.peopleStamp += 1;
  });
  onFrame(dt => dresser.update(dt));
  const unknown = row.items.find(({ kind }) => kind === 'play')!;
  dressUnknownOpponent(unknown.root).catch(() => {}); // Without clothes it is still there to be tapped.
};
