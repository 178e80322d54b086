import { Group, PerspectiveCamera } from 'three';
import { expect, it } from 'vitest';
import { robotRoster } from './people/roster.ts';
import { LobbyPlace } from './place.ts';
import { LobbyRow } from './row.ts';
import { StandingFigure } from './standing.ts';

it('keeps whoever is shown on a card in their place until it is closed', () => {
  const model = { scene: new Group(), animations: [] };
  const you = new StandingFigure(model, { index: 0, kind: 'you', clip: 'idle' });
  const [mira, otto] = robotRoster('park', 8);
  const place = new LobbyPlace(model, 1, 'person', mira);
  const row = new LobbyRow({ items: [you, place], you, boss: you, places: [place] }, new PerspectiveCamera());
  const passSeconds = () => [1, 1, 1].map(seconds => row.update(seconds));

  const closeCard = row.drawForProfile({ isConnected: false } as HTMLElement, place.root);
  row.setPeople([otto]);
  passSeconds();
  expect([place.person, place.fade]).toEqual([mira, 1]);
  closeCard();
  passSeconds();
  expect(place.person).toBe(otto);
});
