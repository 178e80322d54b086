/*
 * Builds the elements for a single task and for a period's bonus, from the data it is given; it
 * keeps no state and asks no server. The `state` of a task or bonus picks what stands in its
 * action slot: a button to claim, a tag, or what is still to do. Taps leave through `TaskActions`,
 * and a claim carries the tapped button, an id and the words for the reward's source. Rewards are
 * split into lines, which become chips, and a task's first line becomes its picture as well.
 */
import { taskText } from '../../../panels/goal-words.ts';
import { isCountedThing, lineArtElement } from '../../../panels/rewards/cards.ts';
import { type RewardLine, rewardLines } from '../../../panels/rewards/lines.ts';
import { rewardLineName } from '../../../panels/rewards/names.ts';
import { rewardLineArt } from '../../../panels/rewards/pictures.ts';
import type { Goal, Task, TasksView } from '../../../rules/progress/tasks.ts';
import { isolateRtlLines, spaced, stripIsolates, textCatalogue } from '../../../text/index.ts';
import { bar, button, groupedNumber, h, icon, raw, tag } from '../../../ui/index.ts';

export type TaskActions = {
  /** `task` is a task's id, `bonus` or `all`. `source` names where the reward comes from. */
  claim(tapped: Element, task: string, source: string): void;
  go(task: Task): void;
};

const words = textCatalogue.progressTexts.tasks;

export const sourceOf = ({ period }: TasksView) => (period === 'week' ? words.fromWeekly : words.fromDaily);

/**
 * A counted thing puts its name first and shows a number only above 1: an amount of 3 gives the
 * name with ×3, an amount of 1 just the name. Other rewards put the amount first and show it even
 * when it is 1.
 */
const taskRewardChip = (line: RewardLine) => {
  const [name, amount] = [stripIsolates(rewardLineName(line)), groupedNumber(line.amount)];
  const thing = line.amount > 1 ? `${name} ×${amount}` : name;
  const text = isCountedThing(line) ? isolateRtlLines(thing) : spaced(amount, name);
  // Without art, cup tickets still get an icon; for other kinds the text stands alone.
  const picture = rewardLineArt(line)
    ? lineArtElement(line)
    : line.kind === 'cupTickets' && raw(icon('ticket'));
  return h('span', { class: 'pg-chip', title: text }, picture, text);
};

const ratio = ({ count, target }: Goal) =>
  h('b', { class: count >= target ? 'pg-ratio full' : 'pg-ratio' }, `${count} / ${target}`);

const claimButton = (label: string, onTap: (tapped: Element) => void) =>
  button(label, { kind: 'good pg-pulse', size: 'small', icon: 'gift', onTap });

const passChip = ({ passPoints }: Task, { period, passWeekly }: TasksView) => {
  // The task's own points win even when they are 0, since `??` passes on only null and undefined.
  // A weekly task with 0 points then gets no chip.
  const points = passPoints ?? passWeekly?.pointsPerTask ?? 0;
  const { claimed = 0, max = 3 } = passWeekly ?? {};
  if (period !== 'week' || points <= 0) return null;
  // With 2 of 3 claimed the chip is gold and names the points; with 3 of 3 it is dim and leaves
  // them out.
  return claimed >= max
    ? tag(words.passChipCapped(claimed, max), 'dim')
    : tag(words.passChip(points, claimed, max), 'gold');
};

export const bonusCard = (bonus: Goal, { period }: TasksView, { claim }: TaskActions) => {
  const { state, count, target, reward } = bonus;
  const weekly = period === 'week';
  // These are functions so that only the element for the present state is built. The keys must
  // cover each state a goal can have, as the lookup below has no fallback.
  const action = {
    done: () =>
      claimButton(words.claimBonus, tapped =>
        claim(tapped, 'bonus', weekly ? words.fromWeeklyBonus : words.fromDailyBonus),
      ),
    claimed: () => tag(words.claimed, 'good'),
    // An open bonus says at least 1 left: with a target of 5 and a count of 5 the plain difference
    // would be 0.
    open: () =>
      h('span', { class: 'ui-tag dim' }, raw(icon('lock')), words.bonusLeft(Math.max(1, target - count))),
  };
  // The target sets the number of segments, with at least one, and the first `count` of them are
  // lit: a count of 2 lights those with index 0 and 1.
  return h(
    'div',
    { class: `pg-bonus ${period}${state === 'done' ? ' ready' : ''}` },
    h('b', { class: 'pg-bonus-kicker' }, weekly ? words.weeklyBonusKicker : words.dailyBonusKicker),
    h(
      'span',
      { class: 'pg-segments' },
      Array.from({ length: Math.max(1, target) }, (_, index) => h('i', { class: index < count && 'lit' })),
    ),
    ratio(bonus),
    h('span', { class: 'pg-chips' }, rewardLines(reward).map(taskRewardChip)),
    h('span', { class: 'pg-task-action' }, action[state]()),
  );
};

/**
 * A reward without lines leaves the box empty and marks it with `data-missing`.
 */
const taskArt = (first: RewardLine | undefined) =>
  h(
    'span',
    { class: 'pg-task-art', 'data-missing': !first },
    first && [
      lineArtElement(first),
      h('b', null, (isCountedThing(first) ? '×' : '') + groupedNumber(first.amount)),
    ],
  );

export const taskRow = (task: Task, view: TasksView, { claim, go }: TaskActions) => {
  const { id, state, count, target, reward } = task;
  const lines = rewardLines(reward);
  const inShop = task.go === 'shop';
  const action = {
    done: () => claimButton(words.claim, tapped => claim(tapped, id, sourceOf(view))),
    claimed: () => tag(words.claimed, 'good'),
    open: () =>
      button(inShop ? words.goShop : words.goPlay, {
        size: 'small',
        icon: inShop ? 'shirt' : 'play',
        onTap: () => go(task),
      }),
  };
  // The first reward line shows twice, as the picture and among the chips. A target of 0 gives an
  // empty bar instead of a division by zero.
  return h(
    'div',
    { class: `pg-task pg-well ${state}`, 'data-task': id, 'data-state': state },
    taskArt(lines.at(0)),
    h(
      'div',
      { class: 'pg-task-words' },
      h('b', null, taskText(task)),
      h('span', { class: 'pg-chips' }, lines.map(taskRewardChip), passChip(task, view)),
    ),
    h(
      'div',
      { class: 'pg-task-progress' },
      bar(target > 0 ? count / target : 0, { color: state === 'open' ? 'yellow' : undefined }).el,
      ratio(task),
    ),
    h('span', { class: 'pg-task-action' }, action[state]()),
  );
};
