import './loadout.css';
import { matchItemPicture } from '../../../items/pictures/match-icons.ts';
import { restart } from '../../../match/hud/for-a-while.ts';
import type { MatchItemId } from '../../../rules/items/match-items.ts';
import type { Role } from '../../../rules/match/messages.ts';
import type { Shell } from '../../../shell/context.ts';
import type { Screen } from '../../../shell/router.ts';
import { bagItemCount, shopState } from '../../../stores/locker.ts';
import { textCatalogue } from '../../../text/index.ts';
import {
  button,
  h,
  type IconName,
  icon,
  iconButton,
  on,
  page,
  raw,
  setLocked,
  tabs,
  tile,
  toast,
} from '../../../ui/index.ts';
import { slotIndices } from '../slots/geometry.ts';
import {
  commonSide,
  compactLoadout,
  type Direction,
  dockSides,
  LOADOUT_ROLES,
  type Loadout,
  loadoutCandidates,
  loadoutOrDefault,
  loadoutSides,
  neighbourSlot,
  putInLoadout,
  removeFromLoadout,
  setLoadout,
  sideHeading,
  slotColumn,
  swapLoadoutSlots,
} from '../slots/loadout.ts';

type Parts = Pick<Shell, 'router' | 'prefs' | 'nav'>;

const arrows = [
  { direction: 'up', picture: 'up', label: 'up' },
  { direction: 'down', picture: 'down', label: 'down' },
  { direction: 'left', picture: 'back', label: 'toLeft' },
  { direction: 'right', picture: 'right', label: 'toRight' },
] as const;

const nameOf = (id: MatchItemId) => textCatalogue.itemFx.items[id];

/** Arranges the items of each role. Every change is saved at once. */
class LoadoutEditor {
  readonly el: HTMLElement;
  private readonly words = textCatalogue.itemLoadout;
  private readonly prefs: Parts['prefs'];
  private readonly count = h('b', { class: 'il-count', role: 'status' });
  private readonly heads = { left: h('div', { class: 'il-head' }), right: h('div', { class: 'il-head' }) };
  private readonly grid = h('div', { class: 'il-grid' });
  private readonly tiles = new Map<MatchItemId, HTMLElement>();
  private readonly pictures = new Map<MatchItemId, HTMLElement>();
  private readonly places = slotIndices.map(place => {
    const element = h('button', { class: 'il-place', type: 'button', 'data-place': place });
    on(element, 'tap', () => this.tapPlace(place));
    return element;
  });
  private readonly reset = button(this.words.reset, {
    icon: 'again',
    size: 'small',
    onTap: () => this.toDefault(),
  });
  private readonly takeOut = this.moveButton('trash', this.words.takeOut, () => this.takeSelectedOut());
  private readonly arrows = arrows.map(({ direction, picture, label }) => {
    const element = this.moveButton(picture, this.words[label], () => this.move(direction));
    element.dataset.dir = direction;
    return { direction, element };
  });
  private role: Role;
  private selected: number | null = null;

  constructor({ router, prefs, nav }: Parts, role: Role) {
    const { words } = this;
    this.prefs = prefs;
    this.role = role;
    const roles = tabs(
      LOADOUT_ROLES.map(one => words.tabs[one]),
      index => this.show(LOADOUT_ROLES[index]),
      LOADOUT_ROLES.indexOf(role),
    );
    const customize = button(words.customizeLayout, {
      icon: 'target',
      size: 'small il-customize',
      onTap: () => nav.open('hudLayout', { role: this.role }),
    });
    const columns = dockSides.map(side =>
      h(
        'div',
        { class: 'il-col', 'data-side': side },
        this.heads[side],
        this.places.filter((_, place) => slotColumn(place) === side),
      ),
    );
    this.takeOut.classList.add('il-takeout');
    const moves = h(
      'div',
      { class: 'il-moves' },
      this.arrows.map(({ element }) => element),
      this.takeOut,
    );
    const { el, body } = page({
      title: words.title,
      sub: words.sub,
      head: [roles.el],
      onBack: () => router.back(),
    });
    body.classList.add('il');
    body.dataset.tapFree = '';
    body.append(
      h('div', { class: 'il-dock' }, columns, moves),
      h('div', { class: 'il-bar' }, this.count, customize, this.reset),
      h('div', { class: 'il-tray' }, this.grid, h('p', { class: 'small soft es-prose' }, words.hint)),
    );
    this.el = el;
    this.show(role);
  }

  private get list() {
    return loadoutOrDefault(this.prefs.itemLoadout, this.role);
  }

  private moveButton(picture: IconName, label: string, act: () => void) {
    const element = iconButton(picture, label, () =>
      element.dataset.locked ? toast(element.dataset.locked) : act(),
    );
    element.classList.add('il-move');
    return element;
  }

  // --- Changes ------------------------------------------------------------------------------------------------

  private apply(list: Loadout | null, popAt?: number) {
    this.prefs.itemLoadout = setLoadout(this.prefs.itemLoadout, this.role, list);
    this.prefs.save();
    this.draw();
    if (popAt !== undefined) restart(this.places[popAt], 'il-pop');
  }

  private toDefault() {
    this.selected = null;
    this.apply(null);
    toast(this.words.resetDone);
  }

  private tapTile(id: MatchItemId) {
    const { list, selected } = this;
    if (list.includes(id)) return this.apply(removeFromLoadout(list, id), list.indexOf(id));
    const target = selected !== null && (!list[selected] || !list.includes(null)) ? selected : null;
    const next = putInLoadout(list, id, target);
    if (!next) return toast(this.words.full(list.length));
    if (target !== null) this.selected = null;
    this.apply(next, next.indexOf(id));
  }

  private tapPlace(place: number) {
    const { list, selected } = this;
    const swaps = selected !== null && selected !== place && (list[selected] || list[place]);
    this.selected = swaps || selected === place ? null : place;
    if (swaps) this.apply(swapLoadoutSlots(list, selected, place), place);
    else this.draw();
  }

  private move(direction: Direction) {
    const from = this.selected;
    const to = from === null ? null : neighbourSlot(from, direction);
    if (from === null || to === null) return;
    this.selected = to;
    this.apply(swapLoadoutSlots(this.list, from, to), to);
  }

  private takeSelectedOut() {
    if (this.selected !== null) this.apply(this.list.with(this.selected, null), this.selected);
  }

  // --- Drawing ------------------------------------------------------------------------------------------------

  private show(role: Role) {
    this.role = role;
    this.selected = null;
    const owned = (shopState.locker?.items ?? []).filter(({ count }) => count > 0).map(({ item }) => item);
    this.tiles.clear();
    for (const id of loadoutCandidates(role, [...owned, ...this.list])) {
      const spec = { art: matchItemPicture(id), name: nameOf(id), count: bagItemCount(id) };
      const { el } = tile({ ...spec, onTap: () => this.tapTile(id) });
      el.dataset.item = id;
      el.append(h('i', { class: 'il-tick' }, raw(icon('check'))));
      this.tiles.set(id, el);
    }
    this.grid.replaceChildren(...this.tiles.values());
    this.draw();
  }

  private draw() {
    const { words, list, role, count } = this;
    const filled = compactLoadout(list).length;
    count.textContent = words.count(filled, list.length);
    count.ariaLabel = words.countLabel(filled, list.length);
    count.classList.toggle('full', filled === list.length);
    setLocked(this.reset, this.prefs.itemLoadout?.[role] ? null : words.isDefault);
    for (const side of dockSides) {
      const shared = commonSide(loadoutSides(list)[side], role);
      this.heads[side].textContent = shared ? sideHeading(shared, role) : words.side[side];
      this.heads[side].classList.toggle('soft', !shared);
    }
    for (const place of slotIndices) this.drawPlace(place, list[place]);
    for (const [id, element] of this.tiles) {
      const picked = list.includes(id);
      element.classList.toggle('il-picked', picked);
      element.ariaPressed = String(picked);
      element.ariaLabel = picked ? `${nameOf(id)}, ${words.inDock}` : nameOf(id);
    }
    this.lockTools();
  }

  private lockTools() {
    const { words, list, selected } = this;
    if (selected === null) {
      for (const { element } of this.arrows) setLocked(element, words.pickFirst);
      setLocked(this.takeOut, words.pickFirst);
      return;
    }
    for (const { direction, element } of this.arrows)
      setLocked(element, neighbourSlot(selected, direction) === null ? words.edge : null);
    setLocked(this.takeOut, list[selected] ? null : words.nothingThere);
  }

  private drawPlace(place: number, id: MatchItemId | null) {
    const element = this.places[place];
    const count = id ? bagItemCount(id) : undefined;
    const name = id ? nameOf(id) : this.words.empty;
    element.classList.toggle('filled', id !== null);
    element.classList.toggle('sel', place === this.selected);
    element.classList.toggle('none', count === 0);
    element.ariaPressed = String(place === this.selected);
    element.ariaLabel = name;
    if (id && !this.pictures.has(id)) this.pictures.set(id, matchItemPicture(id));
    element.replaceChildren(
      h(
        'span',
        { class: 'il-place-art' },
        id ? this.pictures.get(id) : raw(icon('plus')),
        count !== undefined && h('b', { class: 'il-place-count' }, count),
      ),
      h('span', { class: id ? 'il-place-name' : 'il-place-name soft' }, name),
    );
  }
}

/** The screen on which the player chooses the items for a match, and their order. `slots/loadout.ts` has the rules. */
export const itemLoadoutScreen = (shell: Parts, role: Role = 'shooter'): Screen => ({
  id: 'arrangeItems',
  backdrop: 'blur',
  mount(host) {
    host.append(new LoadoutEditor(shell, role).el);
  },
});
