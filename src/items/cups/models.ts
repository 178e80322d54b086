import { ensurePacks } from '../../net/content/assets.ts';
import { weeklyCupModels } from '../../rules/competitions/cup.ts';
import { loadShownModel, type ShownModel } from '../../world/models/gltf.ts';

export const CHAMPIONS_CUP_MODEL = 'champions-team';

/** One of the weekly cups by its number, or the champions'. */
export type CupModelId = number | typeof CHAMPIONS_CUP_MODEL;

export const cupIndex = (value: unknown): number | null =>
  typeof value === 'number' && Number.isInteger(value) && value >= 0 && value < weeklyCupModels
    ? value
    : null;

/** What a cup's pack, folder and picture are called. */
export const cupFileName = (id: CupModelId) =>
  typeof id === 'number' ? `cup-${String(id).padStart(2, '0')}` : id;

const loads = new Map<CupModelId, Promise<ShownModel>>();

const load = async (name: string) => {
  const pack = `cup.${name}`;
  const answer = await ensurePacks([pack], { priority: 'screen' });
  if (answer !== 'ready') throw new Error(`pack ${pack}: ${answer}`);
  return loadShownModel(`./models/cups/${name}/cup.glb`);
};

/** Loaded once; after a failure the next call tries again. */
export const loadCupById = (id: CupModelId): Promise<ShownModel> => {
  let pending = loads.get(id);
  if (!pending) {
    pending = load(cupFileName(id));
    loads.set(id, pending);
    pending.catch(() => loads.delete(id));
  }
  return pending;
};
