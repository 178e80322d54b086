import { ensurePacks } from '../../net/content/assets.ts';
import { itemPackId } from '../../rules/items/ids.ts';
import type { Priority } from './priority.ts';

const retry = { timeoutMs: 60_000, quickAnswerMs: 2000, pauseMs: 10_000 };

/** Waits for an item's files for as long as it is wanted; answers whether it still is. */
export const awaitItemPack = async (
  id: string,
  priority: Priority,
  stillWanted: () => boolean,
): Promise<boolean> => {
  for (let first = true; stillWanted(); first = false) {
    const began = Date.now();
    const options = first ? { priority } : { priority: 'background' as const, timeoutMs: retry.timeoutMs };
    if ((await ensurePacks([itemPackId(id)], options)) === 'ready') break;
    // Refused at once, it would be refused again at once.
    if (stillWanted() && Date.now() - began < retry.quickAnswerMs) {
      await new Promise(resolve => setTimeout(resolve, retry.pauseMs));
    }
  }
  return stillWanted();
};
