// The board on which copies are traded or combined: slots, the list of copies that can go into them, and the
// button that signs the contract.
import './board.css';
import './tiers.css';
import { type Child, h, raw, spacer } from '../../../ui/element.ts';
import { icon } from '../../../ui/icons.ts';
import { dialog } from '../../../ui/layers/modals.ts';
import { on } from '../../../ui/taps.ts';
import { button } from '../../../ui/widgets/button.ts';
import { setLocked } from '../../../ui/widgets/locks.ts';
import { setPressed } from '../frame/parts.ts';

type RecipeChip = { tier: string; words: string; mark?: Child };

export type BoardSpec = {
  count: number;
  from: RecipeChip;
  to: RecipeChip;
  words: { recipe: string; fill?: string; clear: string; sign: string };
  onSlot(index: number): void;
  onFill?(): void;
  onClear(): void;
  onSign(tapped: HTMLButtonElement): void;
};

export type SlotContent = { pic: Element; label: string };

const tappable = (cls: string, onTap: () => void, ...content: Child[]) => {
  const element = h('button', { class: cls, type: 'button', 'data-tap-free': true }, content);
  on(element, 'tap', onTap);
  return element;
};

const recipeChip = ({ tier, words, mark }: RecipeChip) =>
  h('span', { class: `tu-chip tier-${tier}` }, mark, words);

export const tradeUpBoard = ({ count, from, to, words, onSlot, onFill, onClear, onSign }: BoardSpec) => {
  const slots = Array.from({ length: count }, (_, index) => tappable('tu-slot', () => onSlot(index)));
  const slotRow = h('div', { class: 'tu-slots', style: { '--cols': Math.min(count, 5) } }, slots);
  const filled = h('b');
  const sign = button(words.sign, { kind: 'main', icon: 'swap', onTap: onSign });
  const el = h(
    'div',
    { class: `tu-board tier-${from.tier}` },
    h(
      'div',
      { class: 'tu-recipe', role: 'img', 'aria-label': words.recipe },
      recipeChip(from),
      h('b', null, '→'),
      recipeChip(to),
    ),
    slotRow,
    h(
      'div',
      { class: 'tu-tools' },
      filled,
      spacer(),
      words.fill && onFill && button(words.fill, { size: 'small', onTap: onFill }),
      button(words.clear, { kind: 'plain', size: 'small', onTap: onClear }),
    ),
    sign,
  );
  return {
    el,
    slots,
    slotRow,
    sign,
    paint(contents: readonly SlotContent[], countText: string, lock: string | null) {
      for (const [index, slot] of slots.entries()) {
        const content = contents.at(index);
        slot.classList.toggle('filled', Boolean(content));
        slot.setAttribute('aria-label', content?.label ?? String(index + 1));
        // Putting the same picture in again would repeat its animation.
        if (!content || content.pic.parentNode !== slot)
          slot.replaceChildren(content?.pic ?? String(index + 1));
      }
      filled.textContent = countText;
      setLocked(sign, lock);
    },
  };
};

type TierButtonSpec = { tier: string; name: string; mark?: Child; line: string; on: boolean; onTap(): void };

export const tierButton = ({ tier, name, mark, line, on: pressed, onTap }: TierButtonSpec) => {
  const element = tappable(`tu-tier tier-${tier}`, onTap, h('b', null, mark, name), h('small', null, line));
  setPressed(element, pressed);
  return element;
};

export type CopyButtonSpec = {
  tier: string;
  pic: Element;
  /** Drawn over the picture. */
  onPic?: Child;
  name: string;
  line: string;
  /** The copy is listed, but can't be given away. */
  held?: boolean;
  onTap(): void;
};

export const copyButton = ({ tier, pic, onPic, name, line, held, onTap }: CopyButtonSpec) =>
  tappable(
    `tu-copy tier-${tier}${held ? ' held' : ''}`,
    onTap,
    h('span', { class: 'tu-copy-picture' }, pic, onPic),
    h('b', { dir: 'auto' }, name),
    h('small', null, line),
    h('span', { class: 'tu-tick' }, raw(icon('check'))),
  );

type SideSpec = { lead?: Child; tiers: Child; hint: string; list: Child };

export const contractLayout = (board: Element, { lead, tiers, hint, list }: SideSpec) =>
  h(
    'div',
    { class: 'tu-contract' },
    board,
    h(
      'div',
      { class: 'tu-side lk-scroll' },
      lead,
      h('div', { class: 'tu-tiers' }, tiers),
      h('p', { class: 'tu-hint es-prose' }, hint),
      h('div', { class: 'tu-list' }, list),
    ),
  );

type Question = { title: string; lines: Child[]; no: string; yes: string };

/** Asks before something is lost for good. The button that keeps it stands out. */
export const askToGiveUp = async ({ title, lines, no, yes }: Question) => {
  const answer = await dialog({
    title,
    text: h(
      'div',
      { class: 'col' },
      lines.map(line => line && h('div', null, line)),
    ),
    actions: [
      { label: no, value: false, kind: 'main' },
      { label: yes, value: true, kind: 'buy' },
    ],
  });
  return answer === true;
};
