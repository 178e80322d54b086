import './stat-sign.css';
import { ownAddress } from '../net/content/versions.ts';
import { h } from '../ui/element.ts';

const pictures = { attack: 'bolt', defence: 'shield', curve: 'curve' };

/** The icon of one of the three skills, which stands before the skill's name. */
export const statSign = (skill: keyof typeof pictures) =>
  h('img', { class: 'stat-sign', alt: '', src: ownAddress(`ui/sign-${pictures[skill]}.webp`) });
