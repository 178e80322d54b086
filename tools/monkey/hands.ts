// What the monkey does. Its seed decides each choice.
import { wait } from '../../src/base/wait.ts';
import { type RandomSource, randomBelow } from '../../src/sim/random.ts';
import type { Game, Point } from '../browser/driver.ts';
import type { Sight, Target } from './senses.ts';

const typed = [
  '',
  ' ',
  '0',
  '10',
  '250',
  '99999999999999999999',
  '-1.5e3',
  '۱۲۳',
  'a',
  'Mango',
  'سلام دنیا',
  '🐒🍌👨‍👩‍👧',
  '<img src=x onerror=reportError(1)>',
  `'"; -- %s %_ \\ $& ../`,
  '__proto__',
  'W'.repeat(300),
];

export const createHands = ({ page, swipe }: Game, random: RandomSource, note: (action: string) => void) => {
  const { width, height } = page.viewportSize()!;
  const oneOf = <Thing>(things: readonly Thing[]) => things[randomBelow(random, things.length)];
  const anywhere = (): Point => ({ x: randomBelow(random, width), y: randomBelow(random, height) });
  const tried = new Map<string, number>();

  /**
   * Prefers what the monkey has used least. So it gets deep into the game, and doesn't spend its time on the way
   * back.
   */
  const tempting = ({ screen, targets }: Sight): Target | undefined => {
    const keyOf = ({ kind, words }: Target) => `${screen} ${kind} ${words.replace(/[\d۰-۹]/g, '')}`;
    const alike = Map.groupBy(targets, ({ kind }) => kind);
    const weights = targets.map(
      target => 1 / (1 + (tried.get(keyOf(target)) ?? 0)) / Math.sqrt(alike.get(target.kind)!.length),
    );
    let left = random.next() * weights.reduce((sum, weight) => sum + weight, 0);
    const chosen = targets.find((_, index) => {
      left -= weights[index];
      return left <= 0;
    });
    if (chosen) tried.set(keyOf(chosen), (tried.get(keyOf(chosen)) ?? 0) + 1);
    return chosen;
  };

  const stroke = (from: Point, to: Point, lastsMs: number) => {
    note(`drag ${from.x},${from.y} to ${to.x},${to.y} in ${lastsMs} ms`);
    return swipe(
      [0, 0.25, 0.5, 0.75, 1].map(share => ({
        x: from.x + (to.x - from.x) * share,
        y: from.y + (to.y - from.y) * share,
        atMs: share * lastsMs,
      })),
    );
  };

  /** Types a text, often a good name or password, so that the monkey gets past forms too. */
  const type = async () => {
    const text = random.next() < 0.4 ? `Banana${randomBelow(random, 10_000)}` : oneOf(typed);
    const enters = random.next() < 0.6;
    note(`type ${JSON.stringify(text.slice(0, 40))}${enters ? ' and Enter' : ''}`);
    await page.keyboard.press('ControlOrMeta+a');
    await page.keyboard.insertText(text);
    if (enters) await page.keyboard.press('Enter');
  };

  const tapAnywhere = () => {
    const { x, y } = anywhere();
    note(`tap ${x},${y}`);
    return page.touchscreen.tap(x, y);
  };

  const tap = async (sight: Sight) => {
    const target = tempting(sight);
    if (!target) return tapAnywhere();
    note(`tap ${target.kind} "${target.words}"`);
    await page.touchscreen.tap(target.x, target.y);
    if (!target.isField) return;
    await wait(100);
    await type();
  };

  return {
    oneOf,
    tap,
    tapAnywhere,
    drag: () => stroke(anywhere(), anywhere(), oneOf([40, 120, 400])),
    /** Swipes from where the ball lies toward the goal. */
    flick: () =>
      stroke(
        { x: width / 2, y: Math.round(height * 0.77) },
        { x: anywhere().x, y: Math.round(height * 0.35) },
        120,
      ),
    key() {
      const key = oneOf(['Tab', 'Enter', 'Space', 'ArrowLeft', 'ArrowRight', 'ArrowDown', 'Escape']);
      note(`press ${key}`);
      return page.keyboard.press(key);
    },
    /**
     * Presses the browser's back button, but only while something is open, since it would leave the game
     * otherwise.
     */
    back() {
      note('back');
      return page.evaluate(() => history.state?.uiGuard && history.back());
    },
  };
};
