import './title-mark.css';
import { textCatalogue } from '../text/index.ts';
import { brandMark, h } from '../ui/index.ts';

/** The game's logo. Until its picture has loaded, the name is written in letters. */
export const titleMark = () => {
  const picture = brandMark('logo');
  const el = h(
    'div',
    { class: 'title-mark' },
    h('span', { class: 'title-word', 'aria-hidden': 'true' }, textCatalogue.brand.name),
    picture,
  );
  const images = [...picture.querySelectorAll('img')];
  void Promise.all(images.map(image => image.decode())).then(
    () => el.classList.add('drawn'),
    () => picture.classList.add('missing'),
  );
  return el;
};
