import type { Wallet } from '../money/money.ts';
import type { Reward } from '../money/rewards.ts';
import type { Trophy } from '../progress/trophies.ts';
import type { ErrorReply } from '../refusals.ts';
import type { PlayerRef } from './friends.ts';

export const teamRoles = ['captain', 'manager', 'member'] as const;
export type TeamRole = (typeof teamRoles)[number];

export const teamDoors = ['open', 'ask', 'closed'] as const;
export type TeamDoor = (typeof teamDoors)[number];

/** What a team may tell a member that it removes, in the order offered. */
export const TEAM_KICK_REASONS = ['inactive', 'rude', 'cheat', 'noMatches', 'other'] as const;
export type TeamKickReason = (typeof TEAM_KICK_REASONS)[number];

export const crestShapes = ['shield', 'round', 'diamond', 'hex'] as const;
export type Crest = { shape: (typeof crestShapes)[number]; colours: number[] };

export const teamRules = {
  maxMembers: 11,
  minLevel: 7,
  createCost: 800,
  joinCost: 30,
  rejoinDays: 3,
  nameMin: 3,
  nameMax: 20,
  sloganMax: 60,
  settingsRole: 'captain' as TeamRole,
  inviteRole: 'member' as TeamRole,
  inviteMany: 50,
};

/** Only the medals of this many best members count for a team. */
export const countingMembers = 5;
export const longestRemovalNote = 80;

/** Whether a role is `least` or higher. */
export const ranksAs = (role: TeamRole, least: TeamRole) =>
  teamRoles.indexOf(role) <= teamRoles.indexOf(least);

export type TeamMember = {
  player: PlayerRef;
  role: TeamRole;
  trophiesWeek: number;
  /** Whether this member is among the best five, whose medals count. */
  counts: boolean;
  /** The first week in which a new member counts, such as `2026-W45`. */
  eligibleWeek?: string;
  newThisWeek?: boolean;
  me?: boolean;
};

export type TeamChest = {
  steps: number;
  step: number;
  perStep: number;
  points: number;
  rewards: Reward[];
  next: Reward;
};

export type TeamSettings = { name: string; slogan: string; club: string; door: TeamDoor; minLeague: number };

export type Team = TeamSettings & {
  id: string;
  crest: Crest;
  minLevel: number;
  members: TeamMember[];
  max: number;
  /** Only in the player's own team. */
  myRole?: TeamRole;
  /** Empty for everybody except the captain and the managers. */
  requests: { player: PlayerRef; at: number }[];
  chest: TeamChest;
  cabinet: { list: Trophy[] };
  /** The medals of this week. */
  trophies: number;
  place?: number;
};

type Emblem = Pick<Team, 'id' | 'name' | 'club'>;

export type MyTeamState = {
  team: Team | null;
  invites: { team: Emblem; from: { id: string; name: string } }[];
  requests: { team: Emblem; expiresAt: number; fee: number }[];
  cooldownUntil?: number;
};

export type TeamListItem = Emblem &
  Pick<Team, 'door' | 'minLeague' | 'minLevel' | 'max' | 'trophies'> & {
    minFans: number;
    members: number;
    /** Why the player who asks can't join. */
    locked?: ErrorReply;
  };

export type TeamCalls = {
  'GET /team/mine': { answer: MyTeamState };
  'GET /team/:id': { answer: Team };
  'GET /teams': {
    query: { limit?: number; q?: string; before?: string };
    answer: { items: TeamListItem[]; next: string | null };
  };
  'POST /team/create': {
    body: Omit<TeamSettings, 'slogan'> & { slogan?: string; crest: Crest; minLevel: number };
    answer: { wallet: Wallet; team: Team };
  };
  'POST /team/join': { body: { team: string }; answer: { wallet: Wallet; state: 'member' | 'waiting' } };
  'POST /team/requests/withdraw': { body: { team: string }; answer: MyTeamState };
  'POST /team/requests/answer': { body: { player: string; accept: boolean }; answer: Team };
  'POST /team/invites/answer': { body: { team: string; accept: boolean }; answer: MyTeamState };
  'POST /team/invite-many': {
    body: { players: string[] };
    answer: { team: Team; sent: string[]; skipped: { player: string; reason: ErrorReply }[] };
  };
  'POST /team/role': { body: { player: string; role: TeamRole }; answer: Team };
  'POST /team/remove': { body: { player: string; reason: TeamKickReason; note?: string }; answer: Team };
  'POST /team/settings': { body: Partial<TeamSettings>; answer: Team };
  'POST /team/leave': { answer: MyTeamState };
};
