import type { ErrorReply } from '../../rules/refusals.ts';
import type { LobbyRow } from '../../shell/context.ts';

/** Which feature stands behind an entrance or a figure of the lobby. */
export const lobbyTargets: Record<string, string> = {
  play: 'play',
  you: 'profile',
  legend: 'legend',
  knockout: 'knockout',
  champions: 'champions',
  cup: 'cup',
  wheel: 'wheel',
  betting: 'bet',
  boss: 'boss',
  market: 'market',
};

type RowItem = LobbyRow['items'][number];

export type Arrival = { target: string; params?: { figure: RowItem } } | { card: unknown } | null;

/** What opens when the lobby's row has brought an item to the front. */
export const arriveTarget = (item: RowItem, firstRun: boolean): Arrival => {
  const { kind, id, person } = item;
  if (firstRun) return kind === 'boss' ? { target: 'coach', params: { figure: item } } : null;
  if (kind === 'person') return person ? { card: person } : null;
  const name = kind === 'entrance' ? id : kind;
  return Object.hasOwn(lobbyTargets, name) ? { target: lobbyTargets[name]! } : null;
};

/** Changes exactly when the set of real people does. */
export const realPeopleKey = (people: readonly { id: string | null }[]) =>
  people
    .flatMap(({ id }) => (id === null ? [] : [String(id)]))
    .sort()
    .join();

type StadiumLink = { stadium: string; moved?: { from: string; error: ErrorReply } };

export const parseStadiumLink = (reply: unknown): StadiumLink | null => {
  const { stadium, moved } = (reply ?? {}) as {
    stadium?: unknown;
    moved?: { from?: unknown; error?: ErrorReply };
  };
  if (typeof stadium !== 'string' || !/^[A-Za-z0-9_-]{1,40}$/.test(stadium)) return null;
  if (typeof moved?.error?.error !== 'string') return { stadium };
  return { stadium, moved: { from: typeof moved.from === 'string' ? moved.from : '', error: moved.error } };
};

type LinkParts = {
  ask(): Promise<unknown>;
  current(): string;
  open(stadium: string): void;
  say(refusal: ErrorReply): void;
};

/** Asks once for each sign-in which stadium the player's lobby stands in, and goes there. */
export const followStadiumLink = ({ ask, current, open, say }: LinkParts) => {
  let lastToken: string | null = null;
  return async (token: string | null | undefined) => {
    if (!token || token === lastToken) return;
    lastToken = token;
    const link = parseStadiumLink(await ask().catch(() => null)); // The lobby stays where it is.
    if (!link) return;
    if (link.stadium !== current()) open(link.stadium);
    if (link.moved) say(link.moved.error);
  };
};
