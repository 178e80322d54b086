import type { Relation } from './friends.ts';
import type { Presence } from './hub.ts';
import type { Rarity } from './items/catalogue.ts';
import type { ConditionGrade, UpgradeTier } from './items/tiers.ts';
import type { Progress } from './levels.ts';
import type { Look, Stats } from './people.ts';
import type { ErrorReply } from './refusals.ts';
import type { TeamRole } from './teams.ts';
import type { CupWon, Trophy } from './trophies.ts';

export type FormLetter = 'w' | 'l' | 'd';

export type Worn = {
  slot: string;
  item: string;
  name: string;
  stats?: Stats;
  masteryTier?: Exclude<UpgradeTier, 'normal'>;
  /** A skin with no gear under it. */
  skinOnly?: boolean;
  skin?: {
    art: string;
    name: string;
    look?: string;
    tier?: Rarity;
    qualityTier?: ConditionGrade;
    quality?: number;
  };
};

type Record3 = { wins: number; losses: number; draws: number };
type NowAndBest = { now: number; best: number };

/** All that a player's card shows. */
export type Profile = {
  name: string;
  nation: string | null;
  level: number;
  look: Look;
  worn: Worn[];
  /** `total` includes `gear`. */
  skills: { total: Stats; gear: Stats };
  stats: Record3 & { matches: number; winRate: number; totalCoinsWon?: number };
  /** Newest first. */
  recent: FormLetter[];
  /** From the side of whoever asks. */
  headToHead?: Record3 & { recent: FormLetter[]; last?: { me: number; them: number } };
  streaks?: Record<string, NowAndBest>;
  fans?: NowAndBest;
  podium: { first: number; second: number; third: number };
  trophies: { list: Trophy[] };
  cupsWon: CupWon[];
  achievements?: { done: string[]; total: number };
  achievementsPct?: number;
  team?: { id: string; name: string; role: TeamRole } | null;
  teamRole?: TeamRole;
  progress: Progress;
  league: { step: number; stadium: string; statCap: number; minLeague: number; medals: number; name: string };
  passBadges?: string[];
  presence?: Presence;
  relation?: Relation;
};

/** Somebody who stands in a lobby, or has just been paired with. */
export type LobbyCard = Pick<
  Profile,
  'stats' | 'worn' | 'skills' | 'recent' | 'fans' | 'streaks' | 'team' | 'passBadges' | 'look'
> & {
  person: Pick<Profile, 'name' | 'nation' | 'level' | 'look'> & { league: number; medals: number };
  league: number;
  medals: number;
  /** `refusal` says why a challenge would be refused now. */
  challenge: { stadium: string; fee: number; prize: number; refusal: ErrorReply | null };
};

export type CardCalls = {
  /** Of a player, or of a resident: `r17`. */
  'GET /profile/:id': { answer: Profile };
  /** `who` is a player's id, or `robot-17`. */
  'GET /lobby/card/:who': { query: { stadium: string }; answer: LobbyCard };
};
