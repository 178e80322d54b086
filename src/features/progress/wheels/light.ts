import { wait } from '../../../base/wait.ts';
import { chanceConfig, lightSequence, lightStepTimes } from '../../../rules/money/wheels.ts';
import { motionOn, pop } from '../../../ui/index.ts';

/** Runs the light round the ring from `start` until it rests on `target`. `light(-1)` puts it out. */
export const runLight = async (
  ring: HTMLElement,
  {
    start,
    target,
    light,
    stopped,
  }: { start: number; target: number; light(index: number): void; stopped(): boolean },
) => {
  const { reducedMs, winBlinks, winBlinkMs } = chanceConfig;
  if (!motionOn()) {
    light(target);
    return wait(reducedMs);
  }
  const count = ring.querySelectorAll('.ch1-place').length;
  const lamps = lightSequence(start < 0 ? count - 1 : start, target, count);
  const pauses = lightStepTimes(lamps.length);
  const blinks = Array.from({ length: winBlinks }, () => [-1, target]).flat();
  ring.classList.add('running');
  for (const [step, lamp] of [...lamps, ...blinks].entries()) {
    if (stopped()) return;
    light(lamp);
    await wait(pauses[step] ?? winBlinkMs);
  }
  ring.classList.remove('running');
  const won = ring.querySelector('.ch1-place.lit');
  if (won) pop(won);
};
