// Rooms change their looks at times that the list of rooms announces.

import { isBuiltInStadium, stadiumModels, stadiumPackId } from '../../../rules/match/stadium-looks.ts';
import type { StadiumEntry } from '../../../rules/people/lobby.ts';
import { type StadiumLook, sameStadium } from '../looks.ts';

type Situation = {
  wanted: StadiumLook;
  shown: StadiumLook;
  screen: string | null;
  /** Whether the title's camera is on. */
  title: boolean;
  online: boolean;
  has(pack: string): boolean;
};

/**
 * What to do about a room's new look. It is downloaded while the old one still shows. Just before a match it is
 * shown without that wait, since the match is played in it.
 */
export const stadiumShowDecision = ({ wanted, shown, screen, title, online, has }: Situation) => {
  if (screen === 'match' || title || sameStadium(shown, wanted)) return 'keep';
  if (isBuiltInStadium(wanted.model) || has(wanted.pack)) return 'show';
  if (!online) return 'keep';
  return screen === 'pairing' ? 'show' : 'fetch';
};

type Looks = { model?: string; pack?: string | null };

/** The downloads of a room's look and of its next one. */
export const weekPacksToPrefetch = (
  list: readonly (Looks & { id: string; next?: Looks })[] | null,
  id: string,
) => {
  const entry = list?.find(one => one.id === id);
  const packs = [entry, entry?.next].flatMap(look =>
    look?.model && stadiumModels.includes(look.model) && !isBuiltInStadium(look.model)
      ? [look.pack ?? stadiumPackId(look.model)]
      : [],
  );
  return [...new Set(packs)];
};

export const nextLooksChangeAt = (list: readonly StadiumEntry[] | null): number | null => {
  const moments = (list ?? [])
    .flatMap(({ theme, weekly, next }) => [theme?.until, weekly?.until, next?.from])
    .filter(moment => typeof moment === 'number');
  return moments.length > 0 ? Math.min(...moments) : null;
};

const settleMs = 5000;
/** Each phone waits for a random part of this, so that they don't all ask in the same second. */
const spreadMs = 25_000;
const longestTimerMs = 2 ** 31 - 1;

type TimerParts = { changeAt(): number | null; now(): number; refresh(): void };

/** Asks for the list once, a little after each change. Call the returned function whenever the list is new. */
export const looksRefreshTimer = ({ changeAt, now, refresh }: TimerParts) => {
  let timer: ReturnType<typeof setTimeout> | undefined;
  let handled: number | null = null;
  const arm = () => {
    clearTimeout(timer);
    const due = changeAt();
    if (due === null || due === handled) return;
    const fire = () => {
      if (now() < due) return arm();
      handled = due;
      if (changeAt() === due) refresh();
    };
    const waitMs = Math.max(0, due - now()) + settleMs + Math.random() * spreadMs;
    timer = setTimeout(fire, Math.min(longestTimerMs, waitMs));
  };
  return arm;
};
