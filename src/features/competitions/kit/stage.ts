// What a competition shows beside its panel: its own place in the lobby's row, lent to the display stage.
import { createCleanups } from '../../../base/cleanups.ts';
import { CHAMPIONS_CUP_MODEL, cupIndex, loadCupById } from '../../../items/cups/models.ts';
import { placeCupOnPedestal, weekCupModelOf } from '../../../items/cups/pedestal.ts';
import { borrowedSubject } from '../../../items/subjects/borrowed.ts';
import { cupSubject } from '../../../items/subjects/cup.ts';
import type { AppContext } from '../../../shell/context.ts';
import { stage } from '../../../world/stage/current.ts';
import type { StageSubject, StageView, SubjectSize } from '../../../world/stage/view.ts';
import type { LobbyRowItem } from '../../lobby/row/item.ts';

type World = Pick<AppContext, 'row' | 'show'>;

/** Returns what closes it. `undo` runs when it closes, also when another screen takes the stage. */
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
  if (row.focus !== item.index) row.jumpTo(item.index);
  return borrowedSubject(item.root, size);
};

/** For the boss and the entrances that are no cups. Its `show` belongs to the screen's `shown`. */
export const rowStage = (
  world: World,
  anchor: HTMLElement,
  item: LobbyRowItem | null,
  size?: SubjectSize,
) => {
  let closeView = () => {};
  let newest = 0;
  let shownBefore = false;
  const close = () => {
    newest += 1;
    closeView();
  };
  return {
    /** A cup that is named stands in the item's place. */
    async show(cup?: string) {
      close();
      const turn = newest;
      if (shownBefore) world.show('lobby'); // A match may have been played meanwhile.
      shownBefore = true;
      if (!item) return;
      const figure = borrow(world, item, size);
      if (!cup) {
        closeView = exhibit(world, figure, { anchor });
        return;
      }
      const subject = await cupSubject(cup).catch(() => null); // The page can do without it.
      if (turn !== newest) subject?.dispose?.();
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
  let newest = 0;
  const close = () => {
    newest += 1;
    closeView();
  };

  const open = async (model: number | null, turn: number) => {
    const id = entrance === 'champions' ? CHAMPIONS_CUP_MODEL : cupIndex(model);
    const cup = id === null ? null : await loadCupById(id).catch(() => null); // The entrance's own trophy stays.
    if (turn !== newest) return;
    const item = world.row.entrance(entrance);
    const subject = item ? borrow(world, item) : await cupSubject(entrance);
    if (turn !== newest) return subject.dispose?.();
    const toPlace = cup && id !== null && weekCupModelOf(subject.object) !== id;
    const undo = toPlace ? placeCupOnPedestal(subject.object, cup.scene, id) : undefined;
    closeView = exhibit(world, subject, { anchor, margin: 0.05, yaw: -15 }, undo);
  };

  return {
    show(model: number | null, { toLobby = false } = {}) {
      close();
      if (toLobby) world.show('lobby');
      open(model, newest).catch(console.error);
    },
    close,
  };
};
