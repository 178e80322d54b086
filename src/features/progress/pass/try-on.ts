/*
 * Shows the player's own figure on the shared stage, dressed in one item from the pass or in the
 * whole set that it belongs to. Mounting builds the text card, the tabs and the controls, but
 * opens no stage view yet; that happens in `placeFigure`, which the screen's `shown` calls. The
 * list of ids in `tried` links the tabs with the figure: it is read at the first placing, at a
 * later one, and when a tab changes the clothes of a figure that already stands. The function that
 * `mount` returns closes the stage view.
 */
import './try-on.css';
import { figureSubject } from '../../../items/subjects/figure.ts';
import { attachFeetBall } from '../../../items/subjects/with-ball.ts';
import { composeOutfitArt } from '../../../rules/items/outfit-art.ts';
import type { AppContext } from '../../../shell/context.ts';
import type { Screen } from '../../../shell/router.ts';
import { myOutfit } from '../../../stores/my-outfit.ts';
import { oneLine, textCatalogue } from '../../../text/index.ts';
import { button, h, itemBadge, spacer, stageBox, stageControls, tabs } from '../../../ui/index.ts';
import { stage } from '../../../world/stage/current.ts';

export type PassTryArgs = {
  item: string;
  name: string;
  line: string;
  about?: string;
  /** The set that the item belongs to. */
  kit?: { name: string; parts: string[]; names: string[]; about?: string };
};

/**
 * The player's outfit is read anew at each call and serves as the fallback around the ids that are
 * tried on.
 */
const outfitWith = (ids: string[]) =>
  composeOutfitArt({ locker: null, fallback: myOutfit(), tryOn: { ids } }).dressed;

type Game = Pick<AppContext, 'router' | 'playerModel'>;

const mountTryOn = ({ router, playerModel }: Game, args: PassTryArgs, host: HTMLElement) => {
  const words = textCatalogue.pass;
  const { item, kit } = args;
  const controls = stageControls();
  const anchor = stageBox(args.name);
  // Kept outside the tabs' handler, so that a choice made while no figure stands still decides
  // what the next `place()` puts on.
  let tried = [item];
  const [name, line, about] = [
    h('b'),
    h('span', { class: 'cyan small' }),
    h('span', { class: 'soft small es-prose' }),
  ];
  const describe = (thing: Pick<PassTryArgs, 'name' | 'line' | 'about'>) => {
    name.textContent = thing.name;
    line.textContent = thing.line;
    about.textContent = thing.about ?? '';
  };
  // Without a kit there are no tabs, and both the words and `tried` stay those of the single item.
  const which =
    kit &&
    tabs([words.thisItem, words.wholeKit], whole => {
      // A kit has no `line` of its own, so the names of its parts fill that place.
      describe(whole ? { ...kit, line: oneLine(kit.names) } : args);
      tried = whole ? kit.parts : [item];
      // `placed` is declared further down, so this handler must not run before `mountTryOn` has
      // passed that line. With no figure placed, only `tried` changes.
      void placed?.figure.wear(outfitWith(tried));
    });
  which?.el.classList.add('ps-try-which');

  describe(args);
  host.classList.add('ps-try');
  host.append(
    anchor,
    h(
      'div',
      { class: 'ps-try-top' },
      h(
        'div',
        { class: 'ps-try-card ui-panel' },
        h('div', { class: 'row' }, itemBadge('star1'), name),
        line,
        about,
        h('span', { class: 'yellow small' }, words.starOnly),
      ),
      spacer(),
      button(textCatalogue.kit.back, {
        kind: 'main ps-try-close',
        icon: 'back',
        onTap: () => router.back(),
      }),
    ),
    h('div', { class: 'ps-try-bottom' }, which?.el, spacer(), controls.sides, spacer(), controls.reset),
  );

  const place = () => {
    const outfit = outfitWith(tried);
    const figure = attachFeetBall(figureSubject(playerModel, { outfit }), outfit);
    const tilt = { start: 4, min: 0, max: 24 };
    const { update: onChange } = controls;
    // The view reports to the controls through `onChange`, and the controls get the view from
    // `bind` in `placeFigure`, so the two are linked both ways.
    const view = stage()!.open({ set: 'room', anchor, actors: [figure], yaw: -18, tilt, onChange });
    return { figure, view };
  };
  let placed: ReturnType<typeof place> | null = null;

  return {
    /** Whenever the screen comes to the top: another one may have used the stage meanwhile. */
    placeFigure() {
      // A view that is still open is kept, so a repeated call adds no second figure. After a
      // close, a new figure and a new view are made.
      if (placed && !placed.view.closed) return;
      try {
        // The check for a stage comes first because `place()` takes for granted that there is one.
        placed = stage() && place();
      } catch (error) {
        console.error(error); // The text about the item can still be read.
      }
      controls.bind(placed?.view ?? null);
    },
    close: () => placed?.view.close(),
  };
};

/** Shows the player's own figure in an item that only the pass gives. */
export const passTryScreen = (game: Game, args: PassTryArgs): Screen => {
  let mounted: ReturnType<typeof mountTryOn> | null = null;
  return {
    id: 'pass-try',
    backdrop: 'clear',
    chat: false,
    // Does nothing until `mount` has run.
    shown: () => mounted?.placeFigure(),
    mount(host) {
      mounted = mountTryOn(game, args, host);
      return mounted.close;
    },
  };
};
