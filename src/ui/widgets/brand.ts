import './brand.css';
import { ownAddress } from '../../net/content/versions.ts';
import { textCatalogue } from '../../text/index.ts';
import { h } from '../element.ts';

export const brandArt = {
  logo: { file: 'brand/logo.webp', width: 672, height: 207 },
  glow: { file: 'brand/glow.webp', width: 128, height: 56 },
  splash: { file: 'brand/splash.webp', width: 1600, height: 900 },
};

const picture = (kind: keyof typeof brandArt, alt: string) => {
  const { file, width, height } = brandArt[kind];
  return h('img', {
    class: `brand-${kind}`,
    src: ownAddress(file),
    alt,
    width,
    height,
    draggable: 'false',
    decoding: 'async',
  });
};

/** The game's splash picture, or its name with the glow behind it. */
export const brandMark = (kind?: string): HTMLElement => {
  const { name, studio } = textCatalogue.brand;
  if (kind === 'splash') return picture('splash', `${name} · ${studio}`);
  return h(
    'span',
    { class: 'brand-mark', role: 'img', 'aria-label': name },
    picture('glow', ''),
    picture('logo', ''),
  );
};
