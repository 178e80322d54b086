import { lobbyPlaces } from '../rules/people/lobby.ts';
import { Entrance } from './entrance.ts';
import { LOBBY_MENU_TABS } from './entrance-files.ts';
import { MarketFigure } from './market.ts';
import type { LobbyModels } from './models.ts';
import { robotRoster } from './people/roster.ts';
import { LobbyPlace } from './place.ts';
import { StandingFigure } from './standing.ts';
import { unknownOpponent } from './unknown-opponent.ts';

/** Everybody who stands in the row; `items` has them all. */
export type LineUp = Awaited<ReturnType<typeof lineUp>>;

/** Makes the row's figures one by one; `pause` lets the page breathe between them. */
export const lineUp = async (
  { player, playerLod, market, tabs }: LobbyModels,
  placeCount: number,
  pause: () => Promise<void>,
) => {
  const made = async <Item>(item: Item) => {
    await pause();
    return item;
  };
  const you = await made(new StandingFigure(player, { index: -1, kind: 'you', clip: 'idle' }));
  const play = await made(unknownOpponent(playerLod, 0));
  const entrances: Entrance[] = [];
  for (const [tab, { id }] of LOBBY_MENU_TABS.entries()) {
    entrances.push(await made(new Entrance(tabs[tab], 1 + tab, id)));
  }
  const boss = await made(new StandingFigure(playerLod, { index: -2, kind: 'boss', clip: 'boss_challenge' }));
  const places: LobbyPlace[] = [];
  for (const [place, robot] of robotRoster('park', 1, Math.min(placeCount, lobbyPlaces)).entries()) {
    places.push(await made(new LobbyPlace(playerLod, -3 - place, `person${place + 1}`, robot)));
  }
  const dealer = await made(new MarketFigure(market, 1 + entrances.length));
  return { you, boss, places, items: [you, play, ...entrances, boss, ...places, dealer] };
};
