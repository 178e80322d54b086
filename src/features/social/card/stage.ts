// A player in 3D beside a panel: alone, with a cup beside them, or only the cup.
import { createLatest } from '../../../base/latest.ts';
import { figuresDressing } from '../../../items/figure/dresser.ts';
import { borrowedSubject, sizeWithHat } from '../../../items/subjects/borrowed.ts';
import { type CupSubjectOptions, cupSubject } from '../../../items/subjects/cup.ts';
import { type FigureSubject, figureSubject } from '../../../items/subjects/figure.ts';
import type { LobbyRowItem } from '../../../lobby-row/item.ts';
import type { AppContext } from '../../../shell/context.ts';
import { textCatalogue } from '../../../text/index.ts';
import { stageBox, stageControls } from '../../../ui/index.ts';
import { stage } from '../../../world/stage/current.ts';
import type { StageHandle, StageSubject, StageView } from '../../../world/stage/view.ts';

const besideFigure: CupSubjectOptions = { height: 1, stand: true, at: { x: -0.8, z: 0.45 } };
const cupYaw = -20;

/** A figure made for the stage can change its clothes there, one from the lobby can't. */
type Figure = StageSubject & Partial<Pick<FigureSubject, 'wear'>>;

export const cardStage = (
  { row, playerModel }: Pick<AppContext, 'row' | 'playerModel'>,
  name: string,
  onShown = () => {},
) => {
  const box = stageBox(textCatalogue.stage.view(name));
  box.classList.add('pc-stage-box');
  const controls = stageControls();
  /** What stands there. `full`: only a cup, until the player leaves it. */
  let shown: { view: StageHandle; figure: Figure | null; full: boolean } | null = null;
  /** The stage disposes of what it is given, so each view gets a figure of its own. */
  let makeFigure: (() => Figure) | null = null;
  /** The cup beside the figure. */
  let cup: string | null = null;
  const cups = createLatest();
  let closed = false;

  /** null when another screen has taken the stage meanwhile. */
  const onStage = () => (shown?.view.closed ? null : shown);
  const isFull = () => onStage()?.full === true;

  const open = (figure: Figure | null, beside: StageSubject | null, options: Partial<StageView> = {}) => {
    const actors = [figure, beside].filter(actor => actor !== null);
    const view = stage()!.open({
      anchor: box,
      actors,
      margin: 0.02,
      onChange: controls.update,
      onClosed: row.drawForProfile(box, actors[0].object),
      ...options,
    });
    shown = { view, figure, full: figure === null };
    controls.bind(view);
    onShown();
  };

  const showAlone = () => {
    if (makeFigure && stage() && !closed) open(makeFigure(), null);
  };

  /** null when the cup can't be loaded, or when another one was asked for meanwhile. */
  const loadCup = async (model: string, options: CupSubjectOptions) => {
    const mine = cups.begin();
    // If the cup can't be loaded, the stage stays as it is.
    const loaded = stage() && (await cupSubject(model, options).catch(() => null));
    if (mine.isLatest && !closed) return loaded;
    loaded?.dispose?.();
    return null;
  };

  const setCup = async (model: string | null) => {
    const isAlone = cup === null && onStage()?.figure;
    if (shown) shown.full = false;
    if (model === null) {
      cups.drop();
      cup = null;
      if (!isAlone) showAlone();
      return true;
    }
    const loaded = await loadCup(model, besideFigure);
    if (!loaded || !makeFigure) {
      loaded?.dispose?.();
      return false;
    }
    cup = model;
    open(makeFigure(), loaded, { turns: loaded, yaw: cupYaw });
    return true;
  };

  return {
    box,
    controls,
    get full() {
      return isFull();
    },
    get showing() {
      return onStage() !== null;
    },
    get dressing() {
      const figure = onStage()?.figure;
      return figure != null && figuresDressing.has(figure.object);
    },
    showFigure(item: LobbyRowItem) {
      row.goTo(item);
      makeFigure = () => borrowedSubject(item.root, sizeWithHat(item.root));
      showAlone();
    },
    showOutfit(ids: readonly string[]) {
      const outfit = [...ids];
      makeFigure = () => {
        const figure = figureSubject(playerModel, { outfit });
        figure.size = sizeWithHat(figure.object);
        return figure;
      };
      if (isFull()) return;
      const wear = onStage()?.figure?.wear;
      if (wear) void wear(outfit);
      else if (cup) void setCup(cup);
      else showAlone();
    },
    setCup,
    /** null brings back the cup beside the figure. */
    async fullCup(model: string | null) {
      if (model === null) return setCup(cup);
      const loaded = await loadCup(model, { stand: false });
      if (!loaded) return false;
      open(null, loaded, {
        set: 'room',
        zoomMax: 3,
        yaw: cupYaw,
        tilt: { start: 8, min: 0, max: 40 },
        margin: 0.14,
      });
      return true;
    },
    close() {
      closed = true;
      shown?.view.close();
      shown = makeFigure = null;
      controls.bind(null);
    },
  };
};
