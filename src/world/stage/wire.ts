import type { AppContext } from '../../shell/context.ts';
import { setStage, stage } from './current.ts';
import { Stage } from './stage.ts';

type Game = Pick<AppContext, 'renderer' | 'scene' | 'camera' | 'onFrame'> & {
  prefs: Pick<AppContext['prefs'], 'graphics'>;
};

let outfitView: Pick<Game, 'renderer' | 'scene' | 'camera'> | null = null;

/** Where figures are drawn: the `view` of a dresser. */
export const stageOutfitView = () => outfitView;

export const wireStage = ({ renderer, scene, camera, onFrame, prefs }: Game): Stage => {
  stage()?.dispose();
  const made = new Stage({ renderer, scene, camera, onFrame, low: () => prefs.graphics === 'low' });
  outfitView = { renderer, scene, camera };
  setStage(made);
  void made.warm();
  return made;
};
