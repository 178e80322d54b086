import './avatar.css';
import { h } from '../element.ts';
import { flag } from './flags.ts';

export const initial = (name: string): string => [...name.trim()][0]?.toUpperCase() ?? '?';

/** A colour of the player's own, 0 to 359 degrees. */
export const nameHue = (name: string): number => {
  let hue = 0;
  for (const letter of name) hue = (hue * 31 + letter.codePointAt(0)!) % 3600;
  return hue % 360;
};

export type AvatarSpec = { name: string; nation?: string | null; ring?: string };

export const avatar = ({ name, nation, ring }: AvatarSpec): HTMLElement => {
  const hue = nameHue(name);
  const country = nation?.trim() ? flag(nation) : null;
  country?.classList.add('live-avatar-flag');
  return h(
    'span',
    {
      class: ['ui-avatar live-avatar', ring && `ring-${ring}`].filter(Boolean).join(' '),
      style: { background: `linear-gradient(hsl(${hue} 90% 66%), hsl(${hue} 62% 42%))` },
    },
    initial(name),
    country,
  );
};
