// The rooms' looks change at times that the list announces.
import type { StadiumEntry } from '../../rules/lobby.ts';
import { isBuiltInStadium, stadiumModels, stadiumPackId } from '../../rules/stadium-looks.ts';
import { type StadiumLook, sameStadium } from './looks.ts';

type Situation = {
  wanted: StadiumLook;
  shown: StadiumLook;
  screen: string | null;
  /** The title's camera is on. */
  title: boolean;
  online: boolean;
  has(pack: string): boolean;
};

/** A new look is downloaded behind the old one, except just before a match, which is to be played in it. */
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
/** So that not every phone asks in the same second. */
const spreadMs = 25_000;
const longestTimerMs = 2 ** 31 - 1;

type TimerParts = { changeAt(): number | null; now(): number; refresh(): void };

/** Has the list asked for once, a little after each change. The result is called whenever the list is new. */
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
