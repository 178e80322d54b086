import {
  type CelebrationMoment,
  celebrationFitsBody,
  defaultCelebrations,
  isCelebrationClip,
} from '../../../rules/items/celebrations.ts';
import type { Side } from '../../../rules/match/shootout.ts';
import { celebrationClip, type KickFigures, usualReactions } from './celebration-clips.ts';

/** The server's message on how a kick is celebrated. */
export type CelebrationMessage = {
  kind: CelebrationMoment;
  kick: number;
  /** Who celebrates. */
  by: Side;
  clip?: string;
  /** How the other side reacts. */
  react?: { side: Side; clip: string };
};

export type RoundReactions = {
  kick: number;
  shooterHappy: boolean;
  shooter: string;
  keeper: string;
  fromServer: boolean;
};

/** A clip made for the other body gives way to its counterpart for this one. */
export const matchCelebrationToBody = (clip: string, girl: boolean, moment: CelebrationMoment): string => {
  const body = girl ? 'girl' : 'boy';
  if (!isCelebrationClip(clip) || celebrationFitsBody(clip, body)) return clip;
  const own = defaultCelebrations(moment, body);
  const place = defaultCelebrations(moment, girl ? 'boy' : 'girl').indexOf(clip);
  return own[Math.max(0, place) % own.length];
};

type KickToCelebrate = KickFigures & {
  /** The side that shot. */
  shooter: Side;
  message: CelebrationMessage | null;
  keeperGirl?: boolean;
};

/** What shooter and keeper do after a kick: the server's choice where it fits, else the usual. */
export const pickRoundCelebration = (input: KickToCelebrate): RoundReactions => {
  const { kick, goal } = input;
  const chosen = chosenReactions(input);
  return { kick, shooterHappy: goal, ...(chosen ?? usualReactions(input)), fromServer: chosen !== null };
};

const chosenReactions = ({
  kick,
  goal,
  shooter,
  message,
  has,
  girl = false,
  keeperGirl = false,
}: KickToCelebrate) => {
  if (!message?.react || message.kick !== kick || message.react.side === message.by) return null;
  const moment = goal ? 'goal' : 'save';
  if (message.kind !== moment || (message.by === shooter) !== goal) return null;

  const [celebrant, other] = goal ? [has.shooter, has.keeper] : [has.keeper, has.shooter];
  const wanted =
    typeof message.clip === 'string'
      ? matchCelebrationToBody(message.clip, goal ? girl : keeperGirl, moment)
      : null;
  const cheer = celebrationClip(wanted, celebrant);
  const reaction = celebrationClip(message.react.clip, other);
  if (!cheer || !reaction) return null;
  return goal ? { shooter: cheer, keeper: reaction } : { shooter: reaction, keeper: cheer };
};

/** Keeps the celebrations that the server has picked, until their kick is over on this screen. */
export class VerdictBuffer {
  private readonly waiting = new Map<number, CelebrationMessage>();
  private closedUpTo = Number.NEGATIVE_INFINITY;

  /** Returns false for a message that comes too late, or second. */
  receive(message: CelebrationMessage): boolean {
    const { kind, kick } = message;
    const counts = (kind === 'goal' || kind === 'save') && typeof kick === 'number';
    if (!counts || !(kick > this.closedUpTo) || this.waiting.has(kick)) return false;
    this.waiting.set(kick, message);
    return true;
  }

  take(kick: number): CelebrationMessage | null {
    const message = this.waiting.get(kick) ?? null;
    this.close(kick);
    return message;
  }

  /** Drops the reaction to this kick, and to any before it. */
  close(kick: number) {
    this.closedUpTo = Math.max(this.closedUpTo, kick);
    for (const waiting of this.waiting.keys()) if (waiting <= kick) this.waiting.delete(waiting);
  }
}
