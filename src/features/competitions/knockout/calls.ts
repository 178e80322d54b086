// Reminds players of their bracket wherever they are in the game: decides when the pill shows, and when a call
// interrupts them.
import { keepRunning } from '../../../device/keep-running.ts';
import type {
  ActiveKnockout,
  KnockoutBracket,
  KnockoutCall,
  KnockoutSeat,
} from '../../../rules/competitions/knockout.ts';
import { callKey, keepKnockoutCall } from '../../../stores/knockout-calls.ts';
import { activeBracketView, isOutOfKnockout, isOver } from './rules.ts';

/** The actions that the knockout's screen and the calls' dialogs share. */
export type KnockoutDesk = {
  syncBracket(bracket: KnockoutBracket | null): void;
  enterMatch(seat: KnockoutSeat): void;
  openBracket(bracketId: string): void;
  /** null when it failed. The player has been told so. */
  checkIn(bracketId: string, button: Element): Promise<KnockoutBracket | null>;
};

type Parts = {
  now(): number;
  /**
   * `freeMatch` is a match that the player can leave for a call: one that has ended, on whose card they may stay until
   * the next round, or practice.
   */
  screen(): string | null;
  /** Writes the state into the player's record. Otherwise its next change would bring an older state back. */
  keepActive(active: ActiveKnockout | null): void;
  /** null hides it. */
  drawPill(active: ActiveKnockout | null, now: number): void;
  /** Returns a function that removes it. */
  openModal(call: KnockoutCall, close: () => void): () => void;
  chime(): void;
};

/** `hudLayout` shows a match with tools all over it, on which the pill would lie. */
const withoutPill = ['knockout', 'match', 'freeMatch', 'boot', 'pairing', 'hudLayout'];

export const createKnockoutCalls = ({ now, screen, keepActive, drawPill, openModal, chime }: Parts) => {
  let active: ActiveKnockout | null = null;
  /** A call to check in that came during a match. */
  let deferred: KnockoutCall | null = null;
  let modal: { key: string; remove(): void } | null = null;
  let enteringMatch = false;

  const tick = () => {
    const hidden = enteringMatch || withoutPill.includes(screen() ?? 'boot');
    const playsOn = active && !isOver(active.state) && !isOutOfKnockout(active.myState);
    drawPill(playsOn && !hidden ? active : null, now());
    keepRunning(Boolean(playsOn)); // Many wait in another tab, where a sleeping page would miss the call.
  };

  const closeModal = () => {
    modal?.remove();
    modal = null;
  };

  const announce = (call: KnockoutCall) => {
    chime();
    const key = call.kind === 'match' ? callKey(call.bracketId, call.matchId) : call.bracketId;
    if (screen() === 'knockout' || modal?.key === key) return;
    closeModal();
    const remove = openModal(call, () => modal?.key === key && closeModal());
    modal = { key, remove };
  };

  const dropStaleCall = () => {
    if (!deferred) return;
    const answered =
      active && (active.id !== deferred.bracketId || active.state !== 'checkin' || active.myReady);
    if (answered || deferred.until <= now()) deferred = null;
  };

  const announceDeferred = () => {
    dropStaleCall();
    if (deferred) announce(deferred);
    deferred = null;
  };

  const setActive = (next: ActiveKnockout | null) => {
    active = next;
    if (!active) {
      deferred = null;
      closeModal();
    }
    dropStaleCall();
    tick();
  };

  const change = (next: ActiveKnockout | null) => {
    setActive(next);
    keepActive(next);
  };

  return {
    tick() {
      if (screen() === 'freeMatch') announceDeferred();
      tick();
    },
    /** Takes over what the player's record says. */
    setActive,
    syncBracket: (bracket: KnockoutBracket | null) => change(activeBracketView(bracket)),

    /**
     * Takes over news of the player's bracket. One that they only watch, or have lost in, is left out: it says
     * nothing about the one that they play in.
     */
    told(bracket: KnockoutBracket) {
      const isTheirs = bracket.myState === 'in' || !active || active.id === bracket.id;
      if (bracket.mySeatId && isTheirs) change(activeBracketView(bracket));
    },

    called(call: KnockoutCall) {
      const shown = screen();
      // After a lost connection the server calls again, also whoever is on the way to their seat.
      const playing = shown === 'match' || (enteringMatch && shown !== 'freeMatch');
      if (call.kind === 'match') keepKnockoutCall(call);
      else {
        if (active?.id === call.bracketId) change({ ...active, state: 'checkin', startsAt: call.until });
        deferred = playing ? call : null;
      }
      if (!playing) announce(call);
    },

    screenChanged() {
      const shown = screen();
      const inMatch = shown === 'match' || shown === 'pairing';
      enteringMatch &&= inMatch;
      if (shown === 'knockout') deferred = null;
      if (inMatch || shown === 'knockout') closeModal();
      else announceDeferred();
      tick();
    },

    cancelled(bracketId?: string) {
      if (deferred?.bracketId === bracketId) deferred = null;
      if (active?.id === bracketId) change(null);
      closeModal();
    },

    clearForMatchEntry() {
      enteringMatch = true;
      deferred = null;
      closeModal();
      tick();
    },
  };
};
