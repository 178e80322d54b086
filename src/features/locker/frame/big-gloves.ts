import type { Object3D } from 'three';
import { createLatest } from '../../../base/latest.ts';
import { hideGlovesForBoneItems } from '../../../items/figure/bone-items.ts';
import { loadPowerupModel } from '../../../items/models/powerups.ts';

/** Puts the big hands of a match on a figure that is only being looked at. */
export const createBigGloves = () => {
  /** Every change begins anew here, so that a model which loads too late isn't put on any more. */
  const latest = createLatest();
  let undo: (() => void) | null = null;
  const takeOff = () => {
    latest.drop();
    undo?.();
    undo = null;
  };
  return {
    takeOff,
    async putOn(figure: Object3D, id: string | null) {
      takeOff();
      const mine = latest.current();
      const model = id && (await loadPowerupModel(id));
      if (model && mine.isLatest) undo = hideGlovesForBoneItems(figure, model);
    },
  };
};
