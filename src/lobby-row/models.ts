import { loadPlayerLodModel, type PlayerModel } from '../items/figure/player-models.ts';
import { loadShownModel, type ShownModel } from '../world/models/gltf.ts';
import { LOBBY_MENU_TABS } from './entrance-files.ts';

export type LobbyModels = {
  /** For the player's own figure. */
  player: PlayerModel;
  /** For everybody else. */
  playerLod: PlayerModel;
  market: PlayerModel;
  /** In the order of `LOBBY_MENU_TABS`. */
  tabs: ShownModel[];
};

export const LOBBY_MODEL_COUNT = 2 + LOBBY_MENU_TABS.length;

const load = (file: string) => loadShownModel(`./models/${file}.glb`);

/**
 * Loads the lobby's models. It takes the player's while that one is still loading, because the rest needn't wait
 * for it.
 */
export const loadLobbyModels = async (fullPlayer: Promise<PlayerModel>): Promise<LobbyModels> => {
  const [player, playerLod, market, tabs] = await Promise.all([
    fullPlayer,
    fullPlayer.then(loadPlayerLodModel),
    load('player/market/player'),
    Promise.all(LOBBY_MENU_TABS.map(({ model }) => load(`menu/${model}`))),
  ]);
  return { player, playerLod, market, tabs };
};
