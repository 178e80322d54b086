import type { QueueHandle } from '../../../net/match/client.ts';
import type { MatchLink } from '../../../net/match/link.ts';
import type { PairingView } from '../../../rules/match/pairing.ts';
import type { MatchedSeat, MatchMode } from '../../../rules/match/seats.ts';
import type { PlayerStats } from '../../../sim/stat-curves.ts';

/** `expect` is the mode of the match just played. */
export type PlayRequest = { stadium?: string; mode?: MatchMode; expect?: MatchMode };

export type Search = PlayRequest & { stadium: string; league?: boolean };

/** How far things have come when the pairing scene opens. */
export type PairingStart =
  /** The scene joins the queue itself. */
  | ({ kind: 'play' } & Search)
  | ({ kind: 'found'; queue: QueueHandle; view: PairingView } & Search)
  /** A challenge, made or received. */
  | { kind: 'view'; view: PairingView }
  | {
      kind: 'direct';
      matched: MatchedSeat;
      mode?: MatchMode;
      queue?: QueueHandle;
      opponentStats?: PlayerStats;
    }
  /** A rematch. The scene takes the place of the last match's screen. */
  | { kind: 'seated'; conn: MatchLink; matched: MatchedSeat; mode?: MatchMode };
