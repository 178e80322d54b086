import type { PerspectiveCamera, Scene, WebGLRenderer } from 'three';
import type { LobbyRow } from '../features/lobby/row/row.ts';
import type { PracticeMatch } from '../features/play/practice/stage.ts';
import type { PlayerModel } from '../items/figure/player-models.ts';
import type { Api } from '../net/api.ts';
import type { Session } from '../net/session.ts';
import type { Nav } from './nav.ts';
import type { Prefs } from './prefs.ts';
import type { Router } from './router.ts';

/** What lives for the whole run, from before the 3D world is loaded. */
export type Shell = {
  router: Router;
  prefs: Prefs;
  /** Puts the current settings into effect: renderer, scene, frame rate, language. */
  applyPrefs: () => void;
  api: Api;
  session: Session;
  nav: Nav;
};

export type Place = 'lobby' | 'match';

/** Everything a feature gets when it opens: the shell, and the loaded 3D world. */
export type AppContext = Shell & {
  row: LobbyRow;
  play: PracticeMatch;
  renderer: WebGLRenderer;
  scene: Scene;
  camera: PerspectiveCamera;
  canvas: HTMLCanvasElement;
  /** The figure model in use: the low-detail one on modest devices. */
  playerModel: PlayerModel;
  show(place: Place): void;
  /** Calls back with the time step in seconds on every drawn frame; returns the remover. */
  onFrame(callback: (dt: number) => void): () => void;
};
