// What a competition shows beside its panel: its figure or cup from the lobby, lent to the display stage.
import { createCleanups } from '../../../base/cleanups.ts';
import { createLatest, type Turn } from '../../../base/latest.ts';
import { CHAMPIONS_CUP_MODEL, cupIndex, loadCupById } from '../../../items/cups/models.ts';
import { placeCupOnPedestal, weekCupModelOf } from '../../../items/cups/pedestal.ts';
import { borrowedSubject } from '../../../items/subjects/borrowed.ts';
import { cupSubject } from '../../../items/subjects/cup.ts';
import type { LobbyRowItem } from '../../../lobby-row/item.ts';
import type { AppContext } from '../../../shell/context.ts';
import { stage } from '../../../world/stage/current.ts';
import type { StageSubject, StageView, SubjectSize } from '../../../world/stage/view.ts';

type World = Pick<AppContext, 'row' | 'show'>;

/**
 * Puts the subject on the stage and returns a function that closes it. `undo` runs when it closes, also when
 * another screen takes the stage.
 */
const exhibit = ({ row }: World, subject: StageSubject, view: Omit<StageView, 'actors'>, undo = () => {}) => {
  const cleanups = createCleanups();
  cleanups.add(undo, row.drawForProfile(view.anchor, subject.object));
  try {
    const handle = stage()?.open({ ...view, actors: [subject], onClosed: cleanups.run });
    return () => {
      handle?.close(true);
      cleanups.run();
    };
  } catch (error) {
    console.error(error);
    cleanups.run();
    return () => {};
  }
};

const borrow = ({ row }: World, item: LobbyRowItem, size?: SubjectSize) => {
  row.goTo(item);
  return borrowedSubject(item.root, size);
};

/** The stage of competitions whose entrance in the lobby isn't a cup. Its screen calls `show` in `shown`. */
export const rowStage = (
  world: World,
  anchor: HTMLElement,
  item: LobbyRowItem | null,
  size?: SubjectSize,
) => {
  let closeView = () => {};
  const latest = createLatest();
  let shownBefore = false;
  const close = () => {
    latest.drop();
    closeView();
  };
  return {
    /** Shows the competition's figure, or the named cup instead. */
    async show(cup?: string) {
      close();
      const mine = latest.current();
      if (shownBefore) world.show('lobby'); // A match may have been played meanwhile.
      shownBefore = true;
      if (!item) return;
      const figure = borrow(world, item, size);
      if (!cup) {
        closeView = exhibit(world, figure, { anchor });
        return;
      }
      const subject = await cupSubject(cup).catch(() => null); // If this fails, the page shows no cup.
      if (!mine.isLatest) subject?.dispose?.();
      else if (subject) closeView = exhibit(world, subject, { anchor, margin: 0.05, yaw: -15 });
    },
    close,
  };
};

export const trophyStage = (
  world: World,
  anchor: HTMLElement,
  entrance: 'cup' | 'champions' | 'knockout',
) => {
  let closeView = () => {};
  const latest = createLatest();
  const close = () => {
    latest.drop();
    closeView();
  };

  const open = async (model: number | null, mine: Turn) => {
    const id = entrance === 'champions' ? CHAMPIONS_CUP_MODEL : cupIndex(model);
    // If this fails, the entrance's own trophy stays.
    const cup = id === null ? null : await loadCupById(id).catch(() => null);
    if (!mine.isLatest) return;
    const item = world.row.entrance(entrance);
    const subject = item ? borrow(world, item) : await cupSubject(entrance);
    if (!mine.isLatest) return subject.dispose?.();
    const toPlace = cup && id !== null && weekCupModelOf(subject.object) !== id;
    const undo = toPlace ? placeCupOnPedestal(subject.object, cup.scene, id) : undefined;
    closeView = exhibit(world, subject, { anchor, margin: 0.05, yaw: -15 }, undo);
  };

  return {
    show(model: number | null, { toLobby = false } = {}) {
      close();
      if (toLobby) world.show('lobby');
      open(model, latest.current()).catch(console.error);
    },
    close,
  };
};
