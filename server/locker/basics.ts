// What every player is handed for free.
import { basicLadder } from '../../src/rules/items/basics.ts';
import { firstOutfit } from '../../src/rules/items/first-outfit.ts';
import type { Body } from '../../src/rules/people/people.ts';
import { playerOf } from '../players/players.ts';
import { copiesOf, giveCopy, putOn, takeOff } from './copies.ts';
import { fitsBody, slotOf } from './things.ts';

export const giveBasicGear = (player: string, level: number) => {
  for (const step of basicLadder) if (step.level <= level) giveCopy(player, { item: step.item });
};

/** What doesn't fit this body comes off, and so does the other body's first outfit; its own fills the gaps. */
export const dressFor = (player: string, body: Body) => {
  const othersFirst = firstOutfit[body === 'boy' ? 'girl' : 'boy'];
  const kept = new Set<string>();
  for (const { item, wornAs } of copiesOf(player)) {
    if (wornAs === null) continue;
    if (fitsBody(item, body) && !othersFirst.includes(item)) kept.add(wornAs);
    else takeOff(player, wornAs);
  }
  for (const item of firstOutfit[body]) {
    const id = giveCopy(player, { item });
    if (!kept.has(slotOf(item))) putOn(player, { id, item });
  }
};

export const giveFirstThings = (player: string) => {
  const { body, level } = playerOf(player);
  dressFor(player, body);
  giveBasicGear(player, level);
};
