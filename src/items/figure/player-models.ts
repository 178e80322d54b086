import { fetchModelAhead, loadShownModel, type ShownModel } from '../../world/models/gltf.ts';

/** A body with its clips. Every figure is a clone of one; geometry and materials stay shared. */
export type PlayerModel = ShownModel;

const load = (file: string) => loadShownModel(`./models/player/${file}.glb`);

/**
 * Loads a girl's model. A figure that is to be a girl stays hidden until then, so the file is fetched in the way
 * that gives up on a silent server.
 */
const loadGirl = (file: string) => {
  void fetchModelAhead(`models/player/girl/${file}.glb`);
  return load(`girl/${file}`);
};

const withClipsOf = (model: PlayerModel, other: PlayerModel): PlayerModel =>
  model.animations.length > 0 ? model : { scene: model.scene, animations: other.animations };

let player: Promise<PlayerModel> | null = null;
let playerLod: Promise<PlayerModel> | null = null;
let girl: Promise<PlayerModel> | null = null;
let girlLod: Promise<PlayerModel | null> | null = null;

/** Loaded once. Without it there is no game, so a failure isn't tried again. */
export const loadPlayerModel = (): Promise<PlayerModel> => {
  player ??= load('remaster/player');
  return player;
};

/** The same player with fewer triangles, or the full model when that one is missing. */
export const loadPlayerLodModel = (full: PlayerModel): Promise<PlayerModel> => {
  playerLod ??= load('remaster/player-lod').then(
    model => withClipsOf(model, full),
    () => full,
  );
  return playerLod;
};

export const loadGirlModel = (): Promise<PlayerModel> => {
  girl ??= loadGirl('player')
    .then(async model => {
      const boy = model.animations.length > 0 ? null : await loadPlayerModel().catch(() => null);
      return boy ? withClipsOf(model, boy) : model;
    })
    .catch(error => {
      girl = null; // The next figure that needs it tries again.
      throw error;
    });
  return girl;
};

/** null when it can't be loaded; the full model of the girl then serves. */
export const loadGirlLodModel = (): Promise<PlayerModel | null> => {
  girlLod ??= loadGirl('player-lod').catch(() => null);
  return girlLod;
};
