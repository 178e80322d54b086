import type { MatchRouteArgs } from '../features/play/live/args.ts';
import type { PairingStart, PlayRequest } from '../features/play/pairing/request.ts';
import type { WatchExit } from '../features/watch/live/screen.ts';
import type { LobbyRowItem } from '../lobby-row/item.ts';
import type { CardAction, CardPerson } from '../panels/player-card.ts';
import type { UpdateGate } from '../rules/server-gate.ts';
import type { ChatTarget } from '../stores/chat/panel.ts';

/** Every name that `nav.open` knows, with its arguments. Where `undefined` is allowed, they can be left out. */
export type FeatureArgs = {
  // Arriving, settings, account
  coach: { figure?: LobbyRowItem } | undefined;
  settings: undefined;
  account: undefined;
  accountForms: { tab?: 'login' | 'create' | 'recover' } | undefined;
  maintenance: UpdateGate | undefined;

  // The lobby
  stadiums: undefined;
  walk: undefined;

  // Playing and watching
  modes: undefined;
  play: PlayRequest | undefined;
  pairing: PlayRequest | undefined;
  pairingScene: PairingStart;
  match: MatchRouteArgs | undefined;
  itemLoadout: undefined;
  hudLayout: { role?: 'shooter' | 'keeper' } | undefined;
  tv: { channel?: string } | undefined;
  watchPlayer: { id: string; name: string; btn?: HTMLElement; exit?: WatchExit };

  // What a player owns
  shop: { tab?: string; folder?: string } | undefined;
  locker: { tab?: string; folder?: string; item?: string; shirt?: boolean; lesson?: 'firstKit' } | undefined;
  market: undefined;
  item: { item: string };
  shirt: undefined;
  celebrations: { tab?: string } | undefined;

  // Progress
  achievements: undefined;
  bank: undefined;
  daily: { auto?: boolean } | undefined;
  inbox: undefined;
  pass: undefined;
  tasks: undefined;
  training: undefined;
  wheel: { tab?: string } | undefined;

  // Competitions
  bet: { tab?: 'bet' | 'create' | 'mine' | 'rank' } | undefined;
  boss: undefined;
  champions: undefined;
  cup: undefined;
  knockout: { bracketId?: string; tab?: 'overview' | 'bracket' | 'prizes' | 'history' } | undefined;
  ladder: { rail?: string } | undefined;
  league: { rail?: string } | undefined;
  legend: undefined;
  ranks: { rail?: string } | undefined;

  // Other people
  chat: ChatTarget | undefined;
  friends: { tab?: 'friends' | 'requests' | 'recent' | 'blocked' | 'add' } | undefined;
  matches: undefined;
  news: undefined;
  playerCard: { seed: CardPerson };
  profile:
    | { seed?: CardPerson; person?: CardPerson; figure?: LobbyRowItem; tab?: string; actions?: CardAction[] }
    | undefined;
  clash: undefined;
  team: undefined;
  teamFind: { tab?: 'find' | 'create' | 'invites' | 'waiting' } | undefined;
  trophies: undefined;
};

export type FeatureName = keyof FeatureArgs;

/** The arguments that follow the name in `nav.open`. */
export type OpenArgs<Name extends FeatureName> = undefined extends FeatureArgs[Name]
  ? [args?: FeatureArgs[Name]]
  : [args: FeatureArgs[Name]];

/** The features that can be opened without arguments. */
export type PlainFeature = {
  [Name in FeatureName]: undefined extends FeatureArgs[Name] ? Name : never;
}[FeatureName];

export type BadgeName =
  | 'achievements'
  | 'cup'
  | 'daily'
  | 'friends'
  | 'inbox'
  | 'locker'
  | 'ranks'
  | 'settings'
  | 'news'
  | 'tasks'
  | 'team'
  | 'wheel';
