/*
 * Runs the player's row of match items during a kick. The match reports stock, caps, kicks and
 * answers, and each report changes the fields or the tally and ends in one refresh that redraws
 * everything. A tap is checked, noted as pending and handed to onUse; it stays pending until
 * confirm, refused, a sync or the timeout clears it. What is left is the stock less the pending
 * uses, so the numbers react before the server does. The buttons themselves are replaced only when
 * the arrangement changes.
 */
import '../slots/button.css';
import './dock.css';
import type { HudDock } from '../../../match/hud/dock.ts';
import { restart } from '../../../match/hud/for-a-while.ts';
import type { DockItem, ItemCaps, ItemUsed, Role } from '../../../rules/match/messages.ts';
import type { StoredPrefs } from '../../../shell/prefs.ts';
import { textCatalogue } from '../../../text/index.ts';
import { h, on } from '../../../ui/index.ts';
import { type ItemButton, itemButton, standAtSlot } from '../slots/button.ts';
import { clampHudOpacity } from '../slots/geometry.ts';
import { loadoutForRole } from '../slots/loadout.ts';
import { fitSlots } from '../slots/placement.ts';
import { hudMetrics, slotObstacles } from '../slots/zones.ts';
import { CapChips } from './caps.ts';
import { type DockColumn, type DockPlace, dockColumns, dockItemName } from './columns.ts';
import { type DockRefusal, ItemTally } from './tally.ts';

/** A use that the server hasn't answered after this time is forgotten. */
const ITEM_PENDING_MS = 3000;

export type DockOptions = {
  /** The player's settings, as they are when the match begins. */
  prefs: Pick<StoredPrefs, 'itemLoadout' | 'itemHudLayout'>;
  /** Tells the player why their tap did nothing. */
  say(text: string): void;
  /**
   * Called once for a tap that has passed every check, when the use is already pending. The
   * receiver has to send it, and to report the answer through confirm or refused.
   */
  onUse(item: string): void;
  /** The name of the item that is on now; null when none is. */
  onArm(name: string | null): void;
};

const longReason = (reason: DockRefusal): string => {
  const { fun, online, itemFx } = textCatalogue;
  // These are spread over the general problems, so their words win where both have the same
  // reason.
  const own = { funExcluded: fun.hud.excludedMsg, on: online.itemOn, onePerKick: online.itemOnePerKick };
  return { ...itemFx.problems, ...own }[reason];
};

const shortReason = (reason: DockRefusal): string => {
  const { fun, itemFx } = textCatalogue;
  // An empty text means that the button only goes dark and says nothing. An item that is already
  // on shares its words with one used twice.
  return { ...itemFx.short, funExcluded: fun.hud.excludedShort, on: itemFx.short.itemTwice, itemRole: '' }[
    reason
  ];
};

/** The player's match items on the HUD. It knows which taps the server would refuse, and sends nothing itself. */
export class ItemDock implements HudDock {
  readonly columns = { left: h('div', { class: 'fh-col left' }), right: h('div', { class: 'fh-col right' }) };
  readonly el = h(
    'div',
    {
      class: 'fh-items fh-slots',
      role: 'toolbar',
      'aria-label': textCatalogue.online.items,
      'data-tap-free': true,
    },
    Object.values(this.columns),
  );
  private readonly chips = new CapChips();
  readonly capsEl = this.chips.el;
  private readonly options: DockOptions;
  private readonly saved: DockOptions['prefs'];
  private readonly tally = new ItemTally();
  /**
   * Kept so that destroy can stop those still running.
   */
  private readonly timers = new Set<ReturnType<typeof setTimeout>>();
  /**
   * By item id. It has a button for each entry of `places`, which is what the `!` at the lookups
   * counts on.
   */
  private readonly buttons = new Map<string, ItemButton>();
  private items: DockItem[] = [];
  /**
   * What is shown now, without the gaps. Taps are looked up here as well, so an item that has left
   * the dock can't be used.
   */
  private places: DockPlace[] = [];
  private role: Role = 'shooter';
  private sandbox = false;
  private open = true;
  /**
   * The arrangement for which the buttons were last built; empty before the first time.
   */
  private builtFor = '';

  constructor(options: DockOptions) {
    const { itemLoadout, itemHudLayout } = options.prefs;
    this.options = options;
    this.saved = { itemLoadout, itemHudLayout };
    addEventListener('resize', this.relayout);
    this.refresh();
  }

  // --- What the match tells it --------------------------------------------------------------------------------

  setStock(items: readonly DockItem[]) {
    // Copied, because confirm lowers the counts in place and the caller's entries must not change
    // with them.
    this.items = items.map(entry => ({ ...entry }));
    this.refresh();
  }

  setCaps(caps: ItemCaps | undefined) {
    this.tally.caps = caps;
    this.refresh();
  }

  setFunOptions({ excludedItems, sandbox }: { excludedItems: readonly string[]; sandbox: boolean }) {
    this.tally.excluded = excludedItems;
    this.sandbox = sandbox;
    this.refresh();
  }

  setOpen(open: boolean) {
    this.open = open;
    this.refresh();
  }

  /** Begins a new kick. */
  begin(kick: number, role: Role) {
    // The role has to be set before sync, since the redraw inside it already picks the columns by
    // role.
    this.role = role;
    this.sync(kick, []);
  }

  /** Takes the kick's uses as the server has them, after a reconnection. */
  sync(kick: number, armed: readonly string[], capsLeft?: ItemCaps) {
    // The server's list replaces all guesses. Timers of the dropped uses may still fire, but they
    // find nothing to drop and draw nothing.
    this.tally.pending = [];
    this.take(kick, armed, capsLeft);
  }

  /** Called when the server has accepted a use and taken the item from the stock. */
  confirm({ kick, item, used, capsLeft }: ItemUsed) {
    // The stock falls by one while the pending use goes away, so the number on the button stays
    // the same: 3 in stock with 1 pending shows 2, and so does 2 with none.
    const entry = this.items.find(other => other.item === item);
    if (entry) entry.count = Math.max(0, entry.count - 1);
    // If the use was forgotten after the timeout, nothing is found here and nothing is dropped;
    // the answer still counts.
    this.dropPending(this.tally.pending.find(use => use.item === item));
    // The item is added when the list lacks it, so that an accepted use is marked as armed in any
    // case.
    this.take(kick, used.includes(item) ? used : [...used, item], capsLeft);
  }

  /** The server answers in the order in which it was asked, so this is about the oldest request. */
  refused() {
    this.dropPending(this.tally.pending[0]);
    this.refresh();
  }

  slide(open: boolean) {
    // True only when the dock goes from out to in; a second call with the same value doesn't
    // measure again.
    const comes = open && !this.el.classList.contains('in');
    this.el.classList.toggle('in', open);
    if (comes) this.relayout(); // The turn's panel has its width only now.
  }

  /**
   * Places the buttons by the player's own layout for this role. Without one, or while the dock
   * isn't in the page and can't be measured, it does nothing. It is an arrow field, so that the
   * very function given to addEventListener can be taken off again in destroy.
   */
  readonly relayout = () => {
    const { el, role } = this;
    const layout = this.saved.itemHudLayout?.[role];
    if (!layout || !el.parentElement) return;
    const metrics = hudMetrics(el);
    const field = {
      metrics,
      obstacles: slotObstacles(role, metrics, el.parentElement),
      compact: layout.compact === true,
    };
    const slots = fitSlots(layout.slots, role, field);
    for (const { entry, slot } of this.places) {
      const button = this.buttons.get(entry.item)!.el;
      button.dataset.slot = String(slot);
      standAtSlot(button, slots[slot], field);
    }
  };

  destroy() {
    removeEventListener('resize', this.relayout);
    // Otherwise a use that was still waiting would redraw the dock after its end.
    for (const timer of this.timers) clearTimeout(timer);
    this.capsEl.remove();
    this.el.remove();
  }

  private take(kick: number, armed: readonly string[], capsLeft?: ItemCaps) {
    this.tally.take(kick, armed, capsLeft);
    this.refresh();
    // The last of the armed items is the one reported as on. null goes out when none is armed, or
    // when the stock has no entry for it.
    const last = this.items.find(({ item }) => item === armed.at(-1));
    this.options.onArm(last ? dockItemName(last) : null);
  }

  // --- Taps ---------------------------------------------------------------------------------------------------

  private tap(item: string) {
    const entry = this.places.find(place => place.entry.item === item)?.entry;
    // Taps count only while the dock is slid in.
    if (!entry || !this.el.classList.contains('in')) return;
    const { say, onUse } = this.options;
    // The order decides what the player is told: first the rule that forbids the item, then an
    // empty stock, and last that it isn't the moment for it.
    const reason = this.tally.refusal(item, this.role);
    if (reason) return say(longReason(reason));
    if (this.left(entry) === 0) return say(textCatalogue.online.itemNone);
    if (!this.open) return say(textCatalogue.online.itemNotNow);

    // A new object for each tap, because dropPending compares objects. Two waiting uses of the
    // same item stay apart, and each timer can remove only its own.
    const use = { item };
    this.tally.pending.push(use);
    const timer = setTimeout(() => {
      this.timers.delete(timer);
      // After an answer the use is already gone, dropPending gives false, and no redraw is needed.
      if (this.dropPending(use)) this.refresh();
    }, ITEM_PENDING_MS);
    this.timers.add(timer);
    this.refresh();
    restart(this.buttons.get(item)!.el, 'fh-pop');
    // Last, when the use is noted and drawn, so that an answer given during this very call would
    // find it pending.
    onUse(item);
  }

  /**
   * Tells whether the use was still waiting. undefined matches nothing and leaves the list as it
   * was.
   */
  private dropPending(use: { item: string } | undefined): boolean {
    const { pending } = this.tally;
    this.tally.pending = pending.filter(other => other !== use);
    return this.tally.pending.length < pending.length;
  }

  /**
   * Uses not yet answered count as spent: with 2 in stock and 1 pending, 1 is left. It stops at 0
   * if the stock shrinks below what is pending.
   */
  private left({ item, count }: DockItem) {
    return Math.max(0, count - this.tally.pendingOf(item));
  }

  // --- Drawing ------------------------------------------------------------------------------------------------

  private refresh() {
    const { role } = this;
    // The chosen items come from the settings saved at the start, so a change made during the
    // match isn't seen here.
    const columns = dockColumns(this.items, role, loadoutForRole(this.saved.itemLoadout, role));
    this.places = columns.flatMap(({ places }) => places.filter(place => place !== null));
    this.el.hidden = this.places.length === 0;
    this.chips.draw(this.tally, this.sandbox);
    // Buttons are built anew only when they change: one under a finger would lose its tap.
    const key = JSON.stringify([
      role,
      columns.map(({ heading, places }) => [heading, places.map(place => place?.entry.item)]),
    ]);
    // The key holds the role, the headings and the ids, but no counts. A used item thus changes
    // only its button's state, while a new role builds the buttons again.
    if (key !== this.builtFor) this.build(columns);
    this.builtFor = key;
    // After the build, because drawState looks its button up in the map.
    for (const { entry } of this.places) this.drawState(entry);
  }

  private build(columns: DockColumn[]) {
    const { el, role } = this;
    const layout = this.saved.itemHudLayout?.[role];
    // The old buttons are thrown away, so the map must not go on pointing to them.
    this.buttons.clear();
    for (const { side, heading, places } of columns) {
      this.columns[side].hidden = places.length === 0;
      // A column without a heading gets a blank that can't collapse, so that its line remains, and
      // screen readers are told to skip it.
      this.columns[side].replaceChildren(
        h('div', { class: 'fh-col-head', 'aria-hidden': !heading && 'true' }, heading || '\u00a0'),
        ...places.map(place => (place ? this.buttonFor(place.entry) : h('div', { class: 'fh-item-gap' }))),
      );
    }
    el.dataset.role = role;
    el.classList.toggle('custom-layout', layout !== undefined);
    el.classList.toggle('compact', layout?.compact === true);
    el.style.setProperty('--fh-item-opacity', String(clampHudOpacity(layout?.opacity ?? 1)));
    // Comes last, as it moves the buttons that were just made.
    this.relayout();
  }

  private buttonFor(entry: DockItem): HTMLElement {
    const button = itemButton(entry.item, dockItemName(entry));
    // The tap carries the id and not the entry: setStock replaces the entries while the button
    // stays, and an old entry would have an old count.
    on(button.el, 'tap', () => this.tap(entry.item));
    this.buttons.set(entry.item, button);
    return button.el;
  }

  private drawState(entry: DockItem) {
    const { tally, open } = this;
    const { el, why, count } = this.buttons.get(entry.item)!;
    const busy = tally.pendingOf(entry.item) > 0;
    // An unanswered use already counts as on, so the button reacts to the finger at once; `busy`
    // tells the two apart.
    const armed = busy || tally.armed.includes(entry.item);
    const empty = this.left(entry) === 0;
    const reason = tally.refusal(entry.item, this.role);
    // A closed turn alone doesn't darken an item that is on. A refusal or an empty stock does so
    // in any case.
    const dark = reason !== null || empty || (!armed && !open);
    // An excluded item says why at all times. Other reasons are shown only while uses are open,
    // and only on an item that is on or still in stock: one with 0 left that isn't on just goes
    // dark.
    const told =
      reason && (reason === 'funExcluded' || (open && (armed || !empty))) ? shortReason(reason) : '';
    for (const [name, set] of Object.entries({ armed, empty, dark, busy, why: told !== '' }))
      el.classList.toggle(name, set);
    el.setAttribute('aria-pressed', String(armed));
    el.setAttribute('aria-disabled', String(dark));
    why.textContent = told;
    why.hidden = told === '';
    count.textContent = String(this.left(entry));
  }
}
