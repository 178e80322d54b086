import type { PeerNotice } from '../../../src/rules/match/messages.ts';
import type { EndReason } from '../../../src/rules/match/results.ts';
import { type Slot, sideOfSlot } from '../../../src/rules/match/seats.ts';
import { humansOf, isTwoAgainstTwo, placeOf, slotsOf, type Turn, tell, tellAll } from './state.ts';
import { timing } from './timing.ts';
import { welcomeFor } from './views.ts';

export const tellPeers = (turn: Turn, slot: Slot, what: PeerNotice) => {
  if (turn.match.ending) return;
  const notice = { ...what, ...(isTwoAgainstTwo(turn.match) && { slot }) };
  const others = humansOf(turn.match).filter(other => other !== slot);
  tell(turn, others, 'peer', notice);
  const state = notice.state === 'waiting' ? 'away' : notice.state;
  turn.events.push({ t: 'peer', msg: { ...notice, side: sideOfSlot(slot), state } });
};

export const seat = (turn: Turn, slot: Slot) => {
  const place = placeOf(turn.match, slot);
  if (place.link !== 'expected') return;
  place.link = 'here';
  place.seatedAt = turn.now;
  tell(turn, [slot], 'welcome', welcomeFor(turn.match, slot));
};

/** The link is lost: the match waits for the player, as often as they have comebacks. */
export const drop = (turn: Turn, slot: Slot) => {
  const { match, now } = turn;
  const place = placeOf(match, slot);
  if (place.link !== 'here') return;
  if (match.ending || match.setup.rules.noPause || place.comebacksLeft === 0) {
    place.link = 'away';
    return tellPeers(turn, slot, { state: 'away' });
  }
  place.link = 'cut';
  place.comebacksLeft--;
  place.backBy = now + timing.reconnectSeconds * 1000;
  match.pausedAt ??= now;
  tellPeers(turn, slot, { state: 'waiting', seconds: timing.reconnectSeconds });
};

/** The player is out of the match for good. What that does to it is settled once no kick is under way. */
export const leave = (turn: Turn, slot: Slot, reason: EndReason) => {
  const { match } = turn;
  const place = placeOf(match, slot);
  if (place.link === 'gone') return;
  place.link = 'gone';
  place.goneFor = reason;
  place.goneAt = turn.now;
  const soloCarry = slotsOf(match, sideOfSlot(slot)).some(mate => placeOf(match, mate).link !== 'gone');
  if (isTwoAgainstTwo(match) && !match.ending) tellAll(turn, 'peerGone', { slot, soloCarry });
  if (soloCarry && !match.ending) turn.facts.push({ is: 'leftToMate', slot });
  if (!soloCarry && reason !== 'afk') tellPeers(turn, slot, { state: 'gone' });
};

/**
 * The player let the clock run out, or never finished showing a kick. Only a swipe wipes it out. Who came back during
 * the kick is spared: a page that was loaded anew needs a while until its player can do anything.
 */
export const addStrike = (turn: Turn, slot: Slot) => {
  if (turn.match.kick?.cameBack.includes(slot)) return;
  const strikes = ++placeOf(turn.match, slot).strikes;
  if (strikes >= timing.strikes) leave(turn, slot, 'afk');
  else tell(turn, [slot], 'afkWarn', { strikes, max: timing.strikes });
};
