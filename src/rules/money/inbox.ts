import { dayMs } from '../calendar.ts';
import type { ShirtMark } from '../people/people.ts';
import type { Wallet } from './money.ts';
import { type BoxColour, isEmptyReward, type Reward } from './rewards.ts';

export const mailLifeMs = 30 * dayMs;

/** Mails that return a player's own stake are kept longer. */
export const stakeMailLifeMs = 365 * dayMs;
export const stakeMailKinds: MailKind[] = ['bet.win', 'bet.book', 'bet.refund', 'bet.pool', 'champions.bet'];

type Nothing = Record<string, never>;
type ShirtNote = { part?: 'shirt'; tier?: ShirtMark['tier'] };
type PrizeNote = ShirtNote | { part: 'box'; colour: BoxColour; inCollection?: boolean };
type Fixture = { home: string; away: string };

/** Each kind of mail with the values in its text. The page writes title and body; names are sent in English. */
export type MailParams = {
  welcome: Nothing;
  'welcome355.gift': Nothing;
  'welcome355.coupons': Nothing;
  'welcome355.cash': Nothing;
  'ach.reached': { key: string };
  /** Has its words, but the server sends `fanLeague.prize`. */
  'league.prize': { league: string; place: number };
  /** The id of the league and the key of the week. */
  'fanLeague.prize': { league: string; place: number; week: string } & PrizeNote;
  'league.seasonMail': { season: number; place: number };
  'boards.prize': { board: string; place: number; period: string } & PrizeNote;
  'boards.friendsFirst': { board: string };
  'toparena.open': { level: number; gold: number };
  'toparena.prize': { board: 'score' | 'streak' | 'wins'; place: number; number: number } & PrizeNote;
  'cup.prize': { cup: string; place: number } & ShirtNote;
  'cup.treat': { cup: string };
  'cup.teamBonus': { cup: string; team: string };
  'champions.prize': { team: string; place: number; season: number; week: number } & ShirtNote;
  'champions.bet': { team: string; amount: number; pays: number };
  'knockout.prize': { place: number; tier: string };
  /** The entry that has come back. */
  'knockout.missed': { cash: number };
  'boss.slayerMail': { armbands: number };
  'bet.win': Fixture & { result: number; stake: number; win: number };
  'bet.book': Fixture & { result: number; pool: number; back: number };
  'bet.refund': Fixture;
  'bet.pool': Fixture;
  'bet.prize': { place: number; winnings: number };
  'tasks.day': Nothing;
  'tasks.week': Nothing;
  'pass.reward': { season: number; tier: number; realBox?: boolean; part?: 'box'; colour?: BoxColour };
  'pass.item': { season: number; tier: number; item: string };
  'pass.bonus': Nothing;
  /** The team's name and id. Older mails lack the id. */
  'teams.invite': { team: string; id?: string };
  'teams.weekPrize': { team: string; place: number; division: number };
  'teams.chest': { team: string; steps: number };
  'teams.clashPlayer': { team: string };
  'teams.removed': { team: string; by: string; reason: string; note?: string };
  /** The team of an earlier game that a player couldn't bring along. The reason is a refusal's code. */
  'teams.leftBehind': { team: string; reason: string };
  /** Sent by whoever runs the server. A title that isn't a kind of mail is shown as it is. */
  'A gift for you': Nothing;
};

export type MailKind = keyof MailParams;

export type Mail = {
  id: string;
  /** A kind of mail, or the title itself. */
  title: string;
  titleEn?: string;
  titleFa?: string;
  /** Shown instead of the text for this kind of mail. */
  body?: string;
  bodyEn?: string;
  bodyFa?: string;
  params?: Record<string, unknown>;
  /** null for a mail from the game. */
  from: { id: string; name: string } | null;
  at: number;
  readAt: number | null;
  collectedAt: number | null;
  expiresAt: number;
  attachments: Reward;
};

/** Whether a mail counts as unread. One that has run out is still listed, but no longer counts. */
export const mailUnread = ({ readAt, expiresAt }: Mail, now: number) => readAt === null && expiresAt > now;

export const mailCollectable = ({ attachments, collectedAt, expiresAt }: Mail, now: number) =>
  collectedAt === null && expiresAt > now && !isEmptyReward(attachments);

export type InboxView = { items: Mail[]; unread: { rewards: number; messages: number }; uncollected: number };

export type InboxCalls = {
  'GET /inbox': { query: { tab?: 'all' }; answer: InboxView };
  'POST /inbox/read': { body: { mail: string } };
  'POST /inbox/collect': { body: { mail: string }; answer: { wallet: Wallet; reward: Reward } };
  /** `reward` is everything together. */
  'POST /inbox/collect-all': { answer: { wallet: Wallet; collected: number; reward: Reward } };
  /** A prize that wasn't collected is lost. */
  'POST /inbox/delete': { body: { mail: string } };
};
