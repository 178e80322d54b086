/*
 * Drives a LobbyRow of bare figures through setPeople, goTo, glide and visit, then checks who
 * stands in a place and where the rail is. Arrivals and view checks follow from update, so each
 * case calls it before it looks at the outcome.
 */
import { Group, PerspectiveCamera } from 'three';
import { expect, it, vi } from 'vitest';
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

  // The anchor isn't connected, so this draw hides nobody, yet the place is held until closeCard
  // runs.
  const closeCard = row.drawForProfile({ isConnected: false } as HTMLElement, place.root);
  row.setPeople([otto]);
  passSeconds();
  expect([place.person, place.fade]).toEqual([mira, 1]);
  closeCard();
  passSeconds();
  expect(place.person).toBe(otto);
});

it('brings a figure before the camera again that was tapped, and then dragged out of the picture', () => {
  vi.stubGlobal('innerWidth', 844);
  vi.stubGlobal('innerHeight', 390);
  const model = { scene: new Group(), animations: [] };
  const you = new StandingFigure(model, { index: 0, kind: 'you', clip: 'idle' });
  const place = new LobbyPlace(model, 12, 'person', robotRoster('park', 1)[0]);
  const row = new LobbyRow({ items: [you, place], you, boss: you, places: [place] }, new PerspectiveCamera());
  row.resize(844 / 390);
  row.glide(place.index);
  // One long step ends the glide, since 1.1 * 60 alone makes the stride exceed what is left.
  row.update(60);
  row.motion.dragStart();
  row.motion.drag(-place.index);
  // Moves nothing, but rebuilds the frustum that inView reads.
  row.update(0);
  expect(row.inView(place)).toBe(false);
  row.goTo(place);
  expect(row.motion.along).toBe(place.index);
});

it('stands where the player had left it once a screen that went to a figure is closed, and stays at a figure they tapped', async () => {
  vi.stubGlobal('innerWidth', 844);
  vi.stubGlobal('innerHeight', 390);
  const [you, boss] = (['you', 'boss'] as const).map(
    (kind, place) =>
      new StandingFigure({ scene: new Group(), animations: [] }, { index: -1 - place, kind, clip: 'idle' }),
  );
  const row = new LobbyRow({ items: [you, boss], you, boss, places: [] }, new PerspectiveCamera());
  row.resize(844 / 390);
  // The figures stand at -1 and -2, so without this the jump to 0.5 would be clamped to -1.
  row.motion.max = 1;
  const openCard = async () => row.goTo(you);
  const standsAfter = async (work: () => void, onArrive = openCard) => {
    row.onArrive = onArrive;
    row.jumpTo(0.5);
    work();
    row.update(60);
    // Lets the row finish its arrival first, which drops the detour if onArrive opened no screen.
    await Promise.resolve();
    row.comeBack();
    return row.motion.along;
  };
  const tapTheirName = () => {
    row.visit(you);
    row.update(0.01);
    // The glide is already under way to this slot, so the second visit changes nothing and 0.5
    // remains the way back.
    row.visit(you);
  };
  expect([
    await standsAfter(() => row.goTo(you)),
    await standsAfter(() => {
      // The second goTo begins where the first ended, so it carries 0.5 over.
      for (const item of [you, boss]) row.goTo(item);
    }),
    await standsAfter(() => {
      // The detour this sets is cleared by goToPlay, so the row stays at 0.
      row.goTo(you);
      row.goToPlay();
    }),
    await standsAfter(() => row.glide(you.index)),
    await standsAfter(tapTheirName),
    await standsAfter(tapTheirName, async () => {}), // No card opens.
  ]).toEqual([0.5, 0.5, 0, you.index, 0.5, you.index]);
});
