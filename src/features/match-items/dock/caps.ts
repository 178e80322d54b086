/*
 * Shows small chips on the HUD with what the match still allows of each class of item, and a badge
 * for sandbox play. The elements are made once, and each draw takes the numbers from the tally and
 * hides what doesn't apply. The caps of the last draw are remembered, so that a raised cap can be
 * told from one that is merely drawn again.
 */
import { restart } from '../../../match/hud/for-a-while.ts';
import type { ItemCaps } from '../../../rules/match/messages.ts';
import { textCatalogue } from '../../../text/index.ts';
import { h, setText } from '../../../ui/index.ts';
import { type ItemTally, itemClasses } from './tally.ts';

const chip = (kind: string) => h('span', { class: `fh-cap ${kind}`, hidden: true });

/** How many items of each class the match still allows. */
export class CapChips {
  private readonly chips = { sandbox: chip('sandbox'), power: chip('power'), disrupt: chip('disrupt') };
  readonly el = h('div', { class: 'fh-caps', hidden: true }, Object.values(this.chips));
  private shown: ItemCaps | undefined;

  draw(tally: ItemTally, sandbox: boolean) {
    const { caps } = tally;
    const { matchHud, fun } = textCatalogue;
    this.el.hidden = !caps && !sandbox;
    this.chips.sandbox.hidden = !sandbox;
    setText(this.chips.sandbox, fun.hud.sandboxBadge);
    for (const kind of itemClasses) {
      const [element, cap] = [this.chips[kind], caps?.[kind]];
      element.hidden = cap === undefined;
      // A cap of 0 is still shown, as used up; only a missing one hides its chip.
      if (cap === undefined) continue;
      setText(element, matchHud[`${kind}Cap`](tally.capLeft(kind), cap));
      element.classList.toggle('cap', tally.capLeft(kind) === 0);
      // A cap that goes from 2 to 3 plays the refill. On the first draw the cap is compared with
      // itself, so nothing plays.
      if (cap > (this.shown?.[kind] ?? cap)) restart(element, 'refill');
    }
    this.shown = caps;
  }
}
