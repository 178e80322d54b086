// Who wears what in a match that is played or watched over the network.
import { pinWornModels } from '../../items/models/cache.ts';
import { matchClient } from '../../net/match/client.ts';
import type { MatchLink } from '../../net/match/link.ts';
import { outfitOf } from '../../rules/items/outfit-art.ts';
import type { MatchWelcome } from '../../rules/match/messages.ts';
import type { AppContext } from '../../shell/context.ts';
import { myOutfit } from '../../stores/my-outfit.ts';
import type { KickRole } from '../kick/figures/kicker.ts';
import { onlinePlay } from '../online/online-play.ts';
import { dressRounds, matchDressingMs, type OutfitPair, pairFor, type RoundDresser } from './rounds.ts';

/** What is known of the players so far: a pairing tells less than a match's welcome. */
export type Seats = Partial<Pick<MatchWelcome, 'you' | 'first' | 'me' | 'opponent' | 'rosters'>>;

type DressHook = ((role: KickRole) => OutfitPair) | null;

let game: AppContext | null = null;
let rounds: RoundDresser | null = null;
let seats: Seats | null = null;
let watchDress: DressHook = null;
let matchDress: DressHook = null;

const resolve = (role: KickRole): OutfitPair => {
  const hook = watchDress ?? matchDress;
  if (hook) return hook(role);
  const mine = outfitOf(seats?.me);
  return pairFor(role, mine.length > 0 ? mine : myOutfit(), outfitOf(seats?.opponent));
};

const attach = () => {
  if (rounds || !game) return;
  const play = onlinePlay(game);
  const made = dressRounds(play, game, resolve);
  play.onLeave(made.undress);
  rounds = made;
};

/** Begins to dress the figures of the first kick while the match is still being set up. */
export const predressOnlineMatch = (known?: Seats | null) => {
  if (known) {
    const { you = seats?.you, first = seats?.first, me = seats?.me, opponent = seats?.opponent } = known;
    seats = { you, first, me, opponent };
    void pinWornModels([me, opponent, ...Object.values(known.rosters ?? {}).flat()].flatMap(outfitOf));
  }
  attach();
  if (watchDress || !seats) return;
  const { you, first } = seats;
  // A welcome also comes after every reconnection. Then the role in the kick under way counts.
  const play = game && onlinePlay(game);
  const roleAtFirst = you && first && you !== first ? 'keeper' : 'shooter';
  rounds?.dress(play?.active ? play.role : roleAtFirst);
};

/** While it is set, it says what the figures wear on a spectator's screen. */
export const setWatchDress = (hook: DressHook) => {
  watchDress = hook;
  if (hook) attach();
};

/**
 * While it is set, it says what the figures wear in a match: two against two has four outfits for its two figures.
 */
export const setMatchDress = (hook: DressHook) => {
  matchDress = hook;
  if (hook) attach();
};

export const matchOutfitsReady = (): boolean => rounds?.readyNow() ?? true;

export const matchOutfitsDressed = async (withinMs = matchDressingMs): Promise<void> =>
  rounds?.dressed(withinMs);

const follow = (link: MatchLink) => {
  seats = null;
  link.on('welcome', predressOnlineMatch);
  predressOnlineMatch(link.welcome);
};

export const wireOnlineOutfits = (loaded: AppContext) => {
  game = loaded;
  matchClient.onLink(follow);
  if (seats || watchDress || matchDress) predressOnlineMatch();
};
