import type { Marks, MatchMessages, MatchResume, MatchWelcome, Score } from '../../rules/match/messages.ts';
import type { MatchVerdict } from '../../rules/match/results.ts';
import { forgetStoredMatch, type StoredMatch, type TextStorage } from './store.ts';

const seatWriteGapMs = 1000;

type ScoreMemo = { score: Score; marks: Marks; kick: number; round: number };

/** Stores what a reloaded page needs: the seat while a match runs, and the result when it is over. */
export class MatchMemory {
  private readonly storage: TextStorage;
  private readonly clock: () => number;
  private stored: StoredMatch | null = null;
  private seatWrittenAt = Number.NEGATIVE_INFINITY;
  private score: ScoreMemo | null = null;
  /** Set when the match is over. */
  private ended: { at: number; messages: { type: string; msg: unknown }[] } | null = null;

  constructor(storage: TextStorage, clock: () => number) {
    this.storage = storage;
    this.clock = clock;
  }

  /** Stores the seat, but at most once a second unless it is new. */
  keepSeat(token: string, welcome: MatchWelcome | null, isNew = false) {
    const now = this.clock();
    if (!welcome || this.ended || (!isNew && now - this.seatWrittenAt < seatWriteGapMs)) return;
    this.seatWrittenAt = now;
    this.write({ token, welcome, at: now });
  }

  keepScore({ score, marks, kick, round }: Partial<ScoreMemo>) {
    if (!score || !marks) return;
    const before = this.score;
    this.score = {
      score,
      marks,
      kick: Number(kick) || before?.kick || 0,
      round: Number(round) || before?.round || 0,
    };
  }

  /** Stores the result, so that a reloaded page shows it again. */
  keepEnd(welcome: MatchWelcome | null, verdict: MatchVerdict) {
    const at = this.clock();
    const messages = [
      { type: 'resume', msg: this.lastState(verdict) },
      { type: 'matchEnd', msg: verdict },
    ];
    this.ended = { at, messages };
    if (welcome) this.write({ token: '', welcome, at, ended: this.ended });
    else this.forget();
  }

  /** Adds what the server sends after the end of a match. */
  addToEnd(message: MatchMessages['matchExtra']) {
    if (!this.ended || !this.stored) return;
    this.ended.messages.push({ type: 'matchExtra', msg: message });
    this.write(this.stored);
  }

  forget() {
    forgetStoredMatch(this.storage, this.stored);
  }

  private write(match: StoredMatch) {
    this.stored = match;
    this.storage.set(JSON.stringify(match));
  }

  private lastState({ you, matchId, score }: MatchVerdict): MatchResume {
    return {
      you,
      matchId,
      phase: 'over',
      paused: false,
      kick: this.score?.kick ?? 0,
      round: this.score?.round ?? 0,
      suddenDeath: false,
      shooter: null,
      score,
      marks: this.score?.marks ?? { home: [], away: [] },
      runUp: null,
      shot: null,
      lastResult: null,
      comebacksLeft: 0,
      opponentConnected: true,
    };
  }
}
