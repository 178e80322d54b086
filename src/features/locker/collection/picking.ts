// Picking copies for the slots of a board: skins to trade up, or shirts to combine.
import { h } from '../../../ui/element.ts';
import { toast } from '../../../ui/notices/notices.ts';
import { type BoardSpec, type CopyButtonSpec, copyButton, tradeUpBoard } from './board.ts';
import { fillContract, pruneContract, toggleContractCopy } from './contract.ts';

/** What is picked now. It is kept outside the board, which is rebuilt whenever its page is drawn. */
export type Picks = { ids: readonly string[]; signing: boolean };

export type Candidate = Pick<CopyButtonSpec, 'tier' | 'onPic' | 'name' | 'line'> & {
  id: string;
  /** Why this copy can't be picked, or null when it can. */
  lock: string | null;
  picture(urgent: boolean): HTMLElement;
};

type PickingSpec = Pick<BoardSpec, 'count' | 'from' | 'to'> & {
  picks: Picks;
  /** In the order in which the "Fill" button takes them. */
  candidates: readonly Candidate[];
  words: BoardSpec['words'] & { full: string; none: string; filled(picked: number, count: number): string };
  whyNotYet(missing: number, free: number): string;
  /** Asks the player to confirm. */
  confirm(ids: readonly string[]): Promise<boolean>;
  /** Signs the contract. Until it has settled, nothing can be picked or dropped. */
  sign(tapped: Element, ids: string[], slots: readonly Element[]): Promise<void>;
};

const inViewAtFirst = 12;

export const pickingBoard = (spec: PickingSpec) => {
  const { picks, candidates, count, words } = spec;
  const free = candidates.filter(({ lock }) => !lock);
  const slotPictures = new Map<string, HTMLElement>();

  const slotContent = (id: string) => {
    const { name, picture } = free.find(one => one.id === id)!;
    const pic = slotPictures.get(id) ?? picture(true);
    slotPictures.set(id, pic);
    return { pic, label: name };
  };
  const paint = () => {
    const missing = count - picks.ids.length;
    const lock = missing > 0 ? spec.whyNotYet(missing, free.length) : null;
    board.paint(picks.ids.map(slotContent), words.filled(picks.ids.length, count), lock);
    for (const [index, { id }] of candidates.entries())
      buttons[index].classList.toggle('picked', picks.ids.includes(id));
  };
  const pick = (ids: readonly string[]) => {
    if (picks.signing) return;
    picks.ids = ids;
    paint();
  };
  const tap = ({ id, lock }: Candidate) => {
    if (picks.signing) return;
    const next = toggleContractCopy(picks.ids, id, count);
    if (lock || next === picks.ids) toast(lock ?? words.full);
    else pick(next);
  };
  const onSign = async (tapped: Element) => {
    const ids = [...picks.ids];
    if (picks.signing || ids.length !== count) return;
    picks.signing = true;
    try {
      if (await spec.confirm(ids)) await spec.sign(tapped, ids, board.slots);
    } finally {
      picks.signing = false;
    }
  };

  const board = tradeUpBoard({
    ...spec,
    onSlot: index => pick(picks.ids.toSpliced(index, 1)),
    onFill: () => pick(fillContract(picks.ids, free, count)),
    onClear: () => pick([]),
    onSign,
  });
  const buttons = candidates.map((one, index) =>
    copyButton({
      ...one,
      pic: one.picture(index < inViewAtFirst),
      held: Boolean(one.lock),
      onTap: () => tap(one),
    }),
  );
  picks.ids = pruneContract(picks.ids, free);
  paint();
  return {
    board: board.el,
    list: buttons.length > 0 ? buttons : h('div', { class: 'ui-note' }, words.none),
  };
};
