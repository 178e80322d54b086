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

export const cardStage = (
  { row, playerModel }: Pick<AppContext, 'row' | 'playerModel'>,
  name: string,
  onShown = () => {},
) => {
  const box = stageBox(textCatalogue.stage.view(name));
  box.classList.add('pc-stage-box');
  const controls = stageControls();
  let view: StageHandle | null = null;
  /** The stage disposes of what it is given, so each view gets a figure of its own. */
  let makeFigure: (() => StageSubject) | null = null;
  let figure: StageSubject | null = null;
  let dressed: FigureSubject | null = null;
  let cup: string | null = null;
  let full = false;
  const cups = createLatest();
  let closed = false;

  const isShowing = () => view !== null && !view.closed;

  const open = (actors: StageSubject[], options: Partial<StageView> = {}) => {
    const releaseRow = row.drawForProfile(box, actors[0].object);
    const onClosed = () => {
      releaseRow();
      if (actors.some(actor => actor === dressed)) dressed = null;
    };
    view = stage()!.open({
      anchor: box,
      actors,
      margin: 0.02,
      onChange: controls.update,
      onClosed,
      ...options,
    });
    controls.bind(view);
    onShown();
  };

  const showAlone = () => {
    if (makeFigure && stage() && !closed) open([(figure = makeFigure())]);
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
    const changes = full || cup !== null || !isShowing();
    full = false;
    if (model === null) {
      cups.drop();
      cup = null;
      if (changes) showAlone();
      return true;
    }
    const loaded = await loadCup(model, besideFigure);
    if (!loaded || !makeFigure) {
      loaded?.dispose?.();
      return false;
    }
    cup = model;
    open([(figure = makeFigure()), loaded], { turns: loaded, yaw: cupYaw });
    return true;
  };

  return {
    box,
    controls,
    get full() {
      return full;
    },
    get showing() {
      return isShowing();
    },
    get dressing() {
      return isShowing() && !full && figure !== null && figuresDressing.has(figure.object);
    },
    showFigure(item: LobbyRowItem) {
      row.goTo(item);
      makeFigure = () => borrowedSubject(item.root, sizeWithHat(item.root));
      showAlone();
    },
    showOutfit(ids: readonly string[]) {
      const outfit = [...ids];
      makeFigure = () => {
        dressed = figureSubject(playerModel, { outfit });
        dressed.size = sizeWithHat(dressed.object);
        return dressed;
      };
      if (full) return;
      if (dressed && isShowing()) void dressed.wear(outfit);
      else if (cup) void setCup(cup);
      else showAlone();
    },
    setCup,
    /** null brings back the cup beside the figure. */
    async fullCup(model: string | null) {
      if (model === null) return setCup(cup);
      const loaded = await loadCup(model, { stand: false });
      if (!loaded) return false;
      full = true;
      open([loaded], {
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
      view?.close();
      view = dressed = makeFigure = figure = null;
      controls.bind(null);
    },
  };
};
