import './player-card.css';
import { h } from './element.ts';
import type { IconName } from './icons.ts';
import { openFeature } from './neighbours.ts';
import { on } from './taps.ts';

export const CARD_TABS = ['info', 'record', 'achievements', 'trophies', 'wearing'] as const;

export type CardPerson = {
  id: string | number | null;
  name: string;
  nation?: string | null;
  level?: number | null;
};

export type CardAction = { label: string; icon?: IconName; onTap: () => void };

/** Opens a player's card over whatever is shown. */
export const openCard = (_anchor: unknown, options?: unknown): void => openFeature('profile', options);

export const playerCard = (
  seed: CardPerson,
  { actions = [] }: { actions?: readonly CardAction[] } = {},
): void =>
  openFeature('profile', {
    seed,
    actions: actions.map(({ label, icon, onTap }) => ({ label, icon, onTap })),
  });

/** A name that opens its player's card. */
export const nameButton = (person: CardPerson, cls = ''): HTMLButtonElement => {
  const button = h(
    'button',
    { class: `live-name-btn live-ellipsis ${cls}`.trim(), type: 'button' },
    person.name,
  );
  on(button, 'tap', () => openFeature('playerCard', { seed: person }));
  return button;
};

export type CardChallenge = (request: {
  person: CardPerson;
  stadium: string;
  fee: number;
  button: HTMLElement;
  close: () => void;
}) => Promise<unknown>;

let challenge: CardChallenge | null = null;

/** How a card challenges its player to a match; the match installs it. */
export const cardChallenge = (): CardChallenge | null => challenge;
export const setCardChallenge = (hook?: CardChallenge | null): void => {
  challenge = hook ?? null;
};
