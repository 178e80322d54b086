import './signs.css';
import { ownAddress } from '../../../net/content/versions.ts';
import { type Child, h } from '../../../ui/element.ts';

const pictures: Record<string, string> = {
  '⚡': 'bolt',
  '🌀': 'curve',
  '🛡': 'shield',
  '⭐': 'star',
  '🎁': 'gift',
  '🎡': 'wheel',
  '🔒': 'lock',
  '🏆': 'cup',
};

const emoji = new RegExp(`(${Object.keys(pictures).join('|')})\uFE0F?`, 'u');

/** Replaces a text's emoji with the game's own pictures, as emoji look different on every phone. */
export const withSigns = (text: string): Child[] =>
  text.split(emoji).map(part => {
    const name = pictures[part];
    return name ? h('img', { class: 'lk-sign', alt: part, src: ownAddress(`ui/sign-${name}.webp`) }) : part;
  });
