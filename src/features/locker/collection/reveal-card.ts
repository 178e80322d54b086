import './tiers.css';
import { type Child, h } from '../../../ui/element.ts';

type RevealSpec = { tier: string; picture: Element; name: string; facts: Child; actions: Child };

/** The card of something just won, lit in its tier's colour. */
export const revealCard = ({ tier, picture, name, facts, actions }: RevealSpec) =>
  h(
    'div',
    { class: `cl-reveal tier-${tier}` },
    h('div', { class: 'cl-reveal-picture' }, h('i', { class: 'cl-rays' }), picture),
    h('div', { class: 'col cl-reveal-facts' }, h('h2', null, name), facts),
    h('div', { class: 'lk-buttons' }, actions),
  );
