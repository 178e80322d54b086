// The messages between a match and its spectators.
import type {
  RecordedEvent,
  WatchCelebration,
  WatchKick,
  WatchOpening,
  WatchOver,
  WatchPeer,
  WatchPlayerEmoji,
  WatchRound,
} from './recording.ts';
import type { MatchMode } from './seats.ts';

/** Can't be watched, as the opponent was invented for this match only. Residents are players, so they can be. */
const modesWithoutStand = ['coach', 'boss', 'legend'];

export const hasStand = (mode: string | undefined) => !modesWithoutStand.includes(mode ?? '');

export const watchRules = { emojis: 6, emojiMax: 3, emojiSeconds: 10, maxWatchers: 50 };

export type WatchRules = typeof watchRules;

/** Cups, knockouts and fun matches belong to no league, though TV shows them on the channel of one. */
export const isOfLeague = (mode: MatchMode) => mode === 'league' || mode === 'normal';

export type WatchWelcome = WatchOpening & { leagueName?: string; rules: WatchRules; count: number };

export type WatchMessages = {
  watchWelcome: WatchWelcome;
  watchRound: WatchRound;
  /** Sent only when the kick is decided. */
  watchKick: WatchKick;
  watchCelebration: WatchCelebration;
  watchCount: { count: number };
  /** A face sent by another spectator. */
  watchEmoji: { id: number; name: string };
  watchEmojiAck: { id: number; remaining: number; resetInMs: number };
  watchSlow: { againInMs: number };
  watchPlayerEmoji: WatchPlayerEmoji;
  watchPeer: WatchPeer;
  watchOver: WatchOver;
};

export type WatchInputs = { emoji: { id: number }; leave: Record<string, never> };

/** The name of the message that carries each kind of event. */
export const watchKinds = {
  round: 'watchRound',
  kick: 'watchKick',
  celebration: 'watchCelebration',
  playerEmoji: 'watchPlayerEmoji',
  peer: 'watchPeer',
  over: 'watchOver',
} as const satisfies Record<string, keyof WatchMessages>;

export const kicksIn = (events: readonly RecordedEvent[]): WatchKick[] =>
  events.flatMap(({ t, msg }) => (t === 'kick' ? [msg] : []));
