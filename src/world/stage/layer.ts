/** The stage and its subjects are on this layer alone, and the scene on layer 0: the camera can see either, or both. */
export const stageLayer = 20;
