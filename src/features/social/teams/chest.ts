/*
 * Builds the card of a team's shared chest: a bar with one segment for each step, the next reward,
 * and a button that opens a dialog with all steps. Card and dialog use the same figures and the
 * same progress text, so they agree. Points count from the start of the chest and not from the
 * last step.
 */
import { clamp01 } from '../../../base/numbers.ts';
import { boardPrizeTiles, prizeLabel, prizeParts } from '../../../panels/boards/prize-tiles.ts';
import { picture } from '../../../panels/picture.ts';
import type { Reward } from '../../../rules/money/rewards.ts';
import type { TeamChest } from '../../../rules/people/teams.ts';
import { textCatalogue } from '../../../text/index.ts';
import { dialog, groups, h, icon, iconButton, raw, tag } from '../../../ui/index.ts';

/** Shows a reward as pictures. Only experience has none, and stands there in words. */
const rewardView = (reward: Reward | undefined) => {
  const tiles = boardPrizeTiles(prizeParts(reward), null).map(tile =>
    h(
      'span',
      { class: 'tm1-prize' },
      picture(tile.pic, prizeLabel(tile)),
      tile.amount !== null && h('b', null, groups(tile.amount)),
    ),
  );
  // Null tells the caller that there is nothing to show; the list of steps then puts a dash.
  if (tiles.length > 0) return tiles;
  return reward?.xp ? h('small', null, textCatalogue.teams.reward.xp(reward.xp)) : null;
};

export const teamChestCard = ({ steps, step, perStep, points, rewards, next }: TeamChest) => {
  const words = textCatalogue.team101;
  // At least one, so that the bar and the dialog have a step to show even when the server sends 0.
  const count = Math.max(1, steps);
  // The goal is a total as well: with 2 steps done and 100 points a step, it is 300.
  const progress = step >= count ? words.chestDone : words.chestProgress(points, (step + 1) * perStep);
  const eachStep = <Made>(make: (index: number) => Made) =>
    Array.from({ length: count }, (_, index) => make(index));

  const stepRow = (index: number) =>
    h(
      'div',
      { class: index < step ? 'so-row tm1-step done' : 'so-row tm1-step' },
      raw(icon(index < step ? 'check' : 'lock')),
      h('b', null, words.chestStep(index + 1, count)),
      h('span', { class: 'grow soft' }, groups((index + 1) * perStep)),
      rewardView(rewards[index]) ?? '–',
    );
  const showSteps = () =>
    dialog({
      title: words.chestTitle,
      icon: 'gift',
      text: progress,
      extra: h('div', { class: 'col' }, eachStep(stepRow)),
      actions: [{ label: textCatalogue.ui.close, value: null, kind: 'main' }],
    });
  const segment = (index: number) => {
    // A finished step is full whatever the points say. With 250 points, 100 a step and 2 steps
    // done, index 2 gets 2.5 - 2 = 0.5, so 50%, and index 3 is clamped from -0.5 to 0. The check
    // of `perStep` avoids dividing by zero.
    const filled = index < step ? 1 : perStep > 0 ? clamp01(points / perStep - index) : 0;
    return h(
      'span',
      { class: index < step && 'done' },
      h('i', { style: { width: `${Math.round(filled * 100)}%` } }),
    );
  };

  return h(
    'div',
    { class: 'so-well tm1-chest' },
    raw(icon('gift')),
    h(
      'div',
      { class: 'col grow' },
      h(
        'div',
        { class: 'row' },
        h('b', null, words.chestTitle),
        tag(words.chestStep(step, count), 'gold'),
        h('small', { class: 'soft live-ellipsis' }, progress),
      ),
      h(
        'div',
        { class: 'tm1-track', role: 'img', 'aria-label': words.chestStep(step, count) },
        eachStep(segment),
      ),
    ),
    rewardView(next),
    iconButton('info', words.chestTitle, showSteps),
  );
};
