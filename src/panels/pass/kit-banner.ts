// The banner for the kit of this month's pass. It lists the parts in the order in which the pass gives them.
import './kit-banner.css';
import { itemIconBox } from '../../items/pictures/box.ts';
import { type PassKit, type PassView, passItemTiers } from '../../rules/progress/pass.ts';
import { dotted, textCatalogue } from '../../text/index.ts';
import { localItemName } from '../../text/item-names.ts';
import { h } from '../../ui/element.ts';
import { itemBadge } from '../../ui/widgets/badges.ts';
import { button } from '../../ui/widgets/button.ts';

export type KitBannerActions = {
  owned(item: string): boolean;
  tryKit(kit: PassKit): void;
  openKit(kit: PassKit): void;
  openPass(): void;
};

/**
 * Parts that no tier gives are sorted behind all the others. The number must stay above the
 * highest real tier.
 */
const afterEveryTier = 999;

/** Fills the banner. Returns a function that redraws it when the locker has changed. */
export const paintKitBanner = (
  element: HTMLElement,
  kit: PassKit,
  tiers: ReadonlyMap<string, number>,
  { owned, tryKit, openKit, openPass }: KitBannerActions,
) => {
  const words = textCatalogue.pass.kit;
  const name = localItemName(kit);
  const tierOf = (id: string) => tiers.get(id) ?? afterEveryTier;
  // Parts at tiers 12, none and 3 come out as 3, 12, none. `toSorted` makes a copy, so `kit.parts`
  // keeps its own order, and its first part still supplies the large picture.
  const parts = kit.parts
    .toSorted((one, other) => tierOf(one) - tierOf(other))
    .map(id => {
      const tick = h('i', { class: 'ps-kb-tick', 'aria-hidden': 'true' }, '✓');
      // Asks the map itself, since `tierOf` would give 999 for a part without a tier and that
      // would be printed.
      const tier = tiers.has(id) && h('small', null, words.partTier(tierOf(id)));
      return {
        id,
        tick,
        el: h('span', { class: 'ps-kb-part', 'data-item': id }, itemIconBox(id), tier, tick),
      };
    });
  const foot = h('div', { class: 'ps-kb-foot' });
  element.dataset.kit = kit.id;
  element.setAttribute('aria-label', name);
  element.replaceChildren(
    itemIconBox(kit.parts[0], { cls: 'ps-kb-art' }),
    h('div', { class: 'row' }, itemBadge('star1'), h('b', null, name)),
    h('span', { class: 'small soft' }, dotted(words.only, words.parts(parts.length))),
    h(
      'div',
      { class: 'ps-kb-parts' },
      parts.map(({ el }) => el),
    ),
    foot,
  );
  // Shown only now that the content is in place, so an empty banner never appears.
  element.hidden = false;

  // Only the ticks and the foot change with the locker. The parts and their pictures stay, and
  // aren't loaded anew.
  const repaint = () => {
    // `toggle` returns whether the class is now set, so the tick is hidden exactly when the part
    // isn't owned.
    for (const { id, el, tick } of parts) tick.hidden = !el.classList.toggle('won', owned(id));
    // With 3 of 5 parts owned the main button leads to the pass. With 5 of 5 it opens the kit to
    // be worn.
    const won = kit.parts.filter(owned).length;
    const leading = { kind: 'buy', size: 'small' };
    foot.replaceChildren(
      h('span', { class: 'grow small' }, words.got(won, parts.length)),
      button(words.tryKit, { icon: 'eye', size: 'small', onTap: () => tryKit(kit) }),
      won === parts.length
        ? button(words.wearKit, { ...leading, icon: 'shirt', onTap: () => openKit(kit) })
        : button(words.toPass, { ...leading, icon: 'star', onTap: openPass }),
    );
  };
  repaint();
  return repaint;
};

export type KitBannerSpec = KitBannerActions & {
  theme: string | null | undefined;
  initial?: PassView | null;
  pass(): Promise<PassView | null>;
};

/** The banner, hidden until the pass has loaded and has named its kit. */
export const kitBanner = ({ theme, initial, pass, ...actions }: KitBannerSpec) => {
  // Without a theme there is no element at all, so the caller must be ready for null.
  if (!theme) return null;
  const el = h('div', { class: 'ps-kitbanner', role: 'group', hidden: true });
  // Does nothing until the kit is painted, so `paint` may be called at any time before that.
  let repaint = () => {};
  const show = (view: PassView | null) => {
    // A pass without a kit leaves the banner hidden.
    if (view?.kit) repaint = paintKitBanner(el, view.kit, passItemTiers(view), actions);
  };
  // If the first view already names a kit it is painted at once and `pass` isn't called.
  if (initial?.kit) show(initial);
  else pass().then(show, () => {}); // The banner stays hidden.
  // The arrow looks up `repaint` at each call. Handing over the variable itself would fix the
  // empty function for good when the pass loads later.
  return { el, paint: () => repaint() };
};
