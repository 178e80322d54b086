import { wait } from '../../base/wait.ts';
import { type DresserOptions, dresserOf, FigureDresser } from '../../items/figure/dresser.ts';
import type { AnimatedFigure } from '../../items/figure/figure.ts';
import { comeWithoutLateThings } from '../../items/figure/late-things.ts';
import type { OutfitView } from '../../items/figure/uploads.ts';
import { heroPaintSize } from '../../items/paint/skin-tones.ts';
import { ensurePacks, hasPack } from '../../net/content/assets.ts';
import { splitLook } from '../../rules/items/look.ts';
import { packsOfItem } from '../../rules/match/packs.ts';
import type { AppContext } from '../../shell/context.ts';
import { pickMatchBallSkin } from '../kick/ball/ball-swapper.ts';
import type { KickRole } from '../kick/figures/kicker.ts';
import type { KickScene } from '../kick/kick-scene.ts';

/** What the two figures of one kick wear. */
export type OutfitPair = { shooter: readonly string[]; keeper: readonly string[] };

export type DressingGame = OutfitView &
  Pick<AppContext, 'onFrame'> & { prefs: Pick<AppContext['prefs'], 'plainBall'> };

type Dressed = { dresser: FigureDresser; outfit: readonly string[] | null };

export type RoundDresser = ReturnType<typeof dressRounds>;

/** How long a match waits for its figures before it begins without them. */
export const matchDressingMs = 1500;

/** What both figures wear when the viewer plays this role. */
export const pairFor = (role: KickRole, mine: readonly string[], theirs: readonly string[]): OutfitPair =>
  role === 'shooter' ? { shooter: mine, keeper: theirs } : { shooter: theirs, keeper: mine };

/**
 * A figure is hidden until it wears everything, and no kick waits for a download. So whatever hasn't come is left
 * off until a later kick, or the starter's gear stands in for it.
 */
const partAtHand = (outfit: readonly string[]) => {
  const { ids, look } = splitLook(outfit);
  const late = ids.filter(id => !packsOfItem(id, look?.girl).every(hasPack));
  if (late.length === 0) return outfit;
  void ensurePacks(
    late.flatMap(id => packsOfItem(id, look?.girl)),
    { priority: 'match' },
  );
  return outfit.filter(id => !late.includes(id));
};

/** Another screen may have dressed the figure already. */
const dresserFor = ({ root }: AnimatedFigure, options: DresserOptions) =>
  dresserOf(root) ?? new FigureDresser(root, options);

/** Dresses a scene's shooter, keeper and ball before each kick (its "round"), as long as the scene exists. */
export const dressRounds = (play: KickScene, game: DressingGame, resolve: (role: KickRole) => OutfitPair) => {
  const worn = new Map<AnimatedFigure, Dressed>();

  const give = async (figure: AnimatedFigure, wanted: readonly string[]) => {
    const mayLoad = !play.active || play.standsForResult;
    const outfit = mayLoad ? wanted : partAtHand(wanted);
    let dressed = worn.get(figure);
    if (!dressed || dressed.dresser.disposed) {
      const options = { priority: 'match', paint: heroPaintSize(), view: () => game } as const;
      dressed = { dresser: dresserFor(figure, options), outfit: null };
      worn.set(figure, dressed);
    }
    if (dressed.outfit?.join() === outfit.join()) return;
    dressed.outfit = outfit;
    await dressed.dresser.set(outfit, undefined, play.active);
  };

  const dress = (role: KickRole) => {
    const { shooter, keeper } = resolve(role);
    void give(play.kicker.figure, shooter);
    void give(play.keeper.figure, keeper).then(() => play.keeper.seeThrough.prepare());
    play.setBall(pickMatchBallSkin(shooter, game.prefs.plainBall));
  };
  /** After a reload a slow phone may lack even the faces. They are put on as they come, not only with the next kick. */
  const showNow = async (dressed: Dressed) => {
    const { dresser, outfit } = dressed;
    if (!play.active || !outfit || !(await comeWithoutLateThings(dresser, outfit))) return;
    if (dressed.outfit === outfit) await dresser.set(outfit);
  };
  const showEverybody = async () => {
    await wait(matchDressingMs);
    for (const dressed of worn.values()) void showNow(dressed);
    // After a reload on the result, both may still lack most of what they wear, and no later kick brings it.
    await wait(matchDressingMs);
    if (play.active && play.standsForResult) dress(play.role);
  };
  const dressers = () => [...worn.values()].map(({ dresser }) => dresser);

  play.onLineUp(role => {
    dress(role);
    void showEverybody();
  });
  game.onFrame(dt => {
    if (play.active) for (const { dresser } of worn.values()) dresser.update(dt);
  });
  if (play.active) dress(play.role);

  return {
    dress,
    readyNow: () => dressers().every(({ readyNow }) => readyNow),
    async dressed(withinMs = matchDressingMs) {
      await Promise.all(dressers().map(dresser => dresser.dressed(withinMs)));
    },
    /** Frees what the figures wear, until the next kick. */
    undress() {
      for (const dresser of dressers()) dresser.dispose();
      worn.clear();
    },
  };
};
