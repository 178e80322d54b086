// All that crosses the wire, a line for each family. The page's client and the server's tables take their types from here.

import type { AccountCalls } from './accounts.ts';
import type { AchievementCalls } from './achievements.ts';
import type { BetCalls } from './bets.ts';
import type { BoardCalls } from './boards.ts';
import type { BossCalls } from './boss.ts';
import type { CardCalls } from './cards.ts';
import type { ChampionsCalls } from './champions.ts';
import type { ChatCalls, ChatMessages } from './chat.ts';
import type { CollectionCalls } from './collection.ts';
import type { ContentCalls, ContentMessages } from './content.ts';
import type { CupCalls } from './cup.ts';
import type { DailyCalls } from './daily.ts';
import type { FriendCalls } from './friends.ts';
import type { FunCalls, FunMessages } from './fun.ts';
import type { HubOwnMessages, HubOwnSends } from './hub.ts';
import type { InboxCalls } from './inbox.ts';
import type { KnockoutCalls, KnockoutMessages } from './knockout.ts';
import type { LegendCalls } from './legend.ts';
import type { LobbyCalls, LobbyMessages } from './lobby.ts';
import type { LockerCalls } from './locker.ts';
import type { MatchCalls } from './match/calls.ts';
import type { ChallengeMessages } from './match/seats.ts';
import type { NewsCalls, NewsMessages } from './news.ts';
import type { PassCalls } from './pass.ts';
import type { PlayerCalls } from './players.ts';
import type { ReportCalls } from './reports.ts';
import type { ShirtCalls } from './shirts.ts';
import type { ShopCalls } from './shop.ts';
import type { StatusCalls } from './status.ts';
import type { TaskCalls } from './tasks.ts';
import type { TeamCalls } from './teams.ts';
import type { TrainingCalls } from './training.ts';
import type { TvCalls } from './tv.ts';
import type { WheelCalls } from './wheels.ts';

/** Each request line with its `body` or `query`, and its `answer`. What a call doesn't have is left out. */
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

/** What the hub tells a player, by kind. */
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

/** What a player sends to the hub, by kind. */
// biome-ignore format: a line a family
export type HubSends =
  & HubOwnSends;

export type Line = keyof Calls;

/** The calls that need no token. */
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

/** The names after the colons of a line: `stadium` for `GET /lobby/:stadium`. */
export type ParamOf<L extends string> = L extends `${string}/:${infer Name}/${infer Rest}`
  ? Name | ParamOf<`/${Rest}`>
  : L extends `${string}/:${infer Name}`
    ? Name
    : never;

/** A call that sends nothing and whose answer says nothing. */
export type Bare = Record<never, never>;

/** A part that may be left out as long as none of its fields is needed. */
type Part<Name extends string, Fields> = object extends Fields
  ? { [_ in Name]?: Fields }
  : { [_ in Name]: Fields };

export type CallOptions<L extends Line> = Part<'params', Record<ParamOf<L>, string | number>> &
  Part<'query', QueryOf<L>> &
  Part<'body', BodyOf<L> & { requestId?: string }>;

/** What follows the line in a call. */
export type CallArguments<L extends Line> =
  object extends CallOptions<L> ? [options?: CallOptions<L>] : [options: CallOptions<L>];
