/*
 * Small building blocks that describe a fun room: chips for its variant, modifiers and other
 * rules, the line about its last match, and the marking of its buttons. They hold no state and
 * make new elements from the config they are given, apart from `asAction`, which changes the
 * button passed in.
 */
import './chips.css';
import { funResultText, funStadiumName, variantIcon, variantName } from '../../../panels/fun-words.ts';
import type { FunConfig, FunRoomCard } from '../../../rules/match/fun.ts';
import { oneLine, textCatalogue } from '../../../text/index.ts';
import { type Child, h, icon, raw, tag } from '../../../ui/index.ts';

export const betaTag = () => tag(textCatalogue.fun.beta, 'gold');

export const funChip = (...content: Child[]) => h('span', { class: 'fun-chip' }, content);

export const variantChip = (variant: string) =>
  h(
    'span',
    { class: 'fun-chip fun-variant', 'data-fun-variant': variant },
    raw(icon(variantIcon(variant))),
    h('span', null, variantName(variant)),
  );

/**
 * A modifier that is off leaves a falsy entry in place of a chip. Without words the name remains
 * as the chip's title, so the icon can still be understood.
 */
export const modifierChips = ({ turbo, swipeSpeed }: FunConfig, withWords = true) => {
  const { turboChip, swipeSpeedChip } = textCatalogue.fun;
  const chip = (mod: string, mark: 'bolt' | 'swipe', title: string) =>
    h('span', { class: 'fun-chip', 'data-fun-mod': mod, title }, raw(icon(mark)), withWords && title);
  return [
    turbo && chip('turbo', 'bolt', turboChip),
    swipeSpeed && chip('swipeSpeed', 'swipe', swipeSpeedChip),
  ];
};

/** All of a room's rules but its format and its variant. */
export const ruleChips = (config: FunConfig, equalStatValue: number): Child => {
  const { kicksChip, equalChip, sandboxChip, noPowerupsChip } = textCatalogue.fun;
  // The value for equal stats comes from the caller because it is not part of the room's config.
  return [
    funChip(kicksChip(config.kicksEach)),
    config.equalStats && funChip(equalChip(equalStatValue)),
    config.powerups ? h('span', { class: 'fun-chip sandbox' }, sandboxChip) : funChip(noPowerupsChip),
    modifierChips(config),
    funChip(funStadiumName(config.stadiumModel)),
  ];
};

/** How the room's last match ended. */
export const lastMatchLine = (result: FunRoomCard['result']) =>
  result &&
  h(
    'div',
    { class: 'fun-last' },
    raw(icon('cup')),
    oneLine([textCatalogue.fun.room.lastMatch, funResultText(result)], ': '),
  );

/**
 * Sets `disabled` both ways, so leaving out the last argument enables the button again.
 */
export const asAction = (act: string, button: HTMLButtonElement, disabled = false) => {
  button.dataset.funAct = act;
  button.disabled = disabled;
  return button;
};
