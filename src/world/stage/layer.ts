/**
 * The stage and its subjects are on this layer, and the scene is on layer 0. So the camera can see one of them, or
 * both.
 */
export const stageLayer = 20;
