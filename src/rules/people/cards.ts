import type { Rarity } from '../items/catalogue.ts';
import type { ConditionGrade, UpgradeTier } from '../items/tiers.ts';
import type { Progress } from '../progress/levels.ts';
import type { CupWon, Trophy } from '../progress/trophies.ts';
import type { ErrorReply } from '../refusals.ts';
import type { Relation } from './friends.ts';
import type { Presence } from './hub.ts';
import type { Look, Stats } from './people.ts';
import type { TeamRole } from './teams.ts';

export type FormLetter = 'w' | 'l' | 'd';
/** A player's form is their last matches, so many of them. */
export const formLength = 10;

export type Worn = {
  slot: string;
  item: string;
  name: string;
  stats?: Stats;
  masteryTier?: Exclude<UpgradeTier, 'normal'>;
  /** A skin that is worn without gear under it. */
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

/** Everything that a player's card shows. */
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
  /** The matches against the player who asks, as that player sees them. */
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

/** The card of a person in the lobby, or of an opponent who was just paired with the player. */
export type LobbyCard = Pick<
  Profile,
  'stats' | 'worn' | 'skills' | 'recent' | 'fans' | 'streaks' | 'team' | 'passBadges' | 'look'
> & {
  person: Pick<Profile, 'name' | 'nation' | 'level' | 'look'> & { league: number; medals: number };
  league: number;
  medals: number;
  /** `refusal` says why this person can't be challenged now. */
  challenge: { stadium: string; fee: number; prize: number; refusal: ErrorReply | null };
};

export type CardCalls = {
  /** The id is a player's, or a resident's such as `r17`. */
  'GET /profile/:id': { answer: Profile };
  /** `who` is a player's id, or a robot's such as `robot-17`. */
  'GET /lobby/card/:who': { query: { stadium: string }; answer: LobbyCard };
};
