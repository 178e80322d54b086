import { tooLateSummary } from '../../../../match/result/result-words.ts';
import { leavingLoses } from '../../../../match/terms.ts';
import { matchLinkConfig } from '../../../../net/match/config.ts';
import type { LinkState } from '../../../../net/match/link.ts';
import type { MatchResume, PeerNotice } from '../../../../rules/match/messages.ts';
import type { Slot } from '../../../../rules/match/seats.ts';
import { invalidateLobbyCaches } from '../../../../stores/stale-me.ts';
import { closeInput, type MatchDesk } from '../state.ts';
import { MatchEndGuard } from './end-guard.ts';
import { type MatchQuery, pollTooLateResult } from './late-result.ts';
import {
  createReconnectOverlay,
  type LateResult,
  type OverlayState,
  type ReconnectOverlay,
  type Terms,
} from './reconnect-overlay.ts';

const { endWaitMs, hintMs, resumeSlackMs } = matchLinkConfig;

/** A match may have begun this much before its screen did. */
const lateResultSlackMs = 60_000;

/** What the match screen does when a connection is lost, the player's own or somebody else's. */
export class LostConnection {
  readonly guard: MatchEndGuard;
  private readonly live: MatchDesk;
  private readonly overlay: ReconnectOverlay;
  private readonly mountedAt: number;
  private lateResult: LateResult | null = null;
  /** In two against two: the players without a connection, and the one whom the overlay speaks of. */
  private readonly missing = new Set<Slot>();
  private peerSlot: Slot | undefined;
  private cancelCutTimer = () => {};
  private cancelNoteTimer = () => {};

  constructor(live: MatchDesk, { onLeave, onLobby }: { onLeave(): void; onLobby(): void }) {
    const { state, play, host, game, cleanups } = live;
    this.live = live;
    this.mountedAt = game.session.serverNow();
    this.overlay = createReconnectOverlay({ onLeave, onLobby, about: () => this.terms() });
    this.guard = new MatchEndGuard(endWaitMs, () => {
      if (state.finished) return;
      play.quiet();
      this.showTooLate();
    });
    host.append(this.overlay.el);
    cleanups.add(() => this.end());
  }

  linkChanged(link: LinkState) {
    const { state } = this.live;
    if (state.finished) return;
    this.cancelCutTimer();
    if (link === 'cut') {
      this.cut();
    } else if (link === 'closed') {
      this.guard.linkClosed();
    } else {
      state.tooLate = false;
      this.showNote('back');
    }
  }

  peer({ state: peer, seconds, slot }: PeerNotice) {
    if (slot && peer === 'back') this.missing.delete(slot);
    else if (slot) this.missing.add(slot);
    if (peer === 'back' && this.missing.size > 0) return;
    this.peerSlot = slot;
    if (peer === 'back') this.showNote('opponentBack');
    else if (peer === 'away') this.show({ kind: 'opponentAway' });
    else if (peer === 'gone') this.show({ kind: 'opponentGone' });
    else this.waitForOpponent(seconds);
  }

  /** Their teammate plays on alone, so nobody waits for this player any more. */
  peerReplaced(slot: Slot) {
    const { overlay, missing } = this;
    missing.delete(slot);
    const aboutOthers = overlay.showing === 'opponentWaiting' || overlay.showing === 'opponentAway';
    if (aboutOthers && missing.size === 0) overlay.hide();
  }

  resumed({ phase, opponentConnected, paused }: MatchResume) {
    this.missing.clear(); // If somebody came back while this connection was lost, no message told of it.
    if (phase === 'over') {
      this.guard.serverSaysOver();
      this.overlay.hide();
    } else if (!opponentConnected) {
      this.peer({ state: paused ? 'waiting' : 'away' });
    }
  }

  /** The match has ended, so the connection no longer matters. */
  end() {
    this.guard.end();
    this.cancelCutTimer();
    this.overlay.hide();
  }

  private show(state: OverlayState) {
    const { overlay, live } = this;
    overlay.el.style.setProperty('--live-note-top', `${live.hud.boardHeight}px`);
    overlay.set(state);
  }

  private terms(): Terms {
    const { state } = this.live;
    const { them, args, settings } = state;
    const absence = leavingLoses(state) ? 'loses' : 'voids';
    return {
      opponent: ((this.peerSlot && state.rosterEntry(this.peerSlot)) || them).name,
      // In teams a side needn't lose because one of its players is gone.
      absence: state.rosters || state.lastKickTaken ? null : absence,
      // After a reload it isn't known whether a ticket has paid instead.
      fee: (args.matched?.fee ?? 0) > 0,
      comebacks: settings.comebacks,
      reconnectSeconds: settings.reconnectSeconds,
    };
  }

  private cut() {
    const { state, hud, conn, cleanups } = this.live;
    const { noPause, comebacks, reconnectSeconds } = state.settings;
    state.loseConnection(conn.quietMs);
    closeInput(this.live);
    const comebacksLeft = (noPause ? 0 : comebacks) - state.cuts;
    if (comebacksLeft < 0) {
      hud.hideHint();
      this.show({ kind: 'away' });
      conn.holdSeat();
      return;
    }
    const secondsLeft = Math.max(1, Math.ceil(reconnectSeconds - conn.quietMs / 1000));
    this.show({ kind: 'cut', secondsLeft, comebacksLeft });
    // Once the last kick is taken there is nothing to be late for: the result is kept for the player.
    if (state.lastKickTaken) return;
    this.cancelCutTimer = cleanups.after(secondsLeft * 1000 + resumeSlackMs, () => this.showTooLate());
  }

  private waitForOpponent(seconds?: number) {
    const { state } = this.live;
    // The server's clock stands still too. It sends the new deadline when the match goes on.
    if (state.kick) state.kick.clock = null;
    this.show({ kind: 'opponentWaiting', secondsLeft: seconds ?? state.settings.reconnectSeconds });
  }

  private showNote(kind: 'back' | 'opponentBack') {
    this.cancelNoteTimer();
    this.show({ kind });
    this.cancelNoteTimer = this.live.cleanups.after(hintMs, () => {
      if (this.overlay.showing === kind) this.overlay.hide();
    });
  }

  private showTooLate() {
    const { state, hud } = this.live;
    if (state.finished) return;
    const first = !state.tooLate;
    state.tooLate = true;
    closeInput(this.live);
    hud.hideHint();
    this.show({ kind: 'tooLate', summary: this.lateResult });
    if (first) void this.lookUpResult();
  }

  private query(): MatchQuery | null {
    const { welcome, args } = this.live.state;
    if (welcome) return { matchId: welcome.matchId };
    if (!args.matched) return null;
    const { opponent, stadium } = args.matched;
    return { opponent, stadium, since: this.mountedAt - lateResultSlackMs };
  }

  private async lookUpResult() {
    const { state, game, cleanups } = this.live;
    const query = this.query();
    const stillWanted = () => !cleanups.done && !state.finished && this.overlay.showing === 'tooLate';
    const found = query && (await pollTooLateResult(game.api, query, stillWanted));
    // In two against two, the player is listed as having lost until the others have finished.
    if (!found || (state.rosters && found.result === 'loss')) return;
    this.lateResult = tooLateSummary(found);
    this.show({ kind: 'tooLate', summary: this.lateResult });
    invalidateLobbyCaches();
  }
}
