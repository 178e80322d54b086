import type { PeerNotice } from '../../../src/rules/match/messages.ts';
import type { EndReason } from '../../../src/rules/match/results.ts';
import { type Slot, sideOfSlot } from '../../../src/rules/match/seats.ts';
import {
  humansOf,
  isTwoAgainstTwo,
  placeOf,
  type Step,
  type Stock,
  slotsOf,
  tell,
  tellAll,
} from './state.ts';
import { timing } from './timing.ts';
import { welcomeFor } from './views.ts';

export const tellPeers = (step: Step, slot: Slot, what: PeerNotice) => {
  if (step.match.ending) return;
  const notice = { ...what, ...(isTwoAgainstTwo(step.match) && { slot }) };
  const others = humansOf(step.match).filter(other => other !== slot);
  tell(step, others, 'peer', notice);
  const state = notice.state === 'waiting' ? 'away' : notice.state;
  step.events.push({ t: 'peer', msg: { ...notice, side: sideOfSlot(slot), state } });
};

export const seat = (step: Step, slot: Slot, stock?: Stock) => {
  const place = placeOf(step.match, slot);
  if (place.link !== 'expected') return;
  if (stock) place.stock = stock;
  place.link = 'here';
  place.seatedAt = step.now;
  tell(step, [slot], 'welcome', welcomeFor(step.match, slot));
};

/**
 * The link is lost: the match waits for the player, as often as they have comebacks. Before the welcome, they have yet to
 * sit down.
 */
export const drop = (step: Step, slot: Slot) => {
  const { match, now } = step;
  const place = placeOf(match, slot);
  if (place.link !== 'here') return;
  if (match.phase === 'faceOff' && !place.welcomed) {
    place.link = 'expected';
    return;
  }
  if (match.ending || match.setup.rules.noPause || place.comebacksLeft === 0) {
    place.link = 'away';
    return tellPeers(step, slot, { state: 'away' });
  }
  place.link = 'cut';
  place.comebacksLeft--;
  place.backBy = now + timing.reconnectSeconds * 1000;
  match.pausedAt ??= now;
  tellPeers(step, slot, { state: 'waiting', seconds: timing.reconnectSeconds });
};

/** The player is out of the match for good. What that does to it is settled once no kick is under way. */
export const leave = (step: Step, slot: Slot, reason: EndReason) => {
  const { match } = step;
  const place = placeOf(match, slot);
  if (place.link === 'gone') return;
  place.link = 'gone';
  place.goneFor = reason;
  place.goneAt = step.now;
  const soloCarry = slotsOf(match, sideOfSlot(slot)).some(mate => placeOf(match, mate).link !== 'gone');
  if (isTwoAgainstTwo(match) && !match.ending) tellAll(step, 'peerGone', { slot, soloCarry });
  if (soloCarry && !match.ending) {
    step.facts.push({ is: 'leftToMate', slot });
    step.events.push({ t: 'peer', msg: { slot, side: sideOfSlot(slot), state: 'gone' } });
  }
  if (!soloCarry && reason !== 'afk') tellPeers(step, slot, { state: 'gone' });
};

/**
 * The player let the clock run out. Only a swipe wipes it out. A kick that their screen never finished showing is no
 * strike: the warning and the rules speak of missed shots. Who came back during the kick is spared: a page that was
 * loaded anew needs a while until its player can do anything.
 */
export const addStrike = (step: Step, slot: Slot) => {
  if (step.match.kick?.cameBack.includes(slot)) return;
  const strikes = ++placeOf(step.match, slot).strikes;
  if (strikes >= timing.strikes) leave(step, slot, 'afk');
  else tell(step, [slot], 'afkWarn', { strikes, max: timing.strikes });
};
