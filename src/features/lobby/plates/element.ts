/*
 * Builds the page elements for the plate data of `content.ts`. `plateElement` chooses by kind:
 * most kinds go through the shared `nameplate`, with lobby classes added by `plate`, while the
 * boss gets markup of its own. A new element is made on each call; `PlateSlot` decides when that
 * is needed.
 */
import './plates.css';
import { type NameplateSpec, nameplate } from '../../../panels/nameplate.ts';
import { textCatalogue, translateName } from '../../../text/index.ts';
import { fitName, h, icon, priceTag, raw } from '../../../ui/index.ts';
import type { FigurePlate } from './content.ts';

const plate = (classes: (string | false | undefined)[], spec: NameplateSpec) => {
  const { el } = nameplate(spec);
  // The filter lets callers write `condition && 'name'`; without it `classList.add` would add a
  // class called `false`.
  el.classList.add('lb-plate', ...classes.filter(name => typeof name === 'string'));
  return el;
};

/**
 * The line appears just when the level is unknown; otherwise the star and level stand beside the
 * name.
 */
const bossPlateElement = ({ name, tag, level, line }: FigurePlate & { kind: 'boss' }) => {
  const shown = translateName(name);
  const rank = level !== null && h('span', { class: 'kit-plate-level es-num' }, raw(icon('star')), level);
  return h(
    'div',
    { class: 'kit-plate compact lb-plate bs1-plate' },
    h('div', { class: 'bs1-tag' }, raw(icon('crown')), tag),
    h('div', { class: 'kit-plate-name' }, fitName(h('b', null, shown), shown), rank),
    level === null && h('div', { class: 'kit-plate-facts' }, line),
  );
};

export const plateElement = (content: FigurePlate): HTMLElement => {
  const { name } = content;
  const words = textCatalogue.lobbyHome;
  switch (content.kind) {
    case 'person':
      return plate([content.you && 'lb-you'], { ...content, compact: true });
    case 'boss':
      return bossPlateElement(content);
    case 'play': {
      const { streak, streakOf, fee } = content;
      const wins = h(
        'span',
        { class: 'es-num' },
        h('i', { class: 'lb-win', 'data-stadium': streakOf }, words.win),
        streak,
      );
      // A fee of 0 still gets a price tag; null leaves it out.
      return plate(['lb-yellow', 'lb-play'], { name, sub: [wins, fee !== null && priceTag({ gold: fee })] });
    }
    case 'locked': {
      const sub = h('span', { class: 'es-num' }, raw(icon('lock')), words.opensAt(content.opensAt));
      return plate(['lb-locked', 'lb-object'], { name, sub, compact: true });
    }
    case 'line': {
      const { line, tone, yellow } = content;
      // `PlateSlot.fill` finds this element by `lb-line` to change a running clock in place, so
      // both forms must keep that class.
      const sub = h('span', { class: tone ? `lb-line lb-timer-pill ${tone}` : 'lb-line' }, line);
      return plate([yellow && 'lb-yellow', 'lb-object'], { name, sub, compact: !yellow });
    }
  }
};
