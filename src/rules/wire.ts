// Everything that the page and the server send each other, a line for each family.
// Both take their types from here.

import type { BetCalls } from './competitions/bets.ts';
import type { BoardCalls } from './competitions/boards.ts';
import type { BossCalls } from './competitions/boss.ts';
import type { ChampionsCalls } from './competitions/champions.ts';
import type { CupCalls } from './competitions/cup.ts';
import type { KnockoutCalls, KnockoutMessages } from './competitions/knockout.ts';
import type { LegendCalls } from './competitions/legend.ts';
import type { ContentCalls, ContentMessages } from './content.ts';
import type { CollectionCalls } from './items/collection.ts';
import type { LockerCalls } from './items/locker.ts';
import type { ShirtCalls } from './items/shirts.ts';
import type { MatchCalls } from './match/calls.ts';
import type { FunCalls, FunMessages } from './match/fun.ts';
import type { ChallengeMessages } from './match/seats.ts';
import type { TvCalls } from './match/tv.ts';
import type { InboxCalls } from './money/inbox.ts';
import type { ShopCalls } from './money/shop.ts';
import type { WheelCalls } from './money/wheels.ts';
import type { AccountCalls } from './people/accounts.ts';
import type { CardCalls } from './people/cards.ts';
import type { ChatCalls, ChatMessages, ChatSends } from './people/chat.ts';
import type { FriendCalls } from './people/friends.ts';
import type { HubOwnMessages, HubOwnSends } from './people/hub.ts';
import type { LobbyCalls, LobbyMessages } from './people/lobby.ts';
import type { NewsCalls, NewsMessages } from './people/news.ts';
import type { PlayerCalls } from './people/players.ts';
import type { ReportCalls } from './people/reports.ts';
import type { TeamCalls } from './people/teams.ts';
import type { AchievementCalls } from './progress/achievements.ts';
import type { DailyCalls } from './progress/daily.ts';
import type { PassCalls } from './progress/pass.ts';
import type { TaskCalls } from './progress/tasks.ts';
import type { TrainingCalls } from './progress/training.ts';
import type { StatusCalls } from './status.ts';

/**
 * Every call by its request line, with its `body` or `query` and its `answer` where it has them. The server's families
 * answer them, each under `calls`.
 */
// biome-ignore format: a line a family, so that two new ones merge
export type Calls =
  & AccountCalls
  & AchievementCalls
  & BetCalls
  & BoardCalls
  & BossCalls
  & ChampionsCalls
  & CupCalls
  & KnockoutCalls
  & LegendCalls
  & CardCalls
  & ChatCalls
  & CollectionCalls
  & ContentCalls
  & DailyCalls
  & FriendCalls
  & FunCalls
  & InboxCalls
  & LobbyCalls
  & LockerCalls
  & MatchCalls
  & NewsCalls
  & PassCalls
  & PlayerCalls
  & ReportCalls
  & ShirtCalls
  & ShopCalls
  & StatusCalls
  & TaskCalls
  & TeamCalls
  & TrainingCalls
  & TvCalls
  & WheelCalls;

/** The messages that the hub sends to a player, by kind. */
// biome-ignore format: a line a family
export type HubMessages =
  & ChallengeMessages
  & ChatMessages
  & ContentMessages
  & FunMessages
  & HubOwnMessages
  & KnockoutMessages
  & NewsMessages
  & LobbyMessages;

/** The messages that a player sends to the hub, by kind. The server's families take them, each under `hub`. */
// biome-ignore format: a line a family
export type HubSends =
  & ChatSends
  & HubOwnSends;

export type Line = keyof Calls;

/** The calls that work without a token. */
export const publicRoutes = [
  'POST /guest',
  'GET /status',
  'POST /account/login',
  'POST /account/recover',
  'GET /content/manifest',
  'GET /content/files/:hash',
  'POST /account/start',
  'GET /account/name-check',
  'POST /migrate/login',
  'POST /migrate/code',
  'POST /events/client-error',
] as const satisfies Line[];

export type PublicRoute = (typeof publicRoutes)[number];

export const isPublicRoute = (line: string) => publicRoutes.some(open => open === line);

export type AnswerOf<L extends Line> = Calls[L] extends { answer: infer Answer } ? Answer : undefined;
export type BodyOf<L extends Line> = Calls[L] extends { body: infer Body } ? Body : object;
export type QueryOf<L extends Line> = Calls[L] extends { query: infer Query } ? Query : object;

/** The names of a request line's parameters: `stadium` for `GET /lobby/:stadium`. */
export type ParamOf<L extends string> = L extends `${string}/:${infer Name}/${infer Rest}`
  ? Name | ParamOf<`/${Rest}`>
  : L extends `${string}/:${infer Name}`
    ? Name
    : never;

/** The type of a call that sends nothing and gets an empty answer. */
export type Bare = Record<never, never>;

/** A part of a call's options. It is optional if all its fields are. */
type Part<Name extends string, Fields> = object extends Fields
  ? { [_ in Name]?: Fields }
  : { [_ in Name]: Fields };

export type CallOptions<L extends Line> = Part<'params', Record<ParamOf<L>, string | number>> &
  Part<'query', QueryOf<L>> &
  Part<'body', BodyOf<L> & { requestId?: string }>;

/** The arguments that follow the request line in `api.call`. */
export type CallArguments<L extends Line> =
  object extends CallOptions<L> ? [options?: CallOptions<L>] : [options: CallOptions<L>];
