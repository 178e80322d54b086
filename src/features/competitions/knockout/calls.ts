// Keeps a player present in his bracket wherever he is in the game: when the pill shows, and when a call interrupts him.
import type { ActiveKnockout, KnockoutBracket, KnockoutCall, KnockoutSeat } from '../../../rules/knockout.ts';
import { callKey, keepKnockoutCall } from '../../../stores/knockout-calls.ts';
import { activeBracketView, isOver } from './rules.ts';

/** What the knockout's screen and the calls' dialogs both do. */
export type KnockoutDesk = {
  syncBracket(bracket: KnockoutBracket | null): void;
  enterMatch(seat: KnockoutSeat): void;
  /** null when it failed, which the player has been told. */
  checkIn(bracketId: string, button: Element): Promise<KnockoutBracket | null>;
};

type Parts = {
  now(): number;
  screen(): string | null;
  /** null hides it. */
  drawPill(active: ActiveKnockout | null, now: number): void;
  /** Returns what takes it away. */
  openModal(call: KnockoutCall, close: () => void): () => void;
  chime(): void;
};

const withoutPill = ['knockout', 'match', 'boot', 'pairing', 'solo'];

export const createKnockoutCalls = ({ now, screen, drawPill, openModal, chime }: Parts) => {
  let active: ActiveKnockout | null = null;
  /** A call to check in that came during a match. */
  let deferred: KnockoutCall | null = null;
  let modal: { key: string; remove(): void } | null = null;
  let enteringMatch = false;

  const tick = () => {
    const hidden = enteringMatch || withoutPill.includes(screen() ?? 'boot');
    drawPill(hidden || !active || isOver(active.state) ? null : active, now());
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

  const setActive = (next: ActiveKnockout | null) => {
    active = next;
    if (!active) {
      deferred = null;
      closeModal();
    }
    dropStaleCall();
    tick();
  };

  return {
    tick,
    setActive,
    syncBracket: (bracket: KnockoutBracket | null) => setActive(activeBracketView(bracket)),

    /** A bracket that he only watches, or has lost in, says nothing about the one that he plays in. */
    told(bracket: KnockoutBracket) {
      const isHis = bracket.myState === 'in' || !active || active.id === bracket.id;
      if (bracket.mySeatId && isHis) setActive(activeBracketView(bracket));
    },

    called(call: KnockoutCall) {
      const playing = screen() === 'match';
      if (call.kind === 'match') keepKnockoutCall(call);
      else {
        if (active?.id === call.bracketId) active = { ...active, state: 'checkin', startsAt: call.until };
        deferred = playing ? call : null;
        tick();
      }
      if (!playing) announce(call);
    },

    screenChanged() {
      const shown = screen();
      const inMatch = shown === 'match' || shown === 'pairing';
      enteringMatch &&= inMatch;
      if (shown === 'knockout') deferred = null;
      dropStaleCall();
      if (inMatch || shown === 'knockout') closeModal();
      else if (deferred) {
        announce(deferred);
        deferred = null;
      }
      tick();
    },

    cancelled(bracketId?: string) {
      if (active?.id === bracketId) active = null;
      if (deferred?.bracketId === bracketId) deferred = null;
      closeModal();
      tick();
    },

    clearForMatchEntry() {
      enteringMatch = true;
      deferred = null;
      closeModal();
      tick();
    },
  };
};
