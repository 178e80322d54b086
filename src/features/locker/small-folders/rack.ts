import { buyBar } from '../../../panels/buy-bar.ts';
import { type PictureUrgency, resilientPicture } from '../../../panels/item-pictures.ts';
import { iconArt } from '../../../panels/rewards/pictures.ts';
import { h } from '../../../ui/element.ts';
import { loadingBox, retryBox } from '../frame/parts.ts';

export const iconPicture = (pack: string, name: string, urgency: PictureUrgency = { priority: true }) =>
  resilientPicture(iconArt(pack, name), '', urgency);

/** A folder's tiles with the buy bar below, which slides up over them. */
export const createRack = () => {
  const bar = buyBar();
  const host = h('div', { class: 'lk-shelf-host' });
  return { el: h('div', { class: 'lk-shelf' }, host, bar.el), host, bar };
};

export type Source<Answer> = { atHand: Answer | undefined; load(): Promise<Answer> };

/** Shows data that is there already at once. Otherwise a note says that it is loading, or that it failed. */
export const fill = <Answer>(place: Element, source: Source<Answer>, show: (answer: Answer) => void) => {
  if (source.atHand) return show(source.atHand);
  place.replaceChildren(loadingBox());
  source.load().then(
    answer => place.isConnected && show(answer),
    () => place.replaceChildren(retryBox(() => fill(place, source, show))),
  );
};
