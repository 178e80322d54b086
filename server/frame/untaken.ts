import type { ServerResponse } from 'node:http';
import { ownCrowd } from './limits.ts';

/** What a file takes while it is sent, however long it is: a piece that is on its way, and the next one. */
export const fileBytes = 128 * 1024;

/** Room for a class of thirty that opens the game through a proxy, where each page asks for a hundred files at once. */
export const mostUntaken = { bytes: 3000 * fileBytes };

/**
 * An answer stays in memory until the client has taken it. When those of one address fill too much of it, the oldest are
 * cut off. So a script that reads nothing fills no server, and whoever shares its address is still answered.
 */
export const createUntaken = () => {
  const byAddress = new Map<string, Map<ServerResponse, number>>();

  return (address: string, response: ServerResponse, bytes: number) => {
    // Whoever left while their answer was being made takes no more room.
    if (address === ownCrowd || response.destroyed) return;
    const answers = byAddress.get(address) ?? new Map<ServerResponse, number>();
    byAddress.set(address, answers);
    if (!answers.has(response)) {
      response.once('close', () => {
        answers.delete(response);
        if (answers.size === 0) byAddress.delete(address);
      });
    }
    answers.set(response, bytes);

    let sum = 0;
    for (const size of answers.values()) sum += size;
    for (const [oldest, size] of answers) {
      if (sum <= mostUntaken.bytes) return;
      sum -= size;
      answers.set(oldest, 0);
      oldest.destroy();
    }
  };
};
