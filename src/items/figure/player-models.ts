import { loadShownModel, type ShownModel } from '../../world/models/gltf.ts';

/** A body with its clips. Every figure is a clone of one; geometry and materials stay shared. */
export type PlayerModel = ShownModel;

const load = (file: string) => loadShownModel(`./models/player/${file}.glb`);

const withClipsOf = (model: PlayerModel, other: PlayerModel): PlayerModel =>
  model.animations.length > 0 ? model : { scene: model.scene, animations: other.animations };

let player: Promise<PlayerModel> | null = null;
let playerLod: Promise<PlayerModel> | null = null;
let girl: Promise<PlayerModel> | null = null;
let girlLod: Promise<PlayerModel | null> | null = null;

/** Loaded once; without it there is no game, so a failure stands for the whole run. */
export const loadPlayerModel = (): Promise<PlayerModel> => {
  player ??= load('remaster/player');
  return player;
};

/** The same player with fewer triangles; the full model serves where that one is missing. */
export const loadPlayerLodModel = (full: PlayerModel): Promise<PlayerModel> => {
  playerLod ??= load('remaster/player-lod').then(
    model => withClipsOf(model, full),
    () => full,
  );
  return playerLod;
};

export const loadGirlModel = (): Promise<PlayerModel> => {
  girl ??= load('girl/player')
    .then(async model => {
      const boy = model.animations.length > 0 ? null : await loadPlayerModel().catch(() => null);
      return boy ? withClipsOf(model, boy) : model;
    })
    .catch(error => {
      girl = null; // The next figure that needs her tries again.
      throw error;
    });
  return girl;
};

/** null when it can't be had: the full girl stands in. */
export const loadGirlLodModel = (): Promise<PlayerModel | null> => {
  girlLod ??= load('girl/player-lod').catch(() => null);
  return girlLod;
};
