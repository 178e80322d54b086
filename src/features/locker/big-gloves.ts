import type { Object3D } from 'three';
import { hideGlovesForBoneItems } from '../../items/figure/bone-items.ts';
import { loadPowerupModel } from '../../items/models/powerups.ts';

/** The big hands of a match, on a figure that is only being looked at. */
export const createBigGloves = () => {
  /** Raised by every change: a model that comes late finds it moved on. */
  let turn = 0;
  let undo: (() => void) | null = null;
  const takeOff = () => {
    turn += 1;
    undo?.();
    undo = null;
  };
  return {
    takeOff,
    async putOn(figure: Object3D, id: string | null) {
      takeOff();
      const mine = turn;
      const model = id && (await loadPowerupModel(id));
      if (model && mine === turn) undo = hideGlovesForBoneItems(figure, model);
    },
  };
};
