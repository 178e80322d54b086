/*
 * Builds a sheet with the player's money and three ways to earn more, each of which closes the
 * sheet and then opens a feature by its name. One handle is kept for the module, so asking again
 * while the sheet is open gives back the same one, until it closes.
 */
import './bank.css';
import { moneyChips } from '../../../panels/money-chips.ts';
import type { Shell } from '../../../shell/context.ts';
import { textCatalogue } from '../../../text/index.ts';
import { button, h, type IconName, type SheetHandle, sheet } from '../../../ui/index.ts';

let open: SheetHandle | null = null;

/** Opens the sheet that says where money is earned. It can't be bought. */
export const openBank = ({ nav, session }: Pick<Shell, 'nav' | 'session'>): SheetHandle => {
  if (open) return open;
  const words = textCatalogue.progress.bank;
  const wallet = moneyChips({ session });
  // The class goes first, because a removed button has no parent to take it from.
  for (const plus of wallet.querySelectorAll('button.plus')) {
    plus.parentElement!.classList.remove('plus');
    plus.remove();
  }
  const way = (label: string, sign: IconName, feature: 'daily' | 'tasks' | 'achievements') =>
    button(label, {
      size: 'wide',
      icon: sign,
      onTap() {
        handle.close();
        nav.open(feature);
      },
    });
  const handle = sheet(
    h(
      'div',
      { class: 'pg-bank' },
      wallet,
      h('b', { class: 'yellow' }, textCatalogue.ui.later),
      h('p', { class: 'soft es-prose' }, words.text),
      way(words.daily, 'gift', 'daily'),
      way(words.tasks, 'tasks', 'tasks'),
      way(words.goals, 'medal', 'achievements'),
    ),
    { title: words.title },
  );
  open = handle;
  // Without this, later calls would get the handle of a closed sheet.
  void handle.closed.then(() => {
    open = null;
  });
  return handle;
};
