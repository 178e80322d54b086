import './art.css';
import { h } from '../element.ts';

/** An element that is shown as it is, a picture's address, or an address with its own alternative text. */
export type ArtSource = Element | string | { src: string; alt?: string } | null | undefined;

export type ArtOptions = { alt?: string; onMissing?: () => void };

/** A box that holds a picture, and says so when the picture can't be shown. */
export const art = (source: ArtSource, { alt = '', onMissing }: ArtOptions = {}): HTMLElement => {
  const box = h('span', { class: 'kit-art' });
  if (source instanceof Element) {
    box.append(source);
    return box;
  }
  const missing = () => {
    box.dataset.missing = '';
    onMissing?.();
  };
  const picture = typeof source === 'string' ? { src: source } : source;
  if (!picture?.src?.trim()) {
    missing();
    return box;
  }
  const image = h('img', {
    alt: picture.alt ?? alt,
    draggable: 'false',
    decoding: 'async',
    loading: 'lazy',
  });
  image.addEventListener('error', () => {
    image.remove();
    missing();
  });
  image.src = picture.src;
  box.append(image);
  return box;
};
