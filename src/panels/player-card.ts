import './player-card.css';
import { session } from '../net/session.ts';
import type { ChallengeTarget } from '../rules/match/seats.ts';
import type { FeatureArgs } from '../shell/feature-names.ts';
import { openGuarded } from '../shell/guarded.ts';
import { nav } from '../shell/nav.ts';
import { h } from '../ui/element.ts';
import type { IconName } from '../ui/icons.ts';
import { on } from '../ui/taps.ts';

export const CARD_TABS = ['info', 'record', 'achievements', 'trophies', 'wearing'] as const;

export type CardPerson = {
  id: string | null;
  robotId?: number;
  robotSeed?: number;
  name: string;
  nation?: string | null;
  level?: number | null;
};

export type CardAction = { label: string; icon?: IconName; onTap: () => void };

/** Opens a player's card over the present screen. */
export const openCard = (_anchor: unknown, options?: FeatureArgs['profile']): void =>
  nav.open('profile', options);

export const playerCard = (
  seed: CardPerson,
  { actions = [] }: { actions?: readonly CardAction[] } = {},
): void =>
  nav.open('profile', {
    seed,
    actions: actions.map(({ label, icon, onTap }) => ({ label, icon, onTap })),
  });

/** Opens the card of a person in the lobby. */
export const openPlayerCard = (person: CardPerson, figure: NonNullable<FeatureArgs['profile']>['figure']) => {
  if (session.state === 'offline') openGuarded('playerCard', { seed: person });
  else openCard(null, { person, figure });
};

/** A player's name as a button that opens their card. */
export const nameButton = (person: CardPerson, cls = ''): HTMLButtonElement => {
  const button = h(
    'button',
    { class: `live-name-btn live-ellipsis ${cls}`.trim(), type: 'button' },
    person.name,
  );
  on(button, 'tap', () => nav.open('playerCard', { seed: person }));
  return button;
};

export type CardChallenge = (request: {
  target: ChallengeTarget;
  stadium: string;
  fee: number;
  button: HTMLElement;
  close: () => void;
}) => Promise<unknown>;

let challenge: CardChallenge | null = null;

/** How a player's card starts a challenge. The match feature sets this, as it stands above this folder. */
export const cardChallenge = (): CardChallenge | null => challenge;
export const setCardChallenge = (hook?: CardChallenge | null): void => {
  challenge = hook ?? null;
};
