/*
 * Builds the card of one robot from its preset: name, level line, three skill tiles and a play
 * button.
 */
import './robots.css';
import type { RobotPreset } from '../../../match/practice/robots.ts';
import { dotted, textCatalogue } from '../../../text/index.ts';
import { button, h, statTile } from '../../../ui/index.ts';

/**
 * `selected` changes only the looks, the 'on' class and the button's kind; a card that isn't
 * selected can be played just the same.
 */
export const robotCard = ({ id, level, stats }: RobotPreset, selected: boolean, play: () => void) => {
  const { practice, lobby } = textCatalogue;
  const levelLine = dotted(practice.levels[id], lobby.level(level));
  return h(
    'div',
    { class: `ui-panel tp-card${selected ? ' on' : ''}`, 'data-level': id },
    h(
      'div',
      { class: 'tp-card-head' },
      h('h2', { class: 'marks-fit' }, practice.names[id]),
      h('div', { class: 'tp-card-level' }, levelLine),
    ),
    h(
      'div',
      { class: 'tp-skills' },
      statTile(practice.power, stats.attack),
      statTile(practice.defence, stats.defence),
      statTile(practice.curve, stats.curve),
    ),
    button(practice.play, { icon: 'play', kind: selected ? 'main' : undefined, onTap: play }),
  );
};
